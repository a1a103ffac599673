#pragma once

#include <filesystem>
#include <initializer_list>
#include <string>

// Table files of a test's own. They are found before the game's sample tables while this lives.
class TestTables {
public:
    struct Sheet {
        std::string name, csv;
    };
    // As in TestTables tables{{"Green", "dwNum,iExtraGreen\n1,5\n"}}. The tables without a sheet stay the game's
    // own.
    TestTables(std::initializer_list<Sheet> sheets = {});
    ~TestTables();

    void write(std::initializer_list<Sheet> sheets);
    // The game's own tables with other cells: change({{"Parameter", "iID,iValue\n38,0\n"}}). New keys add rows.
    void change(std::initializer_list<Sheet> sheets);
    // Any file in "Table/".
    void writeFile(const std::string& name, const std::string& bytes);
    std::string bytes(const std::string& table) const;

private:
    void write(std::initializer_list<Sheet> sheets, const std::string& below);

    const std::filesystem::path folder_;
};
