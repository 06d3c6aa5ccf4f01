#include "battle/conditions/barrier_controller.h"

#include "engine/log.h"

namespace yondel {

void BarrierController::OnStart() { NOT_BUILT_YET(); }
void BarrierController::ClearBarrier() { NOT_BUILT_YET(); }

} // namespace yondel
