/*
 * Runs the menu of one tower, from the request for the player's progress to the start of a battle.
 * SetUp empties the menu and sends the request; the reply reaches OnReceiveTowerPlayerData, which
 * fills the header, floors, schedule, team and rankings from the manager's current tower. Until
 * then Tower gives null, and the handlers that need a tower do nothing. Callbacks given to other
 * windows or requests are tied to the member shown, so they end when Clear resets it. Handlers ask
 * for the tower again each time, as a reply may have replaced it.
 */
#include "modes/tower/ui_tower_menu.h"

#include "battle/battle_manager.h"
#include "battle/formations/battle_formation_model.h"
#include "characters/character_inventory_info.h"
#include "characters/menu/character_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "modes/tower/tower_floor_windows.h"
#include "modes/tower/tower_manager.h"
#include "modes/tower/ui_tower_reward_window.h"
#include "modes/tower/ui_tower_table_cell.h"
#include "shop/ui_shop_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using UIUtility::SetActive;

constexpr const char* teamName = "test"; // the name under which players' devices have stored the teams
constexpr std::string_view rankKey = "DIC_TOWERMENU_RANKING_FORMAT";

TowerManager& Manager() { return *TowerManager::GetInstance(); }
void TellError(std::uint32_t result) { CommonDialogManager::Open_Ok(TowerManager::GetErrorMessage(result)); }

} // namespace

void UITowerCharacterCell::SetUp(const Shared<CharacterInventoryInfo>& character, std::optional<float> hp)
{
    // An empty slot hides both the icon and the bar. The bar also stays hidden when no health is
    // given, which is how towers without saved character health are shown.
    SetActive(characterIcon, character != nullptr);
    SetActive(hpBar, character && hp);
    hpBar->SetValue(hp.value_or(1));
    if (character) characterIcon->Show(character->Data(), {.level = character->Level});
}

void UITowerMenu::OnCreate()
{
    tabs.Connect(*this, {playerTab, guildTab, friendTab}, [this](Tab tab) { RequestRanking(tab); });
}

void UITowerMenu::OnAppear()
{
    ModeMenu::OnAppear();
    Clear();
    // From here on the manager's replies drive the menu. The team and the tower points have
    // sources of their own, so they are refreshed separately.
    Hear<&UITowerMenu::OnReceiveTowerPlayerData>(Manager().OnCompleteRcvTowerPlayerData);
    // A refusal shows its text and reloads the menu. After a success there is nothing left to do
    // here.
    Hear(Manager().OnTowerBattleStart, [this](std::uint32_t result) {
        if (result == enum_result_state::success) return;
        TellError(result);
        Reload();
    });
    // Reloads in both cases, because a successful skip changes the floor that the menu has to
    // show.
    Hear(Manager().OnTowerSkipFloor, [this](std::uint32_t result) {
        if (result != enum_result_state::success) TellError(result);
        Reload();
    });
    Hear<&UITowerMenu::UpdateTowerPoint>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
    Hear<&UITowerMenu::ShowDeck>(BattleFormationModel::Get().OnReceiveInfo);
}

const TowerStructData* UITowerMenu::Tower() const
{
    // The manager may still hold the progress of an earlier tower, so shown must be set as well. A
    // result other than null therefore also proves that shown has a value, which the callers rely
    // on when they pass *shown to WhileAlive.
    const auto& current = Manager().Current;
    return shown && current && current->TowerData ? &*current : nullptr;
}

void UITowerMenu::Clear()
{
    // Ends the callbacks tied to the previous content, so a late ranking reply or an open question
    // can't act on the next tower.
    shown.reset();
    timeLeft.Stop();
    title.Clear(titleTexture);
    floors.Clear();
    deck.Clear();
    ranking->Clear();
    ShowOwnRank(0);
    battleButton->SetEnabled(false);
    UIUtility::SetActiveObjects({formationButton, scoreDisplayRoot, characterCountRoot, shopButton,
                                    remainingDetailLabel, noPlayerRankDataLabel},
        false);
}

void UITowerMenu::SetUp(std::uint32_t newTowerEventCode)
{
    // Comes before the request, so the menu shows nothing of the last tower while it waits.
    Clear();
    towerEventCode = newTowerEventCode;
    Manager().RequestTowerPlayerData(towerEventCode);
    ItemInventoryModel::Get().RequestItemInventory(2);
    // Otherwise the field would open this menu again at the next change of area.
    if (const auto& battle = BattleManager::GetInstance()) battle->InitTowerBattleFlag();
}

void UITowerMenu::OnReceiveTowerPlayerData(std::uint32_t result)
{
    // not replaced when the reply comes again, since the callbacks of open windows end with it
    if (!shown) shown.emplace();
    const TowerStructData* tower = Tower();
    if (!tower) {
        Close();
        // A reply can succeed and still name a tower without master data. The error for a missing
        // tower is shown then, as the result itself would have no fitting text.
        return TellError(result != enum_result_state::success ? result : enum_result_state::error_tower_mastercode);
    }
    ShowHead(*tower);
    ShowTower(*tower);
    ShowSchedule(*tower);
    // Without a stored team the player's formations are requested. ShowDeck below may then find
    // nothing to show, and it runs again when they arrive.
    if (!Manager().teams.Stored(tower->TowerCode)) BattleFormationModel::RequestInfo();
    ShowDeck();
    Manager().rankings.RequestOwn(tower->TowerCode,
        WhileAlive(*shown, [this](const RankingRows& own) { ShowOwnRank(own.empty() ? 0 : own.front().Rank); }));
    tabs.Select(Tab::Player);
}

void UITowerMenu::ShowHead(const TowerStructData& tower)
{
    const TowerData& data = *tower.TowerData;
    titleLabel->SetText(std::string(data.name));
    // A tower without a banner keeps the title texture that Clear has emptied.
    if (!data.bannerName.empty())
        title.Show(titleTexture, [&](ResourcesManager& resources, TextureAction onLoaded) {
            resources.LoadTowerTitleTexture(data.bannerName, onLoaded);
        });
    SetActive(scoreDisplayRoot, data.displayScore);
    SetActive(characterCountRoot, data.saveCharacter);
    SetActive(shopButton, data.displayShop);
    towerScoreLabel->SetText(std::to_string(tower.TotalScore));
    towerCharacterCountLabel->SetText(std::to_string(tower.TowerCharacterList.size()));
    SetTextKey(maxCharacterCountLabel, "DIC_TOWERMENU_CHARACTER_MAX_FORMAT", data.characterLimit);
    UpdateTowerPoint();
}

void UITowerMenu::UpdateTowerPoint()
{
    towerPointLabel->SetText(std::to_string(ItemInventoryModel::Get().GetPossessionPoint(enum_pointitem_type::tower)));
}

void UITowerMenu::ShowSchedule(const TowerStructData& tower)
{
    const auto schedule = TowerTableHelper::GetTowerScheduleData(tower.TowerCode, GameTime::UnixTimeNow());
    // A finished tower can be fought again only if it is repeatable. Without a schedule both
    // buttons stay off and no countdown starts.
    const bool canBattle = schedule && (!tower.IsAllCleared || tower.TowerData->isRepeatable);
    battleButton->SetEnabled(canBattle);
    SetActive(formationButton, canBattle);
    SetActive(remainingDetailLabel, bool(schedule));
    // Turns seconds into milliseconds: an endAt of 1,900,000,000 gives 1,900,000,001,000. The ull
    // makes the sum 64 bits wide, since the product doesn't fit into 32. When the time is up, the
    // menu reloads.
    if (schedule) // the whole last second still belongs to the event
        timeLeft.Start(remainingTimeLabel, GameTime((schedule->endAt + 1ull) * 1000),
            CountdownLabel::Clock("DIC_TOWERMENU_REMAINING_TIME_FORMAT"), [this] { Reload(); });
}

void UITowerMenu::ShowTower(const TowerStructData& tower)
{
    // The highest floor comes first, so the list reads like a tower from top to bottom.
    const auto all =
        SortedBy<std::greater<>>(TowerTableHelper::GetAllFloorData(tower.TowerCode), &TowerFloorData::floor);
    floors.Fill(
        towerFloorCarouselTable, towerTableCell, all, [this](UITowerTableCell& cell, Row<TowerFloorData> floor) {
            // Asks for the tower again instead of keeping the reference, because a later reply can
            // replace or remove it. The callback lets one cell refresh them all.
            if (Tower()) cell.SetUp(floor, *Tower(), [this] { floors.Refresh(); });
        });
    // In descending order, the number of higher floors is the position of the selected one. With
    // 10 floors and floor 7 selected, floors 10, 9 and 8 come before it, so the list moves to
    // position 3. For a finished tower whose floor lies past the top, the result is 0.
    const auto above =
        std::ranges::count_if(all, [&](Row<TowerFloorData> row) { return row->floor > tower.SelectedFloor(); });
    towerFloorCarouselTable->FocusScrollPosition(towerTableScrollView.Get(), static_cast<int>(above));
}

void UITowerMenu::ShowDeck()
{
    const TowerStructData* tower = Tower();
    // Unlike the other handlers, this one may also adopt a team when none is stored for the tower,
    // so that the later steps find one.
    const auto formation = tower ? Manager().teams.StoredOrAdopted(tower->TowerCode, teamName) : std::nullopt;
    if (!formation) return;
    deck.Fill(rootDeckContainer, rootCharacterItem, formation->GetActiveFormation()->FormationSlots,
        [tower](UITowerCharacterCell& cell, const BattleFormationSlot& slot) {
            cell.SetUp(slot.InventoryInfo(),
                tower->TowerData->saveCharacter ? std::optional(tower->HpOfCharacter(slot.Serial)) : std::nullopt);
        });
}

void UITowerMenu::RequestRanking(Tab tab)
{
    // Indexed by the number of the tab, so the order has to match that of Tab.
    constexpr RankingType types[] = {RankingType::User, RankingType::Guild, RankingType::Friend};
    if (!Tower()) return;
    // Only the permanent tower has rankings; for the others the label about missing data takes the
    // place of the list.
    const bool hasRanking = Tower()->Type == TowerType::Griffon;
    ranking->Clear();
    SetActive(noPlayerRankDataLabel, !hasRanking);
    if (!hasRanking) return;
    Manager().rankings.Request(
        types[int(tab)], Tower()->TowerCode, {}, WhileAlive(*shown, [this, tab](const RankingRows& rows) {
            // Drops a reply that comes after the player has changed tabs, which would otherwise
            // fill the guild tab with players, for example.
            if (tabs.Current() == tab) ranking->Show(rows, {.rankKey = rankKey});
        }));
}

void UITowerMenu::ShowOwnRank(std::uint32_t rank)
{
    // Kept for the reward window as well. 0 stands for no rank and selects a text of its own.
    ownRank = rank;
    SetTextKey(myRankLabel, rank != 0 ? rankKey : "DIC_TOWERMENU_RANKING_NO_POINT", rank);
}

void UITowerMenu::BattleStart()
{
    const TowerStructData* tower = Tower();
    const auto formation = tower ? Manager().teams.Stored(tower->TowerCode) : std::nullopt;
    if (!formation) return;
    // The second value shows or hides the skip button. OnSkipFloor is filled only when there is a
    // goal, and without it the window shows the button in grey.
    UITowerBattleStartWindow::Choices choices{
        WhileAlive(*shown, [this] { OnBattleStart(); }), tower->TowerData->isSkipable};
    if (tower->SkipGoal()) choices.OnSkipFloor = WhileAlive(*shown, [this] { OnTapSkipFloor(); });
    WindowManager::CreateAndOpen<&UITowerBattleStartWindow::SetUp>(*formation->GetActiveFormation(), choices);
}

void UITowerMenu::OnBattleStart()
{
    // Looks up the tower and team again, since both may have changed while the window was open.
    const auto team = Tower() ? Manager().teams.ToSend(Tower()->TowerCode) : std::nullopt;
    if (!team) return;
    // Only a repeatable tower lets the player pick a floor, so only its request names one.
    if (Tower()->TowerData->isRepeatable)
        Manager().RequestTowerSelectedFloorBattleStart(towerEventCode, Tower()->SelectedFloor(), *team);
    else
        Manager().RequestTowerBattleStart(towerEventCode, *team);
}

void UITowerMenu::OnTapSkipFloor()
{
    const auto goal = Tower() ? Tower()->SkipGoal() : std::nullopt;
    if (!goal) return;
    // The question names the goal, but the request takes the number of floors: from floor 5 to
    // goal 20 it is 15. SkipGoal returns only goals above FloorCode, so the subtraction can't wrap
    // around. The count is fixed when the question opens.
    Ask("DIC_TOWERMENU_CONFIRM_FLOOR_SKIP",
        WhileAlive(*shown,
            [this, count = *goal - Tower()->FloorCode] { Manager().RequestTowerFloorSkip(towerEventCode, count); }),
        *goal);
}

void UITowerMenu::OnClickTeamEditButton()
{
    const auto formation = Tower() ? Manager().teams.Stored(Tower()->TowerCode) : std::nullopt;
    if (!formation) return;
    // Has to come before the editor opens, because the editor later saves a formation without
    // saying which tower it belongs to.
    Manager().teams.BeginEdit(Tower()->TowerCode, teamName);
    // Captures copies of the formation and the progress, so the editor doesn't depend on Current
    // staying as it is.
    EditTeam([formation = *formation, tower = *Tower()](CharacterWindow& window) {
        if (tower.Type == TowerType::Griffon)
            window.ShowTowerFormation(formation, tower.TowerCharacterList, tower);
        else
            window.ShowEventTowerFormation(formation, tower);
    });
}

void UITowerMenu::OnClickPointShopButton()
{
    UIShopWindow::OpenShopWindow(
        GameSettingsHelper::TowerShopCode, std::uint32_t(SHOP_CATEGORY::TOWER), {}, {}, false, {});
}

void UITowerMenu::OnClickRewardButton()
{
    // Passes no floor for a finished tower, as there is no next floor to reach. The rank is the
    // last one shown in the menu, or 0 if none has arrived.
    if (const TowerStructData* tower = Tower())
        WindowManager::CreateAndOpen<&UITowerRewardWindow::SetUp>(tower->TowerCode, ownRank, tower->TotalScore,
            tower->IsAllCleared ? std::nullopt : std::optional(tower->FloorCode));
}

} // namespace yondel
