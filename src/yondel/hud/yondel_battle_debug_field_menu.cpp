/*
 * Flips two shared recoil switches of the camera control and shows their state as check marks. The
 * switches live outside the window, so they keep their values after it closes.
 */
#include "yondel/hud/yondel_battle_debug_field_menu.h"

#include "core/ui_utility.h"
#include "yondel/battle/camera/yondel_battle_camera_control.h"

namespace yondel {

using Self = YondelBattleDebugFieldMenu;

void Self::OnAppear()
{
    UIUtility::SetActive(FovRecoilCheckRootObj, YondelBattleCameraControl::useCameraFovRecoil);
    UIUtility::SetActive(CameraZRecoilRootObj, YondelBattleCameraControl::userCameraZRecoil);
}

void Self::OnClickFovRecoil()
{
    YondelBattleCameraControl::useCameraFovRecoil = !YondelBattleCameraControl::useCameraFovRecoil;
    // Reads both switches again, so the marks can't differ from the real values.
    OnAppear();
}

void Self::OnClickCameraZRecoil()
{
    YondelBattleCameraControl::userCameraZRecoil = !YondelBattleCameraControl::userCameraZRecoil;
    OnAppear();
}

} // namespace yondel
