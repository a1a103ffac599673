/*
 * Takes downloads through two lists. `getFile` settles a request at once or puts it into
 * `waiting_`; `startWaiting` takes the oldest while a place is free, and `load` moves it to
 * `running_` and sends it. `onDownloaded` unpacks the answer and has pictures checked, `save`
 * writes the file, and `finish` frees the place, calls back and starts the next. Uploads go
 * through neither list; one that fails may be sent again to `backupAddress_`.
 */
#include "Classes/framework/ResourceManager/ResourceManager.h"

#include <algorithm>
#include <charconv>

#include "Classes/framework/ResourceManager/ForeignPicture.h"
#include "Classes/framework/ResourceManager/tlv_encode_decode.h"
#include "engine/core/Log.h"
#include "engine/core/Notifications.h"
#include "engine/core/Singleton.h"
#include "engine/device/Files.h"
#include "engine/device/Workers.h"
#include "engine/draw/Image.h"

using engine::Files;
using engine::HttpRequest;
using engine::HttpResponse;

namespace {

// 8 << 20 is 8388608 bytes. `makeRequest` sets this limit for uploads as well as downloads.
constexpr size_t downloadsAtOnce = 3, largestFile = 8 << 20;

// Names come from the server and from other players: none may lead out of the writable directory.
bool staysInside(std::string_view path) {
    if (path.empty() || path.front() == '/') return false;
    // Compares whole parts between slashes: "a/../b" fails at its second part, while "..a" is a
    // name like others. For "a/b" the last `end` is 3, so `start` becomes 4, past the size, and
    // the loop ends.
    for (size_t start = 0; start <= path.size();) {
        const size_t end = std::min(path.find('/', start), path.size());
        if (path.substr(start, end - start) == "..") return false;
        start = end + 1;
    }
    return true;
}

// The file in a file store's answer; empty when it holds none. Whether decoding failed doesn't matter: what came
// before the damage is in `values`, and the file may be there.
std::string fileIn(std::string_view body) {
    std::map<std::string, std::string> values;
    decode_http_body_buf(body, values);
    const std::string& size = values["totalsize"];
    size_t length = 0;
    // Without a readable number `length` stays 0, so the file comes out empty and the download
    // counts as failed.
    std::from_chars(size.data(), size.data() + size.size(), length);
    // A `totalsize` of 5 cuts 8 bytes of data down to 5; one above the data's length takes all
    // that is there.
    return values["filedata"].substr(0, length);
}

HttpRequest* makeRequest(std::string_view address, std::string_view body, engine::Object* info) {
    HttpRequest* request = HttpRequest::create();
    request->url = address;
    request->body = body;
    if (!body.empty()) request->method = HttpRequest::Method::post;
    request->userData = info;
    request->mostBytes = largestFile;
    return request;
}

// Pictures of other players come from addresses that they choose, and somebody on the way may replace the answer.
// So it may be no picture at all, or one that is far too large.
bool isPicture(std::string_view bytes) {
    // PNG and JPEG, told by their first bytes, have to decode within these limits. For the other
    // formats only the size in the header is compared: a GIF of 4000 by 100 is refused because of
    // its width.
    constexpr engine::Image::Limits limits{.side = 2048, .pixels = 2048 * 2048, .scans = 20};
    const bool isKnown = bytes.starts_with("\x89PNG") || bytes.starts_with("\xFF\xD8");
    if (isKnown) return engine::Image::decode(bytes, limits).has_value();
    const auto size = sizeOfForeignPicture(bytes);  // the platform turns it into JPEG
    return size && size->width <= limits.side && size->height <= limits.side;
}

// The slash at the end matters: `path()` joins directory and name without adding one, and
// `holdsPictures` compares the whole text.
constexpr const char* headPictures = "usericon/";

bool holdsPictures(const FileDownloadInfo& info) {
    return info.directory == headPictures;
}

std::string nameForLog(const FileDownloadInfo& info) {
    return engine::nameForLog(info.path());
}

// After a power failure a file may be there without its bytes.
bool isKept(const FileDownloadInfo& info) {
    return Files::get().size(info.path()) > 0;
}

void tell(FileDownloadInfo* info, FileDownloadInfo::State state) {
    info->state = state;
    info->callback(info);
}

}  // namespace

// Finds repeated requests in `getFile`. A download keeps the state `failed` until it is settled,
// just like a new one, so `state` doesn't tell them apart while it waits or runs. Another target
// makes another request, which gets its own callback. `body` isn't compared: requests that differ
// only there count as the same.
bool FileDownloadInfo::equals(const FileDownloadInfo& other) const {
    return target == other.target && address == other.address && fileName == other.fileName &&
           state == other.state && directory == other.directory;
}

ResourceManager* ResourceManager::getInstance() {
    return singleton<ResourceManager>();
}

// The pictures of friends are named by their open ids, which the log must not show.
ResourceManager::ResourceManager() {
    engine::hideNamesIn(headPictures);
}

void ResourceManager::getFile(engine::Object* target, std::string_view directory, std::string_view fileName,
                              std::string_view address, FileDownloadInfo::Callback callback,
                              std::string_view body) {
    auto* info = engine::make<FileDownloadInfo>();
    info->target = target;
    info->callback = std::move(callback);
    info->directory = directory;
    info->fileName = fileName;
    info->address = address;
    info->body = body;

    const auto isSame = [info](const FileDownloadInfo* other) { return info->equals(*other); };
    // The name is tested by itself, because with a directory in front the path wouldn't be empty.
    // Here and in the next branch the callback runs before `getFile` returns.
    if (fileName.empty() || !staysInside(info->path())) {
        tell(info, FileDownloadInfo::failed);
    } else if (isKept(*info)) {
        engine::log("file %s has already exist", nameForLog(*info).c_str());
        tell(info, FileDownloadInfo::present);
    } else if (std::ranges::any_of(waiting_, isSame) || std::ranges::any_of(running_, isSame)) {
        engine::log("file %s is in download list", nameForLog(*info).c_str());
    } else {
        engine::log("-------The processList size is %u", static_cast<unsigned>(running_.size()));
        if (running_.size() >= downloadsAtOnce) engine::log("add %s to download list", nameForLog(*info).c_str());
        waiting_.push_back(info);
        startWaiting();
    }
}

void ResourceManager::startWaiting() {
    while (running_.size() < downloadsAtOnce && !waiting_.empty()) {
        // Holds the download once it has left `waiting_`. It has to leave before `load`, which may
        // call back at once, and that callback may call `getFile` and change the list. A file that
        // turns out to be kept takes no place, so the loop goes on to the next.
        const engine::Ref<FileDownloadInfo> oldest = waiting_.front();
        waiting_.erase(waiting_.begin());
        load(oldest);
    }
}

void ResourceManager::load(FileDownloadInfo* info) {
    // Another request may have fetched the file meanwhile.
    if (isKept(*info)) {
        engine::log("ResourceManager::_Load, file %s has already exist", nameForLog(*info).c_str());
        tell(info, FileDownloadInfo::present);
        return;
    }
    engine::log("start download %s", nameForLog(*info).c_str());
    // Has to come before the sending: `finish` looks for the download here, and the length of this
    // list is what limits the downloads.
    running_.push_back(info);
    HttpRequest* request = makeRequest(info->address, info->body, info);
    request->mostSeconds = patience;
    request->completed = {this, &ResourceManager::onDownloaded};
    engine::Http::get().send(request);
}

void ResourceManager::onDownloaded(const HttpResponse& response) {
    auto* info = static_cast<FileDownloadInfo*>(response.request->userData.get());
    if (!response.success) {
        engine::log("file download failed, response code: %d", response.code);
        engine::log("error buffer: %s", response.error.c_str());
        return finish(info, FileDownloadInfo::failed);
    }
    engine::log("file download success,  response code: %d", response.code);
    std::string bytes = info->body.empty() ? response.body : fileIn(response.body);
    if (!holdsPictures(*info)) return finish(info, save(*info, bytes));
    // Checking the picture takes longer than a frame may, so another thread does
    // it. `running_` keeps `info` alive.
    engine::work([this, info, bytes = std::move(bytes)] {
        // The download keeps its place in `running_` during this check, so a picture being checked
        // still counts towards the three.
        const bool isGood = isPicture(bytes);
        engine::report([this, info, isGood, bytes] {
            if (!isGood) engine::log("no picture of a usual size; it is not kept");
            finish(info, isGood ? save(*info, bytes) : FileDownloadInfo::failed);
        });
    });
}

void ResourceManager::finish(FileDownloadInfo* info, FileDownloadInfo::State state) {
    // Leaving `running_` may drop the last reference, but the callback and the notification still
    // need `info`.
    const engine::Ref<FileDownloadInfo> held = info;
    // Comes before the callback, which may ask for the same file again after a failure. Were the
    // old download still listed, `getFile` would take the new request for a repeat and drop it.
    std::erase(running_, info);
    tell(info, state);
    engine::Notifications::get().post(info->address, info);
    startWaiting();
}

// Fails for an empty file: the store had an error that it didn't name. Kept, the
// file would count as present for ever.
FileDownloadInfo::State ResourceManager::save(const FileDownloadInfo& info, std::string_view bytes) {
    const std::string path = info.path();
    // The name may hold folders too: for "usericon/" and "a/b" this makes "usericon/a/". Without a
    // slash `rfind` gives `npos`, adding 1 makes 0, and the empty path stands for the writable
    // directory itself.
    if (!createDirectory(path.substr(0, path.rfind('/') + 1))) {
        engine::log("create directory %s fail", info.directory.c_str());
        return FileDownloadInfo::failed;
    }
    if (bytes.empty() || !Files::get().write(Files::get().writablePath() + path, bytes)) {
        engine::log("fopen %s fail", nameForLog(info).c_str());
        return FileDownloadInfo::failed;
    }
    engine::log("file %s saved successfully %d", nameForLog(info).c_str(), static_cast<int>(bytes.size()));
    return FileDownloadInfo::downloaded;
}

void ResourceManager::cancelDownlist() {
    while (waiting_.size() > 1) {
        // Taken from the back, so that the front one remains. Whoever listens for the address
        // hears of the drop, with `state` still `failed`; running downloads go on.
        const engine::Ref<FileDownloadInfo> newest = waiting_.back();
        waiting_.pop_back();
        engine::log("-----cancel downListFile %s", nameForLog(*newest).c_str());
        engine::Notifications::get().post(newest->address, newest);
    }
}

void ResourceManager::postFile(engine::Object* target, std::string_view address, std::string_view backupAddress,
                               std::string_view body, std::string_view fileKey, unsigned fileKind,
                               FileUploadInfo::Callback callback) {
    if (!target) return;
    // The manager has one such address for all uploads, and each call replaces it.
    backupAddress_ = backupAddress;
    auto* info = engine::make<FileUploadInfo>();
    info->target = target;
    info->callback = std::move(callback);
    info->fileKey = fileKey;
    info->fileKind = fileKind;
    HttpRequest* request = makeRequest(address, body, info);
    request->completed = {this, &ResourceManager::onUploaded};
    engine::Http::get().send(request);
}

void ResourceManager::onUploaded(const HttpResponse& response) {
    HttpRequest* request = response.request;
    auto* info = static_cast<FileUploadInfo*>(request->userData.get());
    if (!response.success) {
        engine::log("file upload failed, response code: %d", response.code);
        // The second sending uses the same request, whose `url` is then the backup address. If
        // that fails too, the two are equal and the callback comes, with an empty `fileId`.
        if (!backupAddress_.empty() && backupAddress_ != request->url) {
            request->url = backupAddress_;
            return engine::Http::get().send(request);
        }
    } else {
        std::map<std::string, std::string> values;
        decode_http_body_buf(response.body, values);
        // An answer without this key leaves `fileId` empty, so the callback sees a refusal by the
        // store just as it sees a failed sending.
        info->fileId = values["fileid"];
    }
    info->callback(info);
}

bool ResourceManager::createDirectory(std::string_view path) {
    if (!path.empty() && !staysInside(path)) return false;
    std::string folder = Files::get().writablePath();
    while (!path.empty()) {
        const size_t end = std::min(path.find('/'), path.size());
        folder.append(path.substr(0, end)).append("/");
        // `save` comes through here for each file, so `makeFolder` has to report success for a
        // folder that exists already.
        if (!Files::get().makeFolder(folder)) return false;
        // The last part may have no slash after it. Then `end + 1` is one more than what is left,
        // and `remove_prefix` must not get more than the size.
        path.remove_prefix(std::min(end + 1, path.size()));
    }
    return true;
}
