/*
 * Fills the windows that show a player's best raid results beside a ranking. The boss window picks
 * its records from the RaidManager's UserHistoryList, which must have arrived before Setup; level
 * and attribute then select a record, and its ranking is requested once and kept in rankingData.
 * The weekly window instead asks the server for the player's result and then for the guild
 * ranking, in one routine. Both clear the shared labels first, since later steps write only what
 * they find.
 */
#include "modes/raids/results/raid_history_windows.h"

#include "modes/raids/raid_manager.h"
#include "modes/raids/raid_widgets.h"
#include "modes/shared/ranking_list.h"
#include "player/user_info_model.h"
#include "ui/widgets.h"
#include "ui/window/awaited_answer.h"

#include "engine/ui/ui_popup_list.h"

namespace yondel {

namespace {

constexpr std::string_view rankKey = "DIC_RAID_HISTORY_INFO_RANK";

std::string LevelText(std::uint32_t level) { return TextOf("DIC_RAID_HISTORY_INFO_SORT_LEVEL", level); }

} // namespace

void RaidHistoryWindow::ClearRecord()
{
    for (const Ref<UILabel>& label :
        {Ref<UILabel>(labelName), Ref<UILabel>(labelScore), Ref<UILabel>(labelRank), Ref<UILabel>(labelKill)})
        label->SetText({});
    // Stays visible unless a rank of the player's own is found later.
    labelMyRank->SetText("-");
    raidIcon->Clear();
    ranking->Clear();
}

// Takes the rows by value, so cutting and moving them doesn't touch the ranking that the boss
// window keeps. With 40 rows, the first 30 are shown.
void RaidHistoryWindow::ShowRanking(RankingRows rows)
{
    if (rows.size() > rankingMax) rows.resize(rankingMax);
    ranking->Show(std::move(rows), {.rankKey = rankKey});
}

void UIRaidBossHistoryWindow::Setup(std::uint32_t monsterType)
{
    constexpr std::pair<std::uint32_t, std::string_view> titles[] = {{100, "DIC_RAID_HISTORY_BOSS_KANI"},
        {200, "DIC_RAID_HISTORY_BOSS_BAFUN"}, {300, "DIC_RAID_HISTORY_BOSS_UNI"}, {400, "DIC_RAID_HISTORY_BOSS_INU"}};
    // A type that isn't in the table leaves the title as it is.
    for (const auto& [type, key] : titles)
        if (type == monsterType) SetTextKey(labelTitle, key);

    const DatabaseAsset& master = DatabaseAsset::GetInstance();
    const std::vector<std::uint32_t> monsters = master.GetRaidHistoryMonsterCode(monsterType);
    records.clear();
    // Kept rankings last until the next Setup, which makes the window request them again.
    rankingData.clear();
    for (const raid_user_history_struct& entry : RaidManager::GetInstance()->UserHistoryList) {
        if (!std::ranges::count(monsters, entry.monstercode)) continue;
        // Entries without a row in the master data are dropped here, so the code below can use
        // record.raid without a check.
        if (const auto raid = master.GetRaidDataByMonseterCode(static_cast<std::uint32_t>(entry.monstercode)))
            records.push_back({raid, entry.highest_score, entry.highest_rank, entry.subjugation});
    }

    viewLevel = 1;
    viewAttribute = 0;
    popLevel->Clear();
    for (std::uint32_t level = 1; level <= levelMax; ++level) popLevel->AddItem(LevelText(level), level);
    popLevel->SetValue(LevelText(viewLevel), false);
    ChangeLevel();
}

void UIRaidBossHistoryWindow::OnChangeLevel()
{
    // If the list has no data for the choice, the level stays as it was.
    if (const auto* level = popLevel->Data<std::uint32_t>()) viewLevel = *level;
    ChangeLevel();
}

void UIRaidBossHistoryWindow::OnClickAttribute(int attribute)
{
    viewAttribute = static_cast<std::uint32_t>(attribute);
    ChangeAttribute();
}

void UIRaidBossHistoryWindow::ChangeLevel()
{
    // Hides all attributes and then shows those that have a record at this level. The chosen
    // attribute is kept: if 2 is chosen and the new level has no record for 2, the window shows an
    // empty record.
    UIUtility::SetActiveObjects(objsAttribute, false);
    for (const Record& record : records)
        if (record.raid->level == viewLevel && record.raid->attribute < objsAttribute.size())
            UIUtility::SetActive(objsAttribute[record.raid->attribute], true);
    ChangeAttribute();
}

void UIRaidBossHistoryWindow::ChangeAttribute()
{
    ClearRecord();
    // 0 means that no record is shown. It also keeps a late reply for the previous monster off the
    // screen.
    shownMonster = 0;
    for (std::size_t i = 0; i < chosenMarks.size(); ++i) UIUtility::SetActive(chosenMarks[i], i == viewAttribute);
    // There is no break, so if several records match, the last one stays.
    for (const Record& record : records) {
        if (record.raid->level != viewLevel || record.raid->attribute != viewAttribute) continue;
        SetTextKey(labelName, "DIC_RAID_HISTORY_INFO_BOSS_NAME", viewLevel, record.raid->name);
        labelScore->SetText(Format("{0:#,0}", record.score));
        SetTextKey(labelRank, rankKey, record.rank);
        labelKill->SetText(std::to_string(record.kills));
        RaidLook::ShowPortrait(raidIcon, record.raid->fieldNpcCode);
        shownMonster = record.raid->monsterCode;
    }
    // A monster seen before is shown from rankingData at once. Otherwise the places 1 to 30 are
    // requested, and OnRcvHistoryRanking shows them.
    if (rankingData.contains(shownMonster)) return ShowKnownRanking();
    if (shownMonster != 0) Sender().Send(C2A_request_raid_user_history_ranking_range{shownMonster, 1, rankingMax, 0});
}

void UIRaidBossHistoryWindow::OnRcvHistoryRanking(const A2C_response_raid_user_history_ranking_range& reply)
{
    // Stored under the reply's own monster, even if the player has moved on. If the reply for A
    // arrives while B is shown, A's ranking is ready when the player returns to it.
    rankingData[reply.monstercode] = RankingRowsOf(reply.rankdata, [](const raid_ranking_struct& line) {
        return RankingRow{line.order, line.account_name, line.score, line.guild_name, line.account_id};
    });
    if (reply.monstercode == shownMonster) ShowKnownRanking();
}

void UIRaidBossHistoryWindow::ShowKnownRanking()
{
    // `at` throws if the ranking is missing, so both callers make sure beforehand that rankingData
    // has shownMonster.
    const RankingRows& rows = rankingData.at(shownMonster);
    // Searches the whole reply, before ShowRanking shortens it. If the player isn't in it, the
    // dash from ClearRecord remains.
    if (const auto own = std::ranges::find_if(rows, &RankingRow::IsOwn); own != rows.end())
        SetTextKey(labelMyRank, rankKey, own->Rank);
    ShowRanking(rows);
}

void UIRaidWeeklyHistoryWindow::Setup(Row<RaidEventScheduleData> schedule, const std::string& bossName)
{
    ClearRecord();
    SetTextKey(labelName, "DIC_RAID_HISTORY_INFO_BOSS_NAME", schedule->level, bossName);
    RaidLook::ShowPortrait(raidIcon, schedule->fieldNpcCode);
    // Attribute 0 hides the icon, so the value that the next line works out for it isn't seen.
    UIUtility::SetActive(elementIcon, schedule->attribute != 0);
    elementIcon->SetAttribute(RaidLook::ConvertViewAttributeToAttribute(0, schedule->attribute));
    labelSchedule->SetText(RaidLook::PeriodText(*schedule));
    // Stops the routine of an earlier Setup, whose answers would otherwise be written over this
    // event's labels.
    loading.Stop();
    loading = StartRoutine(Load(schedule->code));
}

Routine UIRaidWeeklyHistoryWindow::Load(std::uint32_t eventCode)
{
    const auto own = co_await WaitForAnswerTo<A2C_response_raid_event_ranking_user>(
        C2A_request_raid_event_ranking_user_select{eventCode, {UserInfoModel::Get().AccountId}});
    // Without an answer or a result the labels stay cleared, and the ranking is still requested
    // below.
    if (own && !own->rankdata.empty()) {
        const auto& [account, guild] = own->rankdata.front();
        // A negative guild id selects the account's own place. With guild_id -1 and account.order
        // 7 the rank is 7; with guild_id 12 it is guild.order.
        const std::uint32_t rank = guild.guild_id < 0 ? account.order : guild.order;
        labelScore->SetText(Format("{0:#,0}", account.score));
        // Rank 0 gives an empty text, which labelMyRank then copies in place of its dash.
        labelRank->SetText(rank != 0 ? TextOf(rankKey, rank) : "");
        labelKill->SetText(std::to_string(account.count));
        labelMyRank->SetText(labelRank->Text());
    }

    const auto top = co_await WaitForAnswerTo<A2C_response_raid_event_ranking_guild>(
        C2A_request_raid_event_ranking_guild_range{eventCode, 1, rankingMax, 0});
    // The player's own result stays on the screen even if the ranking doesn't arrive.
    if (!top) co_return;
    ShowRanking(RankingRowsOf(top->rankdata, [](const raid_event_ranking_guild_struct& line) {
        // The place and guild name come from the guild's line, the player name and score from the
        // account inside it.
        return RankingRow{line.order, line.account.account_name, line.account.score, line.guild_name};
    }));
}

} // namespace yondel
