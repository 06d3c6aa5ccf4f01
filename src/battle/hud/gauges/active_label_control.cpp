/*
 * Moves a label under a foreign parent and keeps it at a world position. The stored callback
 * doubles as the sign of being attached.
 */
#include "battle/hud/gauges/active_label_control.h"

#include "core/ui_utility.h"

namespace yondel {

void UIBattleActiveLabelControl::Attach(DisableAction disableAction, Transform* labelRoot)
{
    // Without a root the label stays unattached, and PositionUpdate does nothing.
    if (!labelRoot) return;
    transform.SetParent(labelRoot);
    onDisableFromLabelControl = std::move(disableAction);
}
void UIBattleActiveLabelControl::PositionUpdate(Vec3 worldPosition, Vec3 localOffSet)
{
    if (!IsAttached()) return;
    transform.SetPosition(worldPosition);
    // The offset is added second because it counts in the parent's space.
    transform.SetLocalPosition(transform.LocalPosition() + localOffSet);
}
void UIBattleActiveLabelControl::SpriteActive(bool active) { UIUtility::SetActive(SpriteRoot, active); }

void UIBattleActiveLabelControl::OnDestoryFromParent()
{
    // Cleared first, so that OnDestroy finds nothing to call.
    onDisableFromLabelControl = {};
    DeleteThisObject();
}
void UIBattleActiveLabelControl::OnDestroy()
{
    // Emptied before the call, so the callback already sees the label as unattached.
    if (const auto tell = std::exchange(onDisableFromLabelControl, {})) tell(*this);
}

} // namespace yondel
