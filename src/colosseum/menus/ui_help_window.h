#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Explains how the card battle is played.
class UIHelpWindow final : public FieldWindow {
public:
    UIHelpWindow(); // defined where its widgets' classes are complete
    void StartHelp();

private:
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UILabel>> headlineLabel{"headlineLabel"}, helpLabel{"helpLabel"};
};

} // namespace yondel
