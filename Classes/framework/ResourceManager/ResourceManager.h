#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/device/Http.h"

// A file to be fetched, and how that went.
class FileDownloadInfo : public engine::Object {
public:
    enum State { failed = 0, downloaded = 1, present = 2 };
    using Callback = engine::Callback<FileDownloadInfo*>;

    bool init() { return true; }
    bool equals(const FileDownloadInfo& other) const;
    std::string path() const { return directory + fileName; }  // below the writable directory

    engine::Ref<engine::Object> target;
    Callback callback;
    std::string directory, fileName, address;
    std::string body;  // sent with the request; without one it is a plain GET
    State state = failed;
};

// A file to be stored.
class FileUploadInfo : public engine::Object {
public:
    using Callback = engine::Callback<FileUploadInfo*>;

    bool init() { return true; }

    engine::Ref<engine::Object> target;
    Callback callback;
    std::string fileKey;
    std::string fileId;  // what the store calls it
    unsigned fileKind = 0;
};

// Fetches files into the writable directory and sends files to the store. A file that is there is never fetched
// again. At most three downloads run at once; the others wait in their order.
class ResourceManager : public engine::Object {
public:
    static ResourceManager* getInstance();
    ResourceManager();

    // Fetches a file and calls `callback`, at once when the file is there already. The target must live until
    // then. A request for a file that is being fetched already is dropped. With a `body` the file store is asked,
    // and the file is a part of its answer; otherwise the whole answer is the file.
    void getFile(engine::Object* target, std::string_view directory, std::string_view fileName,
                 std::string_view address, FileDownloadInfo::Callback callback, std::string_view body = {});
    template <class T, class Base>
    void getFile(T* target, std::string_view directory, std::string_view fileName, std::string_view address,
                 void (Base::*method)(FileDownloadInfo*), std::string_view body = {}) {
        getFile(target, directory, fileName, address, FileDownloadInfo::Callback(target, method), body);
    }
    // Drops all waiting downloads but the oldest, without a call to those who asked for them.
    void cancelDownlist();

    // The callback comes when the store has taken the file, and without a `fileId` when it can't be stored.
    void postFile(engine::Object* target, std::string_view address, std::string_view backupAddress,
                  std::string_view body, std::string_view fileKey, unsigned fileKind,
                  FileUploadInfo::Callback callback);
    template <class T, class Base>
    void postFile(T* target, std::string_view address, std::string_view backupAddress, std::string_view body,
                  std::string_view fileKey, unsigned fileKind, void (Base::*method)(FileUploadInfo*)) {
        postFile(target, address, backupAddress, body, fileKey, fileKind,
                 FileUploadInfo::Callback(target, method));
    }

    // Makes each folder of a path below the writable directory.
    bool createDirectory(std::string_view path);

    int patience = 60;  // seconds for one file: other players choose where their pictures lie

private:
    using Downloads = std::vector<engine::Ref<FileDownloadInfo>>;

    void load(FileDownloadInfo* info);
    void startWaiting();
    void onDownloaded(const engine::HttpResponse& response);
    void onUploaded(const engine::HttpResponse& response);
    void finish(FileDownloadInfo* info, FileDownloadInfo::State state);
    FileDownloadInfo::State save(const FileDownloadInfo& info, std::string_view bytes);

    Downloads waiting_, running_;  // in order of arrival
    std::string backupAddress_;    // where uploads go when the first address fails
};
