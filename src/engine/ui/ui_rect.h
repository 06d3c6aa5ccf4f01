#pragma once
#include "engine/component.h"
#include "engine/graphics/shapes.h"
#include "engine/scene_object.h"

namespace engine {

class UIPanel;

/// A side of a rect that another object holds: at a share of its width or height (0 left or bottom, 1 right or top),
/// moved by some units.
struct Anchor : Record {
    Field<Ref<Transform>> target{"target"};
    Field<float> relative{"relative"};
    Field<float> absolute{"absolute"};

    void Set(Transform* newTarget, float newRelative, float newAbsolute)
    {
        target = newTarget;
        relative = newRelative;
        absolute = newAbsolute;
    }
};

enum class AnchorUpdate { OnEnable, EveryFrame, OnStart };
bool ReadName(std::string_view name, AnchorUpdate& update);

/// What widgets and panels have in common: a rectangle about their object, in units of the interface, that may be held
/// by others at its sides; and an opacity that also counts for the rects below it.
class UIRect : public Component {
public:
    Field<Anchor> leftAnchor{"leftAnchor"}, rightAnchor{"rightAnchor"}, bottomAnchor{"bottomAnchor"},
        topAnchor{"topAnchor"};
    Field<AnchorUpdate> anchorUpdate{"anchorUpdate", AnchorUpdate::EveryFrame};

    /// In the object's own coordinates.
    virtual Rect LocalRect() const = 0;
    /// The middles and corners of this rect as another object sees them, upright.
    Rect RectIn(const Transform& space) const;

    virtual float Alpha() const = 0;
    virtual void SetAlpha(float alpha) = 0;
    /// With that of all rects above.
    float FinalAlpha() const;
    /// Takes it and all below off the screen, out of reach of fingers and keys, while they live on as before.
    void SetHidden(bool on);
    /// By itself or by a rect above.
    bool Hidden() const;

    bool Anchored() const { return leftAnchor.target || rightAnchor.target || bottomAnchor.target || topAnchor.target; }
    /// Takes the sides' targets up again after they have been changed.
    void ResetAnchors();
    void UpdateAnchors();

    UIRect* ParentRect() const;
    /// The panel that shows it: the nearest above, or itself.
    UIPanel* Panel() const;
    virtual void MarkChanged() = 0;

    void OnEnable() override;
    void OnDestroy() override;
    void OnTreeChange() override;
    void OnAnimate() override { MarkChanged(); }

protected:
    UIRect();
    ~UIRect() override;
    /// Sets a field; false when nothing changes.
    template <class F, class T> bool Change(F& field, T value)
    {
        if (static_cast<const T&>(field) == value) return false;
        field = std::move(value);
        MarkChanged();
        return true;
    }
    /// Given in the parent object's coordinates.
    virtual void SetRect(const Rect& rect) = 0;

private:
    friend class UIScreen;
    void FindAbove() const;
    mutable UIRect* parentRect = nullptr;
    mutable UIPanel* panel = nullptr;
    mutable std::uint64_t knownTree = 0; // parentRect and panel are those of this state of all trees
    std::uint64_t anchoredFrame = 0; // 0: the anchors are to be followed in the next layout, however they are updated
    bool followed = false;
    bool hidden = false;
};

/// The same for any object, which may only hold rects or stand in one.
void SetHidden(const SceneObject& object, bool on);
bool IsHidden(const SceneObject& object);

} // namespace engine
