#include "menus/badge_manager.h"

#include "engine/log.h"

namespace yondel {

void BadgeManager::InitializeManager() { NOT_BUILT_YET(); }
void BadgeManager::FinalizeManager() { NOT_BUILT_YET(); }

void BadgeManager::OnResponseInventoryFromInitializeData() { NOT_BUILT_YET(); }
void BadgeManager::CheckYondelPart(std::uint32_t) { NOT_BUILT_YET(); }
void BadgeManager::CheckYondelFacility(std::uint32_t) { NOT_BUILT_YET(); }
bool BadgeManager::CanLimitBreak(const CharacterInventoryInfo&) const { NOT_BUILT_YET(false); }
bool BadgeManager::HasUpperRankEquipment(const CharacterInventoryInfo&, int) const { NOT_BUILT_YET(false); }

} // namespace yondel
