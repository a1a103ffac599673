/*
 * Offers the app store's installer to the player and can download it beforehand. Both paths rely
 * on `packagedInstaller`, which returns a path only if the file's SHA-256 equals the one in
 * `AppSettings`. An empty path therefore means that there is nothing to install, and the offer
 * leads to the web page instead.
 */
#include "platform/GormStore.h"

#include <openssl/evp.h>

#include "Classes/framework/ResourceManager/ResourceManager.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "engine/device/Files.h"
#include "platform/AppSettings.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"

namespace {

// Two lowercase digits a byte, the high half first: 0xA7 gives 10 and 7, so "a7". The 32 bytes
// make 64 digits. The comparison is exact, so the expected digest has to be in lowercase too.
std::string sha256(std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest, &length, EVP_sha256(), nullptr);
    std::string hex;
    for (unsigned i = 0; i < length; ++i) {
        hex += "0123456789abcdef"[digest[i] >> 4];
        hex += "0123456789abcdef"[digest[i] & 15];
    }
    return hex;
}

// A downloaded file hides the app's own one of the same name. So the digest is always checked: only the installer
// that the app was built with is ever installed.
constexpr const char *folder = "gorm/", *file = "gorm.apk";

std::string packagedInstaller() {
    const std::string name = std::string(folder) + file;
    const auto bytes = engine::Files::get().read(name);
    return bytes && sha256(*bytes) == AppSettings::gormInstallerDigest ? engine::Files::get().fullPath(name) : "";
}

}  // namespace

void GormStore::offerInstall() {
    const std::string installer = packagedInstaller();
    const int question = installer.empty() ? 268 : 267;
    // The lambda holds its own copy of the path, so it stays valid if the answer comes after this
    // method has returned.
    askThen(gameText(question), [installer] {
        if (installer.empty()) {
            Ovo_OpenUrl(AppSettings::gormPage, false);
        } else {
            InstallApk(installer);
        }
    });
}

void GormStore::fetchInstaller() {
    const std::string address = AppSettings::gormInstaller;
    if (address.empty()) return;
    const auto check = [](FileDownloadInfo* download) {
        // The download is kept only if the verified installer is this very file. A wrong digest
        // yields the empty path, which differs from `path`, so the file is removed.
        const std::string path = engine::Files::get().writablePath() + download->path();
        if (packagedInstaller() != path) engine::Files::get().remove(path);
    };
    ResourceManager::getInstance()->getFile(nullptr, folder, file, address, {check});
}
