/*
 * Holds one invented ranking of guilds and players that the modes of the test world share. The
 * constructor fills both lists in place order, and Describe later puts in the visitor's name.
 * Queries work on copies, so the lists keep their order, which Own relies on when it picks its
 * line by place.
 */
#include "testworld/modes/ranking_board.h"

#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<RankingBoard> joins;

constexpr const char* guildNames[] = {
    "Lantern Keepers", "Moss and Stone", "Night Herons", "Copper Wheel", "Far Walkers"};
constexpr const char* playerNames[] = {"Aldous", "Brynja", "Cassian", "Delphine", "Edric", "Fenna", "", "Halvard",
    "Isolde", "Jorun", "Kester", "Liesel", "Marrow", "Nerys", "Osric", "Perrin", "Quilla", "Rowan", "Sunniva", "Tobiah",
    "Ulla", "Vesper", "Wystan", "Xanthe", "Yorick", "Zelie", "Ansel", "Bettany", "Corvin", "Dagny"};

} // namespace

RankingBoard::RankingBoard(TestWorld& in) : WorldPiece(in)
{
    for (std::uint32_t rank = 1; const char* name : guildNames) {
        guilds.push_back({rank, 700 + rank, name, 900'000 - rank * 120'000, {700 + rank, name, rank}});
        ++rank;
    }
    for (std::uint32_t place = 1; const char* name : playerNames) {
        // Place 4 takes rank 3 and so the score of place 3, 160,000 - 3 * 5,000 = 145,000, while
        // place 5 has rank 5.
        const std::uint32_t rank = place == 4 ? 3 : place;
        Line& line = players.emplace_back(Line{rank, ownId, name, 160'000 - rank * 5'000});
        if (place != ownRank) {
            line.id = 1000 + place;
            line.guild = guilds[(place - 1) % guilds.size()].guild;
        }
        ++place;
    }
}

void RankingBoard::Describe(A2C_area_initialize& start)
{
    start.self.displayinfo.account_id = ownId;
    for (Line& line : players)
        if (line.id == ownId) line.name = world.Visitor().name;
}

RankingBoard::Lines RankingBoard::Standings(std::uint32_t points, std::uint32_t usual) const
{
    Lines lines = players;
    // Whole-number division: with `usual` 1,000 the divisor is 125,000 / 1,000 = 125, and 155,000
    // becomes 1,240. `usual` must lie between 1 and 125,000, or a divisor is zero.
    for (Line& line : lines) line.score = line.id == ownId ? points : line.score / (Own().score / usual);
    return Ranked(std::move(lines));
}

RankingBoard::Lines RankingBoard::Ranked(Lines lines)
{
    std::ranges::stable_sort(lines, std::greater(), &Line::score);
    for (std::size_t place = 0; place < lines.size(); ++place) {
        // The scores 150, 145, 145, 135 from place 2 on get the ranks 2, 3, 3, 5.
        const bool isTie = place > 0 && lines[place].score == lines[place - 1].score;
        lines[place].rank = isTie ? lines[place - 1].rank : static_cast<std::uint32_t>(place + 1);
    }
    return lines;
}

RankingBoard::Lines RankingBoard::Between(const Lines& lines, std::uint32_t begin, std::uint32_t end)
{
    Lines found;
    for (std::size_t place = std::max(begin, 1u); place <= std::min<std::size_t>(end, lines.size()); ++place)
        found.push_back(lines[place - 1]);
    return found;
}

RankingBoard::Lines RankingBoard::With(Lines lines, const std::vector<std::uint32_t>& ids)
{
    // The result keeps the order of the lines, not that of `ids`; an unknown or repeated id adds
    // nothing.
    std::erase_if(lines, [&](const Line& line) { return std::ranges::find(ids, line.id) == ids.end(); });
    return lines;
}

} // namespace yondel
