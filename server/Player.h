#pragma once

#include <filesystem>
#include <map>
#include <memory>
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

    std::string packed() const;
    // Null when the bytes are no player's.
    static std::unique_ptr<Player> unpacked(std::string_view bytes);

private:
    struct State {
        std::string packed;  // from the file, until a feature asks for it
        std::shared_ptr<void> record;
        const records::Layout* layout = nullptr;
    };
    static bool restore(State& state);

    std::string openId_;
    uint64_t uid_;
    std::map<std::string, State> states_;
    std::string saved_;
    friend class Players;
};

// Everybody who has ever logged in here. Without a folder they are forgotten at the end.
class Players {
public:
    explicit Players(std::filesystem::path folder);

    // A player unknown so far begins anew.
    Player& withOpenId(const std::string& openId);
    // Writes only what has changed.
    void save(Player& player);

private:
    std::filesystem::path folder_;
    std::map<std::string, std::unique_ptr<Player>> byOpenId_;
    uint64_t nextUid_ = 10001;
};

}  // namespace server
