#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/item_data.h"
#include "menus/level_up/stages/result_stage.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"

#include "engine/ui/ui_label.h"

namespace yondel {

/// What a battle has brought.
struct BattleSpoils {
    std::vector<bonus_value_struct> gotGolds, gotExps;
    std::vector<result_item_struct> gotItems, gotPartyBonusItems;
    std::vector<result_item_struct> overItems; // for which there was no room
};

/// Gold and experience with their boosts, and the boxes.
class UIExpTreasureGetStageWindow final : public ResultStage {
public:
    UIExpTreasureGetStageWindow() : ResultStage(0.5f) {}
    /// Without a result it doesn't begin.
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

/// The items that were in the boxes.
class UITreasureOpenStageWindow final : public ResultStage {
public:
    UITreasureOpenStageWindow() : ResultStage(0.2f) {}
    using Items = std::vector<result_item_struct>;
    /// `items` has those that are over, too.
    void Init(const Items& items, const Items& bonusItems, const Items& overItems);
    /// The timer confirms no sooner.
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
