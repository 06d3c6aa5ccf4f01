#pragma once
#include "core/common.h"
#include "ui/forward.h"

namespace yondel {

/// Changes only the look: a grey button still takes taps, so that its window can say why it is unavailable. To disable
/// a button, call UIButton::SetEnabled before this.
void GreyButton(const Ref<UIButton>& button, bool isGrey);

} // namespace yondel
