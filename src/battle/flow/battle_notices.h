#pragma once
#include "net/hearing.h"
#include "protocol/forward.h"

#include "engine/routine.h"

namespace yondel {

class BattleManager;
class BattleObjectData;
class RemoteObjectController;

/// Hears what the server says of a running battle, and hands it to those whom it is about. A record about somebody who
/// isn't there is dropped, but for moves and deaths, which wait for him.
class BattleNotices final : public Listening {
public:
    explicit BattleNotices(BattleManager& battle) : battle(battle) {}
    static void PlaySkillUse(BattleManager& battle, const battle_skill_struct& use);

private:
    void Listen() override;
    void ListenToMovesAndSkills();
    void ListenToConditions();
    void ListenToTheCourse();
    /// The handler gets each record of the message's list.
    template <class Message, class Record, class Handler>
    void HearEach(std::vector<Record> Message::* list, Handler handler);
    RemoteObjectController* RemoteOf(std::uint32_t objectId) const;
    /// As soon as the battle's screen is there.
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
