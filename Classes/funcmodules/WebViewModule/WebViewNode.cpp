/*
 * Places the phone's web page over a node by calling static methods of the Java activity. open()
 * keeps the address and the flag, and load() converts the node's place and size from design units
 * to window pixels for OpenUrl. preURL() uses the same Java method with an empty rectangle. The
 * node needs its parent, position and size before open(), since they are read once and later moves
 * aren't passed on.
 */
#include "Classes/funcmodules/WebViewModule/WebViewNode.h"

#include "engine/core/Log.h"
#include "engine/device/Native.h"
#include "engine/device/View.h"
#include "platform/JavaBridge.h"

using engine::log;

namespace {

// The rest of an address may hold the player's token.
std::string withoutQuery(const std::string& address) {
    // Without a ? or # the search gives npos, and substr then keeps the whole address; "a/b?c=1"
    // becomes "a/b".
    return address.substr(0, address.find_first_of("?#"));
}

void openUrl(const std::string& address, int x, int y, int width, int height, bool flag) {
    // The signature must match the Java method and the order of the arguments: a string, four
    // ints, a boolean. The C++ compiler can't check it.
    engine::callJava(javaActivity, "OpenUrl", "(Ljava/lang/String;IIIIZ)V", {address, x, y, width, height, flag});
}

}  // namespace

WebViewNode::~WebViewNode() {
    callJniStaticFunction(javaActivity, "closeWebView", "()V");
}

bool WebViewNode::isWebAddress(const std::string& address) {
    return address.starts_with("https://") || address.starts_with("http://");
}

void WebViewNode::open(bool flag, const std::string& address, const std::string&) {
    // Kept even if the address is refused below, so getUrl() may return one that was never loaded.
    flag_ = flag;
    address_ = address;
    if (isWebAddress(address)) load();
}

void WebViewNode::goTop() {
    callJniStaticFunction(javaActivity, "goTop", "()V");
}

void WebViewNode::preURL(const std::string& address) {
    if (!isWebAddress(address)) return;
    log("android Pre OpenUrl:%s", withoutQuery(address).c_str());
    openUrl(address, 0, 0, 0, 0, false);
}

void WebViewNode::load() const {
    // The position is relative to the parent, so without one there is no place on the screen to
    // work out.
    if (!parent()) return log("setUrl must call after addChild.");
    const engine::Point place = parent()->toWorld(position());
    const engine::Size size = contentSize(), design = engine::View::get().designSize();
    const int windowWidth = callJniStaticFunctionReturnInt(javaActivity, "getWinWidth", "()I");
    const int windowHeight = callJniStaticFunctionReturnInt(javaActivity, "getWinHeight", "()I");
    log("androidWinWidth = %d", windowWidth);
    log("androidWinHeight = %d", windowHeight);
    log("screenSize: %f*%f  design: %f %f", size.width, size.height, design.width, design.height);

    // Pixels from the window's upper edge.
    const auto wide = static_cast<float>(windowWidth), high = static_cast<float>(windowHeight);
    const float x = wide * place.x / design.width;
    // The scene counts upwards from the bottom, the window downwards from the top. With a design
    // height of 960 and a window of 1920, y = 720 gives 1920 * (960 - 720) / 960 = 480. The node's
    // position must therefore be the page's upper left corner.
    const float y = high * (design.height - place.y) / design.height;
    const float width = wide * size.width / design.width;
    const float height = high * size.height / design.height;
    log("android OpenUrl:%f %f %f %f %s", x, y, width, height, withoutQuery(address_).c_str());
    openUrl(address_, static_cast<int>(x), static_cast<int>(y), static_cast<int>(width), static_cast<int>(height),
            flag_);
}
