#pragma once

// What a person tells the player.
enum NPC_NOTICE_TYPE {
    NPC_NOTICE_SERVER_STOPPED = 1,  // on the login scene
    NPC_NOTICE_MAIL = 2,
    NPC_NOTICE_NEW_VERSION = 3,  // on the login scene: update now or later
};
