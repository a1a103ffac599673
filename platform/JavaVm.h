#pragma once

#include <jni.h>

#include <string>

// From here on the game calls the static methods of the application's Java classes. With null it
// calls the desktop's stand-ins again.
void useJavaVm(JavaVM* vm);

std::string textFromJava(JNIEnv* env, jstring text);  // empty for null

template <class Bytes>
Bytes bytesFromJava(JNIEnv* env, jbyteArray array) {
    Bytes bytes(array ? static_cast<size_t>(env->GetArrayLength(array)) : 0, 0);
    if (!bytes.empty()) {
        env->GetByteArrayRegion(array, 0, static_cast<jsize>(bytes.size()),
                                reinterpret_cast<jbyte*>(bytes.data()));
    }
    return bytes;
}
