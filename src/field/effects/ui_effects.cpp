/*
 * Plays effects in the interface: at an object after a delay, as a child of an interface part, or
 * in a window of their own. Requests go to EffectRootController, and the handle's Expect callback
 * places the effect once it is there. The window keeps its handles in `plays`, which its update
 * clears of ended effects before it closes the window. The label follows an object seen by another
 * camera.
 */
#include "field/effects/ui_effects.h"

#include "core/object_helpers.h"
#include "field/effects/effect_root_controller.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {
/// Seconds to wait for the window. If it can't be loaded, nothing reports that.
constexpr float longestOpening = 30;
} // namespace

void UIEffectPlayerBase::OnEnable()
{
    Delay(*this, startDelayTime, [this] {
        // The state is checked again after the delay, as the object may have been hidden
        // meanwhile. A player that kept its effect from an earlier showing doesn't create a second
        // one.
        if (Enabled() && !ctrl && !ctrl.IsLoading())
            Create({effectID, isLoop, triggerInvocationTime, triggerNumber, playSpeed});
    });
}

void UIEffectPlayer::Create(const EffectRequest& request)
{
    EffectRootController::CreateOneShotUIEffect(request, ctrl.Expect([this](EffectController& effect) {
        const SceneObject& place = root ? *root : object;
        effect.transform.SetPosition(place.transform.Position());
        effect.object.layer = place.layer;
    }));
}

void UIPartsEffectPlayer::Create(const EffectRequest& request)
{
    EffectRootController::CreateOneShotUIEffect(request, ctrl.Expect([this](EffectController& effect) {
        EffectRootController::PlaceInInterface(effect, &transform);
        effect.object.layer = object.layer;
    }));
}

void UIOneShotFullScreenEffectWindow::Play(int effectID, bool showSkipButton)
{
    WindowManager::CreateAndOpen<&UIOneShotFullScreenEffectWindow::Show>(effectID, showSkipButton);
}

Routine UIOneShotFullScreenEffectWindow::PlayAndWait(int effectID, bool showSkipButton)
{
    using Window = UIOneShotFullScreenEffectWindow;
    Answer<Ref<Window>> opened;
    WindowManager::CreateAndOpen<Window>([=, tell = opened.Callback()](Window& window) {
        window.Show(effectID, showSkipButton);
        tell(&window);
    });
    // If the window doesn't open in time, the routine ends without waiting any further.
    if (!co_await WaitAtMost(longestOpening, [&] { return opened.Ready(); })) co_return;
    const Ref<Window> window = co_await opened;
    // The reference is tested too, so the wait also ends when the window no longer exists.
    co_await Until([&] { return !window || !window->IsOpen(); });
}

void UIOneShotFullScreenEffectWindow::Show(int effectID, bool showSkipButton)
{
    Set(effectID);
    UIUtility::SetActive(skipButton, showSkipButton);
}

void UIOneShotFullScreenEffectWindow::Set(int effectID)
{
    EffectID = effectID;
    Open();
    // Calling Set again adds another effect beside those already playing; the window closes after
    // the last of them.
    EffectRootController::CreateOneShotUIEffect(
        {.id = effectID}, plays.emplace_back().Expect([this](EffectController& effect) {
            // One layer below the window's own, but not below 0: layer 5 gives 4, and 0 stays 0.
            effect.object.layer = std::max(object.layer - 1, 0);
            effect.isSelfDestruct = false;
        }));
}

void UIOneShotFullScreenEffectWindow::OnAppear() { HideWhileOpen({{WindowIndex::FieldMenu}}); }

void UIOneShotFullScreenEffectWindow::OnUpdate()
{
    // An empty handle that isn't loading counts as ended, so an effect that failed to load can't
    // keep the window open.
    const auto hasEnded = [](const EffectHandle& play) { return !play.IsLoading() && !(play && play->IsPlaying()); };
    for (const EffectHandle& play : plays)
        if (play && hasEnded(play)) play->RequestDelete();
    // Something must have been removed in this update, so a window that has had no effect yet
    // stays open.
    if (std::erase_if(plays, hasEnded) > 0 && plays.empty()) Close();
}

void UIOneShotFullScreenEffectWindow::OnClickSkipButton()
{
    // The handles stay in `plays`; OnUpdate removes them and closes the window once the effects no
    // longer play.
    for (const EffectHandle& play : plays)
        if (play) play->OnDormancy();
}

void UIEffectLabel::SetLabelText(const std::string& text)
{
    if (messageLabel) messageLabel->SetText(text);
}

void UIEffectLabel::OnUpdate()
{
    if (!Object3D || !ViewCamera) return;
    const Vec2 seen = ViewCamera->ToViewport(Object3D->transform.Position());
    transform.SetPosition(Vec3(ScreenOf(*this).Bounds().At(seen), 0));
    // The scale grows as the field of view shrinks. With the default settings, a FieldOfViewMax of
    // 60 and a field of view of 30 give 0.2 + 1 * 0.5 = 0.7.
    const float scale = labelMinimumScale + labelScaleFactor * InverseLerp(FieldOfViewMax, 0, ViewCamera->fieldOfView);
    // The offset is added to the position set above and scaled with the label: at 0.7, (-50, 100)
    // becomes (-35, 70).
    transform.SetLocalPosition(Vec3(Vec2(transform.LocalPosition()) + Vec2(float(OffsetX), float(OffsetY)) * scale, 0));
    transform.SetLocalScale(Vec3(scale));
}

} // namespace yondel
