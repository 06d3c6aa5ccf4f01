#pragma once
#include "field/objects/labels/head_up_label.h"

namespace yondel {

/// An arrow toward somebody who is off the screen.
class UIFieldOffscreenIndicator final : public YondelBehaviour {
public:
    /// Where the line from the screen's middle to a place of the viewport leaves the screen.
    static Vec2 OnBorder(Vec2 viewportPos);
    void UpdateAngles(Vec3 viewportPos);
    void SetBattleIconSOS(bool isSOS);

private:
    Field<Ref<SceneObject>> playerCollect{"playerCollect"};
    Field<Ref<UISprite>> playerBattleSprite{"playerBattleSprite"};
};

/// Clings to the screen's edge while another player is near, but not in view.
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
