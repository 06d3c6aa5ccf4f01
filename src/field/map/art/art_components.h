#pragma once
#include "core/yondel_behaviour.h"

#include "engine/animation/clip.h"
#include "engine/graphics/mesh.h"

// What artists put on scenery.
namespace yondel {

/// Holds a clip at the place that the camera asks for, instead of playing it.
class BlockEffectController final : public Component {
private:
    void OnUpdate() override;

    Field<std::shared_ptr<AnimationClip>> m_rootClip{"m_rootClip"};
};

/// An event location as its author has drawn it, for the tools that export it.
class BlockEventController final : public Component {
public:
    Field<std::uint32_t> m_blockRectType{"m_blockRectType"}; // an enum_blockrect_type
    Field<int> m_eventParam{"m_eventParam"}, m_eventParam2{"m_eventParam2"}, m_eventNo{"m_eventNo"};
    Field<Ref<SceneObject>> m_setEnemy{"m_setEnemy"};
    Field<bool> defaultOn{"defaultOn"};
    Field<int> m_groupID{"m_groupID"};
};

/// The wind in which all plants sway.
class PlantWaveController final : public Component {
private:
    void OnUpdate() override;

    Field<Vec3> WaveSpeed{"WaveSpeed", Vec3(0.05f)}; // radians in a second
    Field<Vec3> WaveScale{"WaveScale", Vec3(0.1f, 0.05f, 0.1f)};
    Field<Vec3> WaveScaleCurr{"WaveScaleCurr", Vec3(0.5f, 1, 1.5f)}; // the phase
};

/// Gives scenery a shape of its own for touches and walking.
class SwapMeshCollider final : public Component {
public:
    void OnStart() override;

private:
    Field<std::shared_ptr<Mesh>> swapMesh{"swapMesh"};
};

} // namespace yondel
