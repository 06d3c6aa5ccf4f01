#include "characters/models/actions/action_controller.h"
#include "field/objects/states/state_makers.h"
#include "field/objects/yondel_object_data.h"

#include "engine/transform.h"

namespace yondel {
namespace {

constexpr float shortestMove = 0.01f;
constexpr float landingAdvance = 0.8f; // seconds before the end of a movement at which its landing motion starts

/// The ids of an action for hits from the front and from behind.
struct Sided {
    std::uint32_t front, back;
    std::uint32_t operator[](DAMAGE_SIDE side) const { return side == DAMAGE_SIDE::BACK ? back : front; }
};
constexpr Sided knockStart{ACTION_ID::B_KNOCK_ST_F, ACTION_ID::B_KNOCK_ST_B},
    knockLoop{ACTION_ID::B_KNOCK_LP_F, ACTION_ID::B_KNOCK_LP_B},
    knockEnd{ACTION_ID::B_KNOCK_ED_F, ACTION_ID::B_KNOCK_ED_B},
    blowStart{ACTION_ID::B_BLOW_ST_F, ACTION_ID::B_BLOW_ST_B}, blowLoop{ACTION_ID::B_BLOW_LP_F, ACTION_ID::B_BLOW_LP_B},
    downStart{ACTION_ID::B_DOWN_ST_F, ACTION_ID::B_DOWN_ST_B}, downLoop{ACTION_ID::B_DOWN_LP_F, ACTION_ID::B_DOWN_LP_B},
    downEnd{ACTION_ID::B_DOWN_ED_F, ACTION_ID::B_DOWN_ED_B};

/// Removes the downward part of a movement, so that nobody is pushed into the ground.
Vec3 NotDownward(Vec3 way) { return {way.x, std::max(way.y, 0.0f), way.z}; }

float MotionLength(const YondelObjectData& owner, std::uint32_t action, float otherwise)
{
    return owner.ActionCtrl ? owner.ActionCtrl->GetMotionTime(action) : otherwise;
}

/// The owner slides back, fast at first. In the state NO_MOTION_KNOCKBACK they play no motions.
class Knockback final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;

private:
    bool HasMotions() const { return StateType == OBJECT_STATE::KNOCKBACK; }
    void OnEnter(const ObjectStateExtend& extend) override
    {
        const auto hit = ExtendAs<KnockbackExtend>(extend);
        side = hit.side;
        from = owner.Position();
        way = NotDownward(hit.direction);
        standUpTime = HasMotions() ? MotionLength(owner, knockEnd.front, 0.5f) : 0;
        if (hit.moveTime < standUpTime) standUpTime = 0.4f * hit.moveTime;
        timeLeft = moveTime = std::max(hit.moveTime - standUpTime, shortestMove);
    }
    void OnFirstUpdate() override
    {
        if (HasMotions()) PlayAction(knockStart[side]);
    }
    void OnStateUpdate() override
    {
        if (timeLeft > 0) return Slide();
        standUpTime -= SmoothDelta();
        if (standUpTime <= 0 || !IsPlayingAction()) requestEndState();
    }
    void Slide()
    {
        const float left = timeLeft / moveTime;
        owner.transform.SetPosition(from + way * (1 - left * left));
        timeLeft -= SmoothDelta();
        if (!HasMotions()) return;
        if (timeLeft < landingAdvance)
            ChangeAction(knockEnd[side]);
        else if (!IsPlayingAction())
            ChangeAction(knockLoop[side]);
    }

    DAMAGE_SIDE side{};
    Vec3 from{0}, way{0};
    float moveTime = 0, timeLeft = 0, standUpTime = 0;
};

/// The owner flies in an arc, lies on the ground for a while, and gets up.
class BlowOff final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;
    void onStateEnd(std::optional<OBJECT_STATE> next) override
    {
        if (next != OBJECT_STATE::BLOWOFF) Land(); // an owner who dies in the air falls to the ground
        requestEndState();
    }

private:
    void OnEnter(const ObjectStateExtend& extend) override
    {
        hit = ExtendAs<BlowOffExtend>(extend);
        timeLeft = hit.moveTime = std::max(hit.moveTime, shortestMove);
        from = owner.Position();
        if (height > 0) from.y = ground;
        startHeight = height;
        isDown = false;
    }
    void OnFirstUpdate() override { PlayAction(blowStart[hit.side]); }
    void OnStateUpdate() override
    {
        if (isDown)
            Lie();
        else
            Fly();
    }
    void Fly()
    {
        constexpr float peak = 0.666f; // share of the flight's time at which it is highest
        timeLeft = std::max(timeLeft - SmoothDelta(), 0.0f);
        hit.rigidTime -= SmoothDelta();
        const float progress = 1 - timeLeft / hit.moveTime;
        const float offPeak = progress <= peak ? 1 - progress / peak : (progress - peak) / (1 - peak);
        const float arc = (1 - offPeak * offPeak) * (hit.side == DAMAGE_SIDE::BACK ? 1 : 0.5f);
        height = std::max(arc, startHeight * (1 - progress));
        const Vec3 below = from + NotDownward(hit.direction) * progress;
        ground = below.y;
        owner.transform.SetPosition(below + upAxis * height);
        isDown = hit.rigidTime <= 0;
        if (isDown) Land();
        if (hit.rigidTime < landingAdvance)
            ChangeAction(downStart[hit.side]);
        else if (!IsPlayingAction())
            ChangeAction(blowLoop[hit.side]);
    }
    void Land()
    {
        const Vec3 place = owner.Position();
        // A walk or a warp that ends the flight has taken the owner to the ground already.
        const bool isInTheAir = std::abs(place.y - ground - std::exchange(height, 0.0f)) < 0.01f;
        if (isInTheAir) owner.transform.SetPosition({place.x, ground, place.z});
    }
    void Lie()
    {
        hit.downTime -= SmoothDelta();
        if (hit.downTime <= 0) return requestEndState();
        if (hit.downTime <= MotionLength(owner, downEnd.front, 0.2f))
            ChangeAction(downEnd[hit.side]);
        else if (!IsPlayingAction())
            ChangeAction(downLoop[hit.side]);
    }

    BlowOffExtend hit;                 // `rigidTime` and `downTime` count down
    Vec3 from{0};                      // on the ground
    float ground = 0;                  // its height below the owner
    float height = 0, startHeight = 0; // above the ground; a further hit may catch the owner in the air
    float timeLeft = 0;
    bool isDown = false;
};

} // namespace

std::unique_ptr<ObjectStateBase> MakeKnockbackState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<Knockback>(owner, state);
}
std::unique_ptr<ObjectStateBase> MakeBlowOffState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<BlowOff>(owner, state);
}

} // namespace yondel
