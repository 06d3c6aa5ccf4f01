#pragma once
#include "core/common.h"
#include "protocol/forward.h"

#include "engine/math.h"

namespace yondel {

class YondelBattleFieldCharacterBase;
class YondelBattleManager;

enum class YondelBattleAIOrderType {
    None,
    Free,
    MoveOnce,
    AttackToPoint,
    PatrolPoint,
    KeepPosition,
    ChargeFront,
    KeepConquestArea
};

/// What the server tells an AI to do: "[ordertype]:4,[pos]:10.5:0:-3,[distance]:20".
struct YondelBattleFieldAIOrderInfo {
    YondelBattleFieldAIOrderInfo() = default;
    /// What can't be read stays as it is.
    explicit YondelBattleFieldAIOrderInfo(std::string_view sv_order);
    static YondelBattleFieldAIOrderInfo CreateDefualtFreeOrder();

    YondelBattleAIOrderType OrderType{};
    Vec3 TargetPosition{0};
    std::uint32_t TargetObjectId = 0;
    float Distance = 0;
};

/// The fighters that AIs drive: who runs them, and what the server has them do. A part of the YondelBattleManager.
class YondelBattleAICommands {
public:
    using Character = YondelBattleFieldCharacterBase;
    explicit YondelBattleAICommands(YondelBattleManager& battle) : battle(battle) {}

    std::vector<std::shared_ptr<Character>> FieldAIYondelCharactersPool; // parked for reuse

    /// A monster of the battle, no yondel.
    bool IsAICharacter(std::uint32_t objectId) const;
    void MoveAIToPool(std::uint32_t objectId);
    /// Out of the pool; none when it has none of this code.
    std::shared_ptr<Character> PickOneCharacter(std::uint32_t aiCharacterCode);
    void StopAI();

protected:
    ~YondelBattleAICommands() = default;
    void OnUpdateAI(const T2C_yondelbattle_update_ai& message);
    void OnSkillUse(const T2C_yondelbattle_aicommand_skill_use& message);
    void OnSkillUseCount(const T2C_yondelbattle_aicommand_skill_use_count& message);
    void OnLuaOrder(const T2C_yondelbattle_lua_order& message);
    void OnUpdateAITargetHate();

private:
    /// None when it is dead.
    Character* GetFieldAICharacter(std::uint32_t objectId) const;
    void UpdateSingleAICommand(const yondelbattle_command_use_skill_struct& command, std::uint32_t useCount) const;

    YondelBattleManager& battle;
    float next_update_ai_target_time_left = 1.5f;
};

} // namespace yondel
