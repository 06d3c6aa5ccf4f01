/*
 * Animates textures by writing a colour, an offset or a scroll value into materials. The writes go
 * to the renderer's own materials, so objects that share the original keep their look. Two
 * components write in each update, while TextureAnimation runs a routine that waits after each
 * tile.
 */
#include "items/equipment/animators/material_animators.h"

#include "core/ui_utility.h"

#include "engine/graphics/material.h"
#include "engine/scene.h"

namespace yondel {
namespace {

Material& MaterialOf(const SceneObject& object) { return Ref<Renderer>(object.Get<Renderer>())->Own(0); }

void PlaceTexture(Material& material, Vec2 offset, std::optional<Vec2> scale = {})
{
    static const PropertyId mainTexture = Property("_MainTex");
    // Offset and scale are set together, so without a new scale the current one is read and
    // written back.
    material.SetPlacing(mainTexture, {scale.value_or(material.PlacingOf(mainTexture).scale), offset});
}

} // namespace

void MaterialAnimator::OnUpdate()
{
    static const PropertyId mainColor = Property("_Color");
    Material& material = MaterialOf(object);
    material.Set(mainColor, static_cast<const Color&>(ColorAnim));
    PlaceTexture(material, UVoffset);
}

void RiverMaterialHolder::OnStart()
{
    if (auto* renderer = object.FirstBelow<MeshRenderer>()) materials = renderer->OwnAll();
}

void RiverMaterialHolder::OnUpdate()
{
    static const PropertyId scroll = Property("_uv_scroll");
    for (const auto& material : materials)
        if (material) material->Set(scroll, uv_scroll);
    // Advances after writing, so the first frame shows 0. From 1.5, a step of 1.5 gives 3, which
    // wraps to 1.
    uv_scroll = std::fmod(uv_scroll + object.GetScene().time.delta * uv_scroll_speed, 2.0f);
}

void TextureAnimation::OnStart()
{
    if (TilesX > 0 && TilesY > 0) StartRoutine(ChangeOffSet());
}

Routine TextureAnimation::ChangeOffSet()
{
    if (Rand) {
        const int tile = UIUtility::Random(0, std::max(TilesX * TilesY - 2, 0));
        // Rounds up to a row: with 4 by 4 tiles, tile 6 gives row 9 / 4 = 2 and column 6 % 4 - 1 =
        // 1. The round then plays the rest of row 2, followed by rows 1 and 0.
        const int row = std::min((tile + TilesX - 1) / TilesX, TilesY - 1);
        co_await ShowTilesFrom(std::max(tile % TilesX - 1, 0), row);
    }
    while (true) {
        co_await ShowTilesFrom(0, TilesY - 1);
        if (min_Delay > 0 || max_Delay > 0) co_await Seconds(UIUtility::Random(float{min_Delay}, float{max_Delay}));
    }
}

Routine TextureAnimation::ShowTilesFrom(int x, int y)
{
    const Vec2 tiles(int{TilesX}, int{TilesY});
    // Only the first row starts at the given column; the step resets x for the rows beneath.
    for (; y >= 0; --y, x = 0) {
        for (; x < TilesX; ++x) {
            PlaceTexture(MaterialOf(object), Vec2(x, y) / tiles, 1.0f / tiles);
            // A speed of zero would divide by zero below, so the tile stays until the speed is
            // positive. At speed 2, a 4 by 4 sheet shows each tile for 1/32 second.
            if (speed <= 0) co_await Until([this] { return speed > 0; });
            co_await Seconds(1 / (speed * tiles.x * tiles.y));
        }
    }
}

} // namespace yondel
