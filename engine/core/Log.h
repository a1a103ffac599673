#pragma once

#include <string>
#include <string_view>
#include <vector>

// The three logs of the game. Any thread may write to them. Texts that come from tables, layouts or the
// server are arguments, never the format.
namespace engine {

enum class LogPriority { debug = 3, info = 4, warn = 5, error = 6 };

// The file log: one line a call.
[[gnu::format(printf, 1, 2)]] void log(const char* format, ...);
// The device's log, with a priority and the writer's tag.
[[gnu::format(printf, 3, 4)]] void logDevice(LogPriority priority, const char* tag, const char* format, ...);
// Standard output, as it stands: the caller ends its lines.
void print(std::string_view text);
// A failed check: one line with its place on the device's log, and the game goes on.
void logAssertion(std::string_view message, const char* file, int line);

// The files in this folder have people's names, which no log may hold: `nameForLog` gives the folder alone.
void hideNamesIn(std::string folder);
std::string nameForLog(std::string_view path);

// What the game asks for and its resources lack, as in logMissing("picture", path): one line in the file log for
// each, "Missing picture: icon/1.png". Tests and journeys fail by it.
void logMissing(std::string_view kind, std::string_view name);
// What begins like this, as in "picture: icon/", may be missing until the next `takeMissing`. Without a beginning,
// anything may.
void allowMissing(std::string_view beginning = {});
// What has been missing since the last call and wasn't allowed to be. If it is missing again, it is logged again.
std::vector<std::string> takeMissing();

enum class LogKind { file, device, output };
// A test sees every text here instead of in the real logs; an empty function ends that.
using LogListener = void (*)(LogKind kind, std::string_view text);
void setLogListener(LogListener listener);

}  // namespace engine
