#include "connection/Ravlog.h"

#include <atomic>
#include <cstdarg>
#include <cstdio>

namespace {

constexpr int longestText = 10240;
std::atomic<RAVLOG_PRIORITY> lowestLevel = RAVLOG_EVENT;
std::atomic<void (*)(RAVLOG_PRIORITY, const char*)> installedCallback = nullptr;
std::atomic<RavLogger*> installedLogger = nullptr;

}  // namespace

void Ravlog(RAVLOG_PRIORITY level, const char* format, ...) {
    const auto callback = installedCallback.load();
    RavLogger* const logger = installedLogger;
    if (level < lowestLevel || (!callback && !logger)) return;
    char text[longestText + 1];
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text, sizeof text, format, arguments);
    va_end(arguments);
    callback ? callback(level, text) : logger->log(level, text);
}

void RavlogSetLevel(RAVLOG_PRIORITY level) {
    lowestLevel = level;
}

void RavlogSetCallback(void (*callback)(RAVLOG_PRIORITY, const char*)) {
    installedCallback = callback;
}

void RavlogSetLogger(RavLogger* logger) {
    installedLogger = logger;
}
