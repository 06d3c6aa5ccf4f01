#pragma once
#include "engine/graphics/image.h"
#include "engine/scene.h"

#include <memory>

namespace engine {

class Display;
class Graphics;

/// Draws the scene in every frame: its cameras by depth, then the interface over them.
///     scene.Service<Drawing>().Capture()    after a wait for the frame's end
class Drawing final : public SceneService {
public:
    explicit Drawing(Scene& scene);
    ~Drawing() override;

    /// Before it is told one, nothing is drawn, and the display only remembers what it was asked.
    void SetDisplay(Display* newDisplay);
    Display& GetDisplay();
    Graphics& Device();
    /// What the screen shows after the last frame.
    Image Capture();

private:
    void Draw();

    Scene& scene;
    Display* display = nullptr;
    std::unique_ptr<Display> substitute;
};

} // namespace engine
