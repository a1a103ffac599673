/*
 * Carries the game's calls to static Java methods over JNI and brings the answers back as C++
 * values. `useJavaVm` keeps the VM and registers `callJava` with the engine. For each call that
 * looks up class and method by name, converts the arguments, picks the JNI function by the result
 * type and clears any exception.
 */
#include "platform/JavaVm.h"

#include "engine/core/Log.h"
#include "engine/device/Native.h"

namespace {

using engine::JavaValue;

// The local references a call can count on. A text argument takes four: its bytes, the String
// class, the charset's name and the new string. Three texts and the owner class make 13, and a
// text answer adds four more: 17.
constexpr jint localObjects = 32;
JavaVM* vm = nullptr;

// Java's own conversion takes every text; JNI's takes only letters of up to three bytes.
jstring makeString(JNIEnv* env, std::string_view text) {
    const auto length = static_cast<jsize>(text.size());
    jbyteArray bytes = env->NewByteArray(length);
    env->SetByteArrayRegion(bytes, 0, length, reinterpret_cast<const jbyte*>(text.data()));
    jclass strings = env->FindClass("java/lang/String");
    jmethodID constructor = env->GetMethodID(strings, "<init>", "([BLjava/lang/String;)V");
    return static_cast<jstring>(env->NewObject(strings, constructor, bytes, env->NewStringUTF("UTF-8")));
}

// The value holds one type at a time, so at most one of these lines applies; otherwise the result
// stays zero.
jvalue toJava(JNIEnv* env, const JavaValue& value) {
    jvalue result{};
    if (const int* number = std::get_if<int>(&value)) result.i = *number;
    if (const bool* truth = std::get_if<bool>(&value)) result.z = *truth;
    if (const std::string* text = std::get_if<std::string>(&value)) result.l = makeString(env, *text);
    return result;
}

// `resultType` is the first letter after the signature's bracket: 'I' for "()I", 'L' for
// "()Ljava/lang/String;". An object is taken to be a String, so methods that return other objects
// can't be called this way.
JavaValue callMethod(JNIEnv* env, jclass owner, jmethodID method, char resultType, const jvalue* arguments) {
    switch (resultType) {
        case 'I':
            return env->CallStaticIntMethodA(owner, method, arguments);
        case 'Z':
            return env->CallStaticBooleanMethodA(owner, method, arguments) == JNI_TRUE;
        case 'L':
            return textFromJava(env, static_cast<jstring>(env->CallStaticObjectMethodA(owner, method, arguments)));
        default:
            env->CallStaticVoidMethodA(owner, method, arguments);
            return {};
    }
}

bool callJava(const std::string& className, const std::string& methodName, const std::string& signature,
              const std::vector<JavaValue>& arguments, JavaValue& answer) {
    void* attached = nullptr;
    // `GetEnv` succeeds only on a thread that is attached to the VM.
    if (vm->GetEnv(&attached, JNI_VERSION_1_4) != JNI_OK) return false;  // not on the main thread
    auto* env = static_cast<JNIEnv*>(attached);
    if (env->PushLocalFrame(localObjects)) return false;
    jclass owner = env->FindClass(className.c_str());
    jmethodID method = owner ? env->GetStaticMethodID(owner, methodName.c_str(), signature.c_str()) : nullptr;
    if (method) {
        std::vector<jvalue> values;
        for (const JavaValue& argument : arguments) values.push_back(toJava(env, argument));
        answer = callMethod(env, owner, method, signature[signature.find(')') + 1], values.data());
    }
    // A pending exception has to be cleared before further JNI calls, and would otherwise surface
    // in the Java code that called the game. A failed lookup leaves one as well, but isn't logged.
    if (env->ExceptionCheck()) {  // the method has thrown it, or doesn't exist
        env->ExceptionClear();
        answer = {};
        if (method) engine::log("Java: %s has failed", methodName.c_str());
    }
    // Frees the local references made since the push. The answer is a C++ copy by now and doesn't
    // need them.
    env->PopLocalFrame(nullptr);
    return method != nullptr;
}

}  // namespace

void useJavaVm(JavaVM* newVm) {
    vm = newVm;
    engine::setJavaCaller(vm ? callJava : nullptr);
}

std::string textFromJava(JNIEnv* env, jstring text) {
    // After a method has thrown, `getBytes` must not be called, so the exception is left for
    // `callJava` to clear.
    if (!text || env->ExceptionCheck()) return {};
    jmethodID getBytes = env->GetMethodID(env->GetObjectClass(text), "getBytes", "(Ljava/lang/String;)[B");
    auto* array = static_cast<jbyteArray>(env->CallObjectMethod(text, getBytes, env->NewStringUTF("UTF-8")));
    return array ? bytesFromJava<std::string>(env, array) : std::string();
}
