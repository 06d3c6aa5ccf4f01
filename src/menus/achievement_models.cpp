#include "menus/achievement_models.h"

#include "engine/log.h"

namespace yondel {

void AchievementModel::InitializeData() { NOT_BUILT_YET(); }
void HonorTitleModel::InitializeData() { NOT_BUILT_YET(); }
void AdventurerGuideModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void AchievementModel::RequestUnReceipt() { NOT_BUILT_YET(); }

} // namespace yondel
