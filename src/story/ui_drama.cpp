/*
 * Runs the drama window from the request to the clean-up. Play prepares the game and hands the
 * request to the open window, or has OpenAndRequest create one; Request then interrupts whatever
 * was playing and starts the row loop. A drama that ends by itself reports through EndDrama, while
 * an interrupted one has its callback moved to cutShort, which Close calls at the very end. Static
 * state such as Instance, isDramaMode and owesServerResult outlives a single drama, so much of the
 * code depends on the order in which it is changed.
 */
#include "story/ui_drama.h"

#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/camera/camera_kinds.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "menus/announcements/daily_announce_model.h"
#include "net/messages.h"
#include "protocol/quests.h"
#include "resources/resources_manager.h"
#include "resources/resources_path.h"
#include "social/feed/quest_active_feed_model.h"
#include "story/drama/drama_cast.h"
#include "story/drama/drama_commands.h"
#include "story/drama/drama_text.h"
#include "story/drama/drama_windows.h"
#include "story/drama/ui_drama_part.h"
#include "story/drama/ui_drama_talk_balloon.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/motion/running_numbers.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_routines.h"

#include "engine/ui/touch.h"
#include "engine/ui/ui_screen.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

/// Players who tap through a talk easily tap once too often. That tap must neither begin the talk anew nor press a
/// button that the talk has covered. A window's board isn't meant, since it holds buttons in other places.
void IgnoreTapTooMany(const SceneObject* covered)
{
    TouchInput& touches = TouchInput::Get();
    if (covered && (covered == touches.fallThrough || covered->Get<UIButton>())) touches.IgnoreRepeatedTaps(*covered);
}

/// Does the same for the windows that the talk has hidden. They appear in the frame after it has closed.
Routine IgnoreTapTooManyOnHiddenWindows()
{
    UIScreen& screen = Scene::Current().Service<UIScreen>();
    const Vec2 lastTap = TouchInput::Get().LastPosition();
    // Kept as a Ref rather than a bare pointer, because the object may be destroyed during the
    // wait.
    const Ref<SceneObject> before(screen.Hit(lastTap));
    co_await NextFrame();
    if (const SceneObject* now = screen.Hit(lastTap); now != before.Get()) IgnoreTapTooMany(now);
}

} // namespace

UIDrama::UIDrama() = default;

void UIDrama::Play(DramaRequest request)
{
    // A drama may only begin behind the loading screen if the server, or the drama before it, will close that screen.
    if (!request.isOfServer && !(Instance && Instance->isDark)) WaitUIProcessController::ExpectPlayer();
    if (request.stopMove) FieldManager::ForceSelfMoveStop(true);
    WindowManager::Close({WindowIndex::QuestList, WindowIndex::QuestDetailWindow});
    CameraUtil::SetPostEffectSceneType(PostEffectSceneType::Drama);
    // Remembered so that EndTint ends the effect once, however many paths lead to it.
    isTinted = true;
    WindowManager::Close(WindowTag::FieldNotYondel);
    AchievementCheckIrregular = request.achievementCheckIrregular;
    if (Instance && Instance->IsOpen()) {
        isDramaMode = true;
        return Instance->Request(std::move(request));
    }
    // The closure owns the request, since it may run after Play has returned. Without a window
    // manager no routine can be started, so the caller gets a default DramaEnd instead.
    const auto begin = [request = std::move(request)] {
        if (const auto& windows = WindowManager::GetInstance())
            windows->StartRoutine(OpenAndRequest(request));
        else
            SafeInvoke(request.result, DramaEnd{});
    };
    const auto& waiting = WaitUIProcessController::GetInstance();
    if (waiting)
        waiting->SetAction(begin, WindowIndex::Drama);
    else
        begin();
}

void UIDrama::Play(std::int32_t code, std::int32_t index, std::function<void()> then)
{
    Play({.code = code, .index = index, .result = [then = std::move(then)](const DramaEnd& end) {
              // After an interruption the window is either closing already or in use by a newer
              // drama, so it is left alone. The caller's function runs in both cases.
              if (!end.isCutShort) WindowManager::Close(WindowIndex::Drama);
              SafeInvoke(then);
          }});
}

void UIDrama::PlayForServer(const drama_struct& drama)
{
    if (IsDramaMemories) SetDramaMemories(false); // the new drama may replace a replay
    static int latest = 0;
    // Set before Play, because a drama without rows can end within that call.
    owesServerResult = true;
    // The number tells a drama's answer from that of a newer one. If drama 1 is replaced by drama
    // 2, `latest` is 2, so the callback of drama 1 finds own = 1, sends nothing and leaves
    // owesServerResult set. When drama 2 ends, the exchange clears the flag and one message is
    // sent.
    const auto answer = [own = ++latest](const DramaEnd& end) {
        if (own == latest && std::exchange(owesServerResult, false))
            Sender().Send(C2A_end_play_drama{static_cast<std::uint32_t>(end.index)});
        else if (!end.isCutShort)
            WindowManager::Close(WindowIndex::Drama); // the server has ended this drama early or started a newer one
    };
    Play({.code = static_cast<std::int32_t>(drama.code),
        .index = static_cast<std::int32_t>(drama.index),
        .option = drama.optionvalue,
        .result = answer,
        .isOfServer = true});
}

void UIDrama::EndForServer()
{
    // Cleared first, so that the callback which closing the window triggers sends no answer.
    owesServerResult = false;
    // A tutorial's drama may have started meanwhile.
    if (!Instance || !Instance->isOfServer) return;
    // Must precede the closing, which takes away the callback that LightUp checks for.
    Instance->LightUp();
    WindowManager::Close(WindowIndex::Drama);
}

Routine UIDrama::OpenAndRequest(DramaRequest request)
{
    isDramaMode = true;
    if (const auto window = co_await MakeWindow<UIDrama>()) co_return window->Request(std::move(request));
    // The window couldn't be created. The caller is informed anyway; another drama may already be starting.
    if (!WindowManager::IsActiveWindow(WindowIndex::Drama)) {
        isDramaMode = false;
        EndTint();
    }
    SafeInvoke(request.result, DramaEnd{.isCutShort = true});
}

void UIDrama::SetDramaMemories(bool isReplay)
{
    if (const auto& windows = WindowManager::GetInstance()) IsDramaMemories.Set(*windows, isReplay);
    if (const auto& weather = WeatherManager::GetInstance(); weather && !isReplay) weather->ReloadWeatherData();
}

void UIDrama::ResetQuestOrderStatus()
{
    IsSuccess = false;
    questData = nullptr;
}

void UIDrama::Request(DramaRequest request)
{
    // LightUp has to come before CutShort, because it fades in only while onDaramaResult is still
    // set. CutShort in turn must run before the new callback is stored, or the old caller would
    // never be told, and before the new loop starts, since it records the code and index of the
    // old drama.
    LightUp();
    LeaveMenu();
    CutShort();
    onDaramaResult = std::move(request.result);
    isOfServer = request.isOfServer;
    onAnalysisProcess = std::move(request.analysis);
    Open();
    if (!request.reset && request.code == PlayingCode) SetActive(dramaSkipObject, true);
    questionButtonList->Close();
    StopVoice();
    rowLoop.Stop();
    command.Stop();
    IsPause = false;
    WindowManager::SetTemporarilyHideWindow(*this, WindowIndex::Drama, false);
    // A branch without rows ends immediately, and its callback may have started the next drama.
    if (const Running loop = StartRoutine(DramaProcess(request.code, request.index, request.option)); !loop.Done())
        rowLoop = loop;
}

/// A drama that is interrupted while the screen is dark doesn't reach its own fade-in.
void UIDrama::LightUp()
{
    if (!std::exchange(isDark, false) || !onDaramaResult) return;
    if (const auto& field = FieldScene::GetInstance(); field && !field->IsEntering()) field->OnScreenFadeIn();
}

void UIDrama::CutShort()
{
    // The code and index are bound now, because Close has set both to 0 by the time it calls the
    // stored functions.
    if (auto result = std::exchange(onDaramaResult, {}))
        cutShort.push_back(std::bind_front(std::move(result), DramaEnd{PlayingCode, PlayingIndex, true}));
}

/// Nobody sees the field's menu during a drama, so it is hidden only at the end. A drama that is interrupted doesn't
/// reach the commands that show the menu again.
void UIDrama::LeaveMenu()
{
    // Of the rows in rowsLeft, only the two commands that hide the menu are still carried out. The
    // exchange empties the list first, so a second call doesn't repeat them.
    for (const Row<DramaData> row : std::exchange(rowsLeft, {}))
        for (const std::string_view word : CommandWords(row->text))
            if (word == "/hide_menu$0" || word == "/config$hide_field_menu$0")
                Guard(word, [&] { RunDramaCommand(*this, word); });
    if (std::exchange(hidesMenu, false)) Config::GetGameConfig().HideFieldMenu = true;
}

void UIDrama::EndTint()
{
    if (std::exchange(isTinted, false)) CameraUtil::EndPostEffectSceneType();
}

void UIDrama::EndDrama()
{
    // Copied because the callback below may close the window, which sets both to 0, or start
    // another drama. The feed at the end still needs the values of this one.
    const std::int32_t code = PlayingCode, index = PlayingIndex;
    EndTint();
    if (AchievementCheckIrregular)
        FieldManager::SendAchievementCheckPlayIrregularDrama(
            static_cast<std::uint32_t>(code), static_cast<std::uint32_t>(index));
    // Taken out before it is called: if the callback closes the window, CutShort finds nothing and
    // the drama isn't reported again as interrupted. A drama with a callback leaves the closing to
    // it.
    if (const auto result = std::exchange(onDaramaResult, {}))
        result({code, index});
    else
        Close();
    QuestActiveFeedModel::Get().PushQueueIfNeed(
        QuestActiveTableHelper::GetManualActiveQuestCodeFromDramaCode(code, index), 0.5f);
}

void UIDrama::OnTouch()
{
    if (!isDramaMode || IsPause) return;
    // A tap while text is still being typed only completes the text; it takes another tap to set
    // IsTouch.
    if (talkBalloon->IsActiveTypewriterEffect())
        talkBalloon->FinishTypewriterEffect();
    else
        IsTouch = true;
}

void UIDrama::OnClickSkip()
{
    if (!isDramaMode || IsSkip) return;
    IsSkip = true;
    // A skip passes over the commands that would light up a dark screen again or stop a looping animation.
    ResetAnimations(true);
}

void UIDrama::OnClickAuto()
{
    if (!isDramaMode) return;
    autoWaitTimer = 0;
    Config::GetGameConfig().AutoDramaButton.InvertValue();
    UpdateAutoButtonStatus();
}

void UIDrama::UpdateAutoButtonStatus()
{
    dramaAutoButtonSprite->SetAlpha(Config::GetGameConfig().AutoDramaButton.Value() ? 1 : 0);
}

void UIDrama::OnClickHistory()
{
    if (!IsSkip) history->Open();
}

void UIDrama::SetActiveUI(bool show)
{
    SetActive(objUIArea, show);
    if (show) UpdateAutoButtonStatus();
}

void UIDrama::SwitchColliderObject(bool show)
{
    SetActive(dramaSkipObject, show);
    SetActive(colliderParent, show);
}

void UIDrama::ShowPaceButtons(bool show)
{
    SetActive(dramaSkipObject, show);
    SetActive(dramaAutoObject, show);
    UpdateAutoButtonStatus();
}

void UIDrama::ShowCharacters(const DramaData& row)
{
    leftCharacter->Request(row);
    rightCharacter->Request(row);
}

void UIDrama::HideCharacters()
{
    leftCharacter->ResetCharacter();
    rightCharacter->ResetCharacter();
}

void UIDrama::OpenDescription(int id)
{
    if (id < 0) return;
    LoadResourceAsync<ObjectTemplate>(*this, ResourcesPath::GetPrefabDescriptionPath(id), [this](auto loaded) {
        // The window may have closed while the template was loading. A description from an earlier
        // call is removed only now, so the old one stays visible until the new one is ready.
        if (!loaded || !IsOpen()) return;
        CloseDescription();
        dramaDescription = UIUtility::InstantiateGetComponent(&object, Template<UIDramaDescription>(loaded));
        if (dramaDescription) dramaDescription->Open();
    });
}

void UIDrama::CloseDescription()
{
    if (const auto shown = std::exchange(dramaDescription, {})) shown->DeleteThisObject();
}

void UIDrama::ResetAnimation(AnimationPlayer& animation, bool forceReset)
{
    // Without forceReset, an animation that isn't playing keeps the pose it ended in.
    if (!forceReset && !animation.Playing()) return;
    animation.Play(&animation == environmentAnimation.Get() ? "DramaEnvReset" : "DramaFlashReset");
    animation.Sample();
}

void UIDrama::ResetAnimations(bool forceReset)
{
    for (AnimationPlayer* animation : {environmentAnimation.Get(), flashAnimation.Get(), flashBackAnimation.Get()})
        if (animation) ResetAnimation(*animation, forceReset);
}

void UIDrama::OnCreate()
{
    Instance = this;
    // The cast must exist before the characters are set up, since both are handed the same one.
    cast = &object.Add<DramaCast>();
    leftCharacter->Setup(DramaTarget::LeftChara, *cast, characterAnimationArea->transform);
    rightCharacter->Setup(DramaTarget::RightChara, *cast, characterAnimationArea->transform);
}

void UIDrama::OnDestroy()
{
    // isDramaMode is static and would stay set if the window were destroyed in the middle of a
    // drama. After a regular close the code is 0 and the window isn't open, so a flag set
    // meanwhile for the next drama is kept.
    if (PlayingCode != 0 || IsOpen()) isDramaMode = false;
}

void UIDrama::OnAppear()
{
    using enum WindowIndex;
    CommonDialogManager::ForceClose();
    BlurWhileOpen();
    HideBattleUIWhileOpen();
    HideWhileOpen({FieldMenu, ExpandMap, FieldPartyWindow, DungeonResultWindow, LotteryPurchaseDialog, LotterInfoDialog,
        InformationFromBattleDefeat, SnsPhotoModeWindow, SnsFellaryDialog, EventSceneMenu, ChatWindow, ChannelWindow,
        ChatShortcutWindow, ChatShortcutLocationWindow, ChatShortcutFieldPartyRecruitWindow, CharacterLibraryWindow,
        BattleMain, StoneDetailWindow, UserInformation, UserInformationCharacter, SupportWindow, StoryWindow,
        CrossStoryDetailWindow, YondelWarpWindow, EventWarpWindow, FavoriteWarpPointListWindow, DailyAnnounceWindow,
        FlagGachaAnnounceWindow, RaidBattleFeedWindow, {GameMenu, 1}, YondelBattleTopMenu, YondelBattleBackGroundMenu,
        YondelBattleEquipLoadWindow, EventInfo, FishingWindow, FishingResultWindow});
}

void UIDrama::Open()
{
    // If the window is already closing, its stage has been cleared and has to be set up again.
    if (IsOpen() && closeWait.Done() && playUniqueID != 0) return;
    // Otherwise the pending CloseWait would reach Closed and shut the window that is being opened
    // again.
    closeWait.Stop();
    IsTouch = IsPause = false;
    ManageOpen();
    // A drama that follows in a window already open has returned above, so this leaves its history
    // alone.
    history->Clear();
    rowSources.clear();
    SetActive(colliderParent, true);
    SetActiveUI(true);
    ShowPaceButtons(true);
    HideCharacters();
    questionButtonList->Close();
    history->Close();
    UIUtility::SetActiveObjects({oldTaleObject, headlineObject, historyOpenButton, pleaseTapObject}, false);
    filterSprite->SetEnabled(true);
}

void UIDrama::Close()
{
    // The loops stop first, so that no further row runs while the stage is being cleared.
    rowLoop.Stop();
    command.Stop();
    LeaveMenu();
    CutShort();
    EndTint();
    onAnalysisProcess = {};
    // 0 tells Open that the stage has been cleared and must be set up again.
    playUniqueID = 0;
    IsSkip = false;
    prevCharaDrama = nullptr;
    StopVoice();
    ResetAnimations(true);
    talkBalloon->Close();
    history->Close();
    questionButtonList->Close();
    CloseDescription();
    SwitchColliderObject(false);
    HideCharacters();
    if (cast) cast->ClearCharacterObject();
    WindowManager::SetTemporarilyHideWindow(*this, WindowIndex::Drama, false);
    // Close may be called again while the window is closing, and must then not start a second
    // CloseWait.
    if (IsOpen() && closeWait.Done()) {
        closeWait = StartRoutine(CloseWait());
        TouchInput& touches = TouchInput::Get();
        // The colliders were switched off above, so the hit test finds what lies beneath the
        // drama. If it finds nothing, the fall-through object is used.
        SceneObject* covered = ScreenOf(*this).Hit(touches.LastPosition());
        IgnoreTapTooMany(covered ? covered : touches.fallThrough.Get());
    }

    // Read before the reset below. It is false when a window closes without having played a drama,
    // and no announcement follows then.
    const bool hasPlayed = PlayingCode != 0 || PlayingIndex != 0;
    PlayingCode = PlayingIndex = 0;
    isDramaMode = false;
    auto& announce = DailyAnnounceModel::Get();
    if (const auto& field = FieldScene::GetInstance(); field && hasPlayed && !announce.isCheckedFlagGacha)
        field->StartRoutine(announce.AnnounceFlagGacha());
    // Called last, when the state is already reset, because a callback may start the next drama at
    // once. The exchange lets such a call add to cutShort without disturbing this loop.
    for (const auto& tellEnd : std::exchange(cutShort, {})) tellEnd();
}

Routine UIDrama::CloseWait()
{
    // A request that arrives during these two frames stops this routine in Open, and the window is
    // used again without Closed having run.
    co_await NextFrame();
    co_await NextFrame();
    Closed();
}

void UIDrama::Closed()
{
    WindowBase::Closed();
    // Started on the window manager, since the routine has to continue into the next frame, when
    // this window is already closed.
    if (const auto& windows = WindowManager::GetInstance()) windows->StartRoutine(IgnoreTapTooManyOnHiddenWindows());
    AutoMoveModel::Get().CallAutoMoveWhenCloseDrama();
}

void RegisterDrama()
{
    RegisterFor<UIDrama, UIDramaPart, UIDramaTalkBalloon, UIDramaTalkBalloonItem, UIDramaBalloonLayout,
        UIDramaQuestionList, UIDramaQuestionListItem, UIDramaHistory, UIDramaHistoryItem, UIDramaDescription>(
        WindowIndex::Drama);
}

} // namespace yondel
