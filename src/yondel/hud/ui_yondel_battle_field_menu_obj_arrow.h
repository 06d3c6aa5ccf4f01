#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// Points from the middle of the screen at something that is about to hit the player's yondel. Whoever takes one from
/// the HUD writes where that is, and gives the arrow back by clearing IsActive.
class UIYondelBattleFieldMenuObjArrow final : public YondelBehaviour {
public:
    UIYondelBattleFieldMenuObjArrow(); // where the classes of its widgets are known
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
    Field<float> initializeSize{"initializeSize", 3}; // by how much it begins larger
    float apperanceTimeLeft = 0;
};

} // namespace yondel
