/*
 * Sets the help's headline and text by their keys, then puts the scroll view back.
 */
#include "colosseum/menus/ui_help_window.h"

#include "ui/widgets.h"

namespace yondel {

UIHelpWindow::UIHelpWindow() = default;

void UIHelpWindow::StartHelp()
{
    SetTextKey(headlineLabel, "DIC_OTHERS_MENU_HELP_HEADLINE");
    SetTextKey(helpLabel, "DIC_COLOSSEUM_HELP_TEXT");
    scrollView->ResetPosition();
}

} // namespace yondel
