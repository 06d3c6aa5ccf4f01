/*
 * Answers a browser's request with a short HTML page built from a constant table. The beginning of
 * the requested path chooses the entry, and the longest match wins, so a general entry can stand
 * behind many special ones. A path that no entry fits gets the status 404. Nothing is kept between
 * requests, so their order doesn't matter.
 */
#include "testworld/web_pages.h"

#include "engine/text.h"

namespace yondel {
namespace {

// The views point to string literals, which last as long as the program, so the table owns no
// memory. An entry made from a temporary string would be left pointing to nothing.
struct Page {
    std::string_view path; // the beginning of the path: the client adds the number of a lottery or season to some
    // The text is HTML and reaches the browser unchanged, so a "<" or "&" meant as a plain
    // character must be written as an entity. The title stands in the page twice, as its title and
    // as its heading. The first paragraph is opened by WebPage; further ones begin with their own
    // <p>.
    std::string_view title, text;
};

// The order of the entries is free, because the length of the path decides; of two equal paths,
// the first would win. The entry for "/pages/" catches every path below it that has no entry of
// its own. A page that is forgotten here therefore shows the general text and not an error, which
// is why the test compares each page with that text.
constexpr Page pages[] = {
    {"/pages/", "How to play",
        "Tap the ground to walk there, and a monster to fight it. Drag on the right half of the screen to look around."
        "<p>The arrow beside a quest leads you to where it goes on. Heroes, equipment, quests and your yondel's rooms "
        "are in the menu, behind the round button."},
    {"/pages/ingame-information", "News",
        "Welcome, traveller! A raid boss has come to the meadow."
        "<p>The towers, the colosseum and the pond are open to everybody."},
    {"/pages/cbt-event", "Events",
        "The points that you win in raids count for the ranking of the week. A raid boss stands in the meadow."
        "<p>The guilds are hunting for gems: see Guild, Missions."},
    {"/pages/letter", "Write to us",
        "This world runs on your own device, so nobody would read your letter here."
        "<p>If something in the game is wrong, please tell those from whom you have it."},
    {"/pages/community", "Yondel",
        "A small world of walking houses. Its travellers meet in the chat, in parties and in guilds."},
    {"/pages/brackenward", "Brackenward",
        "The tales of Brackenward are told by the watchman's fire, and kept on your yondel's bookshelf."
        "<p>The comic and the radio play are still being made."},
    {"/pages/videos", "Videos", "Nobody has made a film about this world yet."},

    {"/pages/yondelparts", "Your yondel",
        "<b>Experience:</b> your yondel gains 20 for each quest or mission whose reward you take. It is added when you "
        "enter the yondel's rooms. With a new level you can build up more facilities and take in rarer monsters."
        "<p>Level 2 is the highest in this world. From then on the bar says MAX, and nothing is missing."
        "<p><b>Facilities</b> stand in the yondel's rooms and work for you. <b>Parts</b> are worn outside and fight "
        "beside your heroes. Both are sold at the yondel's core, and some can be built up with materials."},
    {"/pages/polka-guide", "Tips for your yondel",
        "Begin with a Gold Mine: it brings up gold while you travel. Collect it before the mine is full."
        "<p>A facility works only while it stands in a room, not in the warehouse."},
    {"/pages/lottery", "Lotteries",
        "The button shows what a draw costs: stones or tickets. Tickets are sold in the shop."
        "<p>Tap \"Prizes\" to see all that a lottery holds. What you have no room for goes to your presents."},

    {"/pages/help/hero-trial", "Bosses",
        "You have two minutes. All damage counts, even if the boss is still standing at the end, and on a harder level "
        "it brings more points. Only your best battle is ranked."
        "<p>The daily boss can be fought once a day, and twice more for stones."},
    {"/pages/cbt-dailyboss", "When to fight which boss",
        "Emberhorn can be fought every day. The Tidewarden guards the ford for a whole week."},
    {"/pages/help/griffon-tower", "Towers",
        "Each floor is a battle, and each has its own reward. Clear it to reach the next one."
        "<p>A tower lets in only a certain number of your heroes in a season, so choose them well."},
    {"/pages/help/duel-colosseum", "Colosseum and duels",
        "Two players face each other across two lanes, each with a deck of ten. Drag a card to your side of the map. "
        "It costs elixir, which comes back by itself."
        "<p>Break your opponent's yondel to win. When the time is up, whoever has broken more towers wins."},
    {"/pages/duel-colosseum-event", "Events of the colosseum",
        "The battles are those of the colosseum, but each event has rules for your deck, and a ranking of its own."},
    {"/pages/duel_schedule", "When to duel",
        "Duels are open all day, except from 12:00 to 13:00 by the clocks of Japan. The colosseum never closes."},
    {"/pages/event/duel-tournament", "Tournament", "No tournament has been announced yet."},
    {"/pages/help/arena", "Arena",
        "Your defence teams guard your place while you are away. Attack others to gain points: the stronger the "
        "opponent, the more you win.<p>Each of your heroes can attack only once in a season."},
    {"/pages/help/war", "Guild war",
        "Enter with your defence teams before the entry closes. Then go to the front, and tap a defender of the other "
        "side to fight them.<p>A round ends when all defenders of a side have fallen. A season has three rounds."},
    {"/pages/help/enigma", "Enigma",
        "A guild's members fight their way to the heart of an enigma together. Beat the Orchard Warden first: this "
        "takes the armour of mist from all other enemies.<p>Each victory adds to your guild's score."},
    {"/pages/enigma-schedule", "When the enigma is open", "Always. A season lasts a week, and then the next begins."},
    {"/pages/help/didodozi-rezuvorer", "Yondel battles",
        "Drive your yondel yourself, alone or with others. The page of each game tells how it is won."
        "<p>A battle takes energy. Choose your yondel's weapons before you enter a room."},
    {"/pages/help/fishing", "Fishing",
        "Stand at the shore of the pond and tap the water to cast. When a fish bites, pull while the pointer is in the "
        "marked part of the gauge.<p>Each cast takes a bait, and each catch brings new ones."},
    {"/pages/help/bpranking", "Battle power",
        "Levels, stars, equipment and skills make a hero's power grow."
        "<p>\"Hero\" compares the strongest hero of each player, \"Team\" the strongest team, and \"Total\" all heroes "
        "and the yondel."},
    {"/pages/guild-event", "Guild missions",
        "You collect points for your guild when you check in, help its members, give them items and fight guild duels."
        "<p>There are rewards for your own points, and for the guild's."},

    {"/store/", "A new version", "There is a new version of the game. Please get it where you got this one."},
    {"/auth/", "Your account", "In this world an account stays on its device, so there is nothing to do here."},
    {"/my/", "Magic stones", "No money is taken in this world, so there is nothing to buy here."},
    {"/news/", "Moving your account", "In this world an account stays on its device."},
};

} // namespace

engine::ServedAnswer WebPage(const engine::ServedRequest& request)
{
    // Only the bare root is replaced. No entry is as short as "/", so without this the root would
    // be answered with 404.
    const std::string path = request.path == "/" ? "/pages/community" : request.path;
    const Page* page = nullptr;
    // Keeps the longest beginning that fits. For "/pages/help/war" both "/pages/" with 7
    // characters and "/pages/help/war" with 15 fit, and the second is taken. "/pages/lottery3"
    // finds "/pages/lottery", since the number at the end is simply left over. The same rule means
    // that a new path which continues an existing one shows the existing page until it gets a
    // longer entry.
    for (const Page& one : pages)
        if (path.starts_with(one.path) && (!page || one.path.size() > page->path.size())) page = &one;
    // Reached by paths outside all the entries, such as "/android/unknown.json". The answer has a
    // status and no body.
    if (!page) return {404};
    // The status isn't set here and keeps its default, which the test expects to be 200. The
    // paragraph is left open, as HTML allows: the browser closes it at the next <p> or at the end
    // of the page. The header names the encoding, so that the browser needn't guess it if an entry
    // holds more than ASCII.
    return {.body = engine::Format("<!doctype html><title>{0}</title><h1>{0}</h1><p>{1}", page->title, page->text),
        .headers = {{"Content-Type", "text/html; charset=utf-8"}}};
}

} // namespace yondel
