#pragma once
#include "battle/formations/questions/timed_question.h"
#include "battle/formations/regulation/regulated_battle.h"
#include "battle/formations/regulation/ui_regulation_team_formation_icon.h"
#include "modes/shared/pending_request.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The part of the team editor that shows a battle's regulation, and starts or refuses the battle.
class UIRegulationTeamFormation : public WindowBase, private RegulationIcons {
public:
    using EntoryStatus = yondel::EntoryStatus;
    UIRegulationTeamFormation(); // defined where the classes of its widgets are complete

    /// Opens the editor with the player's teams, for a battle that the player has encountered.
    static void ShowAsHost(std::uint64_t regulationCode, std::uint32_t battleCode);

    void Setup(const BattleFormationTeam& formationTeam, const RegulationBattle& newBattle);
    void SetupRaid(const BattleFormationTeam& formationTeam, const RaidBattle& newRaid);
    /// Call after each change. Returns whether the team may fight.
    bool UpdateRegulationStatus(const BattleFormationTeam& formationTeam);
    void CheckRegulationAndSaveFormation(const BattleFormationTeam& formationTeam);
    void UpdateBpColor(std::uint32_t teamBattlePower);
    std::uint32_t BattleCode() const { return battle.battleId; }

    Event<const TeamRegulation::Demand&> OnClickRegulationCell;
    void OnClickSally();
    void OnClickEscape();
    void OnOpenRegulationInfo();

    void OnUpdate() override;

private:
    void OnAppear() override;
    void OnDisappear() override { Refuse(); }
    void Begin(const RegulationBattle& newBattle);
    /// Answers the server's question, if there is one.
    void Answer(bool isAccepted);
    void Refuse();
    /// Waits for the battle after it has been requested. Without an answer the player may try again.
    void AwaitBattle();

    Field<Ref<UIButton>> sallyButton{"sallyButton"};
    Field<Ref<UILabel>> timeCountLabel{"timeCountLabel"}, enemyBattlePowerLabel{"enemyBattlePowerLabel"},
        totalWaveLabel{"totalWaveLabel"}, regulationGeassLabel{"regulationGeassLabel"},
        escapeButtonLabel{"escapeButtonLabel"}, goButtonLabel{"goButtonLabel"};
    Field<Ref<SceneObject>> timeCountArea{"timeCountArea"}, requiredMemberGo{"requiredMemberGo"},
        noRegulationGo{"noRegulationGo"}, normalDescriptionObject{"normalDescriptionObject"},
        dupulicateDescriptionObject{"dupulicateDescriptionObject"}, multiDisplayObject{"multiDisplayObject"},
        infoAreaObject{"infoAreaObject"};
    Field<Color> exceededDifficultyColor{"exceededDifficultyColor", Color{0.58f, 0.9f, 0.64f}},
        notExceededDifficultyColor{"notExceededDifficultyColor", Color{1, 0.56f, 0.52f}};
    Handlers<&UIRegulationTeamFormation::OnClickSally, &UIRegulationTeamFormation::OnClickEscape,
        &UIRegulationTeamFormation::OnOpenRegulationInfo>
        handlers;
    BackKey<&UIRegulationTeamFormation::OnClickEscape> backKey;

    RegulationBattle battle;
    RaidBattle raid;
    TeamRegulation regulation;
    BattleFormationTeam team;
    std::uint32_t battleInstanceId = 0;
    TimedQuestion question;
    PendingRequest request;
};

} // namespace yondel
