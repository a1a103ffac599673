#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <set>
#include <string>

#include "protocol/Record.h"

namespace server {

// What the server knows of one player: any records that a feature likes to keep, one of each kind. They live in
// memory and, once saved, in the player's file.
class Player {
public:
    Player(std::string openId, uint64_t uid) : openId_(std::move(openId)), uid_(uid) {}

    const std::string& openId() const { return openId_; }
    uint64_t uid() const { return uid_; }

    // The player's own record of this kind. `begin` fills it for a player who has none yet.
    template <class Record>
    Record& state(void (*begin)(Record&) = nullptr) {
        State& state = states_[Record::layout.name];
        if (!state.record) {
            const auto record = std::make_shared<Record>();
            state.record = record;
            state.layout = &Record::layout;
            if (!restore(state) && begin) begin(*record);
        }
        return *static_cast<Record*>(state.record.get());
    }

    std::string packed();
    // Null when the bytes are no player's.
    static std::unique_ptr<Player> unpacked(std::string_view bytes);

    // Of a record that was kept before versions were noted.
    static constexpr uint32_t firstVersion = 832;

private:
    struct State {
        std::string packed;               // as the file has it
        uint32_t version = firstVersion;  // of `packed`
        std::shared_ptr<void> record;
        const records::Layout* layout = nullptr;
    };
    bool restore(State& state);

    std::string openId_;
    uint64_t uid_;
    bool isDamaged_ = false;  // a part of the player's file could not be read
    std::map<std::string, State> states_;
    std::filesystem::path file_;  // empty when it has its name by the uid
    std::string saved_;
    std::string stamp_;     // of the file as it was last read or written
    int64_t date_ = 0;      // its date then
    int64_t nextKept_ = 0;  // when a copy that outlives a power failure is due
    friend class Players;
};

// Everybody who has ever logged in here. Without a folder they are forgotten at the end. A game has its folder to
// itself; servers alone may share one: each takes turns with the other, and sees what the other has written. What
// syncs a folder between computers knows no turns: `read` sorts out what comes of that.
class Players {
public:
    explicit Players(std::filesystem::path folder);
    ~Players();

    // While it lives, players may be asked for and saved.
    struct Turn {
        explicit Turn(int lock);
        ~Turn();
        int lock;
    };
    Turn takeTurn() const { return Turn(lock_); }

    // A player who isn't known yet begins anew.
    Player& withOpenId(const std::string& openId);
    // Writes only what has changed. What can't be written stays in memory, until it can.
    void save(Player& player);
    void saveWhatIsLeft();
    bool areSaved() const { return unsaved_.empty(); }

    // The server's time in ms, as the players' files keep it: a later start must not fall behind it.
    int64_t time = 0;

private:
    void readAll();
    void read(const std::filesystem::path& file);
    void moveToNewFile(Player& player);
    std::filesystem::path fileOf(const Player& player) const;
    bool hasNews(const Player& player) const;
    bool write(const std::string& packed, const std::filesystem::path& file, Player& player) const;

    std::filesystem::path folder_;
    int lock_ = -1;
    std::map<std::string, std::unique_ptr<Player>> byOpenId_;
    std::set<std::string> files_;    // files that have been read
    std::set<std::string> unsaved_;  // open ids of those whose file lacks something
    uint64_t nextUid_ = 10001;
};

}  // namespace server
