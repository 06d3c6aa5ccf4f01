/*
 * Shows the runners of a race as a list of cells and animates the player's character changing
 * places. SetUp stores the order and the player's rank, and Show fills the cells from them. During
 * the race, OnUpdate works through the queue of requested ranks, starting one MoveCell at a time,
 * and each of these swaps two neighbours.
 */
#include "story/event_scenes/menu/race_rankings.h"
#include "engine/ui/tween.h"
#include "masterdata/helpers/character_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

constexpr float halfWay = 50; // half the distance to the next place

void UIEventRaceRankingCell::SetUp(int rank, std::uint64_t charaCode, bool isPlayer)
{
    UIUtility::SetLabelText(rankLabel, std::to_string(rank));
    const auto character = CharacterTableHelper::GetCharacterData(charaCode);
    UIUtility::SetActive(characterIcon, static_cast<bool>(character));
    if (character) characterIcon->Setup(character);
    UIUtility::SetActive(playerFlame, isPlayer);
    UIUtility::SetActiveObjects({light, shadow}, false);
    // Puts the runner back in the middle, fully visible, without an animation.
    Slide(0, 0, 1, 0);
}

void UIEventRaceRankingCell::MoveOut(bool isRankUp, float seconds)
{
    Slide(0, isRankUp ? halfWay : -halfWay, 0, seconds);
}

void UIEventRaceRankingCell::MoveIn(bool isRankUp, float seconds)
{
    UIUtility::SetActive(isRankUp ? light : shadow, true);
    // Makes the runner transparent at once, so that the following fade starts from 0.
    TweenAlpha::Begin(runner->object, 0, 0);
    Slide(isRankUp ? -halfWay : halfWay, 0, 1, seconds);
}

void UIEventRaceRankingCell::Slide(float fromY, float toY, float toAlpha, float seconds)
{
    const float x = runner->transform.LocalPosition().x;
    runner->transform.SetLocalPosition({x, fromY, 0});
    TweenPosition::Begin(runner->object, seconds, {x, toY, 0});
    TweenAlpha::Begin(runner->object, seconds, toAlpha);
}

void UIEventRaceResultRanking::SetUp(int rank, const std::vector<std::uint64_t>& orderByRankingCodes)
{
    playerRank = rank;
    codes = orderByRankingCodes;
    Show();
}

void UIEventRaceResultRanking::Show()
{
    rankingCells.clear();
    cells.Fill(cellsParent, cellTemplate, codes, [this](UIEventRaceRankingCell& cell, std::uint64_t code) {
        rankingCells.emplace_back(&cell);
        // The rank is the number of cells filled so far, so the first code gets rank 1.
        const auto rank = static_cast<int>(rankingCells.size());
        cell.SetUp(rank, code, rank == playerRank);
    });
}

void UIEventRaceRanking::SetUp(int rank, const std::vector<std::uint64_t>& orderByRankingCodes)
{
    // A move in progress holds indexes into the old list, which may be longer than the new one.
    moving.Stop();
    changePlayerRanksQueue.clear();
    UIEventRaceResultRanking::SetUp(rank, orderByRankingCodes);
}

void UIEventRaceRanking::OnUpdate()
{
    if (!moving.Done() || changePlayerRanksQueue.empty()) return;
    // The request stays in the queue until its rank is reached: from 4 to 2 takes two moves, and
    // the third pass removes it.
    const int nextRank = changePlayerRanksQueue.front();
    // With both ranks inside the list and different, the neighbour in that direction always
    // exists.
    if (nextRank != playerRank && IsWithinRanking(nextRank) && IsWithinRanking(playerRank))
        moving = StartRoutine(MoveCell(nextRank < playerRank));
    else
        changePlayerRanksQueue.pop_front();
}

Routine UIEventRaceRanking::MoveCell(bool isRankUp)
{
    constexpr float seconds = 0.2f;
    const auto from = static_cast<std::size_t>(playerRank - 1), to = isRankUp ? from - 1 : from + 1;
    rankingCells[from]->MoveOut(isRankUp, seconds);
    rankingCells[to]->MoveOut(!isRankUp, seconds);
    co_await RealSeconds(seconds);
    std::swap(codes[from], codes[to]);
    playerRank = static_cast<int>(to) + 1;
    // Fills the cells in the new order while the runners are out of sight. This also moves the
    // frame to the player's new place.
    Show();
    rankingCells[to]->MoveIn(isRankUp, seconds);
    rankingCells[from]->MoveIn(!isRankUp, seconds);
    co_await RealSeconds(seconds);
    // Removes the highlight and the shade.
    Show();
}

} // namespace yondel
