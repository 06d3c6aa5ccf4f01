/*
 * Fades map objects that come into contact with a capsule on the main camera. The contacts start
 * and reverse a fade, and an animation component on the map object then moves its alpha frame by
 * frame until the goal is reached and it disables itself. The fade shader is in use from the start
 * of fading out until the object is fully opaque again.
 */
#include "field/presentation/map_cam_fade.h"

#include "core/game_shaders.h"
#include "core/names.h"
#include "field/camera/camera_util.h"

#include "engine/physics/physics.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

constexpr float OutDuration = 0.25f, InDuration = 0.4f;
constexpr std::string_view FadeShaderName = GameShader::mapFade, UnFadeShaderName = GameShader::map;

bool IsOfMap(const std::shared_ptr<Material>& material)
{
    return material && (material->shader == FadeShaderName || material->shader == UnFadeShaderName);
}

/// The object's materials that can fade, such as those of a lamp's post and of its glass.
std::vector<Material*> MaterialsOf(const SceneObject& object)
{
    std::vector<Material*> materials;
    auto* renderer = object.Get<Renderer>();
    // The fade changes the renderer's own material, so other objects with the same shared material
    // keep their look.
    for (std::size_t slot = 0; renderer && slot < renderer->shared.size(); ++slot)
        if (IsOfMap(renderer->Used(slot))) materials.push_back(&renderer->Own(slot));
    return materials;
}

/// Excludes other objects that the capsule touches: characters, and the ground and walls, which the camera avoids
/// itself.
bool Fades(const SceneObject& object)
{
    const auto* renderer = object.Get<Renderer>();
    return renderer && IsOfMap(renderer->Used(0)) && !LayerUtility::IsMapRayLayer(object.layer);
}

} // namespace

void MapCamFadeAnimation::FadeOut()
{
    isFadingOut = true;
    for (Material* material : MaterialsOf(object)) material->shader = FadeShaderName;
    SetEnabled(true);
}

void MapCamFadeAnimation::FadeIn()
{
    // The shader isn't changed back yet, because the object is still partly transparent. OnUpdate
    // does that at alpha 1.
    isFadingOut = false;
    SetEnabled(true);
}

void MapCamFadeAnimation::OnUpdate()
{
    static const PropertyId color = Property("_Color");
    const std::vector<Material*> materials = MaterialsOf(object);
    if (materials.empty()) return SetEnabled(false);
    const float goal = isFadingOut ? 0 : 1;
    // Continues from the current alpha, so a reversed fade doesn't jump. After 0.1 s of fading
    // out, alpha is 1 - 0.1 / 0.25 = 0.6.
    alpha = MoveTowards(alpha, goal, object.GetScene().time.delta / (isFadingOut ? OutDuration : InDuration));
    for (Material* material : materials) material->Set(color, Color().WithAlpha(alpha));
    if (alpha != goal) return;
    if (!isFadingOut)
        for (Material* material : materials) material->shader = UnFadeShaderName;
    SetEnabled(false);
}

void MapCamFadeCall::OnContactEnter(Collider& other)
{
    if (!Fades(other.object)) return;
    std::erase_if(touched, [](const auto& one) { return !one; });
    touched.emplace_back(&other.object);
    FadeOut(other.object);
}

void MapCamFadeCall::OnContactExit(Collider& other)
{
    const auto contact = std::ranges::find(touched, &other.object, &Ref<SceneObject>::Get);
    // Objects that were refused on entry have no entry and end here.
    if (contact == touched.end()) return;
    touched.erase(contact);
    if (std::ranges::count(touched, &other.object, &Ref<SceneObject>::Get) == 0) FadeIn(other.object);
}

void MapCamFadeBegin::OnStart()
{
    SceneObject* mainCam = CameraUtil::FindMainCameraRootObject();
    // An existing MapCamFadeCall shows that the camera already has its capsule, so a second one
    // isn't added.
    if (!mainCam || mainCam->Get<MapCamFadeCall>()) return;
    auto& capsule = mainCam->Add<CapsuleCollider>();
    capsule.radius = 1;
    capsule.height = 26;
    capsule.axis = 2;
    capsule.contactOnly = true;
    capsule.Changed();
    mainCam->Add<MapCamFadeCall>();
}

} // namespace yondel
