/*
 * Turns taps on a row of buttons into changes of a bit mask owned by someone else, and greys the
 * buttons to match. Edit has to supply the mask first; taps before that are ignored.
 */
#include "items/filters/mask_group.h"

#include "ui/widget/grey_button.h"
#include "ui/widgets.h"

namespace yondel {

void MaskGroup::OnCreate()
{
    for (int place = 0; const auto& button : maskButtons)
        button->onClick.Add(*this, [this, own = place++] { OnClickButton(own); });
}

void MaskGroup::Edit(std::int32_t& newMask)
{
    mask = &newMask;
    Refresh();
}

void MaskGroup::OnClickButton(int place)
{
    if (!mask) return;
    // The "nothing" bit is removed before a bit is switched, so the first choice after "nothing"
    // starts from an empty mask. With mask 0b101, button 3 switches bit 2 and leaves 0b001.
    const auto none = static_cast<std::int32_t>(noneBit != 0 ? Bit(noneBit) : 0);
    *mask = place == 0 ? (*mask == 0 ? none : 0) : (*mask & ~none) ^ static_cast<std::int32_t>(Bit(place - 1));
    Refresh();
    OnChanged();
}

void MaskGroup::Refresh()
{
    const auto bits = static_cast<std::uint32_t>(*mask);
    for (int place = 0; const auto& button : maskButtons) {
        GreyButton(button, place == 0 ? bits != 0 : (bits & Bit(place - 1)) == 0);
        ++place;
    }
}

} // namespace yondel
