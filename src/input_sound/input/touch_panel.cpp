/*
 * Handles touches in three ways. UIScreenInputWidget passes on the events that it receives as a
 * widget, while TouchPanel looks up fingers in the touch list of RawInput and compares its layer
 * with the shared current one. UIExclusiveTouchPanel restricts input: a validator registered with
 * InputControl checks positions against the areas, and OnUpdate switches off the colliders of
 * other widgets after noting their state, which RestoreColliders brings back.
 */
#include "input_sound/input/touch_panel.h"

#include "engine/camera.h"
#include "engine/physics/physics.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"

#include <algorithm>
#include <limits>

namespace yondel {

UIScreenInputWidget& UIScreenInputWidget::AddWidget(SceneObject& parent)
{
    SceneObject& made = parent.GetScene().Create("UIScreenInputWidget", &parent.transform);
    made.layer = parent.layer;
    auto& widget = made.Add<UIScreenInputWidget>();
    widget.SetDepth(std::numeric_limits<int>::max());
    made.Add<BoxCollider>();
    widget.SetFitsCollider(true);
    return widget;
}

void UIScreenInputWidget::ClearAllCallback()
{
    OnWidgetClick.Clear();
    OnWidgetDrag.Clear();
    OnWidgetDragEnd.Clear();
}

void TouchPanel::OnStart()
{
    camera = Camera::Main();
    for (Camera* other : Camera::All()) {
        if (other->object.name == cameraName) camera = other;
    }
}

const std::vector<RawTouch>& TouchPanel::Touches() const { return object.GetScene().Service<RawInput>().Touches(); }

// The pointer leads into the list of RawInput, so use it at once and don't store it.
const TouchPanel::TouchInfo* TouchPanel::FindFinger(int fingerId) const
{
    const auto& touches = Touches();
    const auto found = std::ranges::find(touches, fingerId, &RawTouch::finger);
    return found == touches.end() ? nullptr : &*found;
}

bool TouchPanel::IsTouch() const { return TouchEnable && OnCurrentLayer() && !Touches().empty(); }

// IsTouch comes first because it ensures that the list has a front. Only that first touch counts,
// even if another finger has just come down.
bool TouchPanel::IsTouchJust() const { return IsTouch() && Touches().front().phase == RawTouch::Phase::Began; }

// Unlike the version without a finger, this one ignores TouchEnable.
bool TouchPanel::IsTouch(int fingerId) const { return OnCurrentLayer() && FindFinger(fingerId); }

bool TouchPanel::IsTouchJust(int fingerId) const
{
    const TouchInfo* touch = FindFinger(fingerId);
    return OnCurrentLayer() && touch && touch->phase == RawTouch::Phase::Began;
}

TouchPanel::TouchInfo TouchPanel::GetTouch() const { return Touches().empty() ? TouchInfo() : Touches().front(); }

TouchPanel::TouchInfo TouchPanel::GetTouch(int fingerId) const
{
    const TouchInfo* touch = FindFinger(fingerId);
    return touch ? *touch : TouchInfo();
}

// Without a camera, as before OnStart, the point stays as it is.
Vec3 TouchPanel::ScreenToWorld(Vec3 point) const { return camera ? camera->FromScreen(point) : point; }

void UIExclusiveTouchPanel::OnEnable()
{
    // The validator uses this object, so OnDisable has to remove it again.
    InputControl::makeInstance().AddValidator(
        *this, [this](InputControl::EventType type, Vec2 position) { return EnableTouch(type, position); });
}

void UIExclusiveTouchPanel::OnDisable() { InputControl::makeInstance().RemoveValidator(*this); }

bool UIExclusiveTouchPanel::EnableTouch(InputControl::EventType, Vec2 position)
{
    if (!RestrictInputControl) return true;
    auto& areas = enableTouchesAreasForScreenInput;
    // Destroyed areas go first. If none is left, all positions are allowed again, so the player
    // isn't locked out.
    std::erase_if(areas, [](const Ref<UIWidget>& area) { return !area; });
    if (areas.empty()) return true;
    const Transform& space = origin ? *origin : transform;
    // The position goes from pixels to UI units and then into the space in which RectIn gives the
    // areas; both must use the same space.
    const Vec2 point(space.LocalPoint(Vec3(ScreenOf(*this).ToUnits(position), 0)));
    return std::ranges::any_of(areas, [&](const Ref<UIWidget>& area) { return area->RectIn(space).Contains(point); });
}

void UIExclusiveTouchPanel::SetRestrictUI(bool restrict)
{
    restrictUI = restrict;
    if (restrict)
        needResetCollider = true;
    else
        RestoreColliders();
}

void UIExclusiveTouchPanel::AddEnableWidget(UIWidget& widget)
{
    enableTouchWidgets.emplace_back(&widget);
    needResetCollider = true;
}

void UIExclusiveTouchPanel::ClearEnableWidget()
{
    enableTouchWidgets.clear();
    needResetCollider = false;
    RestoreColliders();
}

void UIExclusiveTouchPanel::OnUpdate()
{
    if (!needResetCollider || !restrictUI) return;
    std::erase_if(enableTouchWidgets, [](const Ref<UIWidget>& widget) { return !widget; });
    // The request stays open while no widget is allowed, so nothing is switched off until the
    // first one is added.
    if (enableTouchWidgets.empty()) return;
    const auto allowed = [this](const Collider& collider) {
        // Only colliders on the widget's own object match; those on its children are switched off.
        return std::ranges::any_of(
            enableTouchWidgets, [&](const auto& widget) { return &widget->object == &collider.object; });
    };
    for (UIPanel* panel : ScreenOf(*this).Panels()) {
        for (Collider* collider : panel->object.Below<Collider>()) {
            // Only the first state seen is noted. When a widget is added later, this runs again
            // and finds colliders that it switched off itself; noting those would make them stay
            // off after the restriction.
            if (std::ranges::find(collidersOriginalState, collider, &ColliderState::collider) ==
                collidersOriginalState.end())
                collidersOriginalState.push_back({collider, collider->Enabled()});
            collider->SetEnabled(allowed(*collider));
        }
    }
    needResetCollider = false;
}

void UIExclusiveTouchPanel::RestoreColliders()
{
    // Takes the list away, so a second call does nothing and the next restriction notes fresh
    // states.
    for (const auto& [collider, enabled] : std::exchange(collidersOriginalState, {})) {
        if (collider) collider->SetEnabled(enabled);
    }
}

} // namespace yondel
