#pragma once
#include "battle/battle_object_data.h"
#include "battle/hud/gauges/ui_battle_character_hp.h"
#include "battle/input/battle_controls.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/world/renderer.h"

namespace yondel {

/// An arrow at the screen's edge, with a sign of whom it points at.
class UIBattleOffscreenIndicator final : public Component {
public:
    enum class CharacterType { Player, Yondel, Mob, Boss, NPC, Leader };
    void SetCharacterType(CharacterType type);
    void SetCharacterIcon(const std::optional<IconData>& iconData);
    void UpdateAngles(Vec2 viewportPos);

private:
    Field<Ref<SceneObject>> playerCollect{"playerCollect"}, yondelCollect{"yondelCollect"}, mobCollect{"mobCollect"},
        bossCollect{"bossCollect"}, leaderCollect{"leaderCollect"};
    Field<Ref<SceneObject>> arrow{"arrow"}; // turns, while the signs stay upright
    Field<Ref<UIIcon>> playerCharacterIcon{"playerCharacterIcon"};
};

/// Points at a fighter who is out of sight. It is free for another one while its object is inactive.
class UIBattleCharacterIndicator : public YondelBehaviour, public BattleTargetMark {
public:
    BattleObjectData* GetTarget() const override { return target.Get(); }
    void SetTarget(BattleObjectData* newTarget);
    bool InsideCamera() const { return insideCamera; }

protected:
    void OnUpdate() override;

private:
    Field<Ref<UIBattleOffscreenIndicator>> offscreenIndicator{"offscreenIndicator"};
    Field<float> margin{"margin", 64}; // from the edge to its middle
    Ref<BattleObjectData> target;
    bool insideCamera = true;
};

/// Carries the gauge of a yondel that is out of sight and in danger.
class UIBattleYondelCharacterIndicator final : public UIBattleCharacterIndicator {
public:
    Ref<UIBattleYondelCharacterHP> hpGauge;

private:
    static constexpr Vec3 defaultGaugePos{150, 0, 0};
    static constexpr float HP_GAUGE_OFFSET = 0.4f; // of half the screen's height: room for the gauge at the right edge
    void OnUpdate() override;
};

/// In the field: how much is left of an instance dungeon's boss.
class UIInstanceDungeonBossHp final : public UIView {
    void OnAppear() override;
    void UpdateDisplay();

    Field<Ref<SceneObject>> collect{"collect"};
    Field<Ref<UIProgressBar>> hpGauge{"hpGauge"};
    Field<Ref<UIIcon>> faceIcon{"faceIcon"};
};

/// A red line from its object to another one.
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
