/*
 * Gathers the texts that players read from two tables and from the layouts, and searches them for
 * wording that isn't wanted. Files are read as plain text and taken apart with regular
 * expressions, not parsed. One test takes its forbidden words from WORDS.md, the other looks for a
 * number placed straight before a plural.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <regex>
#include <set>

#include "Folders.h"

namespace {

namespace fs = std::filesystem;
const fs::path resources = SOURCE_DIR "/resources";

// A file that can't be opened gives an empty string and no error, so the first test asserts that
// it found words and texts.
std::string contentOf(const fs::path& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

// All that the expression's first group finds, in order.
std::vector<std::string> findAll(const std::string& text, const char* expression) {
    const std::regex regex(expression);
    std::vector<std::string> found;
    for (std::sregex_iterator match(text.begin(), text.end(), regex), end; match != end; ++match)
        found.push_back((*match)[1]);
    return found;
}

// What players read: the texts of both tables, and of all layouts.
std::vector<std::string> shownTexts() {
    std::vector<std::string> texts;
    const auto add = [&texts](const fs::path& path, const char* expression) {
        for (std::string& text : findAll(contentOf(path), expression)) texts.push_back(std::move(text));
    };
    // The pattern starts with a line break, so a table's first line is never taken. A row 12,Hello
    // gives Hello.
    for (const char* table : {"Description", "Errno"})
        add(resources / "Table" / (std::string(table) + ".csv"), "\n[0-9]+,([^\n]+)");
    // The space before the attribute's name keeps longer names that merely end in text or title
    // from matching.
    for (const auto& file : fs::recursive_directory_iterator(resources)) {
        if (file.path().extension() == ".ccbi" || file.path().extension() == ".xml")
            add(file.path(), " (?:text|title|caption|hint|empty)=\"([^\"]+)\"");
    }
    return texts;
}

}  // namespace

TEST(Wording, UsesNoWordThatIsOut) {
    const std::string list = contentOf(resources / "WORDS.md");
    std::string words;
    // The outer search takes the second column of the table, the inner one what stands there in
    // quotes; "foo" and "bar" become foo|bar.
    for (const std::string& column : findAll(list, "\n\\|[^|\n]*\\|([^|\n]*)\\|")) {
        for (const std::string& word : findAll(column, "\"([^\"]+)\"")) words += (words.empty() ? "" : "|") + word;
    }
    // Without words the expression would be an empty group, which matches at the edge of any word,
    // and all texts would seem wrong.
    ASSERT_FALSE(words.empty());
    const std::regex isOut("\\b(" + words + ")\\b", std::regex::icase);
    const std::vector<std::string> texts = shownTexts();
    ASSERT_GT(texts.size(), 1000u);
    for (const std::string& text : texts) EXPECT_FALSE(std::regex_search(text, isOut)) << text;
}

// "%d diamonds" would read "1 diamonds" one day. Sizes, as in "%d x %d tiles", are never 1, and "Place 1 takes" is
// right.
TEST(Wording, LetsNumbersChooseTheirWord) {
    // The first group holds the allowed exceptions. "%d new tiles" matches without it and fails;
    // in "%d x %d tiles" the match begins at the x and passes.
    const std::regex plural("(x |Place )?%d ((more|missing|new) )?[a-z]{2,}s\\b");
    for (const std::string& text : shownTexts()) {
        for (std::sregex_iterator match(text.begin(), text.end(), plural), end; match != end; ++match)
            EXPECT_TRUE((*match)[1].matched) << text;
    }
}
