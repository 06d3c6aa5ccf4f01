/*
 * Keeps a hero's portrait in step with the hero's target flags, in both directions. Select,
 * Targeted and Cancel write the player's choice to the owner, and OnUpdate notices when the
 * owner's flags differ from those last seen and lets FollowOwner adapt the button. Initialize has
 * to come first, as the other steps need an owner.
 */
#include "battle/hud/pallet/ui_action_target_button.h"

#include "battle/battle_manager.h"
#include "core/names.h"
#include "core/ui_utility.h"

#include "engine/scene.h"
#include "engine/ui/ui_screen.h"

namespace yondel {

void UIActionTargetButton::Initialize(BattleObjectData& data)
{
    object.tag = TagName::BattleCharacterTargetButton;
    if (const auto& battle = BattleManager::GetInstance()) battle->AddTargetBtn(*this);
    owner = &data;
    SetState(TargetState::None);
    // The state is None here, so Cancel returns early and an untargeted hero gets no request to
    // stop.
    FollowOwner();
}
Vec2 UIActionTargetButton::ScreenPosition() const
{
    return object.GetScene().Service<UIScreen>().ToPixels(Vec2(transform.Position()));
}

void UIActionTargetButton::OnUpdate()
{
    if (owner && (owner->IsActiveTarget != isActiveOld || owner->CanSetTarget != canSetOld)) FollowOwner();
}
void UIActionTargetButton::FollowOwner()
{
    if (!owner->CanSetTarget)
        SetState(TargetState::Death);
    else if (owner->IsActiveTarget)
        Targeted();
    else if (state != TargetState::Select) // a button in the state Select has no target
        Cancel();
    // Remembered last, since Targeted and Cancel may have changed the flag themselves.
    isActiveOld = owner->IsActiveTarget;
    canSetOld = owner->CanSetTarget;
}

void UIActionTargetButton::Select()
{
    if (!owner || state == TargetState::Select) return;
    SetState(TargetState::Select);
    NoneTarget();
}
void UIActionTargetButton::Targeted()
{
    if (!owner) return;
    SetState(TargetState::Targeting);
    owner->IsActiveTarget = true;
}
void UIActionTargetButton::Cancel()
{
    if (!owner || state == TargetState::None) return;
    SetState(TargetState::None);
    NoneTarget();
}
void UIActionTargetButton::NoneTarget()
{
    // stops the hero
    if (owner->IsActiveTarget) BattleManager::SendObjectMoveRequest(*owner, {owner->Position()}, nullptr);
    // Clearing the flag after the check above means that a second call sends no further request.
    owner->Target = nullptr;
    owner->IsActiveTarget = false;
}
void UIActionTargetButton::SetState(TargetState newState)
{
    // Indexed by the value of TargetState, so the colours must keep the order of that enum.
    static constexpr Color colors[] = {{1, 1, 1, 1}, {0, 1, 0, 1}, {1, 0, 0, 1}, {0.5f, 0.5f, 0.5f, 1}};
    state = newState;
    UIUtility::SetActive(baseSprite, state != TargetState::None);
    baseSprite->SetColor(colors[static_cast<int>(state)]);
    UIUtility::SetActive(deadFilter, state == TargetState::Death);
}

} // namespace yondel
