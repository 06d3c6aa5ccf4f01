#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// A camera that follows the character makes steering by swipes harder: asks whether the player wants both.
class UIDirectMoveCameraCheckWindow final : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    void Open() override;
    void OnClickCheckBox();
    void OnClickOk();
    void OnClickCancel();

private:
    Field<Ref<SceneObject>> objCheck{"objCheck"}; // "don't ask again"
    Handlers<&UIDirectMoveCameraCheckWindow::OnClickCheckBox, &UIDirectMoveCameraCheckWindow::OnClickOk,
        &UIDirectMoveCameraCheckWindow::OnClickCancel>
        handlers;
    BackKey<&UIDirectMoveCameraCheckWindow::OnClickCancel> backKey;
};

} // namespace yondel
