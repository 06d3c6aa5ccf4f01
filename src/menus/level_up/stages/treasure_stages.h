#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/item_data.h"
#include "menus/level_up/stages/result_stage.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"

#include "engine/ui/ui_label.h"

namespace yondel {

/// The rewards of a battle.
struct BattleSpoils {
    std::vector<bonus_value_struct> gotGolds, gotExps;
    std::vector<result_item_struct> gotItems, gotPartyBonusItems;
    std::vector<result_item_struct> overItems; // items for which there was no room
};

/// Shows the gold and experience with their boosts, and the closed treasure boxes.
class UIExpTreasureGetStageWindow final : public ResultStage {
public:
    UIExpTreasureGetStageWindow() : ResultStage(0.5f) {}
    /// The page doesn't begin without a result.
    void Init(const BattleSpoils* result);

private:
    void OnConfirmed() override;
    void OnDisable() override;

    Field<Ref<UILabel>> goldLabel{"goldLabel"}, goldTitleLabel{"goldTitleLabel"}, expLabel{"expLabel"};
    Field<Ref<UILabel>> goldBoostLabel{"goldBoostLabel"}, expBoostLabel{"expBoostLabel"};
    Field<Vec3> partyBonusTreasurePosition{"partyBonusTreasurePosition", Vec3(360, 0, 0)};
    EffectHandle treasureEffect, partyBonusTreasureEffect;
};

class UITreasureOpenStageItemCell final : public YondelBehaviour {
public:
    UITreasureOpenStageItemCell();
    void Setup(const IYondelItemData& data, std::uint32_t amount, bool isOver, bool isPartyBonus);
    IYondelItemData Data;

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"};
    Field<Ref<SceneObject>> partyBonusObj{"partyBonusObj"};
};

/// Shows the items that were in the treasure boxes.
class UITreasureOpenStageWindow final : public ResultStage {
public:
    UITreasureOpenStageWindow() : ResultStage(0.2f) {}
    using Items = std::vector<result_item_struct>;
    /// `items` includes those of `overItems`, for which there was no room.
    void Init(const Items& items, const Items& bonusItems, const Items& overItems);
    /// Whether the page has faded in. Until then, the win screen's timer doesn't confirm it.
    bool IsFadeInEnd() const { return isFadeInEnd; }

private:
    void OnConfirmed() override;
    void OnDisable() override { effectList.clear(); }
    Routine FadeIn();

    Field<Ref<UITable>> itemGrid{"itemGrid"};
    Field<Template<UITreasureOpenStageItemCell>> itemCell{"itemCell"};
    Field<int> cellCount{"cellCount", 8};
    Field<Ref<UILabel>> openMessageLabel{"openMessageLabel"};
    CellList<UITreasureOpenStageItemCell> itemCells;
    std::vector<EffectHandle> effectList;
    bool isFadeInEnd = false;
    Running fadeIn;
};

} // namespace yondel
