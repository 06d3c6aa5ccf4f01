/*
 * Shows a reflection on an object by drawing the scene with a second camera into a texture on the
 * object's material. StartRef creates that camera once, with settings taken from the main camera.
 * Before each of its draws, OnPreCull mirrors the main camera's view at the object's plane and
 * cuts away what lies behind it.
 */
#include "field/rendering/mirror_reflection.h"

#include "field/camera/camera_util.h"

#include "engine/graphics/texture.h"
#include "engine/world/renderer.h"

#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>

namespace yondel {
namespace {

constexpr std::uint32_t reflectedLayers = Bit(0) | Bit(28) | Bit(29);

void SetOnMaterial(const SceneObject& mirror, const char* name, Material::Value value)
{
    if (auto* renderer = mirror.Get<Renderer>(); renderer && renderer->Used(0))
        renderer->Own(0).Set(Property(name), std::move(value));
}

} // namespace

void MirrorReflection::OnStart()
{
    // If this is off, there is no reflection until StartRef is called from elsewhere.
    if (Call_StartRef) StartRef();
}

void MirrorReflection::StartRef()
{
    mainCam = CameraUtil::FindMainCamera();
    // A repeated call keeps the existing camera and only looks up the main camera again.
    if (!mainCam || reflectionCamera || renderTextureSize < 1) return;
    Camera& camera = object.Add<Camera>();
    reflectionCamera = &camera;
    camera.SetTarget(Texture::NewTarget(renderTextureSize, renderTextureSize, 16));
    camera.clear = mainCam->clear;
    camera.background = mainCam->background;
    camera.nearPlane = mainCam->nearPlane;
    camera.farPlane = mainCam->farPlane;
    camera.fieldOfView = mainCam->fieldOfView;
    // Draws before the main camera, so the texture is ready when the mirror is shown.
    camera.depth = mainCam->depth - 1;
    camera.layers = reflectedLayers;
    // Mirroring reverses the winding of triangles, so front and back faces swap.
    camera.invertCulling = true;
    camera.beforeCull.Add<&MirrorReflection::OnPreCull>(*this);
    SetOnMaterial(object, "_ReflectionTex", camera.target);
}

void MirrorReflection::OnLateUpdate()
{
    if (reflectionCamera) reflectionCamera->SetEnabled(bool(mainCam));
}

void MirrorReflection::OnDisable()
{
    if (reflectionCamera) reflectionCamera->SetEnabled(false);
}

// Done in OnPreCull, because the main camera moves late in the frame.
void MirrorReflection::OnPreCull()
{
    if (!mainCam) return;
    // Maps clip coordinates from -1..1 to the 0..1 of a texture.
    const Mat4 scaleOffset = glm::scale(glm::translate(Mat4(1), Vec3(0.5f)), Vec3(0.5f));
    SetOnMaterial(object, "_ProjMatrix", scaleOffset * mainCam->Projection() * mainCam->View() * transform.ToWorld());

    const Vec3 normal = transform.Up(), place = transform.Position() + normal * float(clipPlaneOffset);
    // The world is mirrored first and then seen through the main camera's view.
    const Mat4 view = mainCam->View() * CalculateReflectionMatrix({normal, -glm::dot(normal, place)});
    // The w of 0 leaves out the view's translation, as a direction needs.
    const Vec3 seenNormal = Normalized(Vec3(view * Vec4(normal, 0)));
    reflectionCamera->SetView(view);
    reflectionCamera->SetProjection(CalculateObliqueMatrix(
        mainCam->Projection(), {seenNormal, -glm::dot(Vec3(view * Vec4(place, 1)), seenNormal)}));
}

Mat4 MirrorReflection::CalculateReflectionMatrix(Vec4 plane)
{
    // The normal must have length 1. For the plane y = 3, a point at y = 5 moves to 5 - 2 * (5 -
    // 3) = 1.
    return Mat4(1) - 2.0f * glm::outerProduct(Vec4(Vec3(plane), 0), plane);
}

Mat4 MirrorReflection::CalculateObliqueMatrix(Mat4 projection, Vec4 clipPlane)
{
    // The view-space point at the far corner of the frustum on the side that the clip plane faces.
    // This needs a perspective projection with clip depth from -w to w.
    const Vec4 farCorner((glm::sign(clipPlane.x) + projection[2][0]) / projection[0][0],
        (glm::sign(clipPlane.y) + projection[2][1]) / projection[1][1], -1, (1 + projection[2][2]) / projection[3][2]);
    // Replaces the depth row, so that points on the clip plane get a depth of -w and become the
    // near plane. The factor 2 / dot puts the far corner at exactly w, so it isn't cut off.
    return glm::row(projection, 2, clipPlane * (2 / glm::dot(clipPlane, farCorner)) + Vec4(0, 0, 1, 0));
}

} // namespace yondel
