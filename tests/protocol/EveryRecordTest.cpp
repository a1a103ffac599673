/*
 * Tries the reader, printer and writer on every registered record and union with random bytes.
 * Scribe writes bytes that follow the layout, and read() unpacks them into a Subject, prints it
 * and packs it again. examine() demands the same bytes back, then repeats it with truncated,
 * damaged and random input, which may fail but only with known codes. The random numbers come from
 * one generator with a fixed seed, so a failure shows up again on the next run.
 */
#include <gtest/gtest.h>

#include <random>

#include "protocol/Record.h"

using namespace records;

namespace {

// Writes random bytes that a record must accept. Knows the rules of the wire, but not the interpreter.
class Scribe {
public:
    explicit Scribe(std::mt19937& random) : random_(random) {}

    std::string bytes;

    void write(const Layout& layout) {
        // Holds the value of each field at the index of the field, so that a later one can look up
        // its count or selector there. A negative governor means a fixed number of entries, the
        // capacity.
        std::vector<int64_t> numbers;
        for (const Field& field : layout.fields) {
            const int64_t governor = field.governor < 0 ? field.capacity : numbers[field.governor];
            // Pushed for unions and empty lists too, or the indices of the fields behind them
            // would be off.
            numbers.push_back(0);
            if (field.oneOf) {
                write(*field.oneOf, governor);
            } else {
                for (int64_t i = 0; i < governor; ++i) numbers.back() = write(field);
            }
        }
    }

    void write(const Union& layout, int64_t selector) {
        // A selector that no arm has writes nothing, which is a valid union.
        for (const Arm& arm : layout.arms) {
            if (arm.selector == selector) write(arm.field);
        }
    }

private:
    int64_t write(const Field& field) {
        if (field.record) {
            write(*field.record);
        } else if (field.type == Type::text) {
            // At most nine characters, and one less than the array for the NUL. The length on the
            // wire includes that NUL.
            const uint32_t length = upTo(std::min(field.size - 1, 9u));
            number(length + 1, 4);
            bytes.append(length, 'x').push_back('\0');
        } else if (field.limit) {
            // A count: one time in nine the full limit, otherwise 3 at most, which keeps the
            // records small.
            return number(upTo(8) ? upTo(std::min(field.limit, 3u)) : field.limit, field.size);
        } else {
            // Small numbers select arms, others show a sign or an order gone wrong.
            return number(upTo(2) ? upTo(40) : random_(), field.size);
        }
        return 0;
    }

    int64_t number(uint64_t value, uint32_t size) {
        // High byte first: for two bytes i is 1 and then 0, shifting by 8 and by 0.
        for (uint32_t i = size; i-- > 0;) bytes.push_back(static_cast<char>(value >> 8 * i));
        // Returns what a reader will see: 0x1234 in one byte is 0x34. Eight bytes need no mask,
        // and shifting by 64 would be undefined.
        return size < 8 ? value & ((1ull << 8 * size) - 1) : value;
    }

    uint32_t upTo(uint32_t most) { return random_() % (most + 1); }

    std::mt19937& random_;
};

// A record in memory of exactly its size, so that the sanitizer sees every step outside.
class Subject {
public:
    explicit Subject(uint32_t size) : memory_(static_cast<char*>(::operator new(size)), &release) {
        // A filling other than zero shows up fields that construct() forgets to set.
        std::memset(memory_.get(), 0x5a, size);
    }
    char* get() const { return memory_.get(); }

private:
    static void release(char* memory) { ::operator delete(memory); }
    std::unique_ptr<char, void (*)(char*)> memory_;
};

struct Reading {
    int code;
    uint32_t used;
    std::string packedAgain;
};

// Reads, and when that succeeds, prints and packs what was read.
template <class Layout, class... Selector>
Reading read(const Layout& layout, const std::string& bytes, uint32_t version, Selector... selector) {
    const std::vector<char> exact(bytes.begin(), bytes.end());
    BrexReadBuf input{exact.data(), 0, static_cast<uint32_t>(exact.size())};
    const Subject subject(layout.size);
    construct(layout, selector..., subject.get());
    // Braces evaluate from left to right, so the position is taken after unpack has moved it.
    Reading result{unpack(layout, selector..., subject.get(), input, version), input.position, ""};

    // Allocated once for all calls. The printed text gets the first 4096 bytes, and packing writes
    // over it afterwards.
    static std::vector<char> room(1 << 24);
    BrexWriteBuf text(room.data(), 1 << 12);
    visualize(layout, selector..., subject.get(), text, 0, '\n');
    BrexWriteBuf output(room.data(), room.size());
    const int code = pack(layout, selector..., subject.get(), output, version);
    // A failed read doesn't have to pack, but it still goes through both calls, which must cope
    // with a half-filled record.
    EXPECT_TRUE(result.code || !code) << "packs with " << code;
    result.packedAgain.assign(room.data(), output.position());
    return result;
}

template <class Layout, class... Selector>
void examine(const Layout& layout, std::mt19937& random, Selector... selector) {
    SCOPED_TRACE(layout.name);
    Scribe scribe(random);
    scribe.write(layout, selector...);
    const std::string& sound = scribe.bytes;
    const Reading whole = read(layout, sound, 0, selector...);
    // An ASSERT leaves only this function; the loop in the test looks at HasFatalFailure to stop
    // as well.
    ASSERT_EQ(whole.code, 0);
    ASSERT_EQ(whole.packedAgain, sound);

    if (sound.empty()) return;
    // The cut is shorter than the whole by at least one byte, so something is always missing.
    EXPECT_EQ(read(layout, sound.substr(0, random() % sound.size()), 0, selector...).code, -2);

    // Damaged bytes and noise, read at any version, give a code or a record that packs to what it was read from.
    std::string damaged = sound;
    for (int i = 0; i < 3; ++i) damaged[random() % damaged.size()] = static_cast<char>(random());
    std::string noise(random() % 300, '\0');
    std::ranges::generate(noise, [&] { return static_cast<char>(random()); });
    for (const std::string& bytes : {damaged, noise}) {
        // From 0 to 832, with 0 as the newest.
        const uint32_t version = random() % 833;
        const Reading reading = read(layout, bytes, version, selector...);
        if (reading.code == 0) {
            // Bytes behind the record are left alone, so only those used are compared.
            EXPECT_EQ(reading.packedAgain, bytes.substr(0, reading.used)) << "version " << version;
        } else {
            EXPECT_GE(reading.code, -9);
            EXPECT_LE(reading.code, -2);
        }
    }
}

}  // namespace

TEST(EveryRecord, ReadsSoundTruncatedAndDamagedBytes) {
    std::mt19937 random(20260101);
    // A registry that came out empty would let the loops pass without testing anything.
    ASSERT_GT(allRecords().size(), 80u);
    for (const Layout* layout : allRecords()) {
        for (int i = 0; i < 30 && !HasFatalFailure(); ++i) examine(*layout, random);
    }
    for (const Union* layout : allUnions()) {
        for (const Arm& arm : layout->arms) examine(*layout, random, arm.selector);
        // Also a selector outside the arms. Where nothing is written, examine() ends after the
        // first round trip.
        examine(*layout, random, int64_t{-1});
    }
}
