#pragma once
#include "engine/physics/physics.h"
#include "net/hearing.h"
#include "yondel/facilities/floor/facility_object_data.h"

namespace yondel {

class UIYondelFacilityEdit;

/// Handles touches on the floor while the editor is open.
class FacilityTouches : public Listening {
public:
    explicit FacilityTouches(UIYondelFacilityEdit& editor) : editor(editor) {}

private:
    void Listen() override;
    bool IsFocusing(const SceneObject* ui) const;
    /// The block that was hit. A facility counts as its first block.
    std::optional<GridPlace> BlockOf(const std::optional<Hit>& hit) const;
    void OnScreenPressed(SceneObject* ui, bool pressed, Vec2 position);
    void OnScreenDragged(SceneObject* startUi, SceneObject* hoverUi, Vec2 delta, Vec2 position);
    void OnScreenTapped(SceneObject* ui, Vec2 position);
    void TapBlock(GridPlace block);
    void TapFigure(const Collider& collider);

    UIYondelFacilityEdit& editor;
    Ref<FacilityObjectData> DragStartFacilityObject;
};

} // namespace yondel
