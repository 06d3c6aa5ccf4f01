#include "modes/war_models.h"

#include "engine/log.h"

namespace yondel {

void WarModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void WarModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void WarHistoryModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void WarHistoryModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void WarRankingModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void WarRankingModel::OnRemoveReceiver() { NOT_BUILT_YET(); }

} // namespace yondel
