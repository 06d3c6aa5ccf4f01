/*
 * Asks the mode models in a fixed order where the player is; the first to say yes wins, so an
 * instance dungeon outranks war, and Plain remains when none does.
 */
#include "menus/area_kind.h"

#include "modes/dungeon_models.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"

namespace yondel {

AreaKind CurrentAreaKind()
{
    if (InstanceDungeonModel::Get().IsNowInstanceDungeon()) return AreaKind::InstanceDungeon;
    if (WarModel::Get().IsNowWarMode()) return AreaKind::War;
    return EnigmaModel::Get().IsNowEnigmaMode() ? AreaKind::Enigma : AreaKind::Plain;
}

} // namespace yondel
