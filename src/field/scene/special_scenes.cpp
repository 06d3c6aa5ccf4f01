// Event scenes and cutscenes, which play on top of whatever the field is doing.
#include "battle/battle_manager.h"
#include "boot/account/account_model.h"
#include "boot/yondel_scene_manager.h"
#include "core/scope_exit.h"
#include "field/camera/camera_control.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "field/scene/entry_steps.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "modes/enigma_model.h"
#include "net/messages.h"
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

Running latestCutscene;

/// Two scenes would put each other behind the loading screen: a cutscene that plays, or is on its way, is skipped first.
Routine EndOfCutscene()
{
    if (latestCutscene.Done()) co_return;
    while (!latestCutscene.Done()) {
        for (CutscenePlayer* player : Scene::Current().All<CutscenePlayer>()) player->OnRequestSkip();
        co_await NextFrame();
    }
    if (const auto& scenes = YondelSceneManager::GetInstance(); scenes && scenes->IsLoading()) co_await HideLoading();
}

Routine RunEventScene(std::uint64_t eventCode)
{
    Answer<bool> finished;
    co_await EventSceneManager::GetInstance()->OnInitializeEvent(eventCode, [eventCode, tell = finished.Callback()] {
        // Here, since this routine may have had to give way by then.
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
    co_await cutscenes->OnInitialize(chapter, race, isFinishWithLoadScreen);
    const ScopeExit givesFieldBack([&cutscenes] {
        if (cutscenes) cutscenes->OnUninitialize();
    });
    Progress(0.99f);
    co_await cutscenes->Setup(canSkip);
    co_await HideLoading();
    co_await cutscenes->Play();
    FieldScene::GetInstance()->FinishEntry();
    SafeInvoke(onResult);
    QuestActiveFeedModel::Get().PushQueueIfNeed(
        QuestActiveTableHelper::GetManualActiveQuestCodeFromCutsceneCode(chapter), questFeedDelay);
}

/// A place that is only half there when a scene begins would stay so. Of several scenes the latest plays.
Routine AfterEntry(Routine scene)
{
    static int latest = 0;
    const int own = ++latest;
    co_await Until([] { return !FieldScene::GetInstance()->IsEntering(); });
    if (own == latest) co_await std::move(scene);
}

} // namespace

bool FieldScene::IsPlayingSpecialScene()
{
    return UIDrama::IsDramaMode() || EventSceneManager::IsEvent() || CutsceneManager::IsPlaying() ||
           UIMoviePlayer::IsPlaying();
}

void FieldScene::ClearSpecialSceneFlag() { UIDrama::ClearDramaMode(); }

void FieldScene::OnRecvPlayEventscene(const A2C_play_eventscene& message)
{
    if (EnigmaModel::Get().IsNowEnigmaMode() && EnigmaModel::Get().IsPlayingCoreBrokenCutScene()) return;
    WindowManager::Close(WindowIndex::WebViewWindow);
    if (const auto& battle = BattleManager::GetInstance(); battle && IsBattleScene()) {
        battle->CancelPreparationSkill(0);
        battle->ResetTarget(true);
    }
    PlayEventScene(
        message.scenecode, [code = message.scenecode] { Sender().Send(C2A_end_eventscene{.scenecode = code}); });
}

void FieldScene::PlayEventScene(std::uint64_t eventCode, std::function<void()> onResult, bool isFinishWithLoadScreen,
    bool noStopCoroutine, bool canSkip)
{
    const bool waits = !noStopCoroutine && IsEntering();
    if (!noStopCoroutine && !waits) StopInitializeCoroutine();
    if (IsAreaScene()) FieldManager::ForceSelfMoveStop(true);
    Routine scene = InitializeEventScene(eventCode, std::move(onResult), isFinishWithLoadScreen, canSkip);
    InitializeEventSceneCoroutine = StartInPlace(waits ? AfterEntry(std::move(scene)) : std::move(scene));
}

void FieldScene::PlayMemoriesEventScene(std::uint64_t eventCode, std::function<void()> onResult,
    bool isFinishWithLoadScreen, bool noStopCoroutine, bool canSkip)
{
    if (!noStopCoroutine) StopInitializeCoroutine(); // first: a scene that is stopped clears the mark
    UIDrama::SetDramaMemories(true);
    PlayEventScene(eventCode, std::move(onResult), isFinishWithLoadScreen, true, canSkip);
}

Routine FieldScene::InitializeEventScene(
    std::uint64_t eventCode, std::function<void()> onResult, bool isFinishWithLoadScreen, bool canSkip)
{
    {
        const ScopeExit endsMemories([] {
            if (UIDrama::IsDramaMemories) UIDrama::SetDramaMemories(false);
        });
        co_await EndOfCutscene();
        co_await WaitForReader();
        const EventSceneToken token = ToEventSceneToken(eventCode);
        if (token < EventSceneToken::Cutscene) {
            co_await RunEventScene(eventCode);
        } else if (token == EventSceneToken::Cutscene) {
            const auto code = static_cast<int>(CutEventSceneToken(eventCode));
            Answer<bool> finished;
            PlayCutscene(
                CutscenePlayer::ConvCutsceneCodeToChapter(code), CutscenePlayer::OwnRaceFor(code),
                isFinishWithLoadScreen, canSkip, [tell = finished.Callback()] { tell(true); }, true);
            co_await finished;
        } else {
            Log(LogKind::Warning, Format("{0} is no kind of scene", eventCode));
        }
        // With its map a battle has got another camera control, which knows only the scene's camera and isn't stepped.
        if (auto* camera = CameraUtil::GetCameraControl(); camera && internalState == InternalStateType::BattleScene) {
            camera->SetupCamera();
            InitializePlayerBattleCamera();
        }
        InitializeEventSceneCoroutine = {}; // the caller may start the next one
        FinishEntry();
        SafeInvoke(onResult);
    }
    OnEndEventScene();
}

void FieldScene::PlayCutscene(int Chapter, int Race, bool isFinishWithLoadScreen, bool canSkip,
    std::function<void()> onResult, bool noStopCoroutine)
{
    if (AccountModel::Get().IsInReview) return SafeInvoke(onResult);
    if (!noStopCoroutine) StopInitializeCoroutine();
    if (IsAreaScene()) FieldManager::ForceSelfMoveStop(true);
    latestCutscene = cutsceneRoutines->StartRoutine(
        InitializeCutscene(Chapter, Race, isFinishWithLoadScreen, canSkip, std::move(onResult)));
}

} // namespace yondel
