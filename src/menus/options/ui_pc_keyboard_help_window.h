#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class ScrollPageController;

/// Pages that explain the keys for playing on a computer.
class UIPcKeyboardHelpWindow final : public FieldWindow {
public:
    UIPcKeyboardHelpWindow();
    std::vector<ShortcutKeyCode> UsingKeyCodes() const override;
    void Open() override;
    void Close() override;
    /// Shows the first page.
    void SetUp();

private:
    bool HighPriority() const override { return true; }
    void OnUpdate() override;

    Field<Ref<ScrollPageController>> pager{"pager"};
    Field<std::vector<Ref<SceneObject>>> pictures{"pictures"};
};

} // namespace yondel
