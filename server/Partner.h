#pragma once

#include <filesystem>

#include "server/TownServer.h"
#include "server/WebServer.h"

namespace server {

// All that the game needs to be played on one machine: the town server and the web server, with the settings file
// that leads the game to them. To be made before the game starts.
class Partner {
public:
    // `folder` is the game's writable one; players and files are kept below it. With `inThisThread` the town
    // server works whenever the game waits for it, so that nothing depends on the machine's speed.
    Partner(const std::filesystem::path& folder, bool inThisThread);
    ~Partner();

    WebServer web;
    TownServer town;
};

// Puts the pictures that people have uploaded to where the game loads them from. It loads each once and keeps it,
// under the file's name or that of the player's account: once a face has changed, these copies go.
void bringFaces(const std::filesystem::path& folder);

// Writes Table/serverConfig.xml in that folder, with the town server for every login.
void writeServerConfig(const std::filesystem::path& folder, int townPort, const std::string& fileAddress = "");

}  // namespace server
