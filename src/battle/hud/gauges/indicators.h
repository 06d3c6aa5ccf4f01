#pragma once
#include "battle/battle_object_data.h"
#include "battle/hud/gauges/ui_battle_character_hp.h"
#include "battle/input/battle_controls.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/world/renderer.h"

namespace yondel {

/// An arrow at the edge of the screen, with an icon of the fighter it points at.
class UIBattleOffscreenIndicator final : public Component {
public:
    enum class CharacterType { Player, Yondel, Mob, Boss, NPC, Leader };
    void SetCharacterType(CharacterType type);
    void SetCharacterIcon(const std::optional<IconData>& iconData);
    void UpdateAngles(Vec2 viewportPos);

private:
    Field<Ref<SceneObject>> playerCollect{"playerCollect"}, yondelCollect{"yondelCollect"}, mobCollect{"mobCollect"},
        bossCollect{"bossCollect"}, leaderCollect{"leaderCollect"};
    Field<Ref<SceneObject>> arrow{"arrow"}; // only the arrow turns; the icons stay upright
    Field<Ref<UIIcon>> playerCharacterIcon{"playerCharacterIcon"};
};

/// Points at a fighter outside the screen. While its object is inactive, the cache can reuse it for another fighter.
class UIBattleCharacterIndicator : public YondelBehaviour, public BattleTargetMark {
public:
    static constexpr int order = 100; // updated after the camera has moved
    BattleObjectData* GetTarget() const override { return target.Get(); }
    void SetTarget(BattleObjectData* newTarget);
    bool InsideCamera() const { return insideCamera; }

protected:
    void OnLateUpdate() override;

private:
    Field<Ref<UIBattleOffscreenIndicator>> offscreenIndicator{"offscreenIndicator"};
    Field<float> margin{"margin", 64}; // distance from the screen's edge to the indicator's middle
    Ref<BattleObjectData> target;
    bool insideCamera = true;
};

/// Also carries the HP gauge of a yondel that is outside the screen and in danger.
class UIBattleYondelCharacterIndicator final : public UIBattleCharacterIndicator {
public:
    Ref<UIBattleYondelCharacterHP> hpGauge;

private:
    static constexpr Vec3 defaultGaugePos{150, 0, 0};
    // room for the gauge at the screen's right edge, as a share of half the screen's height
    static constexpr float HP_GAUGE_OFFSET = 0.4f;
    void OnLateUpdate() override;
};

/// Shows the remaining HP of an instance dungeon's boss in the field.
class UIInstanceDungeonBossHp final : public UIView {
    void OnAppear() override;
    void UpdateDisplay();

    Field<Ref<SceneObject>> collect{"collect"};
    Field<Ref<UIProgressBar>> hpGauge{"hpGauge"};
    Field<Ref<UIIcon>> faceIcon{"faceIcon"};
};

/// Draws a red line from its object to another one.
class TargetLineRenderer final : public Component {
public:
    static constexpr float LineWidth = 0.05f;
    Vec3 FromOffset{0, 1.5f, 0}, ToOffset{0, 1, 0};
    void SetTargetObject(SceneObject* target);

private:
    void OnCreate() override;
    void OnFixedUpdate() override;

    Ref<LineRenderer> lineRenderer;
    Ref<SceneObject> targetObject;
};

} // namespace yondel
