#pragma once
#include "ui/window/window_base.h"

#include <span>

namespace yondel {

/// Base of the windows that lie over the field. Its button and the device's back key close it.
class FieldWindow : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// Back to the window from which the player came, when there is one.
    virtual void OnClickClose();
    void OnEnable() override;
    void OnDisable() override;

protected:
    /// The owner of what the window hears only as long as it is open:
    ///     FriendModel::Get().OnUpdateFriendInfo.Add(WhileOpen(), [this](const FriendInfo&) { Refresh(); });
    const Tracked& WhileOpen() const { return *opening; }
    /// A window that is hidden while this one is open, or one part of it, as WindowManager numbers them.
    struct Hidden {
        WindowIndex window;
        int part = 0;
    };
    virtual std::span<const Hidden> HidesWhileOpen() const { return {}; }
    /// Whether the picture behind it is blurred.
    virtual bool BlursWhileOpen() const { return false; }

private:
    void TellManager(bool isOpen);
    struct Opening : Tracked {};
    std::optional<Opening> opening;
    Handler<&FieldWindow::OnClickClose> clickClose{"OnClickClose"};
    BackKey<&FieldWindow::OnClickClose> backKey;
};

} // namespace yondel
