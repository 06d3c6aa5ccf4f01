#include "engine/graphics/drawing.h"

#include "engine/camera.h"
#include "engine/graphics/recording_graphics.h"
#include "engine/screen.h"
#include "engine/ui/ui_screen.h"

namespace engine {

Drawing::Drawing(Scene& scene) : scene(scene)
{
    scene.AddStep(FrameStep::Draw, [this] { Draw(); });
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

void Drawing::Draw()
{
    if (display) Device().Clear(*Device().Screen(), {0, 0, 0, 1});
    for (const Ref<Camera> camera : Camera::All()) {
        if (camera) camera->beforeCull();
        if (camera) camera->beforeDraw();
        if (camera) camera->afterDraw();
    }
    if (!display) return;
    UIScreen& interface = scene.Service<UIScreen>();
    Device().Draw(*Device().Screen(), interface.Bounds(), interface.Layers());
}

} // namespace engine
