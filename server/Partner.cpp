#include "server/Partner.h"

#include "server/Tables.h"

#include <cstdlib>
#include <fstream>

#include "connection/Socket.h"
#include "engine/device/Clock.h"
#include "engine/device/Http.h"

namespace server {

Partner::Partner(const std::filesystem::path& folder, bool inThisThread)
    : web(folder / "server/web"), town({.players = folder / "server/players"}) {
    tables();
    writeServerConfig(folder, town.port(), web.fileAddress());
    setenv("PELKO_RESOURCE_ADDRESS", web.resourceAddress().c_str(), true);
    engine::Http::get().trust(WebServer::certificate());
    if (inThisThread) {
        lyndapi_net_share_thread([this] { town.step(engine::Clock::now()); });
    } else {
        town.run();
    }
}

Partner::~Partner() {
    lyndapi_net_share_thread(nullptr);
}

void writeServerConfig(const std::filesystem::path& folder, int townPort, const std::string& fileAddress) {
    std::filesystem::create_directories(folder / "Table");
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
    write("showServerName", "1");
    write("headDownUrl", fileAddress + "/heads/%s");
    write("httpResUrl", fileAddress + "/");
    out << "    </settings>\n</config>\n";
}

}  // namespace server
