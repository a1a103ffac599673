#include "server/Partner.h"

#include <cstdlib>
#include <fstream>
#include <map>
#include <optional>
#include <random>

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "connection/Socket.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/device/Http.h"
#include "engine/device/Journey.h"
#include "engine/device/Native.h"
#include "engine/device/Settings.h"
#include "engine/device/Workers.h"
#include "engine/draw/Image.h"
#include "platform/host/Host.h"
#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Comparison.h"
#include "server/Days.h"
#include "server/Guild.h"
#include "server/Lesson.h"
#include "server/Mall.h"
#include "server/Payments.h"
#include "server/People.h"
#include "server/Push.h"
#include "server/Tables.h"
#include "server/Town.h"

namespace server {

namespace {

// Gives the player's land this many tiles a side. He sees it when he comes home next.
void setLand(Call& call, int side) {
    PelkoProtocol::BuildingInfo& map = Town(call).map();
    map.wMapLength = map.wMapWidth = static_cast<uint16_t>(side);
}

// Gives the first mall as much experience and prestige as happy customers would bring.
void praiseMall(Call& call, int amount) {
    Malls malls(call);
    malls.addExperience(amount);
    if (PelkoProtocol::Mall* const first = malls.find(1)) malls.addPrestige(*first, amount);
}

// Puts that many goods of each kind onto the mall's shelves and into its store.
void stockMall(Call& call, int count) {
    Malls malls(call);
    PelkoProtocol::Mall* const first = malls.find(1);
    if (!first) return;
    for (const int goods : {650001, 650101, 650201, 650301}) malls.addGoods(goods, count);
    malls.restock(*first);
    malls.tellGoods();
    malls.tellShelves(*first);
}

void addPlane(Call& call, int id) {
    if (tables().planes.getQualityCfgByID(id)) addLearnedPlane(call, static_cast<uint32_t>(id));
}

// The journeys' word "set": `do set gold 5000` for an attribute, `do set land 34` and the like, or
// `do set guild Harbour`, which may also be a new one.
bool setAttribute(TownServer& town, const std::vector<std::string>& arguments, std::string& whyNot) {
    static const std::map<std::string, void (*)(Call&, int)> others = {
        {"land", setLand}, {"plane", addPlane}, {"praise", praiseMall}, {"goods", stockMall}};
    static const std::map<std::string, AttributeId> attributes = {{"gold", gold},
                                                                  {"greenPoints", greenPoints},
                                                                  {"hearts", hearts},
                                                                  {"diamonds", diamonds},
                                                                  {"level", level},
                                                                  {"experience", experience},
                                                                  {"prosperity", prosperity},
                                                                  {"buildingCards", buildingCards},
                                                                  {"prestige", prestige},
                                                                  {"prestigePoints", prestigePoints},
                                                                  {"shipPaint", shipPaint},
                                                                  {"charm", charm},
                                                                  {"everPaid", everPaid}};
    const std::string name = arguments.size() == 2 ? arguments[0] : "";
    const int value = name.empty() ? 0 : std::atoi(arguments[1].c_str());
    if (name == "guild") {
        town.change([&](Call& call) { putIntoGuild(call, arguments[1]); });
    } else if (const auto other = others.find(name); other != others.end()) {
        town.change([=](Call& call) { other->second(call, value); });
    } else if (const auto named = attributes.find(name); named != attributes.end()) {
        town.change(
            [=, id = named->second](Call& call) { addToAttribute(call, id, value - attribute(call.player, id)); });
    } else {
        whyNot = "it takes guild and a name, or one of these and a number:";
        for (const auto& [each, set] : others) whyNot += " " + each;
        for (const auto& [each, id] : attributes) whyNot += " " + each;
        return false;
    }
    return true;
}

// `do daily next` begins another day, with whatever it brings; `do daily done` takes today's rewards without
// showing them.
bool changeDay(TownServer& town, const std::vector<std::string>& arguments, std::string& whyNot) {
    const std::string what = arguments.empty() ? "" : arguments[0];
    if (what == "next") {
        town.change(beginNextDay);
    } else if (what == "done") {
        town.change(takeDailyRewards);
    } else {
        whyNot = "it takes next or done";
        return false;
    }
    return true;
}

// `do compare` checks that the game shows what the server keeps.
bool compare(TownServer& town, std::string& whyNot) {
    whyNot = "nobody is here";
    town.change(DataManager::getInstance()->openId, [&whyNot](Call& call) { whyNot = differences(call, true); });
    return whyNot.empty();
}

void standFor(const std::filesystem::path& folder, const Partner& partner) {
    writeServerConfig(folder, partner.town.port(), partner.web.fileAddress());
    // A desktop doesn't know where it is. With this place the player has neighbours all the same.
    auto& settings = engine::Settings::get();
    if (settings.getString("devicePosition").empty())
        settings.setString("devicePosition", "48137000 11575000 Harbour Town");
}

// `do phone new`, at the login scene: the player comes with a new phone. The platform and the server still know
// him, and all else that the game has kept is gone.
bool changePhone(const std::filesystem::path& folder, const Partner& partner) {
    const sLoginRet account = host::readAccount();
    std::error_code problem;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (entry.path().filename() != "server") std::filesystem::remove_all(entry, problem);
    }
    engine::Settings::get().forget();
    host::writeAccount(account);
    standFor(folder, partner);
    return true;
}

// This run's. Whoever doesn't have it is another user of this computer, or a web page.
const std::string& secret() {
    static const std::string secret = [] {
        std::random_device chance;
        std::string letters(32, 'a');
        for (char& letter : letters) letter += chance() % 26;
        return letters;
    }();
    return secret;
}

std::optional<engine::Image> pictureIn(const std::string& file) {
    const auto bytes = engine::Files::get().read(file);
    return bytes ? engine::Image::decode(*bytes) : std::nullopt;
}

// Called on the server's thread, so the message is handed to the main one.
void tellThatNothingIsSaved(const std::filesystem::path& folder) {
    engine::report([folder] {
        engine::showMessageBox("Your town can't be saved: there may be no room left in " + folder.string() +
                               ". Make some, and stay in the game until then: it will save your town by itself.");
    });
}

}  // namespace

Partner::Partner(const std::filesystem::path& folder, bool inThisThread)
    : web(folder / "server/web", secret()),
      town({.players = folder / "server/players",
            .cannotSave = [folder] { tellThatNothingIsSaved(folder); },
            .secret = secret()}) {
    tables();
    host::phone().secret = secret();
    standFor(folder, *this);
    bringFaces(folder);
    platformPictures = web.fileAddress() + "/heads/";
    setenv("PELKO_RESOURCE_ADDRESS", web.resourceAddress().c_str(), true);
    engine::Http::get().trust(web.certificate());
    engine::Journey::addWord(
        "set", [this](const auto& arguments, auto& whyNot) { return setAttribute(town, arguments, whyNot); });
    // `do tutorial` has to come before the first login.
    engine::Journey::addWord("tutorial", [](const auto&, auto&) { return newPlayersLearn = true; });
    engine::Journey::addWord(
        "daily", [this](const auto& arguments, auto& whyNot) { return changeDay(town, arguments, whyNot); });
    engine::Journey::addWord("compare", [this](const auto&, auto& whyNot) { return compare(town, whyNot); });
    engine::Journey::addWord("phone", [=, this](const auto&, auto&) { return changePhone(folder, *this); });
    host::phone().shop = [this](int diamonds) {
        bool isSold = false;
        town.change(DataManager::getInstance()->openId,
                    [&](Call& call) { isSold = sellDiamonds(call, diamonds); });
        return isSold;
    };
    host::phone().shared = [this](const std::string& text) {
        tell(texts::hasBeenSent);
        if (text.empty()) return;
        town.change(DataManager::getInstance()->openId, [&](Call& call) { friendReads(call, text); });
    };
    if (inThisThread) {
        lyndapi_net_share_thread([this] { town.step(engine::Clock::now()); });
    } else {
        town.run();
    }
}

Partner::~Partner() {
    host::phone().shop = nullptr;
    host::phone().shared = nullptr;
    lyndapi_net_share_thread(nullptr);
}

void bringFaces(const std::filesystem::path& folder) {
    const std::filesystem::path heads = folder / "server/web/heads", kept = folder / "usericon";
    std::filesystem::create_directories(heads);
    for (const auto& [file, openId] : faces()) {
        const auto face = pictureIn("Npc/players/" + file), before = pictureIn(heads / file);
        if (!face || (before && before->pixels == face->pixels)) continue;
        face->save(heads / file);
        engine::Files::get().remove(kept / file);
        engine::Files::get().remove(kept / (openId + ".jpg"));
    }
}

void writeServerConfig(const std::filesystem::path& folder, int townPort, const std::string& fileAddress) {
    std::error_code problem;
    const std::filesystem::path tables = folder / "Table";
    if (!std::filesystem::is_directory(tables, problem)) std::filesystem::remove(tables, problem);
    std::filesystem::create_directories(tables, problem);
    // Where this file lies, the game looks for files among its downloads first. It has to find these settings
    // here, not those that it was built with.
    std::ofstream(folder / "priorityFile.txt");
    std::ofstream out(folder / "Table/serverConfig.xml");
    const auto write = [&](const std::string& name, const std::string& value) {
        out << "        <" << name << '>' << value << "</" << name << ">\n";
    };
    out << "<config>\n    <settings>\n";
    for (const std::string server : {"Sorel", "Lumo", "GUEST", "NOTICE"}) {
        write(server + "_SERVER_NAME", "Sunny Bay");
        write(server + "_IP", "127.0.0.1");
        write(server + "_PORT", std::to_string(townPort));
    }
    write("showServerName", "0");
    write("headDownUrl", fileAddress + "/heads/%s");
    write("usePlatformHeadIcon", "0");  // 1: nobody may load the pictures that others have uploaded
    write("httpResUrl", fileAddress + "/");
    write("fileStoreUrl", fileAddress);
    out << "    </settings>\n</config>\n";
}

}  // namespace server
