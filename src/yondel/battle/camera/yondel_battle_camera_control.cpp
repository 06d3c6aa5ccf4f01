#include "yondel/battle/camera/yondel_battle_camera_control.h"

#include "engine/log.h"

namespace yondel {

void YondelBattleCameraControl::OnUpdate() { NOT_BUILT_YET(); }
void YondelBattleCameraControl::LoadCameraData(const CameraAttributeHolder&) { NOT_BUILT_YET(); }
void YondelBattleCameraControl::InitializeCameraPosition() { NOT_BUILT_YET(); }

} // namespace yondel
