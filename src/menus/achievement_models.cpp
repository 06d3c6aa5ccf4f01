#include "menus/achievement_models.h"

#include "engine/log.h"

namespace yondel {

void AchievementModel::InitializeData() { NOT_BUILT_YET(); }
void HonorTitleModel::InitializeData() { NOT_BUILT_YET(); }
void AdventurerGuideModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void AchievementModel::RequestUnReceipt() { NOT_BUILT_YET(); }
std::uint32_t AchievementModel::GetBadgePoint() const { NOT_BUILT_YET(0); }

} // namespace yondel
