#pragma once
#include "engine/graphics/image.h"
#include "engine/graphics/mesh_draw.h"
#include "engine/scene.h"

#include <memory>

namespace engine {

class Camera;
class Display;
class DrawQueue;
class Graphics;
class Texture;

/// Draws the scene in every frame: its cameras by depth, and the interface over them and between them.
///     scene.Service<Drawing>().Capture()    after a wait for the frame's end
class Drawing final : public SceneService {
public:
    explicit Drawing(Scene& scene);
    ~Drawing() override;

    /// Until a display is set, only the cameras' events are raised, and a substitute display records the calls.
    void SetDisplay(Display* newDisplay);
    Display& GetDisplay();
    Graphics& Device();
    /// What the screen shows after the last frame.
    Image Capture();
    /// Draws the scene once more, as it stands, on a device of its own when it has no display. Throws Error when the
    /// machine can't draw.
    Image TakePicture(Color behind);

    /// Draws what a camera sees immediately, even when it is disabled. May be called from the events of another camera.
    void Render(Camera& camera);
    /// The camera's matrices with the current sun, ambient light and fog, for Graphics::DrawMeshes.
    WorldView ViewOf(const Camera& camera) const;
    /// Raised for every camera, after its own `beforeCull`.
    Event<Camera&> beforeCull;

private:
    void Draw(Color behind);
    void DrawScene(const Camera& camera, Texture& target, Vec4 part);
    void DrawThroughSteps(Camera& camera, const std::shared_ptr<Texture>& target);

    Scene& scene;
    Display* display = nullptr;
    std::unique_ptr<Display> substitute;
    std::unique_ptr<DrawQueue> queue;
    std::vector<Ref<Camera>> cameras;
};

} // namespace engine
