#include "battle/conditions/condition_controller.h"

#include "engine/log.h"

namespace yondel {

bool ConditionController::IsCondition(std::uint32_t) const { NOT_BUILT_YET(false); }

} // namespace yondel
