/*
 * Closes a field window, then reopens the previous one and forgets it.
 */
#include "ui/window/field_window.h"

namespace yondel {

void FieldWindow::OnClickClose()
{
    Close();
    OpenPreviousWindow();
    previousWindow.reset();
}

} // namespace yondel
