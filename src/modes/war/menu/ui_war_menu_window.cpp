/*
 * Draws the war menu from WarModel and sends the user's choices back to the models. Setup is the
 * centre: it redraws the deck, sides, points and times, then shows either the entry form or the
 * rankings. It runs again on each defence deck event, so its steps must bear repetition. When a
 * countdown ends or the sides are still unknown after a wait, the window asks for new war data
 * instead of working out the next state itself. Rankings take their own path, from a tab or
 * species choice through WarRankingModel to SetRankingTable.
 */
#include "modes/war/menu/ui_war_menu_window.h"

#include "characters/menu/character_window.h"
#include "core/platform/network_quality.h"
#include "core/settings/game_settings_helper.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/war/history/war_history_model.h"
#include "modes/war/menu/ui_war_reward_window.h"
#include "modes/war/menu/war_ranking_model.h"
#include "modes/war_models.h"
#include "shop/ui_shop_window.h"
#include "social/guild/search/ui_guild_detail_window.h"
#include "social/profile/ui_user_information.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using UIUtility::SetActive;
using UIUtility::SetLabelText;
using Kind = WarRankingModel::Kind;

constexpr std::string_view rankKey = "DIC_WAR_MENU_RANKING_FORMAT";
constexpr std::array filters{WarSpecies::None, WarSpecies::Human, WarSpecies::Elf, WarSpecies::Dwarf, WarSpecies::Ork};

/// The two enums have dwarf and ork in a different order.
Kind ConvSpeciesToRankingType(WarSpecies species)
{
    // Indexed by the number of the species, so the order must follow WarSpecies and not Kind. A
    // value past the end makes at() throw.
    constexpr std::array kinds{Kind::all, Kind::human, Kind::elf, Kind::dwarf, Kind::ork};
    return kinds.at(std::size_t(species));
}

std::string FilterText(WarSpecies species)
{
    return species == WarSpecies::None ? TextOf("DIC_WAR_MENU_TAB_ALL_PLAYER") : WarModel::GetSpeciesName(species);
}

void AskAnew() { WarModel::Get().RequestWarData(true); }

// Waits and asks once, without a loop. Polling goes on only because ShowGroups starts a new
// routine whenever it still finds the sides unknown.
Routine PollForGroups()
{
    co_await Seconds(60);
    AskAnew();
}

} // namespace

void UIWarMenuWindow::OnCreate()
{
    tabs.Connect(
        *this, {playerRankingTab, guildRankingTab, friendRankingTab}, [this](RankingTab tab) { RequestRanking(tab); });
    // The species travels with the entry as its data, so OnChangeSpecies need not interpret the
    // translated text.
    for (const WarSpecies species : filters) rankingOptionPopupList->AddItem(FilterText(species), species);
    ranking->OnTapRow.Add(*this, [](const RankingRow& row) {
        // An account takes precedence, so a player's row opens the player even if it also has a
        // guild. The guild opens only for a row with neither account nor name.
        if (row.AccountId != 0) return UIUserInformation::Show(row.AccountId);
        if (row.Name.empty() && row.GuildId != 0) UIGuildDetailWindow::Show(row.GuildId);
    });
}

void UIWarMenuWindow::OnAppear()
{
    SeasonMenu::OnAppear();
    // A change of points redraws only their label, while a change of the war data runs the whole
    // Setup.
    Hear<&Self::SetWarPoint>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
    Hear<&Self::Setup>(WarModel::Get().OnUpdateDefenseDeck);
    Hear<&Self::SetRankingTable>(WarRankingModel::Get().OnCompleteRcvRankingData);
    WindowManager::Close(WindowIndex::FieldPartyWindow);
}

void UIWarMenuWindow::OnDisappear()
{
    // Makes the next Setup load the ranking afresh. The timers and the poll are stopped so that
    // they do not ask for war data while the window is gone.
    hasAskedForRanking = false;
    phaseTimer.Stop();
    seasonTimer.Stop();
    groupPoll.Stop();
}

void UIWarMenuWindow::Setup()
{
    const WarModel& war = WarModel::Get();
    SetLabelText(roundLabel, war.Round != 0 ? TextOf("DIC_WAR_MENU_ROUND_FORMAT", war.Round) : "");
    ShowDeck();
    ShowGroups();
    SetWarPoint();
    ShowTimes();

    SetActive(entryFormObject, war.IsEntryPreiod());
    SetActive(rankingObject, !war.IsEntryPreiod());
    if (war.IsEntryPreiod()) {
        // The ranking is hidden during entry, so the first Setup after that phase has to ask for
        // it again.
        hasAskedForRanking = false;
        ShowEntryForm();
    } else if (!std::exchange(hasAskedForRanking, true)) {
        // Reached only on the first Setup after the flag was cleared; later ones keep the loaded
        // ranking. The exchange has already set the flag, without which RequestRanking would
        // return at once.
        tabs.Select(tabs.Current());
    }
    // The battle can be started only by someone who has entered, though the label depends on the
    // phase alone.
    startButton->SetEnabled(war.IsUnderAttack() && war.IsEntried);
    SetTextKey(startButtonLabel, war.IsUnderAttack() ? "DIC_WAR_MENU_BUTTON_START" : "DIC_WAR_MENU_BUTTON_READY");
}

void UIWarMenuWindow::ShowGroups()
{
    const WarModel& war = WarModel::Get();
    const auto show = [](const WarGroupInfo& group, WarGroupBanner& banner, UIButton& members) {
        const bool isKnown = group.Species != WarSpecies::None;
        // An unknown side gets an empty banner, which replaces what an earlier call may have
        // shown, and its member list cannot be opened.
        banner.Show(isKnown ? group : WarGroupInfo{});
        members.SetEnabled(isKnown);
    };
    show(war.AllyGroup, *allyBanner, *allyGroupMenberListButton);
    show(war.EnemyGroup, *enemyBanner, *enemyGroupMenberListButton);
    // One known side is enough. If only the ally is known, the groups are shown and polling ends,
    // but the enemy's member button stays disabled.
    const bool areKnown = war.AllyGroup.Species != WarSpecies::None || war.EnemyGroup.Species != WarSpecies::None;
    SetActive(groupEnabledObject, areKnown);
    SetActive(groupReadyObject, !areKnown);
    // Stopped first on every call, so repeated Setups never leave two polls running, and none
    // remains once a side is known or the preparation is over.
    groupPoll.Stop();
    if (!areKnown && war.IsPrearationPreion()) groupPoll = StartRoutine(PollForGroups());

    // Rank 0 means that there is no ranking yet; the score and the species icon are then left
    // blank as well.
    const bool isRanked = war.SpeciesRanking != 0;
    SetLabelText(speciesScoreLabel, isRanked ? std::to_string(war.SpeciesRankingScore) : "");
    UIUtility::SetActive(speciesScoreRoot, isRanked);
    SetTextKey(speciesRankingLabel, isRanked ? rankKey : "DIC_WAR_MENU_RANKING_READY", war.SpeciesRanking);
    raceIcon->SetRace(UIRaceIcon::Race(isRanked ? war.AllyGroup.Species : WarSpecies::None));
}

void UIWarMenuWindow::SetWarPoint()
{
    SetLabelText(warPointLabel, std::to_string(ItemInventoryModel::Get().GetPossessionPoint(enum_pointitem_type::war)));
}

void UIWarMenuWindow::ShowTimes()
{
    const WarModel& war = WarModel::Get();
    // Everything is stopped and blanked first, so a state without a countdown does not keep the
    // previous one's text or timer.
    phaseTimer.Stop();
    seasonTimer.Stop();
    for (const auto* label : {&roundNextStateLabel, &roundNextStateTimeLabel, &seasonEndRemainingTimeLabel})
        SetLabelText(*label, "");
    ShowSeasonDates(seasonStartTimeLabel, war.SeasonStartTime, seasonEndTimeLabel, war.SeasonEndTime);
    if (war.WarCode != 0)
        seasonTimer.Start(*this, seasonEndRemainingTimeLabel, war.SeasonEndTime, PhaseTimer::FullClock, AskAnew);

    const auto countDown = [this](std::string_view key, GameTime end) {
        SetTextKey(roundNextStateLabel, key);
        phaseTimer.Start(*this, roundNextStateTimeLabel, end, PhaseTimer::ShortClock, AskAnew);
    };
    // The four cases share one timer and one pair of labels, so they rely on the phases excluding
    // each other.
    if (war.IsEntryPreiod()) countDown("DIC_WAR_MENU_ENTRY_END_TIME", war.EntryPreiodEndTime);
    if (war.IsPrearationPreion()) countDown("DIC_WAR_MENU_ROUND_BATTLE_START_TIME", war.RoundBattleStartTime);
    if (war.IsUnderAttack()) countDown("DIC_WAR_MENU_ROUND_BATTLE_END_TIME", war.RoundBattleEndTime);
    // A start time equal to the default GameTime means that no next season is set, and nothing is
    // counted down.
    if (war.IsNonHolding() && war.SeasonStartTime != GameTime())
        countDown("DIC_WAR_MENU_SEASON_START_TIME", war.SeasonStartTime);
}

void UIWarMenuWindow::ShowDeck()
{
    const WarModel& war = WarModel::Get();
    // Copied, not referenced: value_or returns a temporary that is gone after this statement.
    const auto teams = war.DefenseTeam.value_or(BattleFormation()).FormationTeams;
    SetActive(defenseDeckRootObject, war.IsEntried);
    defenseDecks->Show(teams, teams.size());
    std::size_t members = 0, slots = 0;
    // Sums over all teams: two teams of 5 slots with 5 and 3 filled give 8 members in 10 slots.
    for (const BattleFormationTeam& team : teams) {
        members += team.FilledSlotCount();
        slots += team.FormationSlots.size();
    }
    SetLabelText(inPartyCharacterCountLabel,
        teams.empty() ? "" : TextOf("DIC_WAR_MEMBER_LIST_REMAINING_PEOPLE_FORMAT_2", members, slots));

    const bool mayEdit = war.IsCanDefenseTeamEdit();
    defenseTeamEditButton->SetEnabled(mayEdit);
    // Despite its name, this is shown when something is missing: no teams at all, or at least one
    // team without any character. A partly filled team does not count. It stays hidden while
    // editing is closed, since the user could do nothing about it.
    SetActive(defenseDeckFilledObject,
        mayEdit && (teams.empty() || std::ranges::any_of(teams, &BattleFormationTeam::IsAllEmpty)));
    SetTextKey(canTeamEditLabel,
        mayEdit ? "DIC_WAR_MENU_DEFENSE_DECK_ENABLE_TO_EDIT" : "DIC_WAR_MENU_DEFENSE_DECK_UNABLE_TO_EDIT");
}

void UIWarMenuWindow::ShowEntryForm()
{
    const WarModel& war = WarModel::Get();
    entryButton->SetEnabled(!war.IsEntried);
    SetTextKey(entryButtonLabel, war.IsEntried ? "DIC_WAR_MENU_BUTTON_ENTRY_COMPLETED" : "DIC_WAR_MENU_BUTTON_ENTRY");
    SetActive(entryFormBeforeEntryObject, !war.IsEntried);
    SetActive(entryFormAfterEntryObject, war.IsEntried);
    const auto icon = war.IsEntried ? OrEmpty(war.WarData).preparationImageIcon : OrEmpty(war.WarData).entryImageIcon;
    // An icon with type and code both 0 counts as no icon. Clearing removes the picture of the
    // other entry state.
    if (!icon || (icon->type == 0 && icon->code == 0)) return entryImage.Clear(entryFormImage);
    entryImage.Show(entryFormImage,
        [&](ResourcesManager& resources, TextureAction onLoaded) { resources.LoadIconTex(*icon, onLoaded); });
}

void UIWarMenuWindow::RequestRanking(RankingTab tab)
{
    if (!hasAskedForRanking) return; // tabs also raise their event when the window is created
    WarRankingModel& rankings = WarRankingModel::Get();
    SetActive(rankingOptionPopupList, tab == RankingTab::Players);
    // The chosen species is kept in the model, not in the list, so the list's text is brought into
    // line with it here.
    rankingOptionPopupList->SetValue(FilterText(rankings.SelectedRankingSpecies), false);
    // The old rows and texts go before the request, so that another tab's ranking is not shown
    // under this one during the wait.
    ranking->Clear();
    SetLabelText(myRankLabel, "");
    SetLabelText(aggregatingLavel, "");
    // The species matters only for the players' tab; guilds and friends have one ranking each.
    rankings.RequestRanking(tab == RankingTab::Guilds    ? Kind::guild
                            : tab == RankingTab::Friends ? Kind::friends
                                                         : ConvSpeciesToRankingType(rankings.SelectedRankingSpecies));
}

void UIWarMenuWindow::OnChangeSpecies()
{
    const auto* species = rankingOptionPopupList->Data<WarSpecies>();
    WarSpecies& selected = WarRankingModel::Get().SelectedRankingSpecies;
    // The exchange stores the new species and returns the old one. Going from Human to Elf returns
    // Human, which differs, so the method goes on; choosing Elf again ends here.
    if (!species || std::exchange(selected, *species) == *species) return;
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    SoundManager::OneShotSE(Sound::SEID::Decided);
    // The species list is active only on the players' tab, so that tab can be named directly.
    RequestRanking(RankingTab::Players);
}

void UIWarMenuWindow::SetRankingTable(const RankingRows& rows)
{
    // No rows means that the ranking is still being put together, so the own rank is not looked
    // up.
    if (rows.empty()) {
        SetTextKey(aggregatingLavel, "DIC_WAR_MENU_RANKING_AGGREGATING");
        return SetTextKey(myRankLabel, "DIC_WAR_MENU_RANKING_AGGREGATING");
    }
    // The war data holds the user's own rank, which serves the player and friend tabs. A guild's
    // rank has to come from the row marked as own; without such a row it becomes 0, which is shown
    // as not found.
    std::uint32_t ownRank = WarModel::Get().SelfRanking;
    if (tabs.Current() == RankingTab::Guilds) {
        const auto own = std::ranges::find_if(rows, &RankingRow::IsOwn);
        ownRank = own != rows.end() ? own->Rank : 0;
    }
    SetTextKey(myRankLabel, ownRank != 0 ? rankKey : "DIC_WAR_MENU_RANKING_NOTFOUND", ownRank);
    ranking->Show(rows, {.rankKey = rankKey, .score = "{0}", .marksGuildMates = true});
}

void UIWarMenuWindow::OnClickEntry() { WarModel::Get().RequestEntry(); }

void UIWarMenuWindow::OnClickStart()
{
    if (NetworkQualityComponent::CheckNetworkReachability()) WarModel::Get().RequestWarRoundStart();
}

void UIWarMenuWindow::OnClickFieldSituation() { WarModel::RequestWarSituationWIndow(); }

void UIWarMenuWindow::OnClickAllyMembers() { WarModel::Get().RequestGroupMemberInfo(WarModel::Get().AllyGroup.ID); }

void UIWarMenuWindow::OnClickEnemyMembers() { WarModel::Get().RequestGroupMemberInfo(WarModel::Get().EnemyGroup.ID); }

void UIWarMenuWindow::OnClickEditDefenseTeam()
{
    const auto& teams = *WarModel::Get().EditDefenseTeam;
    if (!teams) return;
    // The teams and the page are captured by value, so the editor opens with the state at the time
    // of the click. The second function brings this menu back and redraws it.
    EditDefense([teams = *teams, page = defenseDecks->PageIndex()](
                    CharacterWindow& editor) { editor.ShowWarDefenseFormation(teams, page); },
        [] { WindowManager::CreateAndOpen<&UIWarMenuWindow::Setup>(); });
}

void UIWarMenuWindow::OnClickReward() { WindowManager::CreateAndOpen<UIWarRewardWindow>(); }

// Reopens the log selected last; before any choice that is the attackers' log of round 1.
void UIWarMenuWindow::OnClickHistory() { WarHistoryModel::Get().Request(WarHistoryModel::Get().selectedLog); }

void UIWarMenuWindow::OnClickPointShop()
{
    constexpr std::uint32_t category = 48;
    UIShopWindow::OpenShopWindow(GameSettingsHelper::WarShopCode, category);
}

} // namespace yondel
