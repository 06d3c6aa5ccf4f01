#pragma once
#include "modes/shared/countdown_label.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"
#include "yondel/lobby/player_badge.h"

namespace yondel {

/// What the server has told of a battle that it has put together.
struct YondelBattleMatchingRoomInfo {
    std::uint64_t startTime = 0;
    std::vector<yondelbattle_player_struct> players;
};

/// The two sides of a battle while it is put together.
struct YondelBattleMatchingSides {
    using Member = yondelbattle_room_member_struct;
    struct Place {
        std::uint32_t accountId = 0; // 0: he has been lost
        std::uint32_t worldId = 0;
        std::string name;
        std::uint64_t badgeCode = 0;
        std::optional<Member> member; // of the player's own room
        bool isLeader = false;

        static Place Of(const Member& member, bool isLeader);
        void Take(const yondelbattle_player_struct& player);
    };
    std::vector<Place> own, enemy;

    /// The room against others, who come and go.
    void Update(const std::vector<yondelbattle_player_struct>& players);
    /// The room's members against each other.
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

/// Between a room and its battle: who fights whom, and when it begins.
class YondelBattleMatchingWindow final : public WindowBase {
public:
    YondelBattleMatchingWindow(); // where the classes of its widgets are known
    using Members = std::vector<yondelbattle_room_member_struct>;
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// The owner of the room comes first among its members.
    static void OpenMatchingWindow(
        Members members, const YondelBattleGameData& gamedata, std::string roomId, std::function<void()> onOnpened);
    /// The latest one is shown as soon as the window is there.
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
