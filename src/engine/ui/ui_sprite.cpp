#include "engine/ui/ui_sprite.h"

#include "engine/enum_names.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"
#include "engine/ui/ui_plate.h"
#include "engine/ui/ui_texture.h"

#include <cmath>
#include <map>

namespace engine {

constexpr EnumName<SpriteKind> spriteKindNames[] = {{SpriteKind::Simple, "Simple"}, {SpriteKind::Sliced, "Sliced"},
    {SpriteKind::Tiled, "Tiled"}, {SpriteKind::Filled, "Filled"}};
bool ReadName(std::string_view name, SpriteKind& kind) { return FindName(spriteKindNames, name, kind); }
constexpr EnumName<Flip> flipNames[] = {
    {Flip::None, "None"}, {Flip::Horizontally, "Horizontally"}, {Flip::Vertically, "Vertically"}, {Flip::Both, "Both"}};
bool ReadName(std::string_view name, Flip& flip) { return FindName(flipNames, name, flip); }
constexpr EnumName<FillDirection> fillDirectionNames[] = {{FillDirection::Horizontal, "Horizontal"},
    {FillDirection::Vertical, "Vertical"}, {FillDirection::Quarter, "Quarter"}, {FillDirection::Half, "Half"},
    {FillDirection::Round, "Round"}};
bool ReadName(std::string_view name, FillDirection& direction) { return FindName(fillDirectionNames, name, direction); }

namespace {
const std::shared_ptr<Texture>& StandInTexture(const std::string& name)
{
    // One texture per name, shared by the sprites that ask for it. The map is never deleted and
    // later insertions don't move a std::map's entries, so the returned reference stays valid.
    static auto& made = *new std::map<std::string, std::shared_ptr<Texture>>;
    auto& texture = made[name];
    if (!texture) texture = std::make_shared<Texture>(StandInPicture(name), name);
    return texture;
}
} // namespace

void UISprite::MakePixelPerfect()
{
    if (const Sprite* sprite = GetSprite())
        SetSize(static_cast<int>(std::lround(sprite->region.Width())),
            static_cast<int>(std::lround(sprite->region.Height())));
}

void UISprite::Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const
{
    const Sprite* sprite = GetSprite();
    const auto picture = sprite ? atlas->Picture() : nullptr;
    Brush own = brush;
    // Leaves the brush's material as it came. The picture is null in this case, so the method ends
    // below without reaching the switch.
    if (!sprite && atlas && !spriteName.empty()) {
        own.texture = StandInTexture(spriteName);
        list.Add(own, Quad(DrawRect()), tint);
    }
    if (!picture) return;
    own.texture = picture;
    own.material = atlas->material;
    const Rect place = DrawRect();
    switch (kind) {
    case SpriteKind::Simple:
        list.Add(own, StretchedSprite(place, *sprite, *picture, flip), tint);
        break;
    case SpriteKind::Sliced:
        list.Add(own, SlicedSprite(place, *sprite, *picture, flip), tint);
        break;
    case SpriteKind::Tiled:
        list.Add(own, TiledSprite(place, *sprite, *picture), tint);
        break;
    case SpriteKind::Filled:
        list.Add(own, FilledSprite(place, *sprite, *picture, fillDirection, fillAmount, fillInverted, flip), tint);
        break;
    }
}

void UITexture::MakePixelPerfect()
{
    if (texture) SetSize(texture->width, texture->height);
}

void UITexture::Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const
{
    if (!texture && !material && !plain) return;
    Brush own = brush;
    own.texture = texture;
    own.material = material;
    const Vec4 shown = part;
    Rect region = Rect::At(Vec2(shown.x, shown.y), Vec2(shown.z, shown.w));
    // Swapped edges make the region run backwards, which mirrors the picture: 0 to 1 across
    // becomes 1 to 0. Both needs the two swaps.
    if (flip == Flip::Horizontally || flip == Flip::Both) std::swap(region.left, region.right);
    if (flip == Flip::Vertically || flip == Flip::Both) std::swap(region.bottom, region.top);
    list.Add(own, Quad(DrawRect(), region), tint);
}

} // namespace engine
