/*
 * Builds the requests for the common dialog and passes them to the one instance, which is made on
 * first use. The functions with an underscore take an action for each answer and wrap them with
 * Closing into one callback; those without take the callback itself, which then has to close the
 * dialog. Both ways end in Open. Actions for a question that closes unanswered are collected
 * beforehand and handed to the next question that opens.
 */
#include "ui/dialog/common_dialog_manager.h"

#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"

#include "engine/log.h"
#include "engine/ui/plain_template.h"

namespace yondel {
namespace {

using ButtonType = CommonDialog::ButtonType;
using Manager = CommonDialogManager;

/// Runs the action of the pressed button and closes the dialog, even if the action throws, because that button is
/// already locked.
CommonDialog::CB_Dialog Closing(
    ButtonType one, Manager::ResultAction first, ButtonType other = {}, Manager::ResultAction second = {})
{
    // Captures by value, since the callback is kept in the request long after this function has
    // returned. A button that is neither `one` nor `other` runs nothing and just closes the
    // dialog; the default `other` is 0, which is no button.
    return [=](ButtonType pressed, CommonDialog& dialog) {
        Guard("answer to a dialog", [&] {
            if (pressed == one)
                SafeInvoke(first);
            else if (pressed == other)
                SafeInvoke(second);
        });
        // If the action has opened another question, the dialog is waiting again, and this call
        // leaves the new question open.
        dialog.Close();
    };
}
std::string CancelText(const std::string& text)
{
    // Callers without a text of their own pass an empty one and get the common word for cancel.
    return text.empty() ? StringTableHelper::Get("DIC_CMN_CANCEL") : text;
}

} // namespace

void Manager::Open_Ok(const DialogText& text, ResultAction ok_action, bool isDisplayCommonLayer, bool useScroll)
{
    // Without an action the callback stays empty, and the dialog then closes by itself when OK is
    // pressed.
    OpenOk(text, ok_action ? Closing(ButtonType::OK, std::move(ok_action)) : CommonDialog::CB_Dialog(),
        isDisplayCommonLayer, useScroll);
}

void Manager::Open_OkCancel(const DialogText& text, ResultAction ok_action, ResultAction cancel_action,
    bool isDisplayCommonLayer, Se okSe, Se cancelSe, bool useScroll)
{
    // Wrapped even if both actions are empty, as the callback still has to close the dialog.
    OpenOkCancel(text, Closing(ButtonType::OK, std::move(ok_action), ButtonType::CANCEL, std::move(cancel_action)),
        isDisplayCommonLayer, okSe, cancelSe, useScroll);
}

void Manager::Open_YesNo(const DialogText& text, ResultAction yes_action, ResultAction no_action,
    bool isDisplayCommonLayer, Se yesSe, Se noSe, bool useScroll)
{
    OpenYesNo(text, Closing(ButtonType::YES, std::move(yes_action), ButtonType::NO, std::move(no_action)),
        isDisplayCommonLayer, yesSe, noSe, useScroll);
}

void Manager::Open_TwoEditedText(const DialogText& text, const std::string& leftText, const std::string& rightText,
    ResultAction yes_action, ResultAction no_action, bool isDisplayCommonLayer, bool useScroll)
{
    // The left text belongs to YES and the right one to NO, so `yes_action` answers the left
    // button.
    OpenTwoEditedText(text, leftText, rightText,
        Closing(ButtonType::YES, std::move(yes_action), ButtonType::NO, std::move(no_action)), isDisplayCommonLayer,
        useScroll);
}

// The first choice is the YES button and the second is OK. Mind the order of the sounds, which is
// the other way round: OK before YES. Cancel has no action and only closes the dialog.
void Manager::Open_TwoEditedTextCancel(const DialogText& text, const std::string& choice1, const std::string& choice2,
    ResultAction yes_action, ResultAction ok_action, const std::string& cancelText, bool isDisplayCommonLayer, Se okSe,
    Se yesSe, Se cancelSe, bool useScroll)
{
    OpenTwoEditedTextCancel(text, choice1, choice2, cancelText,
        Closing(ButtonType::YES, std::move(yes_action), ButtonType::OK, std::move(ok_action)), isDisplayCommonLayer,
        okSe, yesSe, cancelSe, useScroll);
}

void Manager::OpenOk(const DialogText& text, CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer, bool useScroll)
{
    // Only the text of the button in buttonFlags is filled in; the others stay hidden and need
    // none.
    Open({.text = text.text,
             .asker = text.asker,
             .buttonFlags = ButtonType::OK,
             .callback = std::move(cb),
             .okText = StringTableHelper::Get("DIC_CMN_OK")},
        isDisplayCommonLayer, useScroll);
}

void Manager::OpenOkCancel(
    const DialogText& text, CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer, Se okSe, Se cancelSe, bool useScroll)
{
    // A sound that isn't given leaves the button with the one it had when it was created. The same
    // holds for the other functions that take sounds.
    Open({.text = text.text,
             .asker = text.asker,
             .buttonFlags = ButtonType::OK | ButtonType::CANCEL,
             .callback = std::move(cb),
             .okText = StringTableHelper::Get("DIC_CMN_OK"),
             .cancelText = CancelText({}),
             .okButtonSe = okSe,
             .cancelButtonSe = cancelSe},
        isDisplayCommonLayer, useScroll);
}

void Manager::OpenYesNo(
    const DialogText& text, CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer, Se yesSe, Se noSe, bool useScroll)
{
    Open({.text = text.text,
             .asker = text.asker,
             .buttonFlags = ButtonType::YES | ButtonType::NO,
             .callback = std::move(cb),
             .yesText = StringTableHelper::Get("DIC_CMN_YES"),
             .noText = StringTableHelper::Get("DIC_CMN_NO"),
             .yesButtonSe = yesSe,
             .noButtonSe = noSe},
        isDisplayCommonLayer, useScroll);
}

// The callback receives three different answers and has to close the dialog after each of them,
// also after CANCEL.
void Manager::OpenYesNoCancel(const DialogText& text, CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer, Se okSe,
    Se noSe, Se cancelSe, bool useScroll)
{
    Open({.text = text.text,
             .asker = text.asker,
             .buttonFlags = ButtonType::YES | ButtonType::NO | ButtonType::CANCEL,
             .callback = std::move(cb),
             .yesText = StringTableHelper::Get("DIC_CMN_YES"),
             .noText = StringTableHelper::Get("DIC_CMN_NO"),
             .cancelText = CancelText({}),
             .okButtonSe = okSe,
             .noButtonSe = noSe,
             .cancelButtonSe = cancelSe},
        isDisplayCommonLayer, useScroll);
}

void Manager::OpenTwoEditedText(const DialogText& text, const std::string& leftText, const std::string& rightText,
    CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer, bool useScroll)
{
    // Sets no sounds, so both buttons keep their own.
    Open({.text = text.text,
             .asker = text.asker,
             .buttonFlags = ButtonType::YES | ButtonType::NO,
             .callback = std::move(cb),
             .yesText = leftText,
             .noText = rightText},
        isDisplayCommonLayer, useScroll);
}

void Manager::OpenTwoEditedTextCancel(const DialogText& text, const std::string& yesText, const std::string& okText,
    const std::string& cancelText, CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer, Se okSe, Se yesSe,
    Se cancelSe, bool useScroll)
{
    // OK serves as a second choice beside YES here, which gives three answers with free texts. The
    // back key still picks CANCEL, as that comes first in its order.
    Open({.text = text.text,
             .asker = text.asker,
             .buttonFlags = ButtonType::OK | ButtonType::YES | ButtonType::CANCEL,
             .callback = std::move(cb),
             .okText = okText,
             .yesText = yesText,
             .cancelText = CancelText(cancelText),
             .okButtonSe = okSe,
             .yesButtonSe = yesSe,
             .cancelButtonSe = cancelSe},
        isDisplayCommonLayer, useScroll);
}

void Manager::Open(CommonDialog::DialogRequest req, bool isDisplayCommonLayer, bool useScroll)
{
    const auto& manager = GetInstance();
    // Without a manager the request is dropped silently: neither its callback nor an action for an
    // unanswered close is called.
    if (!manager) return;
    // Takes the collected actions away from the manager, so they belong to this question alone.
    // With an action added before questions A and B are opened in turn, only A carries it.
    // Whatever the request held in this field is replaced.
    req.onTakenAway = std::exchange(manager->forceCloseActions, {});
    manager->dialog().OpenDialog(std::move(req), isDisplayCommonLayer, useScroll);
}

CommonDialog& Manager::dialog()
{
    if (!made) {
        // If no prefab is assigned, a plain template stands in, so a dialog can be made either
        // way.
        const Template<CommonDialog> from =
            dialogPrefab ? Template<CommonDialog>(dialogPrefab) : Template<CommonDialog>(PlainTemplate<CommonDialog>());
        made = UIUtility::InstantiateGetComponent(&object, from);
        // Stays hidden until the first question opens it.
        made->object.SetActive(false);
    }
    return *made;
}

// Looks at `made` directly, because dialog() would create the window just to answer the question.
bool Manager::IsCommonDialogOpened() { return GetInstance() && GetInstance()->made && GetInstance()->made->IsOpen(); }

void Manager::ForceClose()
{
    const auto& manager = GetInstance();
    if (!manager || !manager->made) return;
    // These were added but not yet handed to a question. They are taken out first, because closing
    // runs the actions of the open questions, and if one of those opened a new dialog, Open would
    // attach these to it.
    const auto actions = std::exchange(manager->forceCloseActions, {});
    manager->made->ForceClose();
    for (const ResultAction& action : actions) SafeInvoke(action);
}

void Manager::LeaveScene()
{
    // Nothing to do if no dialog was ever made. Actions still waiting for their question are left
    // as they are, unlike in ForceClose.
    if (const auto& manager = GetInstance(); manager && manager->made) manager->made->LeaveScene();
}

// Must be called before the question is opened, as Open collects the actions at that moment. The
// action isn't run if the player answers.
void Manager::AddForceCloseAction(ResultAction callback)
{
    if (const auto& manager = GetInstance()) manager->forceCloseActions.push_back(std::move(callback));
}

void Manager::OnDestroy()
{
    // Done first, so that nothing can reach the dialog through GetInstance while it is being
    // deleted.
    RemoveInstance(*this);
    if (made) made->DeleteThisObject();
}

} // namespace yondel
