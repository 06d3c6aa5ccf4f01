/*
 * Positions and sizes interface objects relative to others while the game runs. Some parts work on
 * request: the anchor adjuster ties a rect to a target, and the layout changer copies offsets from
 * model rects. Others check on updates, such as the sprite anchor and the minimum size, and write
 * only when their result differs. The name tables translate between texts and the enums used by
 * the fields.
 */
#include "ui/layout/anchoring.h"

#include "engine/enum_names.h"

namespace yondel {

using AdjustmentDirection = UIAnchorAdjuster::AdjustmentDirection;
constexpr EnumName<AdjustmentDirection> directionNames[] = {{AdjustmentDirection::None, "None"},
    {AdjustmentDirection::Horizontal, "Horizontal"}, {AdjustmentDirection::Vertical, "Vertical"},
    {AdjustmentDirection::Both, "Both"}};
bool ReadName(std::string_view name, AdjustmentDirection& direction)
{
    return FindName(directionNames, name, direction);
}
using Side = SpriteAnchor::Side;
constexpr EnumName<Side> sideNames[] = {{Side::BottomLeft, "BottomLeft"}, {Side::Left, "Left"},
    {Side::TopLeft, "TopLeft"}, {Side::TopRight, "TopRight"}, {Side::Right, "Right"},
    {Side::BottomRight, "BottomRight"}, {Side::Top, "Top"}, {Side::Center, "Center"}, {Side::Bottom, "Bottom"}};
bool ReadName(std::string_view name, Side& side) { return FindName(sideNames, name, side); }

Camera* LinkCameraHelper::FindCamera(std::string_view name)
{
    for (Camera* camera : Camera::All())
        if (camera->object.name == name) return camera;
    return nullptr;
}

void UIAnchorAdjuster::OnCreate()
{
    if (!rect) rect = object.Get<UIRect>();
    if (rect) rect->anchorUpdate = AnchorUpdate::OnStart;
}

void UIAnchorAdjuster::Resize(Transform& target)
{
    // Looked up here as well, so that Resize doesn't depend on OnCreate having run.
    if (!rect) rect = object.Get<UIRect>();
    if (!rect) return;
    // The directions work as bits: Horizontal is 1, Vertical 2 and Both 3. An axis that isn't
    // chosen keeps its anchors. The shares 0 and 1 are the target's opposite edges, to which the
    // distances are added.
    if (IsAdjustHorizontal()) {
        rect->leftAnchor.Set(&target, 0, Left);
        rect->rightAnchor.Set(&target, 1, Right);
    }
    if (IsAdjustVertical()) {
        rect->topAnchor.Set(&target, 1, Top);
        rect->bottomAnchor.Set(&target, 0, Bottom);
    }
    rect->ResetAnchors();
    rect->UpdateAnchors();
}
void UIAnchorAdjuster::Resize()
{
    if (Target) Resize(*Target);
}
void UIAnchorAdjuster::ResizeWithParentRect()
{
    const Transform* parent = transform.Parent();
    // The search starts at the parent, so the object's own rect can't become its target.
    if (auto* above = parent ? parent->object.Above<UIRect>() : nullptr) Resize(above->transform);
}

void SpriteAnchor::UpdatePosition()
{
    if (!target || !object.Active()) return;
    // Indexed by Side, so the order must match the enum: TopRight is 3 and gives {1, 1}, the full
    // width and height of the target.
    constexpr Vec2 shares[] = {
        {0, 0}, {0, 0.5f}, {0, 1}, {1, 1}, {1, 0.5f}, {1, 0}, {0.5f, 1}, {0.5f, 0.5f}, {0.5f, 0}};
    const Vec2 at = target->LocalRect().At(shares[static_cast<int>(static_cast<Side&>(side))]);
    const Vec3 place = target->transform.LocalPosition() + Vec3(at, transform.LocalPosition().z);
    if (place != transform.LocalPosition()) transform.SetLocalPosition(place);
}
void SpriteAnchor::OnUpdate()
{
    if (updatedEveryTime) UpdatePosition();
}

void UIMinimumSizeGuarantor::OnUpdate()
{
    if (!targetWidget || !padWidget) return;
    const Vec2 least = targetMinimumSize;
    // The target's size includes the padding, so the present padding is subtracted first. With a
    // minimum of 100, a width of 80 and a padding of 10, the content takes 70 and the new padding
    // is 30. Content beyond the minimum gives 0.
    const auto pad = [](float wanted, int whole, int now) {
        return std::max(static_cast<int>(wanted - static_cast<float>(whole - now)), 0);
    };
    const int width = pad(least.x, targetWidget->Width(), padWidget->Width()),
              height = pad(least.y, targetWidget->Height(), padWidget->Height());
    // Without a change the table isn't laid out again.
    if (width == padWidget->Width() && height == padWidget->Height()) return;
    padWidget->SetSize(width, height);
    if (table) table->Reposition();
}

void UILayoutChanger::ChangeLayout(LayoutMode mode)
{
    if (mode == LayoutMode::None) return;
    for (const TargetAndRectsSetting& setting : settings) {
        const UIRect* source = mode == LayoutMode::Normal ? setting.normalRect.Get() : setting.campaignRect.Get();
        UIRect* changed = setting.changeTarget.Get();
        // An incomplete setting is skipped; the others still apply.
        if (!source || !changed) continue;
        // Only the absolute offsets are copied. The changed rect keeps its anchor targets and
        // relative shares, so the model rects should be anchored in the same way.
        for (const auto side : {&UIRect::leftAnchor, &UIRect::rightAnchor, &UIRect::bottomAnchor, &UIRect::topAnchor})
            (changed->*side).absolute = static_cast<const float&>((source->*side).absolute);
        changed->ResetAnchors();
    }
}

} // namespace yondel
