#pragma once

namespace yondel {

struct InGameMainCamera {
    enum class RendererDisableFlag { None, Movie, SceneLoad };
};

namespace CameraUtil {
/// Whether an open menu blurs the picture behind the interface.
void SetEffectBlurEnabled(bool enabled);
/// The main camera draws unless one of these reasons forbids it.
void RenderingEnabled(InGameMainCamera::RendererDisableFlag flag, bool enable);
} // namespace CameraUtil

} // namespace yondel
