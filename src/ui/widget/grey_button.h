#pragma once
#include "core/common.h"
#include "ui/forward.h"

namespace yondel {

/// Only the look: a greyed button takes taps, so that it can say why not, or be switched on. One that is to do nothing
/// is switched off with UIButton::SetEnabled, before this.
void GreyButton(const Ref<UIButton>& button, bool isGrey);

} // namespace yondel
