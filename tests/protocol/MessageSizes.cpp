/*
 * Fills a message by walking its layout instead of naming its fields, packs it for each version in
 * the table and compares the length with the expected one. The bytes are then unpacked into a
 * second object and packed again, which must give the same bytes.
 */
#include "tests/protocol/MessageSizes.h"

#include <gtest/gtest.h>

#include <memory>

#include "protocol/LayoutAccess.h"
#include "protocol/Message.h"

using namespace PelkoProtocol;

namespace {

// Copies the low bytes of value, which relies on a little-endian machine: 1 put into a two-byte
// field gives 01 00. In a field wider than an int the upper bytes keep what they held.
void set(const records::Field& number, char* record, int value) {
    std::memcpy(record + number.offset, &value, std::min<size_t>(number.size, sizeof value));
}

// Gives every list one entry, and every union the arm of its command.
void fill(const records::Layout& layout, char* record, int command, int innerCommand) {
    for (const records::Field& field : layout.fields) {
        char* const place = record + field.offset;
        if (field.limit) set(field, record, 1);
        // For a list, place is where its first entry starts, so only that one is filled.
        if (field.record) fill(*field.record, place, command, innerCommand);
        if (!field.oneOf) continue;
        set(layout.fields[field.governor], record, command);
        const records::Arm* arm = records::findArm(*field.oneOf, command);
        // The next union down is chosen by innerCommand, and one below that by 0.
        if (arm && arm->field.record) fill(*arm->field.record, place, innerCommand, 0);
    }
}

std::string packed(const CSMSGBODY& body, uint16_t id, uint32_t version) {
    std::string bytes(10000, '\0');
    uint32_t used = 0;
    EXPECT_EQ(body.pack(id, bytes.data(), bytes.size(), &used, version), 0);
    bytes.resize(used);
    return bytes;
}

}  // namespace

void expectSizes(const std::vector<MessageSizes>& messages) {
    for (const auto& [id, command, bytesAtVersion, innerCommand] : messages) {
        const records::Arm* message = records::findArm(CSMSGBODY::layout, id);
        ASSERT_TRUE(message) << "nobody declares message " << id;
        for (const auto& [version, bytes] : bytesAtVersion) {
            SCOPED_TRACE(std::string(message->field.record->name) + " " + std::to_string(command) + " at " +
                         std::to_string(version));
            const auto sent = std::make_unique<CSMSGBODY>();
            fill(*message->field.record, reinterpret_cast<char*>(sent.get()), command, innerCommand);
            const std::string wire = packed(*sent, id, version);
            EXPECT_EQ(wire.size(), bytes);

            const auto received = std::make_unique<CSMSGBODY>();
            uint32_t used = 0;
            EXPECT_EQ(received->unpack(id, wire.data(), wire.size(), &used, version), 0);
            EXPECT_EQ(used, bytes);
            // Comparing bytes instead of objects leaves out the fields that this version doesn't
            // send.
            EXPECT_EQ(packed(*received, id, version), wire);
        }
    }
}
