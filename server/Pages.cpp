/*
 * Looks up one of the game's fixed texts by its name. The texts are string literals, a small table
 * pairs them with the names they are asked for by, and `pageText` searches that table and hands
 * out a view of the literal itself. Nothing is loaded, built or changed while the program runs, so
 * calls may come in any order and from any thread, and nobody has to free what he gets.
 */
#include "server/Pages.h"

#include <algorithm>
#include <iterator>

namespace {

// The title stands right behind the opening bracket, because a line break there would become part
// of the text and the first line would be empty. The empty lines separate the paragraphs and have
// to stay.
constexpr std::string_view news = R"(News from town
Good to see you! Here is what the neighbours are talking about.

The market days never end. There is a small quest for each day. What isn't done by midnight goes on the next day.

Growing pays. Up to level 30, every fifth level brings a car, a ship or a plane by letter.

The sea has company. Corks pop, bottles travel, and whoever finds one finds a neighbour.

Nobody is robbed twice. After a visit from you, a parked car is left in peace until midnight (UTC).
)";

// This text is the same in every week, so it names weekdays and hours but no dates. Nothing ties
// it to the code that runs these events: whoever changes an hour there has to change it here by
// hand.
constexpr std::string_view events = R"(This week in town
The mayors' contest. The votes come in all week. It ends on Sunday at 20:00 (UTC), and the prizes travel by letter.

The exchange. What has run out for the week is back on Monday.

The guild's tasks. A new week of them begins on Monday. Everybody brings a little, and everybody gets a share.

Every day. A gift in the calendar, a new quest, and friends who would be glad of some help.
)";

// In a raw literal the quotation marks need no backslash. Only a closing bracket directly followed
// by a quotation mark may not occur in the text, since that would end the literal there.
constexpr std::string_view help = R"(Help
Where do I begin? With a field. Tap an empty one and sow. Then tap it again to water it: only then does it grow. Workshops turn the harvest into things people pay more for.

I need gold. Sell what your town makes, from the warehouse or at your stall. Once your town has grown a little, customers will place orders, under Business: they pay best. Cars and planes earn something, too, while they are parked with friends.

I need diamonds. Levels, quests and the calendar bring some. On a computer the plus beside your diamonds gives some away each day: no money changes hands.

What do I do next? The pictures at the left edge are your quests. Tap one to read what it wants. Where there is a "Go", it takes you there.

There is no room left. Buy land in the shop, or put something into your bag: it keeps its level there.

How do I move, turn or sell a building? Hold your finger on it. Then drag it, or press one of its buttons. The tick leaves it where it stands.

How do I make friends? Visit somebody from the ranking, and press the green plus below the mayor's name.

What do the red marks mean? A "!" shows where something is new, or is waiting for you. Numbers at the garage, port and airport are what is left for today: on the right, how many cars, ships or planes you can still send to friends; on the left, how many more times you can take gold from parked cars, or travel along.

How do I change my name? Tap your face, then "About me", then the pen. It costs diamonds.

Is my town safe? It is saved on this computer all the time, in the folder ~/.local/share/Pelko unless you have chosen another. Close the game first. Then copy the folder to take your town with you, or delete it to start afresh.
)";

constexpr std::string_view rules = R"(The rules of the town
Be kind. Behind every fence lives somebody who has watered those flowers by hand.

Write as you would speak at the garden gate: on boards, in messages, in the chat and in the name of your guild.

Ask before you bring all your friends. Then bring them.

Taking a few coins from a parked car is an old custom here, and no crime. Its owner will do the same to you.

Rest. Nothing in your town withers while you sleep.
)";

constexpr std::string_view terms = R"(Terms
This game runs on your own computer, and so does its town server. You need no account anywhere else.

Your town is yours. Play it as long as you like, copy it, or delete it and start afresh.

Gold, hearts and diamonds are worth a lot in town, and nothing outside. They can't be bought with money here, nor turned into any.

We have built the game with care, but no program is without faults. If your town is dear to you, keep a copy of its data folder.
)";

constexpr std::string_view privacy = R"(Privacy
What you do in your town stays on this computer.

The town server runs beside the game and talks to nobody but the game. It keeps your town, your letters, and the pictures and voice messages you make, all in the game's data folder.

There are no advertisements, and nothing is reported to anybody. Your neighbours are played by the game: what you write to them is read by nobody else.

To remove everything, close the game and delete the data folder, and each "Pelko town" among your pictures.
)";

constexpr std::string_view forum = R"(Forum
On a computer, the neighbours meet in the game itself.

Write on a friend's board, send a private message, or say hello in the chat. Somebody always answers.
)";

// A new page needs its text above this table and a row in it. Two names may share a text, as
// `contract` and `contract_en` do, but each name should stand here once: the search stops at the
// first match.
constexpr struct {
    std::string_view name, text;
} pages[] = {
    {"index", news},        {"activities", events},     {"help", help},  {"rules", rules}, {"contract", terms},
    {"contract_en", terms}, {"privacy_guide", privacy}, {"forum", forum}};

}  // namespace

std::string_view server::pageText(std::string_view name) {
    // Compares the whole name with each row's, capitals included: "help" is found, "Help" and
    // "help.html" are not.
    const auto* const page = std::ranges::find(pages, name, [](const auto& known) { return known.name; });
    // For an unknown name the search ends behind the last row, which must not be read, so the
    // caller gets an empty text instead. A view of a literal stays valid as long as the program
    // runs.
    return page == std::end(pages) ? "" : page->text;
}
