#pragma once
#include "characters/models/rig/character_attention_controller.h"
#include "field/objects/states/object_state_controller.h"

namespace yondel {

/// In a battle a hero may be dead from the start. A fighter who vanishes on dying is removed once the server has
/// confirmed the death.
class BattleObjectStateController final : public ObjectStateController {
public:
    void OnFinishOfDeadState() override;

private:
    void PostStart() override;
};

/// Turns a fighter's head to other fighters of the battle.
class BattleCharacterAttentionController final : public CharacterAttentionController {
private:
    void OnCreate() override;
    void ListUpdate() override;
};

} // namespace yondel
