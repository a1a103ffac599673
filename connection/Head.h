#pragma once

#include "connection/Frames.records.h"

namespace lynd {

inline constexpr uint16_t magic = 0x3366;
inline constexpr uint16_t headVersion = 5;
inline constexpr uint16_t bodyVersion = 8;
inline constexpr uint32_t baseLength = 21;  // of a head without extension
inline constexpr uint32_t headVersionPlace = 2, headLengthPlace = 13, bodyLengthPlace = 17;

enum Command : uint16_t {
    synCommand = 0x1001,
    ackCommand = 0x1002,
    authRequestCommand = 0x2001,
    authAnswerCommand = 0x2002,
    waitCommand = 0x3002,
    dataCommand = 0x4013,
    clientStopCommand = 0x5001,
    serverStopCommand = 0x5002,
    bingoCommand = 0x6002,
    refreshNoticeCommand = 0x7002,
};

// Why the server stops a client, as far as the player has to know.
enum StopReason { tokenInvalid = 8 };

// Kinds of accounts, and the forms of their ids.
enum AccountType : uint16_t { sorelAccount = 0x1002, lumoAccount = 0x1003, guestAccount = 0x2001 };
enum AccountFormat : uint8_t { number32 = 1, number64 = 2, text = 3 };

// What the auth request carries, and its answer.
enum AuthType : uint16_t {
    noAuth = 0,
    sorelCodeAuth = 0x1001,
    sorelTokenAuth = 0x1002,
    lumoTokenAuth = 0x1003,
    unifiedSignatureAuth = 0x2001,
    anyTokenAuth = 0xffff,
};

// The head of a frame. The field that selects its extension lies inside the nested base, where generated code
// doesn't look for it, so packing and unpacking are written by hand.
struct LYNDHead : records::MemoryForms<LYNDHead> {
    using MemoryForms::pack;
    using MemoryForms::unpack;

    LYNDBase stBase;
    LYNDExtHead stExtend;

    int construct();
    // Writes the version and the length that it really has, whatever stands in the base.
    int pack(records::BrexWriteBuf& buf, uint32_t cutVer = 0) const;
    // Follows the version in the frame, not the argument.
    int unpack(records::BrexReadBuf& buf, uint32_t cutVer = 0);
};

}  // namespace lynd
