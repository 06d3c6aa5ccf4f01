#include "story/event_scenes/event_character_data.h"

#include "engine/log.h"

namespace yondel {

void EventCharacterData::InitializePlayer(Row<CharacterData>) { NOT_BUILT_YET(); }
void EventCharacterData::InitializeYondel(Row<YondelTableData>, std::uint32_t) { NOT_BUILT_YET(); }
void EventCharacterData::InitializeNpc(Row<FieldNpcData>) { NOT_BUILT_YET(); }

} // namespace yondel
