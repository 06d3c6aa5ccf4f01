/*
 * Plays the result of a season, with one column of points for each species. PlayResultAnnouncement
 * prepares the columns and starts CountUp, which raises one common count that each column caps at
 * its own score. ShowEnd completes the columns and adds the rank of the player's species, whether
 * the steps ran out or were skipped.
 */
#include "modes/war/results/ui_war_season_result_window.h"

#include "engine/numbers.h"
#include "field/effects/effect_id.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/war_models.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

/// The effects for the ranks have consecutive ids; `first` is that for rank 0.
int EffectOfPlace(int first, std::uint32_t place)
{
    // Ranks above the number of Ork share its effect, so the id cannot run past the end of the
    // series.
    return first + int(std::min(place, std::uint32_t(WarSpecies::Ork)));
}

} // namespace

void WarSpeciesColumn::Setup(const war_species_information_struct& species)
{
    info = species;
    banner->Show({.Species = WarSpecies(info.species), .Name = WarModel::GetSpeciesName(WarSpecies(info.species))});
    pointLabel->SetText("0");
    placeLabel->SetText("");
}

bool WarSpeciesColumn::ShowPoints(std::uint64_t counted)
{
    // With a score of 500, a count of 300 shows 300 and no rank, while a count of 800 shows 500
    // and the rank.
    pointLabel->SetText(std::to_string(std::min(counted, info.score)));
    if (counted >= info.score) placeLabel->SetText(WarModel::GetRankingString(info.ranking));
    return counted >= info.score;
}

void UIWarSeasonResultWindow::PlayResultAnnouncement(
    std::vector<war_species_information_struct> species, WarSpecies own)
{
    using Info = war_species_information_struct;
    selfSpecies = own;
    // A species that is not in the list gets rank 0, for which ShowEnd leaves the place label
    // empty.
    const auto self = std::ranges::find(species, std::uint32_t(own), &Info::species);
    selfSpeciesRanking = self != species.end() ? self->ranking : 0;
    std::erase_if(
        species, [](const Info& one) { return one.species == 0 || one.species > std::uint32_t(WarSpecies::Ork); });
    std::ranges::stable_sort(species, {}, &Info::species);
    columns.Fill(speciesTable, columnTemplate, species, &WarSpeciesColumn::Setup);
    UIUtility::SetActive(centerSelfRankingRoot, false);
    // The count runs up to the score of the species with the lowest rank number. min needs at
    // least one element, so an empty list is handled apart.
    Play(CountUp(species.empty() ? 0 : std::ranges::min(species, {}, &Info::ranking).score));
}

Routine UIWarSeasonResultWindow::CountUp(std::uint64_t winningScore)
{
    constexpr int steps = 60;
    constexpr float productionCountUpTime = 3;
    for (int step = 0; step <= steps; ++step) {
        co_await Seconds(productionCountUpTime / steps);
        // Step 30 of 60 gives half the winning score. The product is taken in double, where it
        // cannot wrap as a 64-bit integer could.
        ShowPoints(TruncateTo<std::uint64_t>(double(winningScore) * step / steps));
    }
    co_await Seconds(0.5f);
}

void UIWarSeasonResultWindow::ShowPoints(std::uint64_t counted)
{
    // A finished column returns true again on later steps; ShowEffect ignores the repeats because
    // the object already has its effect.
    for (const auto& column : columns)
        if (column->ShowPoints(counted))
            ShowEffect(EffectOfPlace(EffectID::WarSeasonResultRankingSmallSize, column->info.ranking),
                column->rankingEffectRoot);
}

void UIWarSeasonResultWindow::ShowEnd()
{
    // The largest possible count brings each column to its exact score, even after a skip.
    ShowPoints(std::numeric_limits<std::uint64_t>::max());
    UIUtility::SetActive(centerSelfRankingRoot, true);
    SetTextKey(
        centerSelfRankingMessageLabel, "DIC_WAR_REWARD_YOUR_SPECIES_FORMAT", WarModel::GetSpeciesName(selfSpecies));
    selfPlaceLabel->SetText(selfSpeciesRanking != 0 ? WarModel::GetRankingString(selfSpeciesRanking) : "");
    ShowEffect(EffectID::WarSeasonResultMessage, &centerSelfRankingMessageLabel->object);
    ShowEffect(EffectOfPlace(EffectID::WarSeasonResultRanking, selfSpeciesRanking), &selfPlaceLabel->object);
}

} // namespace yondel
