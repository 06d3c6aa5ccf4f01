// The way into an area: the server describes it, the client loads it and says so, the server lifts the loading screen.
#include "boot/game_main_object.h"
#include "characters/auto_training_model.h"
#include "core/object_helpers.h"
#include "core/scope_exit.h"
#include "core/settings/game_config.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/map/auto_search/auto_search_manager.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/field_manager.h"
#include "field/scene/after_area_notices.h"
#include "field/scene/entry_steps.h"
#include "items/auto_sell/auto_sell_model.h"
#include "items/inventory/item_inventory_model.h"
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
#include "net/game_date_time_manager.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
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
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {

using namespace EntrySteps;

namespace {

void TellModelsOfEntry(bool isAreaChange)
{
    const std::uint32_t area = UserInfoModel::Get().MasterAreaCode;
    AutoMoveModel::Get().OnInitializeAreaImmediatelyFollowing(isAreaChange);
    EliteDungeonModel::Get().OnInitializeAreaImmediatelyFollowing(area);
    InstanceDungeonModel::Get().OnInitializeAreaImmediatelyFollowing(area);
    EnigmaModel::Get().OnInitializeAreaImmediatelyFollowing();
    WarpPointModel::Get().RequestModifyActiveWarpPoints();
}

void RefreshAreaModels()
{
    PresentModel::Get().RequestUpdateReceivablePresentCount();
    StoryModel::Get().ClearAchievedCrossStories();
    MailModel::Get().RequestUpdateList(MailModel::RequestType::All, 0, 99);
    ChannelModel::Get().InitializeData();
    WarpPointModel::Get().RequestFavoriteWarpPostInfo();
    QuestModel::Get().SendQuestListRequest();
}

Routine OpenFieldMenu()
{
    const auto isOpen = std::make_shared<bool>(false);
    WindowManager::ShowFieldMenu([isOpen](WindowBase&) {
        UIFieldMenu::ClearQuestObjective();
        UIQuestProgressNotificationWindow::Activate();
        *isOpen = true;
    });
    co_await Until([isOpen] { return *isOpen || !WindowManager::IsActiveWindow(WindowIndex::FieldMenu); });
}

/// What the player has won in a yondel battle has not come through the area's server.
Routine ReloadInventory()
{
    constexpr std::uint32_t stackItems = 2;
    constexpr float patience = 30;
    ItemInventoryModel::Get().RequestItemInventory(stackItems);
    co_await WaitAtMost(patience, [] { return !ItemInventoryModel::Get().IsProcessingResponseInventory; });
}

Routine PreDownload(std::uint32_t areaCode)
{
    const auto wanted = PreDownloadTableHelper::Get(areaCode);
    const auto missing = AssetBundleManager::GetDownloadAssets(std::vector<std::string>(wanted.begin(), wanted.end()));
    if (missing.empty()) co_return;
    const DownloadProgressData download = AssetBundleManager::DownloadAllAssets(missing);
    co_await Until([&download] { return download.IsFinish(); });
}

void AnnounceNewArea()
{
    if (const auto& dungeons = DungeonResultManager::GetInstance())
        dungeons->SetAreaCode(UserInfoModel::Get().MasterAreaCode);
    if (const auto block = FieldScene::GetCurrentBlockData())
        UIFieldMenu::StartFieldSightNotification(
            Format(StringTableHelper::Get("DIC_FIELD_NOTIFY_AREA_NAME"), block->blockName));
    InstanceDungeonModel::Get().Reset();
    UIFieldMenu::ResetFieldStasisMessage();
}

/// Who has seen this area hears another music on the title.
void UnlockTitleMusic(std::uint32_t areaCode)
{
    constexpr std::uint32_t unlockingArea = 900101;
    GameConfig& config = Config::GetGameConfig();
    if (config.TitleBGMVariation == 0 && areaCode == unlockingArea) config.TitleBGMVariation = 1;
}

} // namespace

void FieldScene::SetupReceiverOfAreas()
{
    DispatcherClient& server = Receiver();
    server.On<A2C_area_initialize, &FieldScene::OnRecvAreaInitialize<A2C_area_initialize>>(*this);
    server.On<A2C_war_area_initialize, &FieldScene::OnRecvAreaInitialize<A2C_war_area_initialize>>(*this);
    server.On<A2C_enigma_area_initialize, &FieldScene::OnRecvAreaInitialize<A2C_enigma_area_initialize>>(*this);
}

/// A war and an enigma go on from one of their areas into the next; any other area ends them.
template <class M> void FieldScene::OnRecvAreaInitialize(const M& message)
{
    constexpr bool isWar = std::same_as<M, A2C_war_area_initialize>,
                   isEnigma = std::same_as<M, A2C_enigma_area_initialize>;
    const bool haveModelsMissedIt = !followsField;
    GiveWayToMove();
    if (!isWar) WarModel::Get().OnAreaInitialize();
    if (!isEnigma) EnigmaModel::Get().OnAreaInitialize();
    if (haveModelsMissedIt) TellModelsOfPlayer(message.self);

    area_data_struct areas = message.areas;
    if constexpr (isWar) WarModel::Get().OnInitializeWarArea(message.war_initialize, areas);
    if constexpr (isEnigma) EnigmaModel::Get().OnInitializeEnigmaArea(message.enigma_initialize, areas);
    if constexpr (isWar || isEnigma)
        GuildModel::Get().UpdateGuild(message.self);
    else
        UserFlagModel::GetInstance().Request(UserFlagKey::CategoryMapSwitch);
    StartEntry(InternalStateType::AreaInitalize,
        InitializeArea(std::move(areas), message.self, message.another, message.gamecalender));
}

bool FieldScene::BeginAreaEntry(std::uint32_t areaCode, const area_position_struct& place)
{
    UserInfoModel& player = UserInfoModel::Get();
    FieldManager& field = *FieldManager::GetInstance();
    HasCompletedPerformanceOfAfterAreaInitialization = false;
    FieldPartyModel::Get().OnSetupReceiver();
    player.CheckZumbrelBuffIsValid();
    AutoSearchManager::GetInstance()->RequestSearchResult();
    BlockManager::GetInstance()->IsSelfFishBalloonOn = false;
    WindowManager::Close(WindowIndex::Drama);
    field.OnInitializeAreaImmediatelyFollowing();
    if (std::exchange(HasLimitTime, false) && IsOverLimitTime()) {
        field.AbortAutopilot();
        FieldManager::ForceSelfMoveStop(false);
    }

    const bool isAreaChange = !player.IsSameAreaBlock(areaCode, place.areaid, place.blockid);
    player.MasterAreaCode = areaCode;
    player.MasterAreaId = place.areaid;
    player.MasterAreaBlock = place.blockid;
    if (isAreaChange || !areaBlockVisitHistory) {
        areaBlockVisitHistory.emplace();
        WeatherManager::GetInstance()->Refresh();
    }
    areaBlockVisitHistory->Visit(place.blockid);
    TellModelsOfEntry(isAreaChange);
    return isAreaChange;
}

Routine FieldScene::InitializeArea(area_data_struct areadata, field_self_playerinformation_struct self,
    std::vector<field_another_playerinformation_struct> another, gametime_struct gamecalender)
{
    const auto& field = FieldManager::GetInstance();
    const area_position_struct& place = PlaceOf(self);
    const bool isOtherArea = UserInfoModel::Get().MasterAreaCode != areadata.code;
    const auto& waits = WaitUIProcessController::GetInstance();
    const bool mayDramaWait = waits && waits->WaitingCloseWindow();
    const bool isAreaChange = BeginAreaEntry(areadata.code, place);
    std::optional<HiddenWorld> hidden(std::in_place);
    co_await ShowLoading(SceneType::Field, false, 0.1f);
    const auto cameraMode = IsBattleScene() ? CameraInitializeMode::Restore : CameraInitializeMode::Normal;
    if (IsAvatarScene()) FinalizeAvatarScene();
    co_await LeavePlace();
    Progress(0.25f);
    if (IsAreaScene() || IsYondelBattleScene()) AutopilotManager::GetInstance()->DeactivateAutopilot();
    if (IsYondelBattleScene()) co_await ReloadInventory();
    Progress(0.3f);

    if (const auto& clock = GameDateTimeManager::GetInstance())
        clock->SyncServerDateTime(gamecalender, GameTime::Now().time);
    SetInternalState(InternalStateType::AreaInitalize);
    SetCameraPosition(PointOf(place.position));
    UserInfoModel::Get().UpdateUserInfo(self);
    field->OnInitializeArea();
    co_await OpenFieldMenu();
    Progress(0.35f);
    if (isOtherArea) GameMainObject::ClearGameCaches();
    RefreshAreaModels();
    co_await Seconds(0.2f);
    if (mayDramaWait) WindowManager::Close(WindowIndex::Drama); // for the old place's windows

    Progress(0.4f);
    ResourcesManager::ReleaseAllResources(isAreaChange);
    BlockManager::GetInstance()->SetBlockInformation(areadata.blocks);
    const auto known = BlockManager::GetInstance()->GetAreaBlockData(place.blockid);
    if (!known->svData) co_return OnLoadError(Format("area {0} has no block {1}", areadata.code, place.blockid));
    const block_data_struct block = known->svData->block;
    co_await LoadBlock(block);
    RequestRaid(block);
    co_await PreDownload(areadata.code);
    Progress(0.6f);
    if (!co_await field->CreateAreaBlockSelf(self)) co_return;
    co_await CreateMembers(block, std::move(another), PointOf(place.position), {0.7f, 0.8f, 0.9f});
    StartSurroundings(block, self);
    ResourcesManager::ReleaseAllResources(false);
    InitalizeAreaBlockCamera(cameraMode);
    DisplayAreaBlockMembers();
    Progress(0.99f);
    co_await NextFrame();

    hidden.reset(); // a story that is due now is played in this place
    co_await AfterAreaNotices::PlayLoginProduct();
    SetInternalState(InternalStateType::AreaInitalize); // a scene has faded in by itself; the notices are still due
    Sender().Send(C2A_end_area_initialize{});
    if (auto& trainings = AutoTrainingModel::Get(); !trainings.IsInited) trainings.SendRequestGetAllTraningInfo();
    UnlockTitleMusic(areadata.code);
    if (isAreaChange) AnnounceNewArea();
    AutoSellModel::Get().ExecuteReservedAutoSellItem();
}

Routine FieldScene::ScreenFadeInFromAreaInitialize(bool isFromEvent)
{
    const auto& field = FieldManager::GetInstance();
    const ScopeExit endsLoginProcess([this] { IsOnLoginProcess = false; });
    IsOnLoginProcess = true;
    field->OnInitializeAreaLoadEnd();
    co_await HideLoading();
    if (!isFromEvent && IsPlayingEventScene()) { // the day's notices would lie over it
        co_await Until([this] { return !IsPlayingEventScene(); });
        if (internalState != InternalStateType::AreaInitalize) co_return; // the scene has ended the entry
        isFromEvent = true;
    }
    UserInfoModel::Get().CheckZumbrelBuffIsValid();
    const bool hasNotices = DailyAnnounceModel::Get().isCheckedFlagGacha =
        !isFromEvent && !GameMainObject::IsOfflineMode();
    const bool toldOfWar = hasNotices && co_await AfterAreaNotices::Play();

    HasCompletedPerformanceOfAfterAreaInitialization = true;
    if (field->IsEndMemoriesBattle) UIQuestWindow::OpenAtMemories();
    if (failOrder) StartRoutine(OnFailOrderDialogCoroutine());
    InstanceDungeonModel::Get().OpenGetItemListIfAreaMoveAndNotEmpty();
    field->ShowInformationWindow();
    field->IsEndMemoriesBattle = false;
    field->OnFinishInitializeArea();
    SetInternalState(InternalStateType::AreaScene);
    if (!GameMainObject::IsOfflineMode()) AfterAreaNotices::OfferWhatIsNew(toldOfWar);
}

void FieldScene::FinalizeArea()
{
    if (const auto& notices = UINotificationManager::GetInstance()) notices->Clear();
    if (const auto& field = FieldManager::GetInstance()) {
        field->OnFinalizeArea();
        field->RequestDestoryCharacters();
    }
    WindowManager::Close(WindowIndex::EquipmentBoard);
    WindowManager::Delete({WindowIndex::SnsPhotoModeWindow, WindowIndex::YondelAlertRazuz, WindowIndex::ColosseumMenu,
        WindowIndex::ConsumableItemInventory});
    CameraUtil::EndPostEffectSceneType();
    if (Config::GetGameConfig().CanUICache()) {
        WindowManager::Close(WindowTag::FrequentlyUsedFieldUI);
        WindowManager::Delete(WindowTag::Field, WindowTag::FrequentlyUsedFieldUI);
        if (auto* facilities = WindowManager::GetWindow<UIYondelFacilityEdit>()) facilities->RemakeNpcAll(false);
    } else {
        WindowManager::Delete(WindowTag::Field);
    }
    CommonDialogManager::ForceClose();
}

} // namespace yondel
