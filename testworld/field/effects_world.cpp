/*
 * Adds the gate's effect at z = 38, where AreaWorld has its exit, to each block that the message
 * holds when Describe runs; a block added after that gets no gate.
 */
#include "testworld/field/effects_world.h"

#include "field/effects/effect_id.h"
#include "protocol/field.h"

namespace yondel {
namespace {
const WorldPiece::Joins<EffectsWorld> joins;
}

void EffectsWorld::Describe(A2C_area_initialize& start)
{
    for (block_data_struct& block : start.areas.blocks) {
        block.eventlocations.push_back({.eventlocid = gate,
            .type = enum_blockrect_type::rect,
            .position = {0, 0.5f, 38},
            .scale = {4.3f, 2, 1},
            .active = true,
            .locationtype = enum_event_type::effect,
            .typeargs = {EffectID::WarpEffectID}});
    }
}

} // namespace yondel
