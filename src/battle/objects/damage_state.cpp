/*
 * Plays one flinch action, front or back according to the side given on entry, and asks to end the
 * state once that action stops playing. The side must be stored on entry because the first update
 * picks the action from it.
 */
#include "battle/objects/damage_state.h"

#include "characters/models/actions/action_id.h"

namespace yondel {
namespace {

class Damage final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;

private:
    void OnEnter(const ObjectStateExtend& extend) override { side = ExtendAs<DamageExtend>(extend).side; }
    void OnFirstUpdate() override { PlayAction(side == DAMAGE_SIDE::FRONT ? ACTION_ID::B_DMG_F : ACTION_ID::B_DMG_B); }
    void OnStateUpdate() override
    {
        if (!IsPlayingAction()) requestEndState();
    }

    DAMAGE_SIDE side = DAMAGE_SIDE::FRONT;
};

} // namespace

std::unique_ptr<ObjectStateBase> MakeDamageState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<Damage>(owner, state);
}

} // namespace yondel
