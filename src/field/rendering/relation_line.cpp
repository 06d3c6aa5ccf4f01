/*
 * Places interface elements relative to others: a line is turned and stretched towards its target,
 * and a panel or widget takes its depth from one above it.
 */
#include "field/rendering/relation_line.h"

namespace yondel {

void RelationLine::Setup(Transform* target, bool isOpen)
{
    IsOpen = isOpen;
    TargetTransform = target;
    InitLine();
    SetOpenState(isOpen);
    SetTarget(target);
}

void RelationLine::SetTarget(Transform* target)
{
    if (target) TargetTransform = target;
    lineSprite->SetEnabled(bool(TargetTransform));
    // A null target keeps the previous one and leaves angle and height as they are.
    if (!target || !transform.Parent()) return;
    const Vec3 way = transform.Parent()->LocalPosition() - target->LocalPosition();
    // The sprite's up axis points at the target. With the parent at (0, 0) and the target at (3,
    // -4), `way` is (-3, 4) and the height 5.
    transform.SetLocalAngles({0, 0, glm::degrees(std::atan2(way.y, way.x)) + 90});
    lineSprite->SetHeight(TruncateTo<int>(glm::length(way)));
}

/// Returns whether the object has a component of type T.
template <class T> bool RelationalDepthAttacher::Attach(Ref<T> own, Ref<T> target)
{
    if (!own) own = object.Get<T>();
    // Begins at the parent, so that the object doesn't find itself.
    if (!target && transform.Parent()) target = transform.Parent()->object.Above<T>();
    if (own && target) own->SetDepth(target->Depth() + depthOffset);
    return bool(own);
}

void RelationalDepthAttacher::OnStart()
{
    const bool isPanel = mode != Mode::Widget && Attach<UIPanel>(panel, targetPanel);
    if (!isPanel && mode != Mode::Panel) Attach<UIWidget>(widget, targetWidget);
}

} // namespace yondel
