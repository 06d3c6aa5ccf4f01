#pragma once
#include "core/yondel_behaviour.h"

#include <functional>

namespace yondel {

class YondelObjectData;

/// The balloon over a character who can fish where they stand.
class UIFishBalloon : public YondelBehaviour {
public:
    static constexpr int order = 100; // updated after the camera has moved
    YondelObjectData* Target() const;
    void SetTarget(YondelObjectData* newTarget);
    /// Moves the balloon over its target.
    void UpdateCharacter();
    /// Called when the target is gone and the balloon destroys itself.
    std::function<void()> onDormancy;
    void OnClick();

private:
    static constexpr Vec2 uiOffset{-25, 64};
    static constexpr float clampOffsetY = 80;
    void OnLateUpdate() override { UpdateCharacter(); }

    Field<Ref<SceneObject>> balloonRoot{"balloonRoot"};
    Field<float> depth{"m_depth"};
    Handlers<&UIFishBalloon::OnClick> handlers;
    Ref<YondelObjectData> target;
    bool isAttached = false;
};

} // namespace yondel
