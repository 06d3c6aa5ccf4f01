/*
 * Carries out the server's messages about the field on its objects, windows and map. Listen
 * registers the handlers in groups, and those for objects look up their target by id. A message
 * can arrive before its object, so several handlers leave a place, a state or a repeat of
 * themselves behind for when the object is there. Quest windows are opened by model events, set up
 * in Initialize, and can wait for other windows and scenes to end. The type of an information
 * window is stored on arrival and used up later by ShowInformationWindow.
 */
#include "field/objects/manager/field_messages.h"

#include "battle/formations/regulation/ui_regulation_team_formation.h"
#include "battle/results/ui_information_from_battle_defeat.h"
#include "core/names.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/ground.h"
#include "field/objects/labels/ui_field_character_info.h"
#include "field/objects/manager/auto_move_watch.h"
#include "field/objects/manager/field_battles.h"
#include "field/objects/manager/field_object_loader.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/forge/product_windows.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/field_menu/ui_field_menu.h"
#include "modes/arena/arena_model.h"
#include "modes/dungeon_models.h"
#include "modes/enigma_model.h"
#include "modes/fishing/fishing_mode.h"
#include "modes/raids/raid_manager.h"
#include "modes/war_models.h"
#include "net/vectors.h"
#include "player/surroundings.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "social/talk/real_time_talk_manager.h"
#include "story/event_scene_manager.h"
#include "story/quests/quest_model.h"
#include "story/quests/rewards/ui_quest_reward_window.h"
#include "story/quests/ui_quest_order_window.h"
#include "story/ui_drama.h"
#include "ui/dialog/notices.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {
namespace {

// Becomes the filter of `dramaKeys`, the key block that is in force from OnRecvPlayDrama until
// OnRecvEndDrama or the removal of the receiver.
constexpr ShortcutKeyCode keysInDramas[] = {ShortcutKeyCode::ScreenShot};

/// The boss of a raid and its parts must stay until the battle against it begins.
bool CanRemoveObject(std::uint32_t objectId)
{
    // Without boss data, and during the battle phase, nothing is held back. Otherwise the ids of
    // the boss and its parts are refused, and Remove then drops the message rather than keeping it
    // for later.
    const auto& raid = RaidManager::GetInstance();
    if (!raid || !raid->RaidBossData() || RaidManager::CurrentPhase() == enum_raid_phase_status::battle) return true;
    const auto isIt = [=](const Ref<FieldObjectData>& data) { return data && data->ObjectID == objectId; };
    return !isIt(raid->RaidBossData()) && std::ranges::none_of(raid->RaidBossPartsDataList, isIt);
}

/// Also while a scene loads, or the next one.
bool IsScenePlaying()
{
    const auto& field = FieldScene::GetInstance();
    return EventSceneManager::IsEvent() || (field && field->IsPlayingEventScene());
}

// `open` is taken by value because the coroutine can outlive the call that starts it. The return
// to an area is only awaited if a scene is playing at the start; otherwise `open` goes to the
// controller straight away.
Routine OpenAfterScene(std::function<void()> open)
{
    if (IsScenePlaying()) // the battle or area in which a scene may end would close the window
        co_await Until([] {
            return !IsScenePlaying() &&
                   FieldScene::GetInstance()->Destination() == FieldScene::InternalStateType::AreaScene;
        });
    WaitUIProcessController::GetInstance()->SetAction(std::move(open));
}

/// Also waits for an earlier reward or offer, because several quests can end or be offered together, and for the end of
/// an event scene, which hides windows and may then wait until they are closed.
void WhenWindowsAreClosed(std::function<void()> open)
{
    const auto& waits = WaitUIProcessController::GetInstance();
    // Without the controller nothing could run the routine, so the window opens at once rather
    // than not at all.
    if (waits)
        waits->StartRoutine(OpenAfterScene(std::move(open)));
    else
        open();
}

/// The server may have shown the loading screen again while the player read the notices after an entry.
Routine PlayInSight(int drama)
{
    co_await Until([] { return !Surroundings::IsLoadingScreenShown(); });
    UIDrama::Play(drama, 0);
}

// The menu's result gets the sum and the notification gets both parts: a base of 3 and a bonus of
// 2 are registered as 5 but passed on as 3 and 2. An unknown material code is ignored.
void OnGetFieldMaterial(const A2C_get_field_material& message)
{
    const auto item = ItemTableHelper::GetStackItem(message.materialcode);
    if (!item) return;
    const auto& count = message.materialcount;
    UIFieldMenu::RegisterDungeonResult(*item, count.basevalue + count.bonusvalue);
    UIFieldMenu::PushMaterialNotification(*item, count.basevalue, count.bonusvalue);
}

void OnRecvGetYondelTalkAnima(const A2C_push_get_yondel_talk_anima& message)
{
    WindowManager::PerformedToCreateAndWindow<UISimpleGetItemWindow>(
        [message](UISimpleGetItemWindow& window) {
            UISimpleGetItemWindow::Items items;
            // An unknown character leaves the list empty, but the sound and the window still play.
            if (CharacterTableHelper::GetBaseCharacterData(message.characterbasecode))
                items.emplace_back(ItemInventoryModel::GetAnimaCode(message.characterbasecode), message.getcount);
            SoundManager::OneShotSE(Sound::SEID::GetYondelTalkAnima);
            const auto& favourites = ItemInventoryModel::Get().HeroTapFavoriteBasecodes;
            const auto code = static_cast<std::uint32_t>(message.characterbasecode);
            const bool isFavourite = favourites && std::ranges::count(*favourites, code) > 0;
            window.Play(items, TextOf("DIC_CMN_REWARD"), message.dailygetcount, isFavourite);
        },
        WindowIndex::SimpleGetItemWindow);
}

// The walk and the autopilot end before the window opens, so that the character doesn't travel on
// while the player forms a team as host.
void OnRecvBattleTeamRegulation(const A2C_request_battle_team_regulation& message)
{
    FieldManager::ForceSelfMoveStop(false);
    if (const auto& autopilot = AutopilotManager::GetInstance()) autopilot->DeactivateAutopilot();
    UIRegulationTeamFormation::ShowAsHost(message.regulationcode, message.battlecode);
}

// Code 0 ends the special weather and reloads the ordinary one. Any other code is looked up in the
// master table, and one without an entry changes nothing.
void OnRecvChangeSpecialWeather(const A2C_change_special_weather& message)
{
    const auto& weather = WeatherManager::GetInstance();
    if (!weather) return;
    if (message.special_weather_code == 0) {
        weather->Refresh();
        weather->ReloadWeatherData();
    } else if (const auto special = Find(Master().PartialData->SpecialWeatherTable, message.special_weather_code)) {
        weather->ReloadWeatherData(special);
    }
}

/// Wraps a handler so that it is only called if there is a block manager, which it gets as an argument.
auto WithBlocks(auto handler)
{
    // The block manager is looked up when a message arrives, not when the handler is registered,
    // so it may be created or replaced in between. A message that comes while there is none is
    // dropped.
    return [handler](const auto& message) {
        if (const auto& blocks = BlockManager::GetInstance()) handler(*blocks, message);
    };
}

} // namespace

// The key block is created once and kept, so that RemoveAll gets the same object that
// OnRecvPlayDrama added.
FieldMessages::FieldMessages(FieldManager& field)
    : field(field), dramaKeys(KeyInputTransfer::CreateBlockKeyInputPriorityInfoWithFilteringKeys(keysInDramas))
{
}

void FieldMessages::Initialize()
{
    QuestModel::Get().OnOpenQuestOrder.Add(*this, [](const QuestOffer& offer) {
        // The frame is noted when the offer arrives, because many frames may pass before its
        // window opens.
        const std::uint64_t arrived = Scene::Current().time.frame;
        WhenWindowsAreClosed([offer, arrived] { UIQuestOrderWindow::ShowOffer(offer, arrived); });
    });
    QuestModel::Get().OnResponseQuestClear.Add(*this, [](const QuestClear& clear) {
        const auto open = [clear] { UIQuestRewardWindow::Show(clear); };
        // With ignoreWait the reward opens at once, even over another window or during a scene.
        if (clear.ignoreWait)
            open();
        else
            WhenWindowsAreClosed(open);
    });
    EquipSmithingModel::Get().OnNotifyEquipSmithingComplete.Add(*this, &UIEquipSmithingCompleteWindow::Show);
}

void FieldMessages::Listen()
{
    HearObjects();
    HearYondels();
    HearBattles();
    HearMap();
    Hear<&FieldMessages::OnRecvPlayDrama, &FieldMessages::OnRecvEndDrama>();
    Hear<A2C_update_information>([](const auto& message) { UIFieldMenu::SetQuestObjective(message.text); });
    FishingMode::AttachFishingProtocol(WhileHearing());
}

// Normally OnRecvEndDrama lifts the key block. If the receiver goes away during a drama, the block
// has to be lifted here, or it would outlast the drama.
void FieldMessages::OnRemoveReceiver()
{
    Listening::OnRemoveReceiver();
    KeyInputUIPriorityManager::Instance().RemoveAll(*dramaKeys); // from now on the end of a drama isn't received
}

// Messages about objects in the field.

void FieldMessages::HearObjects()
{
    // One generic lambda serves three messages whose lists are named and typed differently. The
    // handlers hold copies of it, since this local is gone by the time a message arrives.
    const auto pop = [this](const auto& records) {
        for (const auto& record : records) field.loader->Pop(record);
    };
    Hear<A2C_block_pop_object>([pop](const auto& message) { pop(message.blockobjects); });
    Hear<A2C_block_pop_avatar_object>([pop](const auto& message) { pop(message.block_avatar_objects); });
    Hear<A2C_area_pop_player>([pop](const auto& message) { pop(message.another); });
    Hear<A2C_block_remove_object>([this](const auto& message) { Remove(message.objectid); });
    // Each id is checked on its own, so a raid boss in the list can stay while the others go.
    Hear<A2C_block_remove_objects>([this](const auto& message) {
        for (const std::uint32_t objectId : message.objectid) Remove(objectId);
    });
    Hear<&FieldMessages::OnRecvMoveNotify, &FieldMessages::OnRecvUpdatePosition, &FieldMessages::OnRecvMoveStopNotify,
        &FieldMessages::OnUpdateBlockObject, &FieldMessages::OnRecvEmotion, &FieldMessages::OnRecvMotion,
        &FieldMessages::OnUpdateAvatar, &FieldMessages::OnUpdateServant>();
    Hear<A2C_blockobject_talk>(WithBlocks([](BlockManager& blocks, const auto& message) {
        blocks.ShowMessageBalloon(message.objectid, std::to_string(message.talkindex), true, 5);
    }));
    Hear<A2C_change_autopilot_mode_notify>([this](const auto& message) {
        field.NotifyFieldUIEvent(EventActionName::ChangeAutopilotMode,
            UIFieldCharacterInfo::ChangeAutopilotModeParameter{message.objectid, message.mode});
    });
}

void FieldMessages::Remove(std::uint32_t objectId)
{
    if (CanRemoveObject(objectId)) field.BlockRemoveObject(objectId);
}

// An object that is found follows the whole path, unless it has no controller. If none is found,
// only the end of the path matters: for the positions A, B, C the loader keeps C. An empty path
// leaves nothing to keep.
void FieldMessages::OnRecvMoveNotify(const A2C_block_move_notfiy& message)
{
    for (const block_move_struct& move : message.moves) {
        const FieldObjectData* data = field.GetStayingFieldData(move.objectid);
        if (data && data->RemoteCtrl) {
            // Paths are walked with collision, whereas OnRecvUpdatePosition turns it off for its
            // short move to a given place.
            data->RemoteCtrl->IsUseCollision = true;
            data->RemoteCtrl->OnRecvMoveNotify(move.time, move.positions, true, false);
        } else if (!data && !move.positions.empty()) {
            field.loader->KeepPlace(move.objectid, move.positions.back());
        }
    }
}

// Brings each object to the place that the server names. A near object moves there from where it
// is; a far one is first put just short of the target and moves the rest. If the object is
// missing, the loader keeps the place. Positions that IsPlace rejects are skipped before either
// can happen.
void FieldMessages::OnRecvUpdatePosition(const A2C_block_update_position& message)
{
    const AttachFieldManagerInfo& tuning = field.ManagerInfo;
    for (const blockobject_position_struct& update : message.updatepositions) {
        FieldObjectData* data = field.GetFieldData(update.objectid);
        const Vec3 target = s3cVector(update.position);
        if (!IsPlace(target)) continue;
        if (!data) field.loader->KeepPlace(update.objectid, c3sVector(target));
        if (!data || !data->RemoteCtrl) continue;
        // AnotherPlayerWarpLength is compared with a squared distance, so 100 would mean 10 units.
        // With a move power of 2, an object at (0, 0, 0) whose target is (20, 0, 0) is put at (18,
        // 0, 0) and moves the last 2 units. Horizontal takes the height out of that last step, so
        // the object is at the target's height at once.
        if (SquaredDistance(data->Position(), target) >= tuning.AnotherPlayerWarpLength) {
            const Vec3 lastStep = Horizontal(Normalized(target - data->Position())) * tuning.AnotherPlayerWarpMovePower;
            data->transform.SetPosition(target - lastStep);
        }
        data->RemoteCtrl->IsUseCollision = false;
        // AnotherPlayerMoveSpeed is added to the object's clock in seconds, so it is a span of
        // time and not a speed. The path starts at the position read here, after a possible jump.
        data->RemoteCtrl->OnRecvMoveNotify(data->NowTime().AddSeconds(tuning.AnotherPlayerMoveSpeed).time,
            {c3sVector(data->Position()), c3sVector(target)}, true, false);
        FishingMode::OnCheckFishCharacterMoved(*data);
    }
}

// If the object is missing, the loader keeps the place where it stopped. The position goes through
// Vec3 to get the form that KeepPlace takes.
void FieldMessages::OnRecvMoveStopNotify(const A2C_block_move_stop& message)
{
    for (const block_move_stop_struct& stop : message.stopobject) {
        const FieldObjectData* data = field.GetStayingFieldData(stop.objectid);
        if (!data)
            field.loader->KeepPlace(stop.objectid, c3sVector(s3cVector(stop.position)));
        else if (data->RemoteCtrl)
            data->RemoteCtrl->OnRecvMoveCancelNotify(stop.position);
    }
}

// A state whose object is missing goes to UnusedNewStateList under the object's id. Only the
// latest is kept: if states 2 and 5 arrive for the same missing object, 5 replaces 2.
void FieldMessages::OnUpdateBlockObject(const A2C_blockobject_change_state& message)
{
    for (const blockobject_change_state_struct& change : message.newstates) {
        if (FieldObjectData* data = field.GetStayingFieldData(change.objectid)) {
            // The target is set first, so that SetBlockObjectState already finds the new one.
            data->BlockObject.state_target_objectid = change.statetarget;
            data->SetBlockObjectState(change.newstate);
        } else {
            field.UnusedNewStateList[change.objectid] = change;
        }
    }
    // The windows get all the new states, including those that found no object.
    field.NotifyFieldUIEvent(EventActionName::UpdateBlockObjectState, message.newstates);
}

void FieldMessages::OnRecvEmotion(const A2C_blockobject_emotion& message)
{
    FieldObjectData* data = field.GetFieldData(message.objectid);
    if (!data) return;
    // Only an emotion with a second target is announced to the windows and accompanied by a sound;
    // the emotion itself follows in both cases.
    if (message.subtargetobjectid != 0) {
        field.NotifyFieldUIEvent(EventActionName::Active, std::vector{message.objectid});
        SoundManager::OneShotSE(Sound::SEID::ActiveStatus, data->Position(), "OnRecvEmotion");
    }
    data->OnRecvEmotion(message.emotioncode, message.subtargetobjectid);
}

void FieldMessages::OnRecvMotion(const A2C_request_blockobject_motion& message)
{
    if (const FieldObjectData* data = field.GetFieldData(message.objectid); data && data->StateCtrl)
        data->StateCtrl->RequestState(
            OBJECT_STATE::REACTION, ReactionExtend{message.motion_first, message.motion_second});
}

// An update that comes before its object is handed to the loader, which calls this method again
// once the object is there; the lambda holds a copy of the message for that. If the object is
// there but the field is still loading, the update is ignored.
void FieldMessages::OnUpdateAvatar(const A2C_update_avatar& message)
{
    FieldObjectData* data = field.GetFieldData(message.objectid);
    if (!data) return field.loader->WhenThere(message.objectid, [this, message] { OnUpdateAvatar(message); });
    if (field.IsFieldLoading()) return;
    data->OnUpdateAvatar(message.displayercharacter, message.itemcode);
    if (data->IsSelf()) field.NotifyResetSelfModel();
}

void FieldMessages::OnUpdateServant(const A2C_update_servant& message)
{
    FieldObjectData* owner = field.GetFieldData(message.objectid);
    if (!owner) return field.loader->WhenThere(message.objectid, [this, message] { OnUpdateServant(message); });
    if (field.IsFieldLoading()) return;
    field.loader->ChangeServant(*owner, message.servantinfo);
    // The serial of the player's own servant is also noted in the user's model, which other
    // players' servants must not touch.
    if (owner->IsSelf()) UserInfoModel::Get().FieldDisplayServantSerial = message.servantinfo.serial;
}

// Messages about dramas.

void FieldMessages::OnRecvPlayDrama(const A2C_play_drama& message)
{
    // The way is cleared before the drama starts: an automatic walk ends, an open menu gives way
    // to the field menu, and the key block is in force from the first moment.
    if (AutoMoveModel::Get().IsAutoMoving()) field.SelfMoveStop(false);
    if (WindowManager::IsActivedMenu()) WindowManager::ShowFieldMenu();
    KeyInputUIPriorityManager::Instance().Add(*dramaKeys);
    UIDrama::PlayForServer(message.drama);
}

// Undoes the key block of OnRecvPlayDrama. Despite its name, `dummy` is in use: OnDramaFinished
// gets it as its argument.
void FieldMessages::OnRecvEndDrama(const A2C_end_drama& message)
{
    UIDrama::EndForServer();
    KeyInputUIPriorityManager::Instance().RemoveAll(*dramaKeys);
    field.OnDramaFinished(message.dummy);
}

void FieldManager::SendAchievementCheckPlayIrregularDrama(std::uint32_t dramacode, std::uint32_t dramaindex)
{
    Sender().Send(C2A_achievement_check_play_irregular_drama{.dramacode = dramacode, .dramaindex = dramaindex});
}

// Messages about yondels.

void FieldMessages::HearYondels()
{
    constexpr std::uint32_t talkOfParts = 1024, talkOfFacilities = 1025;
    Hear<&FieldMessages::OnUpdateSelfYondel, &FieldMessages::OnUpdateYondelMana,
        &FieldMessages::OnUpdateYondelExperience, &FieldMessages::OnRecvUpdateYondelFacility>();
    Hear<&FieldMessages::OnUpdateAnotherYondel>();
    Hear<A2C_response_set_yondel_parts>([this](const auto& reply) { LetYondelTalk(reply.result, talkOfParts); });
    Hear<A2C_response_set_yondel_facility>(
        [this](const auto& reply) { LetYondelTalk(reply.result, talkOfFacilities); });
    Hear<A2C_push_get_yondel_talk_anima>(OnRecvGetYondelTalkAnima);
}

// The yondel talks only if the result is 0, which stands for success here, and if the player has
// one in the field. OrEmpty allows for missing person data.
void FieldMessages::LetYondelTalk(std::uint32_t result, std::uint32_t kind) const
{
    if (const YondelFieldData* yondel = field.SelfYondelFieldData(); yondel && result == 0)
        RealTimeTalkManager::Request(OrEmpty(yondel->PersonData()).series, kind);
}

// The player's data and the install model are updated first, and stay updated even if the player's
// object isn't in the field. The figure in the field and the windows follow only if it is. A
// message with serial 0 is ignored as a whole, so it doesn't clear the present yondel.
void FieldMessages::OnUpdateSelfYondel(const A2C_update_self_yondel& message)
{
    const field_self_yondel_information_struct& info = message.yondelinfo;
    if (info.main_body_serial == 0 || !field.Self) return;
    field.Self->SetYondelInfo(info);
    field.Self->Facilitys() = info.facilities;
    YondelFacilityInstallModel::Get().OnUpdateSelfYondel(info);
    FieldObjectData* owner = field.GetFieldData(message.objectid);
    if (!owner) return;
    if (Config::GetGameConfig().CreateFieldYondel) field.loader->ChangeYondel(*owner, info);
    // YondelLevel is read from Self, so this must come after SetYondelInfo.
    field.NotifyResetUIYondelModel(
        info.main_body_code, field.Self->YondelLevel(), info.main_cover_code, info.equipparts);
    // Looked up only now, because ChangeYondel may have put another yondel in place of the old
    // one.
    if (YondelFieldData* yondel = field.GetYondel(message.objectid)) field.NotifyUpdateSelfYondel(*yondel);
}

// Here nothing is stored apart from the owner's object, so if that is missing, the entire message
// waits for it.
void FieldMessages::OnUpdateAnotherYondel(const A2C_update_another_yondel& message)
{
    FieldObjectData* owner = field.GetFieldData(message.objectid);
    if (!owner) return field.loader->WhenThere(message.objectid, [this, message] { OnUpdateAnotherYondel(message); });
    field.loader->ChangeYondel(*owner, message.yondelinfo);
}

void FieldMessages::OnUpdateYondelMana(const A2C_update_yondel_mana& message)
{
    if (!field.Self) return;
    field.Self->YondelMana.Set(message.mana);
    field.NotifyUpdateYondelMana(field.Self->YondelMana);
}

// Both values are kept for the notification: 100 and 150 tell of a gain of 50, which the new total
// alone wouldn't. They are set before the windows are notified, since these get Self as a whole.
void FieldMessages::OnUpdateYondelExperience(const A2C_update_yondel_experience& message)
{
    if (!field.Self) return;
    field.Self->SetYondelExp(message.newexp);
    field.Self->YondelExpNotification.Set(message.oldexp, message.newexp);
    field.NotifyUpdateYondelExp(*field.Self);
}

// A changed facility replaces the player's entry with the same serial, and an unknown serial is
// not added. If the player has 7 and 8 and changes for 8 and 9 arrive, only 8 is replaced. The
// windows get the full list even if there is no player object.
void FieldMessages::OnRecvUpdateYondelFacility(const A2C_update_yondel_facility& message)
{
    if (field.Self) {
        for (const yondel_facility_diff_struct& diff : message.facilities)
            for (yondel_facility_struct& own : field.Self->Facilitys())
                if (own.serial == diff.new_facility.serial) own = diff.new_facility;
    }
    field.NotifyUpdateYondelFacility(message.facilities);
}

// Messages about battles.

void FieldMessages::HearBattles()
{
    // The messages for start and end differ in type but share these fields, so one generic lambda
    // serves both. The values must stand in the order of BattleInfo's members.
    const auto battleOf = [](const auto& message) {
        return FieldManager::BattleInfo{
            message.npc_object_id, message.playerinformation, message.remaining_join_player};
    };
    Hear<A2C_notify_battle_start>([=, this](const auto& message) { field.battles->StartBattle(battleOf(message)); });
    Hear<A2C_notify_battle_end>([=, this](const auto& message) { field.battles->EndBattle(battleOf(message)); });
    Hear<A2C_request_battle_visit>(
        [this](const auto& message) { field.battles->ConfirmVisitBattle(message.join_info); });
    Hear<A2C_battle_request_select_team>([this](const auto&) { field.battles->ConfirmTeamNo(); });
    Hear<A2C_request_battle_team_regulation>(OnRecvBattleTeamRegulation);
    // the server only replies if there will be no battle
    Hear<A2C_response_battle_memories_create>([this](const auto& reply) {
        // No battle will follow, so the flag must not stay set: while it is, ShowInformationWindow
        // keeps back the window about a defeat.
        field.IsEndMemoriesBattle = false;
        Tell(reply.result == enum_result_state::error_not_found ? "DIC_MEMORIES_BATTLE_RESULT_TIMEOUT"
                                                                : "DIC_MEMORIES_BATTLE_RESULT_INVALID");
    });
    Hear<A2C_notify_enigma_character_not_available>([](const auto&) {
        UIFieldMenu::OnEnigmaCharacterNotAvailable();
        WindowManager::Close(WindowIndex::FieldPartyBattleJoinWindow);
    });
    Hear<A2C_response_update_battlepower>([this](const auto&) { field.NotifyUpdateBattlePower(); });
    // Only stored for now; a second message before the next ShowInformationWindow replaces the
    // first.
    Hear<A2C_show_information_window>([this](const auto& message) { informationWindowShowType = message.windowtype; });
}

// The exchange clears the stored type, so a message takes effect once at most, and one that isn't
// about a defeat is used up without a window. The dungeon is checked before the enigma mode, and
// each plays its own drama instead of the window. Elsewhere the window needs the setting, and it
// is left out after a memories battle, when the arena's opponent window is to reopen, and in war
// mode.
void FieldMessages::ShowInformationWindow()
{
    if (std::exchange(informationWindowShowType, 0) != enum_information_window::battle_lose) return;
    const auto play = [](int drama) { FieldScene::GetInstance()->StartInPlace(PlayInSight(drama)); };
    if (InstanceDungeonModel::Get().IsNowInstanceDungeon()) return play(GameSettingsHelper::DungeonBattleLoseDramaId);
    if (EnigmaModel::Get().IsNowEnigmaMode()) return play(GameSettingsHelper::EnigmaBattleLoseDramaId);
    if (Config::GetGameConfig().NeedDisplayInformationFromBattleDefeat && !field.IsEndMemoriesBattle &&
        !ArenaModel::Get().ReopenArenaOpponentWnd && !WarModel::Get().IsNowWarMode())
        UIInformationFromBattleDefeat::Show();
}

void FieldManager::ShowInformationWindow() { messages->ShowInformationWindow(); }

// Messages about the map.

void FieldMessages::HearMap()
{
    // These handlers work on the blocks of the current map, so WithBlocks skips them while there
    // is no block manager.
    Hear<A2C_block_eventlocation_active>(WithBlocks([](BlockManager& blocks, const auto& message) {
        blocks.OnRecvBlockEventlocationActive(message.eventlocation);
    }));
    Hear<A2C_block_eventlocation_change_eventarg>(WithBlocks([](BlockManager& blocks, const auto& message) {
        blocks.OnRecvBlockEventLocationParameterUpdate(message.eventlocation);
    }));
    Hear<A2C_block_eventlocation_time_erase>(WithBlocks([](BlockManager& blocks, const auto& message) {
        blocks.OnRecvBlockEventlocationTimeErase(message.eventlocation);
    }));
    Hear<A2C_response_get_reward_mapfog>(WithBlocks([](BlockManager& blocks, const auto& reply) {
        blocks.OnRecvGetRewardMapFog(reply.result, reply.area_code, reply.blockid, reply.items, reply.exclude_items);
    }));
    // A static method takes this reply, so the fog of a region is received even without a block
    // manager.
    Hear<A2C_response_get_region_mapfog>(
        [](const auto& reply) { BlockManager::OnReceivedRegionMapFogs(reply.map_region_code, reply.mapfogs); });
    Hear<A2C_get_field_material>(OnGetFieldMaterial);
    Hear<A2C_failure_get_field_material>([](const auto&) { UIFieldMenu::CreateFailureMaterialNotification(); });
    // A guide to an object that isn't in the field is ignored, as there is no position to walk to.
    Hear<A2C_show_moveguide_objectid>([this](const auto& message) {
        if (FieldObjectData* target = field.GetFieldData(message.targetobjectid))
            AutoMoveModel::Get().RequestAutoMove(*target, false);
    });
    Hear<A2C_show_moveguide>(
        [](const auto& message) { AutoMoveModel::Get().RequestAutoMove(s3cVector(message.target), false); });
    Hear<A2C_response_failed_automove>([](const auto&) { AutoMoveWatch::OnFailedAutoMove(); });
    Hear<A2C_request_camera_effect>(
        [](const auto& message) { CameraUtil::SetPostEffect(message.effectcode, PostEffectSceneType::Field, false); });
    Hear<A2C_change_special_weather>(OnRecvChangeSpecialWeather);
}

} // namespace yondel
