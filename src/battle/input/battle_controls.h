#pragma once
#include "core/shared.h"

#include "engine/math.h"
#include "engine/tracked.h"

// What the player's finger can land on in a battle's screen. Each stands beside the component base of its widget, and
// is looked for on the touched object and above it, when that object has the tag that is named here.

namespace yondel {

class BattleObjectData;
class BattleSkillParam;

/// "BattleCharacterSkillButton"
class BattleSkillButton {
public:
    virtual Shared<BattleSkillParam> GetSkill() const = 0;

protected:
    ~BattleSkillButton() = default;
};

/// "BattleCharacterTargetButton": a hero's, by which he is sent somewhere.
class BattleTargetButton {
public:
    enum class TargetState { None, Select, Targeting, Death };
    virtual TargetState GetState() const = 0;
    virtual BattleObjectData* GetOwner() const = 0;
    /// In pixels from the lower left.
    virtual engine::Vec2 ScreenPosition() const = 0;
    virtual void Select() = 0;
    virtual void Targeted() = 0;
    virtual void Cancel() = 0;

protected:
    ~BattleTargetButton() = default;
};

/// "BattleCharacterIndicator": stands for a fighter.
class BattleTargetMark {
public:
    virtual BattleObjectData* GetTarget() const = 0;

protected:
    ~BattleTargetMark() = default;
};

} // namespace yondel
