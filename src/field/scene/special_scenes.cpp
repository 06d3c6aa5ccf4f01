#include "battle/battle_manager.h"
#include "boot/account/account_model.h"
#include "core/guarded.h"
#include "core/scope_exit.h"
#include "field/camera/camera_control.h"
#include "field/camera/camera_util.h"
#include "field/objects/field_manager.h"
#include "field/scene/place_entry.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "modes/enigma_model.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "social/chat/chat_log_model.h"
#include "social/feed/quest_active_feed_model.h"
#include "story/cutscene_manager.h"
#include "story/cutscenes/cutscene_player.h"
#include "story/event_scene_manager.h"
#include "story/movie/ui_movie_player.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"

#include "engine/log.h"

namespace yondel {

using namespace EntrySteps;

namespace {

constexpr float questFeedDelay = 0.5f;

/// Runs cutscenes apart from other routines, because a new event scene stops those.
class CutsceneRoutines final : public Component {};

/// Event scenes and cutscenes. They are played in an area, a battle or another place without leaving it.
class SpecialScenes final : public PlaceEntry {
public:
    explicit SpecialScenes(FieldScene& scene)
        : PlaceEntry(scene), cutsceneRoutines(&scene.object.Add<CutsceneRoutines>())
    {
    }

    bool IsPlayingEventScene() const { return !playing.Done(); }

    void PlayEventScene(std::uint64_t eventCode, std::function<void()> onResult, bool isFinishWithLoadScreen,
        bool noStopCoroutine, bool canSkip)
    {
        const bool waits = !noStopCoroutine && scene.IsEntering();
        if (!noStopCoroutine && !waits) scene.StopInitializeCoroutine();
        if (scene.IsAreaScene()) FieldManager::ForceSelfMoveStop(true);
        Routine routine = InitializeEventScene(eventCode, std::move(onResult), isFinishWithLoadScreen, canSkip);
        playing = scene.StartInPlace(waits ? AfterEntry(std::move(routine)) : std::move(routine));
    }

    void PlayCutscene(int chapter, int race, bool isFinishWithLoadScreen, bool canSkip, std::function<void()> onResult,
        bool noStopCoroutine)
    {
        if (AccountModel::Get().IsInReview) return SafeInvoke(onResult);
        if (!noStopCoroutine) scene.StopInitializeCoroutine();
        if (scene.IsAreaScene()) FieldManager::ForceSelfMoveStop(true);
        latestCutscene = cutsceneRoutines->StartRoutine(
            InitializeCutscene(chapter, race, isFinishWithLoadScreen, canSkip, std::move(onResult)));
    }

private:
    void Listen() override { Hear<&SpecialScenes::OnRecvPlayEventscene>(); }
    void GiveWay() override { cutsceneRoutines->StopRoutines(); }

    void OnRecvPlayEventscene(const A2C_play_eventscene& message)
    {
        if (EnigmaModel::Get().IsNowEnigmaMode() && EnigmaModel::Get().IsPlayingCoreBrokenCutScene()) return;
        WindowManager::Close(WindowIndex::WebViewWindow);
        if (const auto& battle = BattleManager::GetInstance(); battle && scene.IsBattleScene()) {
            battle->CancelPreparationSkill(0);
            battle->ResetTarget(true);
        }
        scene.PlayEventScene(
            message.scenecode, [code = message.scenecode] { Sender().Send(C2A_end_eventscene{.scenecode = code}); });
    }

    /// Plays the scene after the entry into a place, which it would otherwise interrupt. If several scenes wait, only
    /// the latest is played.
    Routine AfterEntry(Routine routine)
    {
        const int own = ++latestWaiting;
        co_await Until([this] { return !scene.IsEntering(); });
        if (own == latestWaiting) co_await std::move(routine);
    }

    /// The billions digit of an event code tells whether it is an event scene or a cutscene.
    Routine InitializeEventScene(
        std::uint64_t eventCode, std::function<void()> onResult, bool isFinishWithLoadScreen, bool canSkip)
    {
        constexpr std::uint64_t billion = 1'000'000'000, cutscene = 2;
        const ScopeExit endsMemories([] {
            if (UIDrama::IsDramaMemories) UIDrama::SetDramaMemories(false);
        });
        co_await EndOfCutscene();
        co_await WaitForReader();
        if (eventCode / billion < cutscene) {
            co_await Guarded("event scene", RunEventScene(eventCode)); // one that fails is over, too
        } else if (eventCode / billion == cutscene) {
            const auto code = static_cast<int>(eventCode % billion);
            Answer<bool> finished;
            PlayCutscene(
                CutscenePlayer::ConvCutsceneCodeToChapter(code), CutscenePlayer::OwnRaceFor(code),
                isFinishWithLoadScreen, canSkip, [tell = finished.Callback()] { tell(true); }, true);
            co_await finished;
        } else {
            Log(LogKind::Warning, Format("{0} is no kind of scene", eventCode));
        }
        // If a battle has loaded its map meanwhile, its new camera control only knows the scene's camera, and is
        // stopped.
        if (auto* camera = CameraUtil::GetCameraControl(); camera && scene.InternalState() == State::BattleScene) {
            camera->SetupCamera();
            InitializePlayerBattleCamera();
        }
        playing = {}; // so that the callback can start another scene
        scene.FinishEntry();
        SafeInvoke(onResult);
    }

    /// Skips the current cutscene, because each of two scenes would open the loading screen over the other.
    Routine EndOfCutscene()
    {
        if (latestCutscene.Done()) co_return;
        while (!latestCutscene.Done()) {
            for (CutscenePlayer* player : Scene::Current().All<CutscenePlayer>()) player->OnRequestSkip();
            co_await NextFrame();
        }
        if (const auto& scenes = YondelSceneManager::GetInstance(); scenes && scenes->IsLoading())
            co_await HideLoading();
    }

    static Routine RunEventScene(std::uint64_t eventCode)
    {
        Answer<bool> finished;
        co_await EventSceneManager::GetInstance()->OnInitializeEvent(
            eventCode, [eventCode, tell = finished.Callback()] {
                // The callback ends the event scene, because this routine may have been stopped by then.
                EventSceneManager::GetInstance()->OnUninitialize();
                tell(true);
                QuestActiveFeedModel::Get().PushQueueIfNeed(
                    QuestActiveTableHelper::GetManualActiveQuestCodeFromEventSceneCode(eventCode), questFeedDelay);
            });
        co_await finished;
    }

    Routine InitializeCutscene(
        int chapter, int race, bool isFinishWithLoadScreen, bool canSkip, std::function<void()> onResult)
    {
        const auto& cutscenes = CutsceneManager::GetInstance();
        co_await WaitForReader();
        WindowManager::Close(WindowIndex::ChatWindow);
        ChatLogModel::GetChatLog().ChatWindowOpend = false;
        co_await ShowLoading(SceneType::Field, true, 0.5f);
        // A cutscene that fails is over, too: the caller waits for its end.
        co_await Guarded("cutscene", cutscenes->OnInitialize(chapter, race, isFinishWithLoadScreen));
        const ScopeExit givesFieldBack([&cutscenes] {
            if (cutscenes) cutscenes->OnUninitialize();
        });
        Progress(0.99f);
        co_await Guarded("cutscene", cutscenes->Setup(canSkip));
        co_await HideLoading();
        co_await Guarded("cutscene", cutscenes->Play());
        scene.FinishEntry();
        SafeInvoke(onResult);
        QuestActiveFeedModel::Get().PushQueueIfNeed(
            QuestActiveTableHelper::GetManualActiveQuestCodeFromCutsceneCode(chapter), questFeedDelay);
    }

    const Ref<Component> cutsceneRoutines;
    Running playing, latestCutscene;
    int latestWaiting = 0;
};

} // namespace

std::shared_ptr<PlaceEntry> MakeSpecialScenes(FieldScene& scene) { return std::make_shared<SpecialScenes>(scene); }

void FieldScene::PlayEventScene(std::uint64_t eventCode, std::function<void()> onResult, bool isFinishWithLoadScreen,
    bool noStopCoroutine, bool canSkip)
{
    EntryOf<SpecialScenes>().PlayEventScene(
        eventCode, std::move(onResult), isFinishWithLoadScreen, noStopCoroutine, canSkip);
}

void FieldScene::PlayMemoriesEventScene(std::uint64_t eventCode, std::function<void()> onResult,
    bool isFinishWithLoadScreen, bool noStopCoroutine, bool canSkip)
{
    // must come first, because stopping a scene calls SetDramaMemories(false)
    if (!noStopCoroutine) StopInitializeCoroutine();
    UIDrama::SetDramaMemories(true);
    PlayEventScene(eventCode, std::move(onResult), isFinishWithLoadScreen, true, canSkip);
}

void FieldScene::PlayCutscene(int Chapter, int Race, bool isFinishWithLoadScreen, bool canSkip,
    std::function<void()> onResult, bool noStopCoroutine)
{
    EntryOf<SpecialScenes>().PlayCutscene(
        Chapter, Race, isFinishWithLoadScreen, canSkip, std::move(onResult), noStopCoroutine);
}

bool FieldScene::IsPlayingEventScene() const { return EntryOf<SpecialScenes>().IsPlayingEventScene(); }

bool FieldScene::IsPlayingSpecialScene()
{
    return UIDrama::IsDramaMode() || EventSceneManager::IsEvent() || CutsceneManager::IsPlaying() ||
           UIMoviePlayer::IsPlaying();
}

} // namespace yondel
