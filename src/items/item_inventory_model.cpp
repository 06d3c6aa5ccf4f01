/*
 * GetAvatar doesn't read the species and passes nullptr to NOT_BUILT_YET.
 */
#include "items/item_inventory_model.h"

#include "engine/log.h"

namespace yondel {

const CharacterInventoryInfo* ItemInventoryModel::GetAvatar(std::optional<std::int32_t>) const
{
    NOT_BUILT_YET(nullptr);
}

} // namespace yondel
