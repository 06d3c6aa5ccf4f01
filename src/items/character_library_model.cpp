/*
 * Answers HasAnyOpenedRarity with NOT_BUILT_YET(false), whatever the character code.
 */
#include "items/character_library_model.h"

#include "engine/log.h"

namespace yondel {

bool CharacterLibraryModel::HasAnyOpenedRarity(std::uint64_t) { NOT_BUILT_YET(false); }

} // namespace yondel
