/*
 * Runs a tutorial script as one routine that steers the overlay from step to step. Run blocks
 * touches with an invisible shade and hands the script to RunToEnd, which closes the window
 * whether the script ends or throws. The tap steps call Explain, which covers the screen anew and
 * shows the balloon, and then AwaitTap, which moves the light and the pointer in each frame until
 * the tap comes. The script then has to do what the control would have done. Changes to the
 * surroundings register an undo through Finally, and OnDisappear runs the undos in reverse order.
 */
#include "menus/tutorials/ui_tutorial_menu_base.h"

#include "core/object_helpers.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "input_sound/input/input_control.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/tutorials/ui_tutorial_overlay.h"
#include "net/answers.h"
#include "player/surroundings.h"
#include "resources/wait_for_content.h"
#include "social/chat/chat_log_model.h"
#include "story/event_scene_manager.h"
#include "story/ui_drama.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/waiting.h"

#include "engine/log.h"
#include "engine/ui/into_sight.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

using Level = UITutorialOverlay::Level;
constexpr double stepTimeLimit = 15 + answerTimeLimit; // in seconds; a step may show a reply of a slow server

// Does nothing without a manager, so an undo may call it after the manager has gone.
void Switch(bool TutorialManager::* flag, bool on)
{
    if (const auto& tutorials = TutorialManager::GetInstance()) (*tutorials).*flag = on;
}

int PlayingDrama() { return UIDrama::Instance ? UIDrama::Instance->PlayingCode : 0; }

std::string TextOrNone(const std::string& key) { return key.empty() ? key : TextOf(key); }

/// None while the control isn't visible.
std::optional<Rect> AreaOf(const Ref<SceneObject>& control)
{
    if (!control || !control->Active()) return {};
    const Rect own = WidgetBounds(*control, control->transform);
    const UIRect* rect = control->Above<UIRect>();
    if (own.Empty() || !rect) return {};
    const Vec2 a(control->transform.WorldPoint({own.left, own.bottom, 0})),
        b(control->transform.WorldPoint({own.right, own.top, 0}));
    // The corners are sorted because a mirrored control swaps them: (50, 10) and (-50, 40) give
    // the low corner (-50, 10) and the size (100, 30).
    const Rect area = Rect::At(glm::min(a, b), glm::abs(b - a));
    const Vec2 middle = area.Center();
    // The middle decides: a control half scrolled out of its panel still counts as visible while
    // its middle shows.
    const bool isCutOff = rect->Panel() && !rect->Panel()->Shows(Vec3(middle, 0));
    return isCutOff || !ScreenOf(*rect).Bounds().Contains(middle) ? std::nullopt : std::optional(area);
}

/// The area to leave unshaded for a control. In a small dialog it is the whole dialog, so that the player can read the
/// text.
std::optional<Rect> LitFor(const Ref<SceneObject>& control)
{
    const auto own = AreaOf(control);
    if (!own) return {};
    const Transform* board = control->transform.Parent();
    while (board && board->object.name != "board") board = board->Parent();
    const auto* plate = board ? board->object.Get<UIWidget>() : nullptr;
    if (!plate) return own;
    const Rect all = plate->LocalRect(), screen = ScreenOf(*plate).Bounds();
    const Vec2 low(board->WorldPoint({all.left, all.bottom, 0})), high(board->WorldPoint({all.right, all.top, 0}));
    const Vec2 size = high - low;
    // On a screen of 1000 x 600 the limit is 300000: a board of 500 x 400 is lit whole, while one
    // of 800 x 500 leaves just the control lit.
    return size.x * size.y < screen.Width() * screen.Height() / 2 ? Rect::At(low, size) : own;
}

} // namespace

UITutorialMenuBase::UITutorialMenuBase() = default;

void UITutorialMenuBase::HideOverlays() { overlay->Uncover(); }

void UITutorialMenuBase::OnAppear()
{
    using enum WindowIndex;
    for (const WindowIndex index : {ChatWindow, YondelWarpWindow, UserInformation, UserInformationCharacter})
        if (WindowManager::IsActiveWindow(index)) WindowManager::Close(index);
    ChatLogModel::GetChatLog().ChatWindowOpend = false;
    // Leaving the place closes the menus that the tutorial leads through. Deleting the window ends the tutorial without
    // setting its flag.
    if (const auto& field = FieldScene::GetInstance(); field && ThisWindowIndex)
        Hear(field->OnLeavePlace, [window = *ThisWindowIndex] { WindowManager::Delete(window); });
}

void UITutorialMenuBase::OnDisappear()
{
    exhibit = nullptr;
    // Added last, so it runs first in the loop below, right after this check of the instance. The
    // code is compared so that a drama which has followed this one stays open.
    if (const auto drama = std::exchange(playingDrama, {}); drama && UIDrama::Instance)
        Finally([drama] {
            if (UIDrama::Instance->PlayingCode == *drama) WindowManager::Close(WindowIndex::Drama);
        });
    // The list is taken out first, so that an undo that calls Finally can't change it during the
    // loop.
    const auto all = std::exchange(undos, {});
    for (auto undo = all.rbegin(); undo != all.rend(); ++undo) Guard("the end of a tutorial", *undo);
}

bool UITutorialMenuBase::IsInterrupted() const
{
    const int drama = PlayingDrama();
    // Suppose the tutorial began during drama 12 and plays 30 itself: neither counts, but 40 does.
    // An empty playingDrama differs from every code.
    return (drama != 0 && drama != dramaBefore && drama != playingDrama) || EventSceneManager::IsEvent() ||
           WindowManager::IsActiveWindow(WindowIndex::QuestOrder) ||
           WindowManager::IsActiveWindow(WindowIndex::QuestReward);
}

/// Nothing can be touched through the shade, and the tutorial would wait until it is closed.
void UITutorialMenuBase::OnUpdate()
{
    if (PlayingDrama() != dramaBefore) dramaBefore = 0; // its continuation interrupts, too
    overlay->GiveWay(IsInterrupted());
}

void UITutorialMenuBase::Run(Routine script)
{
    Switch(&TutorialManager::TutorialCharacterMenuPopup, true);
    Finally([] { Switch(&TutorialManager::TutorialCharacterMenuPopup, false); });
    if (const auto& field = FieldManager::GetInstance()) field->AbortAutopilot();
    // Taken before the script starts; otherwise IsInterrupted would count the drama that is still
    // playing as something new, and the overlay would give way to it.
    dramaBefore = PlayingDrama();
    overlay->Cover(0);
    StartRoutine(RunToEnd(std::move(script)));
}

Routine UITutorialMenuBase::RunToEnd(Routine script)
{
    try {
        co_await std::move(script);
    } catch (const std::exception& error) {
        Log(LogKind::Warning, object.name + " ends early: " + error.what());
    }
    Close();
}

Routine UITutorialMenuBase::Pause() { co_await Seconds(WaitSecond); }

Routine UITutorialMenuBase::Drama(int dramaId, int index, float alpha, std::vector<WindowIndex> hidden)
{
    // the server may have shown the loading screen since the tutorial began
    co_await Until([] { return !Surroundings::IsLoadingScreenShown(); });
    // A drama can't begin before the player has closed these windows.
    for (const WindowIndex window : WaitUIProcessController::GetWindowIndexes(WindowIndex::Drama))
        co_await LetPlayerClose(window);
    overlay->Cover(alpha, Level::BehindDrama);
    // Cover clears the light, so the exhibit is lit after it. Its area is taken once and doesn't
    // follow a moving control, and the exchange keeps it from being lit in the next drama, too.
    overlay->Light(AreaOf(std::exchange(exhibit, nullptr)));
    for (const WindowIndex window : hidden) Hide(window);
    const Signal hasEnded;
    // Set before Play, so that OnUpdate doesn't take the script's own drama for an interruption.
    playingDrama = dramaId;
    UIDrama::Play(dramaId, index, hasEnded.Raiser());
    co_await Until(hasEnded);
    playingDrama.reset();
    overlay->Cover(0);
    for (const WindowIndex window : hidden) Hide(window, false);
}

// Nothing here closes the window when the drama ends. That is left to onEnd, which must not be
// empty because it is called unchecked.
void UITutorialMenuBase::PlayDramaAndFilter(int dramaId, int index, std::function<void()> onEnd)
{
    StartRoutine(DramaThen(dramaId, index, std::move(onEnd)));
}

Routine UITutorialMenuBase::DramaThen(int dramaId, int index, std::function<void()> onEnd)
{
    co_await Drama(dramaId, index);
    HideOverlays();
    onEnd();
}

void UITutorialMenuBase::Explain(const std::string& text, float height, float alpha)
{
    // Cover hides the balloon, so the text has to be shown after it.
    overlay->Cover(alpha);
    if (!text.empty()) overlay->Balloon().Show(text, height);
}

Routine UITutorialMenuBase::AwaitTap(Area lit, Area tapped)
{
    const auto& time = object.GetScene().time;
    for (double lastSeen = time.realNow; !overlay->TakeTap(); co_await NextFrame()) {
        const auto area = tapped();
        // The clock restarts in each frame in which the control is visible, so the player may take
        // any time to tap. It runs on only while there is nothing to tap, the overlay isn't giving
        // way and no content is coming.
        if (area || overlay->GivesWay() || IsContentComing()) lastSeen = time.realNow;
        if (time.realNow - lastSeen > stepTimeLimit) throw Error(ErrorKind::None, "the control to tap is out of sight");
        overlay->Light(lit());
        overlay->Point(area);
    }
    overlay->Cover(0);
}

Routine UITutorialMenuBase::Spotlight(Control control, std::string textKey, float height, float alpha)
{
    return SpotlightWithText(control, TextOrNone(textKey), height, alpha);
}

Routine UITutorialMenuBase::SpotlightWithText(Control control, std::string text, float height, float alpha)
{
    // A missing control ends the tutorial at once, but an inactive one may still appear within
    // AwaitTap's limit.
    if (!control) throw Error(ErrorKind::None, "no control to point at for: " + text);
    BringIntoSight(*control);
    Explain(text, height, alpha);
    co_await AwaitTap([control] { return LitFor(control); }, [control] { return AreaOf(control); });
}

Routine UITutorialMenuBase::SpotlightIn(Control cell, Control button, std::string textKey, float height)
{
    if (cell) BringIntoSight(*cell);
    if (!button || !button->Active()) throw Error(ErrorKind::None, "no button to point at for " + textKey);
    Explain(TextOrNone(textKey), height, BackgroundAlpha);
    co_await AwaitTap([cell] { return AreaOf(cell); }, [button] { return AreaOf(button); });
}

Routine UITutorialMenuBase::SpotlightFound(std::function<Control()> find, std::string textKey, float delay)
{
    Explain(TextOrNone(textKey), 0, BackgroundAlpha);
    co_await Seconds(delay);
    // AwaitTap calls this twice per frame, for the light and for the tap, so find must be cheap
    // and change nothing.
    const Area area = [find] { return AreaOf(find()); };
    co_await AwaitTap(area, area);
}

Routine UITutorialMenuBase::TapAt(std::function<std::optional<Vec3>()> place, std::string textKey, float height)
{
    Explain(TextOrNone(textKey), height, 0);
    const Area area = [place, screen = ScreenOf(*this).Bounds()]() -> std::optional<Rect> {
        const Vec2 size(200), foot(100, 40);
        const auto at = place();
        // For a place at (0, 0) the area runs from (-100, -40) to (100, 160), so most of it lies
        // above the point.
        return at && screen.Contains(Vec2(*at)) ? std::optional(Rect::At(Vec2(*at) - foot, size)) : std::nullopt;
    };
    co_await AwaitTap(area, area);
}

Routine UITutorialMenuBase::PressDialogOk(std::string textKey, float height)
{
    co_await Pause();
    co_await WaitUntil(CommonDialogManager::IsCommonDialogOpened);
    const Ref<CommonDialog> dialog = &CommonDialogManager::GetInstance()->dialog();
    const Control ok = dialog->GetButton(CommonDialog::ButtonType::OK);
    if (!ok || !ok->Active()) throw Error(ErrorKind::None, "the open dialog has no OK button");
    Explain(TextOrNone(textKey), height, BackgroundAlpha);
    // Must follow Explain, whose Cover sets the level back to its default.
    overlay->SetLevel(Level::OverDialog);
    co_await AwaitTap([ok] { return LitFor(ok); }, [ok] { return AreaOf(ok); });
    // The tap landed on the overlay, so the dialog hasn't noticed it and is told here.
    dialog->OnClickButton(ok);
}

void UITutorialMenuBase::Show(Control control)
{
    if (!control) throw Error(ErrorKind::None, "no control to show");
    overlay->Cover(BackgroundAlpha);
    overlay->Light(AreaOf(control));
}

Routine UITutorialMenuBase::LetPlayerClose(WindowIndex window)
{
    LetPlayerAct();
    co_await Until([window] { return !WindowManager::IsActiveWindow(window); });
    overlay->Cover(0);
}

Routine UITutorialMenuBase::WaitUntil(std::function<bool()> condition)
{
    const auto& time = object.GetScene().time;
    for (double start = time.realNow; !condition(); co_await NextFrame()) {
        // A slow server has its own time limit, and so has a slow download.
        if (CommunicationWaiting::IsWaiting() || IsContentComing()) start = time.realNow;
        if (time.realNow - start > stepTimeLimit) throw Error(ErrorKind::None, "a step has timed out");
    }
}

Routine UITutorialMenuBase::WaitForWindow(WindowIndex index, float delay)
{
    const Waiting waiting;
    co_await Seconds(delay);
    const auto isOpen = [index] {
        const WindowBase* window = WindowManager::GetWindow(index);
        return window && window->IsOpend();
    };
    if (!co_await WaitForContent(stepTimeLimit, isOpen))
        throw Error(ErrorKind::None, Format("window {0} has not opened", int(index)));
}

Routine UITutorialMenuBase::WaitOpenedFieldMenu()
{
    constexpr float menuReopenTime = 5;
    // Without a field menu there is nothing to wait for, so that counts as open.
    const auto isOpen = [] { return !UIFieldMenu::Current() || FieldMenu().IsOpenedFieldMenu(); };
    // The menu first gets five seconds to open by itself; then it is opened here, and WaitUntil
    // throws if that takes too long.
    if (co_await WaitAtMost(menuReopenTime, isOpen)) co_return;
    FieldMenu().OpenFieldMenuBar();
    co_await WaitUntil(isOpen);
}

UIFieldMenu& UITutorialMenuBase::FieldMenu() { return GetWindow<UIFieldMenu>(); }

void UITutorialMenuBase::Hide(Hidden hidden, bool isHidden)
{
    WindowManager::SetTemporarilyHideWindow(*this, hidden.window, isHidden, hidden.part);
    // The undo passes false and so adds no further undo. It stays in the list when a script shows
    // the window earlier, and then runs once more on closing.
    if (isHidden) Finally([this, hidden] { Hide(hidden, false); });
}

void UITutorialMenuBase::DisableMenuTutorials()
{
    Switch(&TutorialManager::DisableMenuTutorial, true);
    Finally([] { Switch(&TutorialManager::DisableMenuTutorial, false); });
}

void UITutorialMenuBase::PauseInput(bool isPaused)
{
    if (InputControl* input = InputControl::GetInstance()) input->Pause = isPaused;
    if (isPaused) Finally([this] { PauseInput(false); });
}

void UITutorialMenuBase::LockCamera()
{
    CameraUtil::SetCameraEnableInteractive(false);
    Finally([] { CameraUtil::SetCameraEnableInteractive(true); });
}

} // namespace yondel
