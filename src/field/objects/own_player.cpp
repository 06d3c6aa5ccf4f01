/*
 * Reads the field manager's Self afresh on each call, giving null while no manager exists.
 */
#include "field/objects/own_player.h"

#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"

namespace yondel {

SelfPlayerFieldData* OwnPlayer()
{
    const auto& field = FieldManager::GetInstance();
    return field ? field->Self.Get() : nullptr;
}

} // namespace yondel
