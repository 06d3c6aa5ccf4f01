#include "items/libraries/change_monster_avatar_selecter.h"

#include "items/character_library_model.h"

#include "engine/log.h"

namespace yondel {

void ChangeMonsterAvatarSelecter::Setup() { NOT_BUILT_YET(); }
void ChangeMonsterAvatarSelecter::OnTapCell(const CharacterLibraryData&) { NOT_BUILT_YET(); }

} // namespace yondel
