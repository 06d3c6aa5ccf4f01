/*
 * Runs the screen that stays up while the player walks the field: it builds the parts that the
 * area needs, listens to models and settings, and shows, hides or resizes its controls. OnCreate
 * makes the area parts and sets what is visible at the start. OnAppear then subscribes to events
 * and also applies several current values, so that the view doesn't depend on a later change.
 * OnDisappear saves the autopilot mode and tells the window manager that the menu has closed.
 * Click handlers pass requests on to models, managers or other windows.
 */
#include "menus/field_menu/ui_field_menu.h"

#include "boot/game_main_object.h"
#include "boot/title/title_scene.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/notices/ui_field_duel_held_notification.h"
#include "core/object_helpers.h"
#include "core/platform/developer_build.h"
#include "core/settings/game_config.h"
#include "field/field_scene.h"
#include "field/map/auto_search/auto_search_manager.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/field_manager.h"
#include "field/objects/hud/field_texts.h"
#include "field/objects/hud/ui_field_target_info.h"
#include "items/boosts/ui_boost_item_indicator.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "items/notices/field_notices.h"
#include "items/notices/get_rare_item_information_model.h"
#include "menus/achievements/ui_field_achievement_notification.h"
#include "menus/field_menu/area_timers.h"
#include "menus/field_menu/field_chat_line.h"
#include "menus/field_menu/member_list.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/maps/field/ui_mini_map.h"
#include "menus/notices/area_notices.h"
#include "menus/options/ui_enelgy_saving_window.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "modes/enigma/field/order_views.h"
#include "modes/enigma_model.h"
#include "modes/war/history/war_history_model.h"
#include "modes/war/menu/war_ranking_model.h"
#include "modes/war/ui_field_war_banner.h"
#include "modes/war_models.h"
#include "net/network_manager.h"
#include "player/user_flag_model.h"
#include "shop/lottery/announcement_windows.h"
#include "social/feed/ui_active_feed_list.h"
#include "social/party/field_party_model.h"
#include "story/quests/field_quest_notices.h"
#include "ui/dialog/notices.h"
#include "ui/motion/running_numbers.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

#include "engine/ui/tween.h"

namespace yondel {
namespace {

// Sets absolute local values: a part that isn't small goes to position 0 and scale 1, whatever it
// had before. Parts must therefore be laid out with 0 and 1 as their normal state. An unassigned
// part is skipped.
void Scale(const Ref<Transform>& part, bool isSmall, Vec3 offset, float scale)
{
    if (!part) return;
    part->SetLocalPosition(isSmall ? offset : Vec3(0));
    part->SetLocalScale(isSmall ? Vec3(scale, scale, 1) : Vec3(1));
}

} // namespace

UIFieldMenu::UIFieldMenu() = default;

// Null while no field menu exists, so callers have to test the result.
UIFieldMenu* UIFieldMenu::Current()
{
    return dynamic_cast<UIFieldMenu*>(WindowManager::GetWindow(WindowIndex::FieldMenu));
}

UIMiniMap* UIFieldMenu::GetMiniMap() const { return minimap.Get(); }
UIActiveFeedList* UIFieldMenu::ActiveFeedList() const { return activeFeedList.Get(); }
UIFieldTargetInfo* UIFieldMenu::GetUIFieldTargetInfo() const { return uIFieldTargetInfo.Get(); }
TweenAlpha* UIFieldMenu::GetMenuItemRootTweenAlpha() const
{
    return MenuItemRoot ? MenuItemRoot->Get<TweenAlpha>() : nullptr;
}

void UIFieldMenu::OnCreate()
{
    MakeAreaParts();
    // The party slots stay hidden until ActionUpdateFieldPartyIcon receives a party to show.
    UIUtility::SetActiveObjects(ptMembersObjs, false);
    UIUtility::SetActive(autoMoveStopButton, false);
    UIUtility::SetActive(debugMenuButton, isDeveloperBuild);
    UpdateMovePadStatus();
}

// Creates what only some areas need. A plain area gets nothing, and the other kinds get the member
// list; a war adds its banner before it, and an enigma area adds the order feed after it.
void UIFieldMenu::MakeAreaParts()
{
    const AreaKind area = CurrentAreaKind();
    if (area == AreaKind::Plain) return;
    if (area == AreaKind::War) UIUtility::InstantiateGetComponent(warBannerRoot, warBanner);
    UIUtility::InstantiateGetComponent(MemberListArea, dungeonMemberList);
    if (area != AreaKind::Enigma) return;
    enigmaOrderFeed = UIUtility::InstantiateGetComponent(enigmaOrderFeedRoot, enigmaOrderFeedPrefab);
    if (enigmaOrderFeed) enigmaOrderFeed->SetTargetInfo(uIFieldTargetInfo.Get());
    // Hidden until the model reports an active order; see HearEnigma.
    UIUtility::SetActive(enigmaOrderFeed, false);
}

void UIFieldMenu::OnAppear()
{
    FieldMenuBar::OnAppear();
    HearMovement();
    HearChat();
    HearNotices();
    HearBoosts();
    HearEnigma();
    if (const auto& scene = FieldScene::GetInstance())
        Hear(scene->OnReceiveTimeoutMessage, UIAreaTimeoutMessageWindow::OpenAreaTimeoutMessageWindow);
    Hear<&UIFieldMenu::ActionUpdateFieldPartyIcon>(FieldPartyModel::Get().ActionUpdatePartyInfoFieldMenu);
    // Sent after the subscription above, so that the answer finds its listener.
    FieldPartyModel::Get().SendRequestGetSelfPartyInfo();
    Hear<&UIFieldMenu::OnUpdateTutorialFlags>(UserFlagModel::GetInstance().OnUpdateTutorialFlags);

    auto& hides = Config::GetGameConfig().HideFieldMenu;
    Hear<&UIFieldMenu::UpdateHideFieldMenu>(hides.OnChange);
    UpdateHideFieldMenu(hides);

    NotifyFieldMenuOpen();
    ChangeUiFieldScale(Config::GetGameConfig().IsSmallFieldMenu);
    ChangeMiniMapScale(Config::GetGameConfig().IsSmallMiniMap);
    // Reads the rare-item state anew on each call, so a search result that arrives later can't
    // take the place of a rare-item button that is still due.
    const auto showResult = [this] { ShowResultButton(GetRareItemInformationModel::Get().IsGotRareItem()); };
    if (const auto& search = AutoSearchManager::GetInstance())
        Hear(search->OnResult, showResult); // the result may come after the menu has opened
    showResult();
}

void UIFieldMenu::UpdateHideFieldMenu(bool hide) { UIUtility::SetActiveObjects(hideObjectList, !hide); }

void UIFieldMenu::OnDisappear()
{
    if (const auto& library = CharacterLibraryManager::GetInstance()) library->DisableObservingItemInventory();
    AutopilotManager::SaveAutopilotModeConfig();
    NotifyFieldMenuClose();
}

void UIFieldMenu::NotifyFieldMenuOpen()
{
    if (const auto& windows = WindowManager::GetInstance()) windows->OnFieldMenuOpen();
}

void UIFieldMenu::NotifyFieldMenuClose()
{
    if (const auto& windows = WindowManager::GetInstance()) windows->OnFieldMenuClose();
}

// The two tweens run in opposite senses: forward shows the menu items, whereas reverse brings the
// minimap back. HideFieldUIElements must mirror both.
void UIFieldMenu::ShowFieldUIElements()
{
    if (TweenAlpha* fade = GetMenuItemRootTweenAlpha()) fade->PlayForward();
    UIUtility::SetActive(boostItemIndicator, true);
    if (auto* slide = minimap ? minimap->object.Get<TweenPosition>() : nullptr) slide->PlayReverse();
    UpdateMovePadStatus();
    NotifyFieldMenuOpen();
}

void UIFieldMenu::HideFieldUIElements()
{
    if (TweenAlpha* fade = GetMenuItemRootTweenAlpha()) fade->PlayReverse();
    if (auto* slide = minimap ? minimap->object.Get<TweenPosition>() : nullptr) slide->PlayForward();
    UIUtility::SetActive(boostItemIndicator, false);
    NotifyFieldMenuClose();
    // The emotion window is a window of its own and doesn't vanish with the parts hidden above.
    WindowManager::Close(WindowIndex::EmotionWindow);
}

void UIFieldMenu::UpdateFieldMenuButtonStatus(bool isShow)
{
    UIUtility::SetActive(GetMenuButton(), isShow);
    UIUtility::SetActive(chatButton, isShow);
}

float UIFieldMenu::FieldMenuScale() const { return Config::GetGameConfig().IsSmallFieldMenu ? fieldMenuScale : 1; }

void UIFieldMenu::ChangeUiFieldScale(bool isSmall)
{
    // Transforms and offsets are paired by index, and the shorter list sets the limit: with five
    // transforms and three offsets, only the first three are changed.
    for (std::size_t i = 0; i < std::min(scalingTransies.size(), scalingOffsetPositions.size()); ++i)
        Scale(scalingTransies[i], isSmall, scalingOffsetPositions[i], fieldMenuScale);
}

void UIFieldMenu::ChangeMiniMapScale(bool isSmall)
{
    Scale(miniMapScalingTrans, isSmall, miniMapScalingOffsetPosition, miniMapScale);
}

// The minimap object must be active and its scale not exactly zero, as a zero scale also makes it
// invisible. Without a colosseum manager, that last condition doesn't block the map.
bool UIFieldMenu::IsCanOpenMap() const
{
    const auto& colosseum = ColosseumManager::GetInstance();
    return miniMapCollet && miniMapCollet->Active() && miniMapCollet->transform.LocalScale() != Vec3(0) &&
           !(colosseum && colosseum->NeedsToReturnMenu());
}

void UIFieldMenu::OpenClosedMenuBar()
{
    if (UIFieldMenu* menu = Current(); menu && menu->IsClosedFieldMenu()) menu->OnClickGameMenu();
}

void UIFieldMenu::TransitionToFacilityEdit()
{
    WindowManager::CloseOpenWindows();
    // Opens the game menu one frame after the closing, not within the same call.
    DelayNextFrame(*this, [] { UIGameMenu::Show([](UIGameMenu& menu) { menu.OpenMainWindow(); }); });
}

void UIFieldMenu::ActionUpdateFieldPartyIcon(const std::shared_ptr<const FieldPartyInfo>& partyInfo)
{
    // Clears all slots first, so that a null party, leaving the party or a smaller party leaves no
    // old icons behind.
    UIUtility::SetActiveObjects(ptMembersObjs, false);
    if (!partyInfo || !FieldPartyModel::Get().isJoiningParty()) return;

    const bool isEnigma = CurrentAreaKind() == AreaKind::Enigma;
    const std::size_t most = isEnigma ? std::uint32_t{GameSettingsHelper::FieldPartyMaxMembersInEnigma}
                                      : std::uint32_t{GameSettingsHelper::FieldPartyMaxMembers};
    const auto members = partyInfo->MembersInOrder();
    // Bounded by the area's limit, the members and both lists of slots, since the body indexes all
    // three lists. With four members but three icons, i stops at 2.
    for (std::size_t i = 0; i < std::min({most, members.size(), ptMembersObjs.size(), ptMemberIcons.size()}); ++i) {
        // An account id of 0 or a member without character data is skipped. Its slot stays hidden,
        // and later members keep their own index.
        const auto character = members[i].AccountId != 0 ? members[i].GetMemberAsCharacter() : nullptr;
        if (!character) continue;
        ptMembersObjs[i]->SetActive(true);
        ptMemberIcons[i]->Setup(character, false);
    }
    const Ref<UITable> table = isEnigma ? ptTableInEnigma : ptTable;
    if (!table) return;
    // The same slots serve both tables, so they are moved to the one for this area before it is
    // laid out again.
    for (const auto& member : ptMembersObjs) member->transform.SetParent(&table->transform, false);
    table->Reposition();
}

// Each subscription comes before the model call or direct update that follows it, so that an event
// raised by that call already reaches the handler. The feed exists only in enigma areas, hence the
// null tests.
void UIFieldMenu::HearEnigma()
{
    EnigmaModel& enigma = EnigmaModel::Get();
    // An empty order hides the feed and leaves its contents alone; Setup needs a real order.
    Hear(enigma.OnUpdateActiveEnigmaOrder, [this](const std::optional<enigma_order_struct>& order) {
        UIUtility::SetActive(enigmaOrderFeed, order.has_value());
        if (enigmaOrderFeed && order) enigmaOrderFeed->Setup(*order);
    });
    enigma.SetActiveEnigmaOrder();
    Hear(enigma.OnUpdateAcceptedTimeLimitEnigmaOrder, [this](bool accepted) {
        if (enigmaOrderFeed) enigmaOrderFeed->SetBadge(accepted);
    });
    enigma.UpdateAcceptedTimeLimitEnigmaOrder();
    Hear<&UIFieldMenu::OnUpdateEnigmaForceExitRemainingTime>(enigma.OnUpdateEnigmaForceExitTime);
    OnUpdateEnigmaForceExitRemainingTime(enigma.ForceExitTime());
}

void UIFieldMenu::OnUpdateEnigmaForceExitRemainingTime(std::uint64_t forceExitTime)
{
    // A time of 0 means that no forced exit is pending. Outside enigma areas the countdown stays
    // hidden even with a time set.
    const bool counts = forceExitTime != 0 && CurrentAreaKind() == AreaKind::Enigma;
    UIUtility::SetActive(enigmaForceExitRemainingTimeRoot, counts);
    if (counts)
        UIRemainingTimeExtend::SafeSet(
            enigmaForceExitRemainingTime, forceExitTime, UIRemainingTime::FormatType::Common);
}

void UIFieldMenu::OnUpdateTutorialFlags(const UserFlagCategory& category)
{
    // While the game menu is active the bit is left set, so a later update can still act on it.
    if (category.GetBitValue(UserFlagKey::IndexTutorialUnlockGacha) == 0 ||
        WindowManager::IsActiveWindow(WindowIndex::GameMenu))
        return;
    // The bit is a one-time request. It is cleared before the window opens, so that a further
    // update of the flags doesn't open the window again.
    UserFlagModel::GetInstance().UpdateBit(UserFlagKey::CategoryTutorial, UserFlagKey::IndexTutorialUnlockGacha, false);
    if (!FieldManager::HasYondel()) return;
    WindowManager::CreateAndOpen<UILotteryUnlockWindow>();
}

// Does nothing without a tutorial manager, after the tutorial has ended or while its window is
// open.
void UIFieldMenu::CheckTutorialEvolutionLevel()
{
    if (!TutorialManager::GetInstance() || TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialEvolutionLevel))
        return;
    if (IfOpen(WindowIndex::TutorialEvolutionLevel)) return;
    for (const auto& [serial, character] : ItemInventoryModel::Get().CharacterInventoryInfoDic()) {
        // The threshold is inclusive: level 29 is passed over, level 30 starts the tutorial. The
        // first match in the dictionary's order is taken and the loop ends there.
        if (character->Level < evolutionLevel) continue;
        // Stored before the request, so that the character is known when the tutorial starts.
        EvolutionLevelChara = character;
        return WindowManager::PerformedToCreateAndWindow<&UITutorialControl::RequestTutorialType>(
            UITutorialControl::TutorialType::evolutionLevel, nullptr);
    }
}

/// The buttons for found rare items and for the automatic search's result share a place. The former has priority.
void UIFieldMenu::ShowResultButton(bool hasRareItem)
{
    const auto& search = AutoSearchManager::GetInstance();
    UIUtility::SetActive(getRareItemInformation, hasRareItem);
    // With a rare item, this button is hidden even if a result is waiting. Without one, it appears
    // only if the search manager exists and has a result; otherwise both buttons are hidden.
    UIUtility::SetActive(autoSearchResultButton, !hasRareItem && search && search->HasAutoSearchResult());
}

void UIFieldMenu::OnClickGetRareItemInformation()
{
    GetRareItemInformationModel::Get().CallGetRareItemWindow();
    // Passing false frees the shared place, so a waiting search result gets its button now.
    ShowResultButton(false);
}

void UIFieldMenu::OnClickAutoSearchResult()
{
    if (const auto& search = AutoSearchManager::GetInstance()) search->RequestOpenResultUI();
    // Hidden even if no search manager exists to open the result.
    UIUtility::SetActive(autoSearchResultButton, false);
}

// A free function that uses only the window manager, so it also works while no field menu exists.
void ToggleEmotionWindow()
{
    WindowBase* window = IfOpen(WindowIndex::EmotionWindow);
    if (window)
        window->Close();
    else
        WindowManager::CreateAndOpen(WindowIndex::EmotionWindow);
}

void UIFieldMenu::OnClickEmotion() { ToggleEmotionWindow(); }

void UIFieldMenu::OnClickFieldParty()
{
    WindowManager::CloseLastOpenWindow();
    WindowManager::CreateAndOpen(WindowIndex::FieldPartyWindow);
}

// Requests again the log that the model itself holds as selected.
void UIFieldMenu::OnClickWarHistory() { WarHistoryModel::Get().Request(WarHistoryModel::Get().selectedLog); }

void UIFieldMenu::OnClickEnelgySaving()
{
    Ask("DIC_ENELGYSAVING_QUESTION", [] { WindowManager::CreateAndOpen<&UIEnelgySavingWindow::Setup>(); });
}

void UIFieldMenu::OnGotoTitleMenu()
{
    Ask("DIC_OTHER_POPUP_MENU_GOTO_TITLE_DIALOG", [] {
        // Offline there is no connection to drop, so the title scene is requested directly.
        // Online, this code only disconnects and requests no scene.
        if (GameMainObject::IsOfflineMode()) return TitleScene::RequestSceneMove();
        if (const auto& network = NetworkManager::GetInstance()) network->DisconnectServer();
    });
}

void UIFieldMenu::OnClickDebugMenu()
{
    // In other builds the body is empty, but the method remains because the header's handler list
    // refers to it. OnCreate hides the button there.
    if constexpr (isDeveloperBuild) WindowManager::CreateAndOpen(WindowIndex::PreproDebug);
}

} // namespace yondel
