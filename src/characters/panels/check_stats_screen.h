#pragma once
#include "characters/panels/ability_rows.h"
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

class UICharacterStatsCell;

/// In the library: lets the player try out a character's forms, levels and equipment.
class CheckStatsScreen : public YondelBehaviour {
public:
    CheckStatsScreen(); // defined where its widgets' classes are complete

    /// `newForms` are clones from the lowest rarity up, at least one. All get the same level and equipment.
    void SetCheckStatsScreen(std::vector<Shared<CharacterInventoryInfo>> newForms);

private:
    void OfferEquipment(std::uint32_t slot, const Ref<UICharacterStatsCell>& slider, const Ref<UIItemDataIcon>& icon);
    void OnUpdateLevelSliderValue(int point);
    void OnUpdateRaritySliderValue(int rarity);
    void ResetCheckStatsScreen();

    Field<Ref<UIItemDataIcon>> characterDataIcon{"characterDataIcon"}, mainEquipmentDataIcon{"mainEquipmentDataIcon"},
        subEquipmentDataIcon{"subEquipmentDataIcon"};
    Field<Ref<UICharacterStatsCell>> levelSliderCell{"levelSliderCell"},
        characterRaritySliderCell{"characterRaritySliderCell"}, mainEquipmentSliderCell{"mainEquipmentSliderCell"},
        subEquipmentSliderCell{"subEquipmentSliderCell"};
    Field<Ref<UILabel>> checkStatsLevel{"checkStatsLevel"}, checkStatsMaxLevel{"checkStatsMaxLevel"},
        checkStatsBattlePowerLabel{"checkStatsBattlePowerLabel"};
    Field<Ref<UITable>> checkStatsTable{"checkStatsTable"};
    Field<Template<UIAbilityBasicInfo>> abilityBasicInfo{"abilityBasicInfo"};
    std::vector<Shared<CharacterInventoryInfo>> forms;
    Shared<CharacterInventoryInfo> current;
    AbilityRows rows;
};

} // namespace yondel
