/*
 * Turns one inventory entry into the plain values that a row of the standard inventory window
 * draws: numbers, buttons and the disabled state. `Of` tests the entry for one kind after another,
 * and the first match decides; yondel parts go to a function of their own, and whatever matches
 * nothing is treated as a yondel item. The synthesis mode is read from the shared `SynthesisModel`
 * at each call, so a result made before the mode changes has to be made again.
 */
#include "items/inventory_windows/cells/cell_parameter.h"

#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/anima_accessories/accessory_inventory_info.h"
#include "items/anima_accessories/anima_inventory_info.h"
#include "items/inventory/item_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/stack_item_actions.h"
#include "items/inventory_windows/synthesis_materials.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/item_data.h"
#include "protocol/enums.h"
#include "protocol/structs.h"
#include "yondel/parts/yondel_inventory_info.h"

#include <algorithm>

namespace yondel {
namespace {

bool IsSynthesizing() { return SynthesisModel::Get().IsInventorySynthesisMode; }

/// Whether the player's yondel has this facility, body or cover.
bool IsOnYondel(const ItemInventoryInfo& thing)
{
    // Without an own player nothing counts as being on the yondel, so the row stays enabled.
    auto* self = OwnPlayer();
    if (!self) return false;
    const field_self_yondel_information_struct& own = self->YondelInfo;
    if (thing.Kind() == enum_item_code_token::yondel_body) return thing.Serial == own.main_body_serial;
    // Covers are compared by item code and not by serial. A main cover code of 0 stands for the
    // required cover, so in that case the row of the required cover is the disabled one.
    if (thing.Kind() == enum_item_code_token::yondel_cover)
        return thing.ItemCode ==
               (own.main_cover_code != 0 ? own.main_cover_code : ItemInventoryModel::RequiredCoverCode);
    return std::ranges::count(self->Facilitys(), thing.Serial, &yondel_facility_struct::serial) != 0;
}

CellParameter OfYondelPart(const YondelPartsInventoryInfo& part)
{
    // An installed part is disabled but doesn't set `equipLimit`; that flag is kept for parts that
    // are still loose and can't be equipped.
    const bool isInstalled = ItemInventoryModel::YondelPartsInstalledCheck(part);
    return {.Count = 1,
        .Disabled = isInstalled,
        .IsYondelItem = true,
        .equipLimit = !isInstalled && !ItemInventoryModel::CanEquipParts(part.ItemCode),
        .isUseMergeItemButton = IsSynthesizing(),
        .isSellButton = part.Data()->sellable && !IsSynthesizing(),
        .isSellable = SynthesisMaterials::IsSpare(part)};
}

} // namespace

CellParameter CellParameter::Of(const InventoryEntry& entry, bool disabled)
{
    // Parts leave here, so the caller's `disabled` has no effect on them.
    if (const auto part = entry.As<YondelPartsInventoryInfo>()) return OfYondelPart(*part);

    const IYondelItemData data = entry.Data();
    CellParameter cell{
        .Count = entry.Count(), .Disabled = disabled, .isSellButton = data.Sellable, .isSellable = !IsSynthesizing()};
    if (const auto item = data.As<StackItem>()) {
        cell.isUseButton = StackItemActions::IsUsable(*item);
        cell.isUseMergeItemButton = StackItemActions::IsMergeable(*item);
        // Replaces the caller's `disabled` instead of adding to it. The check for the first
        // material applies only outside the synthesis mode.
        if (IsSynthesizing())
            cell.Disabled = !SynthesisMaterials::CanPick(data.Code, item->groupId, data.Rarity);
        else if (SynthesisModel::Get().IsFirstMaterialCellSelecting)
            cell.Disabled = !SynthesisMaterials::CanBeFirst(*item);
    } else if (const auto equipment = data.As<ItemData>()) {
        cell.isUseMergeItemButton = StackedItemConvertTableHelper::IsConvertableItem(equipment->groupId);
        if (IsSynthesizing()) cell.Disabled = !SynthesisMaterials::CanPick(data.Code, equipment->groupId, data.Rarity);
    } else if (entry.As<AccessoryInventoryInfo>()) {
        cell.Level = entry.Level();
        cell.isUseMergeItemButton = true;
        cell.isSellButton = false; // accessories are sold in their detail window
        if (IsSynthesizing())
            cell.Disabled = SynthesisMaterials::IsPicked(data.Code) || !SynthesisMaterials::IsWithinLimit(data.Rarity);
    } else if (entry.As<AnimaInventoryInfo>()) {
        cell.isUseMergeItemButton = ItemConvertTableHelper::CanConvertedItemCode(entry.Code());
        cell.Disabled = disabled || IsSynthesizing();
    } else {
        // Assigns the whole cell anew, which drops the count, the sell button and the caller's
        // `disabled` set above. The count comes back only for entries that carry one of their own.
        cell = {.Disabled = IsOnYondel(*entry), .IsYondelItem = true};
        if (const auto facility = entry.As<OtherItemInventoryInfo>()) cell.Count = facility->Count;
    }
    return cell;
}

} // namespace yondel
