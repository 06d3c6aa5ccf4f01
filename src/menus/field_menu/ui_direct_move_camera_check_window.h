#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// A camera that follows the character gets in the way of leading it by a swipe: asks whether the player wants both.
class UIDirectMoveCameraCheckWindow final : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    void Open() override;
    void OnClickCheckBox();
    void OnClickOk();
    void OnClickCancel();

private:
    Field<Ref<SceneObject>> objCheck{"objCheck"}; // he doesn't want to be asked again
    Handlers<&UIDirectMoveCameraCheckWindow::OnClickCheckBox, &UIDirectMoveCameraCheckWindow::OnClickOk,
        &UIDirectMoveCameraCheckWindow::OnClickCancel>
        handlers;
    BackKey<&UIDirectMoveCameraCheckWindow::OnClickCancel> backKey;
};

} // namespace yondel
