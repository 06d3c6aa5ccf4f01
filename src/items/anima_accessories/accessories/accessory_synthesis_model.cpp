/*
 * Holds the materials picked for an accessory synthesis and sends the request. The first material
 * fixes the group, from which the recipe, the number of places and the possible results are looked
 * up. The inventory window is opened for one place, and the material added next goes there if it
 * can. Each change of the inventory checks the materials again, and taking out the last one ends
 * the synthesis mode.
 */
#include "items/anima_accessories/accessories/accessory_synthesis_model.h"

#include "boot/common_dialog_template.h"
#include "items/anima_accessories/accessories/accessory_rules.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Synthesis = AccessorySynthesisModel;

void Synthesis::Listen()
{
    Hear<&Synthesis::UpdateMaterials>(ItemInventoryModel::Get().OnUpdateAccessoryInventoryInfo);
    Hear<&Synthesis::UpdateMaterials>(ItemInventoryModel::Get().OnDeleteAccessoryInventoryInfo);
    Hear<A2C_response_accessory_recycle>([this](const auto& reply) {
        // Ended before the result is looked at, so that a refusal doesn't leave the request
        // pending.
        pending.End();
        if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
        OnRcvAccessorySynthesis(reply.accessory);
    });
}

const AccessoryRecyleData& Synthesis::RecycleData() const
{
    // Outside synthesis mode this gives an empty record instead of null, so callers can read its
    // fields without a check.
    return OrEmpty(IsSynthesisMode ? AccessoryRecycleTableHelper::GetRecycleData(SrcGroupID) : nullptr);
}

std::vector<Row<AccessoryEquipmentData>> Synthesis::DestAccessories() const
{
    // Without a recipe destGroupID is just a default, which could match equipment rows that hold
    // the same default.
    if (RecycleData().srcCount == 0) return {};
    return All(AccessoryEquipmentTableHelper::Table(),
        Is(&AccessoryEquipmentData::recycleDestGroupID, RecycleData().destGroupID));
}

AccessoryInfos Synthesis::Chosen() const
{
    AccessoryInfos chosen = Materials;
    std::erase(chosen, nullptr);
    return chosen;
}

void Synthesis::AddMaterial(const Shared<AccessoryInventoryInfo>& material)
{
    if (!material || !AccessoryHelper::IsSpare(material)) return;
    const std::uint32_t group = OrEmpty(material->Data()).recycleSrcGroupID;
    if (!IsSynthesisMode) {
        // Mode and group have to be set before DestAccessories is called, because RecycleData
        // reads both. If the group leads to no result, Reset takes them back.
        IsSynthesisMode = true;
        SrcGroupID = group;
        if (DestAccessories().empty()) return Reset();
        Materials.resize(RecycleData().srcCount);
    }
    // Falls back to the first empty place when the remembered one is filled or out of range. With
    // places {A, none, none} and CellIndex 0 it becomes 1. If all are filled it equals
    // Materials.size(), which the next check rejects.
    if (CellIndex >= Materials.size() || Materials[CellIndex])
        CellIndex = static_cast<std::size_t>(std::ranges::find(Materials, nullptr) - Materials.begin());
    if (group == SrcGroupID && CellIndex < Materials.size() &&
        std::ranges::count(SlotIdsOf(Chosen()), material->Serial) == 0)
        Materials[CellIndex] = material;
    Refresh();
}

void Synthesis::RemoveMaterial(std::size_t place)
{
    Materials.at(place) = nullptr;
    UpdateMaterials();
}

void Synthesis::UpdateMaterials()
{
    if (!IsSynthesisMode) return;
    // Compares objects, not serials: a material also drops out when the inventory now holds
    // another object for it. Becoming a favorite removes it too.
    for (auto& material : Materials)
        if (material && (AccessoryHelper::Current(*material) != material || material->favorite)) material = nullptr;
    // Resets before the refresh, so that listeners draw the cleared state.
    if (Chosen().empty()) Reset();
    Refresh();
}

void Synthesis::Reset()
{
    IsSynthesisMode = false;
    SrcGroupID = 0;
    Materials.clear();
    CellIndex = 0;
}

void Synthesis::OpenInventoryWindow(std::size_t place)
{
    using enum InventoryTabs::InventoryTabType;
    // Remembered for AddMaterial, which runs later, after the player has picked something in the
    // inventory.
    CellIndex = place;
    WindowManager::Close(WindowIndex::AccessorySynthesisWindow);
    const auto tabs = IsSynthesisMode ? GetInventoryTabs()
                                      : InventoryTabs::TabTypes{
                                            Accessory, InventoryTabs::InventoryTabType::Materials, Evolution, Rune};
    WindowManager::CreateAndOpen<UIInventoryWindowBase>(WindowIndex::AdvancedInventoryWindow, [tabs](auto& inventory) {
        inventory.ShowInventoryByTab(Accessory);
        inventory.ShowOnlySpecifiedTab(tabs);
    });
}

void Synthesis::UpdateInventoryTabs(UIInventoryWindowBase& window) const
{
    if (IsSynthesisMode) return window.ShowOnlySpecifiedTab(GetInventoryTabs());
    window.ShowAllTabs(InventoryTabs::CategoryOf(window.CurrentTabType()));
}

bool Synthesis::HasCostItem() const
{
    return ItemInventoryModel::Get().GetPossessionCount(RecycleData().costCode) >= RecycleData().costCount;
}

void Synthesis::SendRequestAccessoryRecycle(const AccessoryInfos& shown)
{
    // The caller passes what it displayed. If a material has dropped out or been swapped since
    // then, the lists differ and nothing is sent.
    if (shown != Chosen() || !HasCostItem()) return Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
    pending.TradeOrTell(C2A_request_accessory_recycle{SlotIdsOf(shown)});
}

} // namespace yondel
