/*
 * Asks the player which team fights and sends the server one answer. BeginQuestion opens the
 * question and preselects the active team; SetUp, which must come after it, either answers at once
 * or builds the buttons, holds the player and starts the limit. Taps, timeouts, refusals and
 * closing all end in Answer, which lets only the first one through to the SendAnswer of the
 * concrete window and then lets the player move again.
 */
#include "battle/formations/questions/ui_battle_select_team_window.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/views/ui_team_formation_list.h"
#include "characters/character_inventory_info.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/field_scene.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "modes/dungeon_models.h"
#include "modes/enigma_model.h"
#include "protocol/battle.h"
#include "social/party/field_party_model.h"
#include "social/player_text.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using UIUtility::SetActive;

/// Dungeons and the enigma have teams of their own.
std::optional<BattleFormation> SpecialFormation()
{
    if (const auto& dungeon = InstanceDungeonModel::Get(); dungeon.IsNowInstanceDungeon())
        return dungeon.CurrentBattleFormation();
    if (const auto& enigma = EnigmaModel::Get(); enigma.IsNowEnigmaMode()) return enigma.GetFormation();
    return std::nullopt;
}

BattleFormation PresentFormation()
{
    return SpecialFormation().value_or(BattleFormationModel::Get().BattleFormationInfo());
}

} // namespace

void UIBattleSelectTeamButton::SetUp(const BattleFormationTeam& team, std::function<void(std::uint32_t)> onChosen)
{
    teamNo = team.FormationId;
    choose = std::move(onChosen);
    UIUtility::SetLabelText(teamNoLabel, std::to_string(teamNo));
    const auto leader = team.Leader();
    SetActive(itemDataIcon, leader && leader->Data());
    if (leader && leader->Data()) itemDataIcon->Show(leader->Data(), {.level = leader->Level});
}

void UIBattleSelectTeamButton::UpdateSelectState(std::uint32_t selectedTeamNo)
{
    SetActive(selectedFrame, teamNo == selectedTeamNo);
}

void UIBattleSelectTeamWindow::BeginQuestion()
{
    question.Ask();
    selectedTeamNo = PresentFormation().ActiveFormationId;
}

void UIBattleSelectTeamWindow::SetUp(bool doCheckConfig, float seconds)
{
    if (doCheckConfig && Config::GetGameConfig().IsNoBattleSelectTeam) return CloseAndRequest();
    const bool isSpecial = SpecialFormation().has_value();
    MakeButtons(PresentFormation().FormationTeams, isSpecial);
    // With fewer than two teams there is no choice, so the preselected number is sent. A special
    // mode shows its window even for a single button.
    if (!isSpecial && buttonList.size() < 2) return CloseAndRequest();
    // Comes after the early returns, so a question that is answered at once never stops the
    // player.
    HoldPlayer(true);
    question.LimitTime(seconds, timeCountLabel);
}

void UIBattleSelectTeamWindow::MakeButtons(const std::vector<BattleFormationTeam>& teams, bool onlyFirst)
{
    UIUtility::ClearTableContents(buttonList, nullptr);
    const Vec2 step(int{buttonRightOffset}, int{buttonDownOffset});
    for (int index = -1; const BattleFormationTeam& team : teams) {
        // Counts empty teams too, so each team keeps its cell. With 3 per row, index 2 stands at x
        // = 2 * 296 = 592 and index 3 starts the next row at y = -250, even if index 1 is empty.
        ++index;
        if (team.IsAllEmpty()) continue;
        UIBattleSelectTeamButton& button = cloneButtonObject.Make(&buttonRoot->transform);
        button.SetUp(team, [this](std::uint32_t teamNo) { CallSlectButtonUpdate(teamNo); });
        button.UpdateSelectState(selectedTeamNo);
        button.transform.SetLocalPosition(Vec3(Vec2(index % buttonRowLimit, index / buttonRowLimit) * step, 0));
        buttonList.emplace_back(&button);
        if (onlyFirst) break;
    }
    CenterCells(buttonRoot->transform, glm::abs(step));
}

void UIBattleSelectTeamWindow::HoldPlayer(bool hold)
{
    const auto& field = FieldManager::GetInstance();
    // The flag changes only while the field and the player's object exist, and a repeated call
    // with the same value sends nothing. So Answer can ask for the release each time it runs.
    if (!field || !field->Self || std::exchange(holdsPlayer, hold) == hold) return;
    if (hold) field->SendObjectMoveStopRequest(*field->Self);
    field->OnUnableInteractiveFromEventSceneCommand(hold);
}

void UIBattleSelectTeamWindow::OnUpdate()
{
    // The limit stands still during the opening animation, so the player gets the full time to
    // choose.
    if (!isDuringOpenAnimation() && question.CountDown(object.GetScene().time.delta)) TimeOutAction();
}

void UIBattleSelectTeamWindow::CallSlectButtonUpdate(std::uint32_t teamNo)
{
    selectedTeamNo = teamNo;
    for (const auto& button : buttonList) button->UpdateSelectState(teamNo);
    CloseAndRequest();
}

void UIBattleSelectTeamWindow::Answer(bool isAccepted)
{
    // TakeAnswer also clears the time limit. Later calls, such as the one from OnDisappear after a
    // tap, send nothing.
    if (question.TakeAnswer()) SendAnswer(isAccepted, selectedTeamNo);
    HoldPlayer(false);
}

void UIBattleSelectTeamWindow::CloseAndRequest()
{
    // Must precede Close: OnDisappear answers with a refusal, and if that came first, the
    // acceptance would be lost.
    Answer(true);
    Close();
}

void UIBattleNormalSelectTeamWindow::Show() { WindowManager::CreateAndOpen<&UIBattleNormalSelectTeamWindow::SetUp>(); }

void UIBattleNormalSelectTeamWindow::SetUp()
{
    // Cleared first, because the base SetUp may call CloseAndRequest at once, which would take a
    // leftover mark as the player's wish to turn the question off.
    SetActive(checkMarkSprite, false);
    BeginQuestion();
    UIBattleSelectTeamWindow::SetUp(true, selectTimeLimitSecond);
}

void UIBattleNormalSelectTeamWindow::OnClickCheckBox()
{
    SetActive(checkMarkSprite, !checkMarkSprite->object.ActiveSelf());
}

void UIBattleNormalSelectTeamWindow::CloseAndRequest()
{
    // A timeout also comes through here, so a mark counts even if the player taps nothing more.
    if (checkMarkSprite->object.ActiveSelf()) Config::GetGameConfig().IsNoBattleSelectTeam = true;
    UIBattleSelectTeamWindow::CloseAndRequest();
}

// The server accepts no refusal here.
void UIBattleNormalSelectTeamWindow::SendAnswer(bool, std::uint32_t teamNo)
{
    // As the flag is ignored, closing the window unanswered sends the selected team too.
    Sender().Send(C2A_battle_response_select_team{.teamid = teamNo});
}

void UIFieldPartyBattleJoinWindow::OnAppear()
{
    if (WindowManager::IsActiveWindow(WindowIndex::QuestReward)) WindowManager::Close(WindowIndex::QuestReward);
    autoJoinToggle->SetValue(Config::GetGameConfig().IsAutoPartyBattleJoin, false);
}

bool UIFieldPartyBattleJoinWindow::IsCanOpenJoinBattle()
{
    return !FieldScene::IsInBattle() && !FieldScene::IsPlayingSpecialScene() &&
           !WindowManager::IsActiveWindow(WindowIndex::Drama) &&
           !WindowManager::IsActiveWindow(WindowIndex::CutsceneMenu);
}

void UIFieldPartyBattleJoinWindow::SetupPartyBattleJoinWindow(
    std::uint32_t accountId, std::uint32_t newBattleId, std::uint32_t battleCode)
{
    // Has to run before the next two lines, since SendAnswer reads the account and the battle from
    // these fields. If invitation 9 arrives while 8 is open, the refusal must still name 8.
    Answer(false); // refuses an earlier invitation that is still open
    encountedAccountId = accountId;
    battleId = newBattleId;
    BeginQuestion();
    const auto party = FieldPartyModel::Get().fieldPartyInfo;
    // The question is already open here, so Refuse sends an answer instead of just closing the
    // window.
    if (!party || !IsCanOpenJoinBattle()) return Refuse();
    const auto member = std::ranges::find(party->PartyMemberList, accountId, &FieldPartyMemberInfo::AccountId);
    if (member == party->PartyMemberList.end()) return Refuse();
    SetTextKey(descriptionLabel, "DIC_FIELD_PARTY_DIALOG_BATTLE_SELECT_TEAM", PlayerText::Literal(member->Name));
    SetupIconFromBattleData(battleCode);
    // Passing false keeps the setting that turns off the normal question from affecting
    // invitations.
    SetUp(false, static_cast<float>(GameSettingsHelper::FieldPartyWaitTimeRequestBtl.Value()));
}

void UIFieldPartyBattleJoinWindow::SetupIconFromBattleData(std::uint32_t battleCode)
{
    const auto battle = DatabaseAsset::GetInstance().GetBattleData(battleCode);
    const auto person = OrEmpty(FieldNpcTableHelper::GetFieldNpcData(OrEmpty(battle).fieldNpcCode)).personData;
    SetActive(enemyIcon, bool(person));
    if (!person) return;
    const auto character = CharacterTableHelper::GetCharacterDataByPersonCode(person->code);
    enemyIcon->Set(character ? IYondelItemData(character).Icon : OrEmpty(person->icon));
}

void UIFieldPartyBattleJoinWindow::OnClickAutoToggle()
{
    // Takes effect when the time runs out; toggling by itself answers nothing.
    Config::GetGameConfig().IsAutoPartyBattleJoin = autoJoinToggle->Value();
}

// When the invitation is accepted automatically, the window stays until the battle closes it.
void UIFieldPartyBattleJoinWindow::TimeOutAction()
{
    if (autoJoinToggle->Value())
        Answer(true);
    else
        Refuse();
}

void UIFieldPartyBattleJoinWindow::Refuse()
{
    Answer(false);
    Close();
}

void UIFieldPartyBattleJoinWindow::SendAnswer(bool isAccepted, std::uint32_t teamNo)
{
    FieldPartyModel::Get().RequestEncountPartyMember(encountedAccountId, battleId, isAccepted, teamNo);
}

} // namespace yondel
