#pragma once
#include "core/names.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/graphics/texture.h"

namespace engine {
class Camera;
class LineRenderer;
class MeshRenderer;
class Renderer;
} // namespace engine

namespace yondel {

struct WayPointInfo;

/// Base of the way-point editor's objects, each of which has a label that follows it on the screen.
class EditWayItem : public YondelBehaviour {
public:
    /// The layer for clicks. Objects on it block no movement.
    static constexpr unsigned touchLayer = LayerUtility::FieldTapObject.Mask;

    Ref<SceneObject> UIObject; // destroyed with this object
    Ref<Camera> mainCamera;    // shows the world

    void OnDestroy() override;
    /// Sets the label's text and its background colour.
    void Set(const std::string& text, Color color);
    void ChangeMatreialShaderToDefault();

protected:
    /// Takes the label, the sprite and the button from `uiObject`, which may be null.
    void SetupUI(SceneObject* uiObject, Camera* camera, std::function<void()> onClick);
    void PlaceUI(Vec3 place);
    virtual Renderer* Shown() const = 0;
    void SetMaterialColor(Color color);

    Ref<UILabel> label;
    Ref<UISprite> sprite;
    Ref<UIButton> itemButton;
};

class EditWayPoint final : public EditWayItem {
public:
    Field<Color> unselectColor{"unselectColor"}, selectColor{"selectColor", Color{0, 0, 1}};
    Field<Ref<MeshRenderer>> capuselRender{"capuselRender"};

    int Index = 0;
    std::function<void(EditWayPoint&)> OnClickPoint;

    void Setup(
        int index, SceneObject* uiObject, Camera* camera, Vec3 position, std::function<void(EditWayPoint&)> onClick);
    void OnUpdate() override { UpdatePosition(); }
    /// Whether this is the point being edited.
    bool IsBase() const { return isBase; }
    void SetIsBase(bool on);
    void SetPosition(Vec3 position) { transform.SetPosition(position); }
    void UpdatePosition() { PlaceUI(transform.Position()); }
    void UpdateColor();
    void ChangeColor(Color color) { SetMaterialColor(color); }
    void ActiveCupselCollider(bool active);
    const Ref<UILabel>& IndexLabel() const { return label; }
    void OnClickItemButton();

private:
    Renderer* Shown() const override;
    bool isBase = false;
};

/// A connection between two way points.
class EditWayLine final : public EditWayItem {
public:
    enum class LineMode : std::int32_t { Both, OneWay_StartToEnd, OneWay_EndToStart, Delete };

    Field<Color> bothColor{"bothColor"}, onewayColor{"onewayColor", Color{0, 0, 1}},
        deleteColor{"deleteColor", Color{0, 0, 0}}, canNotMoveColor{"canNotMoveColor", Color{1, 0, 0}};
    Field<Vec3> offset{"offset", Vec3(0)};
    Field<std::shared_ptr<Texture>> bothTex{"bothTex"}, startToEndTex{"startToEndTex"}, endToStartTex{"endToStartTex"},
        deleteTex{"deleteTex"};
    Field<Ref<LineRenderer>> lineRenderer{"lineRenderer"};

    Ref<EditWayPoint> StartPoint, EndPoint;
    LineMode Mode{}; // SetMode also changes the line's look
    std::function<void(EditWayLine&)> OnClickLine;

    void Setup(SceneObject* uiObject, Camera* camera, std::function<void(EditWayLine&)> onClick);
    void OnUpdate() override { UIUpdate(); }
    void SetPoint(EditWayPoint* start, EditWayPoint* end);
    /// Must be called after one of the line's ends has moved.
    void OnPointUpdate();
    /// Also colours the line by whether the way is free in the directions of the mode.
    void SetMode(LineMode mode);
    void OnClickChangeMode();
    float Distance() const;
    Vec3 Position() const;
    bool IsSameLine(const EditWayPoint* a, const EditWayPoint* b) const;
    bool Contains(const EditWayPoint* point) const { return point && (StartPoint == point || EndPoint == point); }
    static bool CanMove(const EditWayPoint* from, const EditWayPoint* to);
    void UIUpdate();
    void SetOffset(Vec3 vector) { offset = vector; }
    void ChangeMaterialColor(Color color) { SetMaterialColor(color); }
    void OnClickItemButton();

private:
    Renderer* Shown() const override;
};

/// Calls `tell` once for each connection between the points, with the indices of its ends.
void ForEachLink(const std::vector<WayPointInfo>& points,
    const std::function<void(int start, int end, EditWayLine::LineMode mode)>& tell);

} // namespace yondel
