#pragma once
#include "menus/photo/photo_filter.h"
#include "menus/photo/sharing.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Lets the player take pictures of the field. Meanwhile swipes move the camera instead of the character.
class UISnsPhotoModeWindow final : public WindowBase {
public:
    UISnsPhotoModeWindow();
    /// Does nothing outside of an area.
    static void EnterPhotoMode();
    static bool IsPhotoMode() { return ObjSnsCamera() != nullptr; }
    /// What the camera looks at; none outside of the photo mode.
    static SceneObject* ObjSnsCamera() { return traceObj.Get(); }

    WindowTag GetTags() const override { return WindowTag::Field; }
    std::vector<ShortcutKeyCode> UsingKeyCodes() const override;
    void Open() override;

    void OnClickFilterIcon(int category);
    void OnClickPhoto();
    void OnClickRetake();
    void OnClickSave();
    void OnClickTwitter() { Sharing::Share(SnsType::Twitter, "", "", saveTex); }
    void OnClickFacebook() { Sharing::Share(SnsType::Facebook, "", "", saveTex); }
    void OnClickFellary();
    void OnClickEmotion();
    void OnClickClose() { Close(); }

private:
    static constexpr int refreshRate = 15; // frames between two searches for new characters to hide

    bool HighPriority() const override { return true; }
    void OnAppear() override;
    void OnDisappear() override;
    void OnUpdate() override;
    void SetFilter(PhotoFilter::Category category, bool isOn);
    void ResetFilters();
    Routine TakePhoto();

    Field<Ref<UITexture>> screenShotTexture{"screenShotTexture"};
    Field<Ref<SceneObject>> objRootPhotoMode{"objRootPhotoMode"}, objRootSaveMode{"objRootSaveMode"};
    // One icon for each category of characters; it is lit while they are shown.
    Field<std::vector<Ref<UISprite>>> spriteiesColor{"spriteiesColor"};
    Field<Ref<UIButton>> btnSave{"btnSave"};
    using Photo = UISnsPhotoModeWindow;
    Handlers<&Photo::OnClickFilterIcon, &Photo::OnClickPhoto, &Photo::OnClickRetake, &Photo::OnClickSave,
        &Photo::OnClickTwitter, &Photo::OnClickFacebook, &Photo::OnClickFellary, &Photo::OnClickEmotion,
        &Photo::OnClickClose>
        handlers;
    BackKey<&Photo::OnClickClose> backKey;

    static inline Ref<SceneObject> traceObj;
    PhotoFilter filter;
    int refreshCount = 0;
    Screenshot saveTex;
};

} // namespace yondel
