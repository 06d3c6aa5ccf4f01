/*
 * Keeps a balloon above a field character on the screen and opens the fishing window on a click;
 * each late update calls UpdateCharacter, which also removes the balloon once its target is gone.
 */
#include "menus/field_menu/ui_fish_balloon.h"

#include "field/objects/yondel_object_data.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/window/window_manager.h"

namespace yondel {

YondelObjectData* UIFishBalloon::Target() const { return target.Get(); }

void UIFishBalloon::SetTarget(YondelObjectData* newTarget)
{
    target = newTarget;
    isAttached = newTarget != nullptr;
    if (isAttached) UpdateCharacter();
}

void UIFishBalloon::UpdateCharacter()
{
    if (!target || target->IsInPool || !target->IsEnable) {
        // The flag is cleared as it is read, so deletion and onDormancy happen once per target,
        // and a balloon that never had one stays.
        if (!std::exchange(isAttached, false)) return;
        DeleteThisObject();
        return SafeInvoke(onDormancy);
    }
    const Vec3 feet = target->CollisionRootTransform().Position();
    const bool isSeen = Active3DUIRoot::IsInsideScreen(feet, {}, true);
    UIUtility::SetActive(balloonRoot, isSeen);
    if (!isSeen) return;
    transform.SetPosition(Active3DUIRoot::ConvertPosition3Dto2D(feet + upAxis * target->UIHeight, float{depth}));
    // The offset is in local units, so it is added after the world position has been set.
    const Vec3 place(Vec2(transform.LocalPosition()) + uiOffset, float{depth});
    transform.SetLocalPosition(Active3DUIRoot::ClampToScreenHeight(place, clampOffsetY));
}

void UIFishBalloon::OnClick() { WindowManager::CreateAndOpen(WindowIndex::FishingWindow); }

} // namespace yondel
