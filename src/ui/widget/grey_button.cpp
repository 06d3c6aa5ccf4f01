/*
 * Gives a button its disabled look when asked to or when it is disabled itself, otherwise the
 * normal one.
 */
#include "ui/widget/grey_button.h"

#include "ui/motion/colors.h"
#include "ui/widgets.h"

namespace yondel {

void GreyButton(const Ref<UIButton>& button, bool isGrey)
{
    if (!button) return;
    const auto look = isGrey || !button->Enabled() ? UIButton::State::Disabled : UIButton::State::Normal;
    PlydraExtensions::SetColorState(*button, look, true);
}

} // namespace yondel
