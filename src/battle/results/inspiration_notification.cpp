/*
 * Fills in a banner's texts and moves it in from the right. SetPosition prepares the tween that
 * Play starts, so it has to be called first.
 */
#include "battle/results/inspiration_notification.h"

#include "battle/hud/hud_utility.h"
#include "ui/widgets.h"

namespace yondel {

void UIBattleResultInspirationNotification::SetLabel(const std::string& name, TextAlign align)
{
    nameLabel->SetText(name);
    SetTextKey(titleLabel, "DIC_RESULT_GET_FORMATION_MSG");
    for (const auto& label : {nameLabel, titleLabel}) label->SetAlign(align);
}
void UIBattleResultInspirationNotification::SetPosition(Vec3 position)
{
    const Vec3 start = position + Vec3(425, -285, 0);
    transform.SetLocalPosition(position);
    tweenPosition->from = start;
    // Only x changes on the way: position (0, 100, 0) starts at (425, -185, 0) and ends at (0,
    // -185, 0).
    tweenPosition->to = Vec3(0, start.y, 0);
}
void UIBattleResultInspirationNotification::Play()
{
    Replay(tweenPosition.Get());
    if (!anim->States().empty()) anim->Play(anim->States().front().name);
}

} // namespace yondel
