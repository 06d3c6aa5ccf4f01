/*
 * Carries out the player's choices for selected characters: releasing monsters and registering
 * favourite heroes. A request checks the selection, asks the player through dialogs, and only then
 * sends the serials or base codes. The handlers for the replies store the lists or show the
 * result. Dialog callbacks run later, so they own copies of the numbers instead of referring to
 * the caller's list.
 */
#include "items/inventory/character_selections.h"

#include "boot/common_dialog_template.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/string_table_helper.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {
namespace {

// `number` may be a pointer to a member, which std::invoke reads from each character. The cast
// keeps the lower 32 bits, so a base code of 0x1'0000'0007 becomes 7.
template <class Number> std::vector<std::uint32_t> NumbersOf(const CharacterInfos& characters, Number number)
{
    std::vector<std::uint32_t> numbers;
    for (const auto& character : characters)
        numbers.push_back(static_cast<std::uint32_t>(std::invoke(number, *character)));
    return numbers;
}

} // namespace

void CharacterSelections::RequestDischarge(const CharacterInfos& monsters, const Tracked& asker)
{
    const auto isMonster = [](const auto& character) { return character->IsMonster(); };
    const auto isValuable = [](const auto& character) { return ItemInventoryModel::IsWarnDeleting(*character); };
    // all_of is true for an empty list, so emptiness needs its own check.
    if (monsters.empty() || !std::ranges::all_of(monsters, isMonster)) return;
    const auto discharge = [serials = NumbersOf(monsters, &CharacterInventoryInfo::Serial)] {
        // The release is visible in the inventory itself once none of the serials can be found any
        // more.
        const auto areGone = [=] {
            return std::ranges::none_of(serials,
                [](std::uint32_t serial) { return bool(ItemInventoryModel::Get().GetCharacterFromSerial(serial)); });
        };
        SendAndWait<A2C_response_discharge>(C2A_request_discharge{serials}, areGone,
            [=] { ItemInventoryModel::Get().OnRecvResponceDischarge({.serial = serials}); });
    };
    // Whether to warn is decided now, from the characters as selected, because the list may be
    // gone when the player answers.
    const auto warnOrDischarge = [&asker, discharge, isWarned = std::ranges::any_of(monsters, isValuable)] {
        if (!isWarned) return discharge();
        Ask("DIC_DISCHARGE_DIALOG_CONFIRM_WARNING", {.yes = discharge, .asker = &asker});
    };
    Ask("DIC_DISCHARGE_DIALOG_CONFIRM", {.yes = warnOrDischarge, .asker = &asker});
}

void CharacterSelections::OnRecvResponceDischarge(const A2C_response_discharge& reply)
{
    const bool success = reply.result == enum_result_state::success;
    // Listeners are told only when this dialog closes, so the serials are copied out of the reply.
    CommonDialogManager::Open_Ok(
        StringTableHelper::Get(success ? "DIC_DISCHARGE_RESULT_OK" : "DIC_DISCHARGE_RESULT_NG"),
        [success, serials = reply.serial] {
            ItemInventoryModel::Get().OnRecvResponceDischargeCustmer(success, serials);
        });
    // The facility editor is told at once, without waiting for the dialog, and only if its window
    // exists.
    if (auto* editor = WindowManager::GetWindow<UIYondelFacilityEdit>(WindowIndex::YondelFacilityEdit))
        editor->CheckIsBeastDeleted(reply.serial);
}

void CharacterSelections::SendRequestGetHeroTapFavorite() { Sender().Send(C2A_request_get_herotap_favorite{}); }
void CharacterSelections::SendRequestGetHeroTapAvailable() { Sender().Send(C2A_request_get_herotap_available{}); }

void CharacterSelections::OnRecvGetHeroTapFavorite(const A2C_response_get_herotap_favorite& reply)
{
    // Even an empty list gives the optional a value, which marks the favourites as received.
    HeroTapFavoriteBasecodes = reply.basecodes;
}

void CharacterSelections::OnRecvGetHeroTapAvailable(const A2C_response_get_herotap_available& reply)
{
    HeroTapAvailableFavoriteBasecodes = reply.favorite_basecodes;
    HeroTapAvailableBasecodes = reply.random_basecodes;
}

void CharacterSelections::RequestHeroTapRegistFavorite(const CharacterInfos& heroes, const Tracked& asker)
{
    // An empty selection passes this check, so confirming it asks the server to register no
    // favourites.
    if (std::ranges::any_of(heroes, [](const auto& character) { return character->IsMonster(); }))
        return Tell("DIC_MAIL_TEXT_SEND_RESULT_FAILED");
    const auto send = [this, codes = NumbersOf(heroes, &CharacterInventoryInfo::BaseCharacterCode)] {
        // Kept until the reply, whose handler takes the new favourites from here.
        registering = codes;
        SendAndWait<A2C_response_herotap_regist_favorite>(C2A_request_herotap_regist_favorite{codes}, AnyUpdate);
    };
    Ask("DIC_CHARACTER_HERO_TAP_FAVORITE_CONFIRMATION_DIALOG", {.yes = send, .asker = &asker});
}

void CharacterSelections::OnRecvHeroTapRegistFavorite(const A2C_response_herotap_regist_favorite& reply)
{
    // A refusal leaves the previous favourites in place.
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    HeroTapFavoriteBasecodes = registering;
    Tell("DIC_CHARACTER_HERO_TAP_FAVORITE_FINISH_DIALOG");
}

} // namespace yondel
