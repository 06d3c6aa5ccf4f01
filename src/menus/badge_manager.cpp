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
bool BadgeManager::CheckGameMenu() const { NOT_BUILT_YET(false); }
bool BadgeManager::CheckCharacterMenu() const { NOT_BUILT_YET(false); }
bool BadgeManager::CheckGuildMenu() const { NOT_BUILT_YET(false); }
bool BadgeManager::ExistsAchievementMenuBadge() const { NOT_BUILT_YET(false); }
bool BadgeManager::CheckOthersMenu() const { NOT_BUILT_YET(false); }
bool BadgeManager::ExistsUnconfirmedFlagGacha() const { NOT_BUILT_YET(false); }
void BadgeManager::RequestGuildLog() { NOT_BUILT_YET(); }
void BadgeManager::RequestGuildRequestData() { NOT_BUILT_YET(); }
std::uint32_t BadgeManager::ReceivablePresentCount() const { NOT_BUILT_YET(0); }

} // namespace yondel
