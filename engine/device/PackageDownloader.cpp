/*
 * Brings the game's files up to date from a server: it asks for the version, loads a zip package,
 * unpacks it aside and moves the files into the storage folder. `update` copies what the work
 * needs into a `Job`, whose `run` does the blocking steps in a worker, and `finish` gets the
 * outcome through `report`. The new version number is saved last, once the files are in place, so
 * an update that breaks off is tried again from the start. `running_` lets one update run at a
 * time.
 */
#include <fcntl.h>
#include <unistd.h>
#include <zip.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/device/Http.h"
#include "engine/device/Settings.h"
#include "engine/device/Transfer.h"
#include "engine/device/Workers.h"

namespace engine {
namespace {

namespace fs = std::filesystem;
using Error = PackageDownloaderDelegate::Error;
using File = std::unique_ptr<std::FILE, int (*)(std::FILE*)>;

// `update` reads this entry and `finish` writes it. Under another key the installed version would
// be unknown, and the package would be loaded once more.
constexpr auto versionKey = "current-version-code";

// What one update needs on its thread.
struct Job {
    fs::path folder;
    std::string packageUrl, versionUrl, oldVersion, certificate;
    int connectSeconds;
    PackageDownloader::Limits limits;
    std::function<void(int percent)> progress;

    // The package is loaded and unpacked in this folder, where the game looks for no files.
    fs::path workshop() const { return folder / ".package"; }

    // Here and in `load` an empty answer means success. `version` receives the server's text, also
    // when the update then fails.
    std::optional<Error> run(std::string& version) const;
    std::optional<Error> load(const fs::path& file) const;
    bool unpack(const fs::path& file, const fs::path& into) const;
    bool putInPlace(const fs::path& from) const;
    bool writeThrough() const;
};

// An entry's name must lead to a place below the folder that it is unpacked into.
bool staysInside(const fs::path& name) {
    // Compares whole parts of the path: "img/..a" passes, while "img/../a" is refused although it
    // would end up inside. Absolute names are refused because `into / name` would drop `into`.
    return !name.empty() && name.is_relative() && std::find(name.begin(), name.end(), "..") == name.end();
}

std::optional<Error> Job::run(std::string& version) const {
    constexpr size_t longestVersion = 4096;
    // Bytes may come in several pieces, so they are appended. At 4096 bytes in total the answer is
    // still true, at 4097 it is false, which keeps a wrong page from filling the memory.
    const auto received = [&version](std::string_view bytes) {
        version += bytes;
        return version.size() <= longestVersion;
    };
    const TransferResult result = runTransfer({.url = versionUrl,
                                               .connectSeconds = connectSeconds,
                                               .mostSeconds = 2 * connectSeconds,
                                               .trustedCertificate = certificate,
                                               .received = received});
    if (!result.success()) return Error::network;
    // Versions are compared as plain text, not by order: a server that goes back to an earlier
    // number also starts an update.
    if (version == oldVersion) return Error::noNewVersion;

    // Clears what an interrupted update left behind. This must come first, because
    // `create_directories` answers false for a folder that exists already, and that would count as
    // an error here.
    std::error_code problem;
    fs::remove_all(workshop(), problem);
    const fs::path unpacked = workshop() / "files";
    if (!fs::create_directories(unpacked, problem)) return Error::createFile;
    auto error = load(workshop() / "zip");
    // After a failed `unpack`, `errno` tells a full disk from a broken package. An old ENOSPC from
    // an earlier call would give the wrong error, so it is cleared.
    errno = 0;
    if (!error && !unpack(workshop() / "zip", unpacked)) {
        error = errno == ENOSPC ? Error::createFile : Error::uncompress;
    }
    // The order matters: the unpacked contents reach the disk before they replace old files, and
    // the moves reach it before `finish` saves the version. The first step that fails skips those
    // after it.
    if (!error && !(writeThrough() && putInPlace(unpacked) && writeThrough())) error = Error::createFile;
    fs::remove_all(workshop(), problem);
    return error;
}

std::optional<Error> Job::load(const fs::path& path) const {
    File file(std::fopen(path.c_str(), "wb"), std::fclose);
    if (!file) return Error::createFile;
    bool written = true;
    // The size is checked before it is subtracted, since an unsigned `room` would wrap around. Too
    // large a package leaves `written` true, so it isn't taken for a disk error.
    size_t room = limits.bytes;
    const auto received = [&file, &written, &room](std::string_view bytes) {
        if (bytes.size() > room) return false;
        room -= bytes.size();
        return written = std::fwrite(bytes.data(), 1, bytes.size(), file.get()) == bytes.size();
    };
    const TransferResult result = runTransfer({.url = packageUrl,
                                               .connectSeconds = connectSeconds,
                                               .mostSeconds = limits.seconds,
                                               .leastSpeed = limits.leastSpeed,
                                               .trustedCertificate = certificate,
                                               .received = received,
                                               .progress = progress});
    // Closing writes out what is still buffered, so it can fail on a full disk and its answer
    // counts. It stands before `&&` so that the file is closed even after a failed write, and
    // `release` prevents a second close.
    written = std::fclose(file.release()) == 0 && written;
    // Asked before the transfer's own result: a failed write also makes `received` answer false,
    // and the cause to report is then the disk, not the network.
    if (!written) return Error::createFile;
    if (!result.success()) return Error::network;
    return {};
}

// `room` is the number of bytes that may still be unpacked. It counts real bytes, because a package can lie about
// its size.
bool unpackEntry(zip_t* archive, zip_uint64_t index, const fs::path& path, size_t& room) {
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> entry(zip_fopen_index(archive, index, 0), zip_fclose);
    File file(std::fopen(path.c_str(), "wb"), std::fclose);
    if (!entry || !file) return false;
    char block[1 << 16];
    zip_int64_t got;
    while ((got = zip_fread(entry.get(), block, sizeof block)) > 0) {
        const auto size = static_cast<size_t>(got);
        // `room` is shared by all entries of the package. With 100 bytes left, an entry of 60
        // leaves 40, and a next one of 50 is refused.
        if (size > room || std::fwrite(block, 1, size, file.get()) != size) return false;
        room -= size;
    }
    // Zero is the end of the entry and a negative number a read error. Here too the close must
    // succeed before the file counts as written.
    return got == 0 && std::fclose(file.release()) == 0;
}

bool Job::unpack(const fs::path& path, const fs::path& into) const {
    const std::unique_ptr<zip_t, void (*)(zip_t*)> archive(zip_open(path.c_str(), ZIP_RDONLY, nullptr),
                                                           zip_discard);
    if (!archive) return false;
    const zip_int64_t count = zip_get_num_entries(archive.get(), 0);
    size_t room = limits.unpackedBytes;
    // `leaving` is asked between entries, so an entry that has begun is still unpacked to its end.
    for (zip_int64_t i = 0; i < count && !leaving(); ++i) {
        const char* text = zip_get_name(archive.get(), static_cast<zip_uint64_t>(i), 0);
        // A missing name becomes an empty path, which `staysInside` refuses.
        const fs::path name = text ? text : "";
        if (!staysInside(name)) {
            log("The package names a file outside its folder and is refused");
            return false;
        }
        std::error_code problem;
        // Folders in a zip end with a slash: "img/" has no file name, "img/a.png" has one. The
        // parent folder is made for files as well, because a package need not list its folders.
        const bool isFolder = !name.has_filename();
        fs::create_directories(isFolder ? into / name : (into / name).parent_path(), problem);
        if (problem) return false;
        if (isFolder) continue;
        if (!unpackEntry(archive.get(), static_cast<zip_uint64_t>(i), into / name, room)) return false;
    }
    // A loop that was cut short must not pass for success, or half a package would be put in
    // place.
    return !leaving();
}

// Waits until all files are on the disk. Otherwise a power cut could leave the new version's number without its
// files.
bool Job::writeThrough() const {
    // `syncfs` takes an open descriptor and writes out the whole file system that it lies on. The
    // workshop is below the same folder, so one call covers both.
    const int directory = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (directory < 0) return false;
    const bool isWritten = !syncfs(directory);
    close(directory);
    return isWritten;
}

// Moves "<folder>/.package/files/img/a.png" to "<folder>/img/a.png", replacing a file of that
// name. The iterator gives a folder before its contents, so the target folder exists when its
// files come. Files that the package doesn't name stay as they are.
bool Job::putInPlace(const fs::path& from) const {
    std::error_code problem;
    for (auto& entry : fs::recursive_directory_iterator(from, problem)) {
        const fs::path target = folder / entry.path().lexically_relative(from);
        if (entry.is_directory(problem)) {
            fs::create_directories(target, problem);
        } else {
            fs::rename(entry.path(), target, problem);
        }
        if (problem) return false;
    }
    // If the folder can't be opened, the loop has no rounds and the error is found here.
    return !problem;
}

}  // namespace

PackageDownloader* PackageDownloader::create(std::string storageFolder, PackageDownloaderDelegate* delegate,
                                             int connectSeconds) {
    auto* downloader = make<PackageDownloader>();
    downloader->folder_ = std::move(storageFolder);
    downloader->delegate_ = delegate;
    downloader->connectSeconds_ = connectSeconds;
    return downloader;
}

void PackageDownloader::update() {
    if (std::exchange(running_, true)) return;
    retain();  // until `finish`
    // Passes a percentage on only when it differs from the last one; the start value of -1 lets 0
    // through. The number is shared because the function is copied, and the copies must compare
    // with the same one.
    const auto progress = [this, last = std::make_shared<int>(-1)](int percent) {
        if (std::exchange(*last, percent) == percent) return;
        report([this, percent] {
            if (delegate_) delegate_->onProgress(percent);
        });
    };
    // Settings and members are read here, before the work begins, so that the job uses its own
    // copies and not values that change meanwhile.
    work([this, job = Job{.folder = folder_,
                          .packageUrl = packageUrl_,
                          .versionUrl = versionUrl_,
                          .oldVersion = Settings::get().getString(versionKey),
                          .certificate = Http::get().trustedCertificate(),
                          .connectSeconds = connectSeconds_,
                          .limits = limits_,
                          .progress = progress}] {
        std::string version;
        const auto error = job.run(version);
        report([this, error, version] { finish(error, version); });
    });
}

void PackageDownloader::finish(std::optional<Error> error, const std::string& version) {
    // Takes its own reference before the one from `update` is given back. Otherwise the downloader
    // could be gone before the delegate is told, or while it is being told.
    const Ref<PackageDownloader> held = this;
    release();
    // Cleared before the delegate is called, so that it can start another update from its
    // callback.
    running_ = false;
    // Done after an error too, because some files may have been moved before it.
    Files::get().forgetPaths();
    if (!error) {
        Settings::get().setString(versionKey, version);
        Settings::get().flush();
    }
    if (!delegate_) return;
    if (error) {
        delegate_->onError(*error);
    } else {
        delegate_->onSuccess();
    }
}

}  // namespace engine
