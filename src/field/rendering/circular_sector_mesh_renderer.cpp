/*
 * Builds a flat mesh for the area of an attack and keeps it at its target. In each update the
 * component first takes over the fighter's current attack, if it has a fighter, then rebuilds the
 * mesh if the shape differs from `built`, and then follows the target. SetSkillArea only writes
 * the fields, so its changes become visible with the next comparison. The renderer shares the
 * mesh, while a collider gets a copy.
 */
#include "field/rendering/circular_sector_mesh_renderer.h"

#include "battle/battle_object_data.h"
#include "protocol/enums.h"

#include "engine/graphics/shader.h"
#include "engine/physics/physics.h"

namespace yondel {
namespace {

constexpr float mostSegments = 3600;
constexpr float uvRadius = 0.5f;
constexpr Vec2 uvCenter{0.5f, 0.5f};

void AddPoint(Mesh& mesh, Vec2 onGround, Vec2 texturePlace)
{
    mesh.points.emplace_back(onGround.x, 0, onGround.y);
    mesh.texturePlaces.push_back(texturePlace);
}

// Expects an empty mesh, because the corners are fixed indices. Width 4, near 1 and far 6 give x
// from -2 to 2 and z from 1 to 6.
void BuildBox(Mesh& mesh, float width, float near, float far)
{
    AddPoint(mesh, {-width / 2, near}, Vec2(-width, uvRadius) - uvCenter);
    AddPoint(mesh, {width / 2, near}, Vec2(width, uvRadius) - uvCenter);
    AddPoint(mesh, {width / 2, far}, Vec2(width, uvRadius) + uvCenter);
    AddPoint(mesh, {-width / 2, far}, Vec2(-width, uvRadius) + uvCenter);
    mesh.corners = {0, 2, 3, 0, 1, 2};
}

/// Angles are measured from +x towards +z.
void BuildSector(Mesh& mesh, float degree, float interval, float near, float far)
{
    const float segments = std::ceil(std::abs(degree / interval));
    // Written as a negation so that NaN, from 0 divided by 0, is refused as well. An interval of 0
    // gives infinity and an angle of 0 gives no segments; in these cases the mesh stays empty.
    if (!(segments >= 1 && segments <= mostSegments)) return;
    // The sector is centred on 90 degrees, which is +z: 90 degrees wide, it runs from 45 to 135.
    // The minimum shortens the last segment: 45 degrees in steps of 10 make five segments, the
    // last of 5 degrees.
    const auto edge = [&](float index) {
        const float angle =
            90 - degree / 2 + std::copysign(std::min(index * std::abs(interval), std::abs(degree)), degree);
        return Vec2(std::cos(glm::radians(angle)), std::sin(glm::radians(angle)));
    };
    // A negative angle runs through the edges in the opposite direction, so two corners are
    // swapped to keep the triangles facing the same side.
    const auto triangle = [&](std::uint32_t a, std::uint32_t b, std::uint32_t c) {
        mesh.corners.insert(mesh.corners.end(), {a, degree > 0 ? b : c, degree > 0 ? c : b});
    };
    // A negative far radius puts the points on the opposite side, and the texture's direction is
    // reversed with them.
    const float uvReach = far > 0 ? uvRadius : -uvRadius;
    // The shared tip of all triangles. It must be the first point, because they refer to it as
    // index 0.
    if (near == 0) AddPoint(mesh, Vec2(0), uvCenter);
    for (float i = 0; i < segments; ++i) {
        const Vec2 a = edge(i), b = edge(i + 1);
        const auto first = static_cast<std::uint32_t>(mesh.points.size());
        if (near == 0) {
            for (const Vec2 way : {a, b}) AddPoint(mesh, way * far, way * uvReach + uvCenter);
            triangle(0, first + 1, first);
        } else {
            // The four points go around the segment: near a, near b, far b, far a. The two
            // triangles below share the diagonal from near a to far b.
            for (const Vec2 way : {a, b}) AddPoint(mesh, way * near, way * uvReach - uvCenter);
            for (const Vec2 way : {b, a}) AddPoint(mesh, way * far, way * uvReach + uvCenter);
            triangle(first, first + 2, first + 3);
            triangle(first, first + 1, first + 2);
        }
    }
}

} // namespace

void CircularSectorMeshRenderer::OnCreate()
{
    mesh->name = "CircularSectorMesh";
    GetMeshRenderer().mesh = mesh;
    GetMeshRenderer().SetOwn({std::make_shared<Material>(ShaderName::sprite)});
}

void CircularSectorMeshRenderer::OnUpdate()
{
    static const PropertyId color = Property("_Color");
    // Comes before the comparison, so that a new attack gets its mesh in the same frame.
    if (m_BattleObjectData) ShowRemoteAttack();
    const Shape shape{m_CollisionType, m_Degree, m_IntervalDegree, m_Radius, m_NearRadius, m_BoxWidth};
    if (shape != built) Rebuild(shape);
    if (m_TargetTransform) Follow();
    if (m_IsAutoDestroy && !(m_TargetTransform && m_TargetTransform->object.Active()))
        object.GetScene().Destroy(&object);
    GetMeshRenderer().Own(0).Set(color, Color(m_Color));
}

void CircularSectorMeshRenderer::ShowRemoteAttack()
{
    const auto* fighter = m_BattleObjectData->Get<BattleObjectData>();
    const auto attack = fighter ? fighter->RemoteAttack() : std::nullopt;
    if (!attack) return GetMeshRenderer().SetEnabled(false);
    // An attack without its data leaves the last area and visibility as they are.
    if (!attack->skill || !attack->action) return;
    const auto damage = static_cast<enum_damage_type::type>(attack->action->damageType);
    const bool hits = damage != enum_damage_type::non_hit && damage != enum_damage_type::non_damage &&
                      damage != enum_damage_type::suicide;
    GetMeshRenderer().SetEnabled(hits);
    if (hits && attack->hasTarget) SetSkillArea(*attack->skill, *attack->action);
}

void CircularSectorMeshRenderer::SetSkillArea(const SkillData& skill, const SkillActionData& action)
{
    using Area = std::array<float, 5>;
    const Area displayed{skill.displayArcPointOffsetX, skill.displayArcPointOffsetZ, skill.displayArc,
        skill.displayArcRangeNear, skill.displayArcRange};
    // One displayed value other than 0 is enough to use all five; the two sets are never mixed.
    // The type and the box width come from the action in both cases.
    const auto [x, z, arc, near, far] = displayed != Area{}
                                            ? displayed
                                            : Area{action.arcPointOffsetX, action.arcPointOffsetZ, action.arc,
                                                  action.collisionRangeNear, action.collisionRangeFar};
    m_CollisionType = static_cast<CollisionType>(action.collisionType);
    m_Degree = arc;
    m_BoxWidth = action.boxWidth;
    m_Radius = far;
    m_NearRadius = near;
    m_TargetOffsetPosition = Vec3(x, 0.05f, z);
}

void CircularSectorMeshRenderer::Rebuild(const Shape& shape)
{
    built = shape;
    mesh->Clear();
    if (shape.type == CollisionType::Box)
        BuildBox(*mesh, shape.boxWidth, shape.nearRadius, shape.radius);
    else
        BuildSector(*mesh, shape.degree, shape.interval, shape.nearRadius, shape.radius);
    mesh->MakeNormals();
    mesh->Changed();
    if (auto* collider = object.Get<MeshCollider>()) {
        collider->SetEnabled(false);
        // A copy, so that the next Clear doesn't empty the mesh that the collider holds.
        collider->mesh = std::make_shared<Mesh>(*mesh);
        collider->SetEnabled(shape.radius != 0 && !mesh->corners.empty());
    }
}

void CircularSectorMeshRenderer::Follow()
{
    const Transform& target = *m_TargetTransform;
    if (m_IsTargetTransformLinkInPosition)
        transform.SetPosition(target.Position());
    else
        transform.SetLocalPosition(Vec3(0));
    // The position was set anew above, so the offset doesn't add up from frame to frame.
    transform.SetLocalPosition(transform.LocalPosition() + Vec3(m_TargetOffsetPosition));
    transform.SetLocalRotation(m_IsTargetTransformLinkInRotation ? target.Rotation() : noTurn);
    transform.SetLocalScale(m_IsTargetTransformLinkInScale ? target.LocalScale() : Vec3(1));
}

} // namespace yondel
