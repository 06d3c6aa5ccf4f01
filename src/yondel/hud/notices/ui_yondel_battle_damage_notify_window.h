#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Lights up on the side from which the player's yondel has been hit.
class UIYondelBattleDamageDirectionNotify final : public YondelBehaviour {
public:
    UIYondelBattleDamageDirectionNotify(); // defined where the classes of its widgets are complete
    /// `damageRate` is the damage as a share of the maximum HP.
    void AddPower(float damageRate);
    void OnEnable() override;
    void OnUpdate() override;

private:
    Field<Ref<UISprite>> targetSprite{"targetSprite"};
    Field<float> maxAlpha{"maxAlpha", 150}; // on a scale of 255
    float currentAlpha = 0, delayLeft = 0;
};

/// Shows damage to the player's yondel: the direction of hits, and a danger zone.
class UIYondelBattleDamageNotifyWindow final : public WindowBase {
public:
    UIYondelBattleDamageNotifyWindow(); // defined where the classes of its widgets are complete
    void OnGoIntoDangerZone(bool isInside);
    /// The parameter is the number of seconds until the respawn.
    void OnSelfCharaDead(std::uint64_t) { OnGoIntoDangerZone(false); }
    void OnSelfDamageRecive(std::optional<Vec3> source, std::uint32_t damage);

private:
    void OnAppear() override;

    Field<Ref<UILabel>> dangerZoneLabel{"dangerZoneLabel"};
    Field<Ref<SceneObject>> dangerZoneSprite{"dangerZoneSprite"};
    Field<Ref<UIYondelBattleDamageDirectionNotify>> directionNotifyForward{"directionNotifyForward"},
        directionNotifyBehind{"directionNotifyBehind"}, directionNotifyLeft{"directionNotifyLeft"},
        directionNotifyRight{"directionNotifyRight"};
};

} // namespace yondel
