#pragma once
#include "net/hearing.h"
#include "protocol/battle_forward.h"
#include "protocol/field_forward.h"
#include "protocol/structs_forward.h"

#include "engine/routine.h"

namespace yondel {

class BattleManager;
class BattleObjectData;
class RemoteObjectController;

/// Receives the server's messages about a running battle and passes them to the fighters they concern. Messages about
/// an unknown fighter are dropped, except moves and deaths, which are kept until the fighter exists.
class BattleNotices final : public Listening {
public:
    explicit BattleNotices(BattleManager& battle) : battle(battle) {}
    static void PlaySkillUse(BattleManager& battle, const battle_skill_struct& use);

private:
    void Listen() override;
    void ListenToMovesAndSkills();
    void ListenToConditions();
    void ListenToTheCourse();
    /// Calls the handler for each record of the message's list.
    template <class Message, class Record, class Handler>
    void HearEach(std::vector<Record> Message::* list, Handler handler);
    RemoteObjectController* RemoteOf(std::uint32_t objectId) const;
    /// Runs `show` as soon as the battle's screen exists, or when loading has finished without one.
    void OnScreen(std::function<void()> show);

    void OnRecvMove(const battle_move_struct& move, bool isOfSkill);
    void OnRecvDamage(const battle_damage_struct& hit);
    void TalkAbout(const battle_damage_struct& hit, BattleObjectData& victim) const;
    void OnRecvConditionDamage(const battle_condition_damage_struct& damage);
    void OnRecvPlayDrama(const A2C_play_drama& message);
    void UpdateBattleWaveInfomation(const std::string& text);
    void UpdateWave(std::uint32_t now, std::uint32_t max);

    void OnRecvJoinPlayer(const A2C_battle_join_player& message);
    void OnRecvLeavePlayer(const A2C_battle_leave_player& message);
    void OnRecvBattlePlayerRecover(const A2C_battle_player_recover& message);
    void OnRecvBattlePlayerReturn(const A2C_battle_player_return& message);
    void OnRecvUpdateSequenceIndex(const A2C_battle_update_sequence_index& message);
    void OnRecvVisitorEntryBattle(const A2C_response_join_battle& message);
    void OnRecvPlayerOrder(const battle_player_order& order);

    BattleManager& battle;
};

} // namespace yondel
