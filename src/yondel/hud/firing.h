#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/camera.h"

namespace yondel {

class UIObjectShakeController;
class UIYondelBattleHUDSkillButton;
class YondelBattleBattleData;
class YondelBattleFieldMenu;
enum class YondelBattleCameraMode;

/// The part of the HUD that fires the player's weapons and computes where each kind of shot goes.
class YondelBattleFiring {
public:
    explicit YondelBattleFiring(YondelBattleFieldMenu& hud);

    /// Sets up the weapon buttons as soon as the yondel's parts have been loaded.
    void Begin();
    void Update();
    void End();
    void FireSkill();
    void OnClickFireButton();
    /// Fills all magazines and ends all cooldowns.
    void ResetSkills();
    void ShowHitMarker();
    void OnChangeCameraMode(YondelBattleCameraMode mode);
    /// Stores in CurrentTargetPosCache where a straight shot of the selected weapon would hit, for the scope's camera.
    void SetSniperBulletTargetCache();
    Vec3 CurrentTargetPosCache{0};

    /// The button of the selected weapon, or none.
    const UIYondelBattleHUDSkillButton* Selected() const { return selectedSkillButton.Get(); }
    /// The muzzle of the selected weapon.
    Vec3 FirePosition() const;
    /// From the camera through the crosshair.
    Ray AimRay() const;
    /// The crosshair's position on the HUD.
    Vec2 SightPosition() const;

    std::array<Ref<UIYondelBattleHUDSkillButton>, 3> Weapons() const;
    Field<Ref<UIYondelBattleHUDSkillButton>> primarySkillButton{"primarySkillButton"};
    Field<Ref<SceneObject>> fireButtonRootObj{"fireButtonRootObj"};
    bool NoneFireButtonMode = false; // a setting: a tap on the selected weapon fires

private:
    struct ArcAim {
        Vec3 start, farPoint;
    };
    YondelBattleBattleData& Own() const;
    void TakeWeapons();
    void UpdateDropPoint();
    void OnClickSkill(UIYondelBattleHUDSkillButton& button);
    void OnClickActionButton(UIYondelBattleHUDSkillButton& button);
    void Shoot(UIYondelBattleHUDSkillButton& button, Vec3 start, Vec3 direction, Vec3 sentDirection, Vec3 goal,
        YondelBattleBattleData* target);
    void Recoil(const YondelBattleSkillData& skill);
    void FlashMuzzle(Vec3 muzzle, Vec3 direction);
    bool HasEnemyInSight() const;
    Ray RayThrough(Vec2 place) const;
    ArcAim GetArcAim() const;
    Vec3 ArcDirection(Vec3 muzzle) const;
    Vec3 AimedAt(const Ray& ray, float size, float missHeight) const;
    Vec3 GetStraightTargetPos(float size) const;
    Vec3 GetSniperBulletTargetPos(float size) const;
    Vec3 GetTopAttackBulletTargetPos(float size) const;
    Vec3 GetParabolaBulletTargetPos(float size) const;

    YondelBattleFieldMenu& hud;
    Field<Ref<UIYondelBattleHUDSkillButton>> secondarySkillButton{"secondarySkillButton"},
        tertiarySkillButton{"tertiarySkillButton"}, actionSkillButton{"actionSkillButton"};
    Field<Ref<SceneObject>> partActionModeBtnSprite{"partActionModeBtnSprite"};
    Field<Ref<UIObjectShakeController>> scopeShakeController{"scopeShakeController"},
        centerTargetSightShakeController{"centerTargetSightShakeController"};
    Field<Ref<UISprite>> centerTargetSightSprite{"centerTargetSightSprite"};
    Field<Ref<SceneObject>> centerTargetSightHitMarker{"centerTargetSightHitMarker"};
    // shots are aimed from the camera through this widget
    Field<Ref<UIWidget>> aimSightRootWidget{"aimSightRootWidget"};
    Field<float> camera_view_sight_cross_range{"camera_view_sight_cross_range", 18.5f};
    Field<Vec3> camera_fire_start_pos_offset{"camera_fire_start_pos_offset", Vec3(0, 1.4f, 1.5f)};
    Field<float> targetUpDiffCorrection{"targetUpDiffCorrection", 0.75f},
        dropPointLerpValue{"dropPointLerpValue", 0.9f};
    Field<float> hitMarkerShowDuration{"hitMarkerShowDuration", 0.5f}, centerShakeDuration{"centerShakeDuration", 0.2f},
        centerShakeMagnitue{"centerShakeMagnitue", 3}, scopeShakeDuration{"scopeShakeDuration", 1},
        scopeShakeMagnitude{"scopeShakeMagnitude", 2};

    Ref<UIYondelBattleHUDSkillButton> selectedSkillButton;
    bool awaitsWeapons = false;
    float centerScaleValue = 1;
    // Where a ballistic shot would land: the last computed position, and the position of the mark that follows it.
    Vec3 currentAimHitPositionTemp{0}, currentAimHitPosition{0};
    float nextAimSightUpdateTimeLeft = 0.2f;
    EffectHandle dropPointEffectController;
    float hitMarkerTimeLeft = 0;
};

} // namespace yondel
