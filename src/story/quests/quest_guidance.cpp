/*
 * Leads the player from a quest to the place where it can be done: a window, a menu, automatic
 * movement or a warp post. TakeUp makes the quest active and then closes the quest or story
 * window, and the function from GetClosedWindowActionByQuestInfo carries the player on once that
 * window is closed. ExcuteQuestTransitionProcess is the central switch from a goal to the call
 * that opens it. Further functions offer a warp before automatic movement and open the story or
 * library entry that belongs to a quest.
 */
#include "story/quests/quest_guidance.h"

#include "characters/menu/character_window.h"
#include "colosseum/colosseum_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/field_manager.h"
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "items/libraries/character_library_manager.h"
#include "items/libraries/characters/ui_character_library_detail_window.h"
#include "items/libraries/ui_material_library_detail_window.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/library_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/maps/warp/ui_yondel_warp_window.h"
#include "menus/maps/warp/warp_point_model.h"
#include "modes/war_models.h"
#include "player/user_info_model.h"
#include "social/chat/ui_chat_window.h"
#include "social/feed/ui_active_feed_list.h"
#include "story/chapters/story_model.h"
#include "story/chapters/ui_story_log_window.h"
#include "story/chapters/ui_story_window.h"
#include "story/quests/list/ui_quest_window.h"
#include "story/quests/quest_model.h"
#include "ui/window/if_open.h"
#include "ui/window/once_closed.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_routines.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/lobby/yondel_battle_model.h"

namespace yondel {
namespace {

using Page = ClearTypeTraits::Page;
using Goal = QuestTransitionType;

// A page without a line here opens the window without switching its tab.
void OpenCharacterWindow(Page page)
{
    WindowManager::CreateAndOpen<CharacterWindow>(WindowIndex::CharacterWindow, [page](CharacterWindow& window) {
        if (page == Page::LevelUp) window.ToggleToLevelUpTab(true);
        if (page == Page::Equipment) window.ToggleToEquipmentInfoTab(true);
        if (page == Page::Formation) window.ToggleToTeamFormation(true, 0);
        if (page == Page::Evolution) window.ToggleToCharacterEvolutionTab(true);
    });
}

void OpenInventory(Page page)
{
    using Inventory = UIInventoryWindowBase;
    WindowManager::CreateAndOpen<Inventory>(WindowIndex::InventoryWindow, [page](Inventory& window) {
        // Setup comes before the tab is chosen, so that the page asked for by the quest is the one
        // that remains.
        window.Setup(Inventory::InventoryWindowCategory::Others, false, true);
        // Usable items are listed under Others, since there is no tab for consumables.
        if (page == Page::Consumables) window.ToggleTab(Inventory::InventoryTabType::Others, true);
        if (page == Page::Materials) window.ToggleTab(Inventory::InventoryTabType::Materials, true);
    });
}

void OpenGameMenu()
{
    UIFieldMenu* menu = UIFieldMenu::Current();
    // Without a field menu there is nothing to open, and the quest simply leads nowhere.
    if (!menu) return;
    const auto refresh = [] {
        WindowManager::GetInstance()->RefreshTemporarilyHideWindow(
            WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::SwitchHomeButton);
    };
    refresh(); // the menu button may still be a home button, which leads back to the field
    menu->OnClickGameMenu();
    refresh();
}

// Both values must match: the same block number in another area is a different place.
bool IsPlayerIn(std::uint32_t areaCode, std::uint32_t blockId)
{
    return UserInfoModel::Get().MasterAreaCode == areaCode && UserInfoModel::Get().MasterAreaBlock == blockId;
}

/// The warp post with this id or, if the player hasn't unlocked it, the nearest one that they have. Null if the player
/// is already there or at a nearer post.
Row<WarpPointData> PostToJumpTo(std::uint32_t postId)
{
    // Walks the posts from the nearest outward and takes the first unlocked one. Suppose the
    // wanted post is locked and posts 7 and 3 follow by distance, with only 3 unlocked: the result
    // is 3. If the player stands in the block of post 7, the loop breaks there and the result is
    // null, since a jump to 3 would lead away from the goal.
    const WarpPointModel& posts = WarpPointModel::Get();
    for (const auto post : posts.IsActiveWarpPoint(postId) ? std::vector{WarpPointTableHelper::Get(postId)}
                                                           : posts.PointsNearestTo(postId)) {
        if (!post || IsPlayerIn(post->worldAreaCode, post->areaBlockId)) break;
        if (posts.IsActiveWarpPoint(post->id)) return post;
    }
    return nullptr;
}

} // namespace

QuestTransitionType QuestGuidance::GetQuestTransitionType(const QuestInfo& info)
{
    // Automatic movement takes precedence over the transition of the clear type, just as it does
    // for the closing in GetClosedWindowActionByQuestInfo.
    return info.isAutoMoveRegardlessOfClearType() ? Goal::AutoMove : info.Traits().transition;
}

void QuestGuidance::ExcuteQuestTransitionProcess(QuestTransitionType transition, const QuestInfo& info)
{
    using Menu = ColosseumManager::MenuType;
    switch (transition) {
    case Goal::AutoMove:
        return AutoMoveModel::Get().DoAutoMoveByQuestInfo(info.Code(), info.QuestData->IsAutoMove());
    case Goal::FacilityEditWindow:
        // Does nothing while there is no field menu.
        if (UIFieldMenu* menu = UIFieldMenu::Current()) menu->TransitionToFacilityEdit();
        return;
    case Goal::CharacterWindow:
        return OpenCharacterWindow(info.Traits().page);
    case Goal::InventoryWindow:
        return OpenInventory(info.Traits().page);
    case Goal::Colosseum:
        return ColosseumManager::RequestOpenMenu(Menu::Colosseum);
    case Goal::ColosseumEvent:
        return ColosseumManager::RequestOpenMenu(Menu::ColosseumEvent);
    case Goal::Duel:
        return ColosseumManager::RequestOpenMenu(Menu::Duel);
    case Goal::DuelEvent:
        return ColosseumManager::RequestOpenMenu(Menu::DuelEvent);
    case Goal::ChatWindow:
        // A chat window that is already active is left as it is.
        if (!WindowManager::IsActiveWindow(WindowIndex::ChatWindow)) UIChatWindow::OpenChatWindow();
        return;
    case Goal::FriendWindow:
        return WindowManager::CreateAndOpen(WindowIndex::FriendWindow);
    case Goal::War:
        return WarModel::Get().RequestWarMenuOpen();
    case Goal::BattleMemories:
        return UIQuestWindow::OpenAtMemories();
    case Goal::YondelBattle:
        return YondelBattleModel::Get().OpenYondelBattleTopMenu();
    // These two goals have no place to lead to, and GetClosedWindowActionByQuestInfo gives no
    // action for them either.
    case Goal::LotteryWindow:
    case Goal::Exception:
        return;
    }
}

// Returns an empty function when nothing is left to do after closing, so callers must be able to
// handle one. That is so for Stays and FacilitiesFirst, and for goals without a destination.
std::function<void()> QuestGuidance::GetClosedWindowActionByQuestInfo(const Shared<QuestInfo>& info)
{
    using Closing = ClearTypeTraits::Closing;
    const Closing closing = info->isAutoMoveRegardlessOfClearType() ? Closing::Transition : info->Traits().closing;
    // Opening the game menu depends on the closing alone, so it is decided before the goal is
    // looked at.
    if (closing == Closing::GameMenu) return OpenGameMenu;
    const Goal goal = GetQuestTransitionType(*info);
    if (closing != Closing::Transition || goal == Goal::LotteryWindow || goal == Goal::Exception) return {};
    // Captures the shared pointer, which keeps the quest info alive until the window has closed.
    return [goal, info] { ExcuteQuestTransitionProcess(goal, *info); };
}

void QuestGuidance::TakeUp(const Shared<QuestInfo>& info)
{
    // An inactive quest is requested by its code. An active one sends 0 if automatic movement is
    // running for a quest, and otherwise only has its entry in the feed list activated again,
    // without a request.
    if (!info->IsActive() || AutoMoveModel::Get().autoQuestId()) {
        QuestModel::Get().SendActiveQuestRequest(info->IsActive() ? 0 : info->Code());
    } else if (const UIFieldMenu* menu = UIFieldMenu::Current(); menu && menu->ActiveFeedList()) {
        menu->ActiveFeedList()->ReActiveQuestFeed(info->Code());
    }
    // The quest window comes first, so if both windows are open, only one of them carries the
    // action and the player isn't led on twice.
    if (UIQuestWindow* quests = UIQuestWindow::IfOpen())
        quests->CloseToStateFromQuestInfo(info);
    else if (WindowBase* story = IfOpen(WindowIndex::StoryWindow)) {
        story->SetWayBack({}); // closing for a quest must not lead back to the previous window
        OnceClosed(*story, GetClosedWindowActionByQuestInfo(info));
    }
    // Comes last, so that the action is already attached when the story window closes. It also
    // closes a story window that is open along with the quest window.
    WindowManager::Close(WindowIndex::StoryWindow);
}

void QuestGuidance::OpenWarpWindowFromQuestAutoStart(std::uint32_t questCode)
{
    // An unknown quest code has no effect, and NotifyOnce keeps its value too.
    if (const auto info = QuestModel::Get().GetQuestInfo(questCode))
        OpenWarpWindowFromQuestAutoStart(*info->QuestData, info->Stateflag);
}

void QuestGuidance::OpenWarpWindowFromQuestAutoStartNotQuestRecieved(std::uint32_t questCode)
{
    // The player doesn't have this quest yet, so there is no state to read. The blank flag selects
    // the place where the quest is done, not the one where it is reported.
    if (const auto data = QuestTableHelper::GetQuest(questCode))
        OpenWarpWindowFromQuestAutoStart(*data, quest_list_flag::blank);
}

void QuestGuidance::OpenWarpWindowFromQuestAutoStart(const QuestData& data, std::uint32_t stateflag)
{
    // Set to true first, so that each early return below leaves it true. It becomes false only
    // when a warp window really opens.
    AutoMoveModel::Get().NotifyOnce = true;
    if (data.warp == 0 || !FieldManager::HasYondel() || !YondelFacilityInstallModel::Get().IsWarpFacility()) return;
    // A quest whose bounty can be collected leads to the place of its report, and in any other
    // state to the place of its task. The area, block and post must all come from the same set.
    const bool reports = stateflag == quest_list_flag::get_bounty;
    // A player who is already in the target block needs no warp.
    if (reports ? IsPlayerIn(data.reportNavigationAreaCode, data.reportNavigationBlockId)
                : IsPlayerIn(data.heatNavigationAreaCode, data.heatNavigationBlockId))
        return;
    const auto post = PostToJumpTo(reports ? data.reportNavigationPostIndex : data.heatNavigationPostIndex);
    if (!post) return;
    AutoMoveModel::Get().NotifyOnce = false;
    UIYondelWarpWindow::OpenYondelWarpWindow(post->id, UIYondelWarpWindow::eTitleType::Auto);
}

// Finishes at once if the player has no ordered story quest, and otherwise when the quest window
// is closed.
Routine QuestGuidance::OpenStoryWindow()
{
    if (QuestModel::Get().OrderedQuestTotalNum(enum_quest_category::story_quest) == 0) co_return;
    co_await ShowUntilClosed<UIQuestWindow>([](UIQuestWindow& window) {
        // Setup asks for the focus on an unread episode, and ToggleToStory then fills the grid
        // once more. The focus survives this, because UIQuestStoryView scrolls only in the next
        // frame.
        window.Setup(UIQuestWindow::CategoriesStory, false, true);
        window.ToggleToStory();
    });
}

// Returns false, with no window opened, if the quest has no story or its hero has no data.
// Otherwise it returns true, even if no listed episode matches and only the story window opens.
bool QuestGuidance::OpenStoryOf(const QuestData& data)
{
    const auto story = StoryModel::Get().GetStoryDataByQuestData(data);
    const auto hero = story ? CharacterTableHelper::GetBaseCharacterData(story->baseCharacterCode) : nullptr;
    if (!hero) return false;
    UIStoryWindow::OpenStoryWindow(*hero, UIStoryWindow::TabType::MainStory, {});
    for (const auto& episode :
        StoryModel::Get().GetStoriesByCharacterBaseCode(story->baseCharacterCode, StoryType::NORMAL)) {
        // The log window needs the episode's CharacterStoryInfo, so the story is looked up again
        // by its code among the hero's episodes.
        if (episode.Data->code != story->code) continue;
        UIStoryLogWindow::OpenStoryLogWindow(episode);
        break;
    }
    return true;
}

// Tries three readings of clearParam1 in turn: a code in the library, a character code reduced to
// its base code, and the code of a monster. The result is empty if none fits or the library
// manager doesn't exist.
std::optional<CharacterLibraryData> QuestGuidance::GetCharacterLibraryDataByQuestInfo(const QuestInfo& info)
{
    const auto& library = CharacterLibraryManager::GetInstance();
    if (!library) return std::nullopt;
    const std::uint64_t code = info.QuestData->clearParam1;
    if (auto entry = library->GetCharacterLibrary(code)) return entry;
    if (auto entry =
            DataUtility::CutToken(code) != 0 ? library->FindCharacter(DataUtility::CodeToBaseCode(code)) : std::nullopt)
        return entry;
    // A monster is reached in two steps, from its data to the person code and from there to a
    // character, whose base code is what the library is searched for.
    const auto monster = MobTableHelper::GetMobData(static_cast<std::uint32_t>(code));
    const auto character = monster ? CharacterTableHelper::GetCharacterDataByPersonCode(monster->personCode) : nullptr;
    return character ? library->GetCharacterLibrary(character->baseCharacterCode) : std::nullopt;
}

void QuestGuidance::OpenLibraryWindow(const QuestInfo& info, WindowBase* covered)
{
    const auto entry = GetCharacterLibraryDataByQuestInfo(info);
    // Anything that isn't a monster, including a playable hero, is tried as an item. If the
    // library has no such item, no window opens.
    if (!entry || !CharacterTableHelper::IsMonster(entry->Data.As<CharacterData>())) {
        if (LibraryTableHelper::GetByItemCode(info.QuestData->clearParam1))
            UIMaterialLibraryDetailWindow::OpenByStackItemId(info.QuestData->clearParam1, false, false);
        return;
    }
    // Used once to hide and once to show the windows underneath. The quest window is looked up on
    // each call and the covered window is tested, since either can be absent.
    const auto show = [covered = Ref<WindowBase>(covered)](bool visible) {
        if (UIQuestWindow* quests = UIQuestWindow::IfOpen()) quests->SetVisible(visible);
        if (covered) covered->TemporirityDisplay(visible);
    };
    WindowManager::CreateAndOpen<UICharacterLibraryDetailWindow>([entry, show](auto& window) {
        window.SetUp(*entry);
        window.ToggleToAttributeTab();
        // Hiding and showing are paired here: the windows disappear only once the detail window is
        // set up, and its closing brings them back.
        show(false);
        OnceClosed(window, [show] { show(true); });
    });
}

} // namespace yondel
