/*
 * Maps world positions to the interface's plane, tests whether they are visible and creates the
 * elements that live there. A position goes through the camera to the screen and then through
 * UIScreen to interface units; the visibility tests work on that result. Conversion needs a camera
 * and a current scene, while creating, showing and testing also need the registered root. The name
 * plates work apart from this: they compare the player's setting with the size shown on every
 * update.
 */
#include "ui/layout/active_3d_ui_root.h"

#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "ui/layout/anchoring.h"

#include "engine/camera.h"
#include "engine/log.h"
#include "engine/scene.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

constexpr float screenMargin = 10; // units added to the screen's width and height

Vec2 ScreenUnits()
{
    const Scene* scene = Scene::CurrentOrNone();
    // The cast is needed because the scene arrives as const. Without a scene the size is zero.
    return scene ? const_cast<Scene*>(scene)->Service<UIScreen>().Bounds().Size() + Vec2(screenMargin) : Vec2(0);
}

} // namespace

Camera* Active3DUIRoot::MainCamera() { return Camera::Main(); }
Camera* Active3DUIRoot::UICamera()
{
    static Ref<Camera> found;
    // The camera is looked up by name once and kept; the search is repeated when the reference is
    // empty, as after a failed search.
    if (!found) found = LinkCameraHelper::FindCamera("UICamera");
    return found.Get();
}

Vec3 Active3DUIRoot::ConvertPosition3Dto2D(Vec3 pos, std::optional<float> depth)
{
    return ConvertPosition3Dto2D(MainCamera(), pos, depth);
}
Vec3 Active3DUIRoot::ConvertPosition3Dto2D(const Camera* target3DCamera, Vec3 pos, std::optional<float> depth)
{
    // Without a camera the world position comes back unchanged, and `depth` is ignored.
    if (!target3DCamera) return pos;
    const Vec3 screen = target3DCamera->ToScreen(pos);
    return Vec3(Scene::Current().Service<UIScreen>().ToUnits(Vec2(screen)), depth.value_or(screen.z));
}

Vec3 Active3DUIRoot::ClampToScreenHeight(Vec3 local_pos, float height_offset)
{
    // On a screen 600 units high, the margin makes it 610, so an offset of 20 limits y to 305 - 20
    // = 285. Lower positions pass unchanged.
    local_pos.y = std::min(local_pos.y, ScreenUnits().y * 0.5f - height_offset);
    return local_pos;
}

bool Active3DUIRoot::IsInsideScreen(Vec3 pos_3d, std::optional<float> depth, bool z_check)
{
    return IsInsideScreen(pos_3d, 0, 0, depth, z_check);
}
bool Active3DUIRoot::IsInsideScreen(
    Vec3 pos_3d, float screen_ext_height, float screen_ext_width, std::optional<float> depth, bool z_check)
{
    return IsInsideScreenFrom2d(ConvertPosition3Dto2D(pos_3d, depth), screen_ext_height, screen_ext_width, z_check);
}
bool Active3DUIRoot::IsInsideScreenFrom2d(Vec3 pos_2d, float screen_ext_height, float screen_ext_width, bool z_check)
{
    // Without a root nothing counts as visible.
    if (!GetInstance()) return false;
    // A screen of 1000 by 600 gives half sizes of 505 and 305 without extra margins: x = 504 is
    // inside, x = 505 is not.
    const Vec2 half = ScreenUnits() * 0.5f + Vec2(screen_ext_height, screen_ext_width);
    return std::abs(pos_2d.x) < half.x && std::abs(pos_2d.y) < half.y && (!z_check || pos_2d.z >= 0);
}

// The member pointer selects the layer, so the public makers differ only in the field that they
// pass. If that layer isn't set in the template, the element goes directly under the root.
SceneObject* Active3DUIRoot::MakeActive_3D(
    const TemplatePtr& from, const std::string& name, Field<Ref<SceneObject>> Active3DUIRoot::* layer)
{
    const auto& root = GetInstance();
    if (!root || !from) return nullptr;
    const Ref<SceneObject>& parent = (*root).*layer;
    SceneObject& made = root->object.GetScene().Make(*from, parent ? &parent->transform : &root->transform);
    made.name = name;
    return &made;
}
SceneObject* Active3DUIRoot::MakeActive3DUIPart1(const TemplatePtr& from, const std::string& name)
{
    return MakeActive_3D(from, name, &Active3DUIRoot::active3DPart1Parent);
}
SceneObject* Active3DUIRoot::MakeActive3DUIPart2(const TemplatePtr& from, const std::string& name)
{
    return MakeActive_3D(from, name, &Active3DUIRoot::active3DPart2Parent);
}
SceneObject* Active3DUIRoot::MakeActive3DUILabel(const TemplatePtr& from, const std::string& name)
{
    return MakeActive_3D(from, name, &Active3DUIRoot::active3DLabelParent);
}
SceneObject* Active3DUIRoot::MakeEvent3DUI(const TemplatePtr& from, const std::string& name)
{
    return MakeActive_3D(from, name, &Active3DUIRoot::event3DUIParent);
}
SceneObject* Active3DUIRoot::MakeActiveBillboard(const TemplatePtr& from, const std::string& name)
{
    return MakeActive_3D(from, name, &Active3DUIRoot::activeBillboradParent);
}

void Active3DUIRoot::Show(bool show)
{
    // Only the alpha of the root's panel changes; without a root or a panel the call does nothing.
    auto* panel = GetInstance() ? GetInstance()->object.Get<UIPanel>() : nullptr;
    if (panel) panel->SetAlpha(show ? 1.0f : 0.0f);
}

void Active3DUIRoot::ReceiveChat(PlayerBattleData& player, const std::string& message)
{
    NotifyReceiveChat(player, NgwordTableHelper::AnalysisNGWord(message));
}

void Active3DUIBillboard::OnUpdate()
{
    const int chosen = Config::GetGameConfig().NamePlateSizeType;
    // The stored size is empty at first, so the first update goes on to apply the setting; later
    // ones do so only after a change.
    if (chosen == namePlateSizeType) return;
    namePlateSizeType = chosen;
    // The order must match NameSizeType: 0 is large, 1 middle, 2 small. The casts reach the floats
    // inside the fields, so that their addresses can be taken.
    const float* scales[] = {&static_cast<const float&>(largeScale), &static_cast<const float&>(middleScale),
        &static_cast<const float&>(smallScale)};
    // A setting outside this range leaves the scale as it is.
    if (chosen >= 0 && chosen < 3) transform.SetLocalScale(Vec3(*scales[chosen]));
}

} // namespace yondel
