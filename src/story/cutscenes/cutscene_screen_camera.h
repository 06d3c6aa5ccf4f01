#pragma once
#include "core/yondel_behaviour.h"

#include "engine/graphics/texture.h"

namespace yondel {

/// Owns the buffers into which a cutscene is drawn.
class CutsceneScreenCamera : public YondelBehaviour {
public:
    std::shared_ptr<Texture> ColorBufferTex;     // of the screen's size, with depth
    std::shared_ptr<Texture> ColorCopyBufferTex; // of half that
    std::shared_ptr<Texture> CrossFadeBufferTex; // the picture that is fading out
    float CrossFadeRate = 0;
};

} // namespace yondel
