#pragma once
#include "modes/shared/countdown_label.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"
#include "yondel/lobby/player_badge.h"

namespace yondel {

/// The server's announcement of a battle that it has put together.
struct YondelBattleMatchingRoomInfo {
    std::uint64_t startTime = 0;
    std::vector<yondelbattle_player_struct> players;
};

/// The two teams of a battle while it is being put together.
struct YondelBattleMatchingSides {
    using Member = yondelbattle_room_member_struct;
    struct Place {
        std::uint32_t accountId = 0; // 0: the player has been lost
        std::uint32_t worldId = 0;
        std::string name;
        std::uint64_t badgeCode = 0;
        std::optional<Member> member; // only for members of the player's own room
        bool isLeader = false;

        static Place Of(const Member& member, bool isLeader);
        void Take(const yondelbattle_player_struct& player);
    };
    std::vector<Place> own, enemy;

    /// For a room that plays against opponents from outside, who may leave and be replaced.
    void Update(const std::vector<yondelbattle_player_struct>& players);
    /// For a room whose members play against each other.
    void Divide(const std::vector<yondelbattle_player_struct>& players, const std::vector<Member>& members,
        std::uint32_t selfAccountId);
};

class UIYondelBattleMatchingPlayerCell final : public YondelBattlePlayerCell {
public:
    void Show(const YondelBattleMatchingSides::Place& place);

private:
    Field<Ref<SceneObject>> readyObj{"readyObj"}, notReadyObj{"notReadyObj"}, leaderSymbolObj{"leaderSymbolObj"};
    Field<Ref<UISprite>> roleIcon{"roleIcon"};
};

/// Shown between the room and the battle: both teams, and the time until the start.
class YondelBattleMatchingWindow final : public WindowBase {
public:
    YondelBattleMatchingWindow(); // defined where the classes of its widgets are complete
    using Members = std::vector<yondelbattle_room_member_struct>;
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// The first of `members` has to be the room's owner.
    static void OpenMatchingWindow(
        Members members, const YondelBattleGameData& gamedata, std::string roomId, std::function<void()> onOnpened);
    /// The latest announcement is shown as soon as the window exists.
    static void Announce(YondelBattleMatchingRoomInfo notice);
    void InitializeGameInfo(Members members, const YondelBattleGameData& gamedata, const std::string& roomId);

private:
    void OnAppear() override;
    void OnDisappear() override;
    void OnUpdate() override;
    void Setup(const YondelBattleMatchingRoomInfo& notice);
    void ShowSides();

    Field<Ref<UITable>> selfTeamTable{"selfTeamTable"}, enemyTeamTable{"enemyTeamTable"};
    Field<Template<UIYondelBattleMatchingPlayerCell>> cellTemplate{"cellTemplate"};
    Field<Ref<SceneObject>> timerObject{"timerObject"}, isNowMatchingObject{"isNowMatchingObject"};
    Field<Ref<UILabel>> timeLeftLabel{"timeLeftLabel"}, roomIDLabel{"roomIDLabel"};

    CellList<UIYondelBattleMatchingPlayerCell> selfTeamPlayerCells, enemyTeamPlayerCells;
    YondelBattleMatchingSides sides;
    Members members;
    bool isRoomMatching = false;
    CountdownLabel timeLeft;
};

} // namespace yondel
