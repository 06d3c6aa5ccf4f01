/*
 * Makes translucent boxes and capsules and keeps them on their target. The factories instantiate a
 * prefab and give it a shared mesh if its renderer has none; they return null if that prefab or
 * its component is missing. From then on the update sets the color, then the position, and last
 * decides whether the shape outlives its target.
 */
#include "tools/debug/test_scenes/body_shapes.h"

#include "core/ui_utility.h"

namespace yondel {
namespace {

const PropertyId tint = Property("_Color");

template <class Shape> Shape* Make(const std::string& name)
{
    SceneObject* made = UIUtility::Instantiate({}, "Editor/BattleMonitor/Prefab/" + name + ".prefab");
    return made ? made->Get<Shape>() : nullptr;
}

template <class Shape> Shape* WithMesh(Shape* shape, const std::shared_ptr<engine::Mesh>& mesh)
{
    // A mesh that the prefab brings along stays, and so does its material.
    if (shape && shape->Mesh() && !shape->Mesh()->mesh) {
        shape->Mesh()->mesh = mesh;
        shape->Mesh()->SetOwn({std::make_shared<Material>("Zumbrel/Yondel/Effect/Transparent")});
    }
    return shape;
}

} // namespace

const std::shared_ptr<engine::Mesh>& CapsuleMesh()
{
    static const std::shared_ptr<engine::Mesh> capsule = [] {
        // Works on a copy, so the common sphere keeps its form. A point at y 0.2 goes to 0.7, one
        // at -0.2 to -0.7.
        auto mesh = std::make_shared<engine::Mesh>(*engine::Mesh::Sphere());
        for (Vec3& point : mesh->points) point.y += point.y < 0 ? -0.5f : 0.5f;
        mesh->Changed();
        return mesh;
    }();
    return capsule;
}

BoxController* BoxController::CreatePrefab()
{
    return WithMesh(Make<BoxController>("BoxPrefab"), engine::Mesh::Cube());
}
CapsuleController* CapsuleController::CreatePrefab()
{
    return WithMesh(Make<CapsuleController>("CapsulePrefab"), CapsuleMesh());
}

void BoxController::OnUpdate()
{
    UpdateColor();
    UpdateBodyPosition();
    // An unset target counts as gone, so set TargetTransform before the first update.
    if (IsAutoDestroy && (!TargetTransform || !TargetTransform->object.Active())) object.GetScene().Destroy(&object);
}

void BoxController::UpdateColor()
{
    if (m_MeshRenderer && m_MeshRenderer->Used(0) && !(m_MeshRenderer->Used(0)->GetColor(tint) == Tint))
        m_MeshRenderer->Own(0).Set(tint, Tint);
}

/// Raises the middle of the shape above the target by the shape's height minus 0.5. Only the offset moves the shape
/// sideways.
void BoxController::UpdateBodyPosition()
{
    if (!TargetTransform || !m_MeshRenderer) return;
    transform.SetPosition(TargetTransform->Position());
    Transform& body = m_MeshRenderer->transform;
    const float height = transform.LocalScale().y * body.LocalScale().y;
    // Scales 1 and 2 with the target at y 3 give height 2 and a world y of 4.5.
    body.SetPosition({0, height - 0.5f + transform.Position().y, 0});
    body.SetLocalPosition(Vec3(0, body.LocalPosition().y, 0) + BodyOffset());
}

} // namespace yondel
