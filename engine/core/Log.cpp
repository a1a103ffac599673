/*
 * Formats texts and sends them to the file log, the device's log or standard output, all through
 * `write`, where a listener can take them instead. It also remembers under a mutex which missing
 * resources have been told, so that each is logged once until `takeMissing` empties the set. Paths
 * can be cut after a folder whose file names must stay out of the logs.
 */
#include "engine/core/Log.h"

#include <algorithm>
#include <atomic>
#include <cstdarg>
#include <cstdio>
#include <mutex>
#include <set>
#include <utility>

namespace engine {
namespace {

// Atomic, because any thread may be writing while the listener is changed.
std::atomic<LogListener> listener{nullptr};

struct Missing {
    std::mutex mutex;
    std::set<std::string> told;
    std::vector<std::string> allowed;
};
Missing& missing() {
    // Allocated once and not freed, so it can still be used while static objects are destroyed at
    // the end of the program.
    static auto& missing = *new Missing;
    return missing;
}

std::string formatted(const char* format, va_list arguments) {
    va_list again;
    // Measuring uses up an argument list, so it works on a copy and leaves the original for the
    // second pass.
    va_copy(again, arguments);
    int length = std::vsnprintf(nullptr, 0, format, again);
    va_end(again);
    // A negative length reports a formatting error; the bare format is then logged.
    if (length < 0) return format;
    std::string text(static_cast<size_t>(length), '\0');
    // The extra byte is for the terminating null, which falls on the string's own terminator.
    std::vsnprintf(text.data(), text.size() + 1, format, arguments);
    return text;
}

void write(LogKind kind, std::string_view text) {
    if (auto hear = listener.load()) {
        hear(kind, text);
        return;
    }
    // One call a text, so that lines of several threads do not mix.
    std::FILE* stream = kind == LogKind::output ? stdout : stderr;
    std::fwrite(text.data(), 1, text.size(), stream);
}

std::string line(std::string text) {
    if (text.empty() || text.back() != '\n') text += '\n';
    return text;
}

}  // namespace

void log(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    write(LogKind::file, line(formatted(format, arguments)));
    va_end(arguments);
}

void logDevice(LogPriority priority, const char* tag, const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    // The priority's number is the index into the string: debug = 3 gives D, error = 6 gives E.
    const char letter = "??VDIWEF"[static_cast<int>(priority)];
    write(LogKind::device, line(std::string(1, letter) + '/' + tag + ": " + formatted(format, arguments)));
    va_end(arguments);
}

void print(std::string_view text) {
    write(LogKind::output, text);
}

void logAssertion(std::string_view message, const char* file, int line) {
    // The precision limits the read to the view's length, as a view need not end with a null.
    logDevice(LogPriority::error, "assert", "%.*s (%s:%d)", static_cast<int>(message.size()), message.data(), file,
              line);
}

namespace {

std::string& namelessFolder() {
    static auto& folder = *new std::string;
    return folder;
}

}  // namespace

void hideNamesIn(std::string folder) {
    namelessFolder() = std::move(folder);
}

std::string nameForLog(std::string_view path) {
    const std::string& folder = namelessFolder();
    const size_t start = folder.empty() ? path.npos : path.find(folder);
    // With the folder "saves/", "data/saves/x.dat" becomes "data/saves/"; a path without the
    // folder stays whole.
    return std::string(path.substr(0, start == path.npos ? start : start + folder.size()));
}

void logMissing(std::string_view kind, std::string_view name) {
    const std::string what = std::string(kind) + ": " + std::string(name);
    {
        // The lock ends before `log` is called, so a listener may call `takeMissing` without a
        // deadlock.
        const std::lock_guard lock(missing().mutex);
        if (!missing().told.insert(what).second) return;
    }
    log("Missing %s", what.c_str());
}

void allowMissing(std::string_view beginning) {
    const std::lock_guard lock(missing().mutex);
    missing().allowed.emplace_back(beginning);
}

std::vector<std::string> takeMissing() {
    const std::lock_guard lock(missing().mutex);
    const auto told = std::exchange(missing().told, {});
    // Allowances are used up together with the names, so they have to be given again for the next
    // round.
    const auto allowed = std::exchange(missing().allowed, {});
    std::vector<std::string> unexpected;
    std::ranges::copy_if(told, std::back_inserter(unexpected), [&allowed](const std::string& what) {
        return std::ranges::none_of(allowed,
                                    [&what](const std::string& start) { return what.starts_with(start); });
    });
    return unexpected;
}

void setLogListener(LogListener hear) {
    listener = hear;
}

}  // namespace engine
