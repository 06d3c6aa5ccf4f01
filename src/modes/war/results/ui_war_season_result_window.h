#pragma once
#include "modes/war/results/war_announcement.h"
#include "modes/war/ui_field_war_banner.h"
#include "modes/war/war_records.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// The points and the place of one species.
class WarSpeciesColumn : public YondelBehaviour {
public:
    void Setup(const war_species_information_struct& species);
    /// Up to its own score, at which its place is told. Answers whether that is reached.
    bool ShowPoints(std::uint64_t counted);

    war_species_information_struct info;
    Field<Ref<SceneObject>> rankingEffectRoot{"rankingEffectRoot"};

private:
    Field<Ref<WarGroupBanner>> banner{"banner"};
    Field<Ref<UILabel>> pointLabel{"pointLabel"}, placeLabel{"placeLabel"};
};

/// The points of all species are counted up side by side; then the player is told the place of his own.
class UIWarSeasonResultWindow : public WarAnnouncement {
public:
    void PlayResultAnnouncement(std::vector<war_species_information_struct> species, WarSpecies own);

private:
    Routine CountUp(std::uint64_t winningScore);
    void ShowPoints(std::uint64_t counted);
    void ShowEnd() override;

    Field<Ref<UITable>> speciesTable{"speciesTable"};
    Field<Template<WarSpeciesColumn>> columnTemplate{"columnTemplate"};
    Field<Ref<SceneObject>> centerSelfRankingRoot{"centerSelfRankingRoot"};
    Field<Ref<UILabel>> centerSelfRankingMessageLabel{"centerSelfRankingMessageLabel"},
        selfPlaceLabel{"selfPlaceLabel"};
    CellList<WarSpeciesColumn> columns;
    WarSpecies selfSpecies = WarSpecies::None;
    std::uint32_t selfSpeciesRanking = 0;
};

} // namespace yondel
