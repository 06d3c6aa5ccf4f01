#pragma once
#include "core/shared.h"

#include "engine/math.h"
#include "engine/tracked.h"

// Interfaces of the widgets that the player can touch in a battle. A widget implements one beside its component base.
// The battle looks for it on the touched object and its parents, if that object has the tag named here.

namespace yondel {

class BattleObjectData;
class BattleSkillParam;

/// A skill's button. Its object has the tag "BattleCharacterSkillButton".
class BattleSkillButton {
public:
    virtual Shared<BattleSkillParam> GetSkill() const = 0;

protected:
    ~BattleSkillButton() = default;
};

/// A hero's button, with which the player sends the hero somewhere. Its object has the tag
/// "BattleCharacterTargetButton".
class BattleTargetButton {
public:
    enum class TargetState { None, Select, Targeting, Death };
    virtual TargetState GetState() const = 0;
    virtual BattleObjectData* GetOwner() const = 0;
    /// The button's position in pixels from the lower left corner of the screen.
    virtual engine::Vec2 ScreenPosition() const = 0;
    virtual void Select() = 0;
    virtual void Targeted() = 0;
    virtual void Cancel() = 0;

protected:
    ~BattleTargetButton() = default;
};

/// A widget that represents a fighter. Its object has the tag "BattleCharacterIndicator".
class BattleTargetMark {
public:
    virtual BattleObjectData* GetTarget() const = 0;

protected:
    ~BattleTargetMark() = default;
};

} // namespace yondel
