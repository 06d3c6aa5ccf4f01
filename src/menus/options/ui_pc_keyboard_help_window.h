#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class ScrollPageController;

/// The keys for playing on a computer, on some pages.
class UIPcKeyboardHelpWindow final : public FieldWindow {
public:
    UIPcKeyboardHelpWindow();
    std::vector<ShortcutKeyCode> UsingKeyCodes() const override;
    void Open() override;
    void Close() override;
    /// On its first page.
    void SetUp();

private:
    bool HighPriority() const override { return true; }
    void OnUpdate() override;

    Field<Ref<ScrollPageController>> pager{"pager"};
    Field<std::vector<Ref<SceneObject>>> pictures{"pictures"};
};

} // namespace yondel
