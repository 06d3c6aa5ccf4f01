#pragma once
#include "core/common.h"
#include "protocol/structs_forward.h"
#include "protocol/yondel_battle_forward.h"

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

/// An order from the server to an AI, for example "[ordertype]:4,[pos]:10.5:0:-3,[distance]:20".
struct YondelBattleFieldAIOrderInfo {
    YondelBattleFieldAIOrderInfo() = default;
    /// Values that can't be parsed keep their defaults.
    explicit YondelBattleFieldAIOrderInfo(std::string_view sv_order);
    static YondelBattleFieldAIOrderInfo CreateDefualtFreeOrder();

    YondelBattleAIOrderType OrderType{};
    Vec3 TargetPosition{0};
    std::uint32_t TargetObjectId = 0;
    float Distance = 0;
};

/// The fighters controlled by AIs: which client runs each of them, and the server's commands to them. A part of
/// YondelBattleManager.
class YondelBattleAICommands {
public:
    using Character = YondelBattleFieldCharacterBase;
    explicit YondelBattleAICommands(YondelBattleManager& battle) : battle(battle) {}

    std::vector<std::shared_ptr<Character>> FieldAIYondelCharactersPool; // kept for reuse

    /// True for monsters, false for AI yondels.
    bool IsAICharacter(std::uint32_t objectId) const;
    void MoveAIToPool(std::uint32_t objectId);
    /// Takes a fighter with this code out of the pool; null if there is none.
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
    /// None for a dead fighter.
    Character* GetFieldAICharacter(std::uint32_t objectId) const;
    void UpdateSingleAICommand(const yondelbattle_command_use_skill_struct& command, std::uint32_t useCount) const;

    YondelBattleManager& battle;
    float next_update_ai_target_time_left = 1.5f;
};

} // namespace yondel
