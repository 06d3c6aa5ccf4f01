/*
 * Keeps one state that tells which kind of place the player is in or entering, and answers the
 * questions about it. It also finds the master data of the current area, block and region,
 * starting from the codes in UserInfoModel, and holds the time limit of an area. SetInternalState
 * changes the state and backs up the last place where the player had arrived.
 */
#include "field/scene/whereabouts.h"

#include "boot/avatar/avatar_setup_block_manager.h"
#include "core/game_time.h"
#include "masterdata/lookup.h"
#include "modes/dungeons/dungeon_result_manager.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/field.h"

namespace yondel {

namespace {

using State = Whereabouts::InternalStateType;

constexpr bool IsOneOf(State state, std::initializer_list<State> states)
{
    return std::ranges::find(states, state) != states.end();
}

} // namespace

// From AreaScene through BattleInitialize to BattleScene, the first step backs up AreaScene and
// the second changes nothing, because BattleInitialize isn't an arrival. The backup therefore
// still names the area during the battle.
void Whereabouts::SetInternalState(InternalStateType state)
{
    // Only remembers states in which the player has arrived somewhere.
    if (IsOneOf(internalState, {State::AreaScene, State::BattleScene, State::ColosseumScene}))
        BackUpInternalState = internalState;
    internalState = state;
}

// True from the start of an entry or a change of block, not only after arrival.
bool Whereabouts::IsAreaScene(InternalStateType state)
{
    return IsOneOf(state, {State::AreaInitalize, State::AreaBlockMove, State::AreaScene});
}
bool Whereabouts::IsBattleScene(InternalStateType state)
{
    return IsOneOf(state, {State::BattleInitialize, State::BattleScene});
}
bool Whereabouts::IsColosseumScene() const
{
    return IsOneOf(internalState, {State::ColosseumInitialize, State::ColosseumScene});
}
bool Whereabouts::IsYondelBattleScene() const
{
    return IsOneOf(
        internalState, {State::YondelBattleStandBy, State::YondelBattleinitialize, State::YondelBattleScene});
}
// Needs no Initialize states, because SetInternalState doesn't back those up.
bool Whereabouts::IsBackupInternalStateBattle() const
{
    return IsOneOf(BackUpInternalState, {State::BattleScene, State::ColosseumScene});
}
// Doesn't depend on the state: the avatar scene lasts as long as its manager exists.
bool Whereabouts::IsAvatarScene() { return static_cast<bool>(AvatarSetupBlockManager::GetInstance()); }
bool Whereabouts::IsInEliteDungeon() const
{
    constexpr auto elite = 1;
    return IsAreaScene() && OrEmpty(GetCurrentAreaData()).dungeonType == elite;
}

Row<WorldAreaData> Whereabouts::GetCurrentAreaData() { return UserInfoModel::Get().MasterAreaData(); }
// Area code and block number must both match.
Row<BlockData> Whereabouts::GetCurrentBlockData()
{
    const UserInfoModel& player = UserInfoModel::Get();
    return First(Master().BlockTable, Is(&BlockData::areaCode, player.MasterAreaCode),
        Is(&BlockData::blockId, player.MasterAreaBlock));
}
Row<MapRegionData> Whereabouts::GetCurrentRegionData()
{
    return Find(Master().MapRegionTable, OrEmpty(GetCurrentAreaData()).mapRegionCode);
}

void Whereabouts::OnNotifyAreaLimitTime(std::uint64_t limit_time)
{
    const std::uint64_t now = GameTime::Now().time;
    LimitTime = limit_time;
    HasLimitTime = true;
    UpdateLimitTime(limit_time, now);
    // Rounds milliseconds to the nearest second: 1499 left gives 1, 1500 gives 2. The comparison
    // comes first because the difference is unsigned, and a limit already past would become a huge
    // number.
    if (const auto& dungeons = DungeonResultManager::GetInstance())
        dungeons->SetLastTime(limit_time > now ? (limit_time - now + 500) / 1000 : 0, limit_time);
}

// The limit itself still counts as in time, and without a NetworkManager no limit is ever over.
bool Whereabouts::IsOverLimitTime() const { return NetworkManager::GetInstance() && LimitTime < GameTime::Now().time; }

void Whereabouts::ResponseLeaveAreaLimitedTime() { Sender().Send(C2A_response_leave_area_limited_time{}); }

} // namespace yondel
