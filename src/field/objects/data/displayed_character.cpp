/*
 * Finds the master data rows behind a displayed character: its own row by code and gender, and the
 * person row for its costume.
 */
#include "field/objects/data/displayed_character.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/person_table_helper.h"

namespace yondel {

Row<CharacterData> DisplayedCharacter::Data() const { return CharacterTableHelper::GetCharacterData(code, Gender()); }

Row<PersonTableData> PersonOfCostume(std::uint64_t costumeCode)
{
    // A costume code can also name a character or monster, whose person row is then used. Codes of
    // other kinds give null, so the character's own heights stay.
    switch (DataUtility::ToCodeToken(costumeCode)) {
    case enum_item_code_token::character:
    case enum_item_code_token::monster:
        return PersonTableHelper::GetPersonDataByCharacterCode(costumeCode);
    case enum_item_code_token::costume:
        return PersonTableHelper::GetPersonDataByCostumeCode(costumeCode);
    default:
        return nullptr;
    }
}

} // namespace yondel
