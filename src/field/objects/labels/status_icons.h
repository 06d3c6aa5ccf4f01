#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// The urgency from 1 to 3 of a player's call for help in a battle; 0 for other states.
int SosLevelOf(std::uint32_t blockObjectState);

/// Shows the mode of another player's autopilot.
class UIFieldAutopilotStatusIcon final : public YondelBehaviour {
public:
    /// `mode` is one of enum_autopilot_mode; other numbers are ignored.
    void Show(std::uint32_t mode);

private:
    Field<Ref<SceneObject>> battleIcon{"battleIcon"}, materialIcon{"materialIcon"};
};

/// The balloon over a player who calls for help.
class UIFieldSosStatusIcon final : public YondelBehaviour {
public:
    enum class Direction { Left, Top, Right, Bottom };
    void SetSOSLevel(int level);
    /// Sets the side of the balloon's pointer.
    void SetDirection(Direction dir);

private:
    Field<Ref<UILabel>> sosLabel{"sosLabel"};
    Field<Ref<SceneObject>> balloonPivot{"balloonPivot"}, balloonObj{"balloonObj"};
};

/// Shows that somebody is fighting, or calling for help. Angles are in degrees.
class UIFieldBattleStatusIcon final : public YondelBehaviour {
public:
    void SetBattleActive(float angle);
    void SetSOSActive(int level, UIFieldSosStatusIcon::Direction dir, float angle);
    void SetEnd() { Show(false, false); }

private:
    void Show(bool battle, bool sos);
    Field<Ref<SceneObject>> battleIcon{"battleIcon"};
    Field<Ref<UIFieldSosStatusIcon>> sosIcon{"sosIcon"};
};

} // namespace yondel
