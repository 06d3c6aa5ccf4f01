#pragma once
#include "engine/graphics/batch.h"
#include "engine/graphics/display.h"
#include "engine/graphics/graphics.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"

namespace engine {

/// Draws nothing and records the calls, for tests and for machines that can't draw.
class RecordingGraphics final : public Graphics {
public:
    RecordingGraphics(int width, int height);

    struct Call {
        enum class Kind { Clear, Draw, Blit, Meshes, Place, ClearDepth } kind;
        const Texture* to = nullptr;
        const Texture* from = nullptr;    // set by Blit and Place
        std::optional<Material> material; // set by Blit: a copy of the material at the time of the call
        int pass = 0;
        Color color;            // set by Clear
        Batches batches;        // set by Draw
        std::vector<Vec2> taps; // set by Blit
        WorldView view;         // set by DrawMeshes
        // set by DrawMeshes, without bones and instances, which are only valid during the call
        std::vector<MeshDraw> meshes;
    };
    std::vector<Call> calls;

    std::shared_ptr<Texture> Screen() override { return screen; }
    std::shared_ptr<Texture> Target(int width, int height, int depthBits = 0, bool floatColor = false) override;
    bool Supports(const Shader&) override { return true; }
    void ClearPart(Texture& target, Vec4 part, std::optional<Color> color) override;
    void Draw(Texture& target, const Rect& view, std::span<const Layer> layers) override;
    void DrawMeshes(Texture& target, const WorldView& view, std::span<const MeshDraw> draws) override;
    void Blit(const Texture* from, Texture* to, const Material* material = nullptr, int pass = 0,
        std::span<const Vec2> taps = {}) override;
    void Place(const Texture& from, Texture& to, Vec4 part, bool blended) override;
    /// A transparent picture of the target's size.
    Image Pixels(const Texture& target) override;

private:
    const std::shared_ptr<Texture> screen;
};

/// A display without a screen. Its keyboard counts as visible for as long as a text is written.
class RecordingDisplay final : public Display {
public:
    explicit RecordingDisplay(Vec2 size) : graphics(static_cast<int>(size.x), static_cast<int>(size.y)) {}
    Graphics& Device() override { return graphics; }
    std::vector<RawEvent> Events() override { return {}; }
    /// Clears the recorded calls, so that those of the next frame are recorded alone.
    void Show() override { graphics.calls.clear(); }
    void BeginText(const Rect&) override { writing = true; }
    void EndText() override { writing = false; }
    bool KeyboardVisible() const override { return writing; }
    void FillScreen(bool on) override { fillsScreen = on; }
    bool fillsScreen = false;

private:
    RecordingGraphics graphics;
    bool writing = false;
};

} // namespace engine
