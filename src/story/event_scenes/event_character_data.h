#pragma once
#include "field/objects/yondel_object_data.h"

namespace yondel {

/// An actor of an event scene.
class EventCharacterData final : public YondelObjectData {
public:
    void InitializePlayer(Row<CharacterData> character);
    void InitializeYondel(Row<YondelTableData> yondelTableData, std::uint32_t level);
    void InitializeNpc(Row<FieldNpcData> npcTableData);
};

} // namespace yondel
