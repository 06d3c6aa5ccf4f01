/*
 * Finds a PostEffectCamera in the current scene and passes depth to and from the Camera on the
 * same object.
 */
#include "field/rendering/post_effect_camera.h"


#include "engine/graphics/drawing.h"
#include "engine/graphics/graphics.h"

namespace yondel {

PostEffectCamera* PostEffectCamera::Instance()
{
    static Ref<PostEffectCamera> instance;
    // Searches again while the reference is empty. If there are several, the first one found is
    // kept; with none the result is null.
    if (!instance) {
        const auto all = Scene::Current().All<PostEffectCamera>();
        if (!all.empty()) instance = all.front();
    }
    return instance.Get();
}

float PostEffectCamera::Depth() const
{
    const Camera* camera = object.Get<Camera>();
    return camera ? float(camera->depth) : 0;
}

void PostEffectCamera::SetDepth(float depth)
{
    if (Camera* camera = object.Get<Camera>()) camera->depth = depth;
}

void PostEffectCamera::OnRenderImage([[maybe_unused]] const std::shared_ptr<Texture>& from, [[maybe_unused]] const std::shared_ptr<Texture>& to)
{
    NOT_BUILT_YET();
}

} // namespace yondel
