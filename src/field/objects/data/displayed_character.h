#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "protocol/structs.h"

namespace yondel {

/// Who is seen for a player: the character of his change staff while that works, else his own.
struct DisplayedCharacter {
    explicit DisplayedCharacter(const characterinformation_struct& info)
        : DisplayedCharacter(info.changestaff.is_active ? info.changestaff.code : info.code,
              info.changestaff.is_active ? info.changestaff.avatar : info.avatar)
    {
    }
    DisplayedCharacter(std::uint64_t code, std::vector<std::uint64_t> avatar) : code(code), avatar(std::move(avatar)) {}

    std::uint64_t code;
    std::vector<std::uint64_t> avatar;
    /// Entries that the list lacks are 0.
    std::uint64_t Part(std::size_t index) const { return index < avatar.size() ? avatar[index] : 0; }
    std::uint32_t Gender() const { return static_cast<std::uint32_t>(Part(enum_avatar_index::gender)); }
    std::uint64_t CostumeCode() const { return Part(enum_avatar_index::uniform); }
    /// None when the master data don't have it.
    Row<CharacterData> Data() const;
};

/// The person whom a costume, a character or a monster makes of its wearer; none for other codes.
Row<PersonTableData> PersonOfCostume(std::uint64_t costumeCode);

} // namespace yondel
