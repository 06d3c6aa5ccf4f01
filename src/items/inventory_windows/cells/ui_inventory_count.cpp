/*
 * Writes the owned number and the limit of one inventory part into a label. The part is chosen by
 * a field of the object, whose text value is turned into the enum by `ReadName`. Both numbers are
 * read once in `OnCreate`, so later changes of the inventory don't reach the label.
 */
#include "items/inventory_windows/cells/ui_inventory_count.h"

#include "boot/game_controller_event_listener.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/widgets.h"

#include "engine/enum_names.h"

namespace yondel {
namespace {

using enum UIInventoryCount::InventoryType;

// These texts are what the field value is matched against; a new enumerator needs an entry here
// and a case in `OwnedAndLimit`.
constexpr EnumName<UIInventoryCount::InventoryType> typeNames[] = {{Material, "Material"}, {Equipment, "Equipment"},
    {YondelParts, "YondelParts"}, {Accessory, "Accessory"}, {Monster, "Monster"}};

std::pair<std::size_t, std::uint32_t> OwnedAndLimit(UIInventoryCount::InventoryType type)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    switch (type) {
    case Material:
        return {inventory.MaterialItemCount(), inventory.MaterialLimit()};
    case Equipment:
        return {inventory.EquipmentCount(), inventory.EquipmentLimit()};
    case YondelParts:
        return {inventory.YondelPartsInventoryDic().size(), GameSettingsHelper::DefaultLimitYondelParts};
    case Accessory:
        return {inventory.AccessoryInventoryDic().size(), inventory.AccessoryCountLimit};
    case Monster:
        return {inventory.GetMonsters().size(), inventory.MonsterLimit()};
    }
    // Reached only by a value without a case; owned and limit are then both 0.
    return {};
}

} // namespace

bool ReadName(std::string_view name, UIInventoryCount::InventoryType& type) { return FindName(typeNames, name, type); }

void UIInventoryCount::OnCreate()
{
    const auto [owned, limit] = OwnedAndLimit(displayInventoryType);
    SetTextKey(countLabel, "DIC_CMN_FRACTION_FORMAT2", owned, limit);
}

} // namespace yondel
