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
    // renderers with a higher number are drawn later within their material's queue
    Field<int> sortingOrder{"sortingOrder"};
    // Content and callers set these switches, but the engine's own shaders have no shadow maps.
    Field<bool> castsShadows{"castsShadows", true}, receivesShadows{"receivesShadows", true};

    /// The renderer's own copy of the material in this slot. Throws when there is no such slot.
    Material& Own(std::size_t slot);
    /// The renderer's own copies of all its materials; an empty slot stays empty.
    Materials OwnAll();
    /// The material that is drawn with: the renderer's own copy, else the shared one.
    std::shared_ptr<Material> Used(std::size_t slot) const;
    Materials AllUsed() const;
    /// From now on exactly these materials are used, as the renderer's own copies: Own() does not copy them again.
    void SetOwn(Materials materials);
    /// From now on exactly these materials are used, as shared ones.
    void SetShared(Materials materials);
    /// Called after the shared list has changed: drops what was copied from it.
    void DropOwn() { own.clear(); }

    /// Whether any camera that draws sees the renderer's bounds.
    bool Visible() const;
    /// The box around what is drawn, in world coordinates.
    virtual BoundingBox Bounds() const { return {transform.Position(), transform.Position()}; }
    /// Called for each camera that sees its bounds. It must not change the scene.
    virtual void AddDraws(DrawQueue&, const Camera&) {}

    /// The enabled renderers of the current scene, in no particular order.
    static std::span<Renderer* const> All();
    // A class that overrides these callbacks must call them.
    void OnEnable() override;
    void OnDisable() override;

protected:
    /// Draws each part with the material of its slot; further materials draw the last part again.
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

/// A mesh that follows bones and has blend shapes. Without bones it is drawn at its object's place, and so are the
/// vertices of a missing bone.
class SkinnedMeshRenderer final : public Renderer {
public:
    Field<std::shared_ptr<Mesh>> mesh{"mesh"};
    Field<std::vector<Ref<Transform>>> bones{"bones"}; // in the order of the mesh's bind poses
    Field<Ref<Transform>> rootBone{"rootBone"};        // the bone that the mesh's bounds follow
    // smallest size of the bounds along each axis, for motions that carry the mesh far from its object
    float leastSize = 0;

    /// Weights go from 0 to 100, by index in the mesh's list. An index that the mesh lacks is ignored and reads as 0.
    float BlendShapeWeight(int index) const;
    void SetBlendShapeWeight(int index, float weight);

    /// The bounds of the mesh at rest.
    BoundingBox RestBounds() const;
    /// The bounds with room for the limbs to move.
    BoundingBox Bounds() const override;
    void AddDraws(DrawQueue& queue, const Camera&) override;

private:
    const Mesh& Shaped();

    Field<std::vector<float>> shapeWeights{"blendShapeWeights"};
    std::vector<Mat4> pose;
    // The mesh with its blend shapes applied, and the mesh, version and weights from which it was computed.
    std::unique_ptr<Mesh> shaped;
    std::shared_ptr<const Mesh> shapedFrom;
    unsigned shapedVersion = 0;
    std::vector<float> shapedWeights;
};

/// A band along points that faces the camera.
class LineRenderer final : public Renderer {
public:
    Field<std::vector<Vec3>> points{"points"};
    Field<bool> inWorld{"inWorld", true}; // the points are in world coordinates, otherwise in the object's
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
