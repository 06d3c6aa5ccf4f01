#pragma once
#include "field/objects/labels/head_up_label.h"

namespace yondel {

/// An arrow that points to an object outside of the screen.
class UIFieldOffscreenIndicator final : public YondelBehaviour {
public:
    /// The point on the screen's border on the line from the middle to this viewport position.
    static Vec2 OnBorder(Vec2 viewportPos);
    void UpdateAngles(Vec3 viewportPos);
    void SetBattleIconSOS(bool isSOS);

private:
    Field<Ref<SceneObject>> playerCollect{"playerCollect"};
    Field<Ref<UISprite>> playerBattleSprite{"playerBattleSprite"};
};

/// Shown at the screen's border while another player is near and in front of the camera, but outside of the picture.
class UIFieldCharacterIndicator final : public HeadUpElement {
public:
    bool InsideCamera = false;

private:
    void SetUp() override;
    void Follow(float distance, Vec3 viewport) override;
    Field<Ref<UIFieldOffscreenIndicator>> offscreenIndicator{"offscreenIndicator"};
    Field<float> battleVisibleDistance{"battleVisibleDistance", 30};
};

} // namespace yondel
