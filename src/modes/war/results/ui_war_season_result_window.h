#pragma once
#include "modes/war/results/war_announcement.h"
#include "modes/war/ui_field_war_banner.h"
#include "modes/war/war_records.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// The points and the rank of one species.
class WarSpeciesColumn : public YondelBehaviour {
public:
    void Setup(const war_species_information_struct& species);
    /// Shows `counted` points, but not more than the species has. At its full score, shows its rank and returns true.
    bool ShowPoints(std::uint64_t counted);

    war_species_information_struct info;
    Field<Ref<SceneObject>> rankingEffectRoot{"rankingEffectRoot"};

private:
    Field<Ref<WarGroupBanner>> banner{"banner"};
    Field<Ref<UILabel>> pointLabel{"pointLabel"}, placeLabel{"placeLabel"};
};

/// Counts up the points of all species side by side, and then shows the rank of the player's species.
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
