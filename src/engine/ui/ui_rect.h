#pragma once
#include "engine/component.h"
#include "engine/graphics/shapes.h"
#include "engine/scene_object.h"

namespace engine {

class UIPanel;

/// Holds a side of a rect at a place of another object: at a share of its width or height (0 left or bottom, 1 right or
/// top), plus an offset in units.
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

/// The base of widgets and panels: a rectangle around its object, in units of the interface, whose sides can be
/// anchored to other objects; and an opacity that also applies to the rects below it.
class UIRect : public Component {
public:
    Field<Anchor> leftAnchor{"leftAnchor"}, rightAnchor{"rightAnchor"}, bottomAnchor{"bottomAnchor"},
        topAnchor{"topAnchor"};
    Field<AnchorUpdate> anchorUpdate{"anchorUpdate", AnchorUpdate::EveryFrame};

    /// The rectangle in the object's own coordinates.
    virtual Rect LocalRect() const = 0;
    /// The upright rectangle that encloses this rect, in another object's coordinates.
    Rect RectIn(const Transform& space) const;

    virtual float Alpha() const = 0;
    virtual void SetAlpha(float alpha) = 0;
    /// The opacity together with that of all rects above.
    float FinalAlpha() const;
    /// Hides this rect and all below it, which then take no touches or keys but live on as before.
    void SetHidden(bool on);
    /// Whether this rect or one above it is hidden.
    bool Hidden() const;

    bool Anchored() const { return leftAnchor.target || rightAnchor.target || bottomAnchor.target || topAnchor.target; }
    /// Called after the targets of the sides have been changed.
    void ResetAnchors();
    void UpdateAnchors();

    UIRect* ParentRect() const;
    /// The panel that shows this rect: the nearest one above, or the rect itself if it is a panel.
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
    /// Takes a rectangle in the parent object's coordinates.
    virtual void SetRect(const Rect& rect) = 0;

private:
    friend class UIScreen;
    void FindAbove() const;
    mutable UIRect* parentRect = nullptr;
    mutable UIPanel* panel = nullptr;
    mutable std::uint64_t knownTree = 0; // the treeState in which parentRect and panel were found
    std::uint64_t anchoredFrame = 0;     // when the anchors were followed; 0: the next layout does so in any case
    bool followed = false;
    bool hidden = false;
};

/// Hides or shows an object as UIRect::SetHidden does. An object without a rect hides the rects below it, and is hidden
/// with the rect above it.
void SetHidden(const SceneObject& object, bool on);
bool IsHidden(const SceneObject& object);

} // namespace engine
