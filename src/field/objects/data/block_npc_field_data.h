#pragma once
#include "field/objects/field_object_data.h"

namespace yondel {

/// What NPCs and monsters have in common: the server places them, and a row of the field's NPCs describes them.
class BlockNpcFieldData : public FieldObjectData {
public:
    Row<PersonTableData> PersonData() const override;
    std::optional<std::uint32_t> TapMode() const override { return BlockObject.tapmode; }
    std::uint32_t BlockNpcTableIndex() const { return BlockObject.blocknpctableindex; }

protected:
    void Initialize(const blockobject_struct& info);
    /// Whose heights count instead of its own.
    virtual Row<PersonTableData> Costume() const { return nullptr; }
};

} // namespace yondel
