/*
 * Declares the view of a battle's awards and items, and the cell for a single award. The view owns
 * its award cells and removes them when it is disabled, so it needs a new Setup before it can show
 * awards again.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class RewardRow;
class UIYondelBattlePlayerBadge;

/// An award and the players who have earned it.
struct YondelBattleAwardInfo {
    // Must refer to an existing row, because the cell's Setup dereferences it without a check.
    Row<YondelBattleAwardData> Data;
    std::vector<yondelbattle_player_struct> Players;
    std::uint32_t Score = 0;
};

class UIYondelBattleAwardListCell final : public YondelBehaviour {
public:
    void Setup(const YondelBattleAwardInfo& awardInfo, YondelBattleGameType type);

private:
    Field<Ref<UILabel>> awardNameLabel{"awardNameLabel"}, descriptionLabel{"descriptionLabel"};
    Field<Ref<UISprite>> awardNameSprite{"awardNameSprite"};
    // The three lists are parallel: index i is the same player's place in each. This one decides
    // how many players fit; the lists of names and badges may be shorter, and a place without an
    // entry there simply lacks that part.
    Field<std::vector<Ref<SceneObject>>> playerTableCells{"playerTableCells"};
    Field<std::vector<Ref<UILabel>>> playerNameLabels{"playerNameLabels"};
    Field<std::vector<Ref<UIYondelBattlePlayerBadge>>> playerBadgeIcons{"playerBadgeIcons"};
};

/// The awards and items that a battle has brought.
class UIYondelBattleAwardView final : public YondelBehaviour {
public:
    UIYondelBattleAwardView(); // defined where the classes of its widgets are complete
    void Setup(const std::vector<yondelbattle_award_struct>& awards, const std::vector<stack_item_struct>& rewards,
        const YondelBattleGameData& gameData);
    void ShowReward(const std::vector<stack_item_struct>& rewards);
    // Removes the award cells only. The reward icons stay until the next ShowReward.
    void ClearAll() { cells.Clear(); }
    void OnDisable() override { ClearAll(); }

private:
    Field<Template<UIYondelBattleAwardListCell>> cellTemplate{"cellTemplate"};
    Field<Ref<UITable>> grid{"grid"};
    Field<Ref<RewardRow>> rewardIconGrid{"rewardIconGrid"};
    CellList<UIYondelBattleAwardListCell> cells;
};

} // namespace yondel
