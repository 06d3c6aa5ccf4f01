/*
 * Runs a presentation from Play to its end state. Play wraps the steps in PlayToEnd, and both that
 * routine and OnClickSkip finish in FinishProduction, which calls ShowEnd and swaps the buttons.
 * Effects are stored by the object they play at, and are dropped when a new presentation starts or
 * the window disappears.
 */
#include "modes/war/results/war_announcement.h"

#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "ui/widgets.h"

namespace yondel {

void WarAnnouncement::OnAppear()
{
    using enum WindowIndex;
    BlurWhileOpen();
    HideWhileOpen({ExpandMap, QuestList, ChatWindow, StoneDetailWindow, UserInformation, WarMenuWindow, FieldMenu});
}

void WarAnnouncement::OnDisappear()
{
    production.Stop();
    effects.clear();
}

void WarAnnouncement::Play(Routine steps)
{
    production.Stop();
    // Without this, objects used in an earlier presentation would get no new effect from
    // ShowEffect.
    effects.clear();
    UIUtility::SetActive(skipButton, true);
    UIUtility::SetActive(finishButtons, false);
    production = StartRoutine(PlayToEnd(std::move(steps)));
}

Routine WarAnnouncement::PlayToEnd(Routine steps)
{
    co_await std::move(steps);
    FinishProduction();
}

void WarAnnouncement::OnClickSkip()
{
    // Stopped first, so that PlayToEnd cannot call FinishProduction a second time.
    production.Stop();
    FinishProduction();
}

void WarAnnouncement::FinishProduction()
{
    ShowEnd();
    UIUtility::SetActive(skipButton, false);
    UIUtility::SetActive(finishButtons, true);
}

void WarAnnouncement::ShowEffect(int id, const Ref<SceneObject>& at)
{
    if (effects.contains(at.Get())) return;
    EffectRootController::CreateOneShotUIEffect(
        {.id = id, .loop = true}, EffectAt(at).Expect([at](EffectController& effect) {
            if (at) effect.transform.SetPosition(at->transform.Position());
        }));
}

} // namespace yondel
