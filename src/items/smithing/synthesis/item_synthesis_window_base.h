#pragma once
#include "items/inventory_windows/inventory_tabs.h"
#include "items/spending/material_picks.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CountPicker;

/// One material of a synthesis and how many of it are used.
class UIItemSynthesisMaterialCell : public YondelBehaviour {
public:
    /// Without `onTouch` it is covered.
    void Show(const MaterialPicks::Pick& pick, std::uint32_t limit, std::function<void()> onTouch,
        std::function<void(std::uint32_t)> onUseCount);
    void TouchIcon() { SafeInvoke(OnTouchIcon); }

private:
    Field<Ref<SceneObject>> baseIcon{"baseIcon"}, countsRoot{"countsRoot"}, disableMask{"disableMask"};
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> possessionNumLabel{"possessionNumLabel"};
    Field<Ref<CountPicker>> useCount{"useCount"};
    Handlers<&UIItemSynthesisMaterialCell::TouchIcon> handlers;
    std::function<void()> OnTouchIcon;
};

/// A window with cells for counted materials. It keeps them while it is closed for the player to pick another one in
/// the inventory.
class SynthesisMaterialsWindow : public FieldWindow {
public:
    /// Without materials and recipe.
    virtual void ClearAll() = 0;

protected:
    /// All that the window shows, after any change.
    virtual void Draw() = 0;
    virtual void OnTouchMaterialIcon(std::size_t cell) = 0;
    /// The cells, and how many units they hold of how many.
    void DrawMaterials(std::size_t editableCells = SIZE_MAX);

    MaterialPicks picks;

private:
    Field<Ref<UITable>> materialTable{"materialTable"};
    Field<Template<UIItemSynthesisMaterialCell>> materialCellPrefab{"materialCellPrefab"};
    Field<Ref<UILabel>> currentMaterialNumLabel{"currentMaterialNumLabel"},
        requireMaterialNumLabel{"requireMaterialNumLabel"};
    CellList<UIItemSynthesisMaterialCell> materialCells;
};

/// What the syntheses of items and of anima share, which is all but their recipes and requests.
class ItemSynthesisWindowBase : public SynthesisMaterialsWindow {
public:
    void ClearAll() override;
    /// Back to the inventory, or else to the window from which the player came.
    void ClearClose(bool forceCloseInventory);
    void OnClickClose() override { ClearClose(false); }
    virtual void OnClickConfirmButton() = 0;

protected:
    using Tab = InventoryTabs::InventoryTabType;
    void OnCreate() override { ClearAll(); }
    void OnAppear() override;
    void OnDisappear() override;
    void Draw() override;

    /// What the inventory narrows its items down to while the player picks one.
    virtual std::uint64_t PickingGroup() const = 0;
    virtual bool IsMaterial(std::uint64_t itemCode) const = 0;
    virtual Tab HomeTab() const = 0;
    /// Of the inventory, while there is no material yet; none for all.
    virtual InventoryTabs::TabTypes TabsOfFirstMaterial() const { return {}; }

    /// Whether this is the further material that the player went for, which is then in its cell.
    bool TakePicked(std::uint64_t itemCode);
    void RememberOpener(std::optional<WindowIndex> prevWindow);
    /// False, and the player is told, when he hasn't them any more.
    static bool EnsureMaterials(const MaterialPicks::Items& materials);

    std::size_t selectingCostCell = 0;

private:
    void OnTouchMaterialIcon(std::size_t cell) override;
    void PickInInventory(std::size_t cell);

    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Field<std::uint32_t> cellCount{"cellCount", 4};
    Handlers<&ItemSynthesisWindowBase::OnClickConfirmButton> handlers;
    std::optional<Tab> prevInventoryTabTypeCache;
    std::optional<std::optional<WindowIndex>> opener; // known from the first opening on, until the synthesis ends
    bool isPicking = false, awaitsPick = false;
};

} // namespace yondel
