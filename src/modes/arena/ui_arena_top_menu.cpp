/*
 * Runs the arena's menu for the current or the previous season. The two SetupAs methods pick the
 * season from ArenaModel and hand it to ShowSeason, which keeps a copy and fills the dates,
 * standing, defence teams and ranking from it. They set isPrevious first, because those steps read
 * it. The history, rewards and shop buttons close the menu and pass on RequestOpenArenaTopMenu as
 * the way back.
 */
#include "modes/arena/ui_arena_top_menu.h"

#include "battle/formations/versus/ui_arena_battle_history_window.h"
#include "characters/menu/character_window.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "modes/arena/arena_model.h"
#include "modes/arena/ui_arena_reward_window.h"
#include "shop/ui_shop_window.h"
#include "social/guild/guild_views.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

// Shared by the player's own row and the ranking list, so both write ranks and scores alike.
constexpr RankingStyle rowStyle{.rankKey = "DIC_ARENA_MENU_RANK_SIMPLE",
    .noRankKey = "DIC_ARENA_MENU_EMPTY_RANK",
    .noScoreKey = "DIC_ARENA_MENU_EMPTY_SCORE",
    .score = "{0}"};

std::string CountdownText(TimeSpan left)
{
    // With 4 days, 3 hours and 5 minutes left the text names all three numbers; with 3 days and 23
    // hours left it is the short clock.
    return left.Days() >= 4 ? TextOf("DIC_MEMORIES_LAST_TIME_FULL", left.Days(), left.Hours(), left.Minutes())
                            : PhaseTimer::ShortClock(left);
}

} // namespace

void UIArenaTopMenu::OnCreate()
{
    // The tabs have to be connected before ShowSeason selects one, so that the selection can reach
    // RequestRanking.
    tabs.Connect(*this, {allTab, guildTab, friendsTab}, [this](RankingKind kind) { RequestRanking(kind); });
}

void UIArenaTopMenu::SetupAsDefaultTop()
{
    isPrevious = false;
    ShowSeason(ArenaModel::Get().CurrentArenaInfo);
}

void UIArenaTopMenu::SetupAsPrevious()
{
    isPrevious = true;
    ShowSeason(ArenaModel::Get().PreviosArenaInfo);
}

void UIArenaTopMenu::OnClickDisplayType()
{
    // The way back needs no request, since the model holds the current season. The previous one is
    // requested first, and SetupAsPrevious reads it from the model once the answer is there.
    if (isPrevious) return SetupAsDefaultTop();
    ArenaModel::Get().RequestPreviousSeason(WhileAlive(WhileOpen(), [this] { SetupAsPrevious(); }));
}

void UIArenaTopMenu::ShowSeason(const std::optional<ArenaInfo>& shown)
{
    // A missing season becomes an empty record: not entered and before entry. The steps below then
    // show their empty texts and hide the start button.
    season = shown.value_or(ArenaInfo());
    SetupTimeUpdate();
    SetupStanding();
    SetActive(bonusCharaRoot, !season.BonusCharacterDataList.empty());
    bonusCharaList.Fill(
        bonusCharaGrid, bonusCharaCellTemplate, season.BonusCharacterDataList, &UIArenaCharacterCell::ShowCharacter);
    SetTextKey(bonusUpRateLabel, "DIC_CMN_FORMAT_PERCENTAGE_UP", OrEmpty(season.ArenaTableData).scoreUpRate);
    SetupSelfDefenseDeckView();
    // Comes after the season is stored, because RequestRanking reads its code and phase.
    tabs.Select(RankingKind::all);
    SetActive(startButton, season.IsEntried && season.IsInBattle());
    SetTextKey(displayTypeLabel,
        isPrevious ? "DIC_ARENA_BUTTON_CHANGE_SEASON_CURRENT" : "DIC_ARENA_BUTTON_CHANGE_SEASON_PREVIOUS");
}

void UIArenaTopMenu::SetupTimeUpdate()
{
    ShowSeasonDates(currentStateStartTimeLabel, season.BattleStartTime, currentStateEndTimeLabel, season.BattleEndTime);
    const bool isOn = season.IsInBattle();
    SetTextKey(
        currentStateLabel, isOn ? "DIC_ARENA_MENU_SEASON_STATE_INSEASON" : "DIC_ARENA_MENU_SEASON_STATE_OFFSEASON");
    // The previous season is tested first, so its text doesn't depend on the phase.
    SetTextKey(leftTimeDescriptionLabel, isPrevious ? "DIC_ARENA_MENU_SEASON_NEXT_STATE_ALREADY_END"
                                         : isOn     ? "DIC_ARENA_MENU_SEASON_NEXT_STATE_WAIT_END"
                                                    : "DIC_ARENA_MENU_SEASON_NEXT_STATE_WAIT_START");
    // A countdown of the season shown before may still be running, and the previous season sets a
    // fixed text instead.
    timer.Stop();
    // When the time runs out the menu is requested anew, because the season then enters another
    // phase.
    if (const auto end = isPrevious ? std::nullopt : season.CountDownTime())
        timer.Start(*this, currentStateTimeLeftLabel, *end, CountdownText, &ArenaModel::RequestOpenArenaTopMenu);
    else
        SetTextKey(currentStateTimeLeftLabel, "DIC_ARENA_MENU_EMPTY_TIME_LEFT");
}

void UIArenaTopMenu::SetupStanding()
{
    SetLabelText(
        selfArenaPointLabel, std::to_string(ItemInventoryModel::Get().GetPossessionPoint(enum_pointitem_type::arena)));
    RankingRow own = RankingRow::Unranked();
    if (IsRanked()) {
        own.Rank = season.SelfRankInfo.Rank;
        // The previous season shows attack and defence points together, the current one attack
        // points alone. With 300 and 200 points that is 500 against 300.
        own.Score = isPrevious ? season.SelfTotalScore() : season.SelfAttackScore;
    }
    ranking->ShowOwn({own}, rowStyle);
    SetTextKey(selfRanklabe, rowStyle.rankKey, IsRanked() ? std::to_string(own.Rank) : TextOf(rowStyle.noRankKey));
    SetLabelText(selfScoreLabe, IsRanked() ? std::to_string(own.Score) : TextOf(rowStyle.noScoreKey));
    // This label tells an unranked player why there is no rank, so it is hidden from a ranked one.
    SetActive(seasonDescriptionLabel, !IsRanked());
    SetTextKey(seasonDescriptionLabel, season.IsBeforeEntry() ? "DIC_ARENA_MENU_MSG_BEFORE_ENTRY"
                                       : season.IsInEntry()   ? "DIC_ARENA_MENU_MSG_IN_ENTRY"
                                                              : "DIC_ARENA_DIALOG_NO_ENTRY");
}

void UIArenaTopMenu::SetupSelfDefenseDeckView()
{
    const ArenaModel& arena = ArenaModel::Get();
    // Teams are shown only if a formation exists and the season is in entry or battle. Otherwise
    // the count is 0 and no pages are shown.
    const bool defends = arena.DefenseFormation && (season.IsInBattle() || season.IsInEntry());
    SetActive(defenceArea, !season.IsOver());
    SetActive(seasonOverMessage, season.IsOver());
    SetLabelText(usedCharaCountValueLabe, std::to_string(defends ? arena.ParticipatedCharacaterList.size() : 0));
    SetLabelText(charaCountMaxLabel, Format("/{0}", ItemInventoryModel::Get().CharacterCount()));
    std::vector<BattleFormationTeam> teams;
    if (defends) teams = arena.DefenseFormation->FormationTeams;
    // Sorts copies, so the formation in the model keeps its order of slots.
    for (BattleFormationTeam& team : teams) team.SortByEmptySlot();
    // The number of pages is fixed while the player defends, even if fewer teams are set.
    defenseDecks->Show(teams, defends ? ArenaModel::ArenaDeckCount : 0, [](UITeamFormationCell& cell) {
        cell.DisplayLevel(false, 0, false);
        cell.DisplayElement(true);
        cell.ShowBuffMask(ArenaModel::Get().IsBonusChara(cell.SlotInfo.CharacterData()));
    });
}

void UIArenaTopMenu::RequestRanking(RankingKind kind)
{
    // Clears the rows of the last tab at once, so they don't stay while the answer is awaited or
    // when an unranked player gets none.
    ranking->Clear();
    if (!IsRanked()) return;
    ArenaModel::Get().SendRequestRankInfo(season.ArenaTableCode, kind,
        WhileAlive(WhileOpen(), [this](const RankingRows& rows) { ranking->Show(rows, rowStyle); }));
}

void UIArenaTopMenu::OnClickOpenOpponentWindow()
{
    // Asked before Close, so a player who is refused stays in the menu.
    if (!GuildViews::MayEnterColosseum()) return;
    Close();
    ArenaModel::Get().RequestOpenOpponentWindow();
}

void UIArenaTopMenu::OnClickHisotry()
{
    Close();
    WindowManager::CreateAndOpen<UIArenaBattleHistoryWindow>([](UIArenaBattleHistoryWindow& window) {
        window.SetupAsSelfDefault();
        window.SetWayBack(&ArenaModel::RequestOpenArenaTopMenu);
    });
}

void UIArenaTopMenu::OnClickRewarWindow()
{
    if (!season.IsEntried) return Tell("DIC_ARENA_DIALOG_NONE_ARENA_REWARD_INFO");
    Close();
    // The callback takes a copy of the season, since this menu closes before the other window
    // opens.
    WindowManager::CreateAndOpen<UIArenaRewardWindow>([season = season](UIArenaRewardWindow& window) {
        // Set before Setup, which closes the window at once for an empty season and would then
        // have no way back.
        window.SetWayBack(&ArenaModel::RequestOpenArenaTopMenu);
        window.Setup(season);
    });
}

void UIArenaTopMenu::OnClickEditDefenseTeam()
{
    // The phase is tested before the entry. A player can't have entered before entry opens, and
    // would otherwise be told of a missing entry instead of the early date.
    if (season.IsOver()) return Tell("DIC_ARENA_MENU_DAILOG_FIALED_REQUEST_INFO_OFF_SEASON");
    if (season.IsBeforeEntry()) return Tell("DIC_ARENA_MENU_MSG_BEFORE_ENTRY");
    if (!season.IsEntried) return Tell("DIC_ARENA_DIALOG_NO_ENTRY");
    const auto& teams = *ArenaModel::Get().EditDefenseTeam;
    // Without teams to edit the editor doesn't open.
    if (!teams) return;
    EditDefense(
        [teams = *teams](CharacterWindow& editor) { editor.ShowArenaFormation(teams, TeamEditMode::ArenaDefense); },
        &ArenaModel::RequestOpenArenaTopMenu);
}

void UIArenaTopMenu::OnClickOpenArenaShop()
{
    constexpr std::uint32_t category = 50;
    Close();
    UIShopWindow::OpenShopWindow(GameSettingsHelper::ArenaShopCode, category, {}, &ArenaModel::RequestOpenArenaTopMenu);
}

} // namespace yondel
