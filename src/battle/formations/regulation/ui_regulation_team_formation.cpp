#include "battle/formations/regulation/ui_regulation_team_formation.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_memories_manager.h"
#include "battle/formations/regulation/ui_regulation_info_window.h"
#include "boot/common_dialog_template.h"
#include "characters/menu/character_window.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/field_manager.h"
#include "masterdata/database_asset.h"
#include "modes/raids/raid_manager.h"
#include "protocol/battle.h"
#include "social/party/field_party_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

Row<BattleTableData> DataOf(const RegulationBattle& battle)
{
    return DatabaseAsset::GetInstance().GetBattleData(battle.battleId);
}

void CloseEditor()
{
    if (CharacterWindow* window = CharacterWindow::Active()) window->Close();
}

} // namespace

UIRegulationTeamFormation::UIRegulationTeamFormation() = default;

void UIRegulationTeamFormation::ShowAsHost(std::uint64_t regulationCode, std::uint32_t battleCode)
{
    WindowManager::ShowCharacterWindow([=](WindowBase& window) {
        dynamic_cast<CharacterWindow&>(window).ShowRegulationTeamFormation(
            BattleFormationModel::Get().BattleFormationInfo(),
            {.regulationId = regulationCode, .entoryStatus = EntoryStatus::Host, .battleId = battleCode});
    });
}

void UIRegulationTeamFormation::OnAppear()
{
    using enum WindowIndex;
    HideWhileOpen({FieldMenu, QuestList, QuestDetailWindow, ChatWindow, YondelWarpWindow});
    BlockFieldTouchWhileOpen();
    // After a refusal by the server, the player may try again.
    if (const auto& raids = RaidManager::GetInstance())
        Hear(raids->OnRecvJoinRaidBattle, [this](std::uint32_t, std::uint32_t result) {
            if (request.End() && result != enum_result_state::success) question.Ask();
        });
    Hear<A2C_response_battle_memories_create>([this](const auto&) {
        if (request.End()) question.Ask();
    });
}

void UIRegulationTeamFormation::Begin(const RegulationBattle& newBattle)
{
    battle = newBattle;
    regulation = TeamRegulation(battle.regulationId);
    question.Ask();
    ShowRegulation(regulation);
    for (const auto& icon : regulationMembers)
        icon->ActionClickCell = [this](const TeamRegulation::Demand& demand) { OnClickRegulationCell(demand); };
    SetLabelText(regulationGeassLabel, std::string(regulation.GeassText()));
    SetActive(requiredMemberGo, !regulation.IsNoRegulation());
    SetActive(noRegulationGo, regulation.IsNoRegulation());

    const EntoryStatus status = battle.entoryStatus;
    const bool isRaid = status == EntoryStatus::Raid;
    SetActive(infoAreaObject, !isRaid);
    SetActive(multiDisplayObject, isRaid || DataOf(battle)->joinPlayerNum > 1);
    SetActive(timeCountArea, status == EntoryStatus::Guest);
    SetTextKey(
        escapeButtonLabel, isRaid || status == EntoryStatus::Memories ? "DIC_CMN_CANCEL" : "DIC_FORMATION_ESCAPE");
    SetTextKey(goButtonLabel, isRaid && !raid.canBattle ? "DIC_PHOTO_BTN_SAVE" : "DIC_FORMATION_SALLY");
}

void UIRegulationTeamFormation::Setup(const BattleFormationTeam& formationTeam, const RegulationBattle& newBattle)
{
    const CharacterWindow* window = CharacterWindow::Active();
    const std::uint32_t instanceId = window ? window->BattleInstanceID : 0;
    // If another battle's question is still open, it is refused first.
    if (newBattle.entoryStatus != battle.entoryStatus || newBattle.accountId != battle.accountId ||
        instanceId != battleInstanceId)
        Refuse();
    battleInstanceId = instanceId;
    Begin(newBattle);
    SetLabelText(enemyBattlePowerLabel, std::to_string(DataOf(battle)->battlePower));
    SetTextKey(totalWaveLabel, "DIC_CMN_WAVE", DataOf(battle)->wavenum);
    if (battle.entoryStatus == EntoryStatus::Guest)
        question.LimitTime(static_cast<float>(GameSettingsHelper::FieldPartyRegulationBattleWaitTimeRequestBtl.Value()),
            timeCountLabel);
    UpdateRegulationStatus(formationTeam);
}

void UIRegulationTeamFormation::SetupRaid(const BattleFormationTeam& formationTeam, const RaidBattle& newRaid)
{
    raid = newRaid;
    Begin({.entoryStatus = EntoryStatus::Raid});
    UpdateRegulationStatus(formationTeam);
}

bool UIRegulationTeamFormation::UpdateRegulationStatus(const BattleFormationTeam& formationTeam)
{
    team = formationTeam;
    const TeamRegulation::Verdict verdict = regulation.Check(team);
    SetActive(dupulicateDescriptionObject, verdict.hasDuplicates);
    SetActive(normalDescriptionObject, !verdict.hasDuplicates);
    for (std::size_t i = 0; i < std::min(regulationMembers.size(), verdict.hasMember.size()); ++i)
        regulationMembers[i].UpdateSuccess(verdict.hasMember[i]);
    UIUtility::EnableButton(sallyButton, verdict.passes);
    return verdict.passes;
}

void UIRegulationTeamFormation::CheckRegulationAndSaveFormation(const BattleFormationTeam& formationTeam)
{
    if (battle.entoryStatus == EntoryStatus::Memories && regulation.Check(formationTeam).passes)
        BattleMemoriesManager::SaveFormationData(battle.battleId, formationTeam);
}

void UIRegulationTeamFormation::UpdateBpColor(std::uint32_t teamBattlePower)
{
    UIUtility::SetLabelColor(enemyBattlePowerLabel,
        DataOf(battle)->battlePower < teamBattlePower ? exceededDifficultyColor : notExceededDifficultyColor);
}

void UIRegulationTeamFormation::Answer(bool isAccepted)
{
    if (battle.entoryStatus == EntoryStatus::Host)
        FieldManager::SendBattleTeamRegulation(team.GetBattleFormationStruct(), isAccepted ? 1 : 0);
    else if (battle.entoryStatus == EntoryStatus::Guest)
        FieldPartyModel::Get().SendPopEncountRegulationBattlePartyMember(
            battle.accountId, battleInstanceId, isAccepted, team.GetBattleFormationStruct());
}

void UIRegulationTeamFormation::Refuse()
{
    request.End();
    if (question.TakeAnswer()) Answer(false);
}

void UIRegulationTeamFormation::AwaitBattle()
{
    request.Begin([this] {
        question.Ask();
        if (const auto& field = FieldManager::GetInstance()) field->IsEndMemoriesBattle = false;
        CommonDialogTemplate::TellSilence();
    });
}

void UIRegulationTeamFormation::OnClickSally()
{
    // A guest's time limit also ends the wait for the battle: the host may have fled or lost the connection.
    constexpr bool keepsLimit = true;
    if (!regulation.Check(team).passes || !question.TakeAnswer(keepsLimit)) return;
    Answer(true);
    if (const auto& field = FieldManager::GetInstance(); field && battle.entoryStatus == EntoryStatus::Memories) {
        AwaitBattle();
        field->SendBattleMemories(battle.battleId, team.GetBattleFormationStruct());
    }
    const auto& raids = RaidManager::GetInstance();
    if (!raids || battle.entoryStatus != EntoryStatus::Raid) return;
    if (raid.canBattle) {
        AwaitBattle();
        return raids->SendRequestJoinRaidBattle(raid.objectId, raid.raidData, team);
    }
    raids->SaveFormationData(raid.raidData, team);
    CloseEditor();
}

// Closing the editor refuses the battle.
void UIRegulationTeamFormation::OnClickEscape()
{
    if (battle.entoryStatus == EntoryStatus::Host && question.IsOpen())
        Ask("DIC_STACK_CHECK_HEIGHT_ESC_DIALOG", WhileAlive(WhileOpen(), [] { CloseEditor(); }));
    else
        CloseEditor();
}

void UIRegulationTeamFormation::OnUpdate()
{
    if (question.CountDown(object.GetScene().time.delta)) CloseEditor();
}

void UIRegulationTeamFormation::OnOpenRegulationInfo()
{
    UIRegulationInfoWindow::OpenRegulationInfoWindow(DataOf(battle), battle.monsterInfoTitle);
}

} // namespace yondel
