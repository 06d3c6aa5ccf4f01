/*
 * Takes the player into an area, from the server's message to the moment when play begins.
 * OnRecvAreaInitialize prepares the models and starts InitializeArea, which takes down the old
 * place, loads the new block with its members and reports to the server. Arrive then removes the
 * loading screen, shows the notices and switches the scene to its normal state. Much can happen in
 * between, such as a timeout, a refused quest or failed downloads, so these are kept in fields
 * until the player can be told.
 */
#include "boot/download/asset_download_model.h"
#include "boot/game_main_object.h"
#include "boot/yondel_scene_manager.h"
#include "characters/auto_training_model.h"
#include "core/guarded.h"
#include "core/object_helpers.h"
#include "core/scope_exit.h"
#include "core/settings/game_config.h"
#include "field/camera/camera_util.h"
#include "field/map/auto_search/auto_search_manager.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/field_manager.h"
#include "field/scene/after_area_notices.h"
#include "field/scene/place_entry.h"
#include "items/auto_sell/auto_sell_model.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/announcements/daily_announce_model.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/maps/warp/warp_point_model.h"
#include "menus/notices/notification_manager.h"
#include "menus/presents/present_model.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/dungeon_result_manager.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"
#include "net/answers.h"
#include "net/game_date_time_manager.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "protocol/war.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "social/chat/channels/channel_model.h"
#include "social/guild/guild_model.h"
#include "social/mail/mail_model.h"
#include "social/party/field_party_model.h"
#include "story/chapters/story_model.h"
#include "story/quests/list/ui_quest_window.h"
#include "story/quests/quest_model.h"
#include "story/quests/ui_quest_progress_notification_window.h"
#include "story/ui_drama.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {

using namespace EntrySteps;

namespace {

/// Enters an area: the server describes it, the client loads it and reports that, and the server then tells the client
/// to close the loading screen.
class AreaEntry final : public PlaceEntry {
public:
    explicit AreaEntry(FieldScene& scene) : PlaceEntry(scene, State::AreaInitalize) {}

private:
    void Listen() override
    {
        // The three kinds of area share one template, so a change to it affects wars and enigmas
        // as well.
        Hear<&AreaEntry::OnRecvAreaInitialize<A2C_area_initialize>,
            &AreaEntry::OnRecvAreaInitialize<A2C_war_area_initialize>,
            &AreaEntry::OnRecvAreaInitialize<A2C_enigma_area_initialize>, &AreaEntry::ResponceFailOrder>();
        Hear<A2C_notify_area_limit_time>(
            [this](const auto& message) { scene.OnNotifyAreaLimitTime(message.limit_time); });
        Hear<A2C_notify_leave_area_limited_time>([this](const auto&) {
            // Without a listener the call below reaches nobody. The mark makes TellOfTimeout
            // repeat it when the menu opens or the entry ends.
            isTimeoutUntold = scene.OnReceiveTimeoutMessage.Empty();
            scene.OnReceiveTimeoutMessage();
        });
        Hear(WindowManager::GetInstance()->OnFieldMenuOpen, [this] {
            // A menu that opens during the loading is too early; Arrive tells of the timeout
            // itself once the state has changed.
            if (scene.InternalState() == State::AreaScene) TellOfTimeout();
        });
        Hear(AssetBundleManager::OnDownloadError, [this](const std::vector<std::string>& bundles) {
            const bool isScenery =
                std::ranges::any_of(bundles, [](const auto& name) { return name.starts_with("world/"); });
            // Many bundles can fail in a row, but a new check starts only when the last one is
            // over.
            if (isScenery && tellingOfNewContent.Done()) tellingOfNewContent = scene.StartRoutine(TellOfNewContent());
        });
    }

    void TellOfTimeout()
    {
        // The mark is cleared before the call, so the two callers together tell of a timeout once.
        if (std::exchange(isTimeoutUntold, false)) scene.OnReceiveTimeoutMessage();
    }

    /// Scenery that has changed on the content server since the login can only be loaded after a return to the title.
    /// Without it the player would stand in the dark.
    Routine TellOfNewContent()
    {
        // If the manifest isn't new, the download failed for another reason, and a return to the
        // title wouldn't help.
        if (!co_await AssetBundleManager::CheckNewAssetBundleManifest()) co_return;
        // The dialog leads away from the field, so it waits until neither an entry nor a drama is
        // running.
        co_await Until([this] { return scene.IsAreaScene() && !scene.IsEntering() && !UIDrama::IsDramaMode(); });
        Tell("DIC_ERROR_ASSETBUNDLE_VERSION_MISMATCH", {.then = &AssetDownloadModel::OnDownloadFailed});
        co_await DialogClosed(); // more scenery that can't be loaded opens no second dialog
    }

    /// A war or an enigma continues from one of its areas to the next; any other area ends it.
    template <class M> void OnRecvAreaInitialize(const M& message)
    {
        constexpr bool isWar = std::same_as<M, A2C_war_area_initialize>,
                       isEnigma = std::same_as<M, A2C_enigma_area_initialize>;
        // If the scene doesn't follow the field, the models haven't received this message, and
        // they get the player's data from here.
        const bool haveModelsMissedIt = !scene.FollowsField();
        scene.GiveWayToMove();
        FieldManager::GetInstance()->SelfBoosts = message.self.boosts;
        // A war area still ends an enigma, and the other way round. Both happen before the new
        // mode is set up below.
        if (!isWar) WarModel::Get().OnAreaInitialize();
        if (!isEnigma) EnigmaModel::Get().OnAreaInitialize();
        if (haveModelsMissedIt) scene.TellModelsOfPlayer(message.self);

        // The message is const, but the routine takes the areas over by a move, so a copy is
        // needed.
        area_data_struct areas = message.areas;
        // `if constexpr` is required here: the member exists only in the message for a war, and a
        // plain `if` wouldn't compile for the others.
        if constexpr (isWar) WarModel::Get().OnInitializeWarArea(message.war_initialize, areas);
        if constexpr (isEnigma) EnigmaModel::Get().OnInitializeEnigmaArea(message.enigma_initialize, areas);
        if constexpr (isWar || isEnigma)
            GuildModel::Get().UpdateGuild(message.self);
        else
            UserFlagModel::GetInstance().Request(UserFlagKey::CategoryMapSwitch);
        scene.StartEntry(
            loading, InitializeArea(std::move(areas), message.self, message.another, message.gamecalender));
    }

    // Takes its parameters by value because it runs on over many frames, long after the message is
    // gone; references to it would dangle.
    Routine InitializeArea(area_data_struct areadata, field_self_playerinformation_struct self,
        std::vector<field_another_playerinformation_struct> another, gametime_struct gamecalender)
    {
        const auto& field = FieldManager::GetInstance();
        const area_position_struct& place = PlaceOf(self);
        // Must be read before BeginAreaEntry, which overwrites the stored code; afterwards the two
        // would be equal. Another block of the same area gives false here, while isAreaChange is
        // true.
        const bool isOtherArea = UserInfoModel::Get().MasterAreaCode != areadata.code;
        const auto& waits = WaitUIProcessController::GetInstance();
        // Noted while the windows of the old place are still there, and used once the menu is
        // open.
        const bool mayDramaWait = waits && waits->WaitingCloseWindow();
        const bool isAreaChange = BeginAreaEntry(areadata.code, place);
        co_await ShowLoading(SceneType::Field, false, 0.1f);
        std::optional<HiddenWorld> hidden(std::in_place); // not earlier: the player still sees the old place
        // Chosen while the scene still counts as a battle, though the camera isn't set up until
        // the block is loaded.
        const auto cameraMode = scene.IsBattleScene() ? CameraInitializeMode::Restore : CameraInitializeMode::Normal;
        if (scene.IsAvatarScene()) scene.FinalizeAvatarScene();
        co_await scene.LeavePlace();
        Progress(0.25f);
        // Until the state is set to loading below, it still names the place that the player comes
        // from. The checks for it have to stay above that line.
        if (scene.IsAreaScene() || scene.IsYondelBattleScene()) AutopilotManager::GetInstance()->DeactivateAutopilot();
        if (scene.IsYondelBattleScene()) co_await ReloadInventory();
        co_await AwaitYondel(self.yondelinfo.main_body_serial);
        Progress(0.3f);

        if (const auto& clock = GameDateTimeManager::GetInstance())
            clock->SyncServerDateTime(gamecalender, GameTime::Now().time);
        scene.SetInternalState(loading);
        SetCameraPosition(PointOf(place.position));
        UserInfoModel::Get().UpdateUserInfo(self);
        field->OnInitializeArea();
        co_await OpenFieldMenu();
        Progress(0.35f);
        // A move to another block within the area keeps the caches.
        if (isOtherArea) GameMainObject::ClearGameCaches();
        RefreshAreaModels();
        co_await Seconds(0.2f);
        // a drama may still wait for windows of the old place
        if (mayDramaWait) WindowManager::Close(WindowIndex::Drama);

        Progress(0.4f);
        // Comes before the new block is loaded, so that the resources of both places needn't be
        // held together.
        ResourcesManager::ReleaseAllResources(isAreaChange);
        BlockManager::GetInstance()->SetBlockInformation(areadata.blocks);
        const auto known = BlockManager::GetInstance()->GetAreaBlockData(place.blockid);
        // The server named a block that isn't in its own list. The entry ends here with an error,
        // and the end of loading is never reported.
        if (!known->svData)
            co_return FieldScene::OnLoadError(Format("area {0} has no block {1}", areadata.code, place.blockid));
        const block_data_struct block = known->svData->block;
        co_await LoadBlock(block);
        RequestRaid(block);
        co_await PreDownload(areadata.code);
        Progress(0.6f);
        // Without the player's own character the entry stops too, again before the report to the
        // server.
        if (!co_await field->CreateAreaBlockSelf(self)) co_return;
        co_await CreateMembers(block, std::move(another), PointOf(place.position), {0.7f, 0.8f, 0.9f});
        StartSurroundings(block);
        ResourcesManager::ReleaseAllResources(false);
        InitalizeAreaBlockCamera(cameraMode);
        DisplayAreaBlockMembers();
        Progress(0.99f);
        co_await NextFrame();

        hidden.reset(); // shows the 3D world again: a story may be played in it now
        co_await Guarded("story after the login", AfterAreaNotices::PlayLoginProduct());
        scene.SetInternalState(loading); // an event scene may have changed it, but the notices are still due
        // Sent after the story, because the server's answer closes the loading screen and the
        // notices of Arrive would follow.
        Sender().Send(C2A_end_area_initialize{});
        // Comes after the report and is guarded, so a failure in the news can't keep the server
        // waiting.
        Guard("news of an area", [&] { OnLoaded(areadata.code, isAreaChange); });
    }

    static void OnLoaded(std::uint32_t areaCode, bool isAreaChange)
    {
        if (auto& trainings = AutoTrainingModel::Get(); !trainings.IsInited) trainings.SendRequestGetAllTraningInfo();
        UnlockTitleMusic(areaCode);
        if (isAreaChange) AnnounceNewArea();
        AutoSellModel::Get().ExecuteReservedAutoSellItem();
    }

    /// Returns whether the area or block differs from the player's last one.
    bool BeginAreaEntry(std::uint32_t areaCode, const area_position_struct& place)
    {
        UserInfoModel& player = UserInfoModel::Get();
        FieldManager& field = *FieldManager::GetInstance();
        scene.HasCompletedPerformanceOfAfterAreaInitialization = false;
        FieldPartyModel::Get().OnSetupReceiver();
        player.CheckZumbrelBuffIsValid();
        AutoSearchManager::GetInstance()->RequestSearchResult();
        BlockManager::GetInstance()->IsSelfFishBalloonOn = false;
        WindowManager::Close(WindowIndex::Drama);
        field.OnInitializeAreaImmediatelyFollowing();
        // The limit of the last area is dropped in any case. Only if it has run out is the player
        // also stopped, so that no automatic walk goes on in the new place.
        if (std::exchange(scene.HasLimitTime, false) && scene.IsOverLimitTime()) {
            field.AbortAutopilot();
            FieldManager::ForceSelfMoveStop(false);
        }

        // Compares with the last place, so it must precede the three assignments below.
        const bool isAreaChange = !player.IsSameAreaBlock(areaCode, place.areaid, place.blockid);
        player.MasterAreaCode = areaCode;
        player.MasterAreaId = place.areaid;
        player.MasterAreaBlock = place.blockid;
        // A timeout belongs to the place where it happened. A return to the same block, as after a
        // battle, keeps it until the player has been told.
        if (isAreaChange) isTimeoutUntold = false;
        if (isAreaChange || !scene.areaBlockVisitHistory) {
            scene.areaBlockVisitHistory.emplace();
            WeatherManager::GetInstance()->Refresh();
        }
        // Entering the block that was visited last doesn't raise its count.
        scene.areaBlockVisitHistory->Visit(place.blockid);
        TellModelsOfEntry(isAreaChange);
        return isAreaChange;
    }

    // Reads the area's code from the player's data, so BeginAreaEntry must have stored the new one
    // before.
    static void TellModelsOfEntry(bool isAreaChange)
    {
        const std::uint32_t area = UserInfoModel::Get().MasterAreaCode;
        AutoMoveModel::Get().OnInitializeAreaImmediatelyFollowing(isAreaChange);
        EliteDungeonModel::Get().OnInitializeAreaImmediatelyFollowing(area);
        if (isAreaChange) InstanceDungeonModel::Get().Reset(); // the field menu would show the time of the last run
        InstanceDungeonModel::Get().OnInitializeAreaImmediatelyFollowing(area);
        EnigmaModel::Get().OnInitializeAreaImmediatelyFollowing();
        WarpPointModel::Get().RequestModifyActiveWarpPoints();
    }

    /// Prizes of a yondel battle are not announced by the area's server.
    static Routine ReloadInventory()
    {
        constexpr std::uint32_t stackItems = 2;
        ItemInventoryModel::Get().RequestItemInventory(stackItems);
        // If the answer takes too long, the entry goes on with the inventory as it is.
        co_await WaitAtMost(readTimeLimit, [] { return !ItemInventoryModel::Get().IsProcessingResponseInventory; });
    }

    /// After a login the area may arrive before the inventory. Without their yondel's body the player would arrive
    /// without the yondel, and without the rooms, buttons and warps that belong to it, until the next area. So this
    /// waits longer than for other data.
    static Routine AwaitYondel(std::uint32_t body)
    {
        // Ends early in three cases: the player has no yondel (body 0), the body has been found,
        // or the inventory has been processed without it. More waiting wouldn't help in the last
        // case.
        co_await WaitAtMost(answerTimeLimit, [body] {
            const ItemInventoryModel& inventory = ItemInventoryModel::Get();
            return body == 0 || inventory.FindYondelBody(body) || !inventory.IsProcessingResponseInventory;
        });
    }

    static Routine OpenFieldMenu()
    {
        // Shared with the callback, which may still run after this routine has been dropped; a
        // reference to a local variable would then be invalid.
        const auto isOpen = std::make_shared<bool>(false);
        WindowManager::ShowFieldMenu([isOpen](WindowBase&) {
            UIFieldMenu::ClearQuestObjective();
            UIQuestProgressNotificationWindow::Activate();
            WindowManager::Create(WindowIndex::BattlePowerNotification); // loading it later would interrupt the player
            *isOpen = true;
        });
        // The second condition ends the wait if the menu is no longer active, for then its
        // callback may not come.
        co_await Until([isOpen] { return *isOpen || !WindowManager::IsActiveWindow(WindowIndex::FieldMenu); });
    }

    static void RefreshAreaModels()
    {
        PresentModel::Get().RequestUpdateReceivablePresentCount();
        StoryModel::Get().ClearAchievedCrossStories();
        MailModel::Get().RequestUpdateList(MailModel::RequestType::All, 0, 99);
        ChannelModel::Get().InitializeData();
        WarpPointModel::Get().RequestFavoriteWarpPostInfo();
        QuestModel::Get().SendQuestListRequest();
    }

    static Routine PreDownload(std::uint32_t areaCode)
    {
        const auto wanted = PreDownloadTableHelper::Get(areaCode);
        // Keeps just the bundles that aren't on the device yet, so an area whose list is complete
        // costs no wait.
        const auto missing =
            AssetBundleManager::GetDownloadAssets(std::vector<std::string>(wanted.begin(), wanted.end()));
        if (missing.empty()) co_return;
        const DownloadProgressData download = AssetBundleManager::DownloadAllAssets(missing);
        // The entry stands still here until the whole download is finished; the loading screen
        // stays up meanwhile.
        co_await Until([&download] { return download.IsFinish(); });
    }

    /// Unlocks other music for the title once the player has been in a certain area.
    static void UnlockTitleMusic(std::uint32_t areaCode)
    {
        constexpr std::uint32_t unlockingArea = 900101;
        GameConfig& config = Config::GetGameConfig();
        // Changes the value only from 0, so a variation that is already set isn't overwritten by
        // later visits.
        if (config.TitleBGMVariation == 0 && areaCode == unlockingArea) config.TitleBGMVariation = 1;
    }

    static void AnnounceNewArea()
    {
        if (const auto& dungeons = DungeonResultManager::GetInstance())
            dungeons->SetAreaCode(UserInfoModel::Get().MasterAreaCode);
        // The name comes from the block, not from the area, which is why another block of the same
        // area is announced as well.
        if (const auto block = FieldScene::GetCurrentBlockData())
            UIFieldMenu::StartFieldSightNotification(
                Format(StringTableHelper::Get("DIC_FIELD_NOTIFY_AREA_NAME"), block->blockName));
        UIFieldMenu::ResetFieldStasisMessage();
    }

    Routine Arrive(bool isFromEvent) override
    {
        const auto& field = FieldManager::GetInstance();
        // Resets the flag on each way out: at the end, at the early return below, and if the
        // routine is destroyed while it waits.
        const ScopeExit endsLoginProcess([this] { scene.IsOnLoginProcess = false; });
        scene.IsOnLoginProcess = true;
        field->OnInitializeAreaLoadEnd();
        co_await HideLoading();
        if (!isFromEvent && scene.IsPlayingEventScene()) { // the notices would cover the scene
            co_await Until([this] { return !scene.IsPlayingEventScene(); });
            if (scene.InternalState() != loading) co_return; // the end of the scene has completed the entry
            // After an event scene the entry goes on as if it had come from one, so the notices
            // are left out.
            isFromEvent = true;
        }
        UserInfoModel::Get().CheckZumbrelBuffIsValid();
        // The one condition sets two things: whether notices are played, and the mark in the
        // announcement model. Offline or after an event both are false, and Play isn't started.
        const bool hasNotices = DailyAnnounceModel::Get().isCheckedFlagGacha =
            !isFromEvent && !GameMainObject::IsOfflineMode();
        const bool toldOfWar = hasNotices && co_await AfterAreaNotices::Play();

        // BeginAreaEntry has cleared this flag, so it is false from the start of an entry until
        // the notices are over.
        scene.HasCompletedPerformanceOfAfterAreaInitialization = true;
        if (field->IsEndMemoriesBattle) UIQuestWindow::OpenAtMemories();
        // A refusal that came during the loading was merely stored; this is where it is shown.
        if (failOrder) scene.StartRoutine(OnFailOrderDialogCoroutine());
        InstanceDungeonModel::Get().OpenGetItemListIfAreaMoveAndNotEmpty();
        field->ShowInformationWindow();
        // Cleared after ShowInformationWindow, which therefore still runs with the mark set.
        field->IsEndMemoriesBattle = false;
        field->OnFinishInitializeArea();
        // From here on, an opening menu may tell of a timeout. The call below covers one that came
        // up during the entry.
        scene.SetInternalState(State::AreaScene);
        TellOfTimeout();
        if (!GameMainObject::IsOfflineMode()) AfterAreaNotices::OfferWhatIsNew(toldOfWar);
    }

    void ResponceFailOrder(const A2C_request_quest_failorderwindow& message)
    {
        // A zero code, a zero parameter or an unknown quest makes the message count as no refusal.
        const auto quest =
            message.questcode != 0 && message.param != 0 ? QuestTableHelper::GetQuest(message.questcode) : nullptr;
        if (!quest) return;
        failOrder = FailOrder{quest, message.param};
        // During an entry into an area Arrive starts the dialog. At other times nothing else
        // would, so it is started here.
        if (scene.Destination() != loading) scene.StartRoutine(OnFailOrderDialogCoroutine());
    }

    // Waits in turn until no scene is loading, the fade is over and no drama runs, so that the
    // dialog can be seen.
    Routine OnFailOrderDialogCoroutine()
    {
        const auto& scenes = YondelSceneManager::GetInstance();
        co_await Until([&scenes] { return !scenes || !scenes->IsLoading(); });
        co_await Until([this] { return !scene.IsFadingIn(); });
        co_await Until([] { return !UIDrama::IsDramaMode(); });
        // Taken only after the waits. If two of these routines were waiting, the first takes the
        // refusal and the second finds none.
        const auto failed = std::exchange(failOrder, std::nullopt);
        if (!failed) co_return; // the player has been told already
        constexpr std::uint32_t mission = 2;
        const std::string kind =
            StringTableHelper::Get(failed->data->category == mission ? "DIC_MISSION" : "DIC_QUEST");
        CommonDialogManager::Open_Ok(
            Format(StringTableHelper::Get("DIC_QUEST_FAIL_ORDER_MESSAGE"), kind, failed->count));
    }

    void Leave() override
    {
        // Places of other kinds have no area members or field windows to remove here.
        if (!scene.IsAreaScene() && !scene.IsYondelBattleScene()) return;
        if (const auto& notices = UINotificationManager::GetInstance()) notices->Clear();
        if (const auto& field = FieldManager::GetInstance()) {
            field->OnFinalizeArea();
            field->RequestDestoryCharacters();
        }
        WindowManager::Close(WindowIndex::EquipmentBoard);
        WindowManager::Delete({WindowIndex::SnsPhotoModeWindow, WindowIndex::YondelAlertRazuz,
            WindowIndex::ColosseumMenu, WindowIndex::ConsumableItemInventory});
        CameraUtil::EndPostEffectSceneType();
        if (Config::GetGameConfig().CanUICache()) {
            // With the cache, frequently used windows are closed but kept for the next area, and
            // the remaining field windows are deleted. Without it all field windows go.
            WindowManager::Close(WindowTag::FrequentlyUsedFieldUI);
            WindowManager::Delete(WindowTag::Field, WindowTag::FrequentlyUsedFieldUI);
            // This window may outlive the area, so its characters have to be made anew.
            if (auto* facilities = WindowManager::GetWindow<UIYondelFacilityEdit>()) facilities->RemakeNpcAll(false);
        } else {
            WindowManager::Delete(WindowTag::Field);
        }
        CommonDialogManager::ForceClose();
    }

    /// A quest that the server has refused. Kept until the player has been told.
    struct FailOrder {
        Row<QuestData> data;
        std::uint32_t count;
    };
    // Holds one refusal: a second that arrives before the dialog replaces the first.
    std::optional<FailOrder> failOrder;
    // Kept so that the download listener can see whether the last check, including its dialog, is
    // done.
    Running tellingOfNewContent;
    /// Set if the player's time in the area ended while there was no menu, as in a battle. The server waits until
    /// the player has been told.
    bool isTimeoutUntold = false;
};

} // namespace

std::shared_ptr<PlaceEntry> MakeAreaEntry(FieldScene& scene) { return std::make_shared<AreaEntry>(scene); }

} // namespace yondel
