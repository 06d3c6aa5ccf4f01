/*
 * Keeps the made windows in an array by WindowIndex and lets the game make, open, close, delete
 * and hide them by index or tag. Requests for a missing window go to its WindowGenerator, whose
 * first action stores the window here and whose later ones open or use it. Windows also register
 * as users of shared effects such as blur. Requests to hide something are collected in
 * TemporarilyHideInfo objects and applied in OnLateUpdate, or when the target is enabled. Without
 * an instance GetWindow answers null.
 */
#include "ui/window/window_manager.h"

#include "masterdata/helpers/string_table_helper.h"
#include "player/surroundings.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/withdraw_openings.h"

#include "engine/log.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_widget.h"

#include <algorithm>
#include <ranges>
#include <unordered_map>

namespace yondel {
namespace {

/// The menus that are remembered as last opened.
constexpr WindowIndex historyIncludeWindows[] = {WindowIndex::QuestList, WindowIndex::QuestDetailWindow,
    WindowIndex::FieldPartyWindow, WindowIndex::ExpandMap, WindowIndex::UserInformation, WindowIndex::PresentBoxWindow,
    WindowIndex::TeamformationLeaderSelectWindow, WindowIndex::TeamFormationSelectWindow,
    WindowIndex::CharacterPopupMenuWindow, WindowIndex::GuildWindow, WindowIndex::GuildDetailWindow,
    WindowIndex::GuildRequestWindow, WindowIndex::GuildMemberWindow, WindowIndex::GuildItemSupportWindow,
    WindowIndex::GuildColosseumSettingWindow, WindowIndex::GuildMissionInfoWindow, WindowIndex::ShopWindow,
    WindowIndex::ColosseumPopupMenuWindow, WindowIndex::ColosseumEventRankingWindow, WindowIndex::InventoryWindow,
    WindowIndex::AdvancedInventoryWindow, WindowIndex::LotteryWindow, WindowIndex::ColosseumMenu,
    WindowIndex::DailyBossMenu, WindowIndex::LegendaryBossPartyPreparationWindow, WindowIndex::OthersPopupMenuWindow,
    WindowIndex::OptionMenuWindow, WindowIndex::AchievementWindow, WindowIndex::RaidBossListMenu,
    WindowIndex::CharacterLibraryWindow, WindowIndex::CharacterLibraryDetailWindow, WindowIndex::TowerMenu,
    WindowIndex::FriendWindow, WindowIndex::FriendRequestWindow, WindowIndex::InheritanceWindow,
    WindowIndex::StaminaRecoveryWindow, WindowIndex::StoryWindow, WindowIndex::StoryLogWindow,
    WindowIndex::CharacterInfoWindow, WindowIndex::ConsumableItemInventory, WindowIndex::InventoryItemInfo,
    WindowIndex::UniversalAnimaChangeWindow, WindowIndex::SellManyWindow, WindowIndex::ItemSelectWindow,
    WindowIndex::GuildFlagWindow, WindowIndex::GuildDetailedSearchWindow, WindowIndex::GuildItemSupportFilterWindow,
    WindowIndex::BPRankingWindow, WindowIndex::JoinEliteDungeonWindow, WindowIndex::WarRoundResultWindow,
    WindowIndex::WarPlayerListWindow, WindowIndex::WarHistoryWindow, WindowIndex::WarFieldEffectListWindow,
    WindowIndex::WarBattleConfirmationWindow, WindowIndex::PlayVoiceWindow, WindowIndex::AutoSellSettingWindow,
    WindowIndex::BrackenwardMainWindow, WindowIndex::EnigmaOrderListWindow, WindowIndex::EnigmaRankingWindow,
    WindowIndex::EnigmaMenuWindow, WindowIndex::CrossStoryDetailWindow, WindowIndex::AnimaConverterAnimaSelectWindow,
    WindowIndex::AnimaConverterCompleteWindow, WindowIndex::AnimaConverterRateSelectWindow,
    WindowIndex::AnimaConverterSetWindow, WindowIndex::EquipSmithingFromMaterialCharacterListWindow,
    WindowIndex::OptionFeedOrderWindow, WindowIndex::ArenaTopMenu, WindowIndex::ArenaOpponentWindow,
    WindowIndex::ArenaBattleConfirmationWindow, WindowIndex::AdventurerGuideWindow,
    WindowIndex::AdventurerGuideDetailWindow, WindowIndex::NameFilterWindow, WindowIndex::ShowUsingItemWindow,
    WindowIndex::CharacterListWindow, WindowIndex::SupportWindow, WindowIndex::SupportResultWindow,
    WindowIndex::BookShelfMainWindow, WindowIndex::EquipmentBoardEffectDialog, WindowIndex::EquipmentBoard,
    WindowIndex::TrainingSelectCharacterWindow, WindowIndex::RecycleMonsterWindow,
    WindowIndex::EquipSmithingCraftWindow, WindowIndex::EquipSmithingSelectMaterialWindow,
    WindowIndex::EquipmentLimitBreakWindow, WindowIndex::ItemSynthesisWindow, WindowIndex::EquipmentSynthesisWindow,
    WindowIndex::YondelPartsSynthesisWindow, WindowIndex::CommonSynthesisSelectResultWindow,
    WindowIndex::MailMainWindow, WindowIndex::MailUserInfoListWindow, WindowIndex::YondelPartsEvolutionConfirmation,
    WindowIndex::EvolutedYondelPartsInfo, WindowIndex::YondelPartsExteriorInfo, WindowIndex::YondelBodyInfo,
    WindowIndex::PurchaseYondelPartsInfo, WindowIndex::PurchaseYondelPartsExteriorInfo,
    WindowIndex::YondelFacilitySelectTalkWindow, WindowIndex::EquipmentBoardConfirmDialog,
    WindowIndex::EquipChangeConfirmDialog, WindowIndex::RuneResetConfirmDialog, WindowIndex::CharacterMultiSelectWindow,
    WindowIndex::EquipSmithingTopMenu, WindowIndex::EvolveUseStoneWindow, WindowIndex::SoundPlayerWindow,
    WindowIndex::AutoSearchDetail, WindowIndex::AnimaEnhanceWindow, WindowIndex::AnimaEnhanceCharacterSelectWindow,
    WindowIndex::AnimaEnhanceSmallConfirmWindow, WindowIndex::AnimaEnhanceLargeConfirmWindow,
    WindowIndex::AnimaEnhanceValueWindow, WindowIndex::AnimaEnhanceResultWindow,
    WindowIndex::AnimaEnhanceCheckPointInfoWindow, WindowIndex::AnimaEnhanceChangeCheckPointWindow};

} // namespace

void WindowManager::OnCreate()
{
    SetInstance(*this);
    temporarilyHide3DUI = TemporarilyHideInfo([](int, int count) { Active3DUIRoot::Show(count == 0); });
    temporarilyHideBattleUI = TemporarilyHideInfo([](int, int count) {
        // Looked up at each call, since the battle's window may be made or deleted long after this
        // reaction was set.
        auto* battle = dynamic_cast<TemporarilyHideBattleUIInfo::Target*>(GetWindow(WindowIndex::BattleMain));
        if (!battle) return;
        if (count == 0)
            battle->Show();
        else
            battle->Hide();
    });
}

// Settles the hide requests made since the last call together. If one window closes and another
// that hides the same target opens in between, the count goes from 1 over 0 back to 1 and the
// target isn't told.
void WindowManager::OnLateUpdate()
{
    // The game menu comes before the field menu, since its main window, when shown again, opens the field menu's bar.
    for (auto& [target, info] : temporarilyHideWindowDic | std::views::reverse) info->OnUpdate();
    temporarilyHide3DUI.OnUpdate();
    temporarilyHideBattleUI.OnUpdate();
}

void WindowManager::OnDestroy()
{
    ApplyBlur();
    RemoveInstance(*this);
    windowList = {};
}

// Starts making a window or joins a making that is under way. If the window exists already,
// generator_action isn't called, so callers have to handle that case first, as CreateAndOpen and
// Perform do.
void WindowManager::MakeWindow(WindowIndex index, const GeneratorAction& generator_action)
{
    if (!IsWindow(index) || GetWindow(index)) return;
    WindowGenerator* generator = WindowGenerator::FindGenerator(index);
    if (!generator) {
        generator = &object.Add<WindowGenerator>();
        generator->CreateWindowIndex = index;
        generator->CreateUIParent = &object;
        // Has to stay the first action: the later ones can then find the window through GetWindow,
        // and WithdrawOpenings skips exactly one action.
        generator->CreateAction.push_back(
            [this, index](WindowBase& window) { windowList[static_cast<std::size_t>(index)] = &window; });
        generator->LoadStart();
    }
    // One request by the player is enough; a later one from the game doesn't take it back. An
    // opening while the game waits for an answer counts as the player's too.
    generator->isPlayerRequest |=
        object.GetScene().Service<TouchInput>().IsPlayerRequest() || CommunicationWaiting::IsWaiting();
    if (generator_action) generator_action(*generator);
}

void WindowManager::Create(WindowIndex index, const GeneratorAction& generator_action)
{
    if (const auto& manager = GetInstance()) manager->MakeWindow(index, generator_action);
}

void WindowManager::CreateAndOpen(
    WindowIndex index, std::optional<WindowIndex> previousWindow, WindowOpenAction windowOpenCallback)
{
    const auto& manager = GetInstance();
    if (!manager) return;
    const auto open = [index, previousWindow, windowOpenCallback = std::move(windowOpenCallback), manager](
                          WindowBase& window) {
        // Runs when the window opens, not when it is requested, so a menu whose making is
        // cancelled isn't remembered.
        manager->SetLastOpenWindow(index);
        manager->WindowOpen(window, previousWindow, windowOpenCallback);
    };
    if (WindowBase* window = GetWindow(index))
        open(*window);
    else
        manager->MakeWindow(index, [&](WindowGenerator& generator) { generator.CreateAction.push_back(open); });
}

// The previous window is set before the opening, because handlers of ActionOnOpen run inside
// OpenWnd and may read it. The callback comes after it, possibly while the opening animation still
// plays.
void WindowManager::WindowOpen(
    WindowBase& window, std::optional<WindowIndex> previousWindow, const WindowOpenAction& windowOpenCallback)
{
    // Reopening an open window keeps its previous window, unless the caller names another one.
    if (previousWindow || !window.IsOpen()) window.previousWindow = previousWindow;
    WindowBase::OpenWnd(&window);
    if (windowOpenCallback) windowOpenCallback(window);
}

// Opens only a window that is already made. Unlike CreateAndOpen it doesn't wait for one that is
// being made, and it leaves previousWindow as it was.
void WindowManager::Open(WindowIndex index)
{
    WindowBase* window = GetWindow(index);
    if (!window) return;
    GetInstance()->SetLastOpenWindow(index);
    WindowBase::OpenWnd(window);
}

void WindowManager::Close(WindowIndex index)
{
    if (WindowBase* window = GetWindow(index))
        WindowBase::CloseWnd(window);
    else
        WindowGenerator::DeleteGenerator(index); // otherwise the window would open once it is made
}
void WindowManager::Close(const std::vector<WindowIndex>& index_list)
{
    for (const WindowIndex index : index_list) Close(index);
}

namespace {

// One common tag is enough to match, but only a window that has all exclusion tags is spared. With
// tags Field (2) and exclusion Event | Child (16 + 256 = 272), a window tagged Field | Event (18)
// matches, since 18 & 272 is just 16; tagged Field | Event | Child (274) it is spared.
bool Concerns(const WindowBase& window, WindowTag tags, std::optional<WindowTag> exclusionTags)
{
    return HasAny(window.GetTags(), tags) && !(exclusionTags && HasAll(window.GetTags(), *exclusionTags));
}

} // namespace

// Keeps matching windows that are still being made from opening. Their tags are known only once
// they exist, so each waiting action is wrapped in a test that runs later. The window is still
// made and stored, but the wrapped actions do nothing for it, including those that would only have
// used it. Actions added after this call aren't affected.
void WithdrawOpenings(WindowTag tags, std::optional<WindowTag> exclusionTags)
{
    const auto withdraw = [=](WindowGenerator& generator) {
        // The first action is the manager's own and stores the window.
        for (auto& open : generator.CreateAction | std::views::drop(1)) {
            // The old action is moved into its replacement before the assignment overwrites it.
            open = [=, open = std::move(open)](WindowBase& window) {
                if (!Concerns(window, tags, exclusionTags)) open(window);
            };
        }
    };
    // A generator whose window is already stored has begun to run its actions, so it is left
    // alone.
    for (int i = 0; i < windowCount; ++i)
        if (auto* generator = WindowGenerator::FindGenerator(WindowIndex(i));
            generator && !WindowManager::GetWindow(WindowIndex(i)))
            withdraw(*generator);
}

void WindowManager::Close(WindowTag tags)
{
    // Comes first, so that openings which handlers request while the windows below close aren't
    // withdrawn.
    WithdrawOpenings(tags);
    GetOpenedWindows(tags, {}, [](WindowBase& window, WindowIndex) {
        window.ForgetWayBack(); // also needed if the player has closed the window and it is still closing
        // Calling Close again would start the closing animation anew.
        if (!window.isDuringCloseAnimation()) window.Close();
    });
}

// Other windows leave the remembered menu unchanged: after QuestList, opening GameMenu keeps
// QuestList as the last one.
void WindowManager::SetLastOpenWindow(WindowIndex index)
{
    if (std::ranges::find(historyIncludeWindows, index) != std::end(historyIncludeWindows)) lastOpenWindow = index;
}

// Closes the remembered menu but goes on remembering it, so OpenLastOpenWindow can bring it back.
// An empty excludeIndex excludes nothing, because lastOpenWindow is known to have a value when the
// two are compared.
void WindowManager::CloseLastOpenWindow(std::optional<WindowIndex> excludeIndex)
{
    const auto& manager = GetInstance();
    if (!manager || !manager->lastOpenWindow || manager->lastOpenWindow == excludeIndex) return;
    WindowBase* window = GetWindow(*manager->lastOpenWindow);
    if (!window || !window->IsOpen()) return;
    // Only the action is dropped. previousWindow stays, unlike with ForgetWayBack, and is still
    // there when OpenLastOpenWindow opens the menu again.
    window->SetWayBack({}); // another window opens in its place
    window->Close();
}

void WindowManager::OpenLastOpenWindow()
{
    const auto& manager = GetInstance();
    if (manager && manager->lastOpenWindow) WindowBase::OpenWnd(GetWindow(*manager->lastOpenWindow));
}

void WindowManager::CloseHistoryIncludeWindows()
{
    for (const WindowIndex index : historyIncludeWindows) {
        // Otherwise closing one menu could lead the player back to another while the loop is still
        // closing them.
        if (WindowBase* window = GetWindow(index)) window->ForgetWayBack();
        Close(index);
    }
}

// Leaves the field menu open and doesn't touch windows that are still being made. Windows that are
// closed already are passed to CloseWnd as well and get ReClose.
void WindowManager::CloseOpenWindows()
{
    for (int i = 0; i < windowCount; ++i) {
        WindowBase* window = GetWindow(WindowIndex(i));
        if (!window || WindowIndex(i) == WindowIndex::FieldMenu) continue;
        window->ForgetWayBack();
        WindowBase::CloseWnd(window);
    }
}

void WindowManager::DeleteWindow(WindowIndex index)
{
    // The entry is emptied before the deletion, so code that runs because of it no longer finds
    // the window through GetWindow. If there was no window, its making is stopped instead.
    const Ref<WindowBase> window = std::exchange(windowList[static_cast<std::size_t>(index)], nullptr);
    if (window)
        window->DeleteThisObject();
    else
        WindowGenerator::DeleteGenerator(index);
}

void WindowManager::Delete(WindowIndex index)
{
    // DeleteWindow uses the index on the array without a check, so an index that is no window has
    // to be stopped here.
    if (const auto& manager = GetInstance(); manager && IsWindow(index)) manager->DeleteWindow(index);
}
void WindowManager::Delete(const std::vector<WindowIndex>& index_list)
{
    for (const WindowIndex index : index_list) Delete(index);
}

void WindowManager::Delete(WindowTag tags, std::optional<WindowTag> exclusionTags)
{
    WithdrawOpenings(tags, exclusionTags);
    for (int i = 0; i < windowCount; ++i) {
        WindowBase* window = GetWindow(WindowIndex(i));
        if (!window || !Concerns(*window, tags, exclusionTags)) continue;
        // Deleting a window during its closing animation makes OnDisable call Closed, which would
        // otherwise still run the way back.
        window->ForgetWayBack();
        Delete(WindowIndex(i));
    }
}

// A window in its closing animation still counts as open and is kept, as are windows that are
// being made.
void WindowManager::DeleteInactiveWindowAll()
{
    for (int i = 0; i < windowCount; ++i) {
        const WindowBase* window = GetWindow(WindowIndex(i));
        if (window && !window->IsOpen()) Delete(WindowIndex(i));
    }
}

WindowBase* WindowManager::GetWindow(WindowIndex index)
{
    const auto& manager = GetInstance();
    return manager && IsWindow(index) ? manager->windowList[static_cast<std::size_t>(index)].Get() : nullptr;
}

// Tries the exact window name, then the window that a component class of this name shows, and last
// the name without a leading UI, so "UIShopWindow" is finally looked up as "ShopWindow". Answers
// nothing if all three fail.
std::optional<WindowIndex> WindowManager::IndexNamed(std::string_view name)
{
    // Built at the first call and kept. The keys are views, so the texts behind NameOf must live
    // as long as the table.
    static const auto byName = [] {
        std::unordered_map<std::string_view, WindowIndex> names;
        for (int i = 0; i < windowCount; ++i) names.emplace(NameOf(WindowIndex(i)), WindowIndex(i));
        return names;
    }();
    if (const auto found = byName.find(name); found != byName.end()) return found->second;
    const ComponentType* type = FindComponentType(name);
    if (const auto index = type ? WindowShownBy(*type) : std::nullopt) return index;
    const auto found = name.starts_with("UI") ? byName.find(name.substr(2)) : byName.end();
    return found != byName.end() ? std::optional(found->second) : std::nullopt;
}

void WindowManager::LogUnregistered(std::string_view className)
{
    if (GetInstance()) Log(LogKind::Error, std::string(className) + " is registered for no window");
}
void WindowManager::LogWrongClass(const WindowBase& window, std::string_view className)
{
    Log(LogKind::Error,
        "window " + window.object.name + " is a " + window.Type().name + ", no " + std::string(className));
}

// A window whose opening animation still runs isn't returned. If both are open, InventoryWindow
// wins.
WindowBase* WindowManager::GetOpenedInventoryWindow()
{
    for (const WindowIndex index : {WindowIndex::InventoryWindow, WindowIndex::AdvancedInventoryWindow}) {
        WindowBase* window = GetWindow(index);
        if (window && window->IsOpend()) return window;
    }
    return nullptr;
}
WindowBase* WindowManager::GetActiveCharacterWindow()
{
    WindowBase* window = GetWindow(WindowIndex::CharacterWindow);
    return window && window->ActiveAndEnabled() ? window : nullptr;
}
// Looks up each window again when its turn comes, so `result` may close or delete windows during
// the walk; one that is no longer open by then is skipped.
void WindowManager::GetOpenedWindows(
    WindowTag tags, std::optional<WindowTag> exclusionTags, const std::function<void(WindowBase&, WindowIndex)>& result)
{
    for (int i = 0; i < windowCount; ++i) {
        WindowBase* window = GetWindow(WindowIndex(i));
        if (window && window->IsOpen() && Concerns(*window, tags, exclusionTags)) result(*window, WindowIndex(i));
    }
}

bool WindowManager::IsActiveWindow(WindowIndex index)
{
    if (!GetInstance()) return false;
    if (const WindowBase* window = GetWindow(index)) return window->IsOpen();
    // A window that is being made counts as active, so callers can see it before it exists. Once
    // it is made, only IsOpen decides.
    return WindowGenerator::FindGenerator(index) != nullptr;
}

bool WindowManager::IsActiveWindow(const std::function<bool(WindowIndex)>& match)
{
    if (!GetInstance()) return false;
    for (int i = 0; i < windowCount; ++i) {
        const WindowBase* window = GetWindow(WindowIndex(i));
        if (window && match(WindowIndex(i)) && window->IsOpen()) return true;
    }
    return WindowGenerator::FindGenerator(match) != nullptr;
}

// Calls the action at once if the window exists, otherwise after its making. With `create` a
// missing window is made for it; without, the action only joins a making that is under way and is
// dropped if there is none.
void WindowManager::Perform(
    WindowIndex index, bool create, std::function<void(WindowBase&, std::optional<WindowIndex>)> action)
{
    const auto& manager = GetInstance();
    if (!manager) return;
    if (!create) manager->SetLastOpenWindow(index);
    if (WindowBase* window = GetWindow(index)) return action(*window, index);
    // Moves the action away, so it may run only once. It also refers to this function's variables,
    // which is possible because MakeWindow calls it before returning and doesn't store it.
    const auto later = [&](WindowGenerator& generator) {
        generator.CreateAction.push_back(
            [action = std::move(action), index](WindowBase& window) { action(window, index); });
    };
    if (create)
        manager->MakeWindow(index, later);
    else if (WindowGenerator* generator = WindowGenerator::FindGenerator(index))
        later(*generator);
}

// Removes the user's old entry and those of destroyed windows before adding, so a user is listed
// once at most. After two calls with true, a single call with false is enough to remove it.
void WindowManager::Register(Users& users, WindowBase& user, bool isUse)
{
    std::erase_if(users, [&](const auto& registered) { return !registered || registered == &user; });
    if (isUse) users.emplace_back(&user);
}

namespace {
bool AnyAlive(const std::vector<Ref<WindowBase>>& users)
{
    // Destroyed windows stay in a list until the next Register, so its size alone says nothing.
    return std::ranges::any_of(users, [](const auto& user) { return bool(user); });
}
} // namespace

// Blurs the field if at least one living user isn't ignored and no living window is in
// effectBlurForceOpenUserList. With two users of which one is ignored, the other still causes the
// blur; with both ignored, or with one window in that list, there is none. Functions that change
// one of the three lists must call this afterwards, as the result isn't computed each frame.
void WindowManager::ApplyBlur()
{
    const bool wanted = std::ranges::any_of(effectBlurUserList, [&](const auto& user) {
        return user && std::ranges::find(ignoreEffectBlurUserList, user) == ignoreEffectBlurUserList.end();
    });
    Surroundings::BlurField(wanted && !AnyAlive(effectBlurForceOpenUserList));
}

void WindowManager::SetEffectBlurUser(WindowBase& user, bool isUse)
{
    const auto& manager = GetInstance();
    if (!manager) return;
    Register(manager->effectBlurUserList, user, isUse);
    manager->ApplyBlur();
    // Blurring the field also hides the 3D UI for as long as the same window is registered.
    SetTemporarilyHide3DUI(user, isUse);
}
void WindowManager::SetEffectBlurForceOpenUser(WindowBase& user, bool isUse)
{
    const auto& manager = GetInstance();
    if (!manager) return;
    Register(manager->effectBlurForceOpenUserList, user, isUse);
    manager->ApplyBlur();
}
void WindowManager::IgnoreEffectBlurUser()
{
    const auto& manager = GetInstance();
    if (!manager) return;
    // A copy of the present users: a window that registers for the first time later blurs again,
    // while these stay ignored until the list is cleared.
    manager->ignoreEffectBlurUserList = manager->effectBlurUserList;
    manager->ApplyBlur();
}
void WindowManager::ClearIgnoreEffectBlurUserList()
{
    const auto& manager = GetInstance();
    if (!manager) return;
    manager->ignoreEffectBlurUserList.clear();
    manager->ApplyBlur();
}

bool WindowManager::IsActivedMenu() { return GetInstance() && AnyAlive(GetInstance()->activedMenuList); }
void WindowManager::SetActivedMenu(WindowBase& user, bool isUse)
{
    if (const auto& manager = GetInstance()) Register(manager->activedMenuList, user, isUse);
}
bool WindowManager::InvalidTouchCharacter()
{
    return GetInstance() && AnyAlive(GetInstance()->invalidTouchCharacterWindowList);
}
void WindowManager::SetInvalidTouchCharacterWindow(WindowBase& user, bool isUse)
{
    if (const auto& manager = GetInstance()) Register(manager->invalidTouchCharacterWindowList, user, isUse);
}

// Makes the entry at the first request, even if the target window doesn't exist yet. The requests
// are kept, and the window gets them when it is enabled.
TemporarilyHideInfo& WindowManager::HideInfoOf(WindowIndex target)
{
    auto& info = temporarilyHideWindowDic[target];
    if (!info) {
        info = std::make_unique<TemporarilyHideInfo>(
            [this, target](int category, int count) { OnHideCount(target, category, count); });
    }
    return *info;
}

// Turns a count into calls on the target window. The interface it implements decides which parts
// it can hide; whatever isn't handled there falls through to TemporirityDisplay for the whole
// window. Windows that decline the call, by default closed ones, catch up when they are enabled.
void WindowManager::OnHideCount(WindowIndex target, int category, int count)
{
    WindowBase* window = GetWindow(target);
    if (!window || !window->IsCallItFromTemporarilyHideCountUpdate()) return;
    const bool free = count == 0;
    if (auto* menu = dynamic_cast<FieldMenuTemporarilyHideInfo::Target*>(window)) {
        using Info = FieldMenuTemporarilyHideInfo;
        switch (category) {
        case Info::OpenFieldMenuBar:
        case Info::ForceCloseFieldMenuBar: {
            // The field menu's bar is open only while a window asks for it and none forces it shut.
            TemporarilyHideInfo& info = HideInfoOf(target);
            // `count` belongs only to the category that has changed, so both are read again. With
            // one request to open and one to force shut, the bar closes; when the latter goes, its
            // category drops to 0, this runs again and the bar opens.
            const bool open =
                info.IsRegistererd(Info::OpenFieldMenuBar) && !info.IsRegistererd(Info::ForceCloseFieldMenuBar);
            return open ? menu->OpenFieldMenuBar() : menu->CloseFieldMenuBar();
        }
        case Info::SwitchHomeButton:
            return menu->SwitchHomeButton(!free);
        case Info::HideFieldUIElements:
            return free ? menu->ShowFieldUIElements() : menu->HideFieldUIElements();
        default:
            window->TemporirityDisplay(free);
            return menu->RepositionChatTable();
        }
    }
    if (auto* menu = dynamic_cast<GameMenuTemporarilyHideInfo::Target*>(window)) {
        using Info = GameMenuTemporarilyHideInfo;
        if (category == Info::CloseState) return menu->SetShowState(free);
        if (category == Info::CloseCurrencyMenuDisplayStatus) return menu->SetCurrencyMenuDisplayStatus(free);
        if (category == Info::DisableCloseButton) return menu->SetCloseButtonActive(free);
        // Doesn't return, so hiding the game menu deactivates its main window here and then hides
        // the menu itself at the end.
        if (category == 0) menu->SetCurrentMainWindowActive(free);
    }
    if (auto* guild = dynamic_cast<GuildWindowTemporarilyHideInfo::Target*>(window)) {
        // This method takes whether to hide, while those of the game menu and the character window
        // take whether to show; hence the negation.
        if (category == GuildWindowTemporarilyHideInfo::HideGuildCurrency) return guild->HideGuildCurrency(!free);
    }
    if (auto* characters = dynamic_cast<CharacterWindowTemporarilyHideInfo::Target*>(window)) {
        using Info = CharacterWindowTemporarilyHideInfo;
        if (category == Info::HideFilterButton) return characters->SetFilterButtonActive(free);
        if (category == Info::HideSortButton) return characters->SetSortButtonActive(free);
    }
    window->TemporirityDisplay(free);
}

void WindowManager::ShowFieldMenu(WindowOpenAction onOpen)
{
    PerformedToCreateAndWindow<WindowBase>(
        [onOpen = std::move(onOpen)](WindowBase& menu) {
            // Done inside the action, so the other menus close in the same step in which the field
            // menu opens. Close also stops the making of these two, which could otherwise open
            // over it afterwards.
            Close({WindowIndex::CharacterWindow, WindowIndex::GameMenu});
            CloseHistoryIncludeWindows();
            WindowBase::OpenWnd(&menu);
            SafeInvoke(onOpen, menu);
        },
        WindowIndex::FieldMenu);
}

void WindowManager::ShowGameMenu(WindowOpenAction onOpen)
{
    PerformedToCreateAndWindow<WindowBase>(
        [onOpen = std::move(onOpen)](WindowBase& menu) {
            WindowBase::OpenWnd(&menu);
            SafeInvoke(onOpen, menu);
            // Without a field menu the cast of null gives null, and this step is left out.
            if (auto* field = dynamic_cast<FieldMenuTemporarilyHideInfo::Target*>(GetWindow(WindowIndex::FieldMenu)))
                field->InitializeGameMenu();
        },
        WindowIndex::GameMenu);
}

void WindowManager::ShowCharacterWindow(WindowOpenAction onOpen)
{
    PerformedToCreateAndWindow<WindowBase>(
        [onOpen = std::move(onOpen)](WindowBase& window) {
            // Calls Open directly, not OpenWnd, so a character window that is already open goes
            // through its opening again, with the handlers and any animation.
            window.Open();
            SafeInvoke(onOpen, window);
        },
        WindowIndex::CharacterWindow);
}

// Answers null if the game menu isn't made, if it names no main window, or if that window isn't
// made.
WindowBase* WindowManager::GetMainWindowOfGameMenu()
{
    const auto* menu = dynamic_cast<GameMenuTemporarilyHideInfo::Target*>(GetWindow(WindowIndex::GameMenu));
    const auto index = menu ? menu->MainWindow() : std::nullopt;
    return index ? GetWindow(*index) : nullptr;
}

// Answers true if the player can't warp now. In the Enigma it also opens a dialog that says so, so
// it is meant for the moment of an attempt and not for repeated queries.
bool WindowManager::InvalidWarp()
{
    if (Surroundings::IsInEnigma()) {
        CommonDialogManager::Open_Ok(StringTableHelper::Get("DIC_ENIGMA_INVALID_WARP"));
        return true;
    }
    return !Surroundings::IsInArea() || InvalidTouchCharacter();
}

// Only records the request; the target follows at the next update. When a window hides another as
// a whole, the other's request against it is withdrawn: if GuildWindow hides ShopWindow and
// ShopWindow then hides GuildWindow, ShopWindow becomes visible and GuildWindow is hidden.
// Requests for single parts (param other than 0) may stand in both directions.
void WindowManager::SetTemporarilyHideWindow(WindowBase& user, WindowIndex target, bool isRegister, int param)
{
    const auto& manager = GetInstance();
    if (!manager) return;
    TemporarilyHideInfo& info = manager->HideInfoOf(target);
    if (isRegister)
        info.Register(user, param);
    else
        info.Unregister(user, param);
    // If two windows hid each other, the player would see neither, so the later one stays visible.
    if (WindowBase* other = GetWindow(target);
        other && other != &user && isRegister && param == 0 && user.ThisWindowIndex)
        manager->HideInfoOf(*user.ThisWindowIndex).Unregister(*other, param);
}

void WindowManager::SetTemporarilyHideWindow(WindowBase& user, WindowTag tag, bool isRegister)
{
    GetOpenedWindows(tag, {}, [&](const WindowBase& window, WindowIndex index) {
        if (&window != &user) SetTemporarilyHideWindow(user, index, isRegister);
    });
}

// Drops the requests of all windows for this category. When those windows unregister later,
// nothing is left to remove, which does no harm.
void WindowManager::ResetTemporarilyHideWindow(WindowIndex target, int param)
{
    if (const auto& manager = GetInstance()) manager->HideInfoOf(target).Reset(param);
}

// Answers by the requests, so it can be true before the target has been told. It searches instead
// of calling HideInfoOf, so that asking creates no entry.
bool WindowManager::IsTemporarilyHidden(WindowIndex target, int param)
{
    const auto& manager = GetInstance();
    if (!manager) return false;
    const auto found = manager->temporarilyHideWindowDic.find(target);
    return found != manager->temporarilyHideWindowDic.end() && found->second->IsRegistererd(param);
}

void WindowManager::SetTemporarilyHide3DUI(WindowBase& user, bool isRegister, int categoryIndex)
{
    const auto& manager = GetInstance();
    if (!manager) return;
    TemporarilyHideInfo& info = manager->temporarilyHide3DUI;
    if (isRegister)
        info.Register(user, categoryIndex);
    else
        info.Unregister(user, categoryIndex);
}
void WindowManager::SetTemporarilyHideBattleUI(WindowBase& user, bool isRegister, int categoryIndex)
{
    const auto& manager = GetInstance();
    if (!manager) return;
    TemporarilyHideInfo& info = manager->temporarilyHideBattleUI;
    if (isRegister)
        info.Register(user, categoryIndex);
    else
        info.Unregister(user, categoryIndex);
}

// WindowBase::OnEnable calls this so that a window opening under a request is hidden at once and
// not only at the next update.
void WindowManager::RefreshTemporarilyHideWindow(WindowIndex target)
{
    if (const auto found = temporarilyHideWindowDic.find(target); found != temporarilyHideWindowDic.end())
        found->second->RefreshAll();
}
// Tells the target but doesn't store the count as told, so if it has just changed from or to 0,
// the next update reports it once more.
void WindowManager::RefreshTemporarilyHideWindow(WindowIndex target, int param)
{
    if (const auto found = temporarilyHideWindowDic.find(target); found != temporarilyHideWindowDic.end())
        found->second->Refresh(param);
}

// Ties the widget's edges to those of its parent: left and bottom at 0, right and top at 1, each
// with its offset. With four offsets of 0 it fills the parent. An object without a widget is left
// as it is.
void WindowManager::SyncParentPosition(
    SceneObject& gameObject, int leftOffset, int rightOffset, int topOffset, int bottomOffset)
{
    auto* widget = gameObject.Get<UIWidget>();
    Transform* parent = gameObject.transform.Parent();
    if (!widget) return;
    widget->leftAnchor.Set(parent, 0, static_cast<float>(leftOffset));
    widget->rightAnchor.Set(parent, 1, static_cast<float>(rightOffset));
    widget->topAnchor.Set(parent, 1, static_cast<float>(topOffset));
    widget->bottomAnchor.Set(parent, 0, static_cast<float>(bottomOffset));
    widget->ResetAnchors();
}

} // namespace yondel
