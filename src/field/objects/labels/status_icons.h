#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// 1 to 3 for the states of a player who calls for help in his battle, else 0.
int SosLevelOf(std::uint32_t blockObjectState);

/// What another player's autopilot does.
class UIFieldAutopilotStatusIcon final : public YondelBehaviour {
public:
    /// One of enum_autopilot_mode; another number changes nothing.
    void Show(std::uint32_t mode);

private:
    Field<Ref<SceneObject>> battleIcon{"battleIcon"}, materialIcon{"materialIcon"};
};

/// The balloon of a player who calls for help.
class UIFieldSosStatusIcon final : public YondelBehaviour {
public:
    enum class Direction { Left, Top, Right, Bottom };
    void SetSOSLevel(int level);
    /// Where its tail points.
    void SetDirection(Direction dir);

private:
    Field<Ref<UILabel>> sosLabel{"sosLabel"};
    Field<Ref<SceneObject>> balloonPivot{"balloonPivot"}, balloonObj{"balloonObj"};
};

/// Somebody fights, or calls for help. Angles are degrees.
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
