/*
 * Plays the opening of a season's result as a timed sequence of fades, effects and appearing
 * objects. Play runs it as a coroutine; DeleteEffect releases the effects and, if Play was cut off
 * behind a dark screen, brings the picture back. The two share the effect handles and
 * hasCoveredScreen.
 */
#include "modes/shared/season_curtain.h"

#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "menus/presents/interface_effect.h"
#include "ui/dialog/fade.h"

namespace yondel {

Routine SeasonCurtain::Play(Ref<SceneObject> window, Ref<SceneObject> contents, Ref<SceneObject> buttons)
{
    constexpr float longestLoad = 5;
    UIUtility::SetActive(contents, false);
    UIUtility::SetActive(buttons, false);
    // Set before the fade starts, so that closing the window during the fade or the loading still
    // uncovers the screen.
    hasCoveredScreen = true;
    co_await FadeManager::FadeOutAndWait();
    PlayEffectAt(curtainEffect, {.id = EffectID::ColosseumSeasonRewardCurtain, .loop = true}, window);
    // The curtain loads behind the dark screen; the limit keeps a load that never ends from
    // leaving it dark.
    co_await WaitAtMost(longestLoad, [this] { return !curtainEffect.IsLoading(); });
    hasCoveredScreen = false;
    co_await FadeManager::FadeInAndWait();

    PlayEffectAt(messageEffect, {.id = EffectID::ColosseumSeasonRewardMessage}, window);
    co_await WaitAtMost(longestLoad, [this] { return !messageEffect.IsLoading(); });
    co_await Seconds(3);
    UIUtility::SetActive(contents, true);
    if (messageEffect) messageEffect->KickTrigger(1);
    if (curtainEffect) curtainEffect->KickTrigger(2);
    co_await Seconds(2);
    PlayEffectAt(finalEffect, {.id = EffectID::ColosseumSeasonRewardEffect}, window);
    UIUtility::SetActive(buttons, true);
}

void SeasonCurtain::DeleteEffect()
{
    for (EffectHandle* effect : {&curtainEffect, &messageEffect, &finalEffect}) effect->Release();
    // The exchange clears the flag, so a second call starts no second fade.
    if (std::exchange(hasCoveredScreen, false)) FadeManager::FadeIn();
}

} // namespace yondel
