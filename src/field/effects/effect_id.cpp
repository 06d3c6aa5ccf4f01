#include "field/effects/effect_id.h"

#include "protocol/enums.h"

namespace yondel {

int EffectID::HitEffect(
    protocol::enum_hit_attribute_type hit, protocol::enum_damage_type damage, protocol::enum_attribute element)
{
    using Hit = protocol::enum_hit_attribute_type;
    using Damage = protocol::enum_damage_type;
    if (damage == Damage::recover || damage == Damage::condition) return MissHit;
    const int base = hit == Hit::slash  ? HitSlashBase
                     : hit == Hit::blow ? HitBlowBase
                     : hit == Hit::stab ? HitStabBase
                                        : HitNormalBase;
    const bool isElement = element >= protocol::enum_attribute::none && element < protocol::enum_attribute::length;
    return base + (damage == Damage::magic ? HitMagicOffset : 0) + (isElement ? static_cast<int>(element) : 0);
}

} // namespace yondel
