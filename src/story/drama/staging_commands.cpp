/*
 * Carries out a drama script's staging words: fades, effects, animations, sound, movies, menus and
 * balloons. Each command reads its arguments from a DramaWord, starting at index 1. Commands that
 * need time hand a routine to the drama, mostly through SetAnalysisCoroutine, while the others act
 * at once and return. They share the drama's state: Fade and the loading commands set isDark, and
 * several commands do nothing or wait less while IsSkip is set.
 */
#include "story/drama/drama_commands.h"

#include "characters/menu_models/ui_model_view.h"
#include "characters/panels/ui_character_join_detail_window.h"
#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/camera/camera_kinds.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/field_scene.h"
#include "field/map/weather/weather_manager.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "story/drama/ui_drama_talk_balloon.h"
#include "story/staging.h"
#include "story/ui_drama.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/fade.h"
#include "ui/widgets.h"
#include "ui/window/window_routines.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

// These routines run on the drama's window, and end with it.
namespace yondel::drama_commands {
namespace {

/// Doesn't wait for the end of the fade.
Routine BeginFade(UIDrama& drama, bool out)
{
    // The fade runs as a routine of its own, so this one can end after a single frame while the
    // screen is still changing.
    drama.StartRoutine(out ? FadeManager::FadeOutAndWait() : FadeManager::FadeInAndWait());
    co_await NextFrame();
}

// Turns the two creation callbacks into one awaited answer. Both must answer, the failing one with
// null, or the script would wait here forever.
Routine PlayUIEffectToItsEnd(int id)
{
    if (!EffectRootController::FindEffectRoot()) co_return;
    Answer<Ref<EffectController>> made;
    EffectRootController::CreateOneShotUIEffect(
        {.id = id}, [tell = made.Callback()](EffectController& effect) { tell(&effect); },
        [tell = made.Callback()] { tell(nullptr); });
    const Ref<EffectController> effect = co_await made;
    // The lambda keeps its own Ref to the effect. A failed creation ends the wait at once, and so
    // does an effect that was deleted or went dormant.
    co_await Until([effect] { return !effect || effect->IsDeleted() || effect->IsDormancy(); });
}

// Takes the texts by value, because a coroutine keeps its own copies of such parameters and may
// resume after the command's word is gone.
Routine Animate(UIDrama& drama, Ref<AnimationPlayer> animation, std::string what, std::string clip)
{
    if (drama.IsSkip) co_return;
    // Starting a clip doesn't hold up the script; that takes a separate "wait". A clip the player
    // doesn't have is ignored.
    if (what == "play" && animation->Has(clip)) animation->Play(clip);
    if (what == "wait") co_await Until([animation] { return !animation->Playing(); });
    if (what == "stop") drama.ResetAnimation(*animation, false);
}

void Animate(UIDrama& drama, const Ref<AnimationPlayer>& animation, const DramaWord& word)
{
    drama.SetAnalysisCoroutine(Animate(drama, animation, std::string(word[1]), std::string(word[2])));
}

Routine ShowMovie(UIDrama& drama, std::string fileName)
{
    // Once the flag is cleared, later commands that test it, such as PlaySE, act again.
    drama.IsSkip = false;
    co_await Staging::ShowMovie(std::move(fileName));
}

// Clears the stage of characters and balloons before the join window opens, and turns the drama's
// UI on only after that window has been closed and deleted.
Routine ShowJoin(UIDrama& drama, std::uint64_t code)
{
    const auto gender = static_cast<std::uint32_t>(OrEmpty(CharacterTableHelper::GetCharacterData(code)).gender);
    drama.HideCharacters();
    drama.talkBalloon->Close();
    co_await ShowUntilClosed<UICharacterJoinDetailWindow>(
        [=](UICharacterJoinDetailWindow& window) { window.SetUpCharacter(code, gender, true, true, false); });
    WindowManager::Delete(WindowIndex::CharacterJoinDetailWindow);
    drama.SetActiveUI(true);
}

/// Opens the description with this id; without an id, closes it.
Routine Describe(UIDrama& drama, std::optional<int> id)
{
    // The test is whether an id is present, not its value, so an id of 0 still opens a
    // description.
    co_return id ? drama.OpenDescription(*id) : drama.CloseDescription();
}

Routine CloseBalloons(UIDrama& drama, float seconds)
{
    drama.talkBalloon->Close();
    // This pause doesn't look at IsSkip. Zero or negative seconds close the balloons without any
    // pause.
    if (seconds > 0) co_await Seconds(seconds);
}

// Ends as soon as IsSkip is set, even in the middle of the wait. Capturing the drama by reference
// relies on the routine ending with the drama's window.
Routine WaitUnlessSkipped(UIDrama& drama, float seconds)
{
    if (seconds > 0) co_await WaitAtMost(seconds, [&drama] { return drama.IsSkip; });
}

} // namespace

// Matches only the beginning of the word, so longer words starting with "out" or "in" count too.
// Any other word leaves both the screen and isDark alone. The flag changes immediately, not when
// the fade is over.
void Fade(UIDrama& drama, const DramaWord& word)
{
    const bool out = word[1].starts_with("out");
    if (!out && !word[1].starts_with("in")) return;
    drama.isDark = out;
    drama.SetAnalysisCoroutine(BeginFade(drama, out));
}

void PlayEffect(UIDrama& drama, const DramaWord& word)
{
    drama.SetAnalysisCoroutine(EffectRootController::CreateAndPlayEndEffect(word.Get<int>(1)));
}

// Has two forms. "auto" followed by 12 plays effect 12 and holds a routine until it ends, while a
// plain 12 starts the effect and forgets it.
void PlayUIEffect(UIDrama& drama, const DramaWord& word)
{
    if (drama.IsSkip) return;
    if (word[1] == "auto") return drama.SetAnalysisCoroutine(PlayUIEffectToItsEnd(word.Get<int>(2)));
    EffectRootController::CreateOneShotUIEffect({.id = word.Get<int>(1)});
}

// This command and the next two differ only in the player they drive. Word 1 is "play", "wait" or
// "stop", and word 2 names the clip, which only "play" uses.
void EnvAnimation(UIDrama& drama, const DramaWord& word) { Animate(drama, drama.environmentAnimation, word); }
void BackFlashAnimation(UIDrama& drama, const DramaWord& word) { Animate(drama, drama.flashBackAnimation, word); }
void FlashAnimation(UIDrama& drama, const DramaWord& word) { Animate(drama, drama.flashAnimation, word); }

void OldTale(UIDrama& drama, const DramaWord& word)
{
    if (word[1] == "open" || word[1] == "close") UIUtility::SetActive(drama.oldTaleObject, word[1] == "open");
}

void HeadlineText(UIDrama& drama, const DramaWord& word)
{
    // Closing needs no headline code, so it is handled before the code is read.
    if (word[1] == "close") return UIUtility::SetActive(drama.headlineObject, false);
    const auto code = word.Try<std::uint32_t>(2);
    const auto headline = word[1] == "open" && code ? DramaHeadlineTableHelper::GetHeadlineData(*code) : nullptr;
    // An unknown word, an unreadable code or a code without a headline leaves the current headline
    // as it is.
    if (!headline) return;
    drama.headlineLabel->SetText(std::string(headline->text));
    drama.headlineLabel->SetFontSize(static_cast<int>(headline->fontSize));
    if (const auto pivot = DramaHeadlineTableHelper::GetPivotPosition(headline))
        drama.headlineLabel->SetPivot(static_cast<Pivot>(*pivot));
    // Shown last, so that the headline appears with its new text, size and pivot already set.
    UIUtility::SetActive(drama.headlineObject, true);
}

void Description(UIDrama& drama, const DramaWord& word)
{
    if (word[1] == "open") drama.SetAnalysisCoroutine(Describe(drama, word.Get<int>(2)));
    if (word[1] == "close") drama.SetAnalysisCoroutine(Describe(drama, std::nullopt));
}

void SetPostEffect(UIDrama&, const DramaWord& word)
{
    // An unreadable code leaves the current post effect unchanged.
    if (const auto code = word.Try<std::uint32_t>(1))
        CameraUtil::SetPostEffect(*code, PostEffectSceneType::Drama, false);
}

void PlaySE(UIDrama& drama, const DramaWord& word)
{
    if (!drama.IsSkip) SoundManager::OneShotSE(word.Get<int>(1), Vec3(0), {}, word.GetOr(2, 1.0f), word.GetOr(3, 1.0f));
}

void PlayBGM(UIDrama& drama, const DramaWord& word)
{
    if (drama.IsSkip) return;
    // The script gives volume, start and delay in this order, but the call below takes the delay
    // before the start.
    const float volume = word.GetOr(2, 1.0f), start = word.GetOr(3, 1.0f), delay = word.GetOr(4, 1.0f);
    SoundManager::PlayCrossFadeBGM(word.Get<int>(1), volume, 0, delay, 0, start);
}

void EndBGM(UIDrama& drama, const DramaWord& word)
{
    // A time of 2 passes true and 2 to StopBGM; a word that isn't a number passes false and 0.
    const float seconds = word.Try<float>(1).value_or(0);
    if (!drama.IsSkip) SoundManager::StopBGM(seconds > 0, seconds);
}

void CurrentBgm(UIDrama&, const DramaWord& word)
{
    // Values left out count as 1, but unreadable ones as 0. With "0.5" and "x" as the only
    // arguments, the weather gets 0.5, 0, 1 and 1.
    const auto value = [&](std::size_t at) { return at < word.size() ? word.Try<float>(at).value_or(0) : 1; };
    if (const auto& weather = WeatherManager::GetInstance())
        weather->ForceUpdateBgm(value(1), value(2), value(3), value(4));
}

void PlayMovie(UIDrama& drama, const DramaWord& word)
{
    if (!word[1].empty()) drama.SetAnalysisCoroutine(ShowMovie(drama, std::string(word[1])));
}

void PlayNpcJoin(UIDrama& drama, const DramaWord& word)
{
    drama.PauseBehind(ShowJoin(drama, word.Get<std::uint64_t>(1)));
}
void LoadStart(UIDrama& drama, const DramaWord&)
{
    // Set before the loading routine is handed over; LoadEnd clears it in the same way.
    drama.isDark = true;
    drama.SetAnalysisCoroutine(Staging::ShowLoading());
}
void LoadEnd(UIDrama& drama, const DramaWord&)
{
    drama.isDark = false;
    drama.SetAnalysisCoroutine(Staging::EndLoading());
}

void HideMenu(UIDrama&, const DramaWord& word)
{
    const bool hide = word.Get<int>(1) != 0;
    // In a battle the drama itself hides the battle's windows. Closing them would stop their timers.
    if (!FieldScene::IsInArea()) return;
    // Showing opens the field menu alone, whereas hiding closes windows by the Field tag and then
    // forces the common dialogs shut.
    if (!hide) return WindowManager::Open(WindowIndex::FieldMenu);
    WindowManager::Close(WindowTag::Field);
    CommonDialogManager::ForceClose();
}

void SetConfig(UIDrama& drama, const DramaWord& word)
{
    if (word[1] != "hide_field_menu" || UIDrama::IsDramaMemories) return;
    drama.hidesMenu = word.Get<int>(2) != 0;
    // Switching the option off also clears the game setting here. Switching it on only records the
    // wish in the drama.
    if (!drama.hidesMenu) Config::GetGameConfig().HideFieldMenu = false;
}

void ShowYondelFacilityModel(UIDrama&, const DramaWord& word)
{
    auto* editor = WindowManager::GetWindow<UIYondelFacilityEdit>();
    const UIModelView* view = editor ? editor->camera->View() : nullptr;
    // Does nothing unless the facility editor is open and its camera has a view. Words other than
    // "0" and "1" are ignored.
    if (view && (word[1] == "0" || word[1] == "1")) view->ModelRootTransform().object.SetActive(word[1] == "1");
}

void ResetBalloon(UIDrama& drama, const DramaWord& word)
{
    drama.SetAnalysisCoroutine(CloseBalloons(drama, word.GetOr(1, 0.3f)));
}

void WaitSeconds(UIDrama& drama, const DramaWord& word)
{
    drama.SetAnalysisCoroutine(WaitUnlessSkipped(drama, word.Try<float>(1).value_or(0)));
}

} // namespace yondel::drama_commands
