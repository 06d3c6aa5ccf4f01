#include "characters/character_favorability_model.h"

#include "engine/log.h"

namespace yondel {

void CharacterFavorabilityModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void CharacterFavorabilityModel::OnRemoveReceiver() { NOT_BUILT_YET(); }

} // namespace yondel
