#pragma once
#include "items/anima_accessories/accessories/accessory_picker_windows.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UIRequirementItemCell;

class UIAccessorySelectListCell : public YondelBehaviour {
public:
    void Setup(const Shared<AccessoryInventoryInfo>& accessory, bool isSelected, std::function<void()> onSelected);
    void OnSelectButtonClicked() { SafeInvoke(OnSelected); }

private:
    Field<Ref<UIAccessoryCommonInfo>> infoView{"infoView"};
    Field<Ref<SceneObject>> frameWidget{"frameWidget"};
    Handlers<&UIAccessorySelectListCell::OnSelectButtonClicked> handlers;
    std::function<void()> OnSelected;
};

/// Lists all accessories of the player, who chooses one for a character.
class UIAccessorySelectListWindow : public AccessoryPickerWindow {
public:
    /// `onChosen` is called once the window has closed, with the inventory slot id, or with 0 to take the worn
    /// accessory off.
    void Setup(bool isReleasable, std::function<void(std::uint32_t)> onChosen);
    void OnClickEquipButton();
    void OnReleaseButtonClicked() { Choose(0); }

private:
    using This = UIAccessorySelectListWindow;
    void OnAppear() override;
    void SetTableData() override;
    void Select(const Accessory& accessory);
    void Choose(std::uint32_t inventorySlotId);

    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIAccessorySelectListCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UIButton>> equipButton{"equipButton"}, releaseButton{"releaseButton"};
    Handlers<&This::OnClickEquipButton, &This::OnReleaseButtonClicked> handlers;
    CarouselList<UIAccessorySelectListCell, Accessory> cells;
    Accessory selected;
    std::function<void(std::uint32_t)> onSelected;
};

/// Asks whether an accessory should be taken off, and shows what that costs for its rarity. Nothing opens this window:
/// UIAccessorySelectListWindow takes accessories off without a question.
class UIAccessoryReleaseConfirmWindow : public FieldWindow {
public:
    void Setup(std::int32_t rarity, std::function<void()> onConfirmed);
    void OnConfirmButtonClicked();

private:
    Field<Ref<UIGrid>> costItemGrid{"costItemGrid"};
    Field<Template<UIRequirementItemCell>> costItemPrefab{"costItemPrefab"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Handlers<&UIAccessoryReleaseConfirmWindow::OnConfirmButtonClicked> handlers;
    CellList<UIRequirementItemCell> cells;
    std::function<void()> confirmed;
};

} // namespace yondel
