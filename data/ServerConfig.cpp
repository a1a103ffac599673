/*
 * Turns the server settings file into plain values. Each call reads and parses the file anew and
 * keeps nothing. readServerConfig takes the general settings first, then lets use4Server choose
 * between two layouts of the server list; both readers walk `groups` and write through its member
 * pointers. readFileStoreAddresses takes two more texts from the same file by itself. Elements
 * that are absent travel as null through `child`.
 */
#include "data/ServerConfig.h"

#include "data/FileStore.h"
#include "data/XmlText.h"

#include <cstdlib>
#include <random>

#include "engine/core/Log.h"
#include "engine/device/Files.h"

using tinyxml2::XMLElement;

namespace {

// The game servers by login platform. The names are those in the file.
struct Group {
    // The prefix of the element names in one layout, as in "Lumo_IP", and the whole element name
    // in the other.
    const char* name;
    const char* logged;
    // Pointers to members let one loop fill different fields of ServerConfig for each group.
    std::string ServerConfig::*serverName;
    std::string ServerConfig::*address;
    int ServerConfig::*port;
};
constexpr const char* file = "Table/serverConfig.xml";
constexpr Group groups[] = {
    {"Lumo", "lumo", &ServerConfig::lumoName, &ServerConfig::lumoAddress, &ServerConfig::lumoPort},
    {"Sorel", "sorel", &ServerConfig::sorelName, &ServerConfig::sorelAddress, &ServerConfig::sorelPort},
    {"GUEST", "guest", &ServerConfig::guestName, &ServerConfig::guestAddress, &ServerConfig::guestPort},
};

// A missing element has no children, so that paths need no checks on their way.
const XMLElement* child(const XMLElement* parent, const std::string& name) {
    return parent ? parent->FirstChildElement(name.c_str()) : nullptr;
}

// The element that holds the settings; null when the file lacks it.
const XMLElement* settingsOf(tinyxml2::XMLDocument& document, std::string_view text) {
    // The document owns the elements, so the caller passes it in and must keep it alive as long as
    // it uses the result.
    document.Parse(text.data(), text.size());
    const XMLElement* root = document.FirstChildElement();
    // The names of the root and of this first child are not checked.
    return root ? root->FirstChildElement() : nullptr;
}

// The digits at the start of the text; an element without text changes nothing.
void readNumber(const XMLElement* element, int& number) {
    const std::string text = textOf(element);
    // Callers put their default into `number` beforehand. A text that is there but has no leading
    // digits still overwrites it, with 0.
    if (!text.empty()) number = std::atoi(text.c_str());
}

void readServers(const XMLElement* settings, ServerConfig& config) {
    for (const Group& group : groups) {
        const std::string name = group.name;
        const XMLElement* address = child(settings, name + "_IP");
        const XMLElement* port = child(settings, name + "_PORT");
        // A group counts only with both address and port; otherwise its fields keep their
        // defaults. The name may be missing.
        if (!address || !port) continue;
        config.*group.serverName = textOf(child(settings, name + "_SERVER_NAME"));
        config.*group.address = textOf(address);
        readNumber(port, config.*group.port);
        engine::log("%s_name->GetText() : %s", group.logged, (config.*group.serverName).c_str());
    }
    const XMLElement* address = child(settings, "NOTICE_IP");
    const XMLElement* port = child(settings, "NOTICE_PORT");
    if (!address || !port) return;
    config.noticeAddress = textOf(address);
    readNumber(port, config.noticePort);
}

// The other layout: a list of servers for each system, and a notice server for each platform.
void readServersBySystem(const XMLElement* settings, ServerConfig& config) {
    const XMLElement* servers = child(child(settings, "servers"), "Android");
    for (const Group& group : groups) {
        const XMLElement* server = child(servers, group.name);
        // Unlike in readServers, no group is skipped, and nothing is logged.
        config.*group.serverName = textOf(child(server, "SERVER_NAME"));
        config.*group.address = textOf(child(server, "IP"));
        readNumber(child(server, "PORT"), config.*group.port);
    }
    // Both notice servers say the same, so chance spreads the players over them.
    const char* chosen = std::random_device()() % 2 ? "Sorel" : "Lumo";
    // The draw happens at each read, so two calls of readServerConfig can end up with different
    // notice servers.
    const XMLElement* notice = child(child(child(settings, "notice_servers"), "Android"), chosen);
    config.noticeAddress = textOf(child(notice, "IP"));
    readNumber(child(notice, "PORT"), config.noticePort);
}

}  // namespace

ServerConfig readServerConfig() {
    ServerConfig config;
    // Set before the early returns, because the struct's own default is false and a missing file
    // should leave the icons on.
    config.usePlatformHeadIcon = true;
    const auto text = engine::Files::get().read(file);
    if (!text) {
        engine::log("can not read xml file");
        return config;
    }
    tinyxml2::XMLDocument document;
    const XMLElement* settings = settingsOf(document, *text);
    if (!settings) return config;

    // An int, since readNumber fills ints. It starts at 1, so a missing element means true; 0
    // turns it off and any other number on.
    int usePlatformHeadIcon = 1;
    readNumber(child(settings, "usePlatformHeadIcon"), usePlatformHeadIcon);
    config.usePlatformHeadIcon = usePlatformHeadIcon;
    readNumber(child(settings, "showServerName"), config.showServerName);
    readNumber(child(settings, "showInnerServerBtn"), config.showInnerServerBtn);
    config.headDownUrl = textOf(child(settings, "headDownUrl"));
    config.lumoShareUrl = textOf(child(settings, "lumo_shareUrl"));
    config.sorelShareUrl = textOf(child(settings, "sorel_shareUrl"));
    config.httpResUrl = textOf(child(settings, "httpResUrl"));

    int use4Server = 0;
    if (const XMLElement* element = child(settings, "use4Server")) {
        readNumber(element, use4Server);
        engine::log("use4Server : %d", use4Server);
    }
    // Only exactly 1 picks the layout by system. A missing element or a 2 leads to the flat one.
    use4Server == 1 ? readServersBySystem(settings, config) : readServers(settings, config);
    return config;
}

FileStoreAddresses readFileStoreAddresses() {
    const auto text = engine::Files::get().read(file);
    tinyxml2::XMLDocument document;
    // Without the file this is null, and `child` passes the null on for both addresses.
    const XMLElement* const settings = text ? settingsOf(document, *text) : nullptr;
    // The texts are copied into strings here, before the document that holds them goes away.
    return {textOf(child(settings, "fileStoreUrl")), textOf(child(settings, "fileStoreBackupUrl"))};
}
