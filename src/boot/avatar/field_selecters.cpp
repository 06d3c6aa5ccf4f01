/*
 * Lets the player pick, in the character library, who stands for them in the field and which
 * monster follows them. Opening the library installs tap handlers and a rule for closed entries
 * that depend on the use. A tap on an entry finds a character that the player owns, goes through a
 * style or rarity window where needed, and ends in a confirmation. Only after that are the
 * costume, servant and avatar requests sent and the windows closed. Both uses share the rarity
 * window and the costume request, and each warns if the chosen monster already has the other role.
 */
#include "boot/avatar/field_selecters.h"

#include "battle/formations/battle_power_utility.h"
#include "characters/pickers/ui_character_rarity_window.h"
#include "characters/pickers/ui_select_character_style.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_model.h"
#include "items/libraries/ui_character_library_window.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/game_menu/ui_game_menu.h"
#include "net/messages.h"
#include "player/user_info_model.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Character = Shared<CharacterInventoryInfo>;
using FieldUse = UICharacterLibraryWindow::FieldUse;

ItemInventoryModel& Inventory() { return ItemInventoryModel::Get(); }

/// The player's best character with this base code, or null.
Character BestOf(std::uint64_t baseCode)
{
    const auto all = Inventory().GetCharactersFromBase(baseCode);
    // The smallest tuple wins, so rarity and power are negated to put high values first, and the
    // lowest serial breaks ties. A monster of rarity 4 and power 500 gives (-4, -500) and beats
    // one of rarity 3 and power 900 with (-3, -900).
    const auto rank = [](const Character& character) {
        return std::tuple(-OrEmpty(character->Data()).rarity,
            -std::int64_t{BattlePowerUtility::GetCharacterBattlePower(*character)}, character->Serial);
    };
    const auto best = std::ranges::min_element(all, {}, rank);
    // With no characters min_element returns the end, which must not be dereferenced.
    return best == all.end() ? nullptr : *best;
}

void CloseLibrary() { WindowManager::Close(WindowIndex::CharacterLibraryWindow); }

void EquipCostume(const CharacterInventoryInfo& character, std::uint64_t costume)
{
    // A costume that is already worn needs no request, so callers can pass the current one.
    if (costume == character.Avatar(enum_avatar_index::uniform)) return;
    Sender().Send(C2A_request_costume_equip{.characterserialcode = character.Serial, .costume = costume});
}

/// Monsters have rarities and costumes. Rarities above that of the player's monster can't be chosen.
void ChooseRarity(const CharacterLibraryData& entry, const Character& best, std::function<bool()> mayChoose,
    std::function<void(const Character&, std::uint64_t costume)> chosen)
{
    WindowManager::CreateAndOpen<UICharacterRarityWindow>(
        [entry, best, mayChoose = std::move(mayChoose), chosen = std::move(chosen)](UICharacterRarityWindow& rarities) {
            // The handlers outlive this call, so they hold their own copies of best and the
            // callbacks. mayChoose runs at each tap, not when the window opens, so it sees the
            // inventory of that moment.
            rarities.OnTapCharacter.SetOnly(rarities, [best, mayChoose, chosen](const CharacterData& data) {
                if (!mayChoose()) return;
                // The character passed on is always the player's best one; the tapped rarity only
                // supplies its code as the costume. With a best rarity of 4, tapping 3 picks that
                // monster in the look of rarity 3, while tapping 5 shows the notice.
                if (best && OrEmpty(best->Data()).rarity >= data.rarity) return chosen(best, data.code);
                Tell("DIC_CHARACTER_MENU_CUSTOMER_AVATAR_NOT_HAVA_CHARACTER", data.rarity, data.name);
            });
            rarities.OnTapCostumeCell.SetOnly(rarities, [best, mayChoose, chosen](std::uint64_t costume) {
                if (mayChoose() && best) chosen(best, costume);
            });
            rarities.Setup(entry, true);
        });
}

// The player's avatar in the field.

std::uint64_t MonsterItem() { return GameSettingsHelper::FieldAvatarChangeToBeastItemCode; }

void BecomeFieldAvatar(std::uint32_t serial)
{
    UserInfoModel::Get().UpdateFieldAvatartSetting(true);
    UserInfoModel::Get().SendReuqestChangeFieldAvatar(serial);
    CloseLibrary();
}

/// Adds a warning if the player is disguised, because a new avatar ends the disguise.
std::string WithWarning(std::string question)
{
    // There may be no player object in the field; then no warning is added.
    auto* self = OwnPlayer();
    const bool isDisguised = self && self->IsInUseChangeStaff();
    const char* key = "DIC_CHARACTER_MENU_CUSTOMER_USING_CHANGE_STAFF";
    return isDisguised ? StringTableHelper::Get(key) + "\n" + question : question;
}

void ConfirmHero(const CharacterInventoryInfo& hero)
{
    CommonDialogManager::Open_OkCancel(WithWarning(TextOf("DIC_CHARACTER_MENU_CUSTOMER_AVATAR_CONFIRM", hero.Name)),
        [serial = hero.Serial] { BecomeFieldAvatar(serial); });
}

void ChooseHero(const CharacterInventoryInfo& hero)
{
    // Heroes without a choice of styles go straight to the question. Otherwise the style picked in
    // the window is confirmed, which may be a different character from the one passed in.
    if (!Inventory().IsShowSelectStyleButton(hero.OriginalBaseCode())) return ConfirmHero(hero);
    UISelectCharacterStyle::Choose(hero, [](const Character& chosen) { ConfirmHero(*chosen); });
}

void ConfirmMonster(const Character& monster, std::uint64_t costume)
{
    std::string question = WithWarning(TextOf("DIC_CHARACTER_MENU_CUSTOMER_BEAST_CONFIRM", monster->Name));
    // Decided when the question is built, so what happens later matches the warning that the
    // player read.
    const bool isServant = UserInfoModel::Get().FieldDisplayServantSerial == monster->Serial;
    if (isServant) question += "\n" + TextOf("DIC_CHARACTER_CHANGE_TOGETHER_SERVANT");
    const auto onUse = [monster, costume, isServant] {
        // Compared before EquipCostume, so that the answer can't depend on what that request
        // changes.
        const bool isNewCostume = costume != monster->Avatar(enum_avatar_index::uniform);
        EquipCostume(*monster, costume);
        // The servant is this same monster, so its request is sent again after a costume change;
        // with an unchanged costume the servant is left alone.
        if (isNewCostume && isServant) UserInfoModel::Get().SendReuqestChangeFieldServant(monster->Serial);
        WindowManager::Close({WindowIndex::ConsumableItemInventory, WindowIndex::CharacterRarityWindow});
        BecomeFieldAvatar(monster->Serial);
    };
    // OK sends nothing yet. It opens the details of the item that the change needs and hands onUse
    // to that window.
    CommonDialogManager::Open_OkCancel(question, [onUse] {
        UIGameMenu::OpenStackItemInventoryDetail(Inventory().FindStackItem(MonsterItem()),
            WindowManager::GetWindow(WindowIndex::CharacterLibraryWindow), onUse);
    });
}

bool HasMonsterItem()
{
    // Serves as the mayChoose test for avatars, so a player without the item can still browse the
    // rarities and gets the notice on tapping one.
    if (Inventory().HasItem(MonsterItem())) return true;
    Tell("DIC_CHARACTER_MENU_CUSTOMER_AVATAR_NOT_HAVA_ITEM", ItemTableHelper::GetItemData(MonsterItem()).Name);
    return false;
}

void OnTapAvatarCell(const CharacterLibraryData& entry)
{
    const std::uint64_t code = entry.Code();
    if (entry.IsMonster()) {
        const Character best = BestOf(code);
        // The best monster itself must be selectable; a weaker one that is selectable doesn't
        // help. If a condition fails, the tap does nothing.
        if (entry.HasAnyOpenedRarity && best && OrEmpty(best->Data()).selectableAvatar)
            ChooseRarity(entry, best, &HasMonsterItem, &ConfirmMonster);
        return;
    }
    if (!entry.IsHero()) return;
    Character hero = Inventory().GetCharacterFromBase(code);
    const auto styles = Inventory().FindCharactersByOriginalBaseCode(code);
    // A player may own only other styles of a hero and not the original. The first owned style
    // then stands in, so that the tap still leads on to the choice.
    if (!hero && Inventory().HaveNotOriginalCharacter(code) && !styles.empty()) hero = styles.front();
    if (hero) ChooseHero(*hero);
}

void UseDefaultAvatar()
{
    CommonDialogManager::Open_OkCancel(TextOf("DIC_CHARACTER_MENU_CUSTOMER_AVATAR_OFF"), [] {
        // Turns off the setting that BecomeFieldAvatar turns on, before the avatar is updated to
        // the default one.
        UserInfoModel::Get().UpdateFieldAvatartSetting(false);
        UserInfoModel::Get().UpdateSelfDefaultFieldAvatar();
        CloseLibrary();
    });
}

// The monster that follows the player.

void ConfirmServant(const Character& monster, std::uint64_t costume)
{
    std::string question = TextOf("DIC_CHARACTER_SERVANT_CONFIRM", OrEmpty(monster->Data()).name);
    if (UserInfoModel::Get().FieldDisplayCharacterSerial == monster->Serial)
        question += "\n" + TextOf("DIC_CHARACTER_CHANGE_TOGETHER_FIELD_AVATAR");
    CommonDialogManager::Open_YesNo(question, [monster, costume] {
        // The costume request goes out before the servant request, the same order as in
        // ConfirmMonster.
        EquipCostume(*monster, costume);
        UserInfoModel::Get().SendReuqestChangeFieldServant(monster->Serial);
        WindowManager::Close(WindowIndex::CharacterRarityWindow);
        CloseLibrary();
    });
}

void OnTapServantCell(const CharacterLibraryData& entry)
{
    // Servants need no item, so mayChoose is always true here. Without an owned monster there is
    // nothing to choose from, and a notice with its base name appears instead of the rarity
    // window.
    if (const Character best = BestOf(entry.Code()))
        return ChooseRarity(entry, best, [] { return true; }, &ConfirmServant);
    Tell("DIC_CHARACTER_MENU_CUSTOMER_AVATAR_NOT_HAVA_ITEM",
        OrEmpty(CharacterTableHelper::GetBaseCharacterData(entry.Code())).name);
}

void UseNoServant()
{
    UserInfoModel& player = UserInfoModel::Get();
    // Serial 0 means no servant. If there is none already, the library just closes without a
    // request.
    if (player.FieldDisplayServantSerial != 0) player.SendReuqestChangeFieldServant(0);
    CloseLibrary();
}

void OpenLibrary(FieldUse use, void (*onTapCell)(const CharacterLibraryData&))
{
    WindowManager::CreateAndOpen<UICharacterLibraryWindow>([use, onTapCell](UICharacterLibraryWindow& library) {
        library.OnTapCell.SetOnly(library, onTapCell);
        library.OnTapDefaultDeckLeader.SetOnly(library, &UseDefaultAvatar);
        library.OnTapNonUseServant.SetOnly(library, &UseNoServant);
        library.isClosed = [use](const CharacterLibraryData& entry) {
            const std::uint64_t code = entry.Code();
            const bool isServant = use == FieldUse::Servant;
            // For avatars, entries that aren't monsters are never closed, even if the player lacks
            // them; OnTapAvatarCell sorts that out. For servants, every entry must pass both tests
            // below: selectable as a servant and owned.
            if (!isServant && !entry.IsMonster()) return false;
            const bool mayBe =
                isServant ? CharacterTableHelper::CanSelectServant(code) : CharacterTableHelper::CanSelectAvatar(code);
            return !mayBe || !Inventory().HasCharacterByBaseCode(code);
        };
        library.ActionOnClose.SetOnly(library, [](WindowBase& closed) { closed.ClearAction(); });
        library.ShowFieldUse(use);
        if (use == FieldUse::Avatar)
            library.ToggleToHeroTab();
        else
            library.ToggleToBeastTab();
    });
}

} // namespace

void FieldAvatarSelecter::Open() { OpenLibrary(FieldUse::Avatar, &OnTapAvatarCell); }
void FieldServantSelecter::Open() { OpenLibrary(FieldUse::Servant, &OnTapServantCell); }

} // namespace yondel
