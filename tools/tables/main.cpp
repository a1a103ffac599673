// Writes the table files that the game loads:
//     tablesgen SHEETS TARGET FILE...
// Every table that the .records files declare gets a file, empty when it has no sheet. SHEETS are folders, joined
// by ":"; a later one may change rows of those before it.
#include <algorithm>
#include <fstream>
#include <sstream>

#include "tools/records/Lexer.h"
#include "tools/records/Parser.h"
#include "tools/tables/TableWriter.h"

namespace fs = std::filesystem;

static std::vector<fs::path> foldersOf(const std::string& joined) {
    std::vector<fs::path> folders;
    std::stringstream text(joined);
    for (std::string folder; std::getline(text, folder, ':');) folders.push_back(folder);
    return folders;
}

// Ends the program when a sheet belongs to no table: a misspelled one would otherwise be ignored.
static void refuseStrangers(const Model& model, const fs::path& folder) {
    for (const auto& entry : fs::directory_iterator(folder)) {
        if (entry.path().extension() != ".csv") continue;
        const std::string name = entry.path().stem();
        const std::string table = name.substr(0, name.find('.'));
        const std::string array = name.substr(std::min(table.size() + 1, name.size()));
        const bool isKnown = std::ranges::any_of(model.rows, [&](const TableRow& row) {
            return std::ranges::count(row.tables, table) &&
                   (array.empty() || std::ranges::any_of(row.columns, [&](const Column& column) {
                        return column.part && column.field.name == array;
                    }));
        });
        if (!isKnown) fail(entry.path(), 0, "no table or array has this name");
    }
}

int main(int count, char** arguments) {
    if (count < 4) fail("tablesgen", 0, "needs folders with sheets, the folder to write to, and .records files");
    const std::vector<fs::path> folders = foldersOf(arguments[1]);
    const fs::path target = arguments[2];
    Model model;
    for (int i = 3; i < count; ++i) {
        File& file = model.files.emplace_back();
        file.path = arguments[i];
        Parser(model, file).parse();
    }
    resolveTables(model);
    for (const fs::path& folder : folders) refuseStrangers(model, folder);

    fs::create_directories(target);
    for (const TableRow& row : model.rows) {
        for (const std::string& table : row.tables) {
            TableWriter writer(row, table);
            for (const fs::path& folder : folders) writer.read(folder);
            const std::string path = target / (table + ".bin");
            std::ofstream file(path, std::ios::binary);
            if (!(file << writer.file()).flush()) fail(path, 0, "cannot be written");
        }
    }
}
