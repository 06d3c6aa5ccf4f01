/*
 * Hooks a component into its camera's drawing, so that a derived class can redirect the picture
 * into a buffer and process it before it is shown. DrawInto saves the camera's own target,
 * DrawEffects adds the effects, and Present brings the saved target back and draws there.
 */
#include "field/rendering/image_effects/render_chain.h"

#include "field/rendering/image_effects/bloom.h"

#include "engine/camera.h"
#include "engine/effects/effect_runtime.h"
#include "engine/graphics/drawing.h"
#include "engine/world/light.h"

namespace yondel {

void RenderChain::OnEnable()
{
    colorCopyMaterial.shader = RenderingShader::colorCopy;
    RefCamera = object.Get<Camera>();
    // OnDisable makes the same test, so nothing is removed that was never added.
    if (!RefCamera) return;
    RefCamera->beforeDraw.Add<&RenderChain::OnPreRender>(*this);
    RefCamera->afterDraw.Add<&RenderChain::OnPostRender>(*this);
    EffectsOf(*this).PushBillboardCamera(*RefCamera);
}

void RenderChain::OnDisable()
{
    if (!RefCamera) return;
    RefCamera->beforeDraw.RemoveAll(*this);
    RefCamera->afterDraw.RemoveAll(*this);
    EffectsOf(*this).PopBillboardCamera(*RefCamera);
}

Graphics& RenderChain::Device() const { return object.GetScene().Service<Drawing>().Device(); }

void RenderChain::DrawInto(std::shared_ptr<Texture> colorBuffer)
{
    // Only the first call saves the target. A second call before RestoreRT would otherwise save
    // the buffer as the camera's own target. The optional tells a saved null target from nothing
    // saved.
    if (!ownTarget) ownTarget = RefCamera->target;
    RefCamera->SetTarget(std::move(colorBuffer));
}

void RenderChain::RestoreRT()
{
    // Without a separate buffer the camera draws into the current target, which may have a lower resolution than its
    // own. There is nothing to restore.
    if (!ownTarget) return;
    // Empties the saved value, so another RestoreRT does nothing.
    RefCamera->SetTarget(*std::exchange(ownTarget, std::nullopt));
    Device().SetCurrentTarget(RefCamera->target);
}

void RenderChain::DrawEffects(Texture* colorCopy)
{
    EffectsOf(*this).Render(*RefCamera, DrawLayersBefore, TargetLight.Get());
    if (colorCopy) Device().Blit(Device().CurrentTarget().get(), colorCopy, &colorCopyMaterial);
    EffectsOf(*this).Render(*RefCamera, DrawLayersAfter, TargetLight.Get());
}

void RenderChain::Present(Texture& picture, bool withBloom)
{
    Bloom* bloom = withBloom ? object.Get<Bloom>() : nullptr;
    // Bloom calls RestoreRT itself before its last draw. If it returns false it has drawn nothing,
    // and the plain copy below takes over.
    if (bloom && bloom->OnRenderImageImpl(picture, *this)) return;
    RestoreRT();
    Device().Blit(&picture, nullptr, &colorCopyMaterial);
}

} // namespace yondel
