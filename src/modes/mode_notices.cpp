/*
 * Defines the battle line notice, whose body is just NOT_BUILT_YET().
 */
#include "modes/mode_notices.h"

#include "engine/log.h"

namespace yondel {

void ModeNotices::AddBattleFieldInfo(const std::string&) { NOT_BUILT_YET(); }

} // namespace yondel
