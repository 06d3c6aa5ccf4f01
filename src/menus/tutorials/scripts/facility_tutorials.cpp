/*
 * Coroutine scripts that lead the player through the yondel's facilities, step by step. The usual
 * step points at one control, waits for the player's tap, and then the script itself calls the
 * handler belonging to that control. Most steps work on the shared facility editor, reached
 * through Editor(), where the selected facility supplies the menu buttons; selecting or placing
 * must therefore come before a button is looked up. Dramas alternate with these steps, and the
 * editor's own controls are switched off and on around some of them. The registration at the end
 * ties every script class to the window index or indices it serves.
 */
#include "menus/tutorials/ui_tutorial_script.h"

#include "core/settings/game_settings_helper.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_handle.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/guide/ui_adventurer_guide_window.h"
#include "menus/maps/expand/ui_expand_map.h"
#include "menus/maps/travel/ui_area_map.h"
#include "menus/maps/travel/ui_warp_point.h"
#include "menus/maps/travel/ui_world_map.h"
#include "resources/resources_manager.h"
#include "story/quests/quest_model.h"
#include "ui/widgets.h"
#include "ui/window/window_routines.h"
#include "yondel/facilities/facility_presentations.h"
#include "yondel/facilities/figures/facility_guides.h"
#include "yondel/facilities/figures/listing_shop_object_data.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/floor/facility_object_data.h"
#include "yondel/facilities/floor/ui_yondel_facility_event_balloon.h"
#include "yondel/facilities/menus/facility_move.h"
#include "yondel/facilities/menus/facility_selection.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/parts/ui_yondel_facility_object_parts_info.h"
#include "yondel/parts/windows/ui_yondel_parts_evolution_confirmation.h"

namespace yondel {

/// The player gets their yondel: buys and places two facilities, moves one, and uses the map.
class UITutorialYondelFacility final : public UITutorialScript {
    // One pairing of a base character code with the warp point shown to a player who owns that
    // character.
    struct CharacterWarpPoint : Record {
        Field<std::uint64_t> baseCharacterCode{"baseCharacterCode"};
        Field<std::uint32_t> warpPoint{"warpPoint"};
    };

    // Besides answering, this stores the warp point that FindWarpPoint uses at the very end, so it
    // has to succeed before Script runs.
    bool CanBegin() override
    {
        // The entries form the outer loop, so their order decides and not the inventory's. With
        // the entries (character 10, point 5) and (character 20, point 7), owning only 20 gives 7,
        // while owning both gives 5.
        for (const CharacterWarpPoint& entry : characterWarpPoints)
            for (const auto& [serial, hero] : ItemInventoryModel::Get().CharacterInventoryInfoDic())
                if (OrEmpty(hero->Data()).baseCharacterCode == entry.baseCharacterCode) {
                    mapPointId = entry.warpPoint;
                    return true;
                }
        // An empty list of entries, or none with an owned character, ends here and leaves
        // mapPointId as it was.
        return false;
    }

    Routine Script() override
    {
        CloseIfOpen({WindowIndex::SnsPhotoModeWindow, WindowIndex::SnsFellaryDialog, WindowIndex::ExpandMap});
        WindowManager::Delete(WindowIndex::YondelCharacterWindow);
        ForgetFacilityView();
        FieldMenu().InitializeGameMenu();
        // Sets type1 first, so that ChangeMenuButton has a change to make when it switches to
        // type2 after its effect.
        FieldMenu().ChangeGameMenuButton(enum_menumode::type1);
        co_await Pause();
        co_await Talk(0);
        co_await ChangeMenuButton();
        co_await Talk(1);
        co_await OpenFacilityEditor("DIC_TUTORIAL_YONDEL_FACILITY_10");
        co_await Talk(2);

        // After an interruption, continues with what the player lacks.
        std::uint64_t bought = crystalItemCode;
        // The variable starts out as the crystal's code, as if it had just been bought. A player
        // who owns the crystal thus skips its purchase, placing and moving, and goes straight to
        // the second purchase.
        if (!ItemInventoryModel::Get().HasItem(crystalItemCode)) {
            bought = co_await BuyFacility(crystalShopItemCode, "DIC_TUTORIAL_YONDEL_FACILITY_40");
            // Placing and moving make sense only for the crystal, so any other result of the
            // purchase passes over them.
            if (bought == crystalItemCode) {
                co_await ConfirmPlace("DIC_TUTORIAL_YONDEL_FACILITY_50");
                co_await MoveCrystal();
                co_await TalkAlone(3);
            }
        }
        // If the first purchase returned another code, there is no second one. The script then
        // continues only if that code is already mapItemCode, and otherwise ends at the next
        // check.
        if (bought == crystalItemCode)
            bought = co_await BuyFacility(mapShopItemCode, "DIC_TUTORIAL_YONDEL_FACILITY_80", -100);
        if (bought != mapItemCode) co_return;
        co_await ConfirmPlace("DIC_TUTORIAL_YONDEL_FACILITY_90");
        co_await TalkAlone(4);
        co_await SpotlightFound(
            [] { return Editor().selection->GetSelectedMenuUseButton(0); }, "DIC_TUTORIAL_YONDEL_FACILITY_100");
        // This click has to come before FindWarpPoint, whose first step waits for the map window.
        Editor().selection->OnSelectedMenuClickUse();
        co_await FindWarpPoint();
    }

    // The facility controls are hidden only for the length of the drama. They have to be back
    // afterwards, because the steps that follow look for buttons among them.
    Routine TalkAlone(int part)
    {
        HideFacilityUI();
        co_await Talk(part);
        Editor().SetActiveFacilityUI(true);
    }

    Routine ChangeMenuButton()
    {
        FieldMenu().object.SetActive(true);
        co_await Pause();
        Show(FieldMenu().GetMenuButton());
        co_await Pause();
        // Copied by value, since the callback that places the effect may run after this statement
        // has passed.
        const Vec3 corner = FieldMenu().GetMenuButton()->transform.Position();
        // The effect loops and would not end by itself. The cleanup is registered before the
        // effect is requested, so that an early end of the tutorial releases it too.
        Finally([this] { effect.Release(); });
        EffectRootController::CreateOneShotUIEffect({.id = EffectID::TutorialMainMenuButtonEffect, .loop = true},
            effect.Expect([corner](EffectController& made) { made.transform.SetPosition(corner); }));
        co_await Seconds(WaitMenuEffectSecond);
        // On the normal path the loop ends here, before the button changes; the cleanup above is
        // for the other paths.
        effect.Release();
        FieldMenu().ChangeGameMenuButton(enum_menumode::type2);
    }

    /// Puts the crystal aside; the player's tap moves it back.
    Routine MoveCrystal()
    {
        co_await SpotlightFound(
            [] { return Editor().selection->GetSelectedMenuMoveButton(); }, "DIC_TUTORIAL_YONDEL_FACILITY_60");
        Editor().selection->OnSelectedMenuClickMove();
        co_await Pause();
        // Both forms of the original place are read before MoveTo changes them: the grid block for
        // moving the crystal back, and the world position for the tap.
        const Ref<FacilityObjectData> crystal = Editor().SelectedFacilityObject();
        const GridPlace block = crystal->Place().block;
        const Vec3 home = crystal->FacilityObject->transform.Position();
        // With the default fields the crystal goes to block (6, 6). The tap is then asked for at
        // the place it has just left, not where it now stands.
        Editor().move->MoveTo({coreBlockX, coreBlockY});
        co_await TapFloor(home, "DIC_TUTORIAL_YONDEL_FACILITY_70", -300);
        Editor().move->MoveTo(block);
        // The move back is only a proposed place until it is confirmed, as with a new facility.
        co_await ConfirmPlace();
    }

    // Works in two stages, as the map does: first the region on the world map, then the warp point
    // on the map of that region. Each target is centred before it is spotlighted, so that it lies
    // in view.
    Routine FindWarpPoint()
    {
        const auto map = co_await WaitFor<UIExpandMap>();
        // Zooming by hand could shift the targets while the player is being pointed at them.
        map->SetEnablePinchMap(false);
        // The map may be gone by the time this runs, hence the check.
        Finally([map] {
            if (map) map->SetEnablePinchMap(true);
        });
        const Ref<UIWorldMapRegion> region = map->GetRegionPointByWarpPointCode(mapPointId);
        map->CenteringPosition(map->WorldMap(), Vec2(region->transform.LocalPosition()));
        co_await Spotlight(region);
        // The region's code is found by way of the tables: from the warp point to its world area,
        // and from that to the region.
        map->OnClickRegionPoint(
            WorldAreaTableHelper::GetRegionCode(OrEmpty(WarpPointTableHelper::Get(mapPointId)).worldAreaCode));
        // Waits until the region's map has loaded.
        co_await WaitUntil([=, this] { return !map || map->GetWarpPointByWarpPointCode(mapPointId); });
        co_await Pause();
        const Ref<UIWarpPoint> point = map->GetWarpPointByWarpPointCode(mapPointId);
        map->CenteringPosition(map->AreaMap(), Vec2(point->transform.LocalPosition()));
        // No handler of the warp point is called after this step; the tutorial ends with showing
        // it.
        co_await Spotlight(point, "DIC_TUTORIAL_YONDEL_FACILITY_110", -400);
    }

    // How long the looping effect plays before the menu button changes.
    Field<float> WaitMenuEffectSecond{"WaitMenuEffectSecond", 2};
    // Two kinds of codes that must not be mixed up: the shop codes name the offer to buy, and the
    // item codes name what the player then has. Script compares BuyFacility's result with the item
    // codes.
    Field<std::uint64_t> crystalShopItemCode{"crystalShopItemCode", 100004002},
        mapShopItemCode{"mapShopItemCode", 100004001}, crystalItemCode{"crystalItemCode", 22201020001},
        mapItemCode{"mapItemCode", 22200110001};
    // The block on which MoveCrystal sets the crystal down for a moment.
    Field<int> coreBlockX{"coreBlockX", 6}, coreBlockY{"coreBlockY", 6};
    // The tutorial leads to the warp point of the first entry whose character the player owns.
    Field<std::vector<CharacterWarpPoint>> characterWarpPoints{"characterWarpPoints"};
    // Written by CanBegin, and 0 until a matching character has been found.
    std::uint32_t mapPointId = 0;
    EffectHandle effect;
};

/// The first improvement of a facility, for a player who has never made one.
class UITutorialYondelFacilityLevelUp final : public UITutorialScript {
    Routine Script() override
    {
        CloseIfOpen({WindowIndex::LotteryWindow});
        // Experience other than 0 shows that something has been improved already, and then the
        // tutorial has nothing to teach.
        if (FieldManager::GetInstance()->Self->YondelExp() != 0 || FacilityGuides::IsEvolution()) co_return;
        FieldManager::ForceSelfMoveStop(false);
        co_await Pause();
        co_await Talk(0);
        co_await OpenFacilityEditor("DIC_TUTORIAL_YONDEL__FACILITY_LEVEL_UP_10");
        co_await Talk(1);
        // Checked before the player is led to any button, since the remaining steps spend the
        // items and crystals.
        if (!CanPay()) co_return;

        // Target serves as the condition itself: it returns null until the floor lists the
        // facility, and a non-null pointer ends the wait.
        co_await WaitUntil(Target);
        const Ref<FacilityObjectData> facility = Target();
        co_await TapFloor(
            facility->FacilityObject->transform.Position(), "DIC_TUTORIAL_YONDEL__FACILITY_LEVEL_UP_20", -400);
        // Selecting the facility is what opens its menu. This is kept as a function because it has
        // to be repeated below.
        const auto openMenu = [facility] { Editor().SetSelectedFacilityObject(facility.Get()); };
        openMenu();
        co_await Pause();
        // Selecting the facility also collects what it has produced and there is room for. The reply closes its menu.
        const auto findButton = [facility, openMenu] {
            // Both conditions are needed. A balloon with room left means a collection is under
            // way; a balloon with full storage collects nothing, so no reply will come to close
            // the menu.
            const auto collects = [](FacilityObjectData& one) {
                return one.PartsUI->EventBalloon().IsEventActive() &&
                       !YondelFacilityInstallModel::IsFull(one.EffectType());
            };
            // While a collection is pending, the menu is left alone. Once it is over, the facility
            // is selected again, which brings back a menu that the reply has closed.
            if (facility && !collects(*facility)) openMenu();
            return Editor().selection->GetSelectedMenuBuildUpButton();
        };
        co_await SpotlightFound(findButton, "DIC_TUTORIAL_YONDEL__FACILITY_LEVEL_UP_30");
        openMenu(); // the reply may have come in the same frame as the tap
        Editor().selection->OnSelectedMenuClickBuildUp();
        const auto sheet = co_await WaitFor<UIYondelPartsEvolutionConfirmation>();
        // The button is disabled if the improvement can't be made after all. Waiting for a tap on
        // it would then lead nowhere, so another drama ends the tutorial.
        if (!sheet->GetConfirmButton()->Enabled()) co_return co_await Talk(3);
        co_await Spotlight(sheet->GetConfirmButton(), "DIC_TUTORIAL_YONDEL__FACILITY_LEVEL_UP_40");
        sheet->OnClickEvolution();
        co_await PressDialogOk("DIC_TUTORIAL_YONDEL__FACILITY_LEVEL_UP_50", -400);
        co_await Pause();
        co_await Talk(2);
    }

    // Both costs must be covered, and an exact amount is enough. With settings of 3 items and 10
    // crystals, a player with 3 and 10 passes, while one with 5 and 9 does not.
    static bool CanPay()
    {
        using Settings = GameSettingsHelper;
        const auto& inventory = ItemInventoryModel::Get();
        return inventory.GetPossessionCount(Settings::TutorialLevelUpYondelFacilityItemCode1) >=
                   std::uint64_t{Settings::TutorialLevelUpYondelFacilityItemNum1} &&
               inventory.GetCrystalCount() >= std::uint64_t{Settings::TutorialLevelUpYondelFacilityItemNum2};
    }

    // Takes the first installed facility with the configured code. Null means that none is
    // installed or that the floor's list is still being filled, which is why Script can wait on
    // it.
    static FacilityObjectData* Target()
    {
        for (FacilityObjectData* one : Editor().floor->ObjectInstallList)
            if (OrEmpty(one->MasterData).code == std::uint64_t{GameSettingsHelper::TutorialLevelUpYondelFacilityCode})
                return one;
        return nullptr;
    }
};

/// Tutorials that only play a drama over the darkened screen: about the yondel's new level, strengthening parts, and
/// anima.
class UITutorialDrama final : public UITutorialScript {
    Routine Script() override { return Talk(0); }
};

/// Explains the autopilot, which a new level of the warp facility unlocks. Base of the tutorials about its other
/// levels.
class UITutorialAutopilot : public UITutorialScript {
protected:
    // Waits out the level-up presentation, clears the character windows away and then plays the
    // drama. The derived tutorial runs this whole routine before its own steps.
    Routine Script() override
    {
        LetPlayerAct();
        // One frame passes before the first check, so a presentation that starts just after this
        // script is still noticed.
        do co_await NextFrame();
        while (Editor().presentations->IsLevelUpRunning());
        CloseIfOpen(
            {WindowIndex::YondelCharacterWindow, WindowIndex::CharacterPopupMenuWindow, WindowIndex::CharacterWindow});
        // The end is reported before the drama, and so also before everything the derived class
        // adds; an interruption in those later steps comes after the report.
        SendEnd();
        co_await Talk(0);
    }
};

/// Shows the player the way to the elite dungeons.
class UITutorialWarpFaclityLevelUp final : public UITutorialAutopilot {
    Routine Script() override
    {
        co_await UITutorialAutopilot::Script();
        // The elite dungeons belong to use button 1, and the click below has to pass the same
        // index. The call without an argument goes with button 0 elsewhere.
        co_await SpotlightFound([] { return Editor().selection->GetSelectedMenuUseButton(1); });
        Editor().selection->OnSelectedMenuClickUse(1);
        const auto map = co_await WaitFor<UIExpandMap>();
        co_await Talk(10);
        co_await Pause();
        co_await Spotlight(map->GetEliteDungeonPointByWarpPointCode(mapPointId));
        map->OnClickEliteDungeonWarpPoint(mapPointId);
    }

    // Comes from the settings of this tutorial, unlike the field of the same name in
    // UITutorialYondelFacility, which CanBegin works out.
    Field<std::uint32_t> mapPointId{"mapPointId", 1};
};

// Switches the editor to the beast floor between two dramas and accompanies the change with the
// floor's update effect.
class UITutorialBeastFloor final : public UITutorialScript {
    Routine Script() override
    {
        Editor().ListingShopObjectInfo->SetVisible(false);
        YondelFacilityInstallModel::Get().SavedFloorNumber = 1;
        // Clears the selection, so that no facility's menu stays open across the change of floor.
        Editor().SetSelectedFacilityObject(nullptr);
        HideFacilityUI();
        co_await Talk(0);
        Editor().OnClickBeastFloor();
        Editor().floor->OpenFloorModelUpdateEffect();
        // Removes the effect if the script is stopped during one of the waits below. The editor is
        // held by a Ref because it may be gone by then.
        Finally([editor = Ref(&Editor())] {
            if (editor) editor->floor->DeleteFloorModelUpdateEffect();
        });
        co_await Seconds(FacilityFloor::floorLevelUpEffectOpenTime);
        // The effect has two timed phases. The trigger may come only after the opening time, and
        // the deletion only after the closing time, or the effect would be cut off.
        Editor().floor->KickFloorModelUpdateEffectTrigger();
        co_await Seconds(FacilityFloor::floorLevelUpEffectCloseTime);
        Editor().floor->DeleteFloorModelUpdateEffect();
        co_await Talk(100);
    }
};

/// Leads through the pages of the adventurers' guide, and to its first quest.
class UIMenuAdventureGuideTutorial final : public UITutorialScript {
    Routine Script() override
    {
        Editor().ListingShopObjectInfo->SetVisible(false);
        // However the tutorial ends, the guide window goes away. The shop listing returns only if
        // the beast floor isn't displayed, so the floor is asked at that moment and not in
        // advance.
        Finally([editor = Ref(&Editor())] {
            WindowManager::Delete(WindowIndex::AdventurerGuideWindow);
            if (editor) editor->ListingShopObjectInfo->SetVisible(!editor->floor->IsDisplayingBeastFloor());
        });
        HideFacilityUI();
        co_await Talk(0, 0);
        // The controls are needed for just one tap, on the guide's button, and go away again
        // before the guide opens.
        Editor().SetActiveFacilityUI(true);
        co_await Pause();
        co_await Spotlight(Editor().AdventureGuideButton.Get(), "DIC_TUTORIAL_ADVENTURERGUIDE_10");
        Editor().SetActiveFacilityUI(false);
        Editor().OnClickAdventurerGuideOpenForTutorial();
        const auto guide = co_await WaitFor<UIAdventurerGuideWindow>();
        co_await Talk(1, 0);

        // The menus stay hidden while the guide's pages are being explained and return once the
        // guide is closed.
        HideMenus(true);
        co_await Pause();
        co_await Spotlight(guide->TravelPageTab.Get(), "DIC_TUTORIAL_ADVENTURERGUIDE_20");
        // The tab is switched by the script after the tap, so the next drama finds its page open.
        guide->TravelTab();
        co_await Talk(2, 0);
        co_await Pause();
        co_await Spotlight(guide->OtherPageTab.Get(), "DIC_TUTORIAL_ADVENTURERGUIDE_30");
        guide->OtherTab();
        co_await Talk(3, 0);
        guide->Close();
        HideMenus(false);
        // The quest is requested before the closing drama, without waiting here for an answer.
        QuestModel::SendOrderQuestRequest(
            GameSettingRows::Read_Num<std::uint32_t>("END_TUTORIAL_ADVENTURE_GUIDE_ISSUE_QUEST", 0, "0"));
        co_await Pause();
        co_await Talk(4, 0);
    }

    // One flag drives both windows, so that they disappear and return together.
    void HideMenus(bool isHidden)
    {
        Hide(WindowIndex::FieldMenu, isHidden);
        Hide({WindowIndex::GameMenu, 1}, isHidden);
    }
};

void RegisterFacilityTutorials()
{
    using enum WindowIndex;
    RegisterFor<UITutorialYondelFacility>(TutorialYondelFacility);
    RegisterFor<UITutorialYondelFacilityLevelUp>(TutorialYondelFacilityLevelUp);
    // These three windows need no steps of their own, so one class serves them all.
    for (const WindowIndex window : {TutorialYondelLevelUp, TutorialYondelExteriorStrength, TutorialAnimaEnhance})
        RegisterFor<UITutorialDrama>(window);
    // The base class is registered as a tutorial in its own right, so a change to its Script
    // affects this window and the derived tutorial alike.
    RegisterFor<UITutorialAutopilot>(TutorialAutopilot);
    RegisterFor<UITutorialWarpFaclityLevelUp>(TutorialWarpFaclityLevelUp);
    RegisterFor<UITutorialBeastFloor>(TutorialBeastFloor);
    RegisterFor<UIMenuAdventureGuideTutorial>(TutorialMenuAdventureGuide);
}

} // namespace yondel
