#pragma once
#include "engine/graphics/material.h"
#include "engine/graphics/mesh.h"
#include "engine/scene_object.h"

#include <span>

namespace engine {

class Camera;
class DrawQueue;

/// Something of the world that is drawn with materials. A shared material shows its changes wherever it is used; the
/// first Own(slot) copies it for this renderer alone.
class Renderer : public Component {
public:
    using Materials = std::vector<std::shared_ptr<Material>>;
    Field<Materials> shared{"materials"};
    Field<int> sortingOrder{"sortingOrder"}; // higher ones are drawn later within their material's queue
    // As content and callers state it; the engine's own shaders know no shadow maps.
    Field<bool> castsShadows{"castsShadows", true}, receivesShadows{"receivesShadows", true};

    /// Throws when there is no such slot.
    Material& Own(std::size_t slot);
    /// Its own copies of all its materials; an empty slot stays empty.
    Materials OwnAll();
    /// The material that is drawn with: the own one, else the shared one.
    std::shared_ptr<Material> Used(std::size_t slot) const;
    Materials AllUsed() const;
    /// Exactly these are drawn with from now on, and they count as its own: Own() does not copy them again.
    void SetOwn(Materials materials);
    /// Exactly these are drawn with from now on, as shared ones.
    void SetShared(Materials materials);
    /// After the shared list changed, what was copied from it goes.
    void DropOwn() { own.clear(); }

    /// Whether any camera that draws sees its bounds.
    bool Visible() const;
    /// The box around it in the world.
    virtual BoundingBox Bounds() const { return {transform.Position(), transform.Position()}; }
    /// Called for each camera that sees its bounds. It must not change the scene.
    virtual void AddDraws(DrawQueue&, const Camera&) {}

    /// The enabled ones of the current scene, in no order.
    static std::span<Renderer* const> All();
    // A class that overrides these calls them too.
    void OnEnable() override;
    void OnDisable() override;

protected:
    /// Each part with the material of its slot; further materials draw the last part again.
    void AddParts(
        DrawQueue& queue, const Mesh& mesh, const Mat4& toWorld, Vec3 middle, std::span<const Mat4> bones = {}) const;

private:
    Materials own;
    std::size_t listedAt = 0;
};

/// A rigid mesh at its object's place.
class MeshRenderer : public Renderer {
public:
    Field<std::shared_ptr<Mesh>> mesh{"mesh"};
    BoundingBox Bounds() const override;
    void AddDraws(DrawQueue& queue, const Camera&) override;
};

/// A mesh that follows bones and takes on blend shapes. Without bones it stands at its object's place; a bone that is
/// missing leaves its points there.
class SkinnedMeshRenderer final : public Renderer {
public:
    Field<std::shared_ptr<Mesh>> mesh{"mesh"};
    Field<std::vector<Ref<Transform>>> bones{"bones"}; // in the order of the mesh's bind poses
    Field<Ref<Transform>> rootBone{"rootBone"};        // its bounds follow this one
    float leastSize = 0; // of its bounds along each axis, for motions that carry it far from there

    /// By place in the mesh's list, 0 to 100. A place that the mesh has not is ignored and reads as 0.
    float BlendShapeWeight(int index) const;
    void SetBlendShapeWeight(int index, float weight);

    /// The mesh at rest.
    BoundingBox RestBounds() const;
    /// With room for its limbs to move.
    BoundingBox Bounds() const override;
    void AddDraws(DrawQueue& queue, const Camera&) override;

private:
    const Mesh& Shaped();

    Field<std::vector<float>> shapeWeights{"blendShapeWeights"};
    std::vector<Mat4> pose;
    // The mesh with its blend shapes, and what that was made from.
    std::unique_ptr<Mesh> shaped;
    std::shared_ptr<const Mesh> shapedFrom;
    unsigned shapedVersion = 0;
    std::vector<float> shapedWeights;
};

/// A band through points, turned to the camera.
class LineRenderer final : public Renderer {
public:
    Field<std::vector<Vec3>> points{"points"};
    Field<bool> inWorld{"inWorld", true}; // otherwise the points are in its object's space
    Field<bool> loop{"loop"};
    Field<float> startWidth{"startWidth", 1}, endWidth{"endWidth", 1};
    Field<Color> startColor{"startColor"}, endColor{"endColor"};
    BoundingBox Bounds() const override;
    void AddDraws(DrawQueue& queue, const Camera& camera) override;

private:
    Vec3 WorldPoint(std::size_t index) const;
    Mesh band;
};

} // namespace engine
