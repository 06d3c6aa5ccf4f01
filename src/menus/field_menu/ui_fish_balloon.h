#pragma once
#include "core/yondel_behaviour.h"

#include <functional>

namespace yondel {

class YondelObjectData;

/// Over a character who stands where it can fish.
class UIFishBalloon : public YondelBehaviour {
public:
    YondelObjectData* Target() const;
    void SetTarget(YondelObjectData* newTarget);
    /// Places it over its target.
    void UpdateCharacter();
    /// It has lost its target, and destroys itself.
    std::function<void()> onDormancy;
    void OnClick();

private:
    static constexpr Vec2 uiOffset{-25, 64};
    static constexpr float clampOffsetY = 80;
    void OnUpdate() override { UpdateCharacter(); }

    Field<Ref<SceneObject>> balloonRoot{"balloonRoot"};
    Field<float> depth{"m_depth"};
    Handlers<&UIFishBalloon::OnClick> handlers;
    Ref<YondelObjectData> target;
    bool isAttached = false;
};

} // namespace yondel
