#pragma once
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"
#include "yondel/lobby/game_views.h"
#include "yondel/lobby/player_badge.h"

namespace engine {
class TweenAlpha;
}

namespace yondel {

/// The teams that members can choose in some rooms.
enum class YondelBattleRoomTeam : std::uint32_t { None, Blue, Red };

/// A place in a room, with its member and their last chat message.
class UIYondelBattleLobbyRoomMemberCell final : public YondelBattlePlayerCell {
public:
    UIYondelBattleLobbyRoomMemberCell(); // defined where the classes of its widgets are complete
    void Setup(const yondelbattle_room_member_struct& info, bool isLeader, bool isSelf, bool showTeam);
    void SetupAsEmpty();
    std::uint32_t AccountId() const { return accountId; } // 0: the place is empty
    std::function<void(std::uint32_t accountId)> onClickCell;
    void OnClickCell() { SafeInvoke(onClickCell, accountId); }
    /// Shows the message in a balloon for some seconds.
    void OnOpenMessage(const std::string& message);

private:
    void OnUpdate() override;

    Field<Ref<SceneObject>> emptyRootObj{"emptyRootObj"}, memberRootObj{"memberRootObj"},
        leaderFlagObj{"leaderFlagObj"}, readyObj{"readyObj"}, preparingObj{"preparingObj"}, selfObj{"selfObj"};
    Field<Ref<UISprite>> yondelSprite{"yondelSprite"}, roleIcon{"roleIcon"}, teamSprite{"teamSprite"};
    Field<Ref<UIIcon>> yondelIcon{"yondelIcon"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Field<Ref<TweenAlpha>> messageFadeOut{"messageFadeOut"};
    Handlers<&UIYondelBattleLobbyRoomMemberCell::OnClickCell> handlers;
    std::uint32_t accountId = 0;
    float messageTimeLeft = 0; // seconds
};

/// A room's game, owner and number of members.
class UIYondelBattleLobbyRoomGameInfo final : public YondelBattleGamePanel {
public:
    UIYondelBattleLobbyRoomGameInfo(); // defined where the classes of its widgets are complete
    void Setup(Row<YondelBattleGameData> currentGameData, const yondelbattle_room_struct& info);
    void UpdateMembersCount(std::size_t currentMemberCount, const yondelbattle_room_member_struct& master);
    /// Shows the badges of the members of each team.
    void UpdateTeamInfo(const std::vector<yondelbattle_room_member_struct>& members);

private:
    Field<Ref<UILabel>> commentLabel{"commentLabel"}, ownerNameLabel{"ownerNameLabel"},
        currentMemberLabel{"currentMemberLabel"}, maxMemberLabel{"maxMemberLabel"};
    Field<Ref<UITable>> blueTeamGrid{"blueTeamGrid"}, redTeamGrid{"redTeamGrid"};
    Field<Template<UIYondelBattlePlayerBadge>> badgeTemplate{"badgeTemplate"};
    CellList<UIYondelBattlePlayerBadge> blueBadges, redBadges;
};

} // namespace yondel
