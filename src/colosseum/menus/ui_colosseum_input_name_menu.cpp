/*
 * Defines Show, which leaves its arguments unused and invokes NOT_BUILT_YET.
 */
#include "colosseum/menus/ui_colosseum_input_name_menu.h"

#include "engine/log.h"

namespace yondel {

void UIColosseumInputNameMenu::Show(bool, const std::string&, std::function<void(const std::string&)>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
