/*
 * Shows tips after a defeat and takes the player to the menu that a tip recommends. SetUp chooses
 * between the general pages and a page made for the battle just lost, and Open fills the general
 * pages with one cell per tip. A tap on a cell opens the matching menu through Follow and then
 * raises an event, by which the window closes itself. The page for a particular battle is loaded
 * in the background and hides the field menu's button until Close brings it back.
 */
#include "battle/results/ui_information_from_battle_defeat.h"

#include "battle/battle_manager.h"
#include "characters/menu/character_window.h"
#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/objects/field_manager.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/game_menu/ui_game_menu.h"
#include "resources/window_index.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_base.h"
#include "ui/window/window_manager.h"

#include "engine/object_template.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {

namespace {

// The order is tied to the data: the value is also the cell's index, from which the texts and the
// picture are found. `equipment` is 5, so it uses the texts ending in 6 and, with the default
// originId of 45, picture 50. Moving an entry would pair texts with the wrong menu.
enum Advice { levelUp, evolution, facilities, exterior, shop, equipment, tactics, friends };

// The tab is chosen by a member pointer, so that one function serves three tips. The callback gets
// only a WindowBase, and a window of another type is left as it is.
void OpenCharacterMenu(void (CharacterWindow::*toggleTo)(bool))
{
    if (UIFieldMenu* menu = UIFieldMenu::Current()) menu->InitializeGameMenu();
    WindowManager::ShowCharacterWindow([toggleTo](WindowBase& window) {
        if (auto* characters = dynamic_cast<CharacterWindow*>(&window)) (characters->*toggleTo)(false);
    });
}

// `tactics` has no case, as it leads nowhere; SetUp switches off that cell's collider to match.
// The last group only opens the game menu, from which the player goes on alone.
void Follow(int advice)
{
    UIFieldMenu* menu = UIFieldMenu::Current();
    switch (advice) {
    case levelUp:
        return OpenCharacterMenu(&CharacterWindow::ToggleToLevelUpTab);
    case evolution:
        return OpenCharacterMenu(&CharacterWindow::ToggleToCharacterEvolutionTab);
    case equipment:
        return OpenCharacterMenu(&CharacterWindow::ToggleToEquipmentInfoTab);
    case exterior:
        if (FieldManager::HasYondel()) UIGameMenu::Show(&UIGameMenu::OpenExterior);
        return;
    case facilities:
    case shop:
    case friends:
        if (menu) menu->OnClickGameMenu();
    }
}

} // namespace

void UIInformationFromBattleDefeatCell::SetUp(int index)
{
    cellIndex = index;
    picture->descriptionId = originId + index;
    picture->LoadTexture();
    SetTextKey(leftName, Format("DIC_INFO_BATTLE_DEFEAT_NAME_L_{0}", index + 1));
    SetTextKey(rightName, Format("DIC_INFO_BATTLE_DEFEAT_NAME_R_{0}", index + 1));
    SetTextKey(massage, Format("DIC_INFO_BATTLE_DEFEAT_MSG_{0}", index + 1));
    UIUtility::SetActive(buttonCollider, index != tactics);
}
void UIInformationFromBattleDefeatCell::OnClickImage()
{
    // These windows reopen after a battle that was started from them, and would cover what the advice leads to.
    WindowManager::Close({WindowIndex::TowerMenu, WindowIndex::DailyBossMenu, WindowIndex::InstanceDungeonMenuWindow});
    Follow(cellIndex);
    // Raised last, because the handler set in Open closes the window that this cell belongs to.
    OnClickImageAction();
}

void UIInformationFromBattleDefeat::Show() { WindowManager::CreateAndOpen<&Self::SetUp>(); }
void UIInformationFromBattleDefeat::OnCreate()
{
    FieldWindow::OnCreate();
    ConnectPages(*this, AtEnd::Hides);
}
void UIInformationFromBattleDefeat::Open()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    FieldWindow::Open();
    // The check mark means "don't show this again", so it is the opposite of the stored setting.
    UIUtility::SetActive(checkedSprite, !Config::GetGameConfig().NeedDisplayInformationFromBattleDefeat);
    const std::vector<int> advice{levelUp, evolution, facilities, exterior, shop, equipment, tactics, friends};
    cellList.Fill(pageTable.Get(), baseInformationrCell, advice, [this](auto& cell, int index) {
        cell.SetUp(index);
        cell.OnClickImageAction.SetOnly(*this, [this] { Close(); });
    });
    ShowPages(0);
}
// The exchanges empty both members, so a second call finds nothing to delete or to show again, and
// a later ShowDescription can load its page anew.
void UIInformationFromBattleDefeat::Close()
{
    UIUtility::DeleteObject(std::exchange(dramaDescription, nullptr));
    UIUtility::SetActive(std::exchange(fieldMenuButtonObject, nullptr), true);
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    FieldWindow::Close();
}

void UIInformationFromBattleDefeat::SetUp()
{
    const auto& battle = BattleManager::GetInstance();
    if (!battle || !battle->BattleData) return;
    const auto specific = std::ranges::find(specificBattleCode, battle->BattleData->code);
    const bool isSpecific = specific != specificBattleCode.end();
    UIUtility::SetActive(normalWindow, !isSpecific);
    UIUtility::SetActive(specificWindow, isSpecific);
    // The position in the list gives the template's number: with the default specificOriginId of
    // 42, the third code has offset 2 and loads UIDramaDescription_44.
    if (isSpecific && !dramaDescription)
        ShowDescription(specificOriginId + static_cast<int>(specific - specificBattleCode.begin()));
    // Asked for both kinds of page. The address is copied into the answer, which may come when the
    // battle's data is no longer there.
    if (const std::string url(battle->BattleData->strategyVideoUrl); !url.empty())
        AskYesNo("DIC_INFO_BATTLE_DEFEAT_VIDEO_DIALOG_MSG", [url] { Platform::Current().device->OpenUrl(url); });
}
void UIInformationFromBattleDefeat::ShowDescription(int descriptionId)
{
    // Loading takes time. By its end the window may be closed, or another request may have
    // delivered its page; the result is then dropped, so that no page is left behind or shown
    // twice.
    LoadResourceAsync<ObjectTemplate>(*this, Format("UIDramaDescription_{0:d2}", descriptionId), [this](auto loaded) {
        if (IsOpen() && !dramaDescription)
            dramaDescription = UIUtility::Instantiate(specificWindow, Template<SceneObject>(loaded));
    });
    if (const UIFieldMenu* menu = UIFieldMenu::Current()) fieldMenuButtonObject = menu->GetFieldMenuButton();
    UIUtility::SetActive(fieldMenuButtonObject, false);
}

// Changes the setting itself through the reference, then shows its opposite as the check mark.
void UIInformationFromBattleDefeat::OnSwitchNeedDisplayValue()
{
    auto& needDisplay = Config::GetGameConfig().NeedDisplayInformationFromBattleDefeat;
    needDisplay = !needDisplay;
    UIUtility::SetActive(checkedSprite, !needDisplay);
}

} // namespace yondel
