/*
 * Runs the boss menu as a cycle: SetUp finds the current schedule, blanks the view and asks the
 * server, then OnPlayerData fills in boss, ranking, team and countdown. While boss is none, the
 * battle button is off. When the countdown ends or an error arrives, Reload starts the cycle
 * again. Daily and weekly fights start through the manager, while legendary and area bosses first
 * update the battle power, then check the leader if the player is a mere party member, and end in
 * the preparation window.
 */
#include "modes/bosses/ui_daily_boss_menu.h"

#include "battle/formations/battle_formation_model.h"
#include "characters/menu/character_window.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "items/libraries/characters/ui_character_library_detail_window.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "modes/bosses/daily_boss_manager.h"
#include "modes/bosses/legendary/legendary_boss_party_preparation_window.h"
#include "modes/bosses/legendary/ui_legendary_boss_reward_window.h"
#include "modes/bosses/ui_boss_ranking_panel.h"
#include "modes/bosses/ui_daily_boss_character_cell.h"
#include "modes/bosses/ui_daily_boss_ranking_history_window.h"
#include "modes/shared/reward_row.h"
#include "modes/shared/stone_offer.h"
#include "protocol/quests.h"
#include "protocol/raids.h"
#include "shop/ui_shop_window.h"
#include "social/party/field_party_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/expected_content.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using UIUtility::SetActive;

constexpr auto tells = PendingRequest::Silence::Told;

DailyBossManager& Manager() { return *DailyBossManager::GetInstance(); }

struct Schedule {
    std::uint32_t code, endAt;
};

// Legendary and area bosses are looked up by boss code, daily and weekly ones by type. The tables
// have different rows, so both are reduced to a Schedule, or none if no row is current.
std::optional<Schedule> CurrentSchedule(BossType type, std::uint32_t bossCode)
{
    const auto of = [](const auto& row) { return row ? std::optional(Schedule{row->code, row->endAt}) : std::nullopt; };
    const std::uint32_t now = GameTime::UnixTimeNow();
    return IsLegendary(type) ? of(LegendaryBossTableHelper::GetCurrentScheduleData(now, bossCode))
                             : of(DailyBossTableHelper::GetCurrentScheduleData(now, type));
}

} // namespace

void UIDailyBossMenu::OnAppear()
{
    ModeMenu::OnAppear();
    ForgetBoss();
    Hear(Manager().OnCompleteRcvDailyBossPlayerData, [this] { OnPlayerData(false); });
    Hear(Manager().OnCompleteRcvLegendaryBossPlayerData, [this] { OnPlayerData(true); });
    Hear<&UIDailyBossMenu::OnError>(Manager().OnError);
    Hear<A2C_response_dictionaries>([this](const auto&) { ShowLibraryButton(); });
    Hear<&UIDailyBossMenu::OnPartyData>(Manager().OnCompleteRecvLegendaryBossTeamData);
    Hear<&UIDailyBossMenu::ShowHeroPoints>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
    Hear<&UIDailyBossMenu::ShowDeck>(BattleFormationModel::Get().OnReceiveInfo);
    if (const auto& field = FieldManager::GetInstance())
        Hear(field->NotifyUpdateBattlePower, [this] {
            // End() tells whether a click on the battle button began a wait, so a battle power
            // update from another cause does not lead to the preparation.
            if (awaitedBattlePower.End()) CheckParty();
        });
}

void UIDailyBossMenu::OnDisappear()
{
    // Ends both waits, so that a reply arriving after the menu has gone cannot open the
    // preparation window.
    awaitedBattlePower.End();
    awaitedParty.End();
}

void UIDailyBossMenu::SetUp(BossType type, BossDifficulty difficulty, std::uint32_t legendaryBossCode)
{
    // Reload passes 0 and so keeps the boss. This must precede the schedule, which for these types
    // is looked up by the code.
    if (IsLegendary(type) && legendaryBossCode != 0) bossCode = legendaryBossCode;
    const auto schedule = CurrentSchedule(type, bossCode);
    if (!schedule) return CloseForSchedule();
    scheduleCode = schedule->code;
    // 1ull widens the sum to 64 bits, as present times in milliseconds do not fit in 32. An endAt
    // of 1000 gives 1001000.
    endDate = GameTime((schedule->endAt + 1ull) * 1000); // the whole last second still belongs to the event
    currentBossType = type;
    currentDifficulty = difficulty;
    Manager().SetBossType(type);
    Manager().SetDifficulty(difficulty);
    // Comes before the request, so that nothing of the previous boss can be seen or clicked while
    // the reply is pending.
    ForgetBoss();
    SwitchLayout();
    ShowHeroPoints();
    if (IsLegendary(type)) {
        DailyBossManager::RequestLegendaryBossPlayerData(bossCode);
        StartRoutine(ShowWaitFor<A2C_response_legendaryboss_playerdata>());
    } else {
        DailyBossManager::RequestDailyBossPlayerData(type);
        StartRoutine(ShowWaitFor<A2C_response_dailyboss_playerdata>());
    }
    if (type != BossType::Area) ItemInventoryModel::Get().RequestItemInventory(2);
}

void UIDailyBossMenu::CloseForSchedule()
{
    Close();
    Tell("DIC_DAILYBOSS_ERROR_SCHEDULE");
}

void UIDailyBossMenu::ForgetBoss()
{
    boss.reset();
    // A countdown left running would call Reload for a boss that is no longer shown.
    timeLeft.Stop();
    picture.Clear(bossTexture);
    deck.Clear();
    rankingPanel->Clear();
    for (const auto& label : {bossNameLabel, descriptionLabel, damagePointLabel, remainingTimeLabel, deckNameLabel})
        label->SetText({});
    SetActive(elementIcon, false);
    SetActive(challengedIcon, false);
    rewardButton->SetEnabled(false);
    // Has to follow the reset of boss, which CanBattle reads.
    UpdateBattleButton();
}

void UIDailyBossMenu::SwitchLayout()
{
    // Indexed by the value of BossType, so a new type needs its title at the matching place.
    constexpr const char* titles[] = {"DIC_DAILYBOSSMENU_TITLE_DAILY", "DIC_DAILYBOSSMENU_TITLE_WEEKLY",
        "DIC_DAILYBOSSMENU_TITLE_LEGENDARY", "DIC_DAILYBOSSMENU_TITLE_AREA"};
    // The flag isLegendary means that one type, while IsLegendary() holds for area bosses too.
    // What both share, such as the reward button, depends on the function.
    const bool isLegendary = currentBossType == BossType::Legendary, isArea = currentBossType == BossType::Area;
    SetTextKey(titleLabel, titles[static_cast<int>(currentBossType)]);
    SetActive(areaLayout, isArea);
    SetActive(rankingPanel, !isArea);
    SetActive(rankingHistoryButton, !isLegendary);
    SetActive(teamEditButton, !IsLegendary(currentBossType));
    SetActive(rewardButton, IsLegendary(currentBossType));
    SetActive(libraryButton, currentBossType != BossType::Weekly);
    SetTextKey(damagePointTitleLabel, isLegendary ? "DIC_LEGENDARYBOSS_DAMAGEPOINT" : "DIC_DAILYBOSSMENU_DAMAGEPOINT");
    SetTextKey(heroPointTitleLabel, isLegendary ? "DIC_LEGENDARYBOSS_HERO_POINT" : "DIC_DAILYBOSSMENU_HERO_POINT");
    SetTextKey(battleButtonLabel,
        IsLegendary(currentBossType) ? "DIC_LEGENDARYBOSS_BUTTON_START" : "DIC_DAILYBOSSMENU_BUTTON_START");
}

void UIDailyBossMenu::OnPlayerData(bool isLegendary)
{
    // A reply of the other kind may still arrive after the menu has switched types.
    if (isLegendary != IsLegendary(currentBossType)) return;
    bossCode = Manager().CurrentBossCode;
    boss = BossInfo::Of(currentBossType, bossCode, currentDifficulty);
    if (!boss) return CloseForSchedule();
    ShowBoss();
    ShowRanking();
    if (const auto& library = CharacterLibraryManager::GetInstance()) library->UpdateCharacterLibrary();
    // Without a stored team the formations are requested, and their arrival calls ShowDeck again.
    // The direct call below covers a team that is already at hand.
    if (!Manager().teams.Stored(bossCode)) BattleFormationModel::RequestInfo();
    ShowDeck();
    timeLeft.Start(remainingTimeLabel, endDate,
        CountdownLabel::LargestUnit("DIC_DAILYBOSSMENU_DAYS", "DIC_DAILYBOSSMENU_HOURS", "DIC_DAILYBOSSMENU_MINUTES",
            "DIC_DAILYBOSSMENU_SECONDS"),
        [this] { Reload(); });
}

void UIDailyBossMenu::ShowBoss()
{
    const bool hasTried = Manager().CurrentTryCount != 0;
    const auto character = boss->Character();
    bossNameLabel->SetText(boss->name);
    descriptionLabel->SetText(boss->description);
    ShowBossPicture(picture, bossTexture, character);
    SetActive(elementIcon, bool(character));
    if (character) elementIcon->SetAttribute(static_cast<int>(character->attribute));
    // Before the first try a daily or weekly boss shows the text for no points, while a legendary
    // or area boss shows its score even then.
    SetTextKey(damagePointLabel,
        hasTried || IsLegendary(currentBossType) ? "DIC_DAILYBOSSMENU_SCORE_FORMAT" : "DIC_DAILYBOSSMENU_NO_POINT",
        Manager().CurrentDamagePoint);
    SetActive(challengedIcon, hasTried && currentBossType == BossType::Daily);
    rewardButton->SetEnabled(true);
    ShowLibraryButton();
    UpdateBattleButton();
    if (currentBossType != BossType::Area) return;

    RewardItems best;
    for (const std::uint64_t code :
        OrEmpty(LegendaryBossTableHelper::GetAchievedRewardDataMostScoreRequired(GameTime::UnixTimeNow(), bossCode))
            .itemCodes)
        best.push_back({.code = code});
    areaRewards->Show(best);
}

void UIDailyBossMenu::ShowRanking()
{
    // Legendary rankings are keyed by boss, the daily and weekly ones by schedule. Area bosses
    // have no ranking here.
    if (currentBossType == BossType::Legendary)
        rankingPanel->ShowLegendary(bossCode);
    else if (currentBossType != BossType::Area)
        rankingPanel->ShowDaily(scheduleCode);
}

void UIDailyBossMenu::ShowHeroPoints()
{
    const auto points =
        currentBossType == BossType::Legendary ? enum_pointitem_type::legendary : enum_pointitem_type::trial;
    heroPointLabel->SetText(std::to_string(ItemInventoryModel::Get().GetPossessionPoint(points)));
}

void UIDailyBossMenu::ShowDeck()
{
    // Formations can arrive before the player's data. Nothing is lost by returning, since
    // OnPlayerData calls this method again once boss is set.
    if (!boss) return;
    const std::string name = DailyBossManager::GetDeckName(boss->name);
    const auto formation = Manager().teams.StoredOrAdopted(bossCode, name);
    if (!formation) return;
    deckNameLabel->SetText(name);
    deck.Fill(deckGrid, deckCell, formation->GetActiveFormation()->FormationSlots,
        [](UIDailyBossCharacterCell& cell, const BattleFormationSlot& slot) { cell.SetUp(slot.InventoryInfo()); });
}

void UIDailyBossMenu::OnError(const std::string& message)
{
    CommonDialogManager::Open_Ok(message);
    Reload();
}

bool UIDailyBossMenu::CanBattle() const
{
    if (!boss) return false;
    const std::uint32_t tries = Manager().CurrentTryCount;
    // The first try against a daily boss is open whatever the limits are. With tryLimit 1 and
    // tryLimitExtra 2, the button works at 0, 1 and 2 tries and is off at 3.
    return currentBossType != BossType::Daily || tries == 0 || tries < boss->tryLimit + boss->tryLimitExtra;
}

void UIDailyBossMenu::UpdateBattleButton() { battleButton->SetEnabled(CanBattle()); }

void UIDailyBossMenu::OnClickBattleStartButton()
{
    if (!CanBattle()) return;
    if (IsLegendary(currentBossType)) {
        // Begin() guards the update, and the battle power handler from OnAppear carries on with
        // CheckParty.
        if (awaitedBattlePower.Begin({}, tells)) FieldManager::GetInstance()->UpdateBattlePower();
    } else if (currentBossType == BossType::Weekly ||
               Manager().CurrentTryCount < boss->tryLimit + Manager().CurrentExtraTryLimit) {
        // A daily boss gets here only while tries remain without buying. With tryLimit 1,
        // CurrentExtraTryLimit 0 and 1 try made, 1 < 1 fails and OfferRetry follows; with
        // CurrentExtraTryLimit 1 the battle starts.
        Manager().BattleStart();
        Close();
    } else {
        OfferRetry();
    }
}

void UIDailyBossMenu::OfferRetry()
{
    const std::uint32_t price = GameSettingsHelper::DirectBuyItemCountDailyBossExtraCount;
    // Counts the tries that can still be had, in signed 64 bits so that the subtraction cannot
    // wrap. Limits of 1 and 2 with 1 try made leave 2.
    const std::int64_t triesLeft = std::int64_t{boss->tryLimit} + boss->tryLimitExtra - Manager().CurrentTryCount;
    // Agreeing only requests a higher limit; it does not start the battle.
    const StoneOffer offer{price, TextOf("DIC_DAILYBOSSMENU_REMATCH_TITLE"),
        TextOf("DIC_DAILYBOSSMENU_REMATCH_CONFIRM", price, triesLeft),
        WhileAlive(WhileOpen(), [] { Manager().RequestAddTryLimit(); })};
    if (offer.CheckStones()) offer.Ask();
}

void UIDailyBossMenu::CheckParty()
{
    const FieldPartyModel& party = FieldPartyModel::Get();
    // A player alone or leading a party needs nobody's consent. Other members must first ask for
    // the state of the party, which OnPartyData judges.
    if (!party.isJoiningParty() || party.IsLeader()) return OpenPreparation();
    if (awaitedParty.Begin({}, tells)) DailyBossManager::RequestLegendaryBossTeamData();
}

/// A member can join only while the leader is waiting for the same boss at the same difficulty.
void UIDailyBossMenu::OnPartyData()
{
    // Team data that this menu did not ask for is ignored; otherwise it could open the preparation
    // or show an error without a click.
    if (!awaitedParty.End()) return;
    const DailyBossManager& manager = Manager();
    const LegendaryParty& members = manager.LegendaryBossTeamInfoList;
    const auto leader = std::ranges::find_if(members, &LegendaryBossDisplayFormationInfo::IsPartyLeader);
    if (leader != members.end() && leader->Status == LegendaryBossReadyStatus::ReadyWait &&
        manager.CurrentPartySelectedBossCode == bossCode && manager.CurrentPartySelectedDifficulty == currentDifficulty)
        OpenPreparation();
    else
        Tell("DIC_LEGENDARYBOSS_ERROR_CANT_PREPARATION");
}

void UIDailyBossMenu::OpenPreparation()
{
    WindowManager::CreateAndOpen<&LegendaryBossPartyPreparationWindow::Initialize>(bossCode, currentDifficulty);
    Close();
}

void UIDailyBossMenu::OnClickTeamEditButton()
{
    const auto formation = boss ? Manager().teams.Stored(bossCode) : std::nullopt;
    if (!formation) return;
    Manager().teams.BeginEdit(bossCode, DailyBossManager::GetDeckName(boss->name));
    // The lambda holds copies of the team and the boss, so it does not depend on the member boss,
    // which ForgetBoss resets.
    EditTeam([formation = *formation, info = *boss](CharacterWindow& window) {
        window.ShowDailyBossFormation(
            formation, info.name, DatabaseAsset::GetInstance().GetBattleData(info.battleCode));
    });
}

void UIDailyBossMenu::ShowLibraryButton()
{
    // Runs both when the boss is shown and when the dictionaries arrive, because either may come
    // last and KnownBoss needs both.
    UIUtility::EnableButton(libraryButton->Get<UIButton>(), KnownBoss().has_value());
}

std::optional<CharacterLibraryData> UIDailyBossMenu::KnownBoss() const
{
    const auto& library = CharacterLibraryManager::GetInstance();
    if (!library || !boss || !boss->Character()) return {};
    const auto entry = library->GetCharacterLibrary(ILibraryData(boss->Character()).LibraryCode);
    // An entry with rarity 0 counts as a boss not yet met, just like a missing entry.
    return entry && entry->Rarity != 0 ? entry : std::nullopt;
}

void UIDailyBossMenu::OnClickLibraryButton()
{
    const auto entry = KnownBoss();
    if (!entry) return;
    WindowManager::CreateAndOpen<UICharacterLibraryDetailWindow>(
        [entry](UICharacterLibraryDetailWindow& window) {
            window.SetUp(*entry);
            window.ToggleToAttributeTab();
        },
        WindowIndex::DailyBossMenu);
}

void UIDailyBossMenu::OnClickPointShopButton()
{
    constexpr std::uint32_t heroCategory = 45, legendaryCategory = 52;
    // Shop and category must follow the same test. Area bosses lead to the hero shop, in line with
    // ShowHeroPoints, which shows trial points for them.
    const bool isLegendary = currentBossType == BossType::Legendary;
    UIShopWindow::OpenShopWindow(
        isLegendary ? GameSettingsHelper::LegendaryHeroShopCode : GameSettingsHelper::HeroShopCode,
        isLegendary ? legendaryCategory : heroCategory, {}, ComeBack(), false, {});
}

void UIDailyBossMenu::OnClickRewardButton()
{
    // The score is handed over, so the window can mark the cleared steps without a request. The
    // last argument hides the rank for area bosses.
    WindowManager::CreateAndOpen<&UILegendaryBossRewardWindow::InitializeOpen>(
        bossCode, Manager().CurrentDamagePoint, currentBossType == BossType::Area);
}

void UIDailyBossMenu::OnClickRankingHistoryButton()
{
    WindowManager::CreateAndOpen<&UIDailyBossRankingHistoryWindow::Setup>();
}

} // namespace yondel
