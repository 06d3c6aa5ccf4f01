#include "modes/arena/arena_model.h"

#include "engine/log.h"

namespace yondel {

void ArenaModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void ArenaModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
bool ArenaModel::IsCharacterUsed(std::uint32_t) const { NOT_BUILT_YET(false); }
bool ArenaModel::IsBonusChara(Row<CharacterData>) const { NOT_BUILT_YET(false); }
void ArenaModel::ReOpenArenaMenu() { NOT_BUILT_YET(); }
void ArenaModel::ClearPrevOpponentDeckInfo() { NOT_BUILT_YET(); }
void ArenaModel::RequestOpenArenaTopMenu() { NOT_BUILT_YET(); }

} // namespace yondel
