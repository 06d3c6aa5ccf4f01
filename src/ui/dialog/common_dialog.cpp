/*
 * Shows one question at a time in a single window and keeps the covered ones in a stack.
 * OpenDialog files the new question and Show fills the window from it; a button press or the back
 * key ends the wait and runs the callback, and Close then brings back the newest covered question
 * or closes the window. OnUpdate withdraws questions whose askers have expired, and ForceClose and
 * LeaveScene use the same path by making askers expire. The flag isWaitingAnswer ties this
 * together: Close refuses to work until it has been cleared.
 */
#include "ui/dialog/common_dialog.h"

#include "core/names.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "ui/window/window_manager.h"

#include "engine/enum_names.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"

namespace yondel {

using ButtonType = CommonDialog::ButtonType;
// Single buttons only: a combination such as OK | CANCEL has no name here.
constexpr EnumName<ButtonType> buttonTypeNames[] = {
    {ButtonType::OK, "OK"}, {ButtonType::YES, "YES"}, {ButtonType::NO, "NO"}, {ButtonType::CANCEL, "CANCEL"}};
bool ReadName(std::string_view name, ButtonType& type) { return FindName(buttonTypeNames, name, type); }

void CommonDialogBtn::OnCreate()
{
    // Remembered before Setup changes the sound, so that a question without a sound of its own
    // doesn't inherit that of the question before.
    if (buttonEvent) defaultSE = buttonEvent->SeID();
}
void CommonDialogBtn::Setup(bool enable, const std::string& text, std::optional<int> seid)
{
    // Also undoes the lock that OnClickButton put on the button when an earlier question was
    // answered.
    SetButtonLock(!enable);
    SetButtonEnable(true);
    if (textLabel) textLabel->SetText(text);
    if (buttonEvent) buttonEvent->ChangeSe(seid.value_or(defaultSE));
}
void CommonDialogBtn::SetButtonEnable(bool enable)
{
    if (uiButton) uiButton->SetEnabled(enable);
}
// Locking deactivates the button, while SetButtonEnable leaves it active and changes only its
// enabled state.
void CommonDialogBtn::SetButtonLock(bool is_lock) { UIUtility::SetActive(uiButton, !is_lock); }

void CommonDialog::OnCreate()
{
    if (btnParent) {
        for (CommonDialogBtn* button : btnParent->Below<CommonDialogBtn>(true)) buttonList.emplace_back(button);
    }
    defaultDepth = NowPanelDepth();
}

// A question still waiting is moved to the stack, but one that was already answered is simply
// overwritten. This lets a callback open a follow-up question before the old one has closed.
void CommonDialog::OpenDialog(DialogRequest req, bool isDisplayCommonLayer, bool useScroll)
{
    const auto askForScene = [](DialogRequest& request) {
        if (const auto& scene = WindowManager::GetInstance(); scene && !request.asker) request.asker = scene->Life();
    };
    if (IsOpen() && isWaitingAnswer) {
        askForScene(shown.request);
        covered.push_back(std::move(shown));
    }
    // A mere notice with OK, or a question on the common layer, isn't tied to the scene here. It
    // becomes so when a newer question covers it.
    if (req.buttonFlags != ButtonType::OK && !isDisplayCommonLayer) askForScene(req);
    shown = {std::move(req), isDisplayCommonLayer, useScroll, std::exchange(RequestDepthOnce, {})};
    // The same text is asked only once, and only a few questions are kept: a server could send them without end.
    constexpr std::size_t limit = 8;
    auto replaced =
        std::ranges::find_if(covered, [&](const Question& other) { return other.request.text == shown.request.text; });
    // When a ninth question is about to be covered, the oldest gives way, so eight remain below
    // the one shown.
    if (replaced == covered.end() && covered.size() > limit) replaced = covered.begin();
    Question dropped;
    if (replaced != covered.end()) {
        dropped = std::move(*replaced);
        covered.erase(replaced);
    }
    // The same text without a callback doesn't replace the callback of the earlier question.
    if (dropped.request.callback && !shown.request.callback && dropped.request.text == shown.request.text)
        std::swap(dropped.request, shown.request);
    Show();
    // Comes last because these actions are foreign code and may open a dialog themselves; by now
    // the new question is completely set up. If nothing was dropped, the list is empty.
    dropped.TellTakenAway();
}

void CommonDialog::Show()
{
    const DialogRequest& req = shown.request;
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    isWaitingAnswer = true;
    const int layer = shown.isDisplayCommonLayer ? LayerUtility::GuiCommon.Layer : LayerUtility::GuiFront.Layer;
    UIUtility::SetLayer(&object, layer);
    WindowBase::Open();
    for (const auto& button : buttonList) {
        const auto setup = [&](const std::string& text, std::optional<int> se) {
            // Buttons that the request doesn't name are locked, which takes them out of the row
            // that is lined up below.
            button->Setup(HasAny(req.buttonFlags, button->Type()), text, se);
        };
        switch (button->Type()) {
        case ButtonType::OK:
            setup(req.okText, req.okButtonSe);
            break;
        case ButtonType::YES:
            setup(req.yesText, req.yesButtonSe);
            break;
        case ButtonType::NO:
            setup(req.noText, req.noButtonSe);
            break;
        case ButtonType::CANCEL:
            setup(req.cancelText, req.cancelButtonSe);
            break;
        }
    }
    if (buttonLineup) {
        buttonLineup->Reposition();
        buttonLineup->Centering(Vec3(0));
    }
    if (mainTextLabel) mainTextLabel->SetText(req.text);
    SetScroll(shown.useScroll);
    if (UIPanel* panel = uiPanel()) {
        // The depth is stored with the question, so a covered one gets its own depth back when it
        // returns.
        const int depth = shown.depth.value_or(defaultDepth);
        panel->SetDepth(depth);
        // One above the dialog's panel, so that the text isn't drawn behind it.
        if (scroll) scroll->Panel().SetDepth(depth + 1);
    }
    object.GetScene().Service<TouchInput>().IgnoreRepeatedTaps(object);
}

void CommonDialog::SetScroll(bool useScroll)
{
    if (!scroll || !scrollCollider) return;
    UIPanel& panel = scroll->Panel();
    panel.UpdateAnchors();
    // Long texts scroll even if nobody asked for it: a label 300 high in a view of 200 turns
    // scrolling on. The anchors are updated first because the view's size is read here.
    const bool on = useScroll || (mainTextLabel && panel.ViewSize().y < static_cast<float>(mainTextLabel->Height()));
    scroll->contentPivot = on ? Pivot::TopLeft : Pivot::Left; // applies also when the text is laid out later
    scroll->ResetPosition();
    scrollCollider->SetEnabled(on);
    UIUtility::SetActive(scroll->verticalScrollBar, on);
}

void CommonDialog::OnClickButton(Ref<SceneObject> pressed)
{
    if (isWaitingAnswer && shown.IsPointless()) return OnUpdate(); // the asker has gone since the last frame
    // Must be cleared before the callback runs, or the callback's call of Close would do nothing.
    isWaitingAnswer = false;
    CommonDialogBtn* button = pressed ? pressed->Get<CommonDialogBtn>() : nullptr;
    if (!button) return;
    button->SetButtonLock(true); // a second tap must not answer again
    // A copy, because the callback may close the dialog or open another, and both replace `shown`
    // while the function is still running.
    const CB_Dialog callback = shown.request.callback;
    if (callback)
        callback(button->Type(), *this);
    else
        Close();
}

void CommonDialog::OnBackButton()
{
    // Takes the mildest answer on offer: a yes/no question is answered with NO. YES is never
    // chosen, so with YES alone the key does nothing.
    for (const ButtonType type : {ButtonType::CANCEL, ButtonType::NO, ButtonType::OK}) {
        CommonDialogBtn* button = GetButton(type);
        if (button && button->object.Active()) return OnClickButton(&button->object);
    }
}

CommonDialogBtn* CommonDialog::GetButton(ButtonType type) const
{
    for (const auto& button : buttonList)
        if (button && button->Type() == type) return button.Get();
    return nullptr;
}

void CommonDialog::Close()
{
    if (isWaitingAnswer || !IsOpen()) return;
    if (!covered.empty()) {
        // The window isn't closed in between; Show sets it up anew for the older question.
        shown = std::move(covered.back());
        covered.pop_back();
        return Show();
    }
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    WindowBase::Close();
    // Releases the callback and whatever it has captured.
    shown = {};
}

void CommonDialog::ForceClose()
{
    for (Question& question : covered) question.request.asker.emplace();
    shown.request.asker.emplace(); // an empty asker counts as gone
    OnUpdate();
    // Needed if the question shown was already answered but is still open, since OnUpdate leaves
    // such a one alone.
    Close();
}

void CommonDialog::LeaveScene()
{
    const auto& windows = WindowManager::GetInstance();
    if (!windows) return;
    const auto scene = windows->Life().lock();
    const auto forget = [&](Question& question) {
        // Questions without an asker, or with one other than the scene, survive the change.
        if (question.request.asker && question.request.asker->lock() == scene) question.request.asker.emplace();
    };
    std::ranges::for_each(covered, forget);
    forget(shown);
    OnUpdate();
}

/// Closes the questions whose askers are gone.
void CommonDialog::OnUpdate()
{
    // Moves the expired questions to the end and keeps the order of the others, whose newest must
    // stay last.
    const auto pointless = std::ranges::stable_partition(covered, std::not_fn(&Question::IsPointless));
    std::vector<Question> gone(std::move_iterator(pointless.begin()), std::move_iterator(pointless.end()));
    covered.erase(pointless.begin(), pointless.end());
    if (isWaitingAnswer && shown.IsPointless()) {
        // Without this, Close would return at once. With it, Close shows the next covered
        // question, and the expired ones are already out of the stack.
        isWaitingAnswer = false;
        gone.push_back(std::exchange(shown, {}));
        Close();
    }
    // Runs on a local list after all changes, because an action may open a question and so alter
    // `covered` and `shown`.
    for (const Question& question : gone) question.TellTakenAway();
}

void CommonDialog::Question::TellTakenAway() const
{
    for (const auto& action : request.onTakenAway) SafeInvoke(action);
}

} // namespace yondel
