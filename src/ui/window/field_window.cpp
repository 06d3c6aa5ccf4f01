#include "ui/window/field_window.h"

#include "ui/window/window_manager.h"

namespace yondel {

void FieldWindow::OnClickClose()
{
    Close();
    OpenPreviousWindow();
    previousWindow.reset();
}

void FieldWindow::OnEnable()
{
    opening.emplace();
    WindowBase::OnEnable();
    TellManager(true);
}
void FieldWindow::OnDisable()
{
    opening.reset();
    TellManager(false);
    WindowBase::OnDisable();
}
void FieldWindow::TellManager(bool isOpen)
{
    if (BlursWhileOpen()) WindowManager::SetEffectBlurUser(*this, isOpen);
    for (const Hidden& hidden : HidesWhileOpen())
        WindowManager::SetTemporarilyHideWindow(*this, hidden.window, isOpen, hidden.part);
}

} // namespace yondel
