#pragma once

// The connection client's own log. Nobody listens unless a program installs a callback or a logger, so that its
// texts cost nothing in the game.
enum RAVLOG_PRIORITY { RAVLOG_DEBUG, RAVLOG_INFO, RAVLOG_WARNING, RAVLOG_EVENT, RAVLOG_ERROR };

class RavLogger {
public:
    virtual ~RavLogger() = default;
    virtual void log(RAVLOG_PRIORITY level, const char* text) = 0;
};

[[gnu::format(printf, 2, 3)]] void Ravlog(RAVLOG_PRIORITY level, const char* format, ...);
// What is below the level is dropped: at first, what is below RAVLOG_EVENT.
void RavlogSetLevel(RAVLOG_PRIORITY level);
// The callback comes first; a logger hears only what no callback takes.
void RavlogSetCallback(void (*callback)(RAVLOG_PRIORITY level, const char* text));
void RavlogSetLogger(RavLogger* logger);
