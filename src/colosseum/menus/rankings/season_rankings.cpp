/*
 * Shows the season's ranking that ColosseumManager holds, either as a plain list with the player's
 * own rank, with tabs, or in the event's window. Begin sets the type of battle, and `isKnown`
 * tells whether the manager's data may be shown for it; until then the rank, the score and the
 * list stay empty. When the manager reports new data, the list sets `isKnown` and runs Begin
 * again, which redraws the kind of ranking chosen last.
 */
#include "colosseum/menus/rankings/season_rankings.h"

#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "modes/shared/guild_flag.h"
#include "player/user_info_model.h"
#include "protocol/structs.h"
#include "social/profile/ui_user_information.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"

namespace yondel {

using UIUtility::SetLabelText;

namespace {

using RankingType = ColosseumRankingList::RankingType;

RankingRows RowsOf(const ColosseumManager& manager, RankingType kind)
{
    RankingRows rows;
    if (kind == RankingType::Guild) {
        // A guild's accountId goes into GuildId, not AccountId, so OpenProfile doesn't mistake a
        // guild for a player.
        for (const auto& guild : manager.GuildRankingInventoryList)
            rows.push_back(
                {.Rank = guild.rank, .Score = guild.point, .GuildName = guild.name, .GuildId = guild.accountId});
        return rows;
    }
    for (const auto& player :
        kind == RankingType::All ? manager.AllRankingInventoryList : manager.FriendRankingInventoryList)
        rows.push_back({player.rank, player.name, player.point, player.guildName, player.accountId});
    return rows;
}

} // namespace

ColosseumRankingList::ColosseumRankingList() = default;

void ColosseumRankingList::OnAppear()
{
    Hear<&ColosseumRankingList::OpenProfile>(ranking->OnTapRow);
    if (const auto& manager = ColosseumManager::GetInstance())
        Hear(manager->OnCompleteRcvRankingData, [this] {
            // Set before Begin, which is told that the data isn't stale and therefore keeps the
            // flag.
            isKnown = true;
            Begin(menuType, false);
        });
}

void ColosseumRankingList::Begin(ColosseumMenuType type, bool isStale)
{
    menuType = type;
    // Begin can clear this flag but not set it; that is left to the manager's event.
    isKnown = isKnown && !isStale;
    const guild_display_information_struct guild = OwnGuildDisplay();
    SetLabelText(myRankLabel, isKnown ? ColosseumManager::GetRankingString() : "");
    SetLabelText(myScoreLabel, isKnown ? ColosseumManager::GetRankingScoreString() : "");
    ShowPlayersName(myNameLabel, UserInfoModel::Get().Name);
    ShowGuildsName(myGuildNameLabel, guild.guild_name);
    // A guild id of 0 means that the player has no guild; the flag's id is then 0, too.
    ShowGuildFlag(myGuildFlag, guild.guild_id != 0 ? guild.flag_id : 0);
    Display(oldRankingType);
}

void ColosseumRankingList::Display(RankingType kind)
{
    // Stored before the early return, so a tab chosen while the data is still missing is used once
    // it arrives.
    oldRankingType = kind;
    const auto& manager = ColosseumManager::GetInstance();
    if (!manager || !isKnown) return ranking->Clear();
    ranking->Show(RowsOf(*manager, kind), {.rankKey = "DIC_COLOSSEUMMENU_RANKING_FORMAT", .score = "{0}"});
}

void ColosseumRankingList::OpenProfile(const RankingRow& row) const
{
    using Page = UIUserInformation::FirstOpenWindowType;
    if (row.AccountId != 0)
        UIUserInformation::Show(
            row.AccountId, {.type = menuType == ColosseumMenuType::Duel ? Page::Duel : Page::Colosseum});
}

ColosseumRankingPanel::ColosseumRankingPanel() = default;

void ColosseumRankingPanel::OnCreate()
{
    // The toggles stand in the order of RankingType's values: All, Guild, Friend.
    tabs.Connect(*this, {allTab, guildTab, friendTab}, [this](RankingType kind) { Display(kind); });
    tabs.Select(RankingType::All);
}

// A derived window that overrides OnAppear has to call this one, as UIColosseumRankingReward does;
// otherwise the background isn't blurred and the other windows aren't hidden.
void ColosseumSideWindow::OnAppear()
{
    using Part = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow,
        {WindowIndex::FieldMenu, Part::HideFieldUIElements}, {WindowIndex::FieldMenu, Part::ForceCloseFieldMenuBar}});
}

UIColosseumEventRankingWindow::UIColosseumEventRankingWindow() = default;

void UIColosseumEventRankingWindow::Initialize(ColosseumMenuType type)
{
    // Marks the manager's present ranking as stale before new data is requested. In the opposite
    // order, a ranking that had already come in would be discarded.
    eventRanking->Begin(type, true);
    if (const auto& manager = ColosseumManager::GetInstance()) manager->RequestFieldMenuInvently();
    const DateTime now = GameTime::DateTimeNow();
    const auto season = NewDuelSeasonTableHelper::GetNowSeason(now, ColosseumManager::ConvertColosseumType(type));
    // The remaining time is worked out once, when the window is initialized. Without a current
    // season the label shows a dash.
    SetLabelText(
        toTheEndLabel, season ? UIColosseumMenu::GetTimeString(NewDuelSeasonTableHelper::EndOf(*season) - now) : "-");
}

} // namespace yondel
