#include "field/presentation/map_cam_fade.h"

#include "core/game_shaders.h"
#include "core/names.h"

#include "engine/physics/physics.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

constexpr float OutDuration = 0.25f, InDuration = 0.4f;
constexpr std::string_view FadeShaderName = GameShader::mapFade, UnFadeShaderName = GameShader::map;

Material* MaterialOf(const SceneObject& object)
{
    auto* renderer = object.Get<Renderer>();
    return renderer && renderer->Used(0) ? &renderer->Own(0) : nullptr;
}

/// The capsule also touches the ground and walls, which stay as they are.
bool Fades(const SceneObject& object)
{
    const auto* renderer = object.Get<Renderer>();
    const auto material = renderer ? renderer->Used(0) : nullptr;
    return material && (material->shader == FadeShaderName || material->shader == UnFadeShaderName) &&
           !LayerUtility::IsMapLayer(object.layer);
}

} // namespace

void MapCamFadeAnimation::FadeOut()
{
    isFadingOut = true;
    if (Material* material = MaterialOf(object)) material->shader = FadeShaderName;
    SetEnabled(true);
}

void MapCamFadeAnimation::FadeIn()
{
    isFadingOut = false;
    SetEnabled(true);
}

void MapCamFadeAnimation::OnUpdate()
{
    static const PropertyId color = Property("_Color");
    Material* material = MaterialOf(object);
    if (!material) return SetEnabled(false);
    const float goal = isFadingOut ? 0 : 1;
    alpha = MoveTowards(alpha, goal, object.GetScene().time.delta / (isFadingOut ? OutDuration : InDuration));
    material->Set(color, Color().WithAlpha(alpha));
    if (alpha != goal) return;
    if (!isFadingOut) material->shader = UnFadeShaderName;
    SetEnabled(false);
}

void MapCamFadeCall::OnContactEnter(Collider& other)
{
    if (Fades(other.object)) FadeOut(other.object);
}

void MapCamFadeCall::OnContactExit(Collider& other)
{
    if (other.object.Get<MapCamFadeAnimation>()) FadeIn(other.object);
}

void MapCamFadeBegin::OnStart()
{
    NOT_BUILT_YET();
}

} // namespace yondel
