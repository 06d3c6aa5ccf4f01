#pragma once
#include "engine/graphics/material.h"
#include "engine/scene_object.h"

namespace engine {

/// Smears a camera's picture outwards from its middle, as strongly as it is set or as the playing effects ask.
class RadialBlur final : public Component {
public:
    Field<float> strength{"strength"}; // share of the way to the middle over which a point is smeared

    /// Whether the blur is switched on and stronger than 0.
    bool IsActive() const { return Enabled() && Strength() > 0; }
    /// `source` and `destination` may be the same texture.
    void OnRenderImageImpl(const Texture& source, Texture& destination);

private:
    float Strength() const;
    Material material;
};

} // namespace engine
