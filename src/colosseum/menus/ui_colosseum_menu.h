#pragma once
#include "colosseum/menus/menu_type.h"
#include "colosseum/teams/colosseum_formation.h"
#include "core/game_time.h"
#include "protocol/enums.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class ColosseumDeckPages;
class ColosseumRankingPanel;
class ColosseumStaminaView;
class RankClassView;
class UIColosseumContainerMenuTop;

/// The menu that leads to every type of card battle.
class UIColosseumMenu final : public FieldWindow {
public:
    using MenuType = ColosseumMenuType;

    UIColosseumMenu(); // defined where its widgets' classes are complete
    static void Show(MenuType type);
    /// Must be called after each opening.
    void InitOpen(MenuType type);
    void UpdatePointDisplay(MenuType type);
    /// Ignored in a season with lent characters, which has a deck of its own.
    void SetupDeck(const ColosseumFormation& formation);
    /// Writes a time span, such as "1 d 5 min".
    static std::string GetTimeString(TimeSpan span);

    MenuType MenuTypeData = MenuType::Colosseum;
    // These functions refer to the current season or, if there is none, to the last one; they return 0 without either.
    // Only events have regulations.
    std::uint32_t SeasonId() const;
    std::uint64_t RegulationId() const;
    bool IsSelectDuel() const;
    /// The player's decks; empty before they have arrived.
    const std::optional<ColosseumFormation>& ColosseumFormationData() const;

    // Used by the tutorial.
    UIButton* TeamEditButton() const { return teamEditButton.Get(); }
    UIButton* StartButton() const { return startButton.Get(); }

    void OnClickStart();
    void OnClickCreateDuelRoom();
    void OnClickStartTutorial();
    void OnClickTeamEdit();
    void OnClickBattleHistory();
    void OnClickWorldHistory();
    void OnClickRanking();
    void OnClickEventRanking();
    void OnClickShop();
    void OnClickExteriorButton();
    void OnClickSchedule();
    void OnClickDetailHelp();
    void OnClickQuestion();
    void OnClickClose() override;

private:
    using Self = UIColosseumMenu;

    void OnAppear() override;
    /// Shows the current season, and requests its data from the server.
    void ShowSeason(bool isOtherKind);
    void ShowKind();
    void ShowStamina();
    void UpdateHonorPoint();
    void UpdateSelectedYondelExteriorName();
    void ShowSelectDuelTeam();
    /// Returns a function that opens the menu again with its current type.
    std::function<void()> ComeBack();
    /// Closes the menu and opens the window of this class. Closing that window leads back to the menu.
    template <class Window> void GiveWayTo(std::function<void(Window&)> setUp);

    Field<Ref<UIColosseumContainerMenuTop>> menuTop{"menuTop"};
    Field<Ref<ColosseumDeckPages>> decks{"decks"};
    Field<Ref<ColosseumStaminaView>> stamina{"stamina"};
    Field<Ref<ColosseumRankingPanel>> rankingWindow{"rankingWindow"};
    Field<Ref<RankClassView>> rankClass{"rankClass"}, eventRankContainer{"eventRankContainer"};
    Field<std::vector<Ref<SceneObject>>> colosseumObjects{"colosseumObjects"}, duelObjects{"duelObjects"},
        tutorialObjects{"tutorialObjects"}, scoreObjects{"scoreObjects"},
        colosseumEventMenuObjects{"colosseumEventMenuObjects"};
    Field<Ref<SceneObject>> createDuelRoomButton{"createDuelRoomButton"}, sideButtons{"sideButtons"};
    Field<Ref<UIButton>> crossButton{"crossButton"}, teamEditButton{"teamEditButton"}, startButton{"startButton"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, honorPointLabel{"honorPointLabel"},
        honorPointNameLabel{"honorPointNameLabel"}, scoreLabel{"scoreLabel"}, pointHighLabel{"pointHighLabel"},
        pointNameLabel{"pointNameLabel"}, pointHighNameLabel{"pointHighNameLabel"}, eventScoreLabel{"eventScoreLabel"},
        eventScoreRateLabel{"eventScoreRateLabel"}, eventOrderLabel{"eventOrderLabel"},
        currentYondelExteriorName{"currentYondelExteriorName"};
    Handlers<&Self::OnClickStart, &Self::OnClickCreateDuelRoom, &Self::OnClickStartTutorial, &Self::OnClickTeamEdit,
        &Self::OnClickBattleHistory, &Self::OnClickWorldHistory, &Self::OnClickRanking, &Self::OnClickEventRanking,
        &Self::OnClickShop, &Self::OnClickExteriorButton, &Self::OnClickSchedule, &Self::OnClickDetailHelp,
        &Self::OnClickQuestion>
        handlers;

    bool isInitialized = false;
};

} // namespace yondel
