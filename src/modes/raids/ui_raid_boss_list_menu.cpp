/*
 * Runs the raid list with its today, history and weekly tabs, along with the cells for single
 * raids and weekly bosses. OnAppear requests the raid results, and UpdateBossList fills the
 * columns when they arrive; the weekly tab loads its cells when it is shown. A cell with a reward
 * to collect sends a request on click, presents the reward once that succeeds and then changes its
 * own button. Without a reward, the same click opens the score board or the ranking. A column also
 * tells the menu after collecting, so that the badge is worked out again.
 */
#include "modes/raids/ui_raid_boss_list_menu.h"

#include "boot/common_dialog_template.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/person_table_helper.h"
#include "menus/campaigns/loaded_part.h"
#include "modes/raids/raid_manager.h"
#include "modes/raids/raid_widgets.h"
#include "modes/raids/results/raid_history_windows.h"
#include "modes/raids/results/raid_reward_windows.h"
#include "modes/raids/results/ui_raid_detail_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/expected_content.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using UIUtility::SetActive;

// The button, the click and the badge share this test, so they agree on what counts as a reward to
// collect.
bool HasBounty(const raid_history_struct& result)
{
    return result.player_status == enum_raid_history_reward_status::get_bounty;
}

std::vector<Row<RaidEventData>> RunningEvents()
{
    // The time is read once, so the events are compared with the same moment. Both the start and
    // the end belong to the running period.
    const DateTime now = GameTime::DateTimeNow();
    return All(Master().PartialData->RaidEventTable, [=](const RaidEventData& event) {
        return InstantOf(event.startTime) <= now && now <= InstantOf(event.endTime);
    });
}

} // namespace

void UIRaidBossInfoColumn::Init(const raid_history_struct& result, std::function<void()> newOnCollected)
{
    // A copy is needed, because UpdateBossList passes an entry of a local list that is gone after
    // filling. It must be set before the buttons and the status are shown, as both read it.
    raidHistory = result;
    onCollected = std::move(newOnCollected);
    const auto raid = DatabaseAsset::GetInstance().GetRaidData(result.code);
    columnNameLabel->SetText(std::string(raid->name));
    // A ranking of 0 means that there is no rank yet, and shows the waiting text instead of a
    // number.
    SetTextKey(columnRankingLabel,
        result.user_ranking != 0 ? "DIC_RAID_HISTORY_RANKING_NOMBER" : "DIC_RAID_HISTORY_RANKING_WAIT",
        result.user_ranking);
    RaidLook::ShowPortrait(raidIcon, raid->fieldNpcCode);
    SwitchStateButton();
    ShowStatus();
}

void UIRaidBossInfoColumn::ShowStatus()
{
    const auto showEnd = [this] { SetTextKey(columnTimeLabel, "DIC_RAID_HISTORY_TIME_END"); };
    const auto show = [this](std::string_view key, const Color& color) {
        SetTextKey(columnResultLabel, key);
        columnResultLabel->SetColor(color);
    };
    // A column can be filled again while an earlier countdown runs, which would overwrite the new
    // text. The end text is then the default, and a raid in progress replaces it with its
    // countdown.
    timeLeft.Stop();
    showEnd();
    switch (raidHistory.status) {
    case enum_raid_history_status::progress:
        timeLeft.Start(columnTimeLabel, GameTime(raidHistory.expired_at), RaidLook::TimeLeft(), showEnd);
        return show("DIC_RAID_HISTORY_STATES_PLAY", playColor);
    case enum_raid_history_status::subjugate:
        return show("DIC_RAID_HISTORY_STATES_WIN", winColor);
    case enum_raid_history_status::retreat:
        return show("DIC_RAID_HISTORY_STATES_LOSE", loseColor);
    }
    // Any other status clears the result and keeps the end text.
    columnResultLabel->SetText({});
}

// Exactly one of the two buttons is active at a time.
void UIRaidBossInfoColumn::SwitchStateButton()
{
    SetActive(bountyButton, HasBounty(raidHistory));
    SetActive(informationButton, !HasBounty(raidHistory));
}

void UIRaidBossInfoColumn::OpenScoreBoard()
{
    // Ignores clicks while a reward is being collected, so that the request isn't sent twice.
    if (!collecting.Done()) return;
    if (HasBounty(raidHistory)) {
        collecting = StartRoutine(Collect());
        return;
    }
    // The callback takes a copy of the result, since the column may show another raid when the
    // detail arrives.
    RaidManager::WithHistoryDetail(*this, raidHistory.id, [result = raidHistory] {
        WindowManager::CreateAndOpen<&UIRaidDetailWindow::Setup>(
            DatabaseAsset::GetInstance().GetRaidData(result.code), result.expired_at);
    });
}

Routine UIRaidBossInfoColumn::Collect()
{
    const raid_history_struct result = raidHistory;
    // If the request fails, the status stays as it was, so the player can click again.
    if (!co_await RaidManager::SendRequestRaidGetReward(result.id)) co_return;
    WindowManager::CreateAndOpen<&UIRaidGetReward::Setup>(result.code,
        result.status == enum_raid_history_status::subjugate, result.user_score, result.user_ranking,
        result.guild_ranking);
    // Marks the reward as collected in the column's own copy, so the next click opens the score
    // board.
    raidHistory.player_status = enum_raid_history_reward_status::completed;
    SwitchStateButton();
    SafeInvoke(onCollected);
}

void UIRaidBossWeeklyCell::Setup(Row<RaidEventScheduleData> schedule, std::optional<std::uint32_t> rewardedOrder)
{
    scheduleCode = schedule->code;
    // A reward counts only after the schedule has ended; before that, the given order is dropped
    // and the button leads to the ranking.
    bountyOrder = InstantOf(schedule->endTime) < GameTime::DateTimeNow() ? rewardedOrder : std::nullopt;
    // Text set in the template wins over the name from the table.
    if (labelRaidName->Text().empty())
        labelRaidName->SetText(std::string(OrEmpty(FieldNpcTableHelper::GetFieldNpcData(schedule->fieldNpcCode)).name));
    if (raidIcon) RaidLook::ShowPortrait(raidIcon, schedule->fieldNpcCode);
    ShowButton();
}

Row<RaidEventScheduleData> UIRaidBossWeeklyCell::Schedule() const
{
    // Finds the row again by its code. An unknown code leads to an empty record instead of null,
    // so callers can read the result without a check.
    return &OrEmpty(
        First(Master().PartialData->RaidEventScheduleTable, Is(&RaidEventScheduleData::code, scheduleCode)));
}

void UIRaidBossWeeklyCell::ShowButton()
{
    SetTextKey(labelRanking, bountyOrder ? "DIC_RAID_HISTORY_BUTTON_GET" : "DIC_RAID_HISTORY_BOSS_BUTTON_RANKING");
}

void UIRaidBossWeeklyCell::OnClickRanking()
{
    // The presence of bountyOrder decides between ranking and collecting, just as it decides the
    // label. A click during a running collection does nothing.
    if (!bountyOrder)
        WindowManager::CreateAndOpen<&UIRaidWeeklyHistoryWindow::Setup>(Schedule(), labelRaidName->Text());
    else if (collecting.Done())
        collecting = StartRoutine(Collect());
}

void UIRaidBossWeeklyCell::OnClickReward() { WindowManager::CreateAndOpen<&UIRaidWeeklyReward::Setup>(Schedule()); }

Routine UIRaidBossWeeklyCell::Collect()
{
    const auto reply =
        co_await WaitForAnswerTo<A2C_response_raid_event_reward>(C2A_request_raid_event_reward{scheduleCode});
    // A refused or missing answer leaves bountyOrder set, so the button still offers the reward.
    if (!CommonDialogTemplate::IsGranted(reply)) co_return;
    // Taking the order out also turns the button back into the ranking button. It may have been
    // emptied by Setup during the wait, in which case 0 is used.
    const std::uint32_t order = std::exchange(bountyOrder, std::nullopt).value_or(0);
    ShowButton();
    // Picks the band with order <= rank <= orderMax: rank 15 with bands 1-10 and 11-50 gives the
    // second. If no band fits, nothing is presented.
    const auto band = First(FindOrEmpty(Master().PartialData->RaidEventRewardTable, Schedule()->monsterType),
        UpTo(&RaidEventRewardData::order, order), From(&RaidEventRewardData::orderMax, order));
    if (band) Rewards::Present(Rewards::AllOf(band->rewardItemCode), TextOf("DIC_RAID_HISTORY_REWARD_RESULT_RANKING"));
}

void UIRaidBossListMenu::OnCreate()
{
    tabs.Connect(*this, {toggleTabToday, toggleTabHistory, toggleTabWeekly}, [this](Tab tab) { ShowTab(tab); });
}

void UIRaidBossListMenu::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow, WindowIndex::FieldMenu});
    RaidManager& raids = *RaidManager::GetInstance();
    // Listening starts before the request is sent, so that the answer can't be missed.
    Hear<&UIRaidBossListMenu::UpdateBossList>(raids.OnHistory);
    raids.SendRequestRaidResultScore();
    StartRoutine(ShowWaitFor<A2C_response_raid_user_history>());
    joinCounts->Show();
    // The badge and the empty note stay hidden until the results are in; otherwise an old badge or
    // a false "none" could show during the wait.
    badgeToday->SetVisible(false);
    SetActive(labelNone, false);
    // Loads the weekly events again, since one may have ended and have a reward to collect.
    IsInitializeWeelyRaid = false;
    // Selecting the current tab again runs ShowTab, so a weekly tab that was left open reloads
    // too.
    tabs.Select(tabs.Current());
}

void UIRaidBossListMenu::ShowTab(Tab tab)
{
    SetActive(todayObjRoot, tab == Tab::Today);
    SetActive(historyObjRoot, tab == Tab::History);
    SetActive(weeklyObjRoot, tab == Tab::Weekly);
    SetActive(joinCounts, tab != Tab::Weekly);
    if (tab == Tab::Today) CellList<UIRaidBossInfoColumn>::ShowFromStart(*bossInfoColumnTableRoot);
    // Loads once per appearance of the menu, and not while an earlier load is still running, which
    // would add the cells twice.
    if (tab == Tab::Weekly && !IsInitializeWeelyRaid && loadingWeekly.Done())
        loadingWeekly = StartRoutine(InitializeWeeklyRaidInfo());
}

void UIRaidBossListMenu::UpdateBossList()
{
    // Sorts a copy, so the manager's list keeps its order. The latest expiry comes first: 100,
    // 300, 200 becomes 300, 200, 100, and equal times keep their order.
    std::vector<raid_history_struct> results = RaidManager::GetInstance()->ResultInfoList;
    std::ranges::stable_sort(results, std::greater(), &raid_history_struct::expired_at);
    bossInfoColumnList.Fill(bossInfoColumnTableRoot, raidBossInfoColumn, results,
        [this](UIRaidBossInfoColumn& column, const raid_history_struct& result) {
            column.Init(result, [this] { RefleshBadge(); });
        });
    SetActive(labelNone, results.empty());
    RefleshBadge();
}

void UIRaidBossListMenu::RefleshBadge()
{
    // Searches the manager's list and not the columns. A reward counts once its raid's start time
    // has been reached.
    badgeToday->SetVisible(std::ranges::any_of(RaidManager::GetInstance()->ResultInfoList,
        [](const auto& result) { return HasBounty(result) && GameTime(result.started_at) <= GameTime::Now(); }));
}

void UIRaidBossListMenu::OnClickDetailsInfo(int monsterType)
{
    WindowManager::CreateAndOpen<&UIRaidBossHistoryWindow::Setup>(static_cast<std::uint32_t>(monsterType));
}

Routine UIRaidBossListMenu::InitializeWeeklyRaidInfo()
{
    const auto events = RunningEvents();
    // The old cells go before the check for events, so ended events disappear even when none is
    // running.
    UIUtility::DeleteChildren(&gridWeeklyCellRoot->object);
    SetActive(labelWeeklyNone, events.empty());
    if (events.empty()) co_return;
    std::vector<Row<RaidEventScheduleData>> bosses;
    C2A_request_raid_event_reward_check check;
    for (const auto event : events) {
        for (const auto boss :
            All(Master().PartialData->RaidEventScheduleTable, Is(&RaidEventScheduleData::raidEventCode, event->code))) {
            bosses.push_back(boss);
            // The request carries the code of each schedule row, not that of its event, and the
            // reply is matched by the same code further down.
            check.raid_event_codes.push_back(boss->code);
        }
    }

    const auto reply = co_await WaitForAnswerTo<A2C_response_raid_event_reward_check>(check);
    // Without an answer the flag stays false, so showing the tab again makes another attempt.
    if (!reply) co_return CommonDialogTemplate::TellSilence();
    for (const auto boss : bosses) {
        // The cells are loaded one after another, which keeps them in the order of the schedule
        // even if one takes longer.
        const Ref<SceneObject> made = co_await LoadPart(
            &gridWeeklyCellRoot->object, [boss](ResourcesManager& resources, TemplateAction onLoaded) {
                resources.LoadRaidWeeklyCellPrefab(boss->monsterType, onLoaded);
            });
        auto* cell = made ? made->Get<UIRaidBossWeeklyCell>() : nullptr;
        // A cell that can't be loaded is left out, and the others still appear.
        if (!cell) continue;
        const auto reward = std::ranges::find(reply->rewards, boss->code, &raid_event_reward_struct::raid_event_code);
        // A boss that is missing from the reply has no reward, and its cell gets no order.
        cell->Setup(boss, reward == reply->rewards.end() ? std::nullopt : std::optional(reward->order));
        CellList<UIRaidBossWeeklyCell>::ShowFromStart(*gridWeeklyCellRoot);
    }
    // Set at the very end, so that a load that stopped early isn't taken for a complete one.
    IsInitializeWeelyRaid = true;
}

} // namespace yondel
