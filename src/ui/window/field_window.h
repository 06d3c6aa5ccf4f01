#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Base of the windows over the field, which their close button and the device's back key close.
class FieldWindow : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// Closes the window and returns to the one from which the player came, if any.
    virtual void OnClickClose();

private:
    Handler<&FieldWindow::OnClickClose> clickClose;
    BackKey<&FieldWindow::OnClickClose> backKey;
};

} // namespace yondel
