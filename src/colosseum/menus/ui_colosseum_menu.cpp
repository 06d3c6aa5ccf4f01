/*
 * Runs the colosseum's main menu for one menu type at a time. InitOpen stores the type and resets
 * what belongs to the previous opening, then ShowSeason redraws everything and sends the requests.
 * Their answers come back through the events that OnAppear listens to, each of which refreshes
 * only its own part. The season itself is kept by menuTop, and the ids, the regulation and the
 * choice of deck are all derived from it.
 */
#include "colosseum/menus/ui_colosseum_menu.h"

#include "colosseum/colosseum_manager.h"
#include "colosseum/colosseum_model.h"
#include "colosseum/menus/colosseum_stamina.h"
#include "colosseum/menus/rank_class_view.h"
#include "colosseum/menus/rankings/season_rankings.h"
#include "colosseum/menus/ui_colosseum_container_menu_top.h"
#include "colosseum/teams/colosseum_deck_pages.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_manager.h"
#include "yondel/exterior/yondel_exterior_slot_model.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetActiveObjects;
using UIUtility::SetLabelText;

UIColosseumMenu::UIColosseumMenu() = default;

void UIColosseumMenu::Show(MenuType type) { WindowManager::CreateAndOpen<&Self::InitOpen>(type); }

void UIColosseumMenu::OnAppear()
{
    using Part = FieldMenuTemporarilyHideInfo;
    using enum WindowIndex;
    BlurWhileOpen();
    HideWhileOpen({GameMenu, CharacterWindow, ExpandMap, ChatWindow, GuildWindow,
        {FieldMenu, Part::HideFieldUIElements}, {FieldMenu, Part::ForceCloseFieldMenuBar}});
    Hear<&Self::UpdateHonorPoint>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
    Hear<&Self::UpdateSelectedYondelExteriorName>(YondelExteriorSlotModel::Get().OnRecvYondelExteriorSlot);
    // not InitOpen, which would clear the values of a battle that is being requested
    Hear(menuTop->OnPhaseOver, [this] { ShowSeason(false); });
    // Sent after the listeners are in place, so that the answer finds one.
    YondelExteriorSlotModel::SendRequestGetYondelExterior();
    const auto& manager = ColosseumManager::GetInstance();
    // Without a manager the menu still opens, but gets no decks, stamina or ranking from the
    // server.
    if (!manager) return;
    Hear<&Self::SetupDeck>(manager->OnCompleteRcvTeamInfo);
    Hear<&Self::ShowStamina>(manager->OnRcvStaminaData);
    Hear(manager->OnCompleteRcvRankingData,
        [this] { SetLabelText(eventOrderLabel, ColosseumManager::GetRankingString()); });
}

void UIColosseumMenu::InitOpen(MenuType type)
{
    // Compares the previous type with the new one: going from Duel to Colosseum clears the decks,
    // while opening Duel again keeps them on show. MenuTypeData starts as Colosseum, so a first
    // opening with that type counts as the same kind.
    const bool isOtherKind = std::exchange(MenuTypeData, type) != type;
    if (isOtherKind) decks->Clear();
    // Requested once for each menu object; later changes arrive through
    // OnUpdateStackItemInventoryInfo.
    if (!std::exchange(isInitialized, true))
        ItemInventoryModel::Get().RequestItemInventory(ItemInventoryModel::Stacked);
    SetActive(crossButton, type != MenuType::Tutorial);
    if (type == MenuType::Tutorial && !WindowManager::IsActiveWindow(WindowIndex::TutorialMenuColosseum)) {
        // The player can't leave by the cross button until the tutorial calls this. WhileAlive
        // covers a menu that is gone by then.
        const auto setFree = WhileAlive(*this, [this] { SetActive(crossButton, true); });
        WindowManager::PerformedToCreateAndWindow<UITutorialControl>([setFree](UITutorialControl& control) {
            control.RequestColosseumTutorial(UITutorialControl::TutorialType::ColosseumMenu, setFree);
        });
    }
    ColosseumManager::ClearWinMission(ColosseumManager::ConvertColosseumType(type));
    if (const auto& manager = ColosseumManager::GetInstance()) {
        manager->Refresh();
        manager->IDAndFlag.Refresh();
    }
    ShowSeason(isOtherKind);
}

void UIColosseumMenu::ShowSeason(bool isOtherKind)
{
    // Must come first: IsSelectDuel, SeasonId and RegulationId below read the season that this
    // call chooses.
    menuTop->UpdateSeasonDate(MenuTypeData);
    ShowKind();
    UpdateHonorPoint();
    UpdatePointDisplay(MenuTypeData);
    UpdateSelectedYondelExteriorName();
    ShowStamina();
    rankingWindow->Begin(MenuTypeData, isOtherKind);
    const auto& manager = ColosseumManager::GetInstance();
    if (!manager) return;
    // This deck is built from the local record, so it can be shown without waiting for an answer.
    if (IsSelectDuel()) ShowSelectDuelTeam();
    manager->RequestRewardSeasonInfo();
    manager->RequestFieldMenuInvently();
    manager->RequestColosseumStamina();
}

void UIColosseumMenu::ShowKind()
{
    const bool isDuel = IsDuelKind(MenuTypeData), isEvent = IsEventKind(MenuTypeData),
               isTutorial = MenuTypeData == MenuType::Tutorial;
    SetActiveObjects(colosseumObjects, IsColosseumKind(MenuTypeData));
    SetActiveObjects(duelObjects, isDuel);
    SetActiveObjects(tutorialObjects, isTutorial);
    // Relies on the order of the enumerators: each type up to and including Tutorial shows scores.
    // A type inserted before Tutorial would show them too.
    SetActiveObjects(scoreObjects, MenuTypeData <= MenuType::Tutorial);
    SetActiveObjects(colosseumEventMenuObjects, isEvent);
    SetActive(rankingWindow, !isEvent && !isTutorial);
    SetActive(sideButtons, !isTutorial);
    // Tests for the exact type, unlike isDuel, which tests for the kind.
    SetActive(createDuelRoomButton, MenuTypeData == MenuType::Duel);
    SetTextKey(titleLabel, isDuel ? "DIC_COLOSSEUMMENU_DUEL_TITLE" : "DIC_COLOSSEUMMENU_COLOSSEUM_TITLE");
    SetTextKey(pointNameLabel, isDuel ? "DIC_COLOSSEUMMENU_DUEL_SCORE_NAME" : "DIC_COLOSSEUMMENU_COLOSSEUM_SCORE_NAME");
    SetTextKey(pointHighNameLabel,
        isDuel ? "DIC_COLOSSEUMMENU_DUEL_HIGHSCORE_NAME" : "DIC_COLOSSEUMMENU_COLOSSEUM_HIGHSCORE_NAME");
    SetTextKey(
        honorPointNameLabel, isDuel ? "DIC_COLOSSEUMMENU_DUEL_POINT_NAME" : "DIC_COLOSSEUMMENU_COLOSSEUM_POINT_NAME");
}

// Fills both the normal and the event labels whatever the type is; ShowKind decides which of them
// are visible. The normal rank class follows the score, but the event's follows the matching rate,
// and a rate of 0 means no class yet.
void UIColosseumMenu::UpdatePointDisplay(MenuType type)
{
    const ColosseumModel& model = ColosseumModel::Get();
    const std::uint32_t score = model.GetScore(type), rate = model.GetMatchingrate(type);
    SetLabelText(scoreLabel, std::to_string(score));
    SetLabelText(pointHighLabel, std::to_string(model.GetHighScore(type)));
    rankClass->Show(RankClassOf(IsDuelKind(type), score));
    SetLabelText(eventScoreLabel, std::to_string(score));
    SetLabelText(eventScoreRateLabel, std::to_string(rate));
    SetLabelText(eventOrderLabel, ColosseumManager::GetRankingString());
    // Both types of event use the duels' rank classes.
    eventRankContainer->Show(rate != 0 ? RankClassOf(true, rate) : nullptr);
}

void UIColosseumMenu::ShowStamina() { stamina->SetupStamina(MenuTypeData); }

void UIColosseumMenu::UpdateHonorPoint()
{
    const auto kind = IsDuelKind(MenuTypeData) ? enum_pointitem_type::duel : enum_pointitem_type::honor;
    SetLabelText(honorPointLabel, std::to_string(ItemInventoryModel::Get().GetPossessionPoint(kind)));
}

void UIColosseumMenu::UpdateSelectedYondelExteriorName()
{
    const auto& slots = YondelExteriorSlotModel::Get().ExterilorSlotInfoList;
    // Slot numbers begin with 1, so number 3 reads slots[2]. A number of 0, or one past the end,
    // as while the list is still empty, falls back to the general text.
    const std::int64_t number = YondelExteriorSlotModel::DuelSlotNo();
    ShowPlayersName(currentYondelExteriorName, number >= 1 && number <= std::ssize(slots)
                                                   ? slots[static_cast<std::size_t>(number - 1)].Description
                                                   : TextOf("DIC_YONDEL_CURRENT_EXTERIOR"));
}

void UIColosseumMenu::SetupDeck(const ColosseumFormation& formation)
{
    // An answer can arrive after the menu has closed.
    if (!IsOpen()) return;
    if (IsSelectDuel()) return ShowSelectDuelTeam();
    decks->SetupDeck(formation, RegulationId(), MenuTypeData != MenuType::Tutorial);
}

// Needs an existing ColosseumManager, since the pointer isn't checked here; ShowSeason calls this
// only after its own check. The record must be loaded for the season before the formation is made
// from it.
void UIColosseumMenu::ShowSelectDuelTeam()
{
    auto& record = ColosseumManager::GetInstance()->IDAndFlag;
    record.Load(SeasonId());
    record.UpdateSelectDuelSeasonId(SeasonId());
    decks->SetupDeck(record.CreateSelectDuelsFormation(RegulationId()), RegulationId());
}

std::uint32_t UIColosseumMenu::SeasonId() const { return OrEmpty(menuTop->Season()).seasonId; }

std::uint64_t UIColosseumMenu::RegulationId() const
{
    // 0 stands for no regulation, even if the season's row has one.
    return IsEventKind(MenuTypeData) || IsSelectDuel() ? OrEmpty(menuTop->Season()).regulationId : 0;
}

bool UIColosseumMenu::IsSelectDuel() const
{
    return OrEmpty(menuTop->Season()).regulationType == std::uint32_t(NewDuelSeasonData::RegulationType::SelectDuel);
}

const std::optional<ColosseumFormation>& UIColosseumMenu::ColosseumFormationData() const { return decks->Formation(); }

// Leaves out the parts that are zero, so exactly 2 hours gives the hours alone.
std::string UIColosseumMenu::GetTimeString(TimeSpan span)
{
    std::string text;
    const auto add = [&](std::string_view key, std::int64_t count) {
        text += (text.empty() ? "" : " ") + TextOf(key, count);
    };
    if (span.Days() > 0) add("DIC_COLOSSEUMMENU_DAYS", span.Days());
    if (span.Hours() > 0) add("DIC_COLOSSEUMMENU_HOURS", span.Hours());
    // Minutes are also written when nothing else was, so the text is never empty: 30 seconds gives
    // 0 minutes, and so does a span that is already negative.
    if (span.Minutes() > 0 || text.empty()) add("DIC_COLOSSEUMMENU_MINUTES", std::max(span.Minutes(), 0));
    return text;
}

} // namespace yondel
