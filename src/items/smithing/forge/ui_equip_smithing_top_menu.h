#pragma once
#include "items/smithing/forge/smithing_recipes.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICampaignBand;

/// One slot of the smithy: locked, empty, or with a hero and the materials for a piece of equipment.
class UIEquipSmithingCharacterSelectCell : public YondelBehaviour {
public:
    /// Without a hero the slot is empty. `materialpoint` includes the smithy's bonus.
    void SetUpCell(
        Row<CharacterData> hero, const std::vector<stack_item_struct>& materials, std::uint32_t materialpoint);
    void Empty() { SetUpCell(nullptr, {}, 0); }
    void SetupAsLockedCell(bool locked);
    bool IsLocked() const { return isLocked; }
    const std::optional<equipment_product_queue_struct>& Product() const { return productData; }
    /// The time that the smithy needs for this slot, in seconds.
    std::uint32_t GetCostTime() const;

    std::function<void(UIEquipSmithingCharacterSelectCell&)> onClickCallBack;
    std::function<void()> onCellUpdate;
    void OnClickCell() { SafeInvoke(onClickCallBack, *this); }

private:
    Field<Ref<UIItemDataIcon>> charaIcon{"charaIcon"};
    Field<Ref<SceneObject>> emptyCellObj{"emptyCellObj"}, lockedCellRoot{"lockedCellRoot"};
    Field<Ref<UILabel>> materialPointLabel{"materialPointLabel"};
    Handlers<&UIEquipSmithingCharacterSelectCell::OnClickCell> handlers;
    std::optional<equipment_product_queue_struct> productData;
    bool isLocked = false;
};

/// The slots of the next job. Their materials stay set aside until the window closes.
class UIEquipSmithingTopMenu : public FieldWindow {
public:
    using Cell = UIEquipSmithingCharacterSelectCell;
    using Products = std::vector<equipment_product_queue_struct>;

    /// Empties all slots.
    void SetUp();
    /// Puts the products into the empty slots.
    void SetupDuplicateEquip(const std::vector<SmithingProductQueueInfo>& productInfo);
    /// Empty while the window isn't open.
    static Products GetCurrentSmithingCellProducts();
    Cell* GetEmptyCharacterCell() const;
    UIButton* GetCreateButton() const { return createButton.Get(); }
    /// Opens the window in which the player fills this slot.
    void OpenCraftWindow(Cell& cell, const EquipSmithingCharacterPositionInfo& hero, std::optional<WindowIndex> from,
        std::function<void()> onSetup = {});

    void OnClickStartSmithing();
    void OnClickClose() override;

private:
    void OnAppear() override;
    void OnDisappear() override;
    Products FilledSlots() const;
    void UpdateCostTime();
    void OnClickCell(Cell& cell);
    void OpenSelectWindow(Cell& cell);
    /// False if the player no longer has the materials of all slots: then empties them and tells the player.
    bool UpdateStackItemCache();
    void OnStarted();

    Field<Template<Cell>> cellPrefab{"cellPrefab"};
    Field<Ref<UITable>> uiTable{"uiTable"};
    Field<Ref<UILabel>> timeLabel{"timeLabel"};
    Field<Ref<UIButton>> createButton{"createButton"};
    Field<Ref<UICampaignBand>> campaignBand{"campaignBand"};
    Handlers<&UIEquipSmithingTopMenu::OnClickStartSmithing> handlers;
    CellList<Cell> cellList;
    std::uint32_t campaignCode = 0;
};

/// Shows the campaign that raises the smithy's level, if any. Returns its code, or 0.
std::uint32_t ShowSmithingCampaign(UICampaignBand& band);

} // namespace yondel
