#include "yondel/parts/yondel_pose_controller.h"

#include "engine/log.h"

namespace yondel {

void YondelPoseController::OnStart() { NOT_BUILT_YET(); }

} // namespace yondel
