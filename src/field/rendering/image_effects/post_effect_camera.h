#pragma once
#include "core/common.h"

#include "engine/camera.h"

namespace yondel {

/// Hands what the cameras before it have drawn to the main camera's last pass.
class PostEffectCamera final : public ImageStep {
public:
    /// The scene's first; none when it has none.
    static PostEffectCamera* Instance();
    /// When its camera draws.
    float Depth() const;
    void SetDepth(float depth);

    void OnRenderImage(const std::shared_ptr<Texture>& from, const std::shared_ptr<Texture>& to) override;
};

} // namespace yondel
