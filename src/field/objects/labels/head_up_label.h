#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/color.h"

namespace yondel {

class FieldObjectData;

/// Moves an element of the interface to where a world position is seen, and scales it as if it were there. Returns the
/// scale. Returns 0, and leaves the element as it is, if the position is behind the camera.
float PlaceInPerspective(Transform& element, Vec3 place);

/// An element of the interface that follows an object of the field, and returns to its cache when the object is gone.
class HeadUpElement : public UIView {
public:
    static constexpr int order = 100; // updated after the camera
    FieldObjectData* Target() const;
    /// Null returns the element to its cache.
    void SetTarget(FieldObjectData* newTarget);
    void Dormancy() { SetTarget(nullptr); }

protected:
    /// Called when the element has a new target and is active.
    virtual void SetUp() {}
    /// Called in each frame, with the target's distance from the player and its position in the camera's viewport.
    virtual void Follow(float distance, Vec3 viewport) = 0;
    Ref<FieldObjectData> target;

private:
    void OnLateUpdate() override;
};

/// A name over a character. It shrinks with the distance, but less than the character does.
class HeadUpLabel : public HeadUpElement {
protected:
    /// Shows the label if its target is in view and nearer than `range`. Returns whether it is shown.
    bool Place(float distance, Vec3 viewport, float range);

    Field<Ref<SceneObject>> ActionRootObject{"ActionRootObject"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<int> normalFontSize{"normalFontSize", 22};
    Field<float> visibleDistance{"visibleDistance", 30};

private:
    Field<float> uiOffsetX{"uiOffsetX", 20}, uiOffsetY{"uiOffsetY", 50};
    Field<float> labelMinimumScale{"labelMinimumScale", 3}, labelScaleFactor{"labelScaleFactor", 4};
    Field<int> nameLabelMaximumDepth{"nameLabelMaximumDepth", 600};
};

/// Shows the name of a yondel's owner.
class UIFieldYondelInfo final : public HeadUpLabel {
private:
    void SetUp() override;
    void Follow(float distance, Vec3 viewport) override;
    Field<Color> selfLabelColor{"selfLabelColor", Color{0, 1, 1}},
        anotherLabelColor{"anotherLabelColor", Color{0, 1, 0}};
};

} // namespace yondel
