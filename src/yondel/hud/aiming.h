#pragma once
#include "ui/forward.h"

#include "engine/object_template.h"

namespace yondel {

class UIYondelBattleFieldMenuObjArrow;
class YondelBattleBattleData;
class YondelBattleFieldCharacterBase;
class YondelBattleFieldMenu;

/// The part of the HUD with the auto-aim and the warning arrows. The auto-aim follows one enemy. While that enemy is
/// near the middle of the screen and in range, every shot goes to them.
class YondelBattleAiming {
public:
    explicit YondelBattleAiming(YondelBattleFieldMenu& hud);

    /// Switches the auto-aim off and removes all warning arrows.
    void Begin();
    void Update();
    void End() { SetTarget(nullptr); }
    /// Drops the target. If the auto-aim is on, it searches for another one.
    void Release();
    /// Goes on to the next enemy.
    void LeaveTarget();
    void OnClickAutoAimOnOff();
    void OnClickAutoAimNextTarget();
    void OnSelfAutoAimHUDEditStart();
    void OnSelfAutoAimHUDEditEnd();

    /// The enemy to whom every shot goes, or none.
    YondelBattleBattleData* LockedTarget() const;
    /// The direction in which a ballistic shot reaches the locked target.
    Vec3 TargetDirection() const { return targetDirection; }
    /// An unused warning arrow, or a new one.
    UIYondelBattleFieldMenuObjArrow& GetWarningArrow();

private:
    using Fighter = YondelBattleFieldCharacterBase;
    enum class AutoAimState { AutoAimOff, Untargeting, Targeting };
    struct SightPlace {
        bool isInCircle = false, isBehind = false;
        Vec3 position{0};
    };
    void FollowTarget(Vec3 place);
    void SetAimState(AutoAimState state);
    void SetTarget(Fighter* fighter);
    void SetNextAimTarget();
    Fighter* GetNextTargetCharacter();
    bool IsInRange(Vec3 place);
    Vec2 SightInViewport() const;
    SightPlace PlaceInSight(Vec3 place) const;

    YondelBattleFieldMenu& hud;
    Field<Ref<SceneObject>> autoAimOnObj{"autoAimOnObj"}, nextTargetButtonObj{"nextTargetButtonObj"};
    Field<Ref<UISprite>> targetSymbloSprite{"targetSymbloSprite"};
    Field<float> circleWidht{"circleWidht", 0.4f},
        // horizontal radius as a fraction of the screen, and the factor for the vertical one
        circleHeightRate{"circleHeightRate", 0.5f};
    Field<Ref<UIYondelBattleFieldMenuObjArrow>> autoAimTargetArrow{"autoAimTargetArrow"};
    Field<Template<UIYondelBattleFieldMenuObjArrow>> objWarningArrowTemplate{"objWarningArrowTemplate"};
    Field<Ref<SceneObject>> objWarningArrowRoot{"objWarningArrowRoot"};

    std::vector<Ref<UIYondelBattleFieldMenuObjArrow>> objWarningArrowList;
    AutoAimState autoAimState = AutoAimState::AutoAimOff;
    Ref<Fighter> aimTarget;
    float targetSearchAngleTimeLeft = 0.5f;
    bool IsTargetLocking = false;
    Vec3 targetDirection{0};
};

} // namespace yondel
