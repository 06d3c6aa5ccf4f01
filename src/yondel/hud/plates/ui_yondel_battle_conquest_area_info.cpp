/*
 * Drives an owner symbol and a conquest ring from a state that UpdateInfo receives and OnUpdate
 * works off. Entering an advantage state sets the ring from the remaining time, and the following
 * frames advance it locally. None, Blue and Red take effect on the next frame, after which the
 * state falls back to Idle.
 */
#include "yondel/hud/plates/ui_yondel_battle_conquest_area_info.h"

#include "core/ui_utility.h"
#include "field/objects/labels/head_up_label.h"
#include "ui/widgets.h"

namespace yondel {

using Self = UIYondelBattleConquestAreaInfo;
using State = YondelBattleConquestAreaState;

Self::UIYondelBattleConquestAreaInfo() = default;

// Setting targetPosition is also what makes OnLateUpdate place the widget; without it, visibility
// is left to SetUIAcive.
void Self::InitializeAsFiledUI(Vec3 position) { targetPosition = position + upAxis * symbolHeight; }

void Self::SetUIAcive(bool active)
{
    isShown = active;
    UIUtility::SetActive(objectRoot, active);
}

void Self::OnLateUpdate()
{
    // The placement comes first in the condition, so the position stays current even while isShown
    // is false.
    if (targetPosition) UIUtility::SetActive(objectRoot, PlaceInPerspective(transform, *targetPosition) > 0 && isShown);
}

void Self::OnEnable() { invaderSprite->SetFillAmount(0); }

void Self::UpdateInfo(State newState, std::uint64_t remainingSeconds)
{
    // The exchange stores the new state and yields the old one. A repeated state returns here, so
    // it does not set the ring again while OnUpdate is advancing it.
    if (newState == std::exchange(state, newState)) return;
    switch (state) {
    case State::Idle:
    case State::Blue:
    case State::Red:
        return Settle();
    case State::AdvantageBlue:
    case State::AdvantageRed:
        SetupInvarderSprite(state == State::AdvantageBlue);
        // With 4 seconds left the ring starts at (10 - 4) / 10 = 0.6.
        invaderSprite->SetFillAmount((maxFillTime - static_cast<float>(remainingSeconds)) / maxFillTime);
        if (alphaTween) alphaTween->PlayForward();
        return;
    case State::None:
    case State::Standing:
        return;
    }
}

void Self::OnUpdate()
{
    switch (state) {
    case State::AdvantageBlue:
    case State::AdvantageRed:
        // The ring gains a full turn in maxFillTime; a frame of 0.05 seconds adds 0.005.
        invaderSprite->SetFillAmount(invaderSprite->FillAmount() + object.GetScene().time.delta / maxFillTime);
        return;
    case State::None:
    case State::Blue:
    case State::Red:
        SetupOwnerSprite(state == State::None ? std::nullopt : std::optional(state == State::Blue));
        Settle();
        // Idle keeps the owner sprite just set and stops this branch from running again on every
        // frame.
        state = State::Idle;
        return;
    case State::Idle:
    case State::Standing:
        return;
    }
}

/// Resets the ring when no team is conquering the area.
void Self::Settle()
{
    invaderSprite->SetFillAmount(0);
    if (alphaTween) {
        alphaTween->ResetToBeginning();
        alphaTween->SetEnabled(false);
    }
    ownerSprite->SetAlpha(1);
}

void Self::SetupOwnerSprite(std::optional<bool> isAlly)
{
    IsOwnerAlly = isAlly;
    ownerSprite->SetSpriteName(!isAlly ? noneSpriteName : *isAlly ? allySpriteName : enemySpriteName);
}

void Self::SetupInvarderSprite(bool isAlly)
{
    IsInvaderAlly = isAlly;
    invaderSprite->SetSpriteName(isAlly ? allySpriteName : enemySpriteName);
}

// Settle empties the ring and stops the tween, so it has to run before the fill amount is copied
// and the tween is started.
void Self::CopyInfo(const Self& from)
{
    SetupOwnerSprite(from.IsOwnerAlly);
    SetupInvarderSprite(from.IsInvaderAlly);
    Settle();
    state = from.state;
    invaderSprite->SetFillAmount(from.invaderSprite->FillAmount());
    if (alphaTween && from.alphaTween && from.alphaTween->Enabled()) alphaTween->PlayForward();
}

} // namespace yondel
