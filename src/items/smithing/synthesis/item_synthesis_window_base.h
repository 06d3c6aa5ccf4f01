#pragma once
#include "items/inventory_windows/inventory_tabs.h"
#include "items/spending/material_picks.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CountPicker;

/// One material of a synthesis, and how many of it are used.
class UIItemSynthesisMaterialCell : public YondelBehaviour {
public:
    /// Without `onTouch` the cell is covered and takes no taps.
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

/// A window with cells for stacked materials. It keeps the materials while it is closed, so that the player can pick
/// another one in the inventory.
class SynthesisMaterialsWindow : public FieldWindow {
public:
    /// Removes all materials and the recipe.
    virtual void ClearAll() = 0;

protected:
    /// Refreshes everything that the window shows. Called after each change.
    virtual void Draw() = 0;
    virtual void OnTouchMaterialIcon(std::size_t cell) = 0;
    /// Refreshes the material cells and the label with the chosen and needed number. Only the first `editableCells`
    /// take taps.
    void DrawMaterials(std::size_t editableCells = SIZE_MAX);

    MaterialPicks picks;

private:
    Field<Ref<UITable>> materialTable{"materialTable"};
    Field<Template<UIItemSynthesisMaterialCell>> materialCellPrefab{"materialCellPrefab"};
    Field<Ref<UILabel>> currentMaterialNumLabel{"currentMaterialNumLabel"},
        requireMaterialNumLabel{"requireMaterialNumLabel"};
    CellList<UIItemSynthesisMaterialCell> materialCells;
};

/// The common part of the synthesis windows for items and for anima, which differ in their recipes and requests.
class ItemSynthesisWindowBase : public SynthesisMaterialsWindow {
public:
    void ClearAll() override;
    /// Ends the synthesis and returns to the inventory, or to the window from which the player came.
    void ClearClose(bool forceCloseInventory);
    void OnClickClose() override { ClearClose(false); }
    virtual void OnClickConfirmButton() = 0;

protected:
    using Tab = InventoryTabs::InventoryTabType;
    void OnCreate() override { ClearAll(); }
    void OnAppear() override;
    void OnDisappear() override;
    void Draw() override;

    /// The group of items to which the inventory is limited while the player picks a material.
    virtual std::uint64_t PickingGroup() const = 0;
    virtual bool IsMaterial(std::uint64_t itemCode) const = 0;
    virtual Tab HomeTab() const = 0;
    /// The inventory tabs that are shown for the first material. Empty means all tabs.
    virtual InventoryTabs::TabTypes TabsOfFirstMaterial() const { return {}; }

    /// If the player was sent to the inventory for another material and has come back with this one, adds it and
    /// returns true.
    bool TakePicked(std::uint64_t itemCode);
    void RememberOpener(std::optional<WindowIndex> prevWindow);
    /// Whether the player still has the materials. If not, the player is told.
    static bool EnsureMaterials(const MaterialPicks::Items& materials);

    std::size_t selectingCostCell = 0;

private:
    void OnTouchMaterialIcon(std::size_t cell) override;
    void PickInInventory(std::size_t cell);

    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Field<std::uint32_t> cellCount{"cellCount", 4};
    Handlers<&ItemSynthesisWindowBase::OnClickConfirmButton> handlers;
    std::optional<Tab> prevInventoryTabTypeCache;
    // the window from which the synthesis was opened (none: the field); unset until the first opening and after the
    // synthesis
    std::optional<std::optional<WindowIndex>> opener;
    bool isPicking = false, awaitsPick = false;
};

} // namespace yondel
