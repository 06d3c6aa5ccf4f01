#pragma once
#include "field/objects/field_object_data.h"

namespace yondel {

struct DisplayedCharacter;

/// Base of the field's characters from CharacterTable: players, avatar NPCs and servants.
class CharacterFieldData : public FieldObjectData {
public:
    Row<PersonTableData> PersonData() const override;
    void LoadAllMotion() override;
    std::vector<MOTION_ID> GetAllMotionIds() const override;
    virtual void SetCharaData(Row<CharacterData> characterData, std::uint64_t costumeCode);

protected:
    /// The row whose heights replace the character's own; null if none does.
    virtual Row<PersonTableData> CostumePerson(std::uint64_t /*costumeCode*/) const { return nullptr; }
    /// Stores the server's data, takes the name and the scale from them, and makes the character run when it moves.
    void TakeBlockObject(const blockobject_struct& blockObject);
    void UseRunningActions();
    /// Does nothing if the master data lack the character.
    void Display(const DisplayedCharacter& character);
    /// Plays the effect for an item that has changed the character's appearance; 0 means no item.
    void ShowAvatarChange(std::uint64_t itemCode);
};

} // namespace yondel
