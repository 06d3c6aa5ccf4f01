/*
 * Lets the player give a slot the look of other equipment. Setup() stores the character and
 * library, and the current tab then runs Load(), which finds the look in effect, reduces the
 * library to one entry per model and fills the cells. A tap on a cell changes only the selection
 * and the previewed model. Confirming sends the whole avatar list, and a successful reply makes
 * the selection the look in effect. Comparisons are between table rows, so the look in effect must
 * be the very row that is listed.
 */
#include "items/equipment/lists/ui_display_equipment_list.h"

#include "boot/common_dialog_template.h"
#include "characters/menu/character_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "protocol/quests.h"
#include "ui/widgets.h"

#include <set>

namespace yondel {
namespace {

using Library = UIDisplayEquipmentList::Library;
constexpr std::uint8_t mainSlot = 0, subSlot = 1;

/// Of items with the same model only the first is listed.
Library LooksOf(const Library& library, std::uint8_t equipSlot)
{
    Library looks;
    std::set<std::uint32_t> models;
    for (const CharacterLibraryData& entry : library) {
        // The slot is tested before the model is inserted, so an item of the other slot can't use
        // up a model number. The status plays no part: an unknown entry can be the one that
        // represents its model.
        const auto item = entry.Data.As<ItemData>();
        if (item && item->equipSlot == equipSlot && models.insert(item->modelId).second) looks.push_back(entry);
    }
    return looks;
}

enum_avatar_index::type AvatarIndexOf(std::uint8_t equipSlot)
{
    // Slots other than the main one map to slot2.
    return equipSlot == mainSlot ? enum_avatar_index::slot1 : enum_avatar_index::slot2;
}

void ShowRealAppearance()
{
    if (auto* window = CharacterWindow::Active()) window->RefreshDisplayingCharacterModel(true);
}

} // namespace

// Needs an entry whose data is an item, as LooksOf() ensures, because the item is dereferenced
// below. An unknown look gets no callback, so tapping it selects nothing.
void UIDisplayEquipmentCell::Setup(const CharacterLibraryData& equipment, std::function<void(Row<ItemData>)> onClick)
{
    const bool isKnown = equipment.Status != LibraryDataStatus::Unknown;
    item = equipment.Data.As<ItemData>();
    onClickCell = isKnown ? std::move(onClick) : nullptr;
    UIUtility::SetActive(disableMask, !isKnown);
    itemDataIcon->Show(item);
    itemDataIcon->ShowEquipmentNotSynthesizableIcon(!item->Synthesizable());
}

void UIDisplayEquipmentCell::SetCellStatus(Row<ItemData> equippedEquipment, Row<ItemData> previewSelectedEquipment)
{
    itemDataIcon->ShowEquipmentIcon(item == equippedEquipment);
    itemDataIcon->ShowManuallySelectFrame(item == previewSelectedEquipment);
}

bool UIDisplayEquipmentList::OffersChoice(const Library& library)
{
    // Unknown looks count too, so a choice may be offered where the second look is still masked.
    return LooksOf(library, mainSlot).size() > 1 || LooksOf(library, subSlot).size() > 1;
}

void UIDisplayEquipmentList::OnCreate()
{
    UIUtility::SetActive(costumeWarningLabel, false);
    slotTabs.Connect(*this, {toggleMain, toggleSub}, [this](std::uint8_t slot) { Load(slot); });
}

void UIDisplayEquipmentList::OnAppear() { Hear<&UIDisplayEquipmentList::OnResponseUpdateAvatar>(); }
void UIDisplayEquipmentList::OnDisappear() { ShowRealAppearance(); }

void UIDisplayEquipmentList::Setup(const Shared<CharacterInventoryInfo>& character, Library library)
{
    characterInventoryInfo = character;
    equipments = std::move(library);
    // Before the view listens for replies the data is only stored. Selecting the current tab again
    // reloads it with the new data.
    if (IsHearing()) slotTabs.Select(slotTabs.Current());
}

void UIDisplayEquipmentList::Load(std::uint8_t equipSlot)
{
    if (!characterInventoryInfo) return;
    // Drops a preview left over from the other tab or from earlier data.
    ShowRealAppearance();
    equippedEquipment = LookInEffect(equipSlot);
    // Without a valid look in effect there is nothing to compare with, so the list stays empty.
    Library looks = equippedEquipment ? LooksOf(equipments, equipSlot) : Library();
    for (CharacterLibraryData& look : looks) {
        const auto item = look.Data.As<ItemData>();
        // Replaces the look in effect by the listed item with the same model. If the sword is in
        // effect but the plain sword with its model came first in the library, the plain sword
        // takes its place; otherwise no cell would be marked as equipped. It is opened too, since
        // the character already shows that model.
        if (item == equippedEquipment || item->modelId != equippedEquipment->modelId) continue;
        equippedEquipment = item;
        look.Status = LibraryDataStatus::Open;
    }
    previewSelectedEquipment = equippedEquipment;
    cells.Fill(grid, cellTemplate, looks, [this](UIDisplayEquipmentCell& cell, const CharacterLibraryData& look) {
        cell.Setup(look, [this](Row<ItemData> item) { OnClickCell(item); });
        cell.SetCellStatus(equippedEquipment, previewSelectedEquipment);
    });
    // Must be set before ShowSelection(), which reads it for the confirm button.
    isBlockedByCostume = IsFixedByCostume(equipSlot);
    UIUtility::SetActive(costumeWarningLabel, isBlockedByCostume);
    ShowSelection();
}

Row<ItemData> UIDisplayEquipmentList::LookInEffect(std::uint8_t equipSlot) const
{
    const CharacterInventoryInfo& character = *characterInventoryInfo;
    std::uint64_t code = character.Avatar(AvatarIndexOf(equipSlot));
    // Avatar code 0 means that no other look was chosen, so the worn item's own look applies.
    if (code == 0 && equipSlot < character.EquipmentIds.size()) code = character.EquipmentIds[equipSlot];
    const auto item = ItemTableHelper::GetItem(code);
    // An item that this character can't equip in this slot counts as no look.
    return ItemTableHelper::IsEquippableItem(item, character.BaseCharacterCode(), equipSlot) ? item : nullptr;
}

bool UIDisplayEquipmentList::IsFixedByCostume(std::uint8_t equipSlot) const
{
    const StyleFixTableData& fixed = OrEmpty(StyleFixTableHelper::GetStyleFixData(
        OrEmpty(characterInventoryInfo->Data()).personCode, characterInventoryInfo->ModelCode()));
    // Model 0 means that the costume leaves this side free.
    return (equipSlot == mainSlot ? fixed.rightModelID : fixed.leftModelID) != 0;
}

void UIDisplayEquipmentList::OnClickCell(Row<ItemData> item)
{
    // The exchange stores the new selection and returns the former one, so tapping the same cell
    // twice doesn't rebuild the model.
    const bool isAnother = std::exchange(previewSelectedEquipment, item) != item;
    ShowSelection();
    if (auto* window = CharacterWindow::Active(); window && isAnother)
        window->SetDisplayCharacterWithOverrideAvatarData(characterInventoryInfo, GetModifiedAvatarData());
}

void UIDisplayEquipmentList::ShowSelection()
{
    cells.ForEachCell(
        [this](UIDisplayEquipmentCell& cell) { cell.SetCellStatus(equippedEquipment, previewSelectedEquipment); });
    confirmButton->SetEnabled(!isBlockedByCostume && equippedEquipment != previewSelectedEquipment);
}

std::vector<std::uint64_t> UIDisplayEquipmentList::GetModifiedAvatarData() const
{
    // Starts from a copy of the current avatar, so the other slot's look is sent back unchanged.
    // Needs a selection.
    std::vector<std::uint64_t> avatar = characterInventoryInfo->CloneAvatars();
    avatar[static_cast<std::size_t>(AvatarIndexOf(previewSelectedEquipment->equipSlot))] =
        previewSelectedEquipment->code;
    return avatar;
}

void UIDisplayEquipmentList::OnClickConfirmButton()
{
    // Guards the dereference in GetModifiedAvatarData() when the slot has no look in effect.
    if (!previewSelectedEquipment) return;
    ItemInventoryModel::RequestUpdateAvatar(characterInventoryInfo->Serial, GetModifiedAvatarData());
}

void UIDisplayEquipmentList::OnResponseUpdateAvatar(const A2C_response_update_avatar& reply)
{
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    // The reply may concern a character other than the one now shown. A refusal returns earlier
    // and keeps the look in effect, so confirming stays possible.
    if (!characterInventoryInfo || reply.characterserialcode != characterInventoryInfo->Serial) return;
    equippedEquipment = previewSelectedEquipment;
    ShowSelection();
}

} // namespace yondel
