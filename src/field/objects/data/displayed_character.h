#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "protocol/structs.h"

namespace yondel {

/// The character that is shown for a player: their own, or the one whose look an item (a change staff) gives them.
struct DisplayedCharacter {
    explicit DisplayedCharacter(const characterinformation_struct& info)
        : DisplayedCharacter(info.changestaff.is_active ? info.changestaff.code : info.code,
              info.changestaff.is_active ? info.changestaff.avatar : info.avatar)
    {
    }
    DisplayedCharacter(std::uint64_t code, std::vector<std::uint64_t> avatar) : code(code), avatar(std::move(avatar)) {}

    std::uint64_t code;
    std::vector<std::uint64_t> avatar;
    /// 0 if the list is too short.
    std::uint64_t Part(std::size_t index) const { return index < avatar.size() ? avatar[index] : 0; }
    std::uint32_t Gender() const { return static_cast<std::uint32_t>(Part(enum_avatar_index::gender)); }
    std::uint64_t CostumeCode() const { return Part(enum_avatar_index::uniform); }
    /// Null if the master data lack the character.
    Row<CharacterData> Data() const;
};

/// The sizes and voice that belong to a costume, or to the character or monster that its wearer looks like. Null for
/// other codes.
Row<PersonTableData> PersonOfCostume(std::uint64_t costumeCode);

} // namespace yondel
