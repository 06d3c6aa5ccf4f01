/*
 * Plays the result of a limit break as one coroutine: it waits out the fade, loads the model, runs
 * the charge and the burst, and ends with the label, the outcome and the new maximum level. SetUp
 * decides whether that sequence runs at all, and PlaceModelRoot sizes and places the model with
 * the character's own data. A tap can shorten the waits.
 */
#include "characters/growth/ui_character_limit_break_result.h"

#include "characters/character_inventory_info.h"
#include "characters/character_model.h"
#include "field/effects/effect_id.h"
#include "ui/dialog/fade.h"
#include "ui/widgets.h"

namespace yondel {

void UICharacterLimitBreakResult::SetUp(const Character& character, std::function<void()> onFinish)
{
    // Both paths end in Finish: when Prepare returns false, it is the only routine that runs.
    StartRoutine(Prepare(*character, std::move(onFinish)) ? Play(character) : Finish());
}

void UICharacterLimitBreakResult::PlaceModelRoot(Transform& root, const CharacterInventoryInfo& character)
{
    PlaceModel(*avatarComponent, root, OrEmpty(personData), OrEmpty(character.Data()).radiusPhysique);
}

// The character is taken by value because the coroutine goes on after SetUp has returned, when a
// reference to its argument could dangle.
Routine UICharacterLimitBreakResult::Play(Character character)
{
    constexpr std::uint32_t talkKind = 1030;
    const BuildupEffectData& how = *buildupEffectData;
    co_await Seconds(0.5f);
    co_await Until([] { return !FadeManager::isFade(); });
    TakeScreen();
    co_await LoadModel(character, std::string(how.limitbreakActionFile),
        {how.limitbreakActionID1, how.limitbreakActionID2, how.limitbreakActionID3});
    StartCharge(how.limitbreakCameraAnim, EffectID::LimitBreakEffect, how.limitbreakActionID1);
    co_await Seconds(1);
    co_await UntilTap(1, [this] { return IsCameraMoving(); });
    Burst(EffectID::LimitBreakFinishEffect);
    if (!isTap) co_await Seconds(1);
    ReleaseCamera();
    co_await Seconds(0.5f);
    co_await PlayFinishActions(how.limitbreakActionID2, how.limitbreakActionID3, talkKind, character->Series());
    ShowLabel(labelEffect, EffectID::LimitBreakFinishLabelEffect, false);
    ShowOutcome(*character);
    UIUtility::SetLabelText(maxLevelLabel, std::to_string(character->MaxLevel()));
    co_await UntilTap(5);
    co_await Finish();
}

} // namespace yondel
