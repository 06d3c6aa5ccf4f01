#include "battle/camera/battle_camera_control.h"

#include "engine/log.h"

namespace yondel {

void BattleCameraControl::OnUpdate() { NOT_BUILT_YET(); }
void BattleCameraControl::LoadCameraData(const CameraAttributeHolder&) { NOT_BUILT_YET(); }
void BattleCameraControl::InitializeCameraPosition() { NOT_BUILT_YET(); }
void BattleCameraControl::PreparationSkillCameraAnimatio(const YondelObjectData&, ActionCameraEffectData&)
{
    NOT_BUILT_YET();
}
void BattleCameraControl::StartSkillCameraAnimation(YondelObjectData&, const ActionCameraEffectData&)
{
    NOT_BUILT_YET();
}
void BattleCameraControl::StopCameraAnimation(const std::string&) { NOT_BUILT_YET(); }
void BattleCameraControl::RunOpeningAnimation(const std::string&) { NOT_BUILT_YET(); }

} // namespace yondel
