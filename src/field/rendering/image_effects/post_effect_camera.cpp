/*
 * Hands the picture to the main camera's OnPostEffect, or copies it unchanged if there is no main
 * camera. Its own camera's depth, which other code can change here, decides when that happens.
 */
#include "field/rendering/image_effects/post_effect_camera.h"

#include "field/camera/camera_util.h"
#include "field/camera/in_game_main_camera.h"

#include "engine/graphics/drawing.h"
#include "engine/graphics/graphics.h"

namespace yondel {

PostEffectCamera* PostEffectCamera::Instance()
{
    static Ref<PostEffectCamera> instance;
    // A found instance is kept, and the current scene is searched again only when the reference is
    // empty.
    if (!instance) {
        const auto all = Scene::Current().All<PostEffectCamera>();
        if (!all.empty()) instance = all.front();
    }
    return instance.Get();
}

float PostEffectCamera::Depth() const
{
    const Camera* camera = object.Get<Camera>();
    // Without a camera the result looks the same as a real depth of 0.
    return camera ? float(camera->depth) : 0;
}

void PostEffectCamera::SetDepth(float depth)
{
    if (Camera* camera = object.Get<Camera>()) camera->depth = depth;
}

void PostEffectCamera::OnRenderImage(const std::shared_ptr<Texture>& from, const std::shared_ptr<Texture>& to)
{
    if (InGameMainCamera* main = CameraUtil::FindInGameMainCamera())
        main->OnPostEffect(from, to);
    else
        object.GetScene().Service<Drawing>().Device().Blit(from.get(), to.get());
}

} // namespace yondel
