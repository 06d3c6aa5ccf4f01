/*
 * Fills the views of a joined room: a cell for each place and a panel about the game and its
 * members. Setup and SetupAsEmpty switch a cell between its two layouts and keep accountId in
 * step, which tells whether a chat balloon still belongs to the member shown. OnOpenMessage sets a
 * time that OnUpdate runs down before it plays the fade.
 */
#include "yondel/lobby/rooms/room_views.h"

#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetSprite;

UIYondelBattleLobbyRoomMemberCell::UIYondelBattleLobbyRoomMemberCell() = default;

void UIYondelBattleLobbyRoomMemberCell::Setup(
    const yondelbattle_room_member_struct& info, bool isLeader, bool isSelf, bool showTeam)
{
    // Cells are reused for other members. A change of account hides the balloon of the former one,
    // while an update for the same account leaves a message on display.
    if (std::exchange(accountId, info.accountid) != info.accountid) SetActive(messageFadeOut, false);
    SetActive(emptyRootObj, false);
    SetActive(memberRootObj, true);
    SetActive(selfObj, isSelf);
    SetActive(leaderFlagObj, isLeader);
    const bool isReady = info.status == enum_yondelbattle_room_member_status::readyok;
    SetActive(readyObj, isReady);
    SetActive(preparingObj, !isReady);
    ShowPlayer(info.worldid, info.name, info.equipment_badgecode);
    // A role code without a table row leaves the three pictures unchanged.
    if (const auto role = YondelBattleTableHelper::GetYondelBattleRoleData(info.rolecode)) {
        SetSprite(yondelSprite, std::string(role->displaySpriteName), true);
        SetSprite(roleIcon, std::string(role->roleIconName), true);
        yondelIcon->Set(OrEmpty(role->lobbyIconData));
    }
    SetActive(teamSprite, showTeam);
    if (!showTeam) return;
    const auto team = YondelBattleRoomTeam(info.selectteam);
    // Any value other than None and Blue is shown as red.
    SetSprite(teamSprite,
        team == YondelBattleRoomTeam::None   ? "domination_none"
        : team == YondelBattleRoomTeam::Blue ? "domination_blue"
                                             : "domination_red",
        true);
}

void UIYondelBattleLobbyRoomMemberCell::SetupAsEmpty()
{
    // With 0 stored, the next member to take this place always counts as a change of account in
    // Setup.
    accountId = 0;
    SetActive(emptyRootObj, true);
    SetActive(memberRootObj, false);
    for (const auto& mark : {selfObj, leaderFlagObj, readyObj, preparingObj}) SetActive(mark, false);
    SetActive(teamSprite, false);
    SetActive(messageFadeOut, false);
}

void UIYondelBattleLobbyRoomMemberCell::OnOpenMessage(const std::string& message)
{
    constexpr int maxLabelWidth = 280;
    constexpr float labelShowTime = 5;
    SetActive(messageFadeOut, true);
    messageLabel->SetMarkup(false);
    // The label first grows freely so that its natural width can be measured. A text 200 wide
    // stays so; one 350 wide is set to 280 and grows in height instead.
    messageLabel->SetOverflow(TextOverflow::Grow);
    messageLabel->SetText(message);
    if (messageLabel->Width() > maxLabelWidth) {
        messageLabel->SetOverflow(TextOverflow::GrowHeight);
        messageLabel->SetSize(maxLabelWidth, messageLabel->Height());
    }
    // Rewinds and stops a fade that an earlier message may have started, so the new one gets its
    // full 5 seconds.
    messageFadeOut->ResetToBeginning();
    messageFadeOut->SetEnabled(false);
    messageTimeLeft = labelShowTime;
}

void UIYondelBattleLobbyRoomMemberCell::OnUpdate()
{
    // Once the time has run out, later frames end here, so the fade starts only in the frame that
    // crosses zero: 0.02 left and a delta of 0.03 start it.
    if (messageTimeLeft <= 0) return;
    messageTimeLeft -= object.GetScene().time.delta;
    if (messageTimeLeft > 0 || !messageFadeOut) return;
    messageFadeOut->ResetToBeginning();
    messageFadeOut->PlayForward();
}

UIYondelBattleLobbyRoomGameInfo::UIYondelBattleLobbyRoomGameInfo() = default;

void UIYondelBattleLobbyRoomGameInfo::Setup(
    Row<YondelBattleGameData> currentGameData, const yondelbattle_room_struct& info)
{
    Show(currentGameData);
    YondelBattlePlayerCell::ShowRoomComment(commentLabel, info.roomname);
    SetTextKey(maxMemberLabel, "DIC_CMN_MAX_FORMAT", info.maxmember);
}

void UIYondelBattleLobbyRoomGameInfo::UpdateMembersCount(
    std::size_t currentMemberCount, const yondelbattle_room_member_struct& master)
{
    YondelBattlePlayerCell::ShowName(ownerNameLabel, master.name);
    UIUtility::SetLabelText(currentMemberLabel, std::to_string(currentMemberCount));
}

void UIYondelBattleLobbyRoomGameInfo::UpdateTeamInfo(const std::vector<yondelbattle_room_member_struct>& members)
{
    // Serves both teams. Members who have chosen neither Blue nor Red get no badge.
    const auto show = [&](auto& badges, const Ref<UITable>& grid, YondelBattleRoomTeam team) {
        std::vector<std::uint64_t> codes;
        for (const auto& member : members)
            if (member.selectteam == std::uint32_t(team)) codes.push_back(member.equipment_badgecode);
        badges.Fill(grid, badgeTemplate, codes,
            [](UIYondelBattlePlayerBadge& badge, std::uint64_t code) { badge.Setup(code); });
    };
    show(blueBadges, blueTeamGrid, YondelBattleRoomTeam::Blue);
    show(redBadges, redTeamGrid, YondelBattleRoomTeam::Red);
}

} // namespace yondel
