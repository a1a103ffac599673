#pragma once

namespace server {

// What can go wrong on the way to a client. A fault spoils the next frame that it concerns, and no more after
// that.
enum class Fault {
    none,
    // Any frame, those of the handshake too.
    silence,  // the frame never leaves
    close,    // the connection ends in its place
    reset,    // the same, with what was under way lost
    stop,     // a stop notice with a reason comes in its place
    wrongMagic,
    newerHead,    // of a version that the client does not know
    tooLong,      // announces more than any client can hold
    threePieces,  // arrives in three reads
    // Instead of the end of the handshake.
    wait,  // the client is put in the queue
    // Frames with messages.
    refreshNotice,        // a new token comes before it
    twoInOne,             // arrives together with the next one
    unwantedCompression,  // marked as compressed although that was not agreed
};

}  // namespace server
