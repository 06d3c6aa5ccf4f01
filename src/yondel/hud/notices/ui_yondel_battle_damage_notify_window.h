#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Lights up on the side from which the player's yondel is hit.
class UIYondelBattleDamageDirectionNotify final : public YondelBehaviour {
public:
    UIYondelBattleDamageDirectionNotify(); // where the classes of its widgets are known
    /// As a share of all HP.
    void AddPower(float damageRate);
    void OnEnable() override;
    void OnUpdate() override;

private:
    Field<Ref<UISprite>> targetSprite{"targetSprite"};
    Field<float> maxAlpha{"maxAlpha", 150}; // of 255
    float currentAlpha = 0, delayLeft = 0;
};

/// What hurts the player's yondel: hits, by their direction, and the zone that it is in.
class UIYondelBattleDamageNotifyWindow final : public WindowBase {
public:
    UIYondelBattleDamageNotifyWindow(); // where the classes of its widgets are known
    void OnGoIntoDangerZone(bool isInside);
    /// With the seconds until it comes back.
    void OnSelfCharaDead(std::uint64_t) { OnGoIntoDangerZone(false); }
    void OnSelfDamageRecive(Vec3 source, std::uint32_t damage);

private:
    void OnAppear() override;

    Field<Ref<UILabel>> dangerZoneLabel{"dangerZoneLabel"};
    Field<Ref<SceneObject>> dangerZoneSprite{"dangerZoneSprite"};
    Field<Ref<UIYondelBattleDamageDirectionNotify>> directionNotifyForward{"directionNotifyForward"},
        directionNotifyBehind{"directionNotifyBehind"}, directionNotifyLeft{"directionNotifyLeft"},
        directionNotifyRight{"directionNotifyRight"};
};

} // namespace yondel
