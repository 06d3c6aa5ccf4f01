/*
 * Shows a raid's score board and the breakdown of its score, both from the one detail that
 * RaidManager holds. The detail is requested first, and the window is created once it is there.
 * Setup then fills the labels, starts loading the layout of the boss parts, starts the countdown,
 * works out the player's and guild's ranks and selects a tab. The reward and score windows receive
 * those ranks later. Windows that replace the board get a callback from Reopen, which builds it
 * again from the manager's detail and the stored expiry time.
 */
#include "modes/raids/results/ui_raid_detail_window.h"

#include "characters/menu/character_window.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "menus/campaigns/loaded_part.h"
#include "modes/raids/raid_manager.h"
#include "modes/raids/raid_widgets.h"
#include "modes/raids/results/raid_reward_windows.h"
#include "modes/shared/ranking_list.h"
#include "player/user_info_model.h"
#include "shop/ui_shop_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using UIUtility::SetActive;

// Returns a reference into the manager and no copy, so each call reads the detail held at that
// moment.
const A2C_response_raid_history_detail& Detail() { return RaidManager::GetInstance()->RaidHistoryDetail; }

/// The rank in the line with this id; 0 if there is no such line.
template <class Line>
std::uint32_t RankOf(const std::vector<Line>& lines, std::uint32_t Line::* member, std::uint32_t id)
{
    // The member pointer is the projection of the search, so one template compares account_id in
    // player lines and guild_id in guild lines.
    const auto found = std::ranges::find(lines, id, member);
    return found == lines.end() ? 0 : found->order;
}

} // namespace

void UIRaidBossPartsData::Init(const raid_history_part_struct& part)
{
    const float share = RaidLook::Share(part.lasthp, part.maxhp);
    hpBar->SetValue(share);
    // The share is a fraction, so 0.256 is shown as 26, without decimals.
    SetTextKey(partsHpPercentLabel, "DIC_CMN_PERCENT_FORMAT1", Format("{0:f0}", share * 100));
    // A name written here counts as existing text afterwards, so a second Init on the same cell
    // keeps the first name.
    if (partName && partName->Text().empty())
        partName->SetText(std::string(OrEmpty(MobTableHelper::GetMobData(std::uint32_t(part.code))).name));
}

void UIRaidBossPartsView::Init(const std::vector<raid_history_part_struct>& parts)
{
    // The layout must have exactly as many cells as the detail has parts; otherwise it stays as
    // the template made it.
    if (parts.size() != bossPartsDataList.size()) return;
    for (const raid_history_part_struct& part : parts) {
        const auto mob = MobTableHelper::GetMobData(static_cast<std::uint32_t>(part.code));
        // An unknown monster or an index outside the list ends the whole loop. Cells filled before
        // that keep their values.
        if (!mob || mob->viewIndex >= bossPartsDataList.size()) return;
        // The cell is chosen by viewIndex and not by the order of the parts: parts with indexes 2,
        // 0 and 1 fill cells 2, 0 and 1 in turn.
        const Ref<UIRaidBossPartsData>& cell = bossPartsDataList[mob->viewIndex];
        cell->Init(part);
        SetActive(cell, cell.Get() != coreParts.Get()); // the window itself has a bar for the core
    }
}

void UIRaidDetailWindow::OpenForFieldRaid(Component& asker)
{
    // The callback fetches the manager again and reads the raid and the time of the next phase
    // when the detail is there. That time becomes the window's expiry.
    RaidManager::WithHistoryDetail(asker, RaidManager::GetInstance()->RaidInfo().raid_base.raidid, [] {
        const RaidManager& raids = *RaidManager::GetInstance();
        WindowManager::CreateAndOpen<&UIRaidDetailWindow::Setup>(
            raids.RaidHistoryDetailData(), raids.RaidInfo().phase_next_at);
    });
}

void UIRaidDetailWindow::OnCreate()
{
    tabs.Connect(*this, {togglePlayerTab, toggleGuildTab}, [this](Tab tab) { ShowRanking(tab); });
}

// The raid row is read without a check, so callers must pass an existing one.
void UIRaidDetailWindow::Setup(Row<RaidData> raid, std::uint64_t expiredAt)
{
    const auto& detail = Detail();
    const float share = RaidLook::Share(detail.raid_hp, detail.raid_maxhp);
    bossNameLabel->SetText(std::string(raid->name));
    SetTextKey(bossLevelLabel, "DIC_RAID_HISTORY_DETAIL_LEVEL", detail.raid_level);
    bossCoreHpRateBar->SetValue(share);
    // Two decimals here, unlike the parts: a share of 0.4567 reads 45.67 %.
    bossCoreHpRateLabel->SetText(Format("{0:f2} %", share * 100));
    RaidLook::ShowPortrait(bossIcon, raid->fieldNpcCode);
    bossElementIcon->SetAttribute(RaidLook::ConvertViewAttributeToAttribute(raid->monsterCode, raid->attribute));
    // A load still running from an earlier Setup has to stop first, or it could put its parts
    // under the same root as the new ones.
    loadingParts.Stop();
    loadingParts = StartRoutine(CreateRaidBossView(raid->monsterType));

    // Kept for Reopen, which has to pass the same time to the next window.
    expiredAtTime = expiredAt;
    // A raid that has already expired starts with the time hidden; otherwise the countdown's end
    // callback hides it. OnUpdate drives the countdown.
    SetActive(lastTimeRootObject, GameTime::Now() < GameTime(expiredAt));
    timeLeft.Start(lastTimeLabel, GameTime(expiredAt), CountdownLabel::Clock("DIC_RAID_HISTORY_TIME_LAST_SHORT"),
        [this] { SetActive(lastTimeRootObject, false); });

    // The ranks are looked up before the tab is selected, because ShowRanking writes them under
    // the list. A player or guild without a line gets 0.
    myPlayerRanking = RankOf(detail.player_ranking, &raid_ranking_struct::account_id, UserInfoModel::Get().AccountId);
    myGuildRanking = RankOf(detail.guild_ranking, &raid_ranking_guild_struct::guild_id, OwnGuildDisplay().guild_id);
    tabs.Select(Tab::Players);
}

Routine UIRaidDetailWindow::CreateRaidBossView(std::uint32_t monsterType)
{
    // The old layout goes before the type is checked, so a boss with type 0 leaves the root empty
    // instead of showing the previous boss's parts.
    UIUtility::DeleteChildren(boosPartsInfoRootObject);
    if (monsterType == 0) co_return;
    const Ref<SceneObject> made =
        co_await LoadPart(boosPartsInfoRootObject, [=](ResourcesManager& resources, TemplateAction onLoaded) {
            resources.LoadRaidPartsPrefab(monsterType, onLoaded);
        });
    // The parts are read after the wait, from the detail held by then. If loading fails or the
    // prefab has no parts view, nothing is filled in.
    if (auto* view = made ? made->Get<UIRaidBossPartsView>() : nullptr) view->Init(Detail().raid_parts);
}

void UIRaidDetailWindow::ShowRanking(Tab tab)
{
    RankingRows rows;
    if (tab == Tab::Players) {
        for (const auto& line : Detail().player_ranking)
            rows.push_back({line.order, line.account_name, line.score, line.guild_name, line.account_id});
        ranking->Show(rows, {.rankKey = "DIC_RAID_HISTORY_RANKING_NOMBER"});
        myRankLabel->SetText(RaidLook::RankText("DIC_RAID_HISTORY_DETAIL_RANK", myPlayerRanking));
    } else {
        for (const auto& line : Detail().guild_ranking)
            rows.push_back({.Rank = line.order, .GuildName = line.guild_name, .GuildId = line.guild_id});
        // Guild rows set no score, so the list gets an empty score option in place of its default.
        ranking->Show(rows, {.rankKey = "DIC_RAID_HISTORY_RANKING_NOMBER", .score = {}});
        myRankLabel->SetText(OwnGuildRankText());
    }
}

// Compares the player's present guild with the one recorded in the score, and the order of the
// tests matters. Guild 7 against a recorded 0 or 5 gives the "ignore" text, 0 against 0 gives the
// "none" text, and 7 against 7 gives the rank. Testing for 0 first would give the "none" text to a
// player who has left the recorded guild.
std::string UIRaidDetailWindow::OwnGuildRankText() const
{
    const std::uint32_t guildId = OwnGuildDisplay().guild_id;
    if (guildId != Detail().score.guild_id) return TextOf("DIC_RAID_HISTORY_DETAIL_IGNORE_GUILD");
    if (guildId == 0) return TextOf("DIC_RAID_HISTORY_DETAIL_NONE_GUILD");
    return RaidLook::RankText("DIC_RAID_HISTORY_DETAIL_RANK_GUILD", myGuildRanking);
}

void UIRaidDetailWindow::OnClickLookBonus()
{
    WindowManager::CreateAndOpen<&UIRaidRewardDetail::Setup>(myPlayerRanking, myGuildRanking);
}

void UIRaidDetailWindow::OnClickDetailScore()
{
    WindowManager::CreateAndOpen<&UIRaidScoreInfo::Setup>(myPlayerRanking);
}

// The callback captures the expiry time by value and not the window, which may be closed when it
// runs. The raid row is looked up at that point, and nothing opens if the manager is gone.
std::function<void()> UIRaidDetailWindow::Reopen() const
{
    return [expiredAt = expiredAtTime] {
        if (const auto& raids = RaidManager::GetInstance())
            WindowManager::CreateAndOpen<&UIRaidDetailWindow::Setup>(raids->RaidHistoryDetailData(), expiredAt);
    };
}

void UIRaidDetailWindow::OnClickShop()
{
    UIShopWindow::OpenShopWindow(
        GameSettingsHelper::RaidShopCode, std::uint32_t(SHOP_CATEGORY::RAID), {}, Reopen(), false, {});
    // The shop's way back doesn't depend on this window, so it can be closed here.
    Close();
}

void UIRaidDetailWindow::OnClickTeamSet()
{
    WindowManager::Close(WindowTag::Field);
    WindowManager::CreateAndOpen<CharacterWindow>([reopen = Reopen()](CharacterWindow& window) {
        const RaidManager& raids = *RaidManager::GetInstance();
        const auto raid = raids.RaidHistoryDetailData();
        window.ShowRaidTeamFormation(raids.GetFormationData(raid), raid, 0, false);
        // The way back restores the field menu and its visibility first, and then opens the score
        // board.
        window.SetWayBack([reopen] {
            WindowManager::Open(WindowIndex::FieldMenu);
            WindowManager::ResetTemporarilyHideWindow(WindowIndex::FieldMenu);
            reopen();
        });
    });
}

void UIRaidScoreInfo::Setup(std::uint32_t rank)
{
    const raid_history_detail_struct& score = Detail().score;
    const raid_personal_record_struct& own = score.parsonal_score;
    // Pairs each label with its value, so a new score part needs one more entry. The total and the
    // group scores come from the detail's score, the others from the personal record inside it.
    const std::pair<Ref<UILabel>, std::uint32_t> values[] = {{pointLabel, score.score_total},
        {scorePlayTimeLabel, own.score_playtime}, {scoreDmgMobLabel, own.score_dmg_mob},
        {scoreDmgPartsLabel, own.score_dmg_parts}, {scoreDmgCoreLabel, own.score_dmg_core},
        {scoreDestroyMobLabel, own.score_destroy_mob}, {scoreDestroyPartsLabel, own.score_destroy_parts},
        {scoreDestroyCoreLabel, own.score_destroy_core}, {scoreTimeLabel, score.group_score.score_time},
        {scoreParticipateLabel, score.group_score.score_participate},
        {scoreSubjugateLabel, score.group_score.score_subjugate}};
    // Groups the digits by thousands: 1234567 becomes 1,234,567, and 0 still shows as 0.
    for (const auto& [label, value] : values) label->SetText(Format("{0:#,0}", value));
    SetTextKey(headLineLabel, "DIC_RAID_HISTORY_REWARD_TITLE_SCORE");
    rankLabel->SetText(RaidLook::RankText("DIC_RAID_HISTORY_RANKING_NOMBER", rank));
}

} // namespace yondel
