#include "server/Partner.h"

#include <cstdlib>
#include <fstream>

#include "connection/Socket.h"
#include "engine/device/Clock.h"
#include "engine/device/Http.h"

namespace server {

Partner::Partner(const std::filesystem::path& folder, bool inThisThread)
    : web(folder / "server/web"), town({.players = folder / "server/players"}) {
    writeSettings(folder / "Table/serverConfig.xml");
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

void Partner::writeSettings(const std::filesystem::path& file) const {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream out(file);
    out << "<config>\n  <servers>\n";
    for (const std::string name : {"Sorel", "Lumo", "GUEST", "NOTICE"}) {
        out << "    <" << name << "_SERVER_NAME>Home</" << name << "_SERVER_NAME>\n"
            << "    <" << name << "_IP>127.0.0.1</" << name << "_IP>\n"
            << "    <" << name << "_PORT>" << town.port() << "</" << name << "_PORT>\n";
    }
    for (const char* name : {"headDownUrl", "httpResUrl"}) {
        out << "    <" << name << ">" << web.fileAddress() << "/</" << name << ">\n";
    }
    out << "  </servers>\n</config>\n";
}

}  // namespace server
