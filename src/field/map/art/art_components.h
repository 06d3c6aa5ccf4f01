#pragma once
#include "core/yondel_behaviour.h"

#include "engine/animation/clip.h"
#include "engine/graphics/mesh.h"

// Components that artists add to scenery.
namespace yondel {

/// Sets an animation of the scenery to the point that the camera control gives, instead of playing it.
class BlockEffectController final : public Component {
private:
    void OnUpdate() override;

    Field<std::shared_ptr<AnimationClip>> m_rootClip{"m_rootClip"};
};

/// An event location as its author has drawn it. Only export tools read it.
class BlockEventController final : public Component {
public:
    Field<std::uint32_t> m_blockRectType{"m_blockRectType"}; // an enum_blockrect_type
    Field<int> m_eventParam{"m_eventParam"}, m_eventParam2{"m_eventParam2"}, m_eventNo{"m_eventNo"};
    Field<Ref<SceneObject>> m_setEnemy{"m_setEnemy"};
    Field<bool> defaultOn{"defaultOn"};
    Field<int> m_groupID{"m_groupID"};
};

/// Moves all plants in the wind.
class PlantWaveController final : public Component {
private:
    void OnUpdate() override;

    Field<Vec3> WaveSpeed{"WaveSpeed", Vec3(0.05f)}; // radians per second
    Field<Vec3> WaveScale{"WaveScale", Vec3(0.1f, 0.05f, 0.1f)};
    // the current angles of the swaying along x, y and z, in radians
    Field<Vec3> WaveScaleCurr{"WaveScaleCurr", Vec3(0.5f, 1, 1.5f)};
};

/// Gives scenery a separate mesh for touches and collisions.
class SwapMeshCollider final : public Component {
public:
    void OnStart() override;

private:
    Field<std::shared_ptr<Mesh>> swapMesh{"swapMesh"};
};

} // namespace yondel
