#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

#include "engine/world/renderer.h"

namespace yondel {

/// Shows the area of a skill on the ground: a sector, a part of a ring, or a box, centred on its forward axis. The mesh
/// is rebuilt when the shape changes; a MeshCollider of its object uses it, too.
class CircularSectorMeshRenderer final : public Component {
public:
    enum class CollisionType { Circular, Box };
    static constexpr float presetAlpha = 77.0f / 255;
    static constexpr Color EnemyAttackColliderColor{1, 0, 0, presetAlpha},
        PlayerAttackColliderColor{0, 0, 1, presetAlpha}, EnemySearchAreaColor{1, 1, 0, presetAlpha},
        PlayerSearchAreaColor{1, 0, 1, presetAlpha};

    Field<CollisionType> m_CollisionType{"m_CollisionType"};
    Field<float> m_Degree{"m_Degree", 180};                // the whole angle
    Field<float> m_IntervalDegree{"m_IntervalDegree", 10}; // the angle of one segment
    Field<float> m_Radius{"m_Radius", 10}, m_NearRadius{"m_NearRadius"}, m_BoxWidth{"m_BoxWidth"};
    Field<Color> m_Color{"m_Color"};

    Field<Ref<Transform>> m_TargetTransform{"m_TargetTransform"};
    Field<bool> m_IsTargetTransformLinkInPosition{"m_IsTargetTransformLinkInPosition", true},
        m_IsTargetTransformLinkInRotation{"m_IsTargetTransformLinkInRotation", true},
        m_IsTargetTransformLinkInScale{"m_IsTargetTransformLinkInScale", true};
    Field<Vec3> m_TargetOffsetPosition{"m_TargetOffsetPosition", Vec3(0, 0.5f, 0)};
    Field<bool> m_IsAutoDestroy{"m_IsAutoDestroy"}; // destroys the object when the target is gone or inactive

    /// Shows the area that this action of a skill hits.
    void SetSkillArea(const SkillData& skill, const SkillActionData& action);
    MeshRenderer& GetMeshRenderer() const { return object.Need<MeshRenderer>(); }

    void OnCreate() override;
    void OnUpdate() override;

private:
    struct Shape {
        CollisionType type;
        float degree, interval, radius, nearRadius, boxWidth;
        friend bool operator==(const Shape&, const Shape&) = default;
    };
    void ShowRemoteAttack();
    void Rebuild(const Shape& shape);
    void Follow();

    Field<Ref<SceneObject>> m_BattleObjectData{"m_BattleObjectData"}; // the fighter whose attacks are shown
    std::shared_ptr<Mesh> mesh = std::make_shared<Mesh>();
    std::optional<Shape> built;
};

} // namespace yondel
