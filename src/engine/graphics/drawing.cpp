/*
 * Draws a frame: the cameras in order of their place, with the interface's layers between and over
 * them. Draw sorts the cameras and hands the usable ones to Render, which raises their events and,
 * when a display is set, draws through DrawScene, either straight into the target or by way of
 * DrawThroughSteps. DrawScene refills the shared queue for each camera. Events may destroy a
 * camera, so a Ref is tested again after them.
 */
#include "engine/graphics/drawing.h"

#include "engine/camera.h"
#include "engine/graphics/quality.h"
#include "engine/graphics/recording_graphics.h"
#include "engine/log.h"
#include "engine/screen.h"
#include "engine/ui/ui_rect.h"
#include "engine/ui/ui_screen.h"
#include "engine/world/draw_queue.h"
#include "engine/world/light.h"
#include "engine/world/renderer.h"

#include <algorithm>

namespace engine {
namespace {

constexpr Vec4 whole{0, 0, 1, 1};

bool ClearsColor(const Camera& camera)
{
    return camera.clear == CameraClear::Sky || camera.clear == CameraClear::Color;
}

// Sort key of layer, then depth within the layer. Every camera with a negative layer gets (-1, 0),
// so a stable sort keeps the order of such cameras.
std::pair<int, int> PlaceOf(const Ref<Camera>& camera)
{
    return camera->overLayer < 0 ? std::pair(-1, 0) : std::pair<int, int>(camera->overLayer, camera->overDepth);
}

ImageStep* EnabledStep(Component* component)
{
    return component->Enabled() ? dynamic_cast<ImageStep*>(component) : nullptr;
}

/// The camera's resolution as a share of the screen's: the world may be drawn more coarsely than the interface.
float ResolutionShare(const Camera& camera)
{
    // Cameras that draw into a texture, lie over the interface or keep the earlier colours stay at
    // full resolution. For the rest, a height of 720 in the settings on a screen 1080 high gives
    // 2/3, and min keeps a larger one at 1.
    const bool showsWorld = !camera.target && camera.overLayer < 0 && ClearsColor(camera);
    return showsWorld && quality.resolution.y > 0 ? std::min(1.0f, quality.resolution.y / ScreenSize().y) : 1;
}

void Collect(DrawQueue& queue, const Camera& camera, Vec3 eye)
{
    const std::array<Vec4, 6> planes = camera.FrustumPlanes();
    for (Renderer* renderer : Renderer::All()) {
        const int layer = renderer->object.layer & 31;
        if (!(camera.layers & Bit(layer))) continue;
        const BoundingBox box = renderer->Bounds();
        if (!std::ranges::all_of(planes, [&](const Vec4& plane) { return box.Reaches(plane); })) continue;
        const float farthest = camera.layerDistances[layer];
        // Measured to the nearest point of the box, so a large object isn't dropped while its near
        // side is within reach. Zero or less means no limit.
        if (farthest <= 0 || glm::distance(box.ClosestPoint(eye), eye) <= farthest) renderer->AddDraws(queue, camera);
    }
}

} // namespace

Drawing::Drawing(Scene& scene) : scene(scene), queue(std::make_unique<DrawQueue>())
{
    scene.AddStep(FrameStep::Draw, [this] { Draw({0, 0, 0, 1}); });
}
Drawing::~Drawing() = default;

void Drawing::SetDisplay(Display* newDisplay) { display = newDisplay; }

Display& Drawing::GetDisplay()
{
    if (display) return *display;
    if (!substitute) substitute = std::make_unique<RecordingDisplay>(ScreenSize());
    return *substitute;
}

Graphics& Drawing::Device() { return GetDisplay().Device(); }
Image Drawing::Capture() { return Device().Pixels(*Device().Screen()); }

Image Drawing::TakePicture(Color behind)
{
    const auto own =
        display ? nullptr : OpenPicture(static_cast<int>(ScreenSize().x), static_cast<int>(ScreenSize().y));
    // Puts the old display back even when Draw throws. Being declared after `own`, it is destroyed
    // first, so `display` never points at a destroyed device.
    const struct Restoring {
        Display *&display, *before;
        ~Restoring() { display = before; }
    } restoring{display, display};
    if (own) display = own.get();
    Draw(behind);
    return Capture();
}

WorldView Drawing::ViewOf(const Camera& camera) const
{
    const RenderSettings& settings = RenderSettings::Current();
    WorldView view{
        camera.View(), camera.Projection(), camera.viewport, camera.invertCulling, static_cast<float>(scene.time.now)};
    if (const Light* sun = Light::Sun(camera.layers)) {
        view.toSun = -sun->transform.Forward();
        view.sun = sun->color * sun->intensity;
    }
    const bool threeColors = settings.ambientMode == AmbientMode::Trilight;
    view.ambientSky = settings.ambient * settings.ambientIntensity;
    view.ambientEquator = threeColors ? settings.ambientEquator * settings.ambientIntensity : view.ambientSky;
    view.ambientGround = threeColors ? settings.ambientGround * settings.ambientIntensity : view.ambientSky;
    // Models shown in windows are not in the world's fog.
    view.fogMode = settings.fog && camera.overLayer < 0 ? settings.fogMode : 0;
    view.fogColor = settings.fogColor;
    view.fogStart = settings.fogStart;
    view.fogEnd = settings.fogEnd;
    view.fogDensity = settings.fogDensity;
    return view;
}

void Drawing::DrawScene(const Camera& camera, Texture& target, Vec4 part)
{
    if (!target.depth) target.depth = std::make_shared<Texture>(Texture::Kind::Depth, target.width, target.height);
    if (camera.clear != CameraClear::Nothing)
        Device().ClearPart(target, part, ClearsColor(camera) ? std::optional<Color>(camera.background) : std::nullopt);
    WorldView view = ViewOf(camera);
    // DrawThroughSteps passes the whole of a texture that already has the viewport's size;
    // applying the camera's viewport again would shrink the picture twice.
    view.viewport = part;
    const Vec3 eye = glm::inverse(view.view)[3];
    queue->Begin(view.view);
    Collect(*queue, camera, eye);
    if (const auto& sky = RenderSettings::Current().sky; sky && camera.clear == CameraClear::Sky) {
        // A cube scaled by the far plane's distance and centred on the eye, so moving the camera
        // brings no side of the sky nearer.
        Mat4 around(camera.farPlane);
        around[3] = Vec4(eye, 1);
        queue->Add({Mesh::Cube().get(), sky.get(), around}, eye);
    }
    Device().DrawMeshes(target, view, queue->Sorted());
}

/// Draws the scene into a texture of its own, runs the camera's post-processing steps on it, and copies the result into
/// the target.
void Drawing::DrawThroughSteps(Camera& camera, const std::shared_ptr<Texture>& target)
{
    Graphics& device = Device();
    const Ref<Camera> alive(&camera);
    const Vec4 part = camera.viewport;
    // A target of 1920 by 1080, a viewport half as wide and a share of 0.5 give a picture of 480
    // by 540.
    const glm::ivec2 size =
        glm::round(Vec2(target->width, target->height) * Vec2(part.z, part.w) * ResolutionShare(camera));
    // A camera that keeps the earlier colours in a part of the target draws on a transparent
    // picture, which is blended in at the end. With the whole target it starts from a copy
    // instead.
    const bool laidOver = !ClearsColor(camera) && part != whole;
    auto picture = device.Target(size.x, size.y, 24, target->floatColor);
    device.Clear(*picture, {0, 0, 0, 0});
    if (!ClearsColor(camera) && !laidOver) device.Place(*target, *picture, whole, false);
    device.SetCurrentTarget(picture);
    DrawScene(camera, *picture, whole);
    camera.afterDraw();
    for (std::size_t i = 0; alive && i < camera.object.Components().size(); ++i) {
        ImageStep* step = EnabledStep(camera.object.Components()[i]);
        if (!step) continue;
        auto next = device.Target(size.x, size.y, 0, target->floatColor);
        device.SetCurrentTarget(next);
        if (Guard(step->Type().name, [&] { step->OnRenderImage(picture, next); })) picture = std::move(next);
    }
    // Uses the values saved above and not the camera, which may be gone by now.
    device.Place(*picture, *target, part, laidOver);
}

void Drawing::Render(Camera& camera)
{
    const Ref<Camera> alive(&camera);
    Graphics& device = Device();
    const auto outerTarget = device.CurrentTarget();
    Guard("a camera", [&] {
        camera.beforeCull();
        if (alive) beforeCull(camera);
        if (alive) camera.beforeDraw();
        if (!alive) return;
        const auto target = camera.target ? camera.target : device.Screen();
        device.SetCurrentTarget(target);
        // A reduced resolution needs the detour through a texture even without any step. Without a
        // display nothing is drawn, yet the events are still raised.
        if (display && (ResolutionShare(camera) < 1 || std::ranges::any_of(camera.object.Components(), EnabledStep)))
            return DrawThroughSteps(camera, target);
        if (display) DrawScene(camera, *target, camera.viewport);
        camera.afterDraw();
    });
    device.SetCurrentTarget(outerTarget == device.Screen() ? nullptr : outerTarget);
}

void Drawing::Draw(Color behind)
{
    if (!display) GetDisplay().Show(); // nobody else calls Show on the substitute display
    // The loop below is an insertion sort: upper_bound finds the spot behind equal places in the
    // sorted front part, and rotate moves the camera there. Layers 0, 2, 1 become 0, 1, 2 by
    // turning the last two.
    Camera::All(cameras);
    // Cameras with a higher place in the interface are drawn later; those with the same place stay sorted by depth.
    for (auto next = cameras.begin(); next != cameras.end(); ++next)
        std::rotate(std::ranges::upper_bound(cameras.begin(), next, PlaceOf(*next), {}, PlaceOf), next, next + 1);
    UIScreen* interface = display ? &scene.Service<UIScreen>() : nullptr;
    if (display) Device().Clear(*Device().Screen(), behind);
    std::size_t drawn = 0;
    // Draws the layers up to a place that haven't been drawn yet. With `drawn` at 3 and `end` at
    // 7, exchange hands over the old 3 and stores 7, so layers 3 to 6 are drawn and none comes
    // twice.
    const auto drawPanels = [&](std::pair<int, int> upTo, const CameraInWindow* in) {
        if (!interface || upTo.first < 0) return;
        const std::span<const Layer> layers = interface->Layers();
        const std::size_t end = interface->LayersUpTo(upTo, in ? in->window.Get() : nullptr);
        if (end <= drawn) return;
        Device().Draw(*Device().Screen(), interface->Bounds(), layers.first(end).subspan(std::exchange(drawn, end)));
    };
    for (const Ref<Camera>& camera : cameras) {
        // An event of an earlier camera may have destroyed or disabled this one since the list was
        // made.
        if (!camera || !camera->ActiveAndEnabled()) continue;
        const auto* in = camera->object.Get<CameraInWindow>();
        if (in && in->window && IsHidden(in->window->object)) continue;
        drawPanels(PlaceOf(camera), in);
        Render(*camera);
    }
    drawPanels({std::numeric_limits<int>::max(), 0}, nullptr);
}

} // namespace engine
