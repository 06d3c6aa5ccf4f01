/*
 * Counts animation pulses and, when enough have passed, moves on to the next badge, wrapping to
 * the first.
 */
#include "characters/cells/badge_rotation.h"

#include "core/settings/game_settings_helper.h"

namespace yondel {

bool BadgeRotation::Pulse()
{
    static constinit GameSettingCache<std::uint32_t> pulsesPerTurn{"GAMEMENU_CAMPAIGN_BADGE_CYCLE_COUNT", "2"};
    if (count < 2 || ++pulses < pulsesPerTurn) return false;
    pulses = 0;
    turn = (turn + 1) % count;
    return true;
}

} // namespace yondel
