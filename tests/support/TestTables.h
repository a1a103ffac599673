#pragma once

#include <filesystem>
#include <string>

// Table files of a test's own. They are found before the game's sample tables while this lives.
class TestTables {
public:
    TestTables();
    ~TestTables();

    // Writes one table from its csv text, as in write("Green", "dwNum,iExtraGreen\n1,5\n"). An array of parts has
    // a text of its own, which comes first: write("Car.astLevel", ...).
    void write(const std::string& sheet, const std::string& csv);
    // Any bytes as "Table/NAME.bin".
    void writeBytes(const std::string& table, const std::string& bytes);
    std::string bytes(const std::string& table) const;

private:
    std::filesystem::path fileOf(const std::string& table) const;

    const std::filesystem::path folder_;
};
