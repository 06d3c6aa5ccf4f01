#pragma once
#include "core/common.h"

#include <optional>

namespace engine {
class SceneObject;
}

namespace yondel {

class EffectSystem;

/// A piece of scenery that is only visible between two times of the game's day.
class TimedStartObjectInfo {
public:
    /// Times are in minutes since midnight. The initial state applies at once; later changes fade.
    TimedStartObjectInfo(int startTime, int endTime, SceneObject& targetObject, bool isEffect);
    /// Reads a time of day such as "22:30".
    static std::optional<int> ReadTime(std::string_view text);

    bool IsInTime() const;
    void OnUpdate(float seconds);

private:
    static constexpr float UpdateTime = 1;

    void SetActive(bool active);
    void SetEffectActive(bool active);

    float workElapsedTime = 0;
    int startTime, endTime;
    Ref<SceneObject> TargetObject;
    std::shared_ptr<EffectSystem> TargetEffect;
};

} // namespace yondel
