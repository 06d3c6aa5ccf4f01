/*
 * Brings together the widgets of a battle's screen: a live layout with the hand and one elixir
 * gauge, and a replay layout with two gauges and both decks. Initialize must run before the screen
 * can react to the battle, because it makes the subscriptions.
 */
#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class UIColosseumBattleEndMessage;
class UIColosseumCardsController;
class UIColosseumElixirGaugeOnline;
class UIColosseumFadeUI;
class UIColosseumPlayerBadge;
class UIColosseumReplayDecks;
class UIColosseumTimerControllerOnline;
class UIColosseumYondelCrisisNotification;

/// The screen of a battle in the colosseum, or of its replay.
class UIColosseumBattleMainOnline final : public WindowBase {
public:
    UIColosseumBattleMainOnline(); // defined where its widgets' classes are complete
    void Initialize();
    /// Hides the controls and the units' gauges when the battle is over.
    void HiddenUI();

    // Used by the tutorial.
    void StopTime(bool isStop);
    // Hides the button only; a menu that is already open stays open.
    void HideMenuButton() { toggleMenuButton->SetActive(false); }
    // The tutorial reaches the hand's OnCreateCharacter event through this. The reference is good
    // only while the screen exists.
    UIColosseumCardsController& GetCardsController() const;
    const UIColosseumTimerControllerOnline& GetTimerControl() const;

    void OnClickMenu() { menuObject->SetActive(!menuObject->ActiveSelf()); }
    void RetireColosseum();
    void OnClickLeaveReplay();

private:
    void OnCreate() override;
    void InitializeReplay();
    void InitializeLive();
    void OnBreakTower();
    // Initialize also calls this directly when the result is already known, so it has to bear a
    // second run.
    void OnBattleResult();

    using Self = UIColosseumBattleMainOnline;
    Field<Ref<SceneObject>> coloseumUIRootObject{"coloseumUIRootObject"}, replayUIRootObject{"replayUIRootObject"},
        toggleMenuButton{"toggleMenuButton"}, menuObject{"menuObject"};
    // Switched off by HiddenUI in addition to the two root objects.
    Field<std::vector<Ref<SceneObject>>> hiddenObjectList{"hiddenObjectList"};
    Field<Ref<UIColosseumCardsController>> colosseumCardsController{"colosseumCardsController"};
    Field<Ref<UIColosseumTimerControllerOnline>> colosseumTimerControllerOnline{"colosseumTimerControllerOnline"};
    // The first gauge shows the player's team in a live battle; the other two show the player's
    // and the enemy's team in a replay.
    Field<Ref<UIColosseumElixirGaugeOnline>> colosseumElixirGaugeOnline{"colosseumElixirGaugeOnline"},
        replayPlayerGauge{"replayPlayerGauge"}, replayEnemyGauge{"replayEnemyGauge"};
    Field<Ref<UIColosseumPlayerBadge>> playerInfo{"playerInfo"}, enemyInfo{"enemyInfo"};
    Field<Ref<UIColosseumReplayDecks>> replayDecks{"replayDecks"};
    Field<Ref<UIColosseumFadeUI>> fadeUI{"fadeUI"};
    Field<Ref<UIColosseumYondelCrisisNotification>> crisisNotification{"crisisNotification"};
    Field<Ref<UIColosseumBattleEndMessage>> colosseumBattleEndMessage{"colosseumBattleEndMessage"};
    Handlers<&Self::OnClickMenu, &Self::RetireColosseum, &Self::OnClickLeaveReplay> handlers;
};

} // namespace yondel
