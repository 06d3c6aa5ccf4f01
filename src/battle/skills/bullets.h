#pragma once
#include "core/common.h"
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"

#include <memory>

namespace yondel {

class YondelObjectData;

/// The effect of one step of a skill: it flies to the target or back, or plays at a point. It causes no hits; the
/// server reports those separately.
class BulletBase {
public:
    struct Shot {
        Ref<YondelObjectData> owner;
        Row<SkillData> skill;
        Row<SkillActionData> action;
        Ref<YondelObjectData> target;
        std::optional<Vec3> targetPosition;
    };
    /// Creates the kind of bullet that the action names. None when it names no kind, or when the bullet starts at a
    /// target that is missing.
    static std::unique_ptr<BulletBase> Make(const Shot& shot);

    explicit BulletBase(const Shot& shot) : shot(shot) {}
    virtual ~BulletBase() = default;

    void OnUpdate(float seconds);
    bool IsActive() const { return isActive; }
    void RquestDelete() { isActive = false; }
    Vec3 Position() const { return position; }
    const SkillActionData& Action() const { return *shot.action; }

protected:
    /// False when the bullet is finished.
    virtual bool Step(float seconds) = 0;
    void CreateBulletEffect(bool isLoop);
    /// `from` plus the action's offset, which is rotated and scaled like the owner.
    Vec3 LaunchPoint(Vec3 from) const;
    bool IsUntargeted() const;

    const Shot shot;
    Vec3 position{0};
    Quat rotation = noTurn;
    EffectHandle effect;

private:
    float Scale() const;
    void MoveBullet();

    bool isActive = true;
};

/// A point on the arc from `start` to `end` that rises `height` above the straight line; `t` goes from 0 to 1.
Vec3 SampleParabola(Vec3 start, Vec3 end, float height, float t);

} // namespace yondel
