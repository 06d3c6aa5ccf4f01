#pragma once
#include "items/smithing/forge/smithing_recipes.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICampaignBand;

/// One slot of the smithy: locked, empty, or with a hero and the materials of one piece for him.
class UIEquipSmithingCharacterSelectCell : public YondelBehaviour {
public:
    /// Without a hero it is empty. The points are those after the bonus.
    void SetUpCell(
        Row<CharacterData> hero, const std::vector<stack_item_struct>& materials, std::uint32_t materialpoint);
    void Empty() { SetUpCell(nullptr, {}, 0); }
    void SetupAsLockedCell(bool locked);
    bool IsLocked() const { return isLocked; }
    const std::optional<equipment_product_queue_struct>& Product() const { return productData; }
    /// In seconds.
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

/// The slots of the next job. They are kept until the server has taken them, or the player leaves.
class UIEquipSmithingTopMenu : public FieldWindow {
public:
    using Cell = UIEquipSmithingCharacterSelectCell;
    using Products = std::vector<equipment_product_queue_struct>;

    /// With empty slots.
    void SetUp();
    /// Into the slots that are empty.
    void SetupDuplicateEquip(const std::vector<SmithingProductQueueInfo>& productInfo);
    /// None while it isn't open.
    static Products GetCurrentSmithingCellProducts();
    Cell* GetEmptyCharacterCell() const;
    UIButton* GetCreateButton() const { return createButton.Get(); }
    /// What is made up there comes into this slot.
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
    /// When materials of a slot are gone, the player is told and begins anew.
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

/// Shows the campaign that raises the smithy's level, or nothing. Its code, or 0.
std::uint32_t ShowSmithingCampaign(UICampaignBand& band);

} // namespace yondel
