#include "platform/JavaBridge.h"

#include "engine/device/Native.h"

namespace {

constexpr const char* activity = "com/morvath/Pelko/pelko";

}  // namespace

void saveAsJpg(const std::string& path, int width, int height) {
    engine::callJava(activity, "SaveAsJpeg", "(Ljava/lang/String;II)V", {path, width, height});
}
