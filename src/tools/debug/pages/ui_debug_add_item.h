#pragma once
#include "tools/debug/item_runners/grant_lists.h"
#include "tools/debug/item_runners/growth_run.h"
#include "tools/ui_prepro_debug.h"

namespace yondel {

/// Gives the player whole groups of items, and upgrades the player's characters automatically.
class UIDebugAddItem final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    // Buttons that give the player items, facilities or characters, or set all characters' level.
    void OnClickSendAllStackedItem();
    void OnClickSendAllEquipment();
    void OnClickSendAllYondelParts();
    void OnClickSendAllYondelFacility(int sendMaxLevel);
    void OnClickGodFacility();
    void OnClickSendDebugItems();
    void OnClickAddAmulet();
    void OnClickSendAllCharacter(int rarity);
    void OnClickSendAllBeast(int rarity);
    void OnClickSetLevel();

    // Buttons for automatic upgrades.
    void OnClickBuildupTarget();
    void OnClickGodFacilitySet();
    void OnClickFormationLevelup();
    void OnClickEquipmentLimitbreak();
    void OnClickSkillLevelup();
    void OnClickRuneSetup();
    void OnClickAuxiliaryEquipment();
    void OnClickAnimaEnhance();

    using Runner = std::function<RoutineOf<std::string>(GrowthRun&)>;
    void UpdateBuildupTargetButtonLabel();
    GrowthRun::Characters GetBuildupTargetCharacaters() const;
    /// Asks the developer, and then runs `runner`. Only one run is allowed at a time.
    void AskAndRun(const std::string& question, GrowthRun::Characters characters, Runner runner);
    void SetDebugMessage(const std::string& text);
    Routine Run(std::shared_ptr<GrowthRun> run, Runner runner);

    Field<Ref<UILabel>> messageLabel{"messageLabel"}, buildupTargetLabel{"buildupTargetLabel"};
    Field<Ref<UIInput>> limitBreakLevelInput{"limitBreakLevelInput"}, skillLevelInput{"skillLevelInput"},
        characterLevelInput{"characterLevelInput"}, formationLevelInput{"formationLevelInput"},
        auxiliaryEquipmentRarityInput{"auxiliaryEquipmentRarityInput"};
    using Self = UIDebugAddItem;
    Handlers<&Self::OnClickSendAllStackedItem, &Self::OnClickSendAllEquipment, &Self::OnClickSendAllYondelParts,
        &Self::OnClickSendAllYondelFacility, &Self::OnClickGodFacility, &Self::OnClickSendDebugItems,
        &Self::OnClickAddAmulet, &Self::OnClickSendAllCharacter, &Self::OnClickSendAllBeast, &Self::OnClickSetLevel,
        &Self::OnClickBuildupTarget, &Self::OnClickGodFacilitySet, &Self::OnClickFormationLevelup,
        &Self::OnClickEquipmentLimitbreak, &Self::OnClickSkillLevelup, &Self::OnClickRuneSetup,
        &Self::OnClickAuxiliaryEquipment, &Self::OnClickAnimaEnhance>
        handlers;

    std::size_t buildupTarget = 0;
    Running running;
};

} // namespace yondel
