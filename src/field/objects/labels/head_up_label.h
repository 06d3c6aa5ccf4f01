#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/color.h"

namespace yondel {

class FieldObjectData;

/// Shows an element of the interface where a place of the world is seen, as large as if it stood there but for its
/// being flat. Answers by how much it has grown; 0 when the place is behind the camera, and the element is left alone.
float PlaceInPerspective(Transform& element, Vec3 place);

/// Something of the interface that follows an object of the field, and goes back to its cache when that has gone.
class HeadUpElement : public UIView {
public:
    static constexpr int order = 100; // after the camera has moved
    FieldObjectData* Target() const;
    /// None frees it.
    void SetTarget(FieldObjectData* newTarget);
    void Dormancy() { SetTarget(nullptr); }

protected:
    /// It has a new target, and is active.
    virtual void SetUp() {}
    /// Each frame: the target's distance from the player, and its place in the camera's viewport.
    virtual void Follow(float distance, Vec3 viewport) = 0;
    Ref<FieldObjectData> target;

private:
    void OnLateUpdate() override;
};

/// A name over a head. It shrinks with the distance, but less than the world does.
class HeadUpLabel : public HeadUpElement {
protected:
    /// Shows it when its target is in view and nearer than `range`; answers whether it does.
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

/// Says whose yondel it is.
class UIFieldYondelInfo final : public HeadUpLabel {
private:
    void SetUp() override;
    void Follow(float distance, Vec3 viewport) override;
    Field<Color> selfLabelColor{"selfLabelColor", Color{0, 1, 1}},
        anotherLabelColor{"anotherLabelColor", Color{0, 1, 0}};
};

} // namespace yondel
