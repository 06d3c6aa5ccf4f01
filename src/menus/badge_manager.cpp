/*
 * Gives the methods of BadgeManager bodies that consist of the NOT_BUILT_YET macro alone. Methods
 * with a result hand the macro a fallback value, while the void ones hand it nothing. The
 * fallbacks are chosen so that menus stay unmarked: false for the questions, zero for the counts.
 * No body reads or changes state or raises one of the class's events, so the order of calls makes
 * no difference here.
 */
#include "menus/badge_manager.h"

#include "engine/log.h"

namespace yondel {

void BadgeManager::InitializeManager() { NOT_BUILT_YET(); }
void BadgeManager::FinalizeManager() { NOT_BUILT_YET(); }

void BadgeManager::OnResponseInventoryFromInitializeData() { NOT_BUILT_YET(); }
// Static in the class, so there is no `this` here through which an event could be raised.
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

bool BadgeManager::IsEvolvableCharacter(const CharacterInventoryInfo&) const { NOT_BUILT_YET(false); }
bool BadgeManager::IsCharacterCampaignTarget(std::uint64_t) const { NOT_BUILT_YET(false); }
void BadgeManager::UpdateCampaignTarget(int) { NOT_BUILT_YET(); }
bool BadgeManager::HasCharacterStoryReward(std::uint64_t) const { NOT_BUILT_YET(false); }
bool BadgeManager::HasNewCrossStory(std::uint64_t) const { NOT_BUILT_YET(false); }
bool BadgeManager::ContainsCheckedCharacter(std::uint64_t) const { NOT_BUILT_YET(false); }
void BadgeManager::CheckCharacter(std::uint64_t) { NOT_BUILT_YET(); }
void BadgeManager::CheckAllCharacter() { NOT_BUILT_YET(); }
void BadgeManager::CheckUnnecessaryNewBadgeCharacter() { NOT_BUILT_YET(); }
// The empty braces stand for a value-initialized int, which is 0, the same fallback as the literal
// 0 of the other counts.
int BadgeManager::NewCharactersCount() const { NOT_BUILT_YET({}); }
int BadgeManager::EvolvableCharacteCount() const { NOT_BUILT_YET({}); }
int BadgeManager::LimitBreakableCharacterCount() const { NOT_BUILT_YET({}); }
bool BadgeManager::HavingUpperEquipmentCharacter() const { NOT_BUILT_YET(false); }
// True is the quiet answer for this question, unlike the false elsewhere: a part that counts as
// already seen gets no mark as new.
bool BadgeManager::ContainsCheckedYondelPart(std::uint32_t) const { NOT_BUILT_YET(true); }
int BadgeManager::ConvertAnimaToCharacterCount() const { NOT_BUILT_YET(0); }

} // namespace yondel
