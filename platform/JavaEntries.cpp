/*
 * Receives the calls that Java makes into the game and passes them to `NativeEntries`. Java finds
 * each function by its exported name, which is made of the package, class and method, so a rename
 * on one side needs the same on the other. `extern "C"` keeps these names unmangled. Texts and
 * byte arrays are copied into C++ objects first, so no Java reference outlives its call. Each
 * entry runs on the Java thread that calls it.
 */
#include "engine/core/Log.h"
#include "platform/JavaVm.h"
#include "platform/NativeEntries.h"
#include "platform/OvoPlatform.h"

// What the Java side calls, by these names.

extern "C" {

// Java calls this once, when it loads the library. The VM is registered before the platform's
// `init`, so the engine can already call Java by then. The result tells Java which JNI version the
// library needs.
JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* vm, void*) {
    engine::logDevice(engine::LogPriority::debug, "main", "JNI_OnLoad");
    useJavaVm(vm);
    OvoPlatform::GetInstance()->init(vm);
    return JNI_VERSION_1_4;
}

JNIEXPORT void JNICALL Java_com_morvath_Pelko_pelko_kondelInit(JNIEnv*, jclass) {
    NativeEntries::kondelInit();
}

JNIEXPORT void JNICALL Java_com_morvath_Pelko_pelko_surfaceCreated(JNIEnv*, jclass, jint width, jint height) {
    NativeEntries::surfaceCreated({static_cast<float>(width), static_cast<float>(height)});
}

JNIEXPORT void JNICALL Java_com_morvath_Pelko_pelko_onExit(JNIEnv*, jclass) {
    NativeEntries::onExit();
}

// A null city arrives as the empty text.
JNIEXPORT void JNICALL Java_com_morvath_Pelko_pelko_onGetPosInfo(JNIEnv* env, jclass, jint latitude,
                                                                 jint longitude, jstring city) {
    NativeEntries::onGetPosInfo(latitude, longitude, textFromJava(env, city));
}

// A null array arrives as an empty vector.
JNIEXPORT void JNICALL Java_com_morvath_Pelko_pelko_onGetPhoto(JNIEnv* env, jclass, jbyteArray photo) {
    NativeEntries::onGetPhoto(bytesFromJava<std::vector<uint8_t>>(env, photo));
}

JNIEXPORT void JNICALL Java_com_morvath_Pelko_pelko_onPayGameServiceCallback(JNIEnv*, jclass, jint kind) {
    NativeEntries::onPayGameServiceCallback(kind);
}

JNIEXPORT jint JNICALL Java_com_morvath_Pelko_pelko_getLevel(JNIEnv*, jclass) {
    return NativeEntries::getLevel();
}

JNIEXPORT void JNICALL Java_com_morvath_Pelko_pelko_onShowDiffRoleTips(JNIEnv*, jclass, jint textId) {
    NativeEntries::onShowDiffRoleTips(textId);
}

JNIEXPORT void JNICALL Java_com_morvath_Pelko_pelko_setFrellJumpUid(JNIEnv* env, jclass, jstring uid) {
    NativeEntries::setFrellJumpUid(textFromJava(env, uid));
}

// This and the next entry belong to the web view's class, not to the activity. The number goes
// back to Java unchanged.
JNIEXPORT jint JNICALL Java_com_morvath_Pelko_web_WebView_checkSpecialUrl(JNIEnv* env, jclass, jstring url) {
    return NativeEntries::checkSpecialUrl(textFromJava(env, url));
}

JNIEXPORT void JNICALL Java_com_morvath_Pelko_web_WebView_pageFinish(JNIEnv*, jclass) {
    NativeEntries::pageFinish();
}

}  // extern "C"
