#pragma once
#include "core/yondel_behaviour.h"

#include "engine/camera.h"
#include "engine/object_template.h"

namespace yondel {

/// A small scene of its own for a menu: a place for models, and the camera that looks at it.
class UIModelView : public YondelBehaviour {
public:
    /// A new one of the scene's root; none without a template for it.
    static UIModelView* Add();
    /// With its camera and its models.
    void Remove();

    Transform& ModelRootTransform() const { return ModelRoot ? ModelRoot->transform : transform; }
    /// None when its template has none.
    Camera* ViewCamera() const { return camera.Get(); }
    /// In the middle, turned to the camera, and seen by that alone.
    void AddModel(SceneObject& model);
    void AddCharacterRootController();
    /// Its picture covers the panel that this part of a window lies in, and is covered by higher ones.
    void ShowOver(const SceneObject& part);
    void UsePostEffect(bool use);
    /// Of a screen of 16:9. On others it stays where boards have it, which stand in the middle and shrink to the width.
    void ShowIn(Vec4 part);
    /// Moves the picture in its part of the screen, without another perspective; also when the window is resized.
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

/// Holds the views. Each one that appears stands so far away from all that are active that none sees another.
class UIModelViewRootController final : public YondelBehaviour {
public:
    /// None without a template.
    UIModelView* AddUIModelView();
    void RemoveUIModelView(UIModelView& view);
    void ClearUIModelView();
    void Reposition(UIModelView& view);
    /// At its far plane.
    static float GetCameraSightWidth(const Camera* cam);

private:
    Field<Template<UIModelView>> UIModelViewPrefab{"UIModelViewPrefab"};
    std::vector<Ref<UIModelView>> Views;
};

class UIModelViewManager final : public YondelBehaviour, public MonoInstance<UIModelViewManager> {
public:
    /// Of the scene, made when it is first asked for. None without its templates.
    static UIModelViewRootController* ModelViewRoot();

private:
    void OnCreate() override { SetInstance(*this); }

    Field<Template<UIModelViewRootController>> UIModelViewRootPrefab{"UIModelViewRootPrefab"};
    Ref<UIModelViewRootController> modelViewRoot;
};

/// On a view's camera: while any is enabled, the post effects are drawn after the views.
class UIModelViewCameraCtrl final : public Component {
private:
    void OnEnable() override;
    void OnDisable() override;

    static inline Ref<Camera> RefCamera;
    static inline int activeViewCount = 0;
    static inline float preDepth = 0;
};

} // namespace yondel
