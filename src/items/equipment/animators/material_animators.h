#pragma once
#include "core/yondel_behaviour.h"

#include "engine/world/renderer.h"

// Components of effects and field models. Each animates the material of the renderer on its object.
namespace yondel {

/// Writes a colour and a texture offset, which animation clips change, into the material.
class MaterialAnimator : public YondelBehaviour {
public:
    Field<Color> ColorAnim{"ColorAnim"};
    Field<Vec2> UVoffset{"UVoffset", Vec2(0)};

    void OnUpdate() override;
};

/// Scrolls the texture of water. The renderer may also be on an object below.
class RiverMaterialHolder : public YondelBehaviour {
public:
    Field<float> uv_scroll_speed{"uv_scroll_speed", 0.4f};

    void OnStart() override;
    void OnUpdate() override;

private:
    Renderer::Materials materials;
    float uv_scroll = 0; // wraps round at 2
};

/// Plays a sprite sheet, row by row from its top.
class TextureAnimation : public YondelBehaviour {
public:
    Field<int> TilesX{"TilesX"}, TilesY{"TilesY"};
    Field<float> speed{"speed"};                                 // whole sheets per second
    Field<bool> Rand{"Rand"};                                    // the first round starts at a random tile
    Field<float> min_Delay{"min_Delay"}, max_Delay{"max_Delay"}; // seconds between two rounds

    void OnStart() override;

private:
    Routine ChangeOffSet();
    /// Plays from this tile to the end of the sheet. Row 0 is the bottom one.
    Routine ShowTilesFrom(int x, int y);
};

} // namespace yondel
