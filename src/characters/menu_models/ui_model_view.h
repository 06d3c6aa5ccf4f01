#pragma once
#include "core/yondel_behaviour.h"

#include "engine/camera.h"
#include "engine/object_template.h"

namespace yondel {

/// A small scene of its own for a menu: a place for models, and the camera that looks at it.
class UIModelView : public YondelBehaviour {
public:
    /// Creates a view below the scene's root for views; none without its templates.
    static UIModelView* Add();
    /// Also destroys the view's camera and models.
    void Remove();

    Transform& ModelRootTransform() const { return ModelRoot ? ModelRoot->transform : transform; }
    /// None if the template has no camera.
    Camera* ViewCamera() const { return camera.Get(); }
    /// Places the model in the middle, facing the camera, where only the view's camera sees it.
    void AddModel(SceneObject& model);
    void AddCharacterRootController();
    /// Draws the view over the panel that `part` belongs to, and below higher panels.
    void ShowOver(const SceneObject& part);
    void UsePostEffect(bool use);
    /// `part` is a place on a 16:9 screen. On other screens it is adjusted in the same way as the centred boards of
    /// windows.
    void ShowIn(Vec4 part);
    /// Shifts the picture within its part of the screen, without changing the perspective. Resizing the window keeps
    /// the shift.
    void ShiftPicture(Vec2 newShift);

    Event<UIModelView&> OnEnableAction;

private:
    void OnCreate() override;
    void OnEnable() override { OnEnableAction(*this); }
    void OnUpdate() override;

    Field<Ref<SceneObject>> ModelRoot{"ModelRoot"};
    Field<Template<Camera>> CameraPrefab{"CameraPrefab"};
    Ref<Camera> camera;
    std::optional<Vec4> place;
    Vec2 shift{0};
};

/// Holds the views. A view that appears is placed so far from the active ones that none of them sees another's models.
class UIModelViewRootController final : public YondelBehaviour {
public:
    /// Creates a view; none without a template.
    UIModelView* AddUIModelView();
    void RemoveUIModelView(UIModelView& view);
    void ClearUIModelView();
    void Reposition(UIModelView& view);
    /// The width of the view at the camera's far plane.
    static float GetCameraSightWidth(const Camera* cam);

private:
    Field<Template<UIModelView>> UIModelViewPrefab{"UIModelViewPrefab"};
    std::vector<Ref<UIModelView>> Views;
};

class UIModelViewManager final : public YondelBehaviour, public MonoInstance<UIModelViewManager> {
public:
    /// The scene's root for views, created on first use. None without its templates.
    static UIModelViewRootController* ModelViewRoot();

private:
    void OnCreate() override { SetInstance(*this); }

    Field<Template<UIModelViewRootController>> UIModelViewRootPrefab{"UIModelViewRootPrefab"};
    Ref<UIModelViewRootController> modelViewRoot;
};

/// A component on a view's camera. While any such component is enabled, post effects are drawn after the views.
class UIModelViewCameraCtrl final : public Component {
private:
    void OnEnable() override;
    void OnDisable() override;

    static inline Ref<Camera> RefCamera;
    static inline int activeViewCount = 0;
    static inline float preDepth = 0;
};

} // namespace yondel
