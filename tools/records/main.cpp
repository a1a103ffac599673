// Writes the C++ of all .records files: recordsgen TARGET FILE...
// The paths of the files are relative to the working directory, and the same below TARGET. A file whose content
// stays the same is not touched, so that nothing is compiled for it. With - for TARGET it only checks them.
#include <filesystem>
#include <fstream>
#include <sstream>

#include "tools/records/Parser.h"
#include "tools/records/Writer.h"

static void writeWhenChanged(const std::filesystem::path& path, const std::string& text) {
    std::stringstream old;
    old << std::ifstream(path).rdbuf();
    if (old.str() == text) return;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream file(path);
    if (!(file << text).flush()) fail(path, 0, "cannot be written");
}

int main(int count, char** arguments) {
    if (count < 2) fail("recordsgen", 0, "needs the folder to write to");
    Model model;
    for (int i = 2; i < count; ++i) {
        File& file = model.files.emplace_back();
        file.path = arguments[i];
        Parser(model, file).parse();
    }
    resolve(model);
    resolveTables(model);

    const std::filesystem::path target = arguments[1];
    if (target == "-") return 0;
    for (const File& file : model.files) {
        const bool holdsTables = !file.rows.empty();
        writeWhenChanged(target / (file.path + ".h"), holdsTables ? tableHeaderOf(file) : headerOf(file, model));
        writeWhenChanged(target / (file.path + ".cpp"), holdsTables ? tableSourceOf(file) : sourceOf(file, model));
    }
    writeWhenChanged(target / "protocol/Registry.cpp", registryOf(model));
}
