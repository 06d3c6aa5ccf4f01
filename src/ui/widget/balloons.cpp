/*
 * Shows a speech balloon for a limited time and loads a pointing finger on request. Open starts
 * the balloon's clock, UpdateTime runs it down and Close hides everything. The finger is made in a
 * callback once its template has loaded, so callers get it through onResult.
 */
#include "ui/widget/balloons.h"

#include "core/ui_utility.h"
#include "resources/resources_manager.h"

#include "engine/log.h"
#include "engine/scene.h"

#include <algorithm>

namespace yondel {

void UIBalloon::Open(const std::string& description, int balloonArrowIndex)
{
    // Switches off all arrows first, so that only the chosen one shows. It also zeroes the clock,
    // which is set again below.
    Close();
    UIUtility::SetActive(root, true);
    // An index out of range is clamped: with 3 arrows, 7 picks the last and -1 the first. With no
    // arrows the upper limit would be -1, below the lower one.
    if (!arrows.empty())
        UIUtility::SetActive(
            arrows[static_cast<std::size_t>(std::clamp(balloonArrowIndex, 0, static_cast<int>(arrows.size()) - 1))],
            true);
    currentDurationTime = maxDuration;
    if (contentLabel) contentLabel->SetText(description);
}

void UIBalloon::Close()
{
    UIUtility::SetActiveObjects(arrows, false);
    currentDurationTime = 0;
    UIUtility::SetActive(root, false);
}

void UIBalloon::UpdateTime()
{
    // Below zero the clock stands still. A negative maxDuration thus keeps the balloon open until
    // Close is called.
    if (currentDurationTime < 0) return;
    currentDurationTime -= object.GetScene().time.delta;
    if (currentDurationTime >= 0) return;
    Close();
    // Close leaves the clock at 0, which would count down and close again; -1 stops that.
    currentDurationTime = -1;
}

void UIFingerNavigation::LoadNavigation(
    int depth, SceneObject& parent, std::function<void(UIFingerNavigation&)> onResult)
{
    // The callback holds a plain reference to the parent, so WhileAlive ties it to the parent's
    // life.
    ResourcesManager::GetInstance().DataLoad(ResourceID::FingerNavigation,
        WhileAlive(parent,
            [&parent, depth, onResult = std::move(onResult)](const std::shared_ptr<const ObjectTemplate>& from) {
                auto* made =
                    from ? UIUtility::InstantiateGetComponent(&parent, Template<UIFingerNavigation>(from)) : nullptr;
                // onResult isn't called in this case, so callers can't count on it.
                if (!made) return Log(LogKind::Warning, "the pointing finger has no template");
                made->SetDepth(depth);
                made->SetLayer(parent.layer);
                SafeInvoke(onResult, *made);
            }));
}

void UIFingerNavigation::SetLayer(int layer)
{
    for (const auto& sprite : {fingerSprite, circleSprite})
        if (sprite) sprite->object.layer = layer;
}

void UIFingerNavigation::SetDepth(int depth)
{
    for (const auto& sprite : {fingerSprite, circleSprite})
        if (sprite) sprite->SetDepth(depth);
}

} // namespace yondel
