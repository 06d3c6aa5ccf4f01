#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// How the card battle is played.
class UIHelpWindow final : public FieldWindow {
public:
    UIHelpWindow(); // where the classes of its widgets are known
    void StartHelp();

private:
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UILabel>> headlineLabel{"headlineLabel"}, helpLabel{"helpLabel"};
};

} // namespace yondel
