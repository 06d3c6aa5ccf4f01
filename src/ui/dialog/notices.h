#pragma once
#include "masterdata/helpers/string_table_helper.h"
#include "ui/dialog/common_dialog_manager.h"

// Dialogs with texts from the string table: the key comes first, the values for its placeholders come last.
namespace yondel {

struct Reading {
    std::function<void()> then;
    bool commonLayer = false;       // shows the dialog on the layer GuiCommon, not on GuiFront
    const Tracked* asker = nullptr; // the notice closes when this object is gone
};
struct Answers {
    std::function<void()> yes, no;
    bool commonLayer = false;
    const Tracked* asker = nullptr; // the question closes when this object is gone
};

///     Tell("DIC_ERROR_COMMUNICATION", {.then = retry, .commonLayer = true});
template <class... A> void Tell(std::string_view key, Reading reading, const A&... values)
{
    CommonDialogManager::Open_Ok({TextOf(key, values...), reading.asker}, std::move(reading.then), reading.commonLayer);
}
///     Tell("DIC_MAIL_TEXT_MAX_PROTECT", limit);
template <class... A> void Tell(std::string_view key, const A&... values) { Tell(key, Reading{}, values...); }

/// Asks with the buttons OK and Cancel.
template <class... A> void Ask(std::string_view key, Answers answers, const A&... values)
{
    CommonDialogManager::Open_OkCancel(
        {TextOf(key, values...), answers.asker}, std::move(answers.yes), std::move(answers.no), answers.commonLayer);
}
///     Ask("DIC_FRIEND_REMOVE_CONFIRM", [id] { Sender().Send(C2A_remove_friend{.target_account_id = id}); });
template <std::invocable Action, class... A> void Ask(std::string_view key, Action onOk, const A&... values)
{
    Ask(key, Answers{std::move(onOk)}, values...);
}

template <class... A> void AskYesNo(std::string_view key, Answers answers, const A&... values)
{
    CommonDialogManager::Open_YesNo(
        {TextOf(key, values...), answers.asker}, std::move(answers.yes), std::move(answers.no), answers.commonLayer);
}
template <std::invocable Action, class... A> void AskYesNo(std::string_view key, Action onYes, const A&... values)
{
    AskYesNo(key, Answers{std::move(onYes)}, values...);
}

/// For routines: waits until no dialog is open.
inline Until DialogClosed()
{
    return Until([] { return !CommonDialogManager::IsCommonDialogOpened(); });
}

} // namespace yondel
