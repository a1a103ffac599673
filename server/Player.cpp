#include "server/Player.h"

#include <cstdlib>
#include <fstream>
#include <sstream>

#include "engine/core/Log.h"
#include "server/KeyValueBody.h"

namespace server {

namespace {

constexpr const char* openIdKey = "openid";
constexpr const char* uidKey = "uid";
constexpr const char* fileEnding = ".player";

// A text of one letter needs the most beside itself: its length and its end.
constexpr uint32_t largestGrowth = 6;

std::string pack(const records::Layout& layout, const void* record) {
    std::string bytes(layout.size * largestGrowth, '\0');
    records::BrexWriteBuf buf(bytes.data(), bytes.size());
    if (records::pack(layout, record, buf, 0)) engine::log("%s cannot be saved", layout.name);
    bytes.resize(buf.position());
    return bytes;
}

}  // namespace

bool Player::restore(State& state) {
    if (state.packed.empty()) return false;
    records::BrexReadBuf buf{state.packed.data(), 0, static_cast<uint32_t>(state.packed.size())};
    if (!records::unpack(*state.layout, state.record.get(), buf, 0)) return true;
    engine::log("%s has changed since it was saved, and begins anew", state.layout->name);
    records::construct(*state.layout, state.record.get());
    return false;
}

std::string Player::packed() const {
    KeyValues values{{openIdKey, openId_}, {uidKey, std::to_string(uid_)}};
    for (const auto& [name, state] : states_) {
        values[name] = state.record ? pack(*state.layout, state.record.get()) : state.packed;
    }
    return encode(values);
}

std::unique_ptr<Player> Player::unpacked(std::string_view bytes) {
    KeyValues values = decode(bytes);
    const uint64_t uid = std::strtoull(values[uidKey].c_str(), nullptr, 10);
    if (values[openIdKey].empty() || !uid) return nullptr;
    auto player = std::make_unique<Player>(values[openIdKey], uid);
    values.erase(openIdKey);
    values.erase(uidKey);
    for (auto& [name, packed] : values) player->states_[name].packed = std::move(packed);
    return player;
}

Players::Players(std::filesystem::path folder) : folder_(std::move(folder)) {
    if (folder_.empty()) return;
    std::filesystem::create_directories(folder_);
    for (const auto& file : std::filesystem::directory_iterator(folder_)) {
        if (file.path().extension() != fileEnding) continue;
        std::stringstream bytes;
        bytes << std::ifstream(file.path(), std::ios::binary).rdbuf();
        auto player = Player::unpacked(bytes.view());
        if (!player) continue;
        nextUid_ = std::max(nextUid_, player->uid() + 1);
        byOpenId_[player->openId()] = std::move(player);
    }
}

Player& Players::withOpenId(const std::string& openId) {
    auto& player = byOpenId_[openId];
    if (!player) player = std::make_unique<Player>(openId, nextUid_++);
    return *player;
}

void Players::save(Player& player) {
    if (folder_.empty() || player.openId().empty()) return;
    std::string packed = player.packed();
    if (packed == player.saved_) return;
    const auto file = folder_ / (std::to_string(player.uid()) + fileEnding);
    const auto whole = folder_ / "written";
    std::ofstream out(whole, std::ios::binary);
    out << packed;
    out.close();
    if (!out) return engine::log("town server: a player cannot be saved in %s", folder_.c_str());
    std::filesystem::rename(whole, file);
    player.saved_ = std::move(packed);
}

}  // namespace server
