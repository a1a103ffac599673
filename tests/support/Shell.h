#pragma once

#include <sys/wait.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "Folders.h"

struct ShellRun {
    int code;
    std::string said;
};

// Runs a command in that folder as a terminal would. Programs are found by their names. "$FOLDER" is that folder
// and "$SOURCE" the project's: put into the command itself, their names would be cut at a blank or a quote.
inline ShellRun runInShell(const std::filesystem::path& folder, const std::string& command) {
    setenv("FOLDER", folder.c_str(), 1);
    setenv("SOURCE", SOURCE_DIR, 1);
    setenv("PROGRAMS", BUILD_DIR ":" JAVA_HOME "/bin", 1);
    const std::string whole = "exec 2>&1; PATH=$PROGRAMS:$PATH; cd \"$FOLDER\" && " + command;
    std::FILE* const shell = popen(whole.c_str(), "r");
    ShellRun run;
    for (char line[1000]; std::fgets(line, sizeof line, shell);) run.said += line;
    run.code = WEXITSTATUS(pclose(shell));
    return run;
}
