#pragma once

#include <jni.h>

#include <string>

// A Java VM in this process, with an activity of the application's name that writes down what it is asked and
// calls the game's entries. It loads the game's library as a phone would.
class RealJava {
public:
    RealJava();  // while it lives, the game calls Java instead of the stand-ins
    ~RealJava();
    bool started() const { return activity_; }

    int enter(const std::string& entry);
    std::string takeRecord();  // "method[arguments]", a line each

private:
    static JNIEnv* start();
    static std::string compile();

    JNIEnv* env_ = nullptr;
    jclass activity_ = nullptr;
};
