/*
 * Leads the player through the character menus with scripts written as coroutines. A typical step
 * waits for a window, puts a spotlight on a button for the player to tap, and then calls that
 * button's handler itself, so that tap and action keep a fixed order. The first script goes from
 * the menu button through equipment to raising a level; the others deal with evolution, skills and
 * stamina. Refs held across a wait can become empty, and cleanup that must happen is handed to
 * Finally.
 */
#include "menus/tutorials/ui_tutorial_script.h"

#include "characters/cells/character_cells.h"
#include "characters/growth/ui_character_evolution.h"
#include "characters/menu/character_tab_badges.h"
#include "characters/menu/character_window.h"
#include "characters/menu/ui_character_popup_menu_window.h"
#include "core/object_helpers.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_handle.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/equipment/lists/ui_equip_change_confirm_dialog.h"
#include "items/equipment/lists/ui_equipment_info_cell.h"
#include "items/equipment/lists/ui_equipment_list_controller.h"
#include "items/equipment/lists/ui_standard_equipment_list.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/count_picker.h"
#include "items/spending/ui_level_up_material_info_cell.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/level_up/ui_level_up.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_model.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

/// The first tutorial: the menu button appears, and the player equips their hero and raises the hero's level.
class UITutorialFieldMenu final : public UITutorialScript {
    Routine Script() override
    {
        DisableMenuTutorials();
        CloseIfOpen({WindowIndex::SnsPhotoModeWindow, WindowIndex::SnsFellaryDialog});
        co_await UnlockMenuButton();
        const Ref<SelfPlayerFieldData> avatar = FieldManager::GetInstance()->Self;
        avatar->IsEnable = false;
        // The avatar stays disabled for the rest of the script. Finally enables it again also when
        // the script is broken off, and tests the Ref because the avatar may be gone by then.
        Finally([avatar] {
            if (avatar) avatar->IsEnable = true;
        });
        co_await FlyInMenuButton();
        co_await Part(0, BackgroundAlpha);
        co_await OpenEquipment();
        co_await ChangeEquipment();
        co_await Part(1, BackgroundAlpha);
        co_await RaiseLevel();
        co_await Part(2, 0);
        WindowManager::ShowFieldMenu();
    }

    Routine Part(int index, float alpha)
    {
        return Drama(TutorialManager::GetMenuDramaId(UserFlagKey::IndexTutorialMenuCharaFirst), index, alpha,
            {WindowIndex::CharacterWindow});
    }

    Routine UnlockMenuButton()
    {
        constexpr std::string_view category = UserFlagKey::CategoryMenuItem, lock = "FLAG_MENU_ITEM_FIELD_MENU_BUTTON";
        auto& flags = UserFlagModel::GetInstance();
        const Signal isUpdated;
        // Listens before the request goes out, so that the answer cannot be missed.
        flags.OnUpdateFlags.Add(WhileOpen(), isUpdated.Raiser());
        flags.Set(category, lock, 0);
        flags.Request(category);
        // An update may concern other flags, and the flag may read 0 before any update has come.
        // Waiting for both means that an answer has arrived and the button's lock is off.
        co_await WaitUntil([=] { return isUpdated() && !UserFlagModel::GetCategory(category).GetFlag(lock); });
        FieldMenu().InitializeGameMenu();
    }

    Routine FlyInMenuButton()
    {
        // The real menu button gives the target. What flies there is `fieldMenuButton`, an object
        // of this tutorial.
        const Vec3 corner = Ref(FieldMenu().GetMenuButton())->transform.Position();
        // The effect loops and would not end by itself, so it is released also when the script
        // stops in mid-flight.
        Finally([this] { effect.Release(); });
        EffectRootController::CreateOneShotUIEffect({.id = EffectID::TutorialMainMenuButtonEffect, .loop = true},
            effect.Expect([corner](EffectController& made) { made.transform.SetPosition(corner); }));
        fieldMenuButton->SetActive(true);
        const auto& time = object.GetScene().time;
        // Runs for 1.2 seconds from the origin to the corner. Smoothstep makes the start and the
        // end slow: after 0.3 seconds the button has gone about 16 percent of the way, after 0.6
        // seconds half.
        for (const double start = time.now; time.now < start + flightSeconds; co_await NextFrame())
            fieldMenuButton->transform.SetPosition(
                corner * glm::smoothstep(0.0f, 1.0f, float(time.now - start) / flightSeconds));
        fieldMenuButton->SetActive(false);
        effect.Release();
        co_await Pause();
    }

    Routine OpenEquipment()
    {
        co_await OpenGameMenu("DIC_MAIN_MENU_TUTORIAL_01");
        co_await Spotlight(FieldMenu().GetCharacterButton(), "DIC_MAIN_MENU_TUTORIAL_02", -200);
        FieldMenu().OnClickCharacter();
        const auto popup = co_await WaitFor<UICharacterPopupMenuWindow>();
        co_await Spotlight(popup->GetEquipmentButton(), "DIC_MAIN_MENU_TUTORIAL_03", -200);
        // Set before the click that leads to the character list, and tied to the time the tutorial
        // is open.
        ItemInventoryModel::Get().TemporaryTutorialCharacterSpeciesSortKey.Set(WhileOpen(), SinarioSpecies());
        popup->OnClickCellEquipment();
        (co_await WaitFor<CharacterWindow>())->ToggleToCharacterListView();
        co_await Pause();
        co_await ChooseHero("DIC_MAIN_MENU_TUTORIAL_04");
    }

    Routine ChooseHero(std::string textKey)
    {
        const auto hero = ItemInventoryModel::Get().GetAvatar(SinarioSpecies());
        // The steps that follow act on the selected character, so without the hero the script
        // cannot go on.
        if (!hero) throw Error(ErrorKind::None, "the player lacks the hero of their story");
        const std::uint64_t code = OrEmpty(hero->Data()).baseCharacterCode;
        co_await Spotlight(GetWindow<CharacterWindow>().GetLargeCharacterCell(code), textKey, -100);
        GetWindow<CharacterWindow>().ChangeSelectCharacter(code);
    }

    // The player goes from the first worn piece to the first one offered and confirms the
    // exchange. The handlers run between the spotlights because each opens the window that the
    // next step waits for.
    Routine ChangeEquipment()
    {
        co_await Seconds(WaitIconLoadSecond);
        const Ref<UIEquipmentInfoCell> worn = Ref(GetWindow<CharacterWindow>().GetEquipmentListController())
                                                  ->GetStandardEquipmentList()
                                                  .GetEquipInfoCell(0);
        co_await SpotlightIn(worn, worn->GetChangeEquipmentButton(), "DIC_MAIN_MENU_TUTORIAL_05", -200);
        worn->OnClickChangeEquipment();
        co_await WaitForWindow(WindowIndex::UIEquipSelectListWindow);
        const Ref<UIEquipmentSelectCell> offered = UIEquipmentListController::GetEquipSelectCell(0);
        co_await Spotlight(offered->GetSetChangeEquipmentButton(), "DIC_MAIN_MENU_TUTORIAL_06", -300);
        offered->OnClickChangeEquipment();
        const auto dialog = co_await WaitFor<UIEquipChangeConfirmDialog>();
        co_await Spotlight(dialog->GetConfirmButton(), "DIC_MAIN_MENU_TUTORIAL_07", -360);
        dialog->OnClickConfirm();
        co_await Seconds(WaitIconLoadSecond);
    }

    Routine RaiseLevel()
    {
        const auto window = co_await ShowCharacterWindow();
        co_await Spotlight(window->GetLevelupTab(), "DIC_MAIN_MENU_TUTORIAL_08", -400);
        window->ToggleToLevelUpTab(false);
        co_await Seconds(WaitIconLoadSecond);
        co_await ChooseHero("DIC_MAIN_MENU_TUTORIAL_09");
        co_await Pause();
        const Ref<UILevelUp> page = window->GetUILevelupView();
        // Puts in one unit of the first material without asking the player, so that there is
        // something to confirm.
        Ref(Ref(page->GetUILevelUpMaterialCell(0))->object.FirstBelow<CountPicker>())->OnClickIncrease();
        co_await Spotlight(page->GetConfirmButton(), "DIC_MAIN_MENU_TUTORIAL_12");
        page->OnClickConfirm();
        constexpr WindowIndex result = WindowIndex::LevelUpResultDialog;
        co_await Seconds(WaitLevelUpMenuEffectSecond);
        co_await WaitForWindow(result, 0);
        // The player may close the result, so input is given back here. If they do so after 1
        // second the script goes on at once, otherwise it closes the dialog itself after 3 seconds
        // by default.
        LetPlayerAct();
        co_await WaitAtMost(levelUpResultDialogAutoCloseTime, [] { return !WindowManager::IsActiveWindow(result); });
        CloseIfOpen({result});
    }

    static constexpr float flightSeconds = 1.2f;
    Field<Ref<SceneObject>> fieldMenuButton{"fieldMenuButton"};
    Field<float> WaitLevelUpMenuEffectSecond{"WaitLevelUpMenuEffectSecond", 4},
        levelUpResultDialogAutoCloseTime{"levelUpResultDialogAutoCloseTime", 3};
    EffectHandle effect;
};

/// Begins when a character has reached the level for its evolution.
class UITutorialEvolutionLevel final : public UITutorialScript {
    Routine Script() override
    {
        constexpr std::string_view menuKey = UserFlagKey::IndexTutorialMenuCharaEvolution;
        // Leaves before the flag is changed or the end is sent, so nothing marks the tutorial as
        // seen.
        if (IsEvolutionLocked()) co_return;
        // Taken before the first wait, so that later changes in the field menu do not matter. It
        // may be empty, which the selection below allows for.
        const auto hero = FieldMenu().EvolutionLevelChara;
        FieldManager::ForceSelfMoveStop(false);
        co_await Talk(0);
        UserFlagModel::GetInstance().Set(UserFlagKey::CategoryTutorial, menuKey, 0);
        DisableMenuTutorials();
        const auto window = co_await ShowCharacterWindow();
        co_await Pause();
        window->ToggleToCharacterEvolutionTab(false);
        // False if there is no hero or the window cannot select them. The drama still plays then,
        // but the practice at the end is left out.
        const bool isShown = hero && window->ChangeAndCheckSelectCharacter(OrEmpty(hero->Data()).baseCharacterCode);
        co_await WaitUntil([window] { return window->GetUICharacterEvolution(); });
        co_await Drama(TutorialManager::GetMenuDramaId(menuKey), 0);
        // Sent after the drama and before the practice, so leaving at the check below still counts
        // as finished.
        TutorialManager::SendTutorialEnd(menuKey);

        const Ref<UICharacterEvolution> page = window->GetUICharacterEvolution();
        if (!isShown || !page->isEvoluable()) co_return; // a filter may hide the hero, and the page shows another one
        co_await Pause();
        co_await Spotlight(page->EvolutionConfirmButton(), "DIC_TUTORIAL_EVOLUTION_LEVEL_10", -250);
        page->OnClickEvolve();
        co_await PressDialogOk();
    }
};

// Talks first and then opens the skill tab. No step there waits for a tap, so the script ends as
// soon as the tab is shown.
class UITutorialSkillStrengthening final : public UITutorialScript {
    Routine Script() override
    {
        DisableMenuTutorials();
        FieldManager::ForceSelfMoveStop(false);
        co_await Talk(0);
        const auto window = co_await ShowCharacterWindow();
        co_await Pause();
        window->ToggleToSkillInfoTab();
    }
};

/// Shows where an exhausted hero is taken out of the team.
class UITutorialStaminaEmpty final : public UITutorialScript {
    // Here the menu comes before the talk, so that the words meet a team page already on the
    // screen.
    Routine Script() override
    {
        DisableMenuTutorials();
        FieldMenu().object.SetActive(true);
        UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenMainWindow(); });
        co_await Pause();
        (co_await ShowCharacterWindow())->ToggleToTeamFormation(false, 0);
        co_await Pause();
        co_await Talk(0);
    }
};

// The classes above are not declared in a header, so they are registered here, each under its own
// window index.
void RegisterCharacterTutorials()
{
    RegisterFor<UITutorialFieldMenu>(WindowIndex::TutorialFieldMenu);
    RegisterFor<UITutorialEvolutionLevel>(WindowIndex::TutorialEvolutionLevel);
    RegisterFor<UITutorialSkillStrengthening>(WindowIndex::TutorialSkillStrengthening);
    RegisterFor<UITutorialStaminaEmpty>(WindowIndex::TutorialStaminaEmpty);
}

} // namespace yondel
