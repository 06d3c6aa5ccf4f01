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

/// Asks the player a question with up to four answers. There is only one dialog: a question that is covered by a newer
/// one comes back after it.
class CommonDialog : public WindowBase {
public:
    enum class ButtonType : std::uint32_t { OK = 1, YES = 2, NO = 4, CANCEL = 8 };
    /// Called with the pressed button. It must close the dialog.
    using CB_Dialog = std::function<void(ButtonType, CommonDialog&)>;
    struct DialogRequest {
        std::string text;
        std::optional<std::weak_ptr<const void>> asker; // the question closes when this has expired
        ButtonType buttonFlags = ButtonType::OK;        // the buttons that are shown
        CB_Dialog callback;
        std::string okText, yesText, noText, cancelText;
        std::optional<int> okButtonSe, yesButtonSe, noButtonSe, cancelButtonSe; // none: the button's own sound
        // called when the question closes without an answer
        std::vector<std::function<void()>> onTakenAway;
    };

    void OpenDialog(DialogRequest req, bool isDisplayCommonLayer = false, bool useScroll = false);
    bool IsWaitingAnswer() const { return isWaitingAnswer; }
    /// Closes all questions without an answer.
    void ForceClose();
    /// Closes the questions about the current scene without an answer, because another scene is about to load.
    void LeaveScene();
    /// Closes an answered question and shows the one that it covered. Does nothing while an answer is awaited.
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
    // Optional: without both, long texts can't be scrolled.
    Field<Ref<UIScrollView>> scroll{"scroll"};
    Field<Ref<BoxCollider>> scrollCollider{"scrollCollider"};
    Field<Ref<UILabel>> mainTextLabel{"m_mainTextLabel"};
    Handler<&CommonDialog::OnClickButton> clickButton{"OnClickButton"};
    BackKey<&CommonDialog::OnBackButton> backKey;

    std::vector<Ref<CommonDialogBtn>> buttonList;
    Question shown;
    std::vector<Question> covered; // newest last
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
