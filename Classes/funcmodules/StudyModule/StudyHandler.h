/*
 * Stateless senders for research requests; the caller passes the slot itself.
 */
#pragma once

struct StudyHandler {
    static void SendFetchMsg();
    static void SendResearchMsg(int technologyId, int slot, int payFlag);
};
