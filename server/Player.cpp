#include "server/Player.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <functional>
#include <sstream>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "server/KeyValueBody.h"

namespace server {

namespace {

constexpr const char* openIdKey = "openid";
constexpr const char* uidKey = "uid";
constexpr const char* fileEnding = ".player";

// A record's version stands beside it under its name and this. Where there is none, the first version wrote it.
constexpr std::string_view versionEnding = " version";

// That in which all fields of the record are kept. It belongs to the players' files alone: what has come to a
// record since the first version is newer than the protocol, and isn't sent.
uint32_t versionOf(const records::Layout& layout) {
    return std::max<uint32_t>(Player::firstVersion, layout.complete);
}

// How much longer than in memory a record can be in the file. Texts of one letter grow the most, by their length
// and their end.
constexpr uint32_t largestGrowth = 6;

// False, and nothing is changed, when the record can't be packed.
bool pack(const records::Layout& layout, const void* record, std::string& packed) {
    thread_local std::string room;  // kept, because many records are packed after each request
    room.resize(std::max<size_t>(room.size(), layout.size * largestGrowth));
    records::BrexWriteBuf buf(room.data(), room.size());
    if (records::pack(layout, record, buf, versionOf(layout))) {
        engine::log("%s cannot be saved", layout.name);
        return false;
    }
    packed.assign(room, 0, buf.position());
    return true;
}

// A text that differs whenever the file has been written, since each time it is another file.
std::string stampOf(const std::filesystem::path& file) {
    struct stat info {};
    if (stat(file.c_str(), &info)) return "";
    return std::to_string(info.st_ino) + " " + std::to_string(info.st_mtim.tv_sec) + " " +
           std::to_string(info.st_mtim.tv_nsec) + " " + std::to_string(info.st_size);
}

int64_t timeOf(const std::filesystem::path& file) {
    struct stat info {};
    return stat(file.c_str(), &info) ? 0 : info.st_mtim.tv_sec * 1000 + info.st_mtim.tv_nsec / 1'000'000;
}

// By a number, and not by the player or by what syncs his files.
bool isNamedHere(const std::filesystem::path& file) {
    return file.stem().string().find_first_not_of("0123456789") == std::string::npos;
}

void setTime(const std::filesystem::path& file, int64_t time) {
    const timespec written{.tv_sec = time / 1000, .tv_nsec = time % 1000 * 1'000'000};
    const timespec times[] = {written, written};
    utimensat(AT_FDCWD, file.c_str(), times, 0);
}

// Whether its bytes are on the disk, and not only on their way there.
bool reachesDisk(const std::filesystem::path& file) {
    const int written = open(file.c_str(), O_RDWR | O_CLOEXEC);
    if (written < 0) return false;
    const bool isThere = !fdatasync(written);
    close(written);
    return isThere;
}

std::filesystem::path beforeOf(std::filesystem::path file) {
    return file += ".before";
}

// A second name for the file. Later saves leave it alone, since each writes a new file.
void keepBefore(const std::filesystem::path& file) {
    const auto before = beforeOf(file);
    std::error_code problem;
    std::filesystem::remove(before, problem);
    std::filesystem::create_hard_link(file, before, problem);
    if (problem && std::filesystem::copy_file(file, before, problem)) reachesDisk(before);
}

std::string bytesOf(const std::filesystem::path& file) {
    std::stringstream stream;
    stream << std::ifstream(file, std::ios::binary).rdbuf();
    return stream.str();
}

// Keeps a damaged file under another name: somebody may be able to rescue something from it.
void setAside(const std::filesystem::path& file) {
    auto aside = file;
    std::error_code error;
    for (int i = 1; std::filesystem::exists(aside += ".damaged" + std::to_string(i), error); ++i) aside = file;
    std::filesystem::rename(file, aside, error);
    if (!error) engine::log("town server: %s could not be read; it is now %s", file.c_str(), aside.c_str());
}

}  // namespace

bool Player::restore(State& state) {
    if (state.packed.empty()) return false;
    records::BrexReadBuf buf{state.packed.data(), 0, static_cast<uint32_t>(state.packed.size())};
    if (!records::unpack(*state.layout, state.record.get(), buf, state.version)) {
        if (buf.left()) engine::log("%s holds more than version %u reads", state.layout->name, state.version);
        return true;
    }
    engine::log("%s can't be read as version %u, and begins anew", state.layout->name, state.version);
    records::construct(*state.layout, state.record.get());
    isDamaged_ = true;
    return false;
}

// A record that can't be packed keeps the state that the file has.
std::string Player::packed() {
    KeyValues values{{openIdKey, openId_}, {uidKey, std::to_string(uid_)}};
    for (auto& [name, state] : states_) {
        if (state.record && pack(*state.layout, state.record.get(), state.packed)) {
            state.version = versionOf(*state.layout);
        }
        values[name] = state.packed;
        if (state.version != firstVersion)
            values[name + std::string(versionEnding)] = std::to_string(state.version);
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
    for (auto& [name, value] : values) {
        if (name.ends_with(versionEnding)) {
            player->states_[name.substr(0, name.size() - versionEnding.size())].version =
                std::strtoul(value.c_str(), nullptr, 10);
        } else {
            player->states_[name].packed = std::move(value);
        }
    }
    return player;
}

Players::Players(std::filesystem::path folder) : folder_(std::move(folder)) {
    if (folder_.empty()) return;
    std::filesystem::create_directories(folder_);
    lock_ = open((folder_ / "lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    const Turn turn = takeTurn();
    readAll();
}

Players::~Players() {
    {
        const Turn turn = takeTurn();
        saveWhatIsLeft();
    }
    if (lock_ >= 0) close(lock_);
}

Players::Turn::Turn(int lock) : lock(lock) {
    if (lock >= 0) flock(lock, LOCK_EX);
}

Players::Turn::~Turn() {
    if (lock >= 0) flock(lock, LOCK_UN);
}

void Players::readAll() {
    std::vector<std::filesystem::path> files;
    std::error_code problem;
    std::filesystem::create_directories(folder_, problem);  // the player may have deleted it, to begin anew
    const std::filesystem::directory_iterator end;
    for (std::filesystem::directory_iterator file(folder_, problem); file != end; file.increment(problem)) {
        const auto& path = file->path();
        if (path.extension() == fileEnding && !files_.contains(path.filename())) files.push_back(path);
    }
    // Of several files with one player the first counts: the newest that the game itself has named.
    std::ranges::sort(files, std::greater{},
                      [](const auto& file) { return std::pair(isNamedHere(file), timeOf(file)); });
    for (const auto& file : files) read(file);
}

void Players::read(const std::filesystem::path& file) {
    files_.insert(file.filename());
    nextUid_ = std::max<uint64_t>(nextUid_, std::strtoull(file.stem().c_str(), nullptr, 10) + 1);
    const std::string stamp = stampOf(file);
    const int64_t date = timeOf(file);
    time = std::max(time, date);
    std::string bytes = bytesOf(file);
    auto player = Player::unpacked(bytes);
    if (!player) {
        player = Player::unpacked(bytesOf(beforeOf(file)));
        // Whoever is here already is as he was last, and not as he was before.
        if (!player || byOpenId_[player->openId()]) return setAside(file);
        engine::log("town server: %s could not be read; the player is as he was up to an hour before",
                    file.c_str());
        player->isDamaged_ = true;
        bytes.clear();  // so that he is saved anew
    }
    // Two computers that share the folder may each have begun a town of this number. What syncs it leaves this
    // name to one, and calls the other "10002 (conflicted copy).player", also while that one is played here.
    for (const auto& [openId, other] : byOpenId_) {
        if (other && openId != player->openId() && fileOf(*other) == file) moveToNewFile(*other);
    }
    const auto& known = byOpenId_[player->openId()];
    if (known && fileOf(*known) != file) return;  // only a copy of somebody who is here
    unsaved_.erase(player->openId());
    player->file_ = file;
    player->saved_ = std::move(bytes);
    player->stamp_ = stamp;
    player->date_ = date;
    byOpenId_[player->openId()] = std::move(player);
}

void Players::moveToNewFile(Player& player) {
    std::error_code problem;
    do player.file_ = folder_ / (std::to_string(nextUid_++) + fileEnding);
    while (std::filesystem::exists(player.file_, problem));
    player.saved_.clear();  // so that he is saved anew
    player.stamp_.clear();
    player.nextKept_ = 0;
}

std::filesystem::path Players::fileOf(const Player& player) const {
    return player.file_.empty() ? folder_ / (std::to_string(player.uid()) + fileEnding) : player.file_;
}

// Whether another server has written his file since it was read or written here.
bool Players::hasNews(const Player& player) const {
    const std::string stamp = stampOf(fileOf(player));
    if (stamp.empty() || player.stamp_.empty() || stamp == player.stamp_) return false;
    // Some drives that were away number their files anew. What couldn't be saved meanwhile is newer than these.
    return !unsaved_.contains(player.openId()) || timeOf(fileOf(player)) > player.date_;
}

Player& Players::withOpenId(const std::string& openId) {
    auto& player = byOpenId_[openId];
    if (!folder_.empty()) {
        if (!player || player->stamp_.empty()) readAll();  // his file may have come since
        if (player && hasNews(*player)) {
            player->saved_.clear();  // so that he is saved anew, should that file be damaged
            read(fileOf(*player));
        }
    }
    if (!player) player = std::make_unique<Player>(openId, nextUid_++);
    return *player;
}

void Players::save(Player& player) {
    if (folder_.empty() || player.openId().empty()) return;
    std::string packed = player.packed();
    if (packed == player.saved_) return;
    const auto file = fileOf(player);
    if (!write(packed, file, player)) {
        if (unsaved_.insert(player.openId()).second) {
            engine::log("town server: a player cannot be saved in %s", folder_.c_str());
        }
        return;
    }
    player.isDamaged_ = false;
    unsaved_.erase(player.openId());
    files_.insert(file.filename());
    player.saved_ = std::move(packed);
    player.stamp_ = stampOf(file);
    player.date_ = timeOf(file);
}

// Writes the whole file, or leaves the old one as it was.
//
// Some file systems give it its name before its bytes are on the disk: should the power fail then, it is empty. To
// wait for the disk each time would delay each answer. So that is done at first, and then once an hour, and that
// file is kept.
bool Players::write(const std::string& packed, const std::filesystem::path& file, Player& player) const {
    constexpr int64_t hour = 3'600'000;
    const auto whole = folder_ / "written";
    std::ofstream out(whole, std::ios::binary);
    out << packed;
    out.close();
    if (!out) return false;
    if (time) setTime(whole, time);
    const bool isDue = time >= player.nextKept_, isKept = isDue && reachesDisk(whole);
    if (player.isDamaged_) setAside(file);
    std::error_code problem;
    std::filesystem::rename(whole, file, problem);
    if (problem) return false;
    if (isKept) keepBefore(file);
    if (isDue) player.nextKept_ = time + hour;
    return true;
}

void Players::saveWhatIsLeft() {
    const std::set<std::string> left = unsaved_;
    for (const std::string& openId : left) save(withOpenId(openId));
}

}  // namespace server
