/*
 * Computes a camera's matrices and converts places between world, viewport and screen. Screen
 * conversions go through the viewport ones, which use View and Projection, so a replaced matrix
 * affects them all, as well as the frustum planes. Cameras enter a list of their scene when
 * enabled and leave it when disabled; the static lookups read that list from the current scene.
 */
#include "engine/camera.h"

#include "engine/enum_names.h"
#include "engine/graphics/texture.h"
#include "engine/scene.h"
#include "engine/screen.h"

#include <algorithm>
#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>

namespace engine {
namespace {
/// The enabled cameras, cached because many objects look them up in every frame.
struct EnabledCameras final : SceneService {
    explicit EnabledCameras(Scene&) {}
    std::vector<Camera*> all;
};

constexpr EnumName<CameraClear> clearNames[] = {{CameraClear::Sky, "Sky"}, {CameraClear::Color, "Color"},
    {CameraClear::Depth, "Depth"}, {CameraClear::Nothing, "Nothing"}};
} // namespace

bool ReadName(std::string_view name, CameraClear& clear) { return FindName(clearNames, name, clear); }

void Camera::SetTarget(std::shared_ptr<Texture> texture)
{
    target = std::move(texture);
    // The conversions read this copied size, not the texture; 0 stands for the screen.
    targetSize = target ? Vec2(target->width, target->height) : Vec2(0);
}

void Camera::OnEnable() { object.GetScene().Service<EnabledCameras>().all.push_back(this); }
void Camera::OnDisable() { std::erase(object.GetScene().Service<EnabledCameras>().all, this); }

Vec2 Camera::PixelSize() const
{
    const Vec4 part = viewport;
    // With the viewport (0.5, 0, 0.5, 1), a screen of 1920 by 1080 gives 960 by 1080.
    return (targetSize.x > 0 ? targetSize : ScreenSize()) * Vec2(part.z, part.w);
}

float Camera::Aspect() const
{
    const Vec2 size = PixelSize();
    return ownAspect.value_or(size.y > 0 ? size.x / size.y : 1);
}

Mat4 Camera::View() const
{
    if (ownView) return *ownView;
    const Quat turn = transform.Rotation();
    const glm::mat3 axes = glm::mat3_cast(glm::inverse(turn));
    Mat4 view(axes);
    // The position is turned into the camera's axes and negated, so that the camera itself lands
    // on the origin.
    view[3] = Vec4(-(axes * transform.Position()), 1);
    // Objects look along +z, view space along -z.
    return glm::scale(Mat4(1), Vec3(1, 1, -1)) * view;
}

Mat4 Camera::Projection() const
{
    if (ownProjection) return *ownProjection;
    if (orthographic) {
        const float height = orthographicSize, width = height * Aspect();
        return glm::ortho(-width, width, -height, height, float(nearPlane), float(farPlane));
    }
    return glm::perspective(
        glm::radians(float(fieldOfView)), std::max(Aspect(), 1e-4f), float(nearPlane), float(farPlane));
}

Vec3 Camera::ToViewport(Vec3 world) const
{
    const Vec4 seen = View() * Vec4(world, 1);
    const Vec4 clip = Projection() * seen;
    // Avoids a division by zero for points in the camera's plane.
    const float w = std::fabs(clip.w) < 1e-6f ? 1e-6f : clip.w;
    // The third number is the distance in view space, not the clip depth, so that FromViewport can
    // take the result back.
    return {clip.x / w * 0.5f + 0.5f, clip.y / w * 0.5f + 0.5f, -seen.z};
}

Vec3 Camera::FromViewport(Vec3 place) const
{
    const Mat4 projection = Projection();
    // The clip depth that belongs to this distance ahead of the camera.
    const Vec4 onAxis = projection * Vec4(0, 0, -place.z, 1);
    // Undoes the division by w. With the computed perspective, w equals the distance: (0.75, 0.5,
    // 10) gives x = 0.5 * 10 = 5 and y = 0. At distance 0 each place therefore gives the camera's
    // position.
    const Vec4 clip(Vec3(place.x * 2 - 1, place.y * 2 - 1, 0) * onAxis.w + Vec3(0, 0, onAxis.z), onAxis.w);
    const Vec4 world = glm::inverse(projection * View()) * clip;
    return Vec3(world) / world.w;
}

Vec3 Camera::ToScreen(Vec3 world) const
{
    const Vec3 place = ToViewport(world);
    const Vec4 part = viewport;
    const Vec2 whole = targetSize.x > 0 ? targetSize : ScreenSize();
    return {(part.x + place.x * part.z) * whole.x, (part.y + place.y * part.w) * whole.y, place.z};
}

Vec3 Camera::FromScreen(Vec3 place) const
{
    const Vec4 part = viewport;
    const Vec2 whole = targetSize.x > 0 ? targetSize : ScreenSize();
    // Takes off the viewport's offset and then its size. With left and width 0.5 on 1920 pixels, x
    // = 1440 gives (0.75 - 0.5) / 0.5 = 0.5.
    return FromViewport({(place.x / whole.x - part.x) / part.z, (place.y / whole.y - part.y) / part.w, place.z});
}

Ray Camera::RayThrough(Vec2 screen) const
{
    // Two points at different distances give the direction for perspective and orthographic
    // cameras alike; the ray starts on the near plane.
    const Vec3 from = FromScreen(Vec3(screen, nearPlane)), to = FromScreen(Vec3(screen, nearPlane + 10));
    return {from, glm::normalize(to - from)};
}

std::array<Vec4, 6> Camera::FrustumPlanes() const
{
    const Mat4 m = Projection() * View();
    // A point is inside when -w <= x <= w in clip space, and likewise for y and z. Each half of
    // that is a plane made of two rows, such as w + x >= 0 for the left one.
    const Vec4 x = glm::row(m, 0), y = glm::row(m, 1), z = glm::row(m, 2), w = glm::row(m, 3);
    std::array<Vec4, 6> planes{w + x, w - x, w + y, w - y, w + z, w - z};
    // With normals of length 1, a plane's product with a point is its distance in world units.
    for (Vec4& plane : planes) plane /= glm::length(Vec3(plane));
    return planes;
}

Camera* Camera::Main()
{
    for (Camera* camera : Scene::Current().Service<EnabledCameras>().all) {
        // The list is in the order of enabling, so among several tagged cameras the one enabled
        // first wins.
        if (camera->object.tag == "MainCamera") return camera;
    }
    return nullptr;
}

std::vector<Camera*> Camera::All()
{
    // Sorts a copy, because Main depends on the order of the list itself.
    auto cameras = Scene::Current().Service<EnabledCameras>().all;
    std::ranges::stable_sort(cameras, {}, [](Camera* camera) { return float(camera->depth); });
    return cameras;
}

void Camera::All(std::vector<Ref<Camera>>& list)
{
    list.clear();
    const auto depthOf = [](const Ref<Camera>& camera) { return float(camera->depth); };
    // Inserts each camera behind those of equal depth, which gives the same order as the stable
    // sort above: depths 1, 0, 1 become 0, first 1, second 1.
    for (Camera* camera : Scene::Current().Service<EnabledCameras>().all)
        list.emplace(std::ranges::upper_bound(list, float(camera->depth), {}, depthOf), camera);
}

bool Camera::AnySees(const BoundingBox& box, int layer)
{
    return std::ranges::any_of(Scene::Current().Service<EnabledCameras>().all, [&](const Camera* camera) {
        // The layer is tested first, which saves computing the planes. A box counts as seen unless
        // a single plane excludes it.
        return camera->layers & Bit(layer) &&
               std::ranges::all_of(camera->FrustumPlanes(), [&](const Vec4& plane) { return box.Reaches(plane); });
    });
}

} // namespace engine
