#pragma once
#include "engine/component.h"
#include "engine/event.h"

#include <limits>

namespace engine {

class Texture;

struct Ray {
    Vec3 from{0}, direction = forwardAxis; // `direction` has length 1
};

/// What a camera clears in its part of the target before it draws. Where the world has no sky, Sky works like Color.
enum class CameraClear { Sky, Color, Depth, Nothing };
bool ReadName(std::string_view name, CameraClear& clear);

/// A post-processing step between what a camera has drawn and its target. The enabled steps on the camera's object run
/// in the order of its components.
class ImageStep : public Component {
public:
    virtual void OnRenderImage(const std::shared_ptr<Texture>& from, const std::shared_ptr<Texture>& to) = 0;
};

/// Converts between places in the world and on the picture, even when nothing is drawn.
/// Viewport: (0,0) bottom left to (1,1) top right, z the distance ahead of the camera, negative behind it.
class Camera final : public Component {
public:
    Field<float> fieldOfView{"fieldOfView", 45}; // degrees from bottom to top
    Field<float> nearPlane{"nearPlane", 0.1f};
    Field<float> farPlane{"farPlane", 500};
    Field<bool> orthographic{"orthographic"};
    Field<float> orthographicSize{"orthographicSize", 5}; // half of the visible height
    Field<float> depth{"depth"};                          // cameras with a lower depth draw first
    Field<std::uint32_t> layers{"layers", ~0u};
    Field<Vec4> viewport{"viewport", Vec4(0, 0, 1, 1)}; // left, bottom, width, height, as shares of the target
    Field<CameraClear> clear{"clear", CameraClear::Sky};
    Field<Color> background{"background", Color{0, 0, 0, 1}};
    /// Where the camera's picture goes among the panels of the interface: over those of lower layers, and over those of
    /// this layer up to `overDepth`. By default it is behind them all.
    Field<int> overLayer{"overLayer", -1};
    Field<int> overDepth{"overDepth", std::numeric_limits<int>::max()};
    std::array<float, 32> layerDistances{}; // distance from which on a layer is not drawn; 0: no limit
    bool invertCulling = false;             // for a mirrored view
    std::shared_ptr<Texture> target;        // none: the screen
    Vec2 targetSize{0};                     // pixels of the target; 0: the screen's

    /// Sets the target and its size.
    void SetTarget(std::shared_ptr<Texture> texture);
    Vec3 ToViewport(Vec3 world) const;
    Vec3 ToScreen(Vec3 world) const;
    Vec3 FromViewport(Vec3 place) const;
    Vec3 FromScreen(Vec3 place) const;
    Ray RayThrough(Vec2 screen) const;
    Vec2 PixelSize() const; // the size of the camera's part of the screen or target
    float Aspect() const;
    /// Replaces the computed aspect ratio; none restores it.
    void SetAspect(std::optional<float> aspect) { ownAspect = aspect; }
    void SetProjection(std::optional<Mat4> matrix) { ownProjection = matrix; }
    void SetView(std::optional<Mat4> matrix) { ownView = matrix; }
    /// View space looks along -z; clip space reaches from -1 to 1.
    Mat4 View() const;
    Mat4 Projection() const;
    /// The planes that bound what is seen: left, right, bottom, top, near, far. Their normals, the first three numbers,
    /// point inwards.
    std::array<Vec4, 6> FrustumPlanes() const;

    /// The first enabled camera with the tag "MainCamera".
    static Camera* Main();
    /// The enabled cameras, sorted by depth.
    static std::vector<Camera*> All();
    /// Fills a list that the caller reuses with the enabled cameras, sorted by depth.
    static void All(std::vector<Ref<Camera>>& list);
    /// Whether any enabled camera shows this layer and a part of this box.
    static bool AnySees(const BoundingBox& box, int layer);

    /// The target may be changed until `beforeDraw` is over. `afterDraw` comes after the scene and before the image
    /// steps; the device's current target then holds the picture and its depth.
    Event<> beforeCull, beforeDraw, afterDraw;

    void OnEnable() override;
    void OnDisable() override;

private:
    std::optional<float> ownAspect;
    std::optional<Mat4> ownProjection, ownView;
};

} // namespace engine
