#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// Points from the middle of the screen at a shot that is about to hit the player's yondel, or at the target of the
/// auto-aim. Bullets get an arrow from the HUD, update its target, and return it by clearing IsActive.
class UIYondelBattleFieldMenuObjArrow final : public YondelBehaviour {
public:
    UIYondelBattleFieldMenuObjArrow(); // defined where the classes of its widgets are complete
    bool IsActive = true;
    Vec3 TargetObjWorldPos{0};

    void SetupAsWarning() { Appear(warningSetting); }
    void SetupAsDanger() { Appear(dangerSetting); }
    void ShowAprite(bool show);
    void OnUpdate() override;

private:
    struct ArrowSetting : Record {
        Field<Color> col{"col"};
        Field<Vec2> widgetSize{"widgetSize", Vec2(60)};
    };
    void Appear(const ArrowSetting& look);

    Field<ArrowSetting> warningSetting{"warningSetting"}, dangerSetting{"dangerSetting"};
    Field<Ref<Transform>> centerRoot{"centerRoot"};
    Field<Ref<UISprite>> arrowSprite{"arrowSprite"};
    Field<float> initializeSize{"initializeSize", 3}; // additional scale at the start of the animation
    float apperanceTimeLeft = 0;
};

} // namespace yondel
