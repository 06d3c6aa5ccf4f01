#pragma once
#include "field/objects/field_object_data.h"

namespace yondel {

struct DisplayedCharacter;

/// Those in the field who are a character of the master data: players, avatar NPCs and servants.
class CharacterFieldData : public FieldObjectData {
public:
    Row<PersonTableData> PersonData() const override;
    void LoadAllMotion() override;
    std::vector<MOTION_ID> GetAllMotionIds() const override;
    virtual void SetCharaData(Row<CharacterData> characterData, std::uint64_t costumeCode);

protected:
    /// Whose heights count instead of its own.
    virtual Row<PersonTableData> CostumePerson(std::uint64_t /*costumeCode*/) const { return nullptr; }
    /// Name, scale and place as the server says, and the actions of those who run.
    void TakeBlockObject(const blockobject_struct& blockObject);
    void UseRunningActions();
    /// One that the master data lack changes nothing.
    void Display(const DisplayedCharacter& character);
    /// For a look that an item has brought about; 0 is none.
    void ShowAvatarChange(std::uint64_t itemCode);
};

} // namespace yondel
