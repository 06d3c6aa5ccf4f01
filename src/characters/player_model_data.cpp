/*
 * Defines ModelType out of line, with unnamed parameters because the body reads neither.
 */
#include "characters/player_model_data.h"

#include "engine/log.h"

namespace yondel {

std::uint32_t PlayerModelData::ModelType(Row<CharacterData>, const std::vector<std::uint64_t>&) { NOT_BUILT_YET(0); }

} // namespace yondel
