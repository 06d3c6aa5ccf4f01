/*
 * Passes each call to these models on to NOT_BUILT_YET. Where a result is due, the argument is 0
 * badge points, true for a reward already received, and false for one that can be received.
 */
#include "menus/achievement_models.h"

#include "engine/log.h"

namespace yondel {

void AchievementModel::InitializeData() { NOT_BUILT_YET(); }
void HonorTitleModel::InitializeData() { NOT_BUILT_YET(); }
void AdventurerGuideModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void AchievementModel::RequestUnReceipt() { NOT_BUILT_YET(); }
std::uint32_t AchievementModel::GetBadgePoint() const { NOT_BUILT_YET(0); }

void AdventurerGuideModel::InitializeData() { NOT_BUILT_YET(); }
bool AdventurerGuideModel::IsRewardRecived(std::uint64_t) const { NOT_BUILT_YET(true); }
bool AdventurerGuideModel::CanRewardRecived(std::uint64_t) const { NOT_BUILT_YET(false); }

} // namespace yondel
