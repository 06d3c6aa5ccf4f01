#pragma once
#include "engine/graphics/draw_list.h"
#include "engine/scene.h"

#include <span>

namespace engine {

class BoxCollider;
class UIPanel;
class UIRect;

/// Gives the interface its height: one unit is one virtual pixel.
class UIRoot final : public Component {
public:
    int Height() const { return height; }
    void SetHeight(int units);
    int MaximumHeight() const { return maximumHeight; }
    void OnEnable() override;

private:
    Field<int> height{"height", 1080};
    Field<int> maximumHeight{"maximumHeight", 1536};
};

/// The interface as a whole: what is seen where. Its plane is the world's x and y, with 0, 0 in the middle of the
/// screen.
class UIScreen final : public SceneService {
public:
    explicit UIScreen(Scene& scene);

    /// The rectangle of the screen, in units.
    Rect Bounds() const;
    float Height() const { return height; }
    void SetHeight(float units) { height = units; }
    float UnitsPerPixel() const;
    /// Converts a position in pixels, counted from the lower left of the screen, to units.
    Vec2 ToUnits(Vec2 pixels) const;
    Vec2 ToPixels(Vec2 units) const;

    /// The enabled panels from the back to the front: by layer, depth and place in the tree.
    const std::vector<UIPanel*>& Panels();
    /// What the interface shows now, for Graphics::Draw with Bounds() as the view.
    std::span<const Layer> Layers();
    /// The number of layers up to this layer number and depth. At exactly this depth, those that come after everything
    /// in `window` don't count.
    std::size_t LayersUpTo(std::pair<int, int> order, const Transform* window) const;

    /// The object whose collider the player would touch there; none when nothing is hit. Colliders below a panel take
    /// touches; they are no solids of the world.
    SceneObject* Hit(Vec2 pixels);

private:
    friend class UIRect;
    friend class UIPanel;
    friend class Collider;
    void Follow(UIRect& rect);
    void Add(UIPanel& panel);
    void Remove(UIPanel& panel);
    void OrderChanged() { ordered = false; }
    void AddTouchArea(BoxCollider& area) { touchAreas.push_back(&area); }
    void RemoveTouchArea(BoxCollider& area) { std::erase(touchAreas, &area); }
    void UpdateAnchors();

    Scene& scene;
    float height = 1080;
    std::vector<UIPanel*> panels;
    bool ordered = true;
    std::vector<Ref<UIRect>> followed;
    std::vector<BoxCollider*> touchAreas;
    std::vector<Layer> layers;
    std::vector<const Transform*> layerPanels; // the panel of each layer
};

/// A component beside a camera whose picture is shown among the panels: windows of the same depth that come after
/// `window` cover the picture.
class CameraInWindow final : public Component {
public:
    Ref<Transform> window;
};

inline UIScreen& ScreenOf(const Component& component) { return component.object.GetScene().Service<UIScreen>(); }

} // namespace engine
