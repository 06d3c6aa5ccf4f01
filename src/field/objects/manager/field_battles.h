#pragma once
#include "field/effects/effect_handle.h"
#include "field/objects/field_manager.h"

namespace yondel {

/// Marks the battles of other players in the field, and asks the player whether to take part in one.
class FieldBattles {
public:
    explicit FieldBattles(FieldManager& field) : field(field) {}
    /// Also called when the players in a running battle change.
    void StartBattle(const FieldManager::BattleInfo& battle);
    void EndBattle(const FieldManager::BattleInfo& battle);
    void DeleteAllEffects() { effects.clear(); }
    void ConfirmTeamNo();
    void ConfirmVisitBattle(const battle_join_info_struct& info);

private:
    void CreateEffects(const FieldManager::BattleInfo& battle);
    void SwitchBattleMotion(const FieldManager::BattleInfo& battle, bool start);

    FieldManager& field;
    std::map<std::uint32_t, std::vector<EffectHandle>> effects; // by monster id
};

} // namespace yondel
