/*
 * Runs the photo mode: the player picks who is visible, takes a picture, and then saves it, posts
 * it or tries again. OnAppear and OnDisappear form a pair that sets up and takes back the blur,
 * the filters and the camera's target. While the window is open, OnUpdate repeats the filters for
 * newcomers and closes it when another menu gets in the way. The window switches between a
 * shooting and a saving view, and saveTex carries the picture from one to the other.
 */
#include "menus/photo/ui_sns_photo_mode_window.h"

#include "boot/account/account_model.h"
#include "field/camera/camera_control.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/photo/sns_dialogs.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

#include "engine/graphics/drawing.h"
#include "engine/graphics/texture.h"
#include "engine/platform/gallery.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"

namespace yondel {
namespace {

constexpr Color colorFiltter{0, 1, 0.918f, 0.784f};

SceneObject* Player()
{
    // Returns null while there is no own player; OnAppear then falls back to the window's
    // transform.
    auto* self = OwnPlayer();
    return self ? &self->object : nullptr;
}

} // namespace

UISnsPhotoModeWindow::UISnsPhotoModeWindow() = default;

void UISnsPhotoModeWindow::EnterPhotoMode()
{
    const auto& scene = FieldScene::GetInstance();
    if (scene && scene->InternalState() == FieldScene::InternalStateType::AreaScene)
        WindowManager::CreateAndOpen(WindowIndex::SnsPhotoModeWindow);
}

std::vector<ShortcutKeyCode> UISnsPhotoModeWindow::UsingKeyCodes() const
{
    return {ShortcutKeyCode::SnsPhotoMode, ShortcutKeyCode::BullCharge, ShortcutKeyCode::AutoMove};
}

void UISnsPhotoModeWindow::Open()
{
    // SetFilter looks up an icon by category, so the window stays shut unless there is exactly one
    // entry for each.
    if (spriteiesColor.size() != PhotoFilter::CategoryCount) return;
    WindowBase::Open();
    Sharing::RequestStoragePermission();
}

void UISnsPhotoModeWindow::OnAppear()
{
    WindowManager::SetEffectBlurForceOpenUser(*this, true);
    Hide3DUIWhileOpen();
    HideWhileOpen(
        {WindowIndex::FieldMenu, WindowIndex::ChatWindow, WindowIndex::OthersPopupMenuWindow, WindowIndex::ExpandMap});
    FieldManager::ForceSelfMoveStop(true);
    ResetFilters();
    // Puts the window into the shooting view, whatever view it was left in.
    OnClickRetake();
    refreshCount = 0;

    // The camera follows an object made just for this mode, which OnDisappear destroys before it
    // points the camera back at the player.
    traceObj = &object.GetScene().Create("SnsCamera", Player() ? &Player()->transform : &transform);
    if (CameraControl* camera = CameraUtil::GetCameraControl()) {
        camera->EnableInteractive = true;
        camera->SetTargetObject(traceObj.Get());
    }
}

void UISnsPhotoModeWindow::OnDisappear()
{
    WindowManager::SetEffectBlurForceOpenUser(*this, false);
    WindowManager::Close(WindowIndex::EmotionWindow);
    // Shows everyone again; otherwise characters would stay hidden after the photo mode.
    ResetFilters();
    // The member is cleared before the object is destroyed, so it is never left pointing at it.
    if (const Ref<SceneObject> anchor = std::exchange(traceObj, nullptr)) object.GetScene().Destroy(anchor.Get());
    if (CameraControl* camera = CameraUtil::GetCameraControl()) {
        // If the game menu is open by now, the camera must not react to input behind it.
        camera->EnableInteractive = !IfOpen(WindowIndex::GameMenu);
        camera->SetTargetObject(Player());
    }
}

void UISnsPhotoModeWindow::OnUpdate()
{
    // Searching all characters is costly, so it happens only on every refreshRate-th update.
    // SetFilter hides those already present at once.
    if (++refreshCount % refreshRate == 0) filter.UpdateFileterObject();
    // The popup menu for other players is the one exception that may be open without ending the
    // photo mode.
    if (WindowManager::IsActivedMenu() && !IfOpen(WindowIndex::OthersPopupMenuWindow)) return Close();
    if (!GetKeyOnHeatTime(ShortcutKeyCode::SnsPhotoMode)) return;
    Close();
    ResetHeatTime();
}

void UISnsPhotoModeWindow::SetFilter(PhotoFilter::Category category, bool isOn)
{
    filter.Set(category, isOn);
    // The colour marks what is visible: an icon is tinted while its characters are shown and loses
    // the tint when they are hidden.
    if (const auto& light = spriteiesColor.at(category)) light->SetColor(isOn ? Color{0, 0, 0, 0} : colorFiltter);
    // Otherwise the weather would show a hidden monster again when it comes into sight.
    if (category == PhotoFilter::Monsters) WeatherManager::IsForceVisiable = isOn;
}

void UISnsPhotoModeWindow::ResetFilters()
{
    for (int category = 0; category < PhotoFilter::CategoryCount; ++category)
        SetFilter(PhotoFilter::Category(category), false);
}

void UISnsPhotoModeWindow::OnClickFilterIcon(int category)
{
    // The number is checked as a plain int, before it is turned into a category and used as an
    // index.
    if (category >= 0 && category < PhotoFilter::CategoryCount)
        SetFilter(PhotoFilter::Category(category), !filter.IsOn(PhotoFilter::Category(category)));
}

void UISnsPhotoModeWindow::OnClickPhoto() { StartRoutine(TakePhoto()); }

Routine UISnsPhotoModeWindow::TakePhoto()
{
    objRootPhotoMode->SetActive(false);
    WindowManager::Close(WindowIndex::EmotionWindow);
    // The emotion window is also switched off directly, so that it can't be in the picture if
    // closing takes longer than this frame.
    UIUtility::SetActive(WindowManager::GetWindow(WindowIndex::EmotionWindow), false);
    // The controls were hidden above; waiting for the end of the frame lets it be drawn without
    // them before the picture is taken.
    co_await FrameEnd();
    const bool isTaken = Guard("photo", [this] {
        saveTex = std::make_shared<Texture>(object.GetScene().Service<Drawing>().TakePicture({0, 0, 0, 1}));
    });
    // If taking the picture fails, the controls must come back, or the player would be left with
    // neither view.
    if (!isTaken) co_return OnClickRetake();
    objRootSaveMode->SetActive(true);
    Sharing::ShowScreenshot(*screenShotTexture, saveTex);
}

void UISnsPhotoModeWindow::OnClickRetake()
{
    // Undoes the lock from OnClickSave, since a new picture may be saved again.
    UIUtility::EnableButton(btnSave, true);
    objRootPhotoMode->SetActive(true);
    objRootSaveMode->SetActive(false);
}

void UISnsPhotoModeWindow::OnClickSave()
{
    if (!saveTex) return;
    // Prevents saving the same picture twice. The button stays off after success and comes back
    // only after a failure or a retake.
    UIUtility::EnableButton(btnSave, false);
    // The callback holds a reference to the button, not to the window, as the result may arrive
    // after the window has closed.
    Platform::Current().gallery->Save(Sharing::PhotoFileName(), Sharing::PngOf(*saveTex),
        [button = Ref<UIButton>(btnSave)](bool isSaved) {
            if (!isSaved) UIUtility::EnableButton(button, true);
            Tell(isSaved ? "DIC_PHOTO_SAVE_SUCCESS" : "DIC_PHOTO_SAVE_FAILE");
        });
}

void UISnsPhotoModeWindow::OnClickFellary()
{
    // Posting needs a linked account, so without one the player is sent to another window and the
    // picture stays in saveTex.
    if (!AccountModel::Get().IsFellarySiteConnected)
        return WindowManager::CreateAndOpen(WindowIndex::InheritAnnoucementWindow);
    WindowManager::CreateAndOpen<&UISnsFellaryDialog::SetUp>(saveTex);
}

void UISnsPhotoModeWindow::OnClickEmotion() { ToggleEmotionWindow(); }

} // namespace yondel
