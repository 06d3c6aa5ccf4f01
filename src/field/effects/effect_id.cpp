/*
 * Composes a hit effect's id from a base for the hit attribute, an offset for magic and the
 * element's value.
 */
#include "field/effects/effect_id.h"

namespace yondel {

int EffectID::HitEffect(protocol::enum_hit_attribute_type::type hit, protocol::enum_damage_type::type damage,
    protocol::enum_attribute::type element)
{
    namespace Hit = protocol::enum_hit_attribute_type;
    namespace Damage = protocol::enum_damage_type;
    if (damage == Damage::recover || damage == Damage::condition) return MissHit;
    const int base = hit == Hit::slash  ? HitSlashBase
                     : hit == Hit::blow ? HitBlowBase
                     : hit == Hit::stab ? HitStabBase
                                        : HitNormalBase;
    // An element outside the range adds 0. A magic slash with element value 3 gives 10103110 + 100
    // + 3 = 10103213.
    const bool isElement = element >= protocol::enum_attribute::none && element < protocol::enum_attribute::length;
    return base + (damage == Damage::magic ? HitMagicOffset : 0) + (isElement ? static_cast<int>(element) : 0);
}

} // namespace yondel
