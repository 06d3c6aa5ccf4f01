#pragma once
#include "core/yondel_behaviour.h"

#include "engine/world/renderer.h"

// For templates of effects and of the field's art: each moves how the renderer on its object is drawn.
namespace yondel {

/// Brings two values, which a clip may move, into the material.
class MaterialAnimator : public YondelBehaviour {
public:
    Field<Color> ColorAnim{"ColorAnim"};
    Field<Vec2> UVoffset{"UVoffset", Vec2(0)};

    void OnUpdate() override;
};

/// Makes water flow. Its renderer may be below it.
class RiverMaterialHolder : public YondelBehaviour {
public:
    Field<float> uv_scroll_speed{"uv_scroll_speed", 0.4f};

    void OnStart() override;
    void OnUpdate() override;

private:
    Renderer::Materials materials;
    float uv_scroll = 0; // starts anew at 2
};

/// Plays a texture that is a sheet of pictures, row by row from its top.
class TextureAnimation : public YondelBehaviour {
public:
    Field<int> TilesX{"TilesX"}, TilesY{"TilesY"};
    Field<float> speed{"speed"};                                 // sheets per second
    Field<bool> Rand{"Rand"};                                    // the first round begins anywhere
    Field<float> min_Delay{"min_Delay"}, max_Delay{"max_Delay"}; // between rounds

    void OnStart() override;

private:
    Routine ChangeOffSet();
    /// To the end of the sheet. Rows count from the bottom.
    Routine ShowTilesFrom(int x, int y);
};

} // namespace yondel
