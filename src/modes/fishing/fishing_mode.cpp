#include "modes/fishing/fishing_mode.h"

#include "engine/log.h"

namespace yondel {

void FishingMode::InitFishingCharacter() { NOT_BUILT_YET(); }
void FishingMode::FinalizeFishingCharacter() { NOT_BUILT_YET(); }
void FishingMode::AttachFishingProtocol(const Tracked&) { NOT_BUILT_YET(); }
void FishingMode::OnTapInFishMode(Vec2) { NOT_BUILT_YET(); }
void FishingMode::DeleteFishEffect() { NOT_BUILT_YET(); }
void FishingMode::UpdateOtherFishCharacter() { NOT_BUILT_YET(); }
void FishingMode::DeleteOtherFishCharacter() { NOT_BUILT_YET(); }
void FishingMode::OnCheckFishCharacterMoved(FieldObjectData&) { NOT_BUILT_YET(); }

} // namespace yondel
