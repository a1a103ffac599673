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

// Runs a command in that folder as a terminal would. The project's programs are found by their names: the folders
// that they lie in may hold blanks and quotes.
inline ShellRun runInShell(const std::filesystem::path& folder, const std::string& command) {
    setenv("FOLDER", folder.c_str(), 1);
    setenv("BUILD", BUILD_DIR, 1);
    const std::string whole = "exec 2>&1; PATH=$BUILD:$PATH; cd \"$FOLDER\" && " + command;
    std::FILE* const shell = popen(whole.c_str(), "r");
    ShellRun run;
    for (char line[1000]; std::fgets(line, sizeof line, shell);) run.said += line;
    run.code = WEXITSTATUS(pclose(shell));
    return run;
}
