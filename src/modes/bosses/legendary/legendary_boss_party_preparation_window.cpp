/*
 * Shows the party that prepares for a legendary boss and turns its buttons into requests. Team
 * data reach the DailyBossManager first, whose events lead to RecvLegendaryBossTeamData: it checks
 * whether the party may go on, sends the player's formation once per boss, and redraws the cells
 * and the boss. A press on the ready button doesn't redraw anything itself; the cell changes when
 * the server's update arrives. If the party may not go on, only the reason is stored, and OnUpdate
 * closes the window when it can be seen.
 */
#include "modes/bosses/legendary/legendary_boss_party_preparation_window.h"

#include "battle/formations/battle_formation_model.h"
#include "boot/scene_loading.h"
#include "characters/menu/character_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/translated.h"
#include "menus/field_menu/chat_button.h"
#include "modes/bosses/daily_boss_manager.h"
#include "modes/shared/guild_flag.h"
#include "modes/shared/ranking_list.h"
#include "social/party/field_party_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using UIUtility::SetActive;
using Member = LegendaryBossDisplayFormationInfo;
using Status = LegendaryBossReadyStatus;

constexpr auto tells = PendingRequest::Silence::Told;

DailyBossManager& Manager() { return *DailyBossManager::GetInstance(); }

} // namespace

void LegendaryBossPartyMemberInfoCell::SetUpEmptyCell()
{
    SetActive(characterCellObj, false);
    SetActive(characterEmptyObj, true);
}

// A cell is filled again whenever data arrive, perhaps for another member, so each part is set or
// hidden explicitly and nothing of the last member stays.
void LegendaryBossPartyMemberInfoCell::SetUpCell(const Member& member, const LegendaryParty& checked)
{
    SetActive(characterCellObj, true);
    SetActive(characterEmptyObj, false);
    SetActive(isLeaderSprObj, member.IsPartyLeader);
    // Cleared first, because a member without a character row shows no new icon and would keep the
    // old one.
    characterIcon->Clear();
    if (member.FieldCharacterInfo.CharacterData) characterIcon->Show(member.FieldCharacterInfo.CharacterData);
    SetTextKey(characterLvLabel, "DIC_CMN_LV_FORMAT", member.FieldCharacterInfo.Level);
    ShowPlayersName(characterNameLabel, member.PlayerName);
    // A guild id of 0 means no guild: a fixed text takes the place of the name, and the flag id is
    // ignored in favour of 0.
    const guild_display_information_struct& guild = member.GuildDisplayInfo;
    ShowPlayersName(characterGuildNameLabel,
        guild.guild_id != 0 ? guild.guild_name : TextOf("DIC_GUILD_DIALOG_SELF_NO_JOINING_GUILD"));
    ShowGuildFlag(guildFlagIcon, guild.guild_id != 0 ? guild.flag_id : 0);
    UpdateReadyStatus(member);
    UpdateFormation(member, checked);
}

// The buttons appear only in the player's own cell. Other members have a status label instead,
// except the leader, whose cell shows neither to the others. The leader's button reads as the
// start of the battle whatever the status is.
void LegendaryBossPartyMemberInfoCell::UpdateReadyStatus(const Member& member)
{
    const bool isReady = member.Status == Status::Ready;
    const std::string_view status = isReady ? "DIC_LEGENDARYBOSS_BATTLE_READY" : "DIC_LEGENDARYBOSS_BATTLE_READY_WAIT";
    SetActive(readyButtonObj, member.IsSelf);
    SetActive(readyButtonActiveObj, isReady);
    SetTextKey(readyButtonLabel, member.IsPartyLeader ? "DIC_LEGENDARYBOSS_BATTLE_START" : status);
    SetActive(statusLabel, !member.IsSelf && !member.IsPartyLeader);
    SetTextKey(statusLabel, status);
    SetActive(changeFormationButton, member.IsSelf);
    // A player who is ready must withdraw before changing the formation.
    changeFormationButton->SetEnabled(!isReady);
}

void LegendaryBossPartyMemberInfoCell::UpdateFormation(const Member& member, const LegendaryParty& checked)
{
    const auto& characters = member.PartyCharaterInfos;
    SetActive(
        formationInfoRoot, std::ranges::any_of(characters, [](const auto& one) { return bool(one.CharacterData); }));
    const BattleFormationTableData& formation =
        *DatabaseAsset::GetInstance().GetBattleFormationData(member.FormationCode);
    formationNameLabel->SetText(BattleFormationModel::GetBattleFormationDataName(formation));
    formationLevelLabel->SetText(BattleFormationModel::GetBattleFormationDataLevel(formation));
    for (std::size_t i = 0; i < formationMemberIcon.size(); ++i) {
        // There may be more icons than characters: with five icons and three characters, icons 3
        // and 4 get no character and are hidden.
        const Row<CharacterData> character = i < characters.size() ? characters[i].CharacterData : nullptr;
        SetActive(formationMemberIcon[i], bool(character));
        if (character) formationMemberIcon[i]->Show(character, {.level = characters[i].Level});
        // The list of warnings may be shorter than the list of icons. An empty `checked` marks
        // nobody.
        if (i < formationMemberWarning.size()) SetActive(formationMemberWarning[i], IsUsedTwice(checked, character));
    }
}

void LegendaryBossPartyPreparationWindow::OnAppear()
{
    HideWhileOpen({WindowIndex::FieldMenu});
    // A reason left from an earlier showing would close the window at its next update.
    shouldCloseType = WindowShouldCloseType::None;
    Hear<&LegendaryBossPartyPreparationWindow::RecvLegendaryBossTeamData>(
        Manager().OnCompleteRecvLegendaryBossTeamData);
    // Only an update ends the wait for a new status. The reply to a request for team data may
    // still carry the old one.
    Hear(Manager().OnCompleteRecvUpdateLegendaryBossTeamData, [this] {
        awaitedStatus.End();
        RecvLegendaryBossTeamData();
    });
    // Having a subscriber keeps the manager from opening its own dialog. The reason that it passes
    // is dropped in favour of one text.
    Hear(Manager().OnError, [] { Tell("DIC_LEGENDARYBOSS_ERROR_CANT_START_BATTLE", {.commonLayer = true}); });
    Hear(FieldPartyModel::Get().ActionUpdatePartyInfoFieldMenu,
        [] { DailyBossManager::RequestLegendaryBossTeamData(); });
}

void LegendaryBossPartyPreparationWindow::Initialize(std::uint32_t wantedBossCode, BossDifficulty difficulty)
{
    // The boss is chosen by the leader or by a player without a party. For any other member the
    // arguments have no effect, and the boss comes with the team data.
    if (const FieldPartyModel& party = FieldPartyModel::Get(); !party.isJoiningParty() || party.IsLeader())
        DailyBossManager::RequestLegendaryBossBeginReady(wantedBossCode, difficulty);
    for (const auto& cell : memberCells) cell->SetUpEmptyCell();
    SetActive(bossIcon, false);
    bossLabel->SetText({});
    // `bossCode` keeps its value between showings, so for the same boss as last time the
    // comparison on receipt wouldn't clear this flag.
    hasSentFormation = false;
    DailyBossManager::RequestLegendaryBossTeamData();
}

void LegendaryBossPartyPreparationWindow::RecvLegendaryBossTeamData()
{
    DailyBossManager& manager = Manager();
    // The exchange stores the new code and yields the old one. If the boss changes from 101 to
    // 102, the flag is cleared and the formation for 102 is sent below; further data for 102 leave
    // it set.
    if (std::exchange(bossCode, manager.CurrentPartySelectedBossCode) != manager.CurrentPartySelectedBossCode)
        hasSentFormation = false;
    bossDifficulty = manager.CurrentPartySelectedDifficulty;
    // Repeated at each receipt, so that the leader's start uses the boss and difficulty received
    // last.
    manager.ReflectLegendaryBossPartySelectedData();
    if (UISceneLoading::IsUISceneAwakeAndLoading) return Close();
    // Overwritten each time, so a party that becomes fit again while the window is hidden isn't
    // sent away for an old reason.
    shouldCloseType = CheckChallenge(manager.LegendaryBossTeamInfoList);
    if (shouldCloseType != WindowShouldCloseType::None) return;
    // The flag is set before sending, so an update that follows from the formation doesn't send it
    // once more.
    if (!std::exchange(hasSentFormation, true)) SendUseFormation();
    UpdateMemberInfos();
    UpdateBossData();
}

/// When the party must stop preparing, says why and closes the window, but only once the window is visible again.
void LegendaryBossPartyPreparationWindow::OnUpdate()
{
    if (shouldCloseType == WindowShouldCloseType::None || IsTemporarilyHidden()) return;
    // Taking the reason out while reading it makes the message appear once. Every reason other
    // than IsLocked gets the text about the leader.
    const bool isLocked =
        std::exchange(shouldCloseType, WindowShouldCloseType::None) == WindowShouldCloseType::IsLocked;
    Tell(isLocked ? "DIC_LEGENDARYBOSS_STATUS_LOCKED" : "DIC_LEGENDARYBOSS_LEADER_STATUS_ISVALID",
        {.commonLayer = true});
    Close();
}

// If the master data lack the boss, the name is built from an empty boss name.
std::string LegendaryBossPartyPreparationWindow::DeckName() const
{
    return DailyBossManager::GetDeckName(
        BossInfo::Of(BossType::Legendary, bossCode, bossDifficulty).value_or(BossInfo{}).name);
}

void LegendaryBossPartyPreparationWindow::SendUseFormation()
{
    auto formation = Manager().teams.StoredOrAdopted(bossCode, DeckName());
    if (!formation) return;
    BattleFormationTeam& team = *formation->GetActiveFormation();
    // A repaired team is stored before it is sent, so that the stored deck matches what the server
    // gets.
    if (team.CheckAndRepairInValidSlot()) Manager().teams.Save(bossCode, DeckName(), team);
    DailyBossManager::RequestLegendaryBossUseFormation(team.GetBattleFormationStruct());
}

void LegendaryBossPartyPreparationWindow::UpdateMemberInfos()
{
    // A copy, since the order for display must not change the manager's list.
    LegendaryParty members = Manager().LegendaryBossTeamInfoList;
    // Without one's own cell, one can't get ready.
    if (members.size() > memberCells.size()) std::ranges::stable_partition(members, &Member::IsSelf);
    // Done last, so that the leader comes first and the player next. With four cells and the party
    // L, A, B, C, S, where L leads and S is the player, the first step gives S, L, A, B, C and
    // this one L, S, A, B, C; C gets no cell.
    std::ranges::stable_partition(members, &Member::IsPartyLeader);
    // Only area bosses forbid using a character twice in the party. For others the empty list
    // means no warnings and no duplicate. Members without a cell are checked too.
    const LegendaryParty checked = Manager().CurrentBossType == BossType::Area ? members : LegendaryParty{};
    isCharacterDuplicate = HasDuplicate(checked);
    for (std::size_t i = 0; i < memberCells.size(); ++i) {
        LegendaryBossPartyMemberInfoCell& cell = *memberCells[i];
        if (i >= members.size()) {
            cell.SetUpEmptyCell();
            continue;
        }
        cell.SetUpCell(members[i], checked);
        // The member is copied, as `members` is gone by the time of the press. The next data
        // replace the callback along with the status in it.
        cell.onReady = [this, member = members[i]] { OnReady(member); };
        cell.onChangeFormation = [this] { ChangeFormation(); };
    }
}

void LegendaryBossPartyPreparationWindow::UpdateBossData()
{
    // Area bosses use the same tables as legendary ones, so this type finds both.
    const BossInfo boss = BossInfo::Of(BossType::Legendary, bossCode, bossDifficulty).value_or(BossInfo{});
    bossLabel->SetText(boss.name);
    SetActive(bossIcon, bool(boss.Character()));
    if (boss.Character()) bossIcon->Show(boss.Character());
}

void LegendaryBossPartyPreparationWindow::OnReady(const Member& self)
{
    // The button is a toggle. A leader goes ahead from any status but Ready, a member only from
    // ReadyWait; otherwise the press sends ReadyWait. Duplicates block going ahead but not
    // withdrawing. A leader who goes ahead starts the battle, while a member in ReadyWait sends
    // Ready, provided that the wait for the update could begin.
    const bool goesAhead = self.IsPartyLeader ? self.Status != Status::Ready : self.Status == Status::ReadyWait;
    if (goesAhead && isCharacterDuplicate)
        CommonDialogManager::Open_Ok(Translated("重複キャラクターが存在するため\n開始できません。"));
    else if (goesAhead && self.IsPartyLeader)
        Manager().BattleStart();
    else if (awaitedStatus.Begin({}, tells))
        DailyBossManager::RequestLegendaryBossChangeStatus(goesAhead ? Status::Ready : Status::ReadyWait);
}

void LegendaryBossPartyPreparationWindow::ChangeFormation() const
{
    const auto boss = BossInfo::Of(BossType::Legendary, bossCode, bossDifficulty);
    const auto formation = Manager().teams.StoredOrAdopted(bossCode, DeckName());
    if (!boss || !formation) return;
    // Must come before the editor opens: the editor hands back only a formation, without the boss
    // or the deck name that it belongs to.
    Manager().teams.BeginEdit(bossCode, DeckName());
    WindowManager::CreateAndOpen<&CharacterWindow::ShowLegendaryBossFormation>(
        *formation, boss->name, DatabaseAsset::GetInstance().GetBattleData(boss->battleCode));
}

void LegendaryBossPartyPreparationWindow::OnClickClose()
{
    // Otherwise the party would still count a player who has left as ready. When the window closes
    // for reasons of its own, this isn't sent.
    DailyBossManager::RequestLegendaryBossChangeStatus(Status::ReadyWait);
    Close();
}

void LegendaryBossPartyPreparationWindow::OnClickChat() { ChatButton::Toggle(); }

} // namespace yondel
