/*
 * Shows the decks as pages and keeps the active deck in step with the page in view. SetupDeck
 * takes in the decks and fills the pages, while a turned page reaches SaveActiveTeamID through
 * OnPageTurned, and from there ColosseumManager. Pages and decks match by position: page 0 is deck
 * 1.
 */
#include "colosseum/teams/colosseum_deck_pages.h"

#include "colosseum/colosseum_manager.h"
#include "colosseum/teams/deck_cost.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "modes/shared/ranking_list.h"
#include "ui/widgets.h"

namespace yondel {

ColosseumDeckPage::ColosseumDeckPage() = default;

void ColosseumDeckPage::SetUp(const ColosseumFormationTeam& team, std::uint64_t regulationId, bool raisesCosts)
{
    ShowPlayersName(teamNameLabel, team.TeamName);
    cells.Refill(
        deckGrid, rootCharacterItem, team.Characters(), [&](UIColosseumCharacterCell& cell, const auto& character) {
            cell.SetUp(character, regulationId, raisesCosts ? GetNumSameCharacter(character, team, true) : 0);
        });
}

ColosseumDeckPages::ColosseumDeckPages() = default;

void ColosseumDeckPages::OnCreate()
{
    ConnectPages(*this, AtEnd::Wraps);
    if (auto* view = pageTable->object.Above<UIScrollView>())
        view->onDragStarted.Add(*this, [] { SoundManager::OneShotSE(Sound::SEID::Swipe); });
}

void ColosseumDeckPages::SetupDeck(const ColosseumFormation& formation, std::uint64_t regulationId, bool raisesCosts)
{
    formationInfo = formation;
    const auto validDeckCount = static_cast<std::uint32_t>(formation.FormationTeams.size());
    // `formationInfo` has to be set first, as SaveActiveTeamID reads it. An active id past the
    // last deck falls back to the last one, so 5 becomes 3 with three decks; without decks the id
    // stays.
    SaveActiveTeamID(validDeckCount == 0 ? formation.ActiveTeamId : std::min(formation.ActiveTeamId, validDeckCount));
    const auto show = [=](ColosseumDeckPage& page, const auto& team) { page.SetUp(team, regulationId, raisesCosts); };
    const int active = formationInfo->ActiveTeamIndex();
    // The server's reply to a turned page must not interrupt the page's animation.
    if (pages.size() == validDeckCount && PageIndex() == active) {
        for (std::size_t i = 0; i < pages.size(); ++i) show(pages[i], formationInfo->FormationTeams[i]);
        return;
    }
    pages.Fill(pageTable, pageTemplate, formationInfo->FormationTeams, show);
    ShowPages(active);
}

void ColosseumDeckPages::Clear()
{
    // Reset before the page changes, so that OnPageTurned has nothing to save.
    formationInfo.reset();
    pages.Clear();
    ShowPages(0);
    UIUtility::SetLabelText(averageCostLabel, "0");
}

void ColosseumDeckPages::OnPageTurned()
{
    if (formationInfo) SaveActiveTeamID(static_cast<std::uint32_t>(PageIndex()) + 1);
}

void ColosseumDeckPages::SaveActiveTeamID(std::uint32_t deckNumber)
{
    UIUtility::SetLabelText(averageCostLabel, std::to_string(CalculateAverageCost(deckNumber, *formationInfo)));
    // The cost above is drawn even for the same deck, whose cards may have changed, but the
    // manager hears just of a new id. SetupDeck thus causes an update only if it had to lower the
    // id.
    if (std::exchange(formationInfo->ActiveTeamId, deckNumber) == deckNumber) return;
    if (const auto& manager = ColosseumManager::GetInstance()) manager->UpdateTeamInfo(*formationInfo);
}

} // namespace yondel
