/*
 * Runs the character window: its opening and closing, its tabs and the views behind them. Open
 * resets the modes, builds the list and picks a character; selecting a tab then leads to ShowTab,
 * which hides the old views, creates or shows the new one and sets up the list again. SetUpView
 * fills a view with the active character. Nearly all methods depend on currentTab, hasTab and the
 * mode flags, so the order in which these change matters. While the window is open, inventory,
 * formation and badge events refresh it.
 */
#include "characters/menu/character_window.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_power_notification_model.h"
#include "characters/cells/character_cells.h"
#include "characters/character_display.h"
#include "characters/growth/ui_character_evolution.h"
#include "characters/growth/ui_character_limit_break.h"
#include "characters/menu/character_display_panel.h"
#include "characters/menu/ui_character_outfit.h"
#include "characters/panels/character_stats.h"
#include "characters/pickers/character_lists.h"
#include "colosseum/teams/ui_colosseum_team_formation.h"
#include "colosseum/teams/ui_colosseum_team_formation_character_list.h"
#include "core/object_helpers.h"
#include "core/once_per_frame.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/equipment/board/ui_equipment_board.h"
#include "items/equipment/lists/ui_equipment_list_controller.h"
#include "items/filters/sort_buttons.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "items/libraries/characters/ui_character_library_detail_window.h"
#include "items/skills/ui_skill_info.h"
#include "items/spending/ui_stack_item_count.h"
#include "menus/badges/badge_manager.h"
#include "menus/level_up/ui_level_up.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/widgets/ui_menu_tutorial_button.h"
#include "player/user_flag_keys.h"
#include "protocol/items.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {
namespace {

using Tab = CharacterWindow::Tab;
using UIUtility::SetActive;

// An empty key means that the tab has no tutorial. ShowTab then starts none, but still passes the
// key on to the tutorial button.
std::string_view TutorialOf(Tab tab)
{
    switch (tab) {
    case Tab::States:
        return UserFlagKey::IndexTutorialMenuCharaStatus;
    case Tab::Skill:
        return UserFlagKey::IndexTutorialMenuCharaSkill;
    case Tab::Evolution:
        return UserFlagKey::IndexTutorialMenuCharaEvolution;
    default:
        return {};
    }
}

/// Tabs on which the player spends gold, so campaigns apply.
bool Spends(Tab tab) { return tab >= Tab::Equipment && tab <= Tab::LimitBreak; }

} // namespace

CharacterWindow* CharacterWindow::Active()
{
    return dynamic_cast<CharacterWindow*>(WindowManager::GetActiveCharacterWindow());
}

void CharacterWindow::OnCreate()
{
    // The panel reads the window's modes and tab, so it is connected before any tab can be shown.
    display->Connect(*this);
    AddSwipeSound(characterListScroll);
    tabs.Connect(*this, TabToggles(), [this](Tab tab) { ShowTab(tab); });
    tabs.Animate(tabCommonTweenScale, characterWindowTabTweenScaleList);
    if (characterSortButton) characterSortButton->OnChange.Add<&CharacterWindow::ResetCells>(*this);
    if (searchNamesInput) searchNamesInput->onSubmit.Add(*this, [this] { OnClickSearchNames(); });
}

void CharacterWindow::OnAppear()
{
    using enum WindowIndex;
    using Menu = FieldMenuTemporarilyHideInfo;
    CountAsMenuWhileOpen();
    BlurWhileOpen();
    HideWhileOpen({GameMenu, {FieldMenu, Menu::SwitchHomeButton}, {FieldMenu, Menu::HideFieldUIElements},
        {FieldMenu, Menu::ForceCloseFieldMenuBar}, DailyBossMenu, LegendaryBossPartyPreparationWindow, TowerMenu,
        ExpandMap, BookShelfMainWindow, LotterInfoDialog, EventWarpWindow, ChatShortcutLocationWindow, ArenaTopMenu,
        ArenaOpponentWindow, ArenaBattleConfirmationWindow, CharacterLibraryWindow, FlagGachaAnnounceWindow,
        FishingWindow, FishingResultWindow});
    WindowManager::Close({YondelWarpWindow, UserInformation, UserInformationCharacter});

    auto& inventory = ItemInventoryModel::Get();
    Hear(BattleFormationModel::Get().OnReceiveInfo, [this] { SetupCharacterLists(false); });
    // Several requests within a frame lead to one refresh. The team formation list is left out, so
    // its cells aren't rebuilt from here.
    refreshCells = OncePerFrame(WhileHearing(), [this] {
        if (!IsTeamFormaitonCharacterListMode()) ShowList(false);
    });
    Hear<&yondel::CharacterWindow::UpdateCharacterInfo>(inventory.OnUpdateCharacterInventoryInfo);
    Hear(inventory.OnInventoryUpdated, OncePerFrame(WhileHearing(), [this] { SetUpUpperCurrencyMenu(); }));
    // One shared function serves three events, so a frame in which all of them fire still updates
    // the badges once.
    const auto updateBadges = OncePerFrame(WhileHearing(), [this] { UpdateBadgeAll(); });
    Hear(inventory.OnUpdateAnimaDic, updateBadges);
    Hear<&yondel::CharacterWindow::OnResponseChangeCharacterFavorite>();
    if (const auto& badges = BadgeManager::GetInstance()) {
        Hear(badges->OnUpdateNewCharacters, updateBadges);
        Hear(badges->OnUpdateEquipments, updateBadges);
    }

    SetActive(tabContainer, true);
    SetActive(inPlaceOfTabs, false);
    SetActive(replayNotViewField, true);
    SetActive(closeButton, true);
    SetActive(characterEvolutionTab, !IsEvolutionLocked());
    SetActive(limitBreakTab, !IsLimitBreakLocked());
    SetActive(teamformationTab, !IsTeamFormationLocked());
    // The filter is emptied together with the input field below; otherwise the list could be
    // narrowed by a name that the player doesn't see.
    CharacterFilter().NameFilter.clear();
    if (searchNamesInput) {
        searchNamesInput->SetDefaultText(TextOf("DIC_CMN_INPUT_NAME"));
        searchNamesInput->SetValue("");
    }
    SetUpUpperCurrencyMenu();
    BattlePowerNotificationModel::Instance().UpdateEntity();
}

void CharacterWindow::Open()
{
    // Every special mode is switched off here, so a caller who wants one has to set it after Open.
    IsColosseum = IsReplay = IsSelectDuel = IsSpecialEditMode = hasTab = isCalledFromFieldScene = false;
    colosseumNpcId.reset();
    replayCharacterInventory.clear();
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    FieldWindow::Open();
    // Clears the selection of the last opening. ShowTab ignores noTab, so no view is shown yet.
    tabs.Select(noTab);
    SetPageStatuses({});
    YondelFacilityInstallModel::Get().Refresh();
    object.name = "CharacterWindow";
    WindowManager::Close(WindowIndex::YondelCharacterWindow);
    if (characterSortButton) characterSortButton->Initialize();
    ToggleToSpecificCharacterListView(isLastListView);
    // Cleared before a character is selected, so that nothing tried on during the last opening
    // ends up on the new model.
    display->fitting = {};
    BuildCharacters();
    SetActiveCharacter(0);
    if (const auto& badges = BadgeManager::GetInstance()) {
        badges->IsReplay.GiveBack();
        badges->CheckUnnecessaryNewBadgeCharacter();
    }
    UpdateTabBadges();
    EnableLibrarySwitchButton(false);
    // The caller has until the next frame to select a tab of its own. EnterTab sets hasTab, so the
    // stats tab is only the fallback.
    DelayNextFrame(*this, [this] {
        if (!hasTab) ToggleToStatsTab();
    });
}

void CharacterWindow::Close()
{
    // Has to be asked before the base class closes the window, so that closing a window that isn't
    // open makes no sound.
    if (IsOpen()) SoundManager::OneShotSE(Sound::SEID::WindowClose);
    SetScreenFilter(false);
    FieldWindow::Close();
    display->UnloadAvatar();
    CheckNewBadgeAllCharacter();
}

void CharacterWindow::OnDisappear()
{
    hasTab = false;
    CharacterFilter().NameFilter.clear(); // other windows use the same filter, but the name can only be changed here
    // In special modes, the callbacks for closing are only meant for this one opening, so they are removed here. They
    // are still called this time.
    if (!IsNormalMode()) ClearAction();
}

void CharacterWindow::OnClickClose()
{
    if (closeButton && !closeButton->object.ActiveSelf()) return; // then the back key doesn't close the window either
    // If the window was opened from the library, closing it returns there.
    const bool isFromLibrary = std::exchange(previousWindow, {}) == WindowIndex::CharacterLibraryDetailWindow &&
                               WindowManager::IsActiveWindow(WindowIndex::CharacterLibraryWindow);
    // Both values are read before Close, because its callbacks could open the window again and
    // Open resets the modes and isCalledFromFieldScene.
    const bool leadsBack = IsNormalMode() && !isFromLibrary;
    const bool toField = isCalledFromFieldScene;
    Close();
    // A normal opening leads back to the menu it came from. After a special mode or a visit from
    // the library, neither menu is opened.
    if (leadsBack && toField) WindowManager::ShowFieldMenu();
    if (leadsBack && !toField) ReturnToGameMenu();
    // If a step above has opened the window again, the callbacks belong to that new opening and
    // must stay.
    if (!IsOpen()) ClearAction();
}

std::vector<Ref<UIToggle>> CharacterWindow::TabToggles() const
{
    // The order must match the values of Tab: SetPageStatuses pairs these toggles with the
    // statuses by position, and SetUpView looks a status up by the tab's number. Outfit has no
    // toggle, as it is reached through a button.
    return {teamformationTab, statsTab, equipmentTab, skillInfoTab, levelUpTab, characterEvolutionTab, limitBreakTab};
}

void CharacterWindow::SetPageStatuses(const PageStatuses& statuses)
{
    pageStatuses = statuses;
    for (std::size_t tab = 0; const auto& toggle : TabToggles()) {
        // The index advances before the null check, so a missing toggle doesn't shift the statuses
        // of those after it. With the third toggle missing, the fourth still reads statuses[3].
        const bool isOffered = statuses[tab++] != PageStatus::Inactive;
        if (!toggle) continue;
        toggle->SetEnabled(isOffered);
        if (auto* look = toggle->object.Get<UIWidget>()) look->SetAlpha(isOffered ? 1 : 0.4f);
    }
}

void CharacterWindow::ToggleTo(Tab tab, bool fromFieldScene)
{
    // OnClickClose reads this to choose between the field menu and the game menu.
    isCalledFromFieldScene = fromFieldScene;
    tabs.Select(tab);
}

void CharacterWindow::ToggleToTeamFormation(bool fromFieldScene, std::uint64_t newRegulationId)
{
    // Stored before the tab is selected, because the selection may show the formation right away.
    regulationId = newRegulationId;
    ToggleTo(Tab::TeamFormation, fromFieldScene);
}

void CharacterWindow::ToggleToEquipmentInfoTabOf(std::uint64_t baseCharacterCode)
{
    constexpr float waitSecond = 0.5f;
    tabs.Select(Tab::Equipment);
    // Selecting the tab sets up the character lists again, so the character is chosen afterwards,
    // once the wait is over.
    Delay(*this, waitSecond, [this, baseCharacterCode] { ChangeSelectCharacter(baseCharacterCode); });
}

void CharacterWindow::ShowCharacterOutfitView(
    const Character& character, std::optional<std::uint64_t> selectPremiumCostumeItemCode, int delayFrame)
{
    if (character) SetActiveCharacter(character);
    SwitchToSmallCellCharacterListMode();
    tabs.Select(Tab::Outfit);
    // Shows the character even if the list lacks them.
    if (character && activeCharacterInfo != character) SetDisplayCharacterByInventoryInfo(character);
    DelayFrame(*this, delayFrame, [this, selectPremiumCostumeItemCode] {
        // The player may have changed the tab during the delay, and the view or character may be
        // missing, so everything is checked again.
        if (currentTab != Tab::Outfit || !activeCharacterInfo || !characterOutfitView) return;
        // Without a given costume, the one that the character wears is selected.
        if (selectPremiumCostumeItemCode)
            characterOutfitView->SelectPremiumCostumeCell(*selectPremiumCostumeItemCode);
        else
            characterOutfitView->OnChangedCostume(activeCharacterInfo->CostumeCode());
    });
}

void CharacterWindow::ShowTab(Tab tab)
{
    // Covers the cleared selection in Open as well as tab changes that arrive while the window is
    // closed.
    if (tab == noTab || !IsOpen()) return;
    if (tab == Tab::TeamFormation) return ShowPartyFormationTab();
    // Must run before EnterTab, which replaces currentTab and hides the formation views.
    if (hasTab && IsTeamFormaitonCharacterListMode()) ResumeTeamFormationSelectedCell();
    // The order matters: called the other way round, EnterTab would hide the view that ShowView
    // has just made visible.
    EnterTab(tab);
    ShowView(tab);
    SetupCharacterLists(true);
    const std::string_view tutorial = TutorialOf(tab);
    if (const auto& tutorials = TutorialManager::GetInstance(); tutorials && !tutorial.empty())
        tutorials->StartMenuTutorial(tutorial);
    SetTutorialButton(tutorial);
    if (tab == Tab::Equipment) OnEquipView();
    if (tab == Tab::Evolution) OnEvolutionView();
}

void CharacterWindow::EnterTab(Tab tab)
{
    // Compares with the old tab, so it must precede the assignment to currentTab. Entering the
    // same tab again isn't reported, and neither is the colosseum's team formation.
    if (const auto& badges = BadgeManager::GetInstance();
        badges && tab != currentTab && !(IsColosseum && tab == Tab::TeamFormation))
        badges->UpdateCampaignTarget(static_cast<int>(tab));
    currentTab = tab;
    hasTab = false; // the callbacks of the views that get hidden here must do nothing
    for (const Ref<Component>& view : std::initializer_list<Ref<Component>>{teamFormaitonCharacterList,
             colosseumCharacterList, teamFormationView, colosseumTeamFormationView, characterStatsView,
             equipInfoListView, skillInfoView, levelUpView, characterEvolutionView, characterLimitBreakView, display})
        SetActive(view, false);
    CheckNewBadgeAllCharacter();
    // The outfit view isn't in the list above. It has its own way of closing, which is skipped
    // when its own tab is entered.
    if (characterOutfitView && tab != Tab::Outfit) characterOutfitView->CloseClear();
    // Trying on a costume ends with the tab. Only the costume is dropped; avatarData stays until
    // the next Open.
    display->fitting.costumeCode = 0;
    hasTab = true;

    const bool isFormation = tab == Tab::TeamFormation;
    SetActive(formationArea, isFormation);
    SetActive(tabArea, !isFormation);
    SetActive(characterListArea, false);
    SetActive(characterThumbnailScrollArea, false);
    SetActive(switchDisplayStyleButton, !isFormation && tab != Tab::Outfit);
    SetActive(searchNames, isFormation || IsListView());
    SetActive(characterCount, isFormation || tab == Tab::States);
    SetActive(equipmentCount, tab == Tab::Equipment);
    SetActive(goldInfo, Spends(tab));
    SetActive(stoneObject, tab == Tab::LevelUp);
    display->ShowLeftButtons(tab != Tab::Outfit);
}

void CharacterWindow::ShowView(Tab tab)
{
    // Creates a view the first time its tab is shown and keeps it for later visits. A view that
    // already exists is only activated, and without a template a missing view stays missing. Team
    // formation isn't among the calls below because ShowTab sends it elsewhere.
    const auto show = [&](Tab its, auto& view, const auto& from) {
        if (tab != its) return;
        if (!view && from) view = &from.Make(&tabArea->transform);
        SetActive(view, true);
    };
    show(Tab::States, characterStatsView, characterStatsBase);
    show(Tab::Equipment, equipInfoListView, equipInfoListBase);
    show(Tab::Skill, skillInfoView, skillInfoBase);
    show(Tab::LevelUp, levelUpView, levelUpBase);
    show(Tab::Evolution, characterEvolutionView, characterEvolutionBase);
    show(Tab::LimitBreak, characterLimitBreakView, characterLimitBreakBase);
    show(Tab::Outfit, characterOutfitView, characterOutfitBase);
}

void CharacterWindow::SetUpView(Tab tab)
{
    // This copy keeps the character alive even if setting up a view replaces activeCharacterInfo.
    const Character character = activeCharacterInfo;
    if (!character) return;
    // Outfit has no toggle and thus no status of its own, so it is tested first and pageStatuses
    // isn't read for it. Only Active makes a page operable: with a status that is neither Active
    // nor Inactive the tab can still be selected, but the equipment and skill views are told that
    // it isn't operable.
    const bool isOperable = tab == Tab::Outfit || pageStatuses[static_cast<std::size_t>(tab)] == PageStatus::Active;
    if (tab == Tab::States && characterStatsView) {
        characterStatsView->SetUp(*character, CharacterStats::AbilityCharacterType::PartyCharacter, !IsReplay);
        // CheckNewBadgeAllCharacter uses up this mark when the tab is left or the window closes.
        isOpenedStatsTab = true;
    } else if (tab == Tab::Equipment && equipInfoListView) {
        equipInfoListView->Initialize(character, isOperable);
    } else if (tab == Tab::Skill && skillInfoView) {
        skillInfoView->SetUp(
            character, YondelFacilityInstallModel::Get().UnlockSkillLevel().has_value(), false, isOperable);
        if (!isOperable) skillInfoView->DisableUpgradeButtons();
    } else if (tab == Tab::LevelUp && levelUpView) {
        levelUpView->SetUp(character, IsTeamAffiliation(character->Serial));
    } else if (tab == Tab::Evolution && characterEvolutionView) {
        characterEvolutionView->SetUp(character);
    } else if (tab == Tab::LimitBreak && characterLimitBreakView) {
        characterLimitBreakView->SetUp(character);
    } else if (tab == Tab::Outfit && characterOutfitView) {
        // The code is stored first, because Show and LoadAvatar both read it from the fitting. The
        // load is forced, and the camera stays where it is while the player compares costumes.
        characterOutfitView->SetUp(character, [this](const Character& dressed, std::uint64_t costumeCode) {
            display->fitting.costumeCode = costumeCode;
            display->Show(dressed);
            LoadAvatar(dressed, true, false);
        });
    }
}

void CharacterWindow::SetUpUpperCurrencyMenu()
{
    const auto& inventory = ItemInventoryModel::Get();
    SetTextKey(equipmentCountLabel, "DIC_CMN_FRACTION_FORMAT2", inventory.EquipmentCount(), inventory.EquipmentLimit());
    UIUtility::SetLabelText(characterCountLabel, std::to_string(inventory.CharacterCount()));
    SetTextKey(monsterCharacterCountLabel, "DIC_CMN_FRACTION_FORMAT2", inventory.GetMonsters().size(),
        inventory.MonsterLimit());
}

void CharacterWindow::SetTutorialButton(std::string_view key)
{
    SetActive(tutorialButton, !IsColosseum);
    if (tutorialButton && !IsColosseum) tutorialButton->SetUp(key);
}

void CharacterWindow::SetFilterButtonActive(bool active) { SetActive(filterButtonRoot, active); }
void CharacterWindow::SetSortButtonActive(bool active) { SetActive(characterSortButton, active); }

void CharacterWindow::UpdateBadgeAll()
{
    UpdateTabBadges();
    ForEachCell([this](UICharacterCellBase& cell) { UpdateCharacterCellBadge(cell); });
}

void CharacterWindow::UpdateCharacterCellBadge(UICharacterCellBase& cell)
{
    if (!cell.CharacterInfo()) return;
    // These checks aren't exclusive: on the evolution tab a cell updates its campaign badge and
    // its evolvable badge. ActivateTextBadge therefore comes last, after all of them.
    if (Spends(currentTab)) cell.UpdateCampaignBadge();
    if (currentTab == Tab::States) cell.UpdateNewBadge();
    if (currentTab == Tab::Evolution) cell.UpdateEvolvableBadge();
    if (currentTab == Tab::LimitBreak) cell.UpdateLimitBreakableBadge();
    if (currentTab == Tab::Equipment) {
        // One hit for either index is enough for the mark; without a manager it is turned off.
        const auto& badges = BadgeManager::GetInstance();
        cell.UpdateNotificationBadge(badges && (badges->HasUpperRankEquipment(*cell.CharacterInfo(), 0) ||
                                                   badges->HasUpperRankEquipment(*cell.CharacterInfo(), 1)));
    }
    cell.ActivateTextBadge();
}

// Called when the player leaves the tab, so that new characters keep their badges until then.
void CharacterWindow::CheckNewBadgeAllCharacter()
{
    // The exchange makes one visit to the stats tab count once: further calls do nothing until the
    // tab is set up again. It is only reached if there is a manager, so without one the mark is
    // kept.
    if (const auto& badges = BadgeManager::GetInstance(); badges && std::exchange(isOpenedStatsTab, false))
        badges->CheckAllCharacter();
}

void CharacterWindow::ShowRuneConfirmWindow(const Shared<EquipmentInventoryInfo>& equipMaterial)
{
    UIEquipmentBoard::OpenWorn(equipMaterial, activeCharacterInfo);
}

void CharacterWindow::SwitchLibraryMode()
{
    using Detail = UICharacterLibraryDetailWindow;
    const auto& library = CharacterLibraryManager::GetInstance();
    const auto entry = library && activeCharacterInfo ? library->FindCharacter(activeCharacterInfo->BaseCharacterCode())
                                                      : std::nullopt;
    // A character without a library entry can't be shown there, so the window stays as it is.
    if (!entry) return;
    // The callback is tied to this opening of the window because it still reads the active
    // character and the tab. For the same reason Close comes last, after the detail window has
    // been set up.
    WindowManager::CreateAndOpen<Detail>(WhileAlive(WhileOpen(), [this, entry](Detail& detail) {
        detail.SetUpWithSwitchCharacterWindow(
            *entry, activeCharacterInfo->IsMonster() ? OrEmpty(activeCharacterInfo->Data()).rarity : 0);
        // Skill and equipment lead to their counterparts in the library; every other tab leads to
        // Ability.
        detail.ToggleToTab(currentTab == Tab::Skill       ? Detail::Tab::Skill
                           : currentTab == Tab::Equipment ? Detail::Tab::Equipments
                                                          : Detail::Tab::Ability);
        Close();
    }));
}

} // namespace yondel
