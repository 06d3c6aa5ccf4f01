#pragma once
#include "field/objects/field_object_data.h"

namespace yondel {

/// Base of NPCs and monsters: the server places them, and a row of FieldNpcTable describes them.
class BlockNpcFieldData : public FieldObjectData {
public:
    Row<PersonTableData> PersonData() const override;
    std::optional<std::uint32_t> TapMode() const override { return BlockObject.tapmode; }
    std::uint32_t BlockNpcTableIndex() const { return BlockObject.blocknpctableindex; }

protected:
    void Initialize(const blockobject_struct& info);
    /// The row whose heights replace the character's own; null if none does.
    virtual Row<PersonTableData> Costume() const { return nullptr; }
};

} // namespace yondel
