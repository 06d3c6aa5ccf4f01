/*
 * Blanks the main camera and mutes the sound until the window disappears, while a label counts
 * battles and a badge follows the chat log. Setup keeps the camera and its layer mask, and
 * OnDisappear needs both to bring the picture back.
 */
#include "menus/options/ui_enelgy_saving_window.h"

#include "field/camera/camera_util.h"
#include "field/camera/in_game_main_camera.h"
#include "input_sound/sound/sound_manager.h"
#include "menus/field_menu/chat_button.h"
#include "social/chat/chat_log_model.h"
#include "ui/widgets.h"

#include "engine/camera.h"

namespace yondel {
namespace {

void LockRendering(const Camera& camera, bool isLock)
{
    if (auto* main = camera.object.Get<InGameMainCamera>()) main->ChangeLockSwitchRederingEnable(isLock);
}

void Mute(bool mute)
{
    if (const auto& sound = SoundManager::GetInstance()) sound->SetMuteAtTemporary(mute);
}

} // namespace

UIEnelgySavingWindow::UIEnelgySavingWindow() = default;

void UIEnelgySavingWindow::Setup()
{
    // A camera that is already held is skipped: a second Setup would otherwise save the mask 0 and
    // lose the real one.
    if (Camera* camera = CameraUtil::FindMainCamera(); camera && !blindCamera) {
        blindCamera = camera;
        saveCullingMask = camera->layers;
        camera->layers = 0;
        LockRendering(*camera, true);
    }
    Mute(true);
    // The increment adds one before it writes the label, so the count starts at 0.
    battleCount = -1;
    IncrementBattleCount();
}

void UIEnelgySavingWindow::IncrementBattleCount()
{
    SetTextKey(labelBattleCount, "DIC_ENELGYSAVING_BATTLECOUNT", ++battleCount);
}

void UIEnelgySavingWindow::OnAppear()
{
    Hear<&UIEnelgySavingWindow::OnUpdateChatNotification>(ChatLogModel::GetChatLog().WisperUpdated);
    Hear<&UIEnelgySavingWindow::OnUpdateChatNotification>(ChatLogModel::GetChatLog().LogConfirmUpdated);
    OnUpdateChatNotification();
}

void UIEnelgySavingWindow::OnDisappear()
{
    // The exchange empties blindCamera, so a second call restores nothing and a later Setup can
    // take a camera again.
    if (const Ref<Camera> camera = std::exchange(blindCamera, nullptr)) {
        camera->layers = saveCullingMask;
        LockRendering(*camera, false);
    }
    Mute(false);
}

void UIEnelgySavingWindow::OnUpdateChatNotification()
{
    if (chatNotificationControler) chatNotificationControler->SetVisible(ChatButton::HasBadge());
}

void UIEnelgySavingWindow::OnClickChat() { ChatButton::Toggle(); }

} // namespace yondel
