#pragma once
#include "core/common.h"

#include "engine/world/renderer.h"

namespace yondel {

/// Draws lines in the world for a limited time.
class DebugLines final : public Renderer {
public:
    /// Draws the line in the current scene.
    static void Draw(Vec3 from, Vec3 to, Color color, float seconds);

    void OnCreate() override;
    void OnUpdate() override;
    BoundingBox Bounds() const override;
    void AddDraws(DrawQueue& queue, const Camera& camera) override;

    struct Line {
        Vec3 from, to;
        Color color;
        double end; // in the scene's time
    };
    const std::vector<Line>& Lines() const { return lines; }

private:
    std::vector<Line> lines;
    Mesh bands;
};

} // namespace yondel
