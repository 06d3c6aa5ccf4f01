/*
 * Appends one Call to a list for each clear, draw, blit or placing, so the list's order is that of
 * the calls. Targets, sources and meshes are kept as plain pointers and must outlive the reading
 * of the list. It grows until its user clears it, as RecordingDisplay::Show does.
 */
#include "engine/graphics/recording_graphics.h"

namespace engine {

RecordingGraphics::RecordingGraphics(int width, int height)
    : screen(std::make_shared<Texture>(Texture::Kind::Target, width, height))
{
}

std::shared_ptr<Texture> RecordingGraphics::Target(int width, int height, int depthBits, bool floatColor)
{
    return Texture::NewTarget(width, height, depthBits, floatColor);
}

void RecordingGraphics::ClearPart(Texture& target, Vec4, std::optional<Color> color)
{
    // Without a colour this is recorded as a depth clear. The part of the target is not recorded
    // in either case.
    calls.push_back(
        {.kind = color ? Call::Kind::Clear : Call::Kind::ClearDepth, .to = &target, .color = color.value_or(Color{})});
}

void RecordingGraphics::Draw(Texture& target, const Rect& view, std::span<const Layer> layers)
{
    // The reference holds only until the next call is appended, which would let the vector move
    // its entries.
    Call& call = calls.emplace_back(Call::Kind::Draw, &target);
    call.batches.Assemble(layers, view, Vec2(target.width, target.height));
}

void RecordingGraphics::DrawMeshes(Texture& target, const WorldView& view, std::span<const MeshDraw> draws)
{
    Call& call = calls.emplace_back(Call::Kind::Meshes, &target);
    call.view = view;
    for (const MeshDraw& draw : draws) call.meshes.push_back({draw.mesh, draw.material, draw.toWorld, draw.part});
}

void RecordingGraphics::Blit(
    const Texture* from, Texture* to, const Material* material, int pass, std::span<const Vec2> taps)
{
    // A null `to` is recorded as the current target, so readers find the texture that was meant. A
    // null `from` stays null.
    Call& call = calls.emplace_back(Call::Kind::Blit, to ? to : CurrentTarget().get(), from);
    // Without a material the optional stays empty, so readers must check it.
    if (material) call.material = *material;
    call.pass = pass;
    call.taps.assign(taps.begin(), taps.end());
}

void RecordingGraphics::Place(const Texture& from, Texture& to, Vec4, bool)
{
    calls.emplace_back(Call::Kind::Place, &to, &from);
}

Image RecordingGraphics::Pixels(const Texture& target) { return Image(target.width, target.height); }

} // namespace engine
