#pragma once
#include "items/inventory/accessory_inventory.h"
#include "masterdata/item_data.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIAccessoryAbilityListCell;

/// What the player has agreed to in the confirmation window.
struct AccessoryComposition {
    Shared<AccessoryInventoryInfo> material;
    std::uint64_t useItemCode = 0; // the protection item, or 0
    std::vector<keep_accessory_ability_struct> keepAbilities;
};

/// An ability that the player can choose to keep.
class UIAccessoryKeepAbilityCell : public YondelBehaviour {
public:
    void Setup(const AccessoryInventoryInfo& owner, std::size_t index, bool isKept, std::function<void()> onClick);
    void OnClickButton() { SafeInvoke(clicked); }

private:
    Field<Ref<UIAccessoryAbilityListCell>> ability{"ability"};
    Field<Ref<SceneObject>> selectFrame{"selectFrame"};
    Handlers<&UIAccessoryKeepAbilityCell::OnClickButton> handlers;
    std::function<void()> clicked;
};

/// Part of UIAccessoryCompositionWindow. With a protection item the player chooses abilities that the result keeps.
class UIAccessoryCompositionConfirmWindow : public FieldWindow {
public:
    using Accessory = Shared<AccessoryInventoryInfo>;
    void Setup(
        const Accessory& base, const Accessory& material, std::function<void(const AccessoryComposition&)> onSubmit);
    const Accessory& Material() const { return mergeAccessoryInfo; }

    void OnClickUseKeepItemButton();
    void OnClickItemButton() { SetUseItem({}); }
    void OnClickSubmit();

private:
    using This = UIAccessoryCompositionConfirmWindow;
    /// An ability of the base or of the material: its accessory and its index.
    using Source = std::pair<Accessory, std::size_t>;
    void SetUseItem(const IYondelItemData& item);
    std::size_t KeepLimit() const;
    void OnChangeAbilityKeepState(const Source& source);
    void Draw();

    Field<Ref<UITable>> selectedAbilityGrid{"selectedAbilityGrid"}, resultAbilityGrid{"resultAbilityGrid"};
    Field<Template<UIAccessoryKeepAbilityCell>> keepCellPrefab{"keepCellPrefab"};
    Field<Template<UIAccessoryAbilityListCell>> abilityListCellPrefab{"abilityListCellPrefab"};
    Field<Ref<UILabel>> descriptionLabel{"descriptionLabel"}, goldLabel{"goldLabel"},
        useItemNameLabel{"useItemNameLabel"};
    Field<Ref<UIItemDataIcon>> icon{"icon"}, useItemIcon{"useItemIcon"};
    Handlers<&This::OnClickUseKeepItemButton, &This::OnClickItemButton, &This::OnClickSubmit> handlers;
    CellList<UIAccessoryKeepAbilityCell> sourceAbilityCellList;
    CellList<UIAccessoryAbilityListCell> resultAbilityCellList;

    Accessory baseAccessory, mergeAccessoryInfo;
    Row<StackItem> useItemData;
    std::vector<Source> keepAbilityList;                // in the order of the taps
    std::vector<std::optional<Source>> resultAbilities; // an ability stays at its place when others are taken out
    std::function<void(const AccessoryComposition&)> submitted;
};

/// The last confirmation. Before something precious is used up the player has to tick a box.
class UIAccessoryCompositionWarningConfirmDialog : public FieldWindow {
public:
    void Setup(
        const Shared<AccessoryInventoryInfo>& material, Row<StackItem> protection, std::function<void()> onSubmit);
    void OnClickOkButton();

private:
    void OnCreate() override;

    Field<Ref<UIItemDataIcon>> accessoryIcon{"accessoryIcon"}, protectionLiquidIcon{"protectionLiquidIcon"};
    Field<Ref<UIButton>> okButton{"okButton"};
    Field<Ref<UIToggle>> checkBox{"checkBox"};
    Field<Ref<SceneObject>> warningConfirmRoot{"warningConfirmRoot"}, normalConfirmRoot{"normalConfirmRoot"};
    Handlers<&UIAccessoryCompositionWarningConfirmDialog::OnClickOkButton> handlers;
    std::function<void()> OnSubmit;
};

} // namespace yondel
