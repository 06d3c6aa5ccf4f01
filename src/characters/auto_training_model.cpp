#include "characters/auto_training_model.h"

#include "engine/log.h"

namespace yondel {

void AutoTrainingModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void AutoTrainingModel::OnRemoveReceiver() { NOT_BUILT_YET(); }

void AutoTrainingModel::SendRequestTrainingShortening(std::uint32_t, const StackItemInventoryInfo&, std::uint32_t)
{
    NOT_BUILT_YET();
}

} // namespace yondel
