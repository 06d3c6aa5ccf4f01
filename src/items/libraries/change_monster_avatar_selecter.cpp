/*
 * Lets the player choose a monster's form or costume to change into with a staff. Setup limits the
 * library to monsters, a tap there opens the window of forms, and a tap on a form or costume leads
 * through one or two questions to the request. The staff's code travels by value through these
 * callbacks.
 */
#include "items/libraries/change_monster_avatar_selecter.h"

#include "characters/pickers/ui_character_rarity_window.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/ui_character_library_window.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using Change = C2A_request_use_super_change_staff;

void SendUseSuperChangeStaff(const Change& change)
{
    // Ownership is checked only now, because the staff may have been spent while the windows and
    // questions were open.
    if (!ItemInventoryModel::Get().HasItem(change.useitemcode))
        return Tell(
            "DIC_CHARACTER_MENU_CUSTOMER_AVATAR_NOT_HAVA_ITEM", ItemTableHelper::GetItemData(change.useitemcode).Name);
    Sender().Send(change);
    WindowManager::Close({WindowIndex::CharacterRarityWindow, WindowIndex::CharacterLibraryWindow});
}

void ChangeMonsterAvatar(std::string_view name, const Change& change)
{
    const auto send = [change] { SendUseSuperChangeStaff(change); };
    const auto onOk = [send] {
        auto* self = OwnPlayer();
        // A staff already in use needs a second confirmation. Without an own player there is
        // nothing to check, so the request goes out directly.
        if (!self || !self->IsInUseChangeStaff()) return send();
        Ask("DIC_INVENTORY_BOOST_ITEM_USE_CONFIRM_MESSAGE_ALREADY__USED", send);
    };
    Ask("DIC_CHARACTER_MENU_CUSTOMER_BEAST_CONFIRM", onOk, name);
}

void ChooseForm(const CharacterLibraryData& monster, std::uint64_t staff)
{
    WindowManager::CreateAndOpen<UICharacterRarityWindow>([=](UICharacterRarityWindow& forms) {
        forms.OnTapCharacter.SetOnly(
            forms, [staff](const CharacterData& form) { ChangeMonsterAvatar(form.name, {staff, form.code, 0}); });
        forms.OnTapCostumeCell.SetOnly(forms, [staff](std::uint64_t code) {
            const CostumeTableData& costume = OrEmpty(CostumeTableHelper::GetData(code));
            // A costume whose base character isn't found is ignored, since there would be no
            // character code to send.
            if (const auto wearer = CharacterTableHelper::GetBaseCharacterData(costume.baseCharacterCode))
                ChangeMonsterAvatar(costume.name, {staff, wearer->code, code});
        });
        forms.Setup(monster, true);
    });
}

} // namespace

void ChangeMonsterAvatarSelecter::Setup(UICharacterLibraryWindow& library, Row<StackItem> staff)
{
    // The staff's code is read at once, so the row has to be valid here. Taps on entries without
    // an opened rarity do nothing.
    library.OnTapCell.SetOnly(library, [code = staff->id](const CharacterLibraryData& entry) {
        if (entry.IsMonster() && entry.HasAnyOpenedRarity) ChooseForm(entry, code);
    });
    library.ActionOnClosed.Add(library, [](WindowBase& closed) { closed.ClearAction(); });
    library.ShowOnlyMonsters();
}

} // namespace yondel
