/*
 * Checks that formatText fills a place only with an argument of its kind, picks the word that goes
 * with the number, and leaves other text as written.
 */
#include "engine/core/Format.h"

#include <gtest/gtest.h>

using engine::formatText;

TEST(FormatText, FillsOnlyWhatFits) {
    EXPECT_EQ(formatText("Level %d of %s", {7, "Town"}), "Level 7 of Town");
    EXPECT_EQ(formatText("%02d:%02d", {5, 7}), "05:07");
    EXPECT_EQ(formatText("%.1f%% %5d|%-4d|", {12.34, 42, 7}), "12.3%    42|7   |");
    EXPECT_EQ(formatText("%llu %lld %u", {~0ull, -1ll, 3u}), "18446744073709551615 -1 3");
    EXPECT_EQ(formatText("%s and %s", {"one"}), "one and ");
    // Both kinds are wrong, so both places stay empty and only the space is left.
    EXPECT_EQ(formatText("%s %d", {5, "text"}), " ");
    EXPECT_EQ(formatText("100% sure, %n %", {1}), "100% sure, %n %");
    // A huge width is cut to 1000 characters.
    EXPECT_EQ(formatText("%999999999d", {1}).size(), 1000u);
}

TEST(FormatText, ChoosesTheWordThatFitsTheNumber) {
    const char* price = "%d {diamond|diamonds} for %s";
    EXPECT_EQ(formatText(price, {1, "you"}), "1 diamond for you");
    EXPECT_EQ(formatText(price, {21, "you"}), "21 diamonds for you");
    EXPECT_EQ(formatText("%d %s {box|boxes}", {1u, "red"}), "1 red box");
    // Without a number the second word is taken; a third argument supplies one.
    EXPECT_EQ(formatText("{Hammer|Hammers}", {}), "Hammers");
    EXPECT_EQ(formatText("{Hammer|Hammers}", {}, 1), "Hammer");
    EXPECT_EQ(formatText("{%d} {a {b", {1}), "{1} {a {b");
    EXPECT_EQ(formatText("%s", {"{a|b}"}), "{a|b}") << "what fills a place is left as it is";
}
