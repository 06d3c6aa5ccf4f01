/*
 * Copies code and count of a stack into the anima record and looks up the character by that code
 * at each call, so the answers follow a later Set.
 */
#include "items/anima_accessories/anima_inventory_info.h"

#include "masterdata/helpers/character_table_helper.h"
#include "protocol/structs.h"

namespace yondel {

void AnimaInventoryInfo::Set(const stack_item_struct& item)
{
    AnimaCode = item.itemcode;
    Count = item.count;
}

Row<CharacterData> AnimaInventoryInfo::Character() const
{
    return CharacterTableHelper::GetCharacterDataByAnimaCode(AnimaCode);
}

bool AnimaInventoryInfo::IsMonster() const { return CharacterTableHelper::IsMonster(Character()); }

} // namespace yondel
