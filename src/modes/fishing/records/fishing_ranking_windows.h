/*
 * Declares the season ranking window, the cell for a ranked player and the window with the rewards
 * by rank. The ranking window keeps its season row between calls: Setup chooses it, and both the
 * server's answer and the reward button depend on it. The cell also serves the ranking list in the
 * info window of the fish library.
 */
#pragma once
#include "masterdata/records.h"
#include "protocol/field_forward.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class RewardLadder;

/// A player with their largest fish.
class UIFishingRankingCell final : public YondelBehaviour {
public:
    void Setup(const fish_ranking_struct& entry);

private:
    Field<Ref<UILabel>> rankLabel{"rankLabel"}, nameLabel{"nameLabel"}, pointLabel{"pointLabel"},
        guildLabel{"guildLabel"}, fishNameLabel{"fishNameLabel"};
    Field<Ref<UIIcon>> guildFlagIcon{"guildFlagIcon"};
};

/// The ranking of the latest season.
class UIFishingRankingWindow final : public FieldWindow {
public:
    // Can be called again, since it clears the list and the own fish first.
    void Setup();
    void OnClickRewardInfo();
    void OnClickHelp();

private:
    void OnAppear() override;
    void OnRecvFishingRanking(const A2C_response_fishing_season_ranking& answer);
    void ShowOwn(const fishing_fish_struct& fish);

    Field<Ref<CarouselTableView>> table{"table"};
    Field<Template<UIFishingRankingCell>> cellBase{"cellBase"};
    Field<Ref<SceneObject>> objHeld{"objHeld"}; // a text that says that no season is running
    Field<Ref<UILabel>> labelTitle{"labelTitle"}, labelPeriod{"labelPeriod"}, labelDescription{"labelDescription"},
        labelFishName{"labelFishName"}, labelFishSize{"labelFishSize"};
    Handlers<&UIFishingRankingWindow::OnClickRewardInfo, &UIFishingRankingWindow::OnClickHelp> handlers;

    // Null if no season has started; then the answer and the reward button have no effect.
    Row<FishSeasonData> seasonData;
    CarouselList<UIFishingRankingCell, fish_ranking_struct> cells;
};

/// The rewards for the ranks of a season.
class UIFishingRankingRewardWindow final : public FieldWindow {
public:
    // The season must not be null. The texts are shown as they come, so the caller formats the
    // size.
    void Setup(Row<FishSeasonData> seasonData, const std::string& fishName, const std::string& fishSize);

private:
    Field<Ref<RewardLadder>> ladder{"ladder"};
    Field<Ref<UILabel>> labelFishName{"labelFishName"}, labelFishSize{"labelFishSize"};
};

} // namespace yondel
