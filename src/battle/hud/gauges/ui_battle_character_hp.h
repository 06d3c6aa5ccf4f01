#pragma once
#include "battle/battle_object_data.h"
#include "battle/conditions/barrier_controller.h"
#include "battle/hud/gauges/condition_icons.h"
#include "battle/input/battle_controls.h"
#include "ui/forward.h"
#include "ui/widget/gauge.h"

namespace yondel {

/// The damage that a fighter's barrier can still absorb. With several barriers, shows the one that changed last.
class UIBattleCharacterBarrierGauge final : public GaugeBase {
public:
    /// Returns whether the fighter has any barriers.
    bool SetTarget(BattleObjectData* target);

private:
    void OnUpdateBarrier(const BarrierController::BarrierInfo& info);

    struct Binding : Tracked {};
    std::optional<Binding> binding;
};

/// The HP gauge above a fighter, with name and conditions. Ordinary fighters show it only after they have been hurt.
/// While its object is inactive, the cache can reuse it for another fighter.
class UIBattleCharacterHP : public GaugeBase {
public:
    enum class GaugeType {
        GaugePlayer,
        GaugeFriend,
        GaugeEnemy,
        GaugeGaurd,
        GaugeColosseumEnemy,
        GaugeRaidCore,
        GaugeRaidParts,
        GaugeBossHeader
    };
    static constexpr int order = 100; // updated after the camera has moved
    static constexpr std::uint32_t NORMAL_ATTRIBUTE = 0, BOSS_ATTRIBUTE = 1, LEADER_ATTRIBUTE = 3;
    static constexpr int warningPoint = 40; // percent

    BattleObjectData* Target() const { return target.Get(); }
    void SetTarget(BattleObjectData* newTarget);
    void ShowAll(bool isDisp);
    void Dormancy();
    void OnUpdate() override;
    void OnLateUpdate() override;

protected:
    virtual GaugeType TypeFor(const BattleObjectData& fighter) const;
    /// Called after the gauge has been set up for its target.
    virtual void OnAttached() { InitializeBarrier(); }
    /// Called in every frame, when fighter and camera have moved.
    virtual void Follow();
    void ShowCondition(bool isShow);

    Field<Ref<UISprite>> flyIconSprite{"flyIconSprite"};

private:
    void SetGaugeType();
    void SetName();
    /// When the battle starts, the mark of a tired hero fades out and in again.
    Routine FadeStaminaMark();
    void InitializeBarrier();
    void ShowGauge(bool isShow);
    void ShowIconSprite(bool isShow);
    /// Can also be called while the gauge is hidden.
    void ShowFlying(bool isShow);
    void UpdateMonitorHP();
    void UpdateConditionIcons();

    Field<float> uiOffsetY{"m_uiOffsetY", 10}, vanishTimerMax{"vanishTimerMax", 3};
    Field<Color> monsterLabelColor{"m_MonsterLabelColor", Color{1, 0.87f, 0.8f, 1}},
        playerLabelColor{"m_playerLabelColor"};
    Field<Ref<UILabel>> nameLabel{"m_name"};
    Field<Ref<SceneObject>> GaugeRoot{"GaugeRoot"}, iconSprite{"iconSprite"}, iconSpriteLeader{"iconSpriteLeader"},
        iconSpriteStaminaEmpty{"iconSpriteStaminaEmpty"};
    Field<Ref<UIIcon>> faceIcon{"faceIcon"};
    Field<Ref<UIProgressBar>> warningBar{"m_warningBar"};
    Field<Ref<UIConditionIconList>> conditionIconList{"conditionIconList"};
    Field<Ref<UIBattleCharacterBarrierGauge>> barrierGauge{"barrierGauge"};

    struct Binding : Tracked {};
    std::optional<Binding> binding; // its destructor ends the callbacks
    Ref<BattleObjectData> target;
    GaugeType type = GaugeType::GaugeEnemy;
    std::uint32_t preHp = 0;
    float gaugeVanishTimer = 0;
};

class UIBattleBossCharacterHP final : public UIBattleCharacterHP {
    GaugeType TypeFor(const BattleObjectData&) const override { return GaugeType::GaugeEnemy; }
    void OnAttached() override { ShowCondition(false); }
};

/// The HP gauge of a boss at the top of the screen.
class UIBattleBossHeaderCharacterHP final : public UIBattleCharacterHP {
    GaugeType TypeFor(const BattleObjectData&) const override { return GaugeType::GaugeBossHeader; }
    void Follow() override {}
};

class UIBattleYondelCharacterHP final : public UIBattleCharacterHP {
public:
    /// False while the yondel's indicator carries the gauge.
    bool IsUpdatePosition = true;

private:
    void OnAttached() override;
    void Follow() override;

    Field<Ref<UILabel>> HPNumLabel{"HPNumLabel"};
};

class UIBattleRaidCoreHP : public UIBattleCharacterHP {
    GaugeType TypeFor(const BattleObjectData&) const override { return GaugeType::GaugeRaidCore; }
    void OnAttached() override;
};

/// The HP gauge of a part of a raid boss. It fades, and can't be tapped, when the part is far from the camera.
class UIBattleRaidPartsHP final : public UIBattleRaidCoreHP, public BattleTargetMark {
    static constexpr float enableLenght = 200, disableLenght = 300; // squares of the distance
    BattleObjectData* GetTarget() const override { return Target(); }
    GaugeType TypeFor(const BattleObjectData&) const override { return GaugeType::GaugeRaidParts; }
    void OnCreate() override;
    void Follow() override;

    Field<Ref<SceneObject>> objTargetBtn{"objTargetBtn"};
    Field<float> disableAlpha{"disableAlpha", 0.5f};
};

} // namespace yondel
