#include "engine/graphics/recording_graphics.h"

namespace engine {

RecordingGraphics::RecordingGraphics(int width, int height)
    : screen(std::make_shared<Texture>(Texture::Kind::Target, width, height))
{
}

std::shared_ptr<Texture> RecordingGraphics::Target(int width, int height, int)
{
    return std::make_shared<Texture>(Texture::Kind::Target, width, height);
}

void RecordingGraphics::Clear(Texture& target, Color color)
{
    calls.push_back({.kind = Call::Kind::Clear, .to = &target, .color = color});
}

void RecordingGraphics::Draw(Texture& target, const Rect& view, std::span<const Layer> layers)
{
    Call& call = calls.emplace_back(Call::Kind::Draw, &target);
    call.batches.Assemble(layers, view, Vec2(target.width, target.height));
}

void RecordingGraphics::Blit(const Texture& from, Texture& to, const Material* material, int pass)
{
    Call& call = calls.emplace_back(Call::Kind::Blit, &to, &from);
    if (material) call.material = *material;
    call.pass = pass;
}

Image RecordingGraphics::Pixels(const Texture& target) { return Image(target.width, target.height); }

} // namespace engine
