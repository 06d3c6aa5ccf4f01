#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The balloon for a line, with the speaker's face. Closes by itself; a new line replaces it. Not shown while the
/// yondel's guide holds back a battle or an event; otherwise it ends the guide's notice.
class UIRealTimeTalkBalloon final : public WindowBase {
public:
    static void Request(const std::string& text, const std::optional<IconData>& icon, bool isEnabledClickClose,
        std::function<void()> onClosed);

    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::Notification; }
    void Open() override;
    void OnClickClose() { Close(); }

private:
    void Show(const std::string& text, const std::optional<IconData>& icon, bool isEnabledClickClose);
    Routine AutoClose();

    Field<Ref<UILabel>> textLabel{"textLabel"};
    Field<Ref<UIIcon>> characterIcon{"characterIcon"};
    Field<Ref<SceneObject>> closeButton{"closeButton"}; // covers the balloon; without it, taps go through
    Field<float> autoCloseTime{"autoCloseTime", 3};
    Handlers<&UIRealTimeTalkBalloon::OnClickClose> handlers;
    Running AutoCloseRoutine;
};

} // namespace yondel
