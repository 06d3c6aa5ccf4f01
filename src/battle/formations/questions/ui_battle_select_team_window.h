#pragma once
#include "battle/formations/battle_formation.h"
#include "battle/formations/questions/timed_question.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

#include "engine/object_template.h"

namespace yondel {

/// A button for a team, with its number and its leader.
class UIBattleSelectTeamButton : public YondelBehaviour {
public:
    void SetUp(const BattleFormationTeam& team, std::function<void(std::uint32_t teamNo)> onChosen);
    void UpdateSelectState(std::uint32_t selectedTeamNo);
    void OnClickThis() { SafeInvoke(choose, teamNo); }

private:
    Field<Ref<UIItemDataIcon>> itemDataIcon{"itemDataIcon"};
    Field<Ref<UISprite>> selectedFrame{"selectedFrame"};
    Field<Ref<UILabel>> teamNoLabel{"teamNoLabel"};
    Handler<&UIBattleSelectTeamButton::OnClickThis> click;

    std::function<void(std::uint32_t)> choose;
    std::uint32_t teamNo = 0;
};

/// Asks for a few seconds which team is to fight. The server gets exactly one answer, however the question ends.
class UIBattleSelectTeamWindow : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// Does the same as a tap on that team's button.
    void CallSlectButtonUpdate(std::uint32_t teamNo);
    void OnClickGoButton() { CloseAndRequest(); }

    void OnUpdate() override;

protected:
    /// Answers at once when there is nothing to choose from or, with `doCheckConfig`, when the player has turned this
    /// question off.
    void SetUp(bool doCheckConfig, float seconds);
    /// Opens the question with the active team selected.
    void BeginQuestion();
    virtual void CloseAndRequest();
    virtual void TimeOutAction() = 0;
    /// Does nothing if the question has been answered already.
    void Answer(bool isAccepted);
    virtual void SendAnswer(bool isAccepted, std::uint32_t teamNo) = 0;
    void OnDisappear() override { Answer(false); }

private:
    void MakeButtons(const std::vector<BattleFormationTeam>& teams, bool onlyFirst);
    void HoldPlayer(bool hold);

    Field<Template<UIBattleSelectTeamButton>> cloneButtonObject{"cloneButtonObject"};
    Field<Ref<SceneObject>> buttonRoot{"buttonRoot"};
    Field<Ref<UILabel>> timeCountLabel{"timeCountLabel"};
    Field<int> buttonRowLimit{"buttonRowLimit", 3}, buttonRightOffset{"buttonRightOffset", 296},
        buttonDownOffset{"buttonDownOffset", -250};
    Handler<&UIBattleSelectTeamWindow::OnClickGoButton> clickGo;

    std::vector<Ref<UIBattleSelectTeamButton>> buttonList;
    TimedQuestion question;
    std::uint32_t selectedTeamNo = 0;
    bool holdsPlayer = false;
};

/// Asks for the team before a battle that the player has encountered.
class UIBattleNormalSelectTeamWindow : public UIBattleSelectTeamWindow {
public:
    static void Show();
    void SetUp();
    void OnClickCheckBox();

private:
    void CloseAndRequest() override;
    void TimeOutAction() override { CloseAndRequest(); }
    void SendAnswer(bool isAccepted, std::uint32_t teamNo) override;

    Field<Ref<UISprite>> checkMarkSprite{"checkMarkSprite"};
    Field<float> selectTimeLimitSecond{"selectTimeLimitSecond", 5};
    Handler<&UIBattleNormalSelectTeamWindow::OnClickCheckBox> clickCheckBox;
};

/// Asks for the team when a member of the player's party has encountered a battle.
class UIFieldPartyBattleJoinWindow : public UIBattleSelectTeamWindow {
public:
    void SetupPartyBattleJoinWindow(std::uint32_t accountId, std::uint32_t newBattleId, std::uint32_t battleCode);
    static bool IsCanOpenJoinBattle();
    void OnClickCancelButton() { Refuse(); }
    void OnClickAutoToggle();

private:
    void OnAppear() override;
    void TimeOutAction() override;
    void SendAnswer(bool isAccepted, std::uint32_t teamNo) override;
    void Refuse();
    void SetupIconFromBattleData(std::uint32_t battleCode);

    Field<Ref<UIIcon>> enemyIcon{"enemyIcon"};
    Field<Ref<UILabel>> descriptionLabel{"DescriptionLabel"};
    Field<Ref<UIToggle>> autoJoinToggle{"autoJoinToggle"};
    Handlers<&UIFieldPartyBattleJoinWindow::OnClickCancelButton, &UIFieldPartyBattleJoinWindow::OnClickAutoToggle>
        handlers;
    BackKey<&UIFieldPartyBattleJoinWindow::OnClickCancelButton> backKey;

    std::uint32_t encountedAccountId = 0, battleId = 0;
};

} // namespace yondel
