#include <sstream>

#include "engine/device/Files.h"
#include "platform/host/Host.h"

// The account's file: a line with platform, flag and open id, then a line for each token. Nobody but the player
// can read it, because `openDevice` protects all files of the game.
namespace host {
namespace {

std::string path() {
    return engine::Files::get().writablePath() + "account";
}

}  // namespace

sLoginRet readAccount() {
    sLoginRet account;
    std::istringstream file(engine::Files::get().read(path()).value_or(""));
    if (!(file >> account.platform >> account.flag >> account.openId)) return {};
    for (TokenRet token; file >> token.type >> token.expiration >> token.value;) account.tokens.push_back(token);
    return account;
}

void writeAccount(const sLoginRet& account) {
    if (!account.platform) {
        engine::Files::get().remove(path());
        return;
    }
    std::ostringstream file;
    file << account.platform << ' ' << account.flag << ' ' << account.openId << '\n';
    for (const TokenRet& token : account.tokens) {
        file << token.type << ' ' << token.expiration << ' ' << token.value << '\n';
    }
    engine::Files::get().write(path(), file.str());
}

}  // namespace host
