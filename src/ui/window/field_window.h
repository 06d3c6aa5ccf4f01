#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Base of the windows that lie over the field. Its button and the device's back key close it.
class FieldWindow : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// Back to the window from which the player came, when there is one.
    virtual void OnClickClose();

private:
    Handler<&FieldWindow::OnClickClose> clickClose;
    BackKey<&FieldWindow::OnClickClose> backKey;
};

} // namespace yondel
