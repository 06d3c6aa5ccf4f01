/*
 * Maps the code of a board effect to its name key, its unit and the stat fields it changes. `Of`
 * copies the matching entry out of one constant table, and `Bonus` then writes a value through the
 * member pointers that this entry sets. A new effect that changes one field in one of these three
 * ways needs only a new entry here.
 */
#include "items/equipment/board_effects.h"

#include "protocol/enums.h"

#include "engine/numbers.h"

#include <algorithm>

namespace yondel {
namespace {

using namespace enum_effecttype;
using P = ArmorParam;

constexpr std::string_view hp = "DIC_PARAM_HP", attack = "DIC_PARAM_PHYSICS_ATTACK",
                           magicAttack = "DIC_PARAM_MAGIC_ATTACK", defense = "DIC_PARAM_PHYSICS_DEFENSE",
                           magicDefense = "DIC_PARAM_MAGIC_DEFENSE", intelligence = "DIC_PARAM_INTELLIGENCE",
                           summons = "DIC_PARAM_SUMMON_STATUS_UP_RATE";

// The short entries are positional: code, name key, percent flag, whole-number field. An entry
// without a field pointer, such as `rate_intellect`, can be shown by name but leaves the stats
// alone.
constexpr BoardEffect effects[] = {
    {BoardEffect::awakening, "DIC_CHARACTER_MENU_AWAKE"},
    {add_hp, hp, false, &P::vitality},
    {add_physics_attack, attack, false, &P::atk},
    {add_magic_attack, magicAttack, false, &P::matk},
    {add_physics_defence, defense, false, &P::def},
    {add_magic_defence, magicDefense, false, &P::mdef},
    {add_move_speed, {}, false, &P::agility},
    {add_intellect, intelligence, false, &P::intelligence},
    {add_hit, {}, false, &P::hit},
    {taimer, {}, false, &P::tamer},
    {.code = add_summon_boost_all, .nameKey = summons, .addedRate = &P::summon_status_up_rate},
    {.code = rate_hp, .nameKey = hp, .isPercent = true, .factor = &P::vitality_rate},
    {.code = rate_physics_attack, .nameKey = attack, .isPercent = true, .factor = &P::atk_rate},
    {.code = rate_magic_attack, .nameKey = magicAttack, .isPercent = true, .factor = &P::matk_rate},
    {.code = rate_physics_defence, .nameKey = defense, .isPercent = true, .factor = &P::def_rate},
    {.code = rate_magic_defence, .nameKey = magicDefense, .isPercent = true, .factor = &P::mdef_rate},
    {.code = rate_intellect, .nameKey = intelligence, .isPercent = true},
    {.code = rate_summon_boost_all, .nameKey = summons, .isPercent = true, .factor = &P::summon_status_up_rate},
    {.code = dmg_rate, .nameKey = "DIC_PARAM_DAMAGE_RATE", .isPercent = true, .addedRate = &P::damage_rate},
    {.code = gave_dmg_rate,
        .nameKey = "DIC_PARAM_GAVE_DAMAGE_RATE",
        .isPercent = true,
        .addedRate = &P::gave_damage_rate},
};

} // namespace

BoardEffect BoardEffect::Of(std::uint32_t effectCode)
{
    // The first entry with the code wins, so codes should stay unique in the table.
    const auto found = std::ranges::find(effects, effectCode, &BoardEffect::code);
    return found != std::end(effects) ? *found : BoardEffect{effectCode, {}};
}

ArmorParam BoardEffect::Bonus(float value) const
{
    ArmorParam bonus;
    if (amount) bonus.*amount = TruncateTo<std::int32_t>(value);
    if (addedRate) bonus.*addedRate = value;
    // Turns a percentage into a multiplier: a value of 10 gives (10 + 100) / 100 = 1.1, and 0
    // gives 1, which changes nothing.
    if (factor) bonus.*factor = (value + 100) / 100;
    return bonus;
}

} // namespace yondel
