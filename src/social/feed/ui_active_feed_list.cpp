/*
 * Builds the column of feed cells from the feed and quest models and keeps it current. Changes
 * lead to UpdateAllFeedInfo, which restarts one routine that destroys the cells and creates them
 * again: raid banners, quest slots, feeds with a fixed place, then the rest in order. Adopt
 * connects a new cell to taps and folding. Apart from that, OnUpdate watches the number of banner
 * rows and moves the scroll view, and Select keeps at most one quest cell lit for automatic
 * walking. The fold state lives in FeedModel, so it outlasts the cells.
 */
#include "social/feed/ui_active_feed_list.h"

#include "colosseum/menus/ui_colosseum_popup_menu_window.h"
#include "core/game_time.h"
#include "core/object_helpers.h"
#include "core/platform/local_push_manager.h"
#include "core/settings/game_settings_helper.h"
#include "field/map/navigation/auto_move_model.h"
#include "menus/field_menu/menu_settings_model.h"
#include "menus/field_menu/ui_field_menu.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/structs.h"
#include "resources/wait_for_content.h"
#include "social/feed/cells/ui_active_quest_feed.h"
#include "social/feed/feed_banner_strip.h"
#include "social/feed/feed_kinds.h"
#include "social/feed/feed_model.h"
#include "social/feed/feed_timers.h"
#include "story/quests/quest_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/physics/physics.h"

namespace yondel {
namespace {

using TypeOfFeed = enum_feed_type::type;

FeedModel& Feeds() { return FeedModel::GetInstance(); }

bool IsSet(std::string_view category, std::string_view flag)
{
    return UserFlagModel::GetCategory(category).GetFlag(flag);
}

bool HasQuests(const QuestCategories& categories) { return !QuestModel::Get().GetInfoByCategories(categories).empty(); }
/// The feed of the main quest, or a substitute if the server sends none.
Shared<FeedBaseInfo> MainQuest()
{
    if (const auto feed = Feeds().GetFeedInfo(TypeOfFeed::active_main)) return feed;
    const auto quests = QuestModel::Get().GetInfoByCategory(enum_quest_category::main_quest);
    if (quests.empty()) return nullptr;
    return std::make_shared<FeedQuestInfo>(FeedModel::MakeDummyQuestFeedInfo(*quests.front()));
}

bool IsSupport(const FeedBaseInfo& feed) { return feed.FeedCategory == enum_feed_category::support; }

bool IsOfWar(const FeedBaseInfo& feed)
{
    // This is a range test, so it depends on the order of the enumerators: a war type counts only
    // if its value lies between these two. UpdateWarBadge relies on it to find the result feeds.
    return feed.FeedType >= TypeOfFeed::info_war_start_entry && feed.FeedType <= TypeOfFeed::info_war_round_start;
}

/// The feeds without a fixed place in the list, in the player's order.
std::vector<Shared<FeedBaseInfo>> FeedsInOrder()
{
    const bool isInTutorial = MenuSettingsModel::Get().MenuMode() == enum_menumode::type{};
    std::vector<Shared<FeedBaseInfo>> feeds;
    for (const auto& [id, feed] : Feeds().FeedBaseInfos) {
        const TypeOfFeed type = feed->FeedType;
        const FeedKind::Cell cell = FeedKind::Of(type).cell;
        // These are placed by the banner strip, AddQuestSlots or the first lines of AddOtherFeeds;
        // without this test they could be listed twice.
        const bool hasOwnPlace = cell == FeedKind::Cell::Quest || cell == FeedKind::Cell::RaidBanner ||
                                 IsOfWar(*feed) || type == TypeOfFeed::info_enigma_result || IsSupport(*feed);
        const bool isOfYondel =
            type == TypeOfFeed::strength_yondel_facility || type == TypeOfFeed::strength_yondel_parts;
        if (!hasOwnPlace && !(isOfYondel && isInTutorial)) feeds.push_back(feed);
    }
    // Feeds with the same OrderNum keep the order in which the model holds them.
    std::ranges::stable_sort(feeds, {}, [](const auto& feed) { return feed->OrderNum; });
    return feeds;
}

/// For each kind of work, the device notifies the player only of the next end.
void SetDeviceNotices(const std::vector<Shared<FeedBaseInfo>>& feeds)
{
    const auto& push = LocalPushManager::GetInstance();
    if (!push) return;
    const std::uint64_t now = GameTime::Now().time;
    // Picks the earliest end that is still ahead. With now at 10000 and ends at 5000, 70000 and
    // 130000, the first is skipped, 70000 wins, and the notice is set for 60 seconds from now.
    const auto set = [&](auto setNotice, std::initializer_list<TypeOfFeed> types) {
        std::optional<std::uint64_t> next;
        for (const auto& feed : feeds) {
            if (std::ranges::count(types, feed->FeedType) == 0) continue;
            // The cast throws for a feed of another class, so the types passed to this lambda must
            // be ones that FeedTimeFacilityBaseInfo represents.
            const std::uint64_t end = dynamic_cast<FeedTimeFacilityBaseInfo&>(*feed).FeedTimerInfo->ExpiredAt;
            if (end > now) next = std::min(next.value_or(end), end);
        }
        // With no end ahead the difference is 0 and the notice is passed as off, which also
        // withdraws an earlier one from the settings. The cap keeps the cast to int from
        // overflowing.
        const auto seconds = std::min<std::uint64_t>((next.value_or(now) - now) / 1000, INT32_MAX);
        (*push.*setNotice)(next.has_value(), static_cast<int>(seconds));
    };
    set(&LocalPushManager::SetYondelUp, {TypeOfFeed::strength_yondel_facility, TypeOfFeed::strength_yondel_parts});
    set(&LocalPushManager::SetCreateWeapon, {TypeOfFeed::equip_product});
    set(&LocalPushManager::SetExperience, {TypeOfFeed::educate_character});
}

/// The colosseum's menu has a badge for a war's rewards. The menu is created here only if it needs the badge.
Routine UpdateWarBadge()
{
    constexpr float longestLoad = 10;
    const auto war = Feeds().FindFeedInfo(IsOfWar);
    const bool hasReward = war && (war->FeedType == TypeOfFeed::info_war_round_result ||
                                      war->FeedType == TypeOfFeed::info_war_season_result);
    // The window is looked up anew at each use, because it can appear or go away during the wait
    // below.
    const auto menu = [] { return WindowManager::GetWindow<UIColosseumPopupMenuWindow>(); };
    if (hasReward && !menu()) {
        WindowManager::Create(WindowIndex::ColosseumPopupMenuWindow);
        co_await WaitForContent(longestLoad, [menu] { return menu() != nullptr; });
    }
    // An existing menu is told of a missing reward too, so that an old badge disappears. If
    // loading took longer than the limit, there is no menu and nothing happens.
    if (menu()) menu()->SetupWarReward(hasReward);
}

} // namespace

UIActiveFeedList::UIActiveFeedList() = default;

UIActiveFeedList* UIActiveFeedList::Current()
{
    return UIFieldMenu::Current() ? UIFieldMenu::Current()->ActiveFeedList() : nullptr;
}

void UIActiveFeedList::OnCreate()
{
    SetFeedButtonSprite();
    // MakeRoomForBanners computes from these two starting values, not from the current ones;
    // otherwise repeated calls would push the list further down.
    feedScrollViewStartPosition = feedScrollView->transform.LocalPosition();
    feedScrollViewStartSize = feedScrollView->Panel().BaseRegion();
    // Only the cells are visible and take touches: beside them the player taps the field.
    feedScrollView->verticalScrollBar = nullptr;
    if (listArea) listArea->SetEnabled(false);
}

void UIActiveFeedList::OnAppear()
{
    using List = UIActiveFeedList;
    // No row count equals -1, so the next OnUpdate lays out the scroll view even if the number of
    // rows is the same as before.
    bannerCount = -1;
    Feeds().Refresh();
    // Until an update of the feeds is heard, AddOtherFeeds leaves the device's notices as they
    // are.
    hasFeeds = false;
    UpdateAllFeedInfo();
    Hear(Feeds().OnUpdateFeedInfo, [this](auto&, auto) {
        hasFeeds = true;
        UpdateAllFeedInfo();
    });
    Hear(Feeds().OnUpdateSelectedAutoFeed, [this](std::uint32_t id) { StartRoutine(RoutineSelectedFeed(id)); });
    Hear<&List::UpdateGetBountyFeed>(QuestModel::Get().OnUpdateAchievedQuest);
    // A main quest without a feed of its own is listed, too. When that quest begins or ends, no feed changes.
    Hear(QuestModel::Get().OnUpdateQuestInfos, [this] {
        // Compares with the code noted by the last AddQuestSlots, so other quest changes don't
        // cost a rebuild.
        const auto main = MainQuest();
        if (listedMainQuest != (main ? main->Code : 0)) UpdateAllFeedInfo();
    });
    Hear<&List::AutoBtnCancel>(AutoMoveModel::Get().OnAutoMoveStop);
    Hear<&List::ReActiveQuestFeed>(AutoMoveModel::Get().OnQuestAutoMoveStart);
    if (const auto& windows = WindowManager::GetInstance()) {
        Hear(windows->OnFieldMenuOpen, [this] { ShowAutoButtonEffect(true); });
        Hear(windows->OnFieldMenuClose, [this] { ShowAutoButtonEffect(false); });
    }
    showsAutoButtonEffect = true;
}

void UIActiveFeedList::OnUpdate()
{
    if (banners->HasSpecialWeatherBegun()) UpdateAllFeedInfo();
    // Banner rows can come and go without a rebuild of the cells, so their number is compared in
    // each update.
    if (const int count = banners->Count(); std::exchange(bannerCount, count) != count) MakeRoomForBanners(count);
}

void UIActiveFeedList::MakeRoomForBanners(int count)
{
    banners->Reposition();
    Vec4 region = feedScrollViewStartSize;
    const float taken = banners->RowHeight() * static_cast<float>(count);
    // At least one cell stays visible, however many banner rows there are. Example: with a start
    // height of 600 and two rows of 80, taken is 160 and height 440. The centre rises by 80, which
    // keeps the upper edge in place within the view, and the view itself moves down by 160, so the
    // lower edge stays where it was.
    const float height = std::max<float>(region.w - taken, activeFeedGrid->cellHeight);
    region.y += (region.w - height) / 2; // the upper edge stays where the cells begin
    region.w = height;
    // Offset and position are both set back, so the list loses its scrolling and shows its
    // beginning again.
    feedScrollView->Panel().SetClipOffset(Vec2(0));
    feedScrollView->Panel().SetBaseRegion(region);
    feedScrollView->transform.SetLocalPosition(feedScrollViewStartPosition - Vec3(0, taken, 0));
    feedScrollView->InvalidateBounds();
}

void UIActiveFeedList::RepositionFeedGrid() { activeFeedGrid->Reposition(); }

void UIActiveFeedList::OnClickActiveFeedOpenAndClose()
{
    using enum eFeedOpenState;
    // With no cell or banner subscribed there is nothing to fold, and the state is left alone.
    if (FeedOpenAction.Empty()) return;
    // This is a reference into the model: the assignment below stores the new state, which Adopt
    // then gives to cells created later.
    eFeedOpenState& state = Feeds().FeedOpenState;
    state = state == Open ? Middle : state == Middle ? Close : Open;
    FeedOpenAction(state);
    SetFeedButtonSprite();
}

void UIActiveFeedList::SetFeedButtonSprite()
{
    const char* sprite = Feeds().FeedOpenState == eFeedOpenState::Close ? "feed_btn03" : "feed_btn01";
    // The name is set twice: in the button's look for its normal state, and on the sprite that is
    // on screen now.
    feedOpenCloseButton->LookOf(UIButton::State::Normal).sprite = sprite;
    if (auto* shown = feedOpenCloseButton->object.Get<UISprite>()) shown->SetSpriteName(sprite);
}

void UIActiveFeedList::UpdateAllFeedInfo()
{
    if (!IsHearing()) return; // OnAppear rebuilds the list in any case
    // A rebuild under way is abandoned at its current wait. The new one starts by destroying the
    // cells, so nothing is left over from it.
    createRoutine.Stop();
    createRoutine = StartRoutine(Rebuild());
}

Routine UIActiveFeedList::Rebuild()
{
    co_await NextFrame(); // so that several changes in one frame need one rebuild
    DestroyActiveFeed();
    // Raid cells are adopted first, which puts them at the front of activeFeedCells.
    banners->Update(*this, [this](UIActiveFeed& raid) { Adopt(raid); });
    AddQuestSlots();
    AddOtherFeeds();
    RepositionFeedGrid();
    // Storing the count here keeps the next OnUpdate from doing the same layout again.
    MakeRoomForBanners(bannerCount = banners->Count());
    // The lit cell was destroyed with the others, so the light is put on the new cell of the same
    // quest. If that quest has no cell, Select gets null and nothing is lit.
    if (const auto quest = AutoMoveModel::Get().autoQuestId()) Select(CellOfQuest(*quest));
    // This comes last because it may wait for the menu to load; by now the list is complete.
    co_await UpdateWarBadge();
}

void UIActiveFeedList::DestroyActiveFeed()
{
    // The member is emptied before the cells are deleted, so code that runs during the deletion
    // finds no old cells in it. A cell may already be gone, hence the test.
    for (const auto& cell : std::exchange(activeFeedCells, {}))
        if (cell) UIUtility::DeleteObject(&cell->object);
    selectedActiveQuestFeed = nullptr;
}

void UIActiveFeedList::AddQuestSlots()
{
    using Category = enum_quest_category::type;
    using Key = UserFlagKey;
    // A feed gets a cell; without one, an empty slot appears if showsEmpty is true, and otherwise
    // the place is left out.
    const auto fill = [this](TypeOfFeed type, const Shared<FeedBaseInfo>& feed, bool showsEmpty) {
        if (feed)
            AddQuestFeed(feed);
        else if (showsEmpty)
            AddEmptySlot(type);
    };

    const auto main = MainQuest();
    listedMainQuest = main ? main->Code : 0;
    AddQuestFeed(main);

    // The empty slot also shows while the tutorial value is still 0, even if the player has no
    // such quest.
    fill(TypeOfFeed::active_quest, Feeds().GetFeedInfo(TypeOfFeed::active_quest),
        HasQuests({Category::sub_quest, Category::story_quest}) ||
            UserFlagModel::GetCategory(Key::CategoryTutorial).GetValue(Key::IndexTutorialMulti) == 0);

    if (IsSet(Key::CategoryMenuItem, Key::IndexMenuFeedMssion))
        fill(TypeOfFeed::active_mission, Feeds().GetFeedInfo(TypeOfFeed::active_mission),
            HasQuests({Category::mission}));

    // This return ends the method, so a slot added below it would depend on the daily flag as
    // well.
    if (!IsSet(Key::CategoryMenuItem, Key::IndexMenuFeedDaily)) return;
    // The dungeon's daily mission is hidden until the player has received a first ticket.
    const auto daily = Feeds().GetFeedInfo(TypeOfFeed::active_daily);
    const bool isHeldBack = daily && daily->Code == GameSettingsHelper::InstanceDungeonDailyQuestCode.Value() &&
                            !IsSet(Key::CategoryGameSetting, Key::IndexGameSettingLoginbonusDungeonTicket);
    // A mission held back is treated like a missing feed, so an empty slot can still take its
    // place.
    fill(TypeOfFeed::active_daily, isHeldBack ? nullptr : daily, HasQuests({Category::daily}));
}

void UIActiveFeedList::AddOtherFeeds()
{
    // The order of these calls is the order in the list. A feed that isn't found is null, which
    // AddQuestFeed ignores.
    AddQuestFeed(Feeds().FindFeedInfo(IsOfWar));
    AddQuestFeed(Feeds().FindFeedInfo(IsSupport));
    AddQuestFeed(Feeds().GetFeedInfo(TypeOfFeed::info_enigma_result));
    const auto others = FeedsInOrder();
    for (const auto& feed : others) AddQuestFeed(feed);
    if (hasFeeds) SetDeviceNotices(others);
}

UIActiveFeed& UIActiveFeedList::AddActiveFeedCell(const FeedBaseInfo& feed)
{
    Transform* grid = &activeFeedGrid->transform;
    const FeedKind::Cell cell = FeedKind::Of(feed.FeedType).cell;
    if (cell == FeedKind::Cell::Quest) return uiActiveQuestFeed.Make(grid);
    if (cell == FeedKind::Cell::Timer) return uiActiveTimerFeed.Make(grid);
    // Kinds with neither a quest nor a timer cell get the plain one.
    return uiActiveFeed.Make(grid);
}

void UIActiveFeedList::AddQuestFeed(const Shared<FeedBaseInfo>& feed)
{
    if (!feed) return;
    UIActiveFeed& cell = AddActiveFeedCell(*feed);
    Adopt(cell);
    cell.Setup(feed);
}

void UIActiveFeedList::AddEmptySlot(TypeOfFeed type)
{
    UIActiveFeedQuestEmpty& cell = uiActiveFeedQuestEmpty.Make(&activeFeedGrid->transform);
    Adopt(cell);
    cell.Set(type);
}

void UIActiveFeedList::Adopt(UIActiveFeed& cell)
{
    activeFeedCells.emplace_back(&cell);
    cell.OnActiveFeedButton.Add<&UIActiveFeedList::OnClickActiveFeedButton>(*this);
    cell.OnClickBackGroundButton.Add(
        *this, [](UIActiveFeed& tapped) { SafeInvoke(FeedKind::Of(tapped.BaseInfo->FeedType).background, tapped); });
    // Subscribing here lets one fold action reach the cell; setting the state below brings a cell
    // created while the list is folded into line with the others.
    FeedOpenAction.Add<&UIActiveFeed::BackGroundAnimation>(cell);
    cell.SetFeedOpenState(Feeds().FeedOpenState);
}

UIActiveQuestFeed* UIActiveFeedList::CellOfQuest(std::uint32_t questCode) const
{
    // The cast yields null for destroyed cells and for cells of other kinds, so both are passed
    // over.
    for (const auto& cell : activeFeedCells)
        if (auto* quest = dynamic_cast<UIActiveQuestFeed*>(cell.Get()); quest && quest->QuestCode() == questCode)
            return quest;
    return nullptr;
}

void UIActiveFeedList::UpdateGetBountyFeed(const Shared<QuestInfo>& questInfo)
{
    // Running Setup again with the cell's own feed refreshes that one cell and spares a rebuild of
    // the list.
    if (UIActiveQuestFeed* cell = CellOfQuest(questInfo->Code())) cell->Setup(cell->BaseInfo);
}

void UIActiveFeedList::OnClickActiveFeedButton(UIActiveFeed& cell)
{
    // Quest cells share one path with ReActiveQuestFeed; the others use the button action of their
    // feed's kind, if it has one.
    if (auto* quest = dynamic_cast<UIActiveQuestFeed*>(&cell)) return ClickQuestButton(*quest, true);
    SafeInvoke(FeedKind::Of(cell.BaseInfo->FeedType).button, cell);
}

void UIActiveFeedList::ReActiveQuestFeed(std::uint32_t questCode)
{
    if (UIActiveQuestFeed* cell = CellOfQuest(questCode)) ClickQuestButton(*cell, false);
}

void UIActiveFeedList::ClickQuestButton(UIActiveQuestFeed& cell, bool fromUIEvent)
{
    const QuestInfo& quest = cell.Quest();
    // The order of the tests matters. A claimable reward comes before IsCleared, so a quest for
    // which both hold still pays out. Quests that lead somewhere other than a walk leave next, and
    // only the rest reach the automatic walk.
    if (quest.CanClaimReward()) return QuestModel::Get().ClaimReward(quest.Code());
    if (quest.IsCleared()) return;
    if (const auto goal = QuestModel::GetQuestTransitionType(quest); goal != QuestTransitionType::AutoMove)
        return QuestModel::ExcuteQuestTransitionProcess(goal, quest);
    // A tap on the quest that is already being followed stops the walk.
    if (AutoMoveModel::Get().autoQuestId() == quest.Code()) {
        if (UIFieldMenu* menu = UIFieldMenu::Current()) menu->OnClickAutoMoveOff();
        return cell.AutoMoveClear();
    }
    if (quest.QuestData->IsAutoMove()) QuestModel::SendStartAutoQuestTargetMoveRequest(quest.Code());
    if (fromUIEvent) QuestModel::OpenWarpWindowFromQuestAutoStart(quest.Code());
    Select(&cell);
}

void UIActiveFeedList::Select(UIActiveQuestFeed* cell)
{
    // The old cell is switched off before the pointer to it is replaced; the same cell is left on,
    // so its effect isn't interrupted.
    if (selectedActiveQuestFeed && selectedActiveQuestFeed != cell)
        selectedActiveQuestFeed->SwitchDispAutoButtonEffect(false);
    selectedActiveQuestFeed = cell;
    if (!cell) return;
    // The cell learns first whether the list is covered, then that it is lit. A cell selected
    // while something covers the list therefore follows showsAutoButtonEffect.
    cell->SetTemporarilyShowAutoButtonEffect(showsAutoButtonEffect);
    cell->SwitchDispAutoButtonEffect(true);
}

void UIActiveFeedList::AutoMoveEffectClear()
{
    if (selectedActiveQuestFeed) selectedActiveQuestFeed->AutoMoveClear();
}

void UIActiveFeedList::ShowAutoButtonEffect(bool isShow)
{
    // Remembered even when no cell is lit, for the one that Select lights later.
    showsAutoButtonEffect = isShow;
    if (selectedActiveQuestFeed) selectedActiveQuestFeed->SetTemporarilyShowAutoButtonEffect(isShow);
}

/// The feed that the server has chosen can arrive a little after the choice.
Routine UIActiveFeedList::RoutineSelectedFeed(std::uint32_t feedId)
{
    constexpr float longestDelay = 2;
    const auto find = [this, feedId]() -> UIActiveFeed* {
        for (const auto& cell : activeFeedCells)
            if (cell && cell->BaseInfo && cell->BaseInfo->FeedId == feedId) return cell.Get();
        return nullptr;
    };
    // Waiting for the rebuild to end avoids picking a cell that is about to be destroyed.
    co_await WaitAtMost(longestDelay, [&] { return createRoutine.Done() && find(); });
    // The search is repeated because the wait also ends on timeout. If no cell is found, the
    // selection stays; if the cell isn't a quest cell, the cast gives null and the light goes out.
    if (UIActiveFeed* cell = find()) Select(dynamic_cast<UIActiveQuestFeed*>(cell));
}

} // namespace yondel
