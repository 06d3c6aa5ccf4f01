/*
 * Registers component types with the engine, fits a material's main texture to the aspect of a
 * camera, and gives a camera a texture as its target. Both camera components look up their camera
 * by name at the start. The fitting then happens in the frame update, when the camera's pixel size
 * differs from the last one seen.
 */
#include "core/objects/small_components.h"

#include "core/objects/schedule_component.h"
#include "core/platform/device_services.h"
#include "core/platform/graphics_config.h"
#include "core/platform/network_quality.h"
#include "core/yondel_behaviour.h"
#include "engine/camera.h"
#include "engine/graphics/texture.h"
#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {

void RegisterCoreComponents()
{
    RegisterComponent<TemplateCommentPlus>();
    RegisterComponent<ThreadingScheduleComponent>();
    RegisterComponent<skTime>();
    RegisterComponent<PrefabArgs>();
    RegisterComponent<TextureScaleResizer>();
    RegisterComponent<ChangeTargetTexture>();
    RegisterComponent<DeviceStatusComponent>();
    RegisterComponent<NetworkQualityComponent>();
    RegisterComponent<HiddenAtReview>();
    RegisterComponent<ResolutionSettings>();
    RegisterComponent<MemoryWarningReceiver>();
}

void TextureScaleResizer::OnStart()
{
    for (Camera* camera : Camera::All()) {
        // The first camera with the name is kept; later ones with the same name are passed over.
        if (camera->object.name != cameraName || camera3D) continue;
        camera3D = camera;
    }
}

void TextureScaleResizer::OnUpdate()
{
    const Renderer* renderer = object.Get<Renderer>();
    if (!camera3D || !renderer || camera3D->PixelSize() == lastPixels) return;
    lastPixels = camera3D->PixelSize();
    const std::shared_ptr<Material> material = renderer->shared.empty() ? nullptr : renderer->shared.front();
    if (!material) return;
    const PropertyId picture = Property("_MainTex");
    const float aspect = camera3D->Aspect();
    // The longer side keeps the scale 1 and the other shrinks: an aspect of 2 gives (1, 0.5), an
    // aspect of 0.5 gives (0.5, 1).
    const Vec2 scale = aspect > 1 ? Vec2(1, 1 / aspect) : Vec2(aspect, 1);
    material->SetPlacing(picture, {scale, material->PlacingOf(picture).offset});
}

void ChangeTargetTexture::OnStart()
{
    SceneObject* found = object.GetScene().Find(cameraName);
    if (Camera* camera = found ? found->Get<Camera>() : nullptr) camera->target = targetTexture;
}

} // namespace yondel
