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

/// Asks the player a question with up to four answers. There is one: a question that another one covers comes back
/// after it.
class CommonDialog : public WindowBase {
public:
    enum class ButtonType : std::uint32_t { OK = 1, YES = 2, NO = 4, CANCEL = 8 };
    /// It closes the dialog itself.
    using CB_Dialog = std::function<void(ButtonType, CommonDialog&)>;
    struct DialogRequest {
        std::string text;
        std::optional<std::weak_ptr<const void>> asker; // the question closes when this has expired
        ButtonType buttonFlags = ButtonType::OK; // those that are shown
        CB_Dialog callback;
        std::string okText, yesText, noText, cancelText;
        std::optional<int> okButtonSe, yesButtonSe, noButtonSe, cancelButtonSe; // none: the button's own sound
        std::vector<std::function<void()>> onTakenAway;                         // when nobody can answer any more
    };

    void OpenDialog(DialogRequest req, bool isDisplayCommonLayer = false, bool useScroll = false);
    bool IsWaitingAnswer() const { return isWaitingAnswer; }
    /// Takes away all that is asked, without an answer.
    void ForceClose();
    /// As CommonDialogManager::LeaveScene.
    void LeaveScene();
    /// Once it is answered; then the question comes back that it had covered.
    void Close() override;
    CommonDialogBtn* GetButton(ButtonType type) const;
    void OnClickButton(Ref<SceneObject> button);
    void OnBackButton();
    /// Depth of the panel for the next opening only.
    static inline std::optional<int> RequestDepthOnce;

    void OnCreate() override;
    void OnUpdate() override;

private:
    struct Question {
        DialogRequest request;
        bool isDisplayCommonLayer = false, useScroll = false;
        std::optional<int> depth;
        bool IsPointless() const { return request.asker && request.asker->expired(); }
        void TellTakenAway() const;
    };
    void Show();
    void SetScroll(bool useScroll);
    Field<Ref<SceneObject>> btnParent{"m_btnParent"};
    Field<Ref<UILineUp>> buttonLineup{"buttonLineup"};
    // Both may be missing: then long texts must fit.
    Field<Ref<UIScrollView>> scroll{"scroll"};
    Field<Ref<BoxCollider>> scrollCollider{"scrollCollider"};
    Field<Ref<UILabel>> mainTextLabel{"m_mainTextLabel"};
    Handler<&CommonDialog::OnClickButton> clickButton{"OnClickButton"};
    BackKey<&CommonDialog::OnBackButton> backKey;

    std::vector<Ref<CommonDialogBtn>> buttonList;
    Question shown;
    std::vector<Question> covered; // the latest last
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
