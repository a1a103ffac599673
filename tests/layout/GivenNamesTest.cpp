/*
 * Holds the list of given names against the bindings and the layout files, in both directions. The
 * first test asks whether each name that a class relies on is in the list, the second whether each
 * listed name is known to a file or to its class. While the fixture lives, the engine works with
 * the names of the list only.
 */
#include <gmock/gmock.h>

#include <fstream>
#include <map>
#include <set>

#include "Folders.h"
#include "engine/ui/LayoutNames.h"
#include "tests/layout/LayoutFixture.h"

using Need = LayoutMember::Need;

namespace {

constexpr const char* list = SOURCE_DIR "/tests/layout/given.txt";

}  // namespace

// The names that hold for everybody's layouts: those of the list. What else our windows ask for says that it is
// extra.
struct GivenNames : LayoutFixture {
    GivenNames() { EXPECT_TRUE(engine::layoutNames::readOnly(list)); }
    // The restriction is global, so it has to be lifted for the tests that follow.
    ~GivenNames() override { engine::layoutNames::allowAll(); }
};

TEST_F(GivenNames, AreAllThatWindowsRelyOn) {
    // What several files share is given in one of them at least.
    std::map<std::string, bool> shared;
    for (const LayoutBinding* binding : LayoutBinding::all()) {
        if (binding->file.empty()) continue;
        // A name from the binding's own table has to be given for that very file. One from a base
        // class or widget is only noted here and judged after all files have been seen.
        const auto rely = [&](const LayoutBinding& table, std::string_view name) {
            const bool isGiven = engine::layoutNames::has(binding->file, name);
            if (&table == binding) {
                EXPECT_TRUE(isGiven) << binding->file << ": " << name << " is only ours";
            } else {
                // The first access creates the entry as false, so a name given nowhere still turns
                // up in the final check.
                shared[std::string(name)] |= isGiven;
            }
        };
        EXPECT_TRUE(engine::layoutNames::has(binding->file)) << binding->file << " is new: list its names";
        for (const LayoutBinding* table : tablesOf(*binding)) {
            for (auto& member : table->members) {
                if (member.need == Need::always) rely(*table, member.name);
            }
            for (auto& selector : table->selectors) {
                // Optional selectors count too, while of the members only those that are always
                // needed do.
                if (selector.need != Need::extra) rely(*table, selector.name);
            }
        }
    }
    for (auto& [name, isGiven] : shared) EXPECT_TRUE(isGiven) << name << " is only ours";
}

TEST_F(GivenNames, AreAllOfUse) {
    // What the classes ask for is collected first; the names that the file itself contains are
    // added below, and either source is enough.
    std::map<std::string, std::set<std::string>> known;
    for (const LayoutBinding* binding : LayoutBinding::all()) {
        for (const LayoutBinding* table : tablesOf(*binding)) {
            auto& names = known[std::string(binding->file)];
            for (auto& member : table->members) names.emplace(member.name);
            for (auto& selector : table->selectors) names.emplace(selector.name);
        }
    }
    std::ifstream lines(list);
    for (std::string line; std::getline(lines, line);) {
        // A line reads "file:name,name".
        const std::string file = line.substr(0, line.find(':'));
        auto& names = known[file];
        const auto contents = engine::LayoutReader::inspect(file);
        for (auto* named : {&contents.members, &contents.selectors, &contents.calls}) {
            for (auto& each : *named) names.insert(each.name);
        }
        names.insert(contents.timelines.begin(), contents.timelines.end());
        // The 1 skips the colon. Blanks before each name are skipped as well, so the list may have
        // spaces after its commas.
        std::istringstream words(line.substr(file.size() + 1));
        for (std::string name; std::getline(words >> std::ws, name, ',');) {
            EXPECT_TRUE(names.contains(name)) << file << ": neither the file nor its window knows " << name;
        }
    }
}
