#pragma once
#include "engine/scene_object.h"
#include "engine/graphics/material.h"

namespace engine {

/// Something of the world that is drawn with materials. A shared material shows its changes wherever it is used; the
/// first Own(slot) copies it for this renderer alone.
class Renderer : public Component {
public:
    Field<std::vector<std::shared_ptr<Material>>> shared{"materials"};

    /// Throws when there is no such slot.
    Material& Own(std::size_t slot);
    /// The material that is drawn with: the own one, else the shared one.
    std::shared_ptr<Material> Used(std::size_t slot) const;
    /// After the shared list changed, what was copied from it goes.
    void DropOwn() { own.clear(); }
    /// Whether any camera that draws sees its bounds.
    bool Visible() const;
    /// The box around it in the world: smallest and largest corner.
    virtual std::pair<Vec3, Vec3> Bounds() const { return {transform.Position(), transform.Position()}; }

private:
    std::vector<std::shared_ptr<Material>> own;
};

/// A line through points of the world.
class LineRenderer final : public Renderer {
public:
    Field<std::vector<Vec3>> points{"points"};
    Field<float> startWidth{"startWidth", 1}, endWidth{"endWidth", 1};
    Field<Color> startColor{"startColor"}, endColor{"endColor"};
    std::pair<Vec3, Vec3> Bounds() const override;
};

} // namespace engine
