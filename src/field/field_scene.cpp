/*
 * Loads the managers and the interface, connects the server's messages to them, updates them in
 * each frame and takes everything down again in the end. A change of place goes from GiveWayToMove
 * or GiveWayToBattle through StartEntry and LeavePlace to ScreenFadeIn, while the `PlaceEntry`
 * objects add what their kind of place needs. `entry` and `destination` tell where the player is
 * going. Routines started with StartInPlace end when the player is moved elsewhere, whereas those
 * started with StartRoutine, such as the loading itself and waiting tutorials, carry on.
 */
#include "field/field_scene.h"

#include "battle/battle_manager.h"
#include "battle/formations/battle_memories_manager.h"
#include "battle/skills/bullet_manager.h"
#include "boot/account/account_model.h"
#include "boot/game_main_object.h"
#include "characters/auto_training_model.h"
#include "characters/character_favorability_model.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/colosseum_model.h"
#include "core/guarded.h"
#include "core/player_prefs.h"
#include "core/ui_utility.h"
#include "field/map/auto_search/auto_search_manager.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/field_manager.h"
#include "field/push_surroundings.h"
#include "field/scene/place_entry.h"
#include "input_sound/input/input_control.h"
#include "input_sound/sound/sound_manager.h"
#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/anima_accessories/converter/anima_converter_model.h"
#include "items/boosts/stack_item_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "menus/badges/badge_manager.h"
#include "menus/field_menu/menu_settings_model.h"
#include "menus/guide/adventurer_guide_model.h"
#include "menus/maps/warp/warp_point_model.h"
#include "menus/notices/notification_manager.h"
#include "menus/presents/contents_reward_model.h"
#include "menus/presents/present_model.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "modes/arena/arena_model.h"
#include "modes/bosses/daily_boss_manager.h"
#include "modes/buffs/daily_buff_model.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/dungeon_result_manager.h"
#include "modes/dungeons/notifications.h"
#include "modes/enigma/enigma_manager.h"
#include "modes/enigma_model.h"
#include "modes/raids/raid_manager.h"
#include "modes/tower/tower_manager.h"
#include "modes/war/history/war_history_model.h"
#include "modes/war_models.h"
#include "net/network_manager.h"
#include "player/surroundings.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/field.h"
#include "protocol/session.h"
#include "resources/resources_manager.h"
#include "shop/lottery/lottery_model.h"
#include "shop/shop_model.h"
#include "social/chat/channels/channel_model.h"
#include "social/chat/chat_log_model.h"
#include "social/feed/feed_model.h"
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"
#include "social/mail/mail_model.h"
#include "social/party/field_party_model.h"
#include "social/talk/real_time_talk_manager.h"
#include "story/bookshelf/bookshelf_model.h"
#include "story/chapters/story_model.h"
#include "story/cutscene_manager.h"
#include "story/event_scene_manager.h"
#include "story/quests/quest_model.h"
#include "tools/debug_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/exterior/yondel_exterior_slot_model.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/lobby/yondel_battle_model.h"

#include "engine/input/raw_input.h"
#include "engine/log.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"

namespace yondel {
namespace {

using State = FieldScene::InternalStateType;
/// Runs routines that can be stopped separately from those of the scene.
class PlaceRoutines final : public Component {};

/// The models that listen to the servers while the player is in the field. Their order doesn't matter.
void ForEachModel(auto visit)
{
    // Each model is passed with its own type, so a visitor can test with `requires` whether it has
    // a certain method. FieldInitialization calls OnSetupReceiver without such a test, so a model
    // that is added here must have that method.
    visit(ItemInventoryModel::Get());
    visit(YondelFacilityInstallModel::Get());
    visit(YondelExteriorSlotModel::Get());
    visit(QuestModel::Get());
    visit(FriendModel::Get());
    visit(FieldPartyModel::Get());
    visit(GuildModel::Get());
    visit(FeedModel::GetInstance());
    visit(EquipSmithingModel::Get());
    visit(ColosseumModel::Get());
    visit(WarpPointModel::Get());
    visit(LotteryModel::Get());
    visit(PresentModel::Get());
    visit(ChatLogModel::GetChatLog());
    visit(AutoTrainingModel::Get());
    visit(EliteDungeonModel::Get());
    visit(InstanceDungeonModel::Get());
    visit(MailModel::Get());
    visit(ContentsRewardModel::Get());
    visit(ChannelModel::Get());
    visit(AnimaConverterModel::Get());
    visit(WarModel::Get());
    visit(WarHistoryModel::Get());
    visit(ShopModel::Get());
    visit(AdventurerGuideModel::Get());
    visit(SynthesisModel::Get());
    visit(AccessorySynthesisModel::Get());
    visit(CharacterFavorabilityModel::Get());
    visit(BookshelfModel::Get());
    visit(StoryModel::Get());
    visit(DailyBuffModel::Get());
    visit(EnigmaModel::Get());
    visit(ArenaModel::Get());
    visit(YondelBattleModel::Get());
}

// The managers are updated in the order of the template arguments. One that doesn't exist is
// passed over, which happens while the field is loading and when a single event scene is played.
template <class... Manager> void Update()
{
    const auto update = []<class T>(const Ref<T>& manager) {
        if (manager) manager->OnUpdate();
    };
    (update(Manager::GetInstance()), ...);
}

/// Waits until the player can see the tutorial: one shown while the player changes areas would be closed unseen, and
/// still count as finished. A tutorial that starts in the field, or on the way out of it, also waits until a battle in
/// between is over, and until the player has read the day's news, which would cover the tutorial. So does one that
/// starts in a yondel battle or its room: it might close the room or the result, which alone lead back to the field.
Routine TeachInSight(std::uint32_t code)
{
    // Decided once, before the wait, because the player may be somewhere else by the time it ends.
    // A tutorial that starts in a duel, for example, gets false here and so doesn't wait for an
    // area, only for the entry, the news and the loading screen.
    const bool isOfField = FieldScene::IsInArea() || FieldScene::GetInstance()->IsEntering() ||
                           FieldScene::GetInstance()->IsYondelBattleScene();
    co_await Until([isOfField] {
        const FieldScene& scene = *FieldScene::GetInstance();
        // The news themselves wait for a drama, which the server may end only after the tutorial.
        const bool hasNews = scene.IsOnLoginProcess && !WindowManager::IsActiveWindow(WindowIndex::Drama);
        return (!isOfField || FieldScene::IsInArea()) && !scene.IsEntering() && !hasNews &&
               !Surroundings::IsLoadingScreenShown();
    });
    WindowManager::PerformedToCreateAndWindow<UITutorialControl>(
        [code](UITutorialControl& window) {
            // Both callbacks hold their own copy of `code`, so they don't depend on this routine
            // still existing when the tutorial ends.
            window.RequestFieldTutorial(code, [code] {
                if (!GameMainObject::IsOfflineMode()) Sender().Send(tutorial_end{.tutorialindex = code});
            });
        },
        WindowIndex::TutorialControl);
}

/// A manager that fails doesn't keep the others from being finalized.
template <class... Manager> void Finalize()
{
    const auto finalize = []<class T>(const Ref<T>& manager) {
        if (manager) Guard(TypeName<T>(), [&] { manager->FinalizeManager(); });
    };
    (finalize(Manager::GetInstance()), ...);
}

// The managers end in the order given here, which isn't the reverse of the order in which they are
// made. Those that don't exist are skipped, so this also works if loading has stopped halfway.
// LocalPushManager, DungeonResultManager and BattleMemoriesManager aren't in the list and are let
// go when OnDestroy clears `managers`.
void FinalizeField()
{
    Finalize<CutsceneManager, EventSceneManager, BulletManager, RealTimeTalkManager, BlockManager, FieldManager,
        BattleManager, WeatherManager, AutopilotManager, ColosseumManager, BadgeManager, UINotificationManager,
        StackItemManager, CharacterLibraryManager, DailyBossManager, TowerManager, TutorialManager, RaidManager,
        EnigmaManager, YondelBattleManager, AutoSearchManager>();
    ForEachModel([](auto& model) {
        if constexpr (requires { model.OnRemoveReceiver(); }) model.OnRemoveReceiver();
    });
    MenuSettingsModel::Get().OnRemoveReceiverCommon();
    UserFlagModel::GetInstance().OnRemoveReceiverCommon();
}

/// Leads to the title if the routine fails. Otherwise the player would wait behind the loading screen forever.
Routine OrToTitle(Routine loading)
{
    // This must stay the last step: OnLoadError stops the routines of the place, and this may be
    // one of them.
    if (!co_await Guarded("entry", std::move(loading))) FieldScene::OnLoadError("the place can't be entered");
}

/// If a notice fails, completes the entry without notices. Otherwise the player couldn't walk.
Routine Arrive(FieldScene& scene)
{
    if (!co_await Guarded("arrival", scene.ScreenFadeIn(false))) co_await scene.ScreenFadeIn(true);
}

/// Waits until the entry is over: the server's message to close the loading screen may be for the previous place, or
/// too early for the new one.
Routine FadeInAfterEntry()
{
    co_await Until([] { return !FieldScene::GetInstance()->IsEntering(); });
    FieldScene::GetInstance()->OnScreenFadeIn();
}

} // namespace

// `placeRoutines` comes first because StartInPlace needs it. The instance is set last, so whoever
// finds the scene through GetInstance also finds its entries. GiveWay, Leave and OnSetupReceiver
// go through the entries in the order of this list.
void FieldScene::OnCreate()
{
    placeRoutines = &object.Add<PlaceRoutines>();
    for (MakeEntry* make : {MakeAreaEntry, MakeBlockChange, MakeBattleEntry, MakeYondelBattleEntry, MakeSpecialScenes,
             MakeYondelJump, MakeAvatarScene})
        entries.push_back(make(*this));
    SetInstance(*this);
}

// The loading is started on the scene and not with StartInPlace, so StopInitializeCoroutine
// doesn't end it. If it fails, OrToTitle leads back to the title.
void FieldScene::OnStart()
{
    const auto& application = GameMainObject::GetInstance();
    const bool isEvent = application && application->OfflineInit == GameMainObject::OfflineInitMode::EventScene;
    StartRoutine(OrToTitle(isEvent ? EventInitialization() : FieldInitialization()));
    Platform::Current().device->KeepAwake(true);
    if (const auto& network = NetworkManager::GetInstance()) network->OnFieldSceneStart();
}

// `managers` keeps the object alive, and a shared pointer to void still destroys it as a T. The
// instance is set before InitializeManager, so that code called from there can already reach the
// manager through GetInstance. A manager without InitializeManager is ready once it is
// constructed.
template <class T, class... A> void FieldScene::MakeManager(A&&... arguments)
{
    const auto manager = std::make_shared<T>(std::forward<A>(arguments)...);
    managers.push_back(manager);
    T::SetInstance(*manager);
    if constexpr (requires { manager->InitializeManager(); }) manager->InitializeManager();
}

// When this gives false, OnLoadError has already led to the title, so the caller must end without
// doing anything more.
RoutineOf<bool> FieldScene::LoadUIRoot()
{
    Answer<TemplatePtr> loaded;
    ResourcesManager::GetInstance().DataLoad(ResourceID::UIRootFieldScene, loaded.Callback());
    const TemplatePtr root = co_await loaded;
    if (!root) {
        OnLoadError("the field's interface is missing");
        co_return false;
    }
    UIUtility::Instantiate(nullptr, Template<SceneObject>(root))->name = root->Name();
    co_return true;
}

// The order matters: first the interface, then the managers, then all receivers, and only then the
// request to the server, whose answers would otherwise find nobody listening. The waits for the
// next frame spread the work, so that the game doesn't stand still for all of it at once. If the
// interface is missing, `isInitialized` stays false and OnUpdate does nothing.
Routine FieldScene::FieldInitialization()
{
    if (EffectRootObjectPrefab) EffectRootObjectPrefab.Make(nullptr);
    co_await NextFrame();
    co_await ResourcesManager::GetInstance().LoadAlwaysOpenAssetbundle();
    if (!co_await LoadUIRoot()) co_return;
    DebugManager::OnSceneStartCreateDebugInfo();
    co_await NextFrame();

    // InitializeManager runs within each of these calls, so a manager can't count on one that is
    // made further down.
    MakeManager<WeatherManager>();
    MakeManager<BattleManager>();
    MakeManager<FieldManager>();
    MakeManager<BlockManager>();
    MakeManager<RealTimeTalkManager>();
    MakeManager<BulletManager>();
    MakeManager<EventSceneManager>();
    MakeManager<AutopilotManager>();
    MakeManager<CutsceneManager>();
    MakeManager<CharacterLibraryManager>();
    MakeManager<ColosseumManager>();
    MakeManager<RaidManager>();
    MakeManager<BadgeManager>();
    MakeManager<UINotificationManager>();
    MakeManager<StackItemManager>();
    MakeManager<DailyBossManager>();
    MakeManager<TowerManager>();
    MakeManager<LocalPushManager>(PushSurroundings());
    MakeManager<DungeonResultManager>();
    MakeManager<BattleMemoriesManager>();
    MakeManager<EnigmaManager>();
    MakeManager<YondelBattleManager>();
    MakeManager<TutorialManager>();
    MakeManager<AutoSearchManager>();
    co_await NextFrame();

    SetupReceiverCommon();
    for (const auto& one : entries) one->OnSetupReceiver();
    ForEachModel([](auto& model) { model.OnSetupReceiver(); });
    object.Add<UIInstanceDungeonNotification>();
    co_await NextFrame();

    if (!GameMainObject::IsOfflineMode()) {
        AccountModel::Get().RequestFieldSceneReady();
    } else if (const auto& application = GameMainObject::GetInstance()) {
        using Mode = GameMainObject::OfflineInitMode;
        // The mode for event scenes needs no case, because OnStart chooses EventInitialization for
        // it.
        if (application->OfflineInit == Mode::Colosseum) OnOffLineInitializeColosseum();
        if (application->OfflineInit == Mode::Battle) OnOfflineInitializeBattle();
        if (application->OfflineInit == Mode::AreaBlock) StartOfflineInitializeArea();
    }
    isInitialized = true;
}

/// Sets the scene up for playing a single event scene.
Routine FieldScene::EventInitialization()
{
    // Makes just five managers and registers no receivers, so code that also runs in an event
    // scene must expect the other managers to be missing. OnDestroy finalizes the same five in
    // this mode.
    if (EffectRootObjectPrefab) EffectRootObjectPrefab.Make(nullptr);
    co_await ResourcesManager::GetInstance().LoadEventSceneAlwaysOpenAssetbundle();
    if (!co_await LoadUIRoot()) co_return;
    DebugManager::OnSceneStartCreateDebugInfo();
    MakeManager<WeatherManager>();
    MakeManager<FieldManager>();
    MakeManager<BlockManager>();
    MakeManager<EventSceneManager>();
    MakeManager<CutsceneManager>();
    isInitialized = true;
}

// UpdateAction comes first, so its listeners act before any manager has moved on in this frame.
// LocalPushManager is called separately because its OnUpdate needs the time since the last frame.
void FieldScene::OnUpdate()
{
    if (!isInitialized) return;
    UpdateAction();
    Update<RealTimeTalkManager, BlockManager, BulletManager, EventSceneManager, ColosseumManager>();
    if (const auto& notices = LocalPushManager::GetInstance()) notices->OnUpdate(object.GetScene().time.delta);
    Update<DungeonResultManager, RaidManager, YondelBattleManager>();
}

// These three follow after OnUpdate, when bullets, blocks and event scenes have already been
// updated in this frame. `isInitialized` isn't checked, so they are updated as soon as they exist,
// even while the loading goes on.
void FieldScene::OnLateUpdate() { Update<BattleManager, FieldManager, WeatherManager>(); }

// Happens on pausing and on resuming alike: a slowed or halted time doesn't outlast the
// interruption.
void FieldScene::OnPause(bool) { object.GetScene().time.scale = 1; }
/// The game may not have received the release of a touch while another program had the focus.
void FieldScene::OnFocus(bool)
{
    Scene& scene = object.GetScene();
    // If a finger is still down, nothing is forgotten, and its touch goes on.
    if (scene.Service<RawInput>().Touches().empty()) scene.Service<TouchInput>().ForgetAll();
}

// The state changes before the managers end, so what they call can tell that the scene is closing.
// All managers are finalized before the first is destroyed, because one may still use another
// while it ends. The instance and the entries stay until then for the same reason.
void FieldScene::OnDestroy()
{
    const auto& application = GameMainObject::GetInstance();
    const bool isEvent = application && application->OfflineInit == GameMainObject::OfflineInitMode::EventScene;
    FinalizeAvatarScene();
    SetInternalState(State::SceneDestroying);
    if (isEvent)
        Finalize<CutsceneManager, WeatherManager, FieldManager, BlockManager, EventSceneManager>();
    else
        FinalizeField();
    managers.clear();
    RemoveInstance(*this);
    entries.clear();
    Platform::Current().device->KeepAwake(false);
    object.GetScene().time.scale = 1;
}

// YondelBattleModel is left out because it has to hear the servers during the very battle for
// which the others stop. A model without OnRemoveReceiver is skipped in both directions: it never
// stopped listening, so setting it up again would register it twice. The call doesn't compare
// `follow` with the current state, which FollowsField gives to callers.
void FieldScene::FollowField(bool follow)
{
    followsField = follow;
    ForEachModel([follow](auto& model) {
        if constexpr (!std::same_as<decltype(model), YondelBattleModel&> && requires { model.OnRemoveReceiver(); }) {
            if (follow)
                model.OnSetupReceiver();
            else
                model.OnRemoveReceiver();
        }
    });
}

void FieldScene::TellModelsOfPlayer(const field_self_playerinformation_struct& self)
{
    ForEachModel([&self](auto& model) {
        if constexpr (requires { model.TakeOwnPlayer(self); }) model.TakeOwnPlayer(self);
    });
}

void FieldScene::SetupReceiverCommon()
{
    DispatcherClient& server = Receiver();
    server.On<tutorial_start, &FieldScene::OnRecvTutorialStart>(*this);
    server.On<play_se>(*this, [](const auto& sound) { SoundManager::OneShotSE(static_cast<int>(sound.soundid)); });
    server.On<play_bgm>(*this, [](const auto& music) {
        // Music 0 gives the choice of music back to the weather. With 12, for example, the
        // weather's music is disabled first and then 12 is played, so the two don't compete.
        if (const auto& weather = WeatherManager::GetInstance()) weather->IsBGMEnable = music.musicid == 0;
        if (music.musicid != 0) SoundManager::PlayBGM(static_cast<int>(music.musicid));
    });
    MenuSettingsModel::Get().OnSetupReceiverCommon();
    UserFlagModel::GetInstance().OnSetupReceiverCommon();

    // Runs as a routine of the place, so a fade-in that is still waiting is dropped when the
    // player is moved on.
    const auto fadeIn = [this](const auto&) { StartInPlace(FadeInAfterEntry()); };
    const auto fadeOut = [this](EntrySteps::SceneType type) {
        if (EntrySteps::IsWaitingForReader()) return; // the loading screen would cover what the player has to answer
        // A loading screen that is still appearing gives way to the new one, which may be of
        // another type.
        ScreenFadeOutCoroutine.Stop();
        ScreenFadeOutCoroutine = StartInPlace(EntrySteps::ShowLoading(type, true));
    };
    server.On<A2C_screen_fade_in>(*this, [this, fadeIn](const auto& message) {
        // During the entry into a battle this message is ignored, and A2C_battle_screen_fade_in
        // completes the entry instead. In any other case it counts. The lambdas are captured by
        // copy because the handlers outlive this method.
        if (!IsEntering() || !IsBattleScene(Destination())) fadeIn(message); // battles have a message of their own
    });
    server.On<A2C_screen_fade_out>(*this, [fadeOut](const auto&) { fadeOut(EntrySteps::SceneType::Field); });
    server.On<A2C_battle_screen_fade_in>(*this, fadeIn);
    server.On<A2C_battle_screen_fade_out>(*this, [fadeOut](const auto&) { fadeOut(EntrySteps::SceneType::Battle); });
}

void FieldScene::OnRecvTutorialStart(const tutorial_start& message)
{
    // Started on the scene, so a change of place doesn't stop the wait: a tutorial that arrives
    // just before a warp is shown after it.
    StartRoutine(TeachInSight(message.tutorialindex));
}

// Either of the two may be missing, as BattleManager is in an event scene. The pause is set and
// not counted, so a single call with false lets the input through again, however many calls have
// paused it.
void FieldScene::PausePlayerInput(bool pause)
{
    if (const auto& battle = BattleManager::GetInstance()) battle->PauseSelf(pause);
    if (InputControl* input = InputControl::GetInstance()) input->Pause = pause;
}

// Works without a scene, too. The routines of the place are stopped first, so that no entry
// continues while the game returns to the title.
void FieldScene::OnLoadError(const std::string& message)
{
    if (GetInstance()) GetInstance()->StopInitializeCoroutine();
    if (const auto& network = NetworkManager::GetInstance()) network->OnLoadError(message);
    GameMainObject::GoToTitle();
}

// Must come before StartEntry, because it stops all routines of the place and would end the new
// entry as well. The waiting display is closed by force, since a routine that has just been
// stopped can't close it any more.
void FieldScene::GiveWayToMove()
{
    StopInitializeCoroutine();
    for (const auto& one : entries) one->GiveWay();
    if (const auto& scenes = EventSceneManager::GetInstance()) scenes->CutShort();
    // Also ends a battle that has only just begun: its result would otherwise move the player away from the new area.
    if (const auto& battle = BattleManager::GetInstance()) battle->OnInitializeAreaImmediatelyFollowing();
    if (const auto& yondels = YondelBattleManager::GetInstance()) yondels->OnAreaInitialize();
    CommunicationWaiting::ForceClose();
}

void FieldScene::GiveWayToBattle()
{
    // Asked before GiveWayToMove, which stops the routines of the place: afterwards the warp might
    // no longer count as in progress, and the walk would survive it.
    if (IsWarpInProgress()) AutoMoveModel::Get().CancelHabitatAutoMove();
    GiveWayToMove();
}

// `destination` counts only while `entry` is running. After that, Destination gives InternalState
// again, so the routine must have set the new state by its end.
Running FieldScene::StartEntry(InternalStateType to, Routine routine)
{
    destination = to;
    return entry = StartInPlace(OrToTitle(std::move(routine)));
}

// The event scene may still need the place, so its end comes first. OnLeavePlace is fired before
// the entries clean up, so its listeners can still use what belongs to the place. The sound
// setting is put back so that it doesn't carry over into the next one.
Routine FieldScene::LeavePlace()
{
    co_await EntrySteps::EndOfEventScene();
    OnLeavePlace();
    for (const auto& one : entries) one->Leave();
    if (const auto& sound = SoundManager::GetInstance()) sound->IsDisabledSeCulling = false;
    MyPlayerPrefs::Save(); // otherwise a crash after hours of play would lose all settings
}

// Picks the entry whose `loading` state is the current one. If none matches, for example because
// the area is already complete, only the loading screen is closed. This isn't a coroutine itself,
// so the choice is made at the call and not when the returned routine starts.
Routine FieldScene::ScreenFadeIn(bool isFromEvent)
{
    const auto found = std::ranges::find(entries, InternalState(), [](const auto& one) { return one->loading; });
    return found != entries.end() ? (*found)->Arrive(isFromEvent) : EntrySteps::HideLoading();
}

void FieldScene::OnScreenFadeIn()
{
    // An arrival that is still running is replaced, so two of them never complete the same entry
    // side by side.
    ScreenFadeInCoroutine.Stop();
    ScreenFadeInCoroutine = StartInPlace(Arrive(*this));
}

void FieldScene::FinishEntry()
{
    // There is something left to do only in an area whose state isn't AreaScene yet. Even then, a
    // running entry, a running fade-in or a visible loading screen means that the usual way will
    // complete it, and a second arrival would get in its way.
    const bool isFinished = !IsAreaScene() || InternalState() == InternalStateType::AreaScene;
    if (isFinished || IsEntering() || IsFadingIn() || Surroundings::IsLoadingScreenShown()) return;
    ScreenFadeInCoroutine = StartInPlace(ScreenFadeIn(true));
}

} // namespace yondel
