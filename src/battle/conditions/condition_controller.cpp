#include "battle/conditions/condition_controller.h"

#include "engine/log.h"

namespace yondel {

bool ConditionController::IsCondition(std::uint32_t) const { NOT_BUILT_YET(false); }
std::optional<ConditionController::ConditionActions> ConditionController::Actions() const
{
    NOT_BUILT_YET(std::nullopt);
}
void ConditionController::ClearCondition() { NOT_BUILT_YET(); }
void ConditionController::OnRecycleState() { NOT_BUILT_YET(); }
void ConditionController::Restart() { NOT_BUILT_YET(); }

} // namespace yondel
