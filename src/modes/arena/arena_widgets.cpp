#include "modes/arena/arena_widgets.h"

#include "engine/log.h"

namespace yondel {

void UISimplePlayerGuildInfo::Setup(const std::string&, Row<GuildFlagData>) { NOT_BUILT_YET(); }
void UIArenaCharacterCell::Setup(const ArenaBattleCharacterInfo&, bool) { NOT_BUILT_YET(); }

} // namespace yondel
