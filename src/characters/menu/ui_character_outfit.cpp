/*
 * Lists the costumes of one character, tries the chosen one on the model and asks the server to
 * equip it after a confirmation. Refresh builds the premium cells first and the rarity looks after
 * them. A click on a cell comes back through OnChangedCostume, which remembers the code and calls
 * the dress callback. OnClickConfirmWear then takes that code into the Wear routine, and a
 * successful change rebuilds the list.
 */
#include "characters/menu/ui_character_outfit.h"

#include "boot/common_dialog_template.h"
#include "characters/character_display.h"
#include "characters/character_inventory_info.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "player/user_info_model.h"
#include "protocol/items.h"
#include "shop/ui_premium_costume_cell.h"
#include "ui/dialog/notices.h"
#include "ui/layout/cell_list.h"
#include "ui/widgets.h"

#include "engine/ui/into_sight.h"

namespace yondel {

void UICharacterOutfit::SetUp(const Character& charaInfo, Dress onChangeCharacterModelView)
{
    isDressingRoom = false;
    if (onChangeCharacterModelView) dress = std::move(onChangeCharacterModelView);
    // The list is rebuilt only for a different character. OnDisappear clears the stored one, so
    // showing the same hero again also rebuilds it.
    if (std::exchange(character, charaInfo) != charaInfo) Refresh();
}

void UICharacterOutfit::Refresh()
{
    UIUtility::ClearTableContents(cells, nullptr);
    // Drops the earlier choice and disables the confirm button, so a costume picked from the old
    // list can't be confirmed with the new one.
    DeselectAllCostume();
    if (!character) return;
    const std::uint64_t worn = character->CostumeCode();
    for (const auto& costume : CostumeTableHelper::GetDataListFromBaseCode(character->BaseCharacterCode())) {
        UIPremiumCostumeCell& cell = premiumCellTemplate.Make(&costumeTable->transform);
        cells.emplace_back(&cell);
        cell.Setup(*this, *costume);
        cell.SetIsEquiped(worn == costume->code);
    }
    AddRarityForms(worn);
    CellList<CostumeCell>::ShowFromStart(*costumeTable);
}

void UICharacterOutfit::AddRarityForms(std::uint64_t worn)
{
    constexpr std::uint32_t highestRarity = 7;
    const CharacterData& data = OrEmpty(character->Data());
    const auto gender = static_cast<std::uint32_t>(character->Avatar(enum_avatar_index::gender));
    Row<CharacterData> form;
    // Finds the lowest rarity that has a form: if 1 and 2 have none but 3 does, the list starts at
    // 3. If no rarity up to 7 has one, no cells are added.
    for (std::uint32_t rarity = 1; !form && rarity <= highestRarity; ++rarity)
        form = CharacterTableHelper::GetBaseCharacterDataByRarity(data.baseCharacterCode, rarity, gender);
    // The count limits the chain to 7 cells, so the loop ends even if the forms led back to each
    // other.
    for (std::uint32_t count = 0; form && count < highestRarity; ++count, form = NextFormOf(*form, gender)) {
        RarityCostumeCell& cell = rarityCellTemplate.Make(&costumeTable->transform);
        cells.emplace_back(&cell);
        cell.Setup(*character, *form, *this);
        // A worn code of 0 means that no costume is set, so the look of the hero's own rarity
        // counts as equipped. A hero of rarity 5 then gets the frame on form 5.
        cell.SetIsEquiped(worn != 0 ? worn == form->code : form->rarity == data.rarity);
    }
}

void UICharacterOutfit::CloseClear()
{
    object.SetActive(false);
    character = nullptr;
    // With no character set, this only empties the list and resets the choice.
    Refresh();
}

void UICharacterOutfit::OnDisappear()
{
    character = nullptr;
    SafeInvoke(OnDeactivatedOutfitWindow);
}

void UICharacterOutfit::DeselectAllCostume()
{
    for (const auto& cell : cells) cell->SetIsSelected(false);
    costumeCodeForChange = 0;
    UIUtility::EnableButton(confirmWearButton, false);
}

void UICharacterOutfit::OnChangedCostume(CostumeCell& selectedCell)
{
    DeselectAllCostume();
    selectedCell.SetIsSelected(true);
    UIUtility::EnableButton(confirmWearButton, selectedCell.IsPossenssion() && !selectedCell.IsEquiped());
    // Has to come after DeselectAllCostume, which would set the remembered code back to 0.
    OnChangedCostume(selectedCell.CostumeCode());
}

void UICharacterOutfit::OnChangedCostume(std::uint64_t costumeCode)
{
    costumeCodeForChange = costumeCode;
    isDressingRoom = true;
    if (character) SafeInvoke(dress, character, costumeCode);
}

void UICharacterOutfit::SelectPremiumCostumeCell(std::uint64_t itemCode)
{
    for (const auto& cell : cells) {
        // Rarity cells are searched too. The first match is treated like a click, and an unknown
        // code does nothing.
        if (cell->CostumeCode() != itemCode) continue;
        BringIntoSight(cell->object);
        return cell->OnClickSelected();
    }
}

std::string UICharacterOutfit::GetConfirmWearText(std::uint32_t serial)
{
    const UserInfoModel& user = UserInfoModel::Get();
    const bool isAvatar = serial == user.FieldDisplayCharacterSerial,
               isServant = serial == user.FieldDisplayServantSerial;
    const std::string question = TextOf("DIC_COSTUME_CONFIRM_WEAR_BUTTON_CLICK");
    if (!isAvatar && !isServant) return question;
    return question + "\n" +
           TextOf(!isServant  ? "DIC_CHARACTER_CHANGE_TOGETHER_FIELD_AVATAR"
                  : !isAvatar ? "DIC_CHARACTER_CHANGE_TOGETHER_SERVANT"
                              : "DIC_CHARACTER_CHANGE_TOGETHER_SERVANT_AND_FIELD_AVATAR");
}

void UICharacterOutfit::OnClickConfirmWear()
{
    if (!character) return;
    CommonDialogManager::Open_OkCancel(GetConfirmWearText(character->Serial),
        WhileAlive(WhileHearing(),
            [this, wearer = character, costume = costumeCodeForChange] { StartRoutine(Wear(wearer, costume)); }));
}

Routine UICharacterOutfit::Wear(Character wearer, std::uint64_t costume)
{
    const auto change =
        co_await AwaitedChange::Send<A2C_response_costume_equip>(C2A_request_costume_equip{wearer->Serial, costume},
            [wearer, before = wearer->CostumeCode()] { return wearer->CostumeCode() != before; });
    // Without a reply there is no result to explain, so the routine ends without a notice.
    if (change.reply && !change.Succeeded()) CommonDialogTemplate::TellRefusal(change.reply->result);
    if (!change.Succeeded()) co_return;
    // The servant in the field has to change, too.
    if (wearer->IsSelectedFieldServant()) UserInfoModel::Get().SendReuqestChangeFieldServant(wearer->Serial);
    Refresh();
}

} // namespace yondel
