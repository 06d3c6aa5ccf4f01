/*
 * Runs a cutscene's timeline. Setup loads the menu, sounds, models and map while isLoading holds
 * back OnUpdate, and ends with FastForward, which brings the clock to the start frame. After that,
 * updates go through Advance: it moves the clock if the shared PlayerStatus allows it, poses the
 * animations and hands the clock to the actors' clips. PlayEnd restores the world's time and the
 * shadows, while OnDestroy shows the field UI again and removes the menu.
 */
#include "story/cutscenes/cutscene_player.h"
#include "characters/character_inventory_info.h"
#include "core/guarded.h"
#include "core/platform/graphics_config.h"
#include "field/map/block_manager.h"
#include "field/presentation/model_movers.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/world_table_helper.h"
#include "net/game_date_time_manager.h"
#include "resources/resource_store.h"
#include "resources/resources_path.h"
#include "story/cutscenes/clips/actor_clips.h"
#include "story/cutscenes/clips/sound_clips.h"
#include "story/cutscenes/cutscene_actor.h"
#include "story/cutscenes/cutscene_screen_camera.h"
#include "story/cutscenes/ui_cutscene_menu.h"
#include "ui/window/window_routines.h"

namespace yondel {

using namespace CutsceneData;
using enum CutscenePlayer::ePlayerStatus;

namespace {

// The previous frame lies before frame 0, so that the first step counts as movement even if the
// clock still stands at 0: DeltaFrame is then 0 - (-1) = 1.
constexpr Clock beforeFirstFrame{.PreviousFrame = -1};

bool IsCapture(const Scene& scene) { return scene.time.captureFps > 0; }

} // namespace

int CutscenePlayer::ConvCutsceneRaceToSpecies(eRace race)
{
    // The master data numbers these two species in the opposite order.
    if (race == eRace::LizzardMan) return 5;
    // The other enumerators equal their species number as they are, from Human = 1 to Ork = 4.
    return race == eRace::Gessy ? 6 : static_cast<int>(race);
}

int CutscenePlayer::OwnRaceFor(int code)
{
    // For example, code 30'100'101 gives species 3; with gender 1 that makes race 3 * 10 + 1 - 10
    // = 21.
    const int species = ConvCutsceneCodeToSpecies(code);
    const auto avatar = ItemInventoryModel::Get().GetAvatar(species);
    return ConvSpeciesToRace(species, avatar ? static_cast<int>(avatar->Avatar(enum_avatar_index::gender)) : 1);
}

void CutscenePlayer::OnCreate()
{
    if (IsCapture(object.GetScene())) UIRoot_FieldScene = object.GetScene().Find("UIRoot_FieldScene");
    UIUtility::SetActive(UIRoot_FieldScene, false);
}

void CutscenePlayer::OnDestroy()
{
    UIUtility::SetActive(UIRoot_FieldScene, true);
    WindowManager::Delete(WindowIndex::CutsceneMenu);
}

void CutscenePlayer::OnEnable()
{
    clock = beforeFirstFrame;
    const auto actors = object.Below<CutsceneActor>(true);
    Actors.assign(actors.begin(), actors.end());
    IsPlaying = true;
    Material::Global().Set(Property("_EdgeNear"), float{CharactorEdgeNear});
    Material::Global().Set(Property("_EdgeFar"), float{CharactorEdgeFar});
    SetShadowSettings();
}

void CutscenePlayer::SetShadowSettings() const
{
    // Takes the larger of the present value and the template's: with a ShadowDistance of 150, 100
    // becomes 150 but 200 stays. For the enumerations this needs enumerators in ascending order.
    if (!IsOverrideShadowSettings) return;
    quality.shadows = std::max<Quality::Shadows>(quality.shadows, ShadowQuality);
    quality.shadowMap = std::max<Quality::MapSize>(quality.shadowMap, ShadowResolution);
    quality.shadowCascades = std::max<int>(quality.shadowCascades, ShadowCascades);
    quality.shadowDistance = std::max<float>(quality.shadowDistance, ShadowDistance);
}

Routine CutscenePlayer::Setup(bool canSkip)
{
    // Blocks updates while loading: otherwise the clips of the first frame would play their sounds behind the loading
    // screen, and again when the actors are ready.
    isLoading = true;
    co_await CreateCutsceneMenu(canSkip);
    const std::vector<std::string> files = GetPreloadFileList();
    co_await ResourceStore::Instance().PreloadMultipleAsyncCoroutine(files);
    for (const std::string& file : files) sounds.push_back(LoadAsset(file));
    for (const Ref<CutsceneActor>& actor : Actors)
        if (actor) co_await Guarded("cutscene actor", actor->PreloadModel());
    CollectAnimations();
    for (const Ref<CutsceneActor>& actor : Actors)
        if (actor) actor->ReloadCharacter();
    co_await Guarded("cutscene map", ShowMap());
    isLoading = false;
    // Comes last because its steps already enter clips, and these ignore whatever their actor
    // still lacks.
    FastForward();
}

Routine CutscenePlayer::CreateCutsceneMenu(bool canSkip)
{
    MenuUI = co_await MakeWindow<UICutsceneMenu>();
    if (!MenuUI) co_return;
    MenuUI->Open();
    MenuUI->OnRequestSkip = WhileAlive(*this, [this] { OnRequestSkip(); });
    MenuUI->SetEnableSkipButton(canSkip && !IsCapture(object.GetScene()));
}

std::vector<std::string> CutscenePlayer::GetPreloadFileList() const
{
    std::vector<std::string> paths;
    const auto add = [&](int id, auto pathOf) {
        if (id != 0 && std::ranges::count(paths, pathOf(id)) == 0) paths.push_back(pathOf(id));
    };
    for (const CutsceneActor* actor : object.Below<CutsceneActor>(true)) {
        actor->ForEachClip<ClipData_Talk>([&](const ClipData_Talk& talk, float) {
            add(static_cast<int>(OrEmpty(talk.Line()).voiceID), &ResourcesPath::GetVoiceResourcePath);
        });
        actor->ForEachClip<ClipData_PlaySE>(
            [&](const ClipData_PlaySE& sound, float) { add(sound.TableId, &ResourcesPath::GetSEResourcePath); });
    }
    return paths;
}

Routine CutscenePlayer::ShowMap()
{
    const auto& blocks = BlockManager::GetInstance();
    const std::uint32_t map = Parse<std::uint32_t>(MapID).value_or(0);
    // An unreadable MapID counts as 0. Without a known map the routine ends here, before it
    // touches the world's time.
    if (!blocks || !MapTableHelper::Get(map)) co_return;
    blocks->DestroyEventLocation();
    if (map == blocks->NowBlockMapID)
        co_await NextFrame();
    else
        co_await blocks->ReloadBlockData(map, 0, 0, {}, false);

    const auto& time = GameDateTimeManager::GetInstance();
    if (!IsTimeControl || !time) co_return;
    // Must be saved before Pause is set below, or PlayEnd would take the clock for one that had
    // been paused before.
    timeBefore = {
        time->Pause, static_cast<std::uint32_t>(time->NowHour()), static_cast<std::uint32_t>(time->NowMinute())};
    time->Pause = true;
    time->Set(TimeHour, TimeMinute);
}

void CutscenePlayer::FastForward()
{
    // Advance moves the clock only in a play status. A step is 1/60 s, so at speed 1 a StartFrame
    // of 120 takes 120 steps, and at speed 0.5 twice as many. With StartFrame 0 no step is taken,
    // and the first update handles frame 0.
    PlayerStatus = PlayingMode_Play;
    clock = beforeFirstFrame;
    constexpr int mostSteps = 100'000; // ends the loop for a clock that runs too slowly, stands still or runs backwards
    for (int step = 0; step < mostSteps && IsPlaying && clock.CurrentFrame < static_cast<float>(StartFrame); ++step) {
        if (!(CurrentPlaySpeed() > 0)) break;
        Advance(1 / framesPerSecond);
    }
    PlayerStatus = PlayingMode_Pause;
}

void CutscenePlayer::PlayEnd()
{
    const auto before = std::exchange(timeBefore, std::nullopt);
    if (const auto& time = GameDateTimeManager::GetInstance(); time && before) {
        time->Pause = before->isPause;
        // A clock that had been paused gets its old hour and minute back. For a running one these
        // are out of date by now, so the time is requested anew.
        if (before->isPause)
            time->Set(before->hour, before->minute);
        else
            time->SendRequestGametime();
    }
    if (IsOverrideShadowSettings) GraphicsConfig::Instance().ApplyShadowSettings();
}

void CutscenePlayer::CollectAnimations()
{
    Animations = {{object.Get<AnimationPlayer>()}};
    for (const Ref<CutsceneActor>& actor : Actors) {
        if (!actor || actor->ActorType != eActorType::CameraTarget) continue;
        for (AnimationPlayer* animation : actor->object.Below<AnimationPlayer>(true)) {
            const auto* setting = animation->object.Get<ObjectAnimationSetting>();
            Animations.push_back({animation, setting ? setting->GetSpeed() : 1});
        }
    }
}

void CutscenePlayer::SampleAnimations() const
{
    for (const auto& [player, speed] : Animations) {
        if (!player || player->States().empty()) continue;
        AnimationState& state = *player->State(player->Has(player->first) ? player->first : player->States()[0].name);
        if (state.Wrapping() == Wrap::Once) state.wrap = Wrap::Clamp;
        state.enabled = true;
        // The state doesn't run by itself. Its time is set from the clock, so that the pose also
        // fits after a jump: frame 90 at speed 2 gives 2 * 90 / 60 = 3 s.
        state.speed = 0;
        state.time = speed * clock.CurrentFrame / framesPerSecond;
    }
}

void CutscenePlayer::OnUpdate()
{
    if (!isLoading) Advance(object.GetScene().time.delta);
}

void CutscenePlayer::Advance(float seconds)
{
    if (PlayerStatus == PlayingMode_Play || PlayerStatus == EdittingMode_Play) {
        const float speed = CurrentPlaySpeed();
        clock.CurrentFrame += speed * seconds * framesPerSecond;
        // At speed 0 the clock never moves again, and at a negative speed it never reaches the end.
        const bool isStuck = PlayerStatus == PlayingMode_Play && !(speed > 0);
        // The last frame itself still plays: with a LengthFrame of 600 and a GoalFrame of 180, the
        // cutscene ends once the clock is beyond 180. This only clears IsPlaying and doesn't stop
        // the clock.
        if (isStuck || clock.CurrentFrame > static_cast<float>(std::min<int>(LengthFrame, GoalFrame)))
            IsPlaying = false;
    } else if (PlayerStatus == EdittingMode_Pause && clock.CurrentFrame != clock.PreviousFrame) {
        for (const Ref<CutsceneActor>& actor : Actors)
            if (actor && actor->ActorType == eActorType::System) actor->SetCurrentFrameCamera(clock.CurrentFrame);
    }
    SampleAnimations();
    clock.DeltaFrame = clock.CurrentFrame - clock.PreviousFrame;
    for (const Ref<CutsceneActor>& actor : Actors)
        if (actor) actor->UpdateClips(clock);
    // Set after the clips have run, since they need both positions to notice what a jump has
    // passed over.
    clock.PreviousFrame = clock.CurrentFrame;
}

void CutscenePlayer::OnLateUpdate()
{
    // The outer loop goes over the steps, so all actors are fitted to the ground before the first
    // one follows its target. Otherwise an actor could follow one whose position is still to be
    // corrected.
    for (const auto step : {&CutsceneActor::FitToGround, &CutsceneActor::FollowAttachTarget})
        for (const Ref<CutsceneActor>& actor : Actors)
            if (actor) std::invoke(step, *actor);
}

void CutscenePlayer::SetBlackout(bool enable) const
{
    if (auto* screen = CutsceneScreenCamera::Of(object)) screen->SetBlackout(enable);
}

void CutscenePlayer::OnRequestSkip()
{
    // Applies the last change of the audio mixer, as if the whole cutscene had been played.
    ClipData_ChangeAudioMixer* last = nullptr;
    // Starts at the current frame, so earlier changes don't count. At frame 100, with changes
    // beginning at 50, 200 and 300, the one at 300 is applied; among equal begins the first one
    // found wins.
    float lastBegin = clock.CurrentFrame;
    for (const Ref<CutsceneActor>& actor : Actors) {
        if (!actor || actor->ActorType != eActorType::System) continue;
        actor->ForEachClip<ClipData_ChangeAudioMixer>([&](ClipData_ChangeAudioMixer& change, float begin) {
            if (begin <= lastBegin) return;
            last = &change;
            lastBegin = begin;
        });
    }
    if (last) last->OnEnter(0);
    constexpr float beyondAll = 10'000'000;
    // Both positions jump together, so that the clips in between don't count as passed over. In
    // PlayingMode_Play the next Advance finds the clock beyond the end and clears IsPlaying.
    clock.CurrentFrame = clock.PreviousFrame = beyondAll;
}

void CutscenePlayer::TalkStart(Row<CutsceneTalkTableData> line, float voiceVolume, SceneObject& voiceCharacter) const
{
    if (MenuUI && line) MenuUI->TalkStart(*line, voiceVolume, voiceCharacter);
}

void CutscenePlayer::TalkEnd() const
{
    if (MenuUI) MenuUI->TalkEnd();
}

} // namespace yondel
