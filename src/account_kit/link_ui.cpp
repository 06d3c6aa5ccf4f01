/*
 * Builds modal text forms on one shared overlay and hands the player's answer to a callback. A
 * form goes through Ask, which passes on only Yes, or straight to ShowModal when other buttons
 * matter too. ShowModal raises the overlay's show count and fills a new dialog; Press removes the
 * dialog, lowers the count and then calls the callback, which may open the next form. The busy
 * sign uses the same count, so the overlay disappears once no dialog and no busy sign needs it.
 */
#include "account_kit/link_ui.h"

#include "account_kit/link_system.h"
#include "account_kit/purchases/ui_link_age_confirm_window.h"
#include "resources/resources_manager.h"

#include "engine/numbers.h"
#include "engine/scene.h"
#include "engine/text.h"
#include "engine/ui/plain_template.h"

namespace ZumbrelLink {
namespace {

using Dialog = LinkGenericDialogUI;
using ButtonCode = Dialog::ButtonCode;

/// Uses the template at this path, or a generated one when there is none.
template <class T> T& Make(const std::string& path, Transform* parent)
{
    // The cast gives null both when nothing was loaded and when the asset has another type, so
    // both cases end in the plain template.
    auto shipped = std::dynamic_pointer_cast<const ObjectTemplate>(LoadAsset(path + ".prefab"));
    return Template<T>(shipped ? shipped : PlainTemplate<T>()).Make(parent);
}

/// Only the Yes button calls `callback`. Other buttons show the text `canceled`, unless it is empty.
void Ask(const Dialog::Texts& texts, LinkUI::TwoTextsCallback callback, const std::string& canceled = {})
{
    // The lambda copies the texts and the callback, because a button is pressed after this
    // function has returned and its reference parameters may be gone.
    Dialog::ShowModal(texts, [=](ButtonCode pressed, const std::string& input1, const std::string& input2) {
        if (pressed == ButtonCode::Yes)
            callback(input1, input2);
        else if (!canceled.empty())
            LinkUI::ShowNotice(texts.title, canceled);
    });
}

constexpr const char* forMinors = "未成年の方へ";

} // namespace

void LinkUI::ShowNotice(const std::string& title, const std::string& message, std::function<void()> callback)
{
    // The wrapper is passed even when `callback` is empty: Press ignores a dialog without a
    // callback, so the notice could not be closed otherwise.
    Dialog::ShowModal({.title = title, .message = message, .yes = "了解"}, [=](ButtonCode, auto&, auto&) {
        if (callback) callback();
    });
    LinkSystem::Log("[LINK Notice UI]" + title + "\n" + message);
}

void LinkUI::CreateEmailBackup(TextCallback callback)
{
    LinkSystem::Log("[LINK CreateEmailBackup UI]");
    Ask({.title = "メールアドレス登録",
            .message = "引き継ぎ用のメールアドレスが登録されていません。メールアドレスを入力してください。",
            .input1 = "メールアドレス",
            .yes = "登録",
            .no = "キャンセル"},
        [=](const std::string& email, auto&) { callback(email); });
}

void LinkUI::ShowEmailBackup(const std::string& email, TextCallback callback)
{
    LinkSystem::Log("[LINK ShowEmailBackup UI]");
    // Ask would drop the answers of the No and Other buttons, so this form reads the button
    // itself.
    Dialog::ShowModal({.title = "メールアドレス確認",
                          .message = "引き継ぎ用のメールアドレスは登録済みです。",
                          .notice = email,
                          .yes = "再発行",
                          .no = "閉じる",
                          .other = "登録削除"},
        [=](ButtonCode pressed, auto&, auto&) {
            callback(pressed == ButtonCode::Yes ? "regenerate" : pressed == ButtonCode::Other ? "delete" : "");
        });
}

void LinkUI::RestoreWithEmailBackup(TwoTextsCallback callback)
{
    Ask({.title = "メールアドレス登録",
            .message = "引き継ぎ用のメールアドレスとパスコードを入力してください。",
            .input1 = "メールアドレス",
            .input2 = "パスコード",
            .yes = "引き継ぎ",
            .no = "キャンセル"},
        std::move(callback));
}

void LinkUI::RegisterPasswordBackup(TextCallback callback)
{
    LinkSystem::Log("[LINK RegisterPasswordBackup UI]");
    Ask({.title = "ID 登録",
            .message = "引き継ぎ用の ID を入力してください。",
            .input1 = "ID",
            .yes = "登録",
            .no = "キャンセル"},
        [=](const std::string& userPassword, auto&) { callback(userPassword); });
}

void LinkUI::RestoreWithPasswordBackup(TwoTextsCallback callback)
{
    LinkSystem::Log("[LINK RestoreWithPasswordBackup UI]");
    Ask({.title = "アカウント引き継ぎ",
            .message = "引き継ぎ用の ID とパスワードを入力してください。",
            .input1 = "ID",
            .input2 = "パスワード",
            .yes = "引き継ぎ",
            .no = "キャンセル"},
        std::move(callback));
}

void LinkUI::InputLinkRestoreToken(TextCallback callback)
{
    LinkSystem::Log("[LINK InputLinkRestoreToken UI]");
    static constexpr const char *title = "アカウント引き継ぎ", *canceled = "引き継ぎをキャンセルしました。";
    // Second step, run by the Yes button of the token form. Line breaks are replaced only in the
    // notice: a token of "ab" and "cd" on two lines is shown as "ab cd", while `callback` gets it
    // unchanged.
    const auto confirm = [=](const std::string& token, auto&) {
        Ask(
            {.title = title,
                .message = "引き継ぎを実行しますか？",
                .notice = "引き継ぎトークン: " + Replace(token, "\n", " "),
                .yes = "実行する",
                .no = "キャンセル"},
            [=](auto&, auto&) { callback(token); }, canceled);
    };
    // Both forms get `canceled`, so No shows the same notice at either step, and `callback` isn't
    // called.
    Ask({.title = title,
            .message = "引き継ぎトークンを入力してください。",
            .input1 = "引き継ぎトークン",
            .notice = "引き継ぎトークンはアカウントサイトで入力できます。\n"
                      "引き継ぎトークンを発行してから1分以内に入力してください",
            .yes = "実行",
            .no = "キャンセル"},
        confirm, canceled);
}

void LinkUI::InputAge(std::function<void(int year, int month)> callback)
{
    LinkSystem::Log("[LINK InputAge UI]");
    static constexpr const char *title = "年齢登録", *canceled = "年齢登録をキャンセルしました。";
    const auto confirm = [=](const std::string& yearText, const std::string& monthText) {
        // Both texts must parse. With "1990" and "April" the month is missing, so a notice ends
        // the flow without calling `callback`, and the form isn't opened again.
        const auto year = Parse<int>(yearText), month = Parse<int>(monthText);
        if (!year || !month) return ShowNotice(title, "数字で入力してください。");
        // The question shows the texts as typed, while `callback` gets the parsed numbers: " 1990"
        // and "4" appear as " 1990/4" and arrive as 1990 and 4.
        Ask(
            {.title = title,
                .message = "誕生年と誕生月を登録しますか？",
                .notice = yearText + "/" + monthText,
                .yes = "登録する",
                .no = "キャンセル"},
            [=](auto&, auto&) { callback(*year, *month); }, canceled);
    };
    Ask({.title = title,
            .message = "誕生年と誕生月を入力してください。",
            .input1 = "誕生年",
            .input2 = "誕生月",
            .notice = "誕生年は4桁の西暦で入力してください。",
            .yes = "登録",
            .no = "キャンセル"},
        confirm, canceled);
}

void LinkUI::CheckParentalControl(std::function<void(bool isPermitted)> callback)
{
    LinkSystem::Log("[LINK CheckParentalControl UI]");
    Dialog::ShowModal(
        {.title = forMinors,
            .message = "課金アイテムを買うために、おとうさんやおかあさんに許可（おゆるし）をもらいましたか？",
            .yes = "はい",
            .no = "いいえ"},
        [=](ButtonCode pressed, auto&, auto&) {
            // The refusal notice is opened first but not waited for, so `callback` gets false
            // while the notice is still on the screen.
            if (pressed != ButtonCode::Yes)
                ShowNotice(forMinors, "20歳未満のお客様は保護者の同意なしに課金アイテムを購入することはできません。");
            callback(pressed == ButtonCode::Yes);
        });
}

// Starts aren't counted: after two calls of Start, one Stop ends the indicator.
void LinkActivityIndicator::Start() { LinkOverlayCanvas::Instance().SetBusy(true); }
void LinkActivityIndicator::Stop() { LinkOverlayCanvas::Instance().SetBusy(false); }

LinkOverlayCanvas& LinkOverlayCanvas::Instance()
{
    // Holds the one canvas that all forms share. When the reference is empty, a new canvas is made
    // with a show count of 0, inactive until Show is called.
    static Ref<LinkOverlayCanvas> instance;
    if (!instance) {
        instance = &Make<LinkOverlayCanvas>("ZumbrelLink/UI/LinkOverlayCanvas", nullptr);
        instance->object.SetActive(false);
    }
    return *instance;
}

// Needs one Hide later for each call. With a form and the busy sign the count is 2; closing the
// form leaves 1 and the canvas stays, and stopping the sign gives 0 and turns it off.
LinkOverlayCanvas& LinkOverlayCanvas::Show()
{
    LinkOverlayCanvas& canvas = Instance();
    ++canvas.showCount;
    canvas.object.SetActive(true);
    return canvas;
}

void LinkOverlayCanvas::Hide()
{
    LinkOverlayCanvas& canvas = Instance();
    if (--canvas.showCount <= 0) canvas.object.SetActive(false);
}

void LinkOverlayCanvas::SetBusy(bool isBusy)
{
    // A repeated call must not change the count. Two starts would otherwise add 2 while the stop
    // takes 1 away, and the canvas would keep covering the game. A template without a busy sign
    // shows no indicator.
    if (!busySign || busySign->ActiveSelf() == isBusy) return;
    busySign->SetActive(isBusy);
    if (isBusy)
        Show();
    else
        Hide();
}

void LinkGenericDialogUI::ShowModal(const Texts& texts, LinkGenericDialogCallback callback)
{
    // Show counts this dialog in before it is made, and Press counts it out. Each call makes a new
    // dialog, so several can be open at once, each with its own callback.
    auto& dialog =
        Make<LinkGenericDialogUI>("ZumbrelLink/UI/LinkGenericDialogUI", &LinkOverlayCanvas::Show().transform);
    dialog.callback = std::move(callback);
    dialog.titleText->SetText(texts.title);
    dialog.messageText->SetText(texts.message);
    dialog.noticeText->SetText(texts.notice);
    // The hint also decides visibility: a form that leaves out `input2` gives an empty hint, which
    // hides that field.
    const auto showInput = [](UIInput& input, const std::string& hint) {
        input.SetDefaultText(hint);
        input.object.SetActive(!hint.empty());
    };
    showInput(*dialog.input1, texts.input1);
    showInput(*dialog.input2, texts.input2);
    const auto showButton = [](UIButton& button, const std::string& text) {
        button.object.FirstBelow<UILabel>(true)->SetText(text);
        button.object.SetActive(!text.empty());
    };
    showButton(*dialog.yesButton, texts.yes);
    showButton(*dialog.noButton, texts.no);
    showButton(*dialog.otherButton, texts.other);
}

void LinkGenericDialogUI::OnCreate()
{
    // The handlers look up `callback` when they are pressed, so it can still be set after this
    // method has run.
    yesButton->onClick.Add(*this, [this] { Press(ButtonCode::Yes); });
    noButton->onClick.Add(*this, [this] { Press(ButtonCode::No); });
    otherButton->onClick.Add(*this, [this] { Press(ButtonCode::Other); });
}

void LinkGenericDialogUI::Press(ButtonCode button)
{
    // Taking the callback out first makes a second press find nothing, so one answer is given and
    // the count is lowered once. The local copy also outlives the dialog destroyed below.
    const auto answer = std::exchange(callback, {});
    if (!answer) return; // a button was already pressed
    const bool isYes = button == ButtonCode::Yes;
    // Read before the dialog is destroyed. No and Other pass on empty texts, whatever was typed.
    const std::string text1 = isYes ? input1->Value() : "", text2 = isYes ? input2->Value() : "";
    object.GetScene().Destroy(&object);
    // Comes before the answer, so a callback that opens another form takes the count from 1 to 0
    // and back to 1, which makes the canvas active again.
    LinkOverlayCanvas::Hide();
    answer(button, text1, text2);
}

void RegisterLinkUI()
{
    // This window belongs to the purchase flow, which opens it by the same index to ask for the
    // birth date.
    yondel::RegisterFor<yondel::UILinkAgeConfirmWindow>(yondel::WindowIndex::LinkAgeConfirmWindow);
    RegisterComponent<LinkOverlayCanvas>();
    RegisterComponent<LinkGenericDialogUI>();
}

} // namespace ZumbrelLink
