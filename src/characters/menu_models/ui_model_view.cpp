/*
 * Creates the small scenes that menus show their models in, keeps them apart and fits their
 * cameras to the screen. UIModelView::Add asks the manager for the shared root, which makes the
 * view from a template and finds a free place for it along the x axis. The root does this again
 * whenever the view is enabled, since inactive views don't hold their place. Each frame the view
 * renews its viewport and picture shift, while UIModelViewCameraCtrl counts its enabled instances
 * to decide when the post effect camera's depth changes.
 */
#include "characters/menu_models/ui_model_view.h"

#include "characters/models/character_object_root_controller.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "field/camera/shift_picture.h"
#include "field/rendering/image_effects/post_effect_camera.h"
#include "ui/window/window_base.h"

#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"

namespace yondel {

namespace {

// Shrinks the part towards the centre along the axis in which the screen exceeds 16:9. On a 32:9
// screen `wideness` is 2, so a start of 0.25 and a width of 0.5 become 0.375 and 0.25, and the
// vertical values stay.
Vec4 OnScreen(Vec4 part)
{
    constexpr float shape = 16.0f / 9;
    const Vec2 screen = ScreenSize();
    const float wideness = screen.x / std::max(screen.y, 1.0f) / shape;
    for (int axis = 0; axis < 2; ++axis) {
        const float scale = std::min(axis == 0 ? 1 / wideness : wideness, 1.0f);
        float &start = part[axis], &size = part[axis + 2];
        if (size >= 1) continue; // covers the whole screen
        start = 0.5f + (start - 0.5f) * scale;
        size *= scale;
    }
    return part;
}

} // namespace

UIModelView* UIModelView::Add()
{
    UIModelViewRootController* root = UIModelViewManager::ModelViewRoot();
    return root ? root->AddUIModelView() : nullptr;
}

void UIModelView::Remove()
{
    // The root must also forget the view and its event handler. A view without a root above it
    // just deletes itself.
    if (auto* root = object.Above<UIModelViewRootController>())
        root->RemoveUIModelView(*this);
    else
        DeleteThisObject();
}

void UIModelView::OnCreate()
{
    if (ModelRoot) ModelRoot->layer = object.layer;
    if (CameraPrefab) camera = &CameraPrefab.Make(&transform);
}

void UIModelView::AddModel(SceneObject& model)
{
    model.transform.SetParent(&ModelRootTransform(), false);
    model.transform.SetLocalPosition(Vec3(0));
    model.transform.SetLocalAngles({0, 180, 0});
    SetCharacterLayerRecursively(model, object.layer);
}

void UIModelView::AddCharacterRootController()
{
    CharacterObjectRootController::AddCharacterObjectRootController(ModelRootTransform().object);
}

void UIModelView::ShowOver(const SceneObject& part)
{
    const auto* panel = part.Above<UIPanel>();
    if (!camera || !panel) return;
    // The panel's layer and depth are read only here, so a later change of either needs another
    // call.
    camera->overLayer = panel->object.layer;
    camera->overDepth = panel->Depth();
    const auto* window = part.Above<WindowBase>();
    camera->object.Need<CameraInWindow>().window = window ? &window->transform : nullptr;
}

void UIModelView::ShowIn(Vec4 part)
{
    place = part;
    OnUpdate();
}

void UIModelView::ShiftPicture(Vec2 newShift)
{
    shift = newShift;
    // Drops the earlier shift first. OnUpdate skips a shift of zero, so without this the old
    // projection would remain.
    if (camera) camera->SetProjection(std::nullopt);
    OnUpdate();
}

void UIModelView::OnUpdate()
{
    // Repeated each frame because the result depends on the screen's present size.
    if (camera && place) camera->viewport = OnScreen(*place);
    if (camera && shift != Vec2(0)) yondel::ShiftPicture(*camera, shift);
}

void UIModelView::UsePostEffect(bool use)
{
    if (auto* control = camera ? camera->object.Get<UIModelViewCameraCtrl>() : nullptr) control->SetEnabled(use);
}

UIModelView* UIModelViewRootController::AddUIModelView()
{
    if (!UIModelViewPrefab) return nullptr;
    UIModelView& view = UIModelViewPrefab.Make(&transform);
    view.object.layer = object.layer;
    // The handler below is added too late for an enabling that happens inside Make, so the first
    // placement is done directly.
    Reposition(view);
    view.OnEnableAction.Add<&UIModelViewRootController::Reposition>(*this);
    return &view;
}

void UIModelViewRootController::RemoveUIModelView(UIModelView& view)
{
    view.OnEnableAction.RemoveAll(*this);
    std::erase(Views, &view);
    view.DeleteThisObject();
}

void UIModelViewRootController::ClearUIModelView()
{
    // RemoveUIModelView erases from `Views`, so the loop runs over a list that has been taken out
    // of it.
    for (const auto& view : std::exchange(Views, {}))
        if (view) RemoveUIModelView(*view);
}

float UIModelViewRootController::GetCameraSightWidth(const Camera* cam)
{
    // The field of view is vertical, and the aspect ratio turns the height into a width: 90
    // degrees, a far plane of 10 and a ratio of 1 give 20.
    return cam ? 2 * cam->farPlane * std::tan(glm::radians(cam->fieldOfView / 2)) * cam->Aspect() : 0;
}

void UIModelViewRootController::Reposition(UIModelView& view)
{
    std::erase(Views, Ref<UIModelView>());
    // The view must not be in the list while its place is sought, or it would collide with itself.
    std::erase(Views, &view);
    Vec3 place = view.transform.Position();
    const auto isInSight = [&](const Ref<UIModelView>& other) {
        if (!other->object.Active()) return false;
        const float apart = GetCameraSightWidth(other->ViewCamera()) + GetCameraSightWidth(view.ViewCamera());
        const float x = other->transform.Position().x;
        if (!(std::abs(place.x - x) < apart)) return false;
        // Rounding up keeps the gap at least `apart`, and x only ever grows, so the search ends.
        // With sight widths of 20 each and views at 0 and 40, a new view at 0 moves to 40 and then
        // to 80.
        place.x = x + std::ceil(apart);
        return true;
    };
    while (std::ranges::any_of(Views, isInSight)) continue; // isInSight moves `place` past the other view
    view.transform.SetPosition(place);
    Views.emplace_back(&view);
}

UIModelViewRootController* UIModelViewManager::ModelViewRoot()
{
    // The manager registers itself in OnCreate, which GetInstance relies on. If that didn't
    // happen, there is no root to return.
    if (!isValid()) UIUtility::Instantiate(nullptr, std::string("UI/ModelView/UIModelViewManager.prefab"));
    UIModelViewManager* manager = GetInstance().Get();
    if (!manager) return nullptr;
    auto& root = manager->modelViewRoot;
    if (!root && manager->UIModelViewRootPrefab) root = &manager->UIModelViewRootPrefab.Make(nullptr);
    UIUtility::SetActive(root, true);
    return root.Get();
}

void UIModelViewCameraCtrl::OnEnable()
{
    constexpr float afterViews = 3;
    // Only the first enabled instance stores the depth. A second one would store the raised value,
    // and the original would be lost.
    if (++activeViewCount != 1) return;
    const auto postEffects = object.GetScene().All<PostEffectCamera>();
    RefCamera = postEffects.empty() ? nullptr : postEffects.front()->object.Get<Camera>();
    if (!RefCamera) return;
    preDepth = RefCamera->depth;
    RefCamera->depth = afterViews;
}

void UIModelViewCameraCtrl::OnDisable()
{
    // The last instance to be disabled restores the depth, provided the camera still exists.
    if (--activeViewCount == 0 && RefCamera) RefCamera->depth = preDepth;
}

} // namespace yondel
