/*
 * Turns an avatar's chosen look into the array form that servers store, and looks up the character
 * and item data that belong to it. Items are tied to the player's progress by a flag index and
 * bit, which also links the parts of the two genders.
 */
#include "boot/avatar/character_avatar.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "player/user_flag_model.h"

namespace yondel {

std::vector<std::uint64_t> AvatarParameters::GetAvatarIndexArray() const
{
    // The vector starts filled with zeros, so an index that isn't assigned below is sent as 0, the
    // code for no item.
    std::vector<std::uint64_t> array(enum_avatar_index::end);
    array[enum_avatar_index::gender] = static_cast<std::uint64_t>(gender);
    array[enum_avatar_index::face] = face;
    array[enum_avatar_index::eye_color] = eyeColor;
    array[enum_avatar_index::hair_color] = hairColor;
    array[enum_avatar_index::hair_style] = hairStyle;
    array[enum_avatar_index::uniform] = uniform;
    array[enum_avatar_index::slot1] = Slot1;
    array[enum_avatar_index::slot2] = Slot2;
    array[enum_avatar_index::head_invisible] = HeadInvisible();
    return array;
}

Row<CharacterData> CharacterAvatar::Data() const
{
    return CharacterTableHelper::GetCharacterData(CharacterCode(), static_cast<std::uint32_t>(Params.gender));
}

bool IsUnlocked(const AvatarItemData& item)
{
    return UserFlagModel::GetCategory(UserFlagKey::CategoryAvatarItem)
        .GetFlag(item.flagIndex, static_cast<std::uint32_t>(item.flagBitCount));
}
// A missing row counts as locked, so the result of a lookup can be passed in unchecked.
bool IsUnlocked(Row<AvatarItemData> item) { return item && IsUnlocked(*item); }

Row<AvatarItemData> ForOtherGender(const AvatarItemData& item)
{
    // Any gender but MALE, UNKNOWN included, leads to MALE.
    const GENDER other = item.gender == GENDER::MALE ? GENDER::FEMALE : GENDER::MALE;
    return AvatarItemTableHelper::GetAvatarItemDataWithFlagIndex(other, item.flagIndex, item.flagBitCount);
}

} // namespace yondel
