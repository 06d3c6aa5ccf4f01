#pragma once
#include "characters/menu_models/ui_avatar_model_loader.h"
#include "engine/event.h"
#include "masterdata/records.h"

#include <optional>

namespace yondel {

class UIModelTransformComponent;
class UIModelView;

/// Shows a character's model in a window, where the player can turn it. Each new model replaces the last one.
class UIAvatarComponent : public YondelBehaviour {
public:
    /// Called once when the model has loaded, with the object to which the model is attached.
    using OnLoaded = std::function<void(Transform& modelRoot)>;
    void BuildAvatar(const UIAvatarModel& model, OnLoaded onLoaded, const AvatarLook& look = {});
    void BuildEventBonusCharacter(const UIAvatarModel& model, OnLoaded onLoaded, const AvatarLook& look = {});
    void BuildNpcCharacter(const UIAvatarModel& model, OnLoaded onLoaded);
    void BuildLibraryAvatar(const UIAvatarModel& model, OnLoaded onLoaded, Ref<WindowBase> detailWindow, bool resetCam)
    {
        BuildAvatar(model, std::move(onLoaded), {.resetCam = resetCam, .detailWindow = std::move(detailWindow)});
    }
    void BuildLibraryBossCharacter(const UIAvatarModel& model, OnLoaded onLoaded, const Ref<WindowBase>& detailWindow);
    /// Called after OnLoaded, when the player can turn the model. Handlers are called once, then removed.
    Event<> OnAvatarSetup;
    void UnloadAvatar();
    /// Drops the callback for the model that is still loading.
    void ClearOnAvatarLoaded() { onAvatarLoaded = nullptr; }

    UIModelView* View() const { return view.Get(); }
    /// The last requested model; none after it was unloaded, or if the window was hidden before it had loaded.
    const std::optional<UIAvatarModel>& BuildedAvatarModel() const { return buildedAvatarModel; }
    SceneObject* Model() const { return buildedAvatarModel ? buildedAvatarModel->Model.Get() : nullptr; }

    void UpdateViewportRect(Vec4 rect);
    void UpdateCameraShift(Vec2 shift);
    void SetFovToDefault();
    void ActiveInput(bool active);
    /// Moves a model so that the view's camera shows all of it.
    void PutCharacterInCamera(Transform& modelRoot, float height, float width);

private:
    /// Returns false if no view can be made.
    bool InitializeView(const UIAvatarModel& model, OnLoaded onLoaded, bool resetsCam);
    UIAvatarModelLoader::OnLoaded WhenLoaded(bool isPart = false);
    void Show(SceneObject& model, MotionController* motion, bool isPart);
    void InputWidgetSetting(SceneObject& model);
    void UpdateCameraParameter();
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { UnloadAvatar(); }

    Field<Vec4> cameraViewportRect{"cameraViewportRect", Vec4(0, 0, 1, 1)};
    Field<Vec2> cameraShift{"cameraShift"}; // shifts the picture; 1 is half of its size
    Ref<UIModelView> view;
    Ref<UIModelTransformComponent> uiModelTransformComponent;
    std::optional<UIAvatarModel> buildedAvatarModel;
    OnLoaded onAvatarLoaded;
    bool modelViewInputAvaliable = true, resetCam = true;
};

} // namespace yondel
