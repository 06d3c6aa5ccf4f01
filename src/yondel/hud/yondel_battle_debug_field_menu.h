/*
 * Declares a small window with a click handler for each switch and one for closing.
 */
#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// For developers: switches the camera's recoil effects.
class YondelBattleDebugFieldMenu final : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    void OnClickFovRecoil();
    void OnClickCameraZRecoil();
    void OnClickClose() { Close(); }

private:
    void OnAppear() override;

    using Self = YondelBattleDebugFieldMenu;
    Field<Ref<SceneObject>> FovRecoilCheckRootObj{"FovRecoilCheckRootObj"},
        CameraZRecoilRootObj{"CameraZRecoilRootObj"};
    // The handlers take member pointers as template arguments, so Self has to be declared above
    // them. Closing is reachable by click and by back key.
    Handlers<&Self::OnClickFovRecoil, &Self::OnClickCameraZRecoil, &Self::OnClickClose> handlers;
    BackKey<&Self::OnClickClose> backKey;
};

} // namespace yondel
