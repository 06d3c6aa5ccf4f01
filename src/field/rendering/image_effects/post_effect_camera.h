#pragma once
#include "core/common.h"

#include "engine/camera.h"

namespace yondel {

/// Passes the picture of the previous cameras to the main camera's final pass.
class PostEffectCamera final : public ImageStep {
public:
    /// The first one in the scene, or null.
    static PostEffectCamera* Instance();
    /// The order in which its camera draws.
    float Depth() const;
    void SetDepth(float depth);

    void OnRenderImage(const std::shared_ptr<Texture>& from, const std::shared_ptr<Texture>& to) override;
};

} // namespace yondel
