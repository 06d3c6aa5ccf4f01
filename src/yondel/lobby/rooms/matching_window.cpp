/*
 * Shows both teams while a battle is being put together, and counts down to its start.
 * Announcements are stored in a model and picked up by the window's next update, so they may
 * arrive before it exists. Each one starts the countdown and changes the sides, and then both
 * lists are filled again. Update() serves a room facing outside opponents, Divide() a room split
 * into two teams.
 */
#include "yondel/lobby/rooms/matching_window.h"

#include "masterdata/helpers/translated.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "player/user_info_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/lobby/background_menu.h"

namespace yondel {

using UIUtility::SetActive;
using Sides = YondelBattleMatchingSides;

Sides::Place Sides::Place::Of(const Member& member, bool isLeader)
{
    // The values follow the order in which Place declares its fields.
    return {member.accountid, member.worldid, member.name, member.equipment_badgecode, member, isLeader};
}

// Leaves `member` and `isLeader` as they are, since the announcement of a player doesn't replace
// them.
void Sides::Place::Take(const yondelbattle_player_struct& player)
{
    accountId = player.accountid;
    worldId = player.worldid;
    name = player.name;
    badgeCode = player.equipment_badgecode;
}

void Sides::Update(const std::vector<yondelbattle_player_struct>& players)
{
    // Lost players are marked before the announced ones are placed, so that newcomers can take the
    // freed places. Say the enemies are 11 and 12 and the announcement names 11 and 13: 12 is set
    // to 0, 11 keeps its place, and 13 moves into the free one.
    for (std::vector<Place>* side : {&own, &enemy})
        for (Place& place : *side)
            if (std::ranges::count(players, place.accountId, &yondelbattle_player_struct::accountid) == 0)
                place.accountId = 0;
    for (const yondelbattle_player_struct& player : players) {
        // Compares the member's own account id, not the place's, which is 0 after a loss. A
        // returning member thus gets the old place back.
        const auto mate = std::ranges::find_if(
            own, [&](const Place& place) { return place.member && place.member->accountid == player.accountid; });
        if (mate != own.end()) {
            mate->Take(player);
            continue;
        }
        auto place = std::ranges::find(enemy, player.accountid, &Place::accountId);
        if (place == enemy.end()) place = std::ranges::find(enemy, 0u, &Place::accountId);
        // With no free place left, the enemy side grows. Places are never removed here.
        if (place == enemy.end()) place = enemy.insert(enemy.end(), Place());
        place->Take(player);
    }
}

void Sides::Divide(const std::vector<yondelbattle_player_struct>& players, const std::vector<Member>& members,
    std::uint32_t selfAccountId)
{
    using Player = yondelbattle_player_struct;
    const auto self = std::ranges::find(players, selfAccountId, &Player::accountid);
    // If the player isn't in the announcement, team 0 is taken as the own one.
    const std::uint32_t ownTeam = self == players.end() ? 0 : self->teamid;
    for (const Player& player : players) {
        std::vector<Place>& side = player.teamid == ownTeam ? own : enemy;
        const auto member = std::ranges::find(members, player.accountid, &Member::accountid);
        // Skips players who aren't known as members, and those already placed, so a repeated
        // announcement adds nobody twice.
        if (member == members.end() || std::ranges::count(side, player.accountid, &Place::accountId) != 0) continue;
        // Built from the member on both sides, so in a room match the roles of the opposing team
        // are known too.
        side.push_back(Place::Of(*member, &player == &players.front()));
    }
}

void UIYondelBattleMatchingPlayerCell::Show(const Sides::Place& place)
{
    const bool isThere = place.accountId != 0;
    SetActive(readyObj, isThere);
    SetActive(notReadyObj, !isThere);
    SetActive(leaderSymbolObj, place.isLeader);
    // A lost player's place still has the old name, but the cell shows the replacement text.
    ShowPlayer(place.worldId, isThere ? place.name : "Lost ... ", place.badgeCode);
    // Without a member the role code is 0. If no role is found, the "tank" sprite is used, and
    // line colouring below turns it black for places without a member.
    const auto role = YondelBattleTableHelper::GetYondelBattleRoleData(place.member ? place.member->rolecode : 0);
    UIUtility::SetSprite(roleIcon, role ? std::string(role->roleIconName) : "tank", true);
    roleIcon->SetColor(place.member ? Color{1, 1, 1, 1} : Color{0, 0, 0, 1}); // the roles of opponents aren't known
}

/// Holds an announcement that arrived before the window existed. As a model, it is reset when another account logs in.
struct YondelBattleMatchingNotice final : Model {
    std::optional<YondelBattleMatchingRoomInfo> pending;
};

void YondelBattleMatchingWindow::Announce(YondelBattleMatchingRoomInfo notice)
{
    GetModel<YondelBattleMatchingNotice>().pending = std::move(notice);
}

YondelBattleMatchingWindow::YondelBattleMatchingWindow() = default;

void YondelBattleMatchingWindow::OpenMatchingWindow(
    Members members, const YondelBattleGameData& gamedata, std::string roomId, std::function<void()> onOnpened)
{
    // Drops an announcement left from an earlier matching, which the new window would otherwise
    // show in its first update.
    GetModel<YondelBattleMatchingNotice>().pending.reset();
    // The members and the room id are copied into the callback, but the game data is held by its
    // address and has to last until the window has opened.
    WindowManager::CreateAndOpen<YondelBattleMatchingWindow>(
        [=, game = Row<YondelBattleGameData>(&gamedata)](YondelBattleMatchingWindow& window) {
            window.InitializeGameInfo(members, *game, roomId);
            SafeInvoke(onOnpened);
        });
}

void YondelBattleMatchingWindow::OnAppear()
{
    HideWhileOpen({WindowIndex::YondelBattleRoomWindow});
    YondelBattleBackGroundMenu::ShowBackgroundForWindow(*this);
}

void YondelBattleMatchingWindow::OnDisappear()
{
    YondelBattleBackGroundMenu::HideBackgroundForWindow(*this);
    timeLeft.Stop();
    GetModel<YondelBattleMatchingNotice>().pending.reset();
}

void YondelBattleMatchingWindow::InitializeGameInfo(
    Members newMembers, const YondelBattleGameData& gamedata, const std::string& roomId)
{
    members = std::move(newMembers);
    isRoomMatching = gamedata.gameMode == YondelBattleGameMode::RoomConquestMatch;
    sides = {};
    // The own side is known at once when the whole room plays together. In a room match both sides
    // stay empty until an announcement gives the teams.
    if (!isRoomMatching)
        for (const auto& member : members) sides.own.push_back(Sides::Place::Of(member, &member == &members.front()));
    SetActive(timerObject, false);
    SetActive(isNowMatchingObject, true);
    roomIDLabel->SetText("RoomID: " + roomId);
    ShowSides();
}

void YondelBattleMatchingWindow::ShowSides()
{
    selfTeamPlayerCells.Refill(selfTeamTable, cellTemplate, sides.own, &UIYondelBattleMatchingPlayerCell::Show);
    enemyTeamPlayerCells.Refill(enemyTeamTable, cellTemplate, sides.enemy, &UIYondelBattleMatchingPlayerCell::Show);
}

void YondelBattleMatchingWindow::OnUpdate()
{
    // Taking the announcement out of the model makes sure that it is applied once. It comes before
    // the countdown's update, which then already uses the new start time.
    if (const auto notice = std::exchange(GetModel<YondelBattleMatchingNotice>().pending, {})) Setup(*notice);
    timeLeft.Update();
}

void YondelBattleMatchingWindow::Setup(const YondelBattleMatchingRoomInfo& notice)
{
    SetActive(timerObject, true);
    // Whole seconds, rounded down: 12900 milliseconds left are shown as 12.
    timeLeft.Start(timeLeftLabel, GameTime(notice.startTime),
        [](TimeSpan left) { return std::to_string(left.milliseconds / 1000) + Translated("秒"); });
    if (isRoomMatching)
        sides.Divide(notice.players, members, UserInfoModel::Get().AccountId);
    else
        sides.Update(notice.players);
    // Against outside opponents the search display stays until at least one has been placed. It
    // isn't switched on again if they leave.
    if (isRoomMatching || !sides.enemy.empty()) SetActive(isNowMatchingObject, false);
    ShowSides();
}

} // namespace yondel
