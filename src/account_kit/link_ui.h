#pragma once
#include "engine/component.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"

#include <functional>
#include <string>

namespace ZumbrelLink {
using namespace engine;

/// Simple forms of the kit, for testing; the game has its own windows. Unless noted otherwise, a cancelled form doesn't
/// call its callback.
class LinkUI {
public:
    using TextCallback = std::function<void(const std::string&)>;
    using TwoTextsCallback = std::function<void(const std::string&, const std::string&)>;

    static void ShowNotice(const std::string& title, const std::string& message, std::function<void()> callback = {});
    static void CreateEmailBackup(TextCallback callback); // the callback gets the address
    /// The callback gets "regenerate", "delete", or an empty text when the form is closed.
    static void ShowEmailBackup(const std::string& email, TextCallback callback);
    static void RestoreWithEmailBackup(TwoTextsCallback callback); // the callback gets the address and its passcode
    static void RegisterPasswordBackup(TextCallback callback);
    // the callback gets the ID that the player has chosen for the backup, and the generated password
    static void RestoreWithPasswordBackup(TwoTextsCallback callback);
    static void InputLinkRestoreToken(TextCallback callback);
    static void InputAge(std::function<void(int year, int month)> callback);
    /// Asks whether the parents agree. The callback is always called.
    static void CheckParentalControl(std::function<void(bool isPermitted)> callback);
};

/// Shows a busy indicator while the player waits for the device.
struct LinkActivityIndicator {
    static void Start();
    static void Stop();
};

/// Covers the game and blocks touches while a form or the busy indicator is shown.
class LinkOverlayCanvas final : public Component {
public:
    static LinkOverlayCanvas& Instance();
    static LinkOverlayCanvas& Show();
    static void Hide();
    void SetBusy(bool isBusy);

private:
    Field<Ref<SceneObject>> busySign{"busySign"};
    int showCount = 0;
};

/// A dialog with up to two text fields and three buttons. Parts without a text are hidden.
class LinkGenericDialogUI final : public Component {
public:
    enum class ButtonCode { Yes, No, Other };
    using LinkGenericDialogCallback =
        std::function<void(ButtonCode, const std::string& input1, const std::string& input2)>;
    struct Texts {
        std::string title, message, input1{}, input2{}, notice{}, yes, no{}, other{};
    };
    static void ShowModal(const Texts& texts, LinkGenericDialogCallback callback);

private:
    void OnCreate() override;
    void Press(ButtonCode button);
    Field<Ref<UILabel>> titleText{"titleText"}, messageText{"messageText"}, noticeText{"noticeText"};
    Field<Ref<UIInput>> input1{"input1"}, input2{"input2"};
    Field<Ref<UIButton>> yesButton{"yesButton"}, noButton{"noButton"}, otherButton{"otherButton"};
    LinkGenericDialogCallback callback;
};

/// Registers the kit's forms as components for templates.
void RegisterLinkUI();

} // namespace ZumbrelLink
