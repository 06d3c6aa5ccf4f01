#pragma once
#include "ui/layout/ui_line_up.h"
#include "ui/widget/ui_yondel_button_event.h"
#include "ui/window/window_base.h"

#include "engine/physics/physics.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_scroll_view.h"

namespace yondel {

class CommonDialogBtn;

/// Asks the player a question with up to four answers. There is one, and a new question replaces the one it shows.
class CommonDialog : public WindowBase {
public:
    enum class ButtonType : std::uint32_t { OK = 1, YES = 2, NO = 4, CANCEL = 8 };
    enum class Result : std::int32_t { Success = 0, Error_OvreWrite = -1 }; // answered, or replaced before that
    /// It closes the dialog itself, once it is answered.
    using CB_Dialog = std::function<void(Result, ButtonType, CommonDialog&)>;
    struct DialogRequest {
        std::string text;
        ButtonType buttonFlags = ButtonType::OK; // those that are shown
        CB_Dialog callback;
        std::string okText, yesText, noText, cancelText;
        std::optional<int> okButtonSe, yesButtonSe, noButtonSe, cancelButtonSe; // none: the button's own sound
    };

    void OpenDialog(DialogRequest req, bool isDisplayCommonLayer = false, bool useScroll = false);
    bool IsWaitingAnswer() const { return isWaitingAnswer; }
    /// Away without an answer.
    void ForceClose();
    void Close() override;
    CommonDialogBtn* GetButton(ButtonType type) const;
    void OnClickButton(Ref<SceneObject> button);
    void OnBackButton();
    /// Depth of the panel for the next opening only.
    static inline std::optional<int> RequestDepthOnce;
    /// For the manager: a question ends, with an answer or without.
    std::function<void(bool answered)> onEnd;

    void OnCreate() override;

private:
    void SetScroll(bool useScroll);
    Field<Ref<SceneObject>> btnParent{"btnParent"};
    Field<Ref<UILineUp>> buttonLineup{"buttonLineup"};
    // Both may be missing: then long texts must fit.
    Field<Ref<UIScrollView>> scroll{"scroll"};
    Field<Ref<BoxCollider>> scrollCollider{"scrollCollider"};
    Field<Ref<UILabel>> mainTextLabel{"mainTextLabel"};
    Handler<&CommonDialog::OnClickButton> clickButton{"OnClickButton"};
    BackKey<&CommonDialog::OnBackButton> backKey;

    std::vector<Ref<CommonDialogBtn>> buttonList;
    CB_Dialog callback;
    int defaultDepth = 0;
    bool isWaitingAnswer = false;
};
constexpr CommonDialog::ButtonType operator|(CommonDialog::ButtonType a, CommonDialog::ButtonType b)
{
    return CommonDialog::ButtonType(std::uint32_t(a) | std::uint32_t(b));
}
constexpr bool HasAny(CommonDialog::ButtonType flags, CommonDialog::ButtonType wanted)
{
    return (std::uint32_t(flags) & std::uint32_t(wanted)) != 0;
}
bool ReadName(std::string_view name, CommonDialog::ButtonType& type);

class CommonDialogBtn : public YondelBehaviour {
public:
    CommonDialog::ButtonType Type() const { return type; }
    void Setup(bool enable, const std::string& text, std::optional<int> seid);
    void SetButtonEnable(bool enable);
    void SetButtonLock(bool is_lock);
    void OnCreate() override;

private:
    Field<Ref<UILabel>> textLabel{"textLabel"};
    Field<Ref<UIYondelButtonEvent>> buttonEvent{"buttonEvent"};
    Field<CommonDialog::ButtonType> type{"button", CommonDialog::ButtonType::OK};
    Field<Ref<UIButton>> uiButton{"uiButton"};
    int defaultSE = 0;
};

} // namespace yondel
