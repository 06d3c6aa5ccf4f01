#pragma once
#include "engine/component.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"

#include <functional>
#include <string>

namespace ZumbrelLink {
using namespace engine;

/// The kit's own forms, for trying it out; the game asks with its own windows. Who cancels a form is not answered, but
/// where something else is said.
class LinkUI {
public:
    using TextCallback = std::function<void(const std::string&)>;
    using TwoTextsCallback = std::function<void(const std::string&, const std::string&)>;

    static void ShowNotice(const std::string& title, const std::string& message, std::function<void()> callback = {});
    static void CreateEmailBackup(TextCallback callback); // the address
    /// Answers "regenerate", "delete" or, when closed, nothing.
    static void ShowEmailBackup(const std::string& email, TextCallback callback);
    static void RestoreWithEmailBackup(TwoTextsCallback callback); // the address and its pass code
    static void RegisterPasswordBackup(TextCallback callback);
    static void RestoreWithPasswordBackup(TwoTextsCallback callback); // the player's own and the generated one
    static void InputLinkRestoreToken(TextCallback callback);
    static void InputAge(std::function<void(int year, int month)> callback);
    /// Whether the parents agree; always answered.
    static void CheckParentalControl(std::function<void(bool isPermitted)> callback);
};

/// The device is busy with something that the player waits for.
struct LinkActivityIndicator {
    static void Start();
    static void Stop();
};

/// Lies over the game while a form or the busy sign is shown, and keeps touches from it.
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

/// A question with up to two texts to enter and three buttons. What has no text isn't there.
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

/// Makes the kit's forms known to templates.
void RegisterLinkUI();

} // namespace ZumbrelLink
