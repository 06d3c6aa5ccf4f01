#pragma once
#include "engine/color.h"
#include "engine/component.h"
#include "engine/world/renderer.h"

namespace yondel {
using namespace engine;

/// A ball whose halves are one unit apart.
const std::shared_ptr<engine::Mesh>& CapsuleMesh();

/// Shows the size of a fighter or a field object by a translucent shape that follows it.
class BoxController : public Component {
public:
    static constexpr Color EnemyBodyColliderColor{0.70588f, 0.32156f, 0, 0.30196f},
        PlayerBodyColliderColor{0, 1, 0.5647f, 0.30196f};

    static BoxController* CreatePrefab();
    /// The object's shape; null if it has none.
    static BoxController* Find(const SceneObject& sceneObject) { return sceneObject.Get<BoxController>(); }

    Ref<Transform> TargetTransform;
    Color Tint{};
    Vec3 BodyOffsetPosition{0};
    bool IsAutoDestroy = false; // destroys itself when the target is gone or hidden
    MeshRenderer* Mesh() const { return m_MeshRenderer.Get(); }

protected:
    /// The shape's offset from the target, in this object's coordinates.
    virtual Vec3 BodyOffset() const { return BodyOffsetPosition; }

private:
    void OnUpdate() override;
    void UpdateColor();
    void UpdateBodyPosition();
    Field<Ref<MeshRenderer>> m_MeshRenderer{"m_MeshRenderer"};
};

class CapsuleController final : public BoxController {
public:
    static CapsuleController* CreatePrefab();
    static CapsuleController* Find(const SceneObject& sceneObject) { return sceneObject.Get<CapsuleController>(); }
    /// The offset turns with this object.
    Ref<Transform> TargetParentTransform;

private:
    Vec3 BodyOffset() const override
    {
        return TargetParentTransform ? TargetParentTransform->Rotation() * BodyOffsetPosition : BodyOffsetPosition;
    }
};

} // namespace yondel
