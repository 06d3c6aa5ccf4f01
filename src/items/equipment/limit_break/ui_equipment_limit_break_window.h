#pragma once
#include "items/equipment/equipment_inventory_info.h"
#include "items/spending/gold_cost.h"
#include "items/spending/result_effect.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICampaignBand;
class UIEquipmentLimitBreakConfirmWindow;
class UIEquipmentLimitBreakMaterialCell;

/// The player risks an item to raise the limit of one that a character wears.
class UIEquipmentLimitBreakWindow : public FieldWindow {
public:
    /// The items to risk: main equipment, sub equipment, or the worn items themselves, which must be protected.
    enum class EquipmentTabType { Main, Sub, Current };

    /// Opens the window at the tab for the item's slot.
    static void OpenFor(const Shared<CharacterInventoryInfo>& wearer, const EquipmentInventoryInfo& item);
    void Setup(Shared<CharacterInventoryInfo> characterInfo, EquipmentTabType showTab);
    void OnClickAddProtectedItem();
    void OnClickLimitBreakStart();

    void OnCreate() override;

private:
    using Equipment = Shared<EquipmentInventoryInfo>;

    void OnAppear() override;
    void OnDisappear() override;
    void ShowProtectionItem();
    void SwitchEquipCategory(EquipmentTabType tab);
    std::vector<Equipment> CostItemsOf(EquipmentTabType tab) const;
    void UpdateSelectedSlot(std::uint8_t slot);
    void ShowPrice();
    void OnClickEquipMaterialCell(const Equipment& item);
    /// Updates the marks on the cells, the chance of success and the start button.
    void ShowChoice();
    /// The next limit break of the slot that is shown; none at the highest level.
    Row<EquipmentLimitBreakRateData> NextStep() const;
    bool CanStart() const;
    void EquipmentLimitBreakRequest();
    Routine LimitBreak();
    void ShowRefusal(std::uint32_t result);
    std::function<void()> StartAnew();

    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"}, protectionItemIcon{"protectionItemIcon"};
    Field<Ref<UILabel>> characterNameLabel{"characterNameLabel"}, goldLabel{"goldLabel"},
        pervLevelLabel{"pervLevelLabel"}, nextLevelLabel{"nextLevelLabel"},
        chanceToSuccessLabel{"chanceToSuccessLabel"}, limitBreakLevelTitleLabel{"limitBreakLevelTitleLabel"},
        awakeningLevelTitleLabel{"awakeningLevelTitleLabel"}, curAwakeningLevelLabel{"curAwakeningLevelLabel"},
        nextAwakeningLevelLabel{"nextAwakeningLevelLabel"}, protectionItemLabel{"protectionItemLabel"},
        warningMessageLabel{"warningMessageLabel"}, startLimitBreakButtonLabel{"startLimitBreakButtonLabel"};
    Field<Template<UIEquipmentLimitBreakMaterialCell>> equipMaterialIcon{"equipMaterialIcon"};
    Field<Ref<UITable>> equipMaterialTable{"equipMaterialTable"};
    Field<Ref<SceneObject>> nonMaxLevelVisibleObjectsRoot{"nonMaxLevelVisibleObjectsRoot"},
        maxLevelVisibleObjectsRoot{"maxLevelVisibleObjectsRoot"}, chanceToSuccessRoot{"chanceToSuccessRoot"},
        protectionItemCellSelectedFrame{"protectionItemCellSelectedFrame"};
    Field<Ref<UIButton>> startLimitBreakButton{"startLimitBreakButton"},
        protectionItemCellButton{"protectionItemCellButton"};
    Field<Ref<UIToggle>> mainEquipmentToggle{"mainEquipmentToggle"}, subEquipmentToggle{"subEquipmentToggle"},
        currentEquipmentToggle{"currentEquipmentToggle"};
    Field<Ref<UIEquipmentLimitBreakConfirmWindow>> confirmWindow{"confirmWindow"};
    Field<Ref<UICampaignBand>> campaignBand{"campaignBand"};
    Handlers<&UIEquipmentLimitBreakWindow::OnClickAddProtectedItem,
        &UIEquipmentLimitBreakWindow::OnClickLimitBreakStart>
        handlers;

    Tabs<EquipmentTabType> tabs;
    CellList<UIEquipmentLimitBreakMaterialCell> cells;
    GoldCost goldCost;
    ResultEffect resultEffect;
    Running request;

    Shared<CharacterInventoryInfo> charaInfo;
    std::uint8_t shownSlot = 0;
    std::uint32_t limitBreakLevel = 0, currentCampaignCode = 0;
    Equipment selectedCostEquipmentItem;
    std::uint64_t useProtectionItemCode = 0;
    bool isUseProtectionItem = false, isUsingBeastProtectionItem = false;
};

} // namespace yondel
