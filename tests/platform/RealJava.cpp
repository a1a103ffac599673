/*
 * Runs a Java VM inside the test process and calls static methods of one Java class through JNI.
 * The first object compiles the Java sources and creates the VM; later ones share the same
 * environment and look the class up again. activity_ stays null when a step before it has failed,
 * so started() has to be true before enter() or takeRecord() is called: both use the class
 * unchecked.
 */
#include "tests/platform/RealJava.h"

#include <dlfcn.h>

#include <iostream>

#include "engine/device/Files.h"
#include "platform/JavaVm.h"
#include "tests/support/Shell.h"

namespace {

constexpr const char* library = BUILD_DIR "/libgame.so";
bool running = false;

}  // namespace

// The search for leaks at the end of the process can't read a Java VM's memory. Other suites are searched.
extern "C" int __lsan_is_turned_off() {
    return running;
}

std::string RealJava::compile() {
    const std::string folder = engine::Files::get().writablePath();
    const auto run = runInShell(folder, R"(cd "$SOURCE/tests/platform/java/com/morvath/Pelko" &&
        javac -encoding UTF-8 -d "$FOLDER/classes" pelko.java web/WebView.java)");
    std::cerr << run.said;
    // The name is joined without a slash, so writablePath() has to end in one.
    return run.code == 0 ? folder + "classes" : "";
}

JNIEnv* RealJava::start() {
    const std::string classes = compile();
    void* machine = dlopen(JAVA_HOME "/lib/server/libjvm.so", RTLD_NOW);
    const auto create =
        machine ? reinterpret_cast<decltype(&JNI_CreateJavaVM)>(dlsym(machine, "JNI_CreateJavaVM")) : nullptr;
    if (classes.empty() || !create) return nullptr;
    std::string path = "-Djava.class.path=" + classes;
    // JavaVMOption takes writable char pointers, hence the arrays, and the texts must live until
    // create() returns.
    char small[] = "-Xmx64m", quiet[] = "-Xrs";
    JavaVMOption options[] = {{path.data(), nullptr}, {small, nullptr}, {quiet, nullptr}};
    JavaVMInitArgs arguments{JNI_VERSION_1_8, std::size(options), options, JNI_FALSE};
    JavaVM* vm = nullptr;
    void* env = nullptr;
    return create(&vm, &env, &arguments) == JNI_OK ? static_cast<JNIEnv*>(env) : nullptr;
}

RealJava::RealJava() {
    static JNIEnv* const env = start();  // a process may have one VM, once
    running = env;
    if (!env) return;
    env_ = env;
    activity_ = env->FindClass("com/morvath/Pelko/pelko");
    if (activity_) enter("load " + std::string(library));
}

RealJava::~RealJava() {
    useJavaVm(nullptr);
}

int RealJava::enter(const std::string& entry) {
    jmethodID method = env_->GetStaticMethodID(activity_, "enter", "(Ljava/lang/String;)I");
    const int answer = env_->CallStaticIntMethod(activity_, method, env_->NewStringUTF(entry.c_str()));
    // After an exception the answer means nothing, so -1 replaces it. The exception must be
    // cleared, as most JNI calls are forbidden while one is pending.
    if (!env_->ExceptionCheck()) return answer;
    env_->ExceptionDescribe();
    env_->ExceptionClear();
    return -1;
}

std::string RealJava::takeRecord() {
    jmethodID method = env_->GetStaticMethodID(activity_, "takeRecord", "()Ljava/lang/String;");
    return textFromJava(env_, static_cast<jstring>(env_->CallStaticObjectMethod(activity_, method)));
}
