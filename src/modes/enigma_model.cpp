#include "modes/enigma_model.h"

#include "engine/log.h"

namespace yondel {

bool EnigmaModel::IsNowEnigmaMode() const { NOT_BUILT_YET(false); }

} // namespace yondel
