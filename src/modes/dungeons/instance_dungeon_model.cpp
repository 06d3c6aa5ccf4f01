/*
 * Runs the player's side of an instance dungeon, from finding a room through the run to leaving
 * it. BeginRun clears the previous run before a create or join request; arriving in the area then
 * asks for the members and the room, whose replies and later updates go through TakeMembers and
 * TakeRoom. These compare the news with the stored state, so they must look at the old state
 * before overwriting it. The member move spans the wait of a create, join or exit request, and
 * every way out of that wait has to call its End.
 */
#include "modes/dungeon_models.h"

#include "core/platform/network_quality.h"
#include "core/settings/game_config.h"
#include "field/field_scene.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "modes/dungeons/ui_instance_dungeon_result_window.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/dungeons.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

// The first matching entry ends the search. A code that isn't in the table still gets a dialog,
// which shows the number itself.
void TellRefusal(std::uint32_t result)
{
    namespace Result = enum_result_state;
    static constexpr std::pair<std::uint32_t, std::string_view> texts[] = {
        {Result::error_injustice_name, "DIC_INSTANCE_DUNGEON_ERROR_INCLUDE_NGWORD"},
        {Result::error_instancedungeon_nomaster, "DIC_INSTANCE_DUNGEON_ERROR_0"},
        {Result::error_instancedungeon_limit_member, "DIC_INSTANCE_DUNGEON_ERROR_1"},
        {Result::error_instancedungeon_limit_time, "DIC_INSTANCE_DUNGEON_ERROR_2"},
        {Result::error_instancedungeon_less_ticket, "DIC_INSTANCE_DUNGEON_ERROR_3"},
        {Result::error_instancedungeon_no_instanceid, "DIC_INSTANCE_DUNGEON_ERROR_4"},
        {Result::error_instancedungeon_password, "DIC_INSTANCE_DUNGEON_ERROR_5"},
        {Result::error_instancedungeon_characterserial, "DIC_INSTANCE_DUNGEON_ERROR_6"},
        {Result::error_instancedungeon_unkown, "DIC_INSTANCE_DUNGEON_ERROR_7"}};
    for (const auto& [code, key] : texts)
        if (code == result) return Tell(key);
    Tell("DIC_INSTANCE_DUNGEON_ERROR_CODE", result);
}

// The message carries the setting as a number, so the switch becomes 1 or 0.
std::uint32_t AutoMatching() { return Config::GetGameConfig().InstanceDungeonAutoJoinParty.Value() ? 1 : 0; }

} // namespace

void InstanceDungeonModel::Listen()
{
    // After a success the server sends the dungeon's area, which ends the wait.
    const auto onEntry = [this](const auto& reply) {
        // Only a refusal ends the wait here. Ending it on success would free the windows before
        // the new area has arrived.
        if (reply.result == 0) return;
        move.End();
        TellRefusal(reply.result);
    };
    Hear<A2C_response_instancedungeon_create>(onEntry);
    Hear<A2C_response_instancelightdungeon_create>(onEntry);
    Hear<A2C_response_instancedungeon_join>(onEntry);
    Hear<A2C_response_instancelightdungeon_join>(onEntry);
    const auto onRooms = [this](const auto& reply) { OnUpdateInstanceDungeonList(reply.dungeons); };
    Hear<A2C_response_instancedungeon_list>(onRooms);
    Hear<A2C_response_instancedungeon_search_keyword>(onRooms);
    Hear<A2C_response_instancedungeon_room_detail>([this](const auto& reply) {
        // Stored before the event is raised, so that listeners who read the model see the same
        // detail as the one passed to them.
        detail = reply.dungeondetail;
        OnUpdateInstanceDungeonDetail(detail);
    });
    ListenToRun();
}

// Replies to a request and updates sent by the server share their handlers. TakeMembers and
// TakeRoom therefore have to cope with a first report as well as with repeated ones.
void InstanceDungeonModel::ListenToRun()
{
    const auto onMembers = [this](const auto& report) { TakeMembers(report.data); };
    Hear<A2C_response_instancedungeon_account_data>(onMembers);
    Hear<A2C_update_instancedungeon_account_data>(onMembers);
    const auto onRoom = [this](const auto& report) { TakeRoom(report.info); };
    Hear<A2C_response_instancedungeon_information>(onRoom);
    Hear<A2C_update_instancedungeon_information>(onRoom);
    Hear<A2C_response_instancedungeon_formation_change>([](const auto& reply) {
        if (reply.result != 0) TellRefusal(reply.result);
    });
    Hear<A2C_update_instancedungeon_lasttime>([this](const auto& update) {
        limitTime = update.lasttime;
        OnUpdateInstanceDungeonLastTime(limitTime);
    });
    Hear<A2C_response_instancedungeon_getitemhistory>([this](const auto& reply) {
        // The reply replaces the earlier list. Stacks of the same item are added up, so counts of
        // 2 and 3 for one code become a single entry of 5.
        GetItemList.clear();
        for (const stack_item_struct& item : reply.rewards) GetItemList[item.itemcode] += item.count;
    });
    // The reply's content isn't looked at: its arrival is enough to stop the time limit and end
    // the wait begun by RequestInstanceDungeonExit.
    Hear<A2C_response_instancedungeon_exit>([this](const auto&) {
        limitTime = 0;
        move.End();
    });
}

void InstanceDungeonModel::OnRemoveReceiver()
{
    ListeningModel::OnRemoveReceiver();
    // A reply that would have ended the wait may no longer be heard, so the wait is ended here.
    move.End();
    current = nullptr;
}

// Touches neither the member list nor the found items, which BeginRun clears when the next run is
// requested.
void InstanceDungeonModel::Reset()
{
    limitTime = 0;
    leaderSerial = 0;
}

void InstanceDungeonModel::RequestInstanceDungeonList(std::uint32_t code, std::uint32_t count)
{
    Sender().Send(C2A_request_instancedungeon_list{code, count});
}

// The keyword comes first in the parameters but second in the message.
void InstanceDungeonModel::RequestInstanceSearchRoom(const std::string& keyword, std::uint32_t code)
{
    Sender().Send(C2A_request_instancedungeon_search_keyword{code, keyword});
}

void InstanceDungeonModel::RequestInstanceDungeonDetail(std::uint32_t roomId)
{
    Sender().Send(C2A_request_instancedungeon_room_detail{roomId});
}

// Returns false without changing anything if there is no connection to send through, or if a
// dungeon that isn't light has no team to send. Otherwise it forgets the previous run. The emptied
// member list keeps the first report from announcing everybody as newly joined, and the room id of
// 0 makes TakeRoom ask for the details.
bool InstanceDungeonModel::BeginRun(const InstanceDungeonData& dungeon)
{
    if (!NetworkManager::ExistSender() || (!IsLight(dungeon) && !teams.ToSend(dungeon.dungeonId))) return false;
    AccountDataList.clear();
    GetItemList.clear();
    isSpectateMode = false;
    room = {};
    return true;
}

void InstanceDungeonModel::RequestCreateInstanceDungeon(
    const InstanceDungeonData& dungeon, const std::string& name, const std::string& password)
{
    if (!BeginRun(dungeon)) return;
    // The windows for a new room stay open meanwhile. SendOrTell blocks them, so that the player can't request, and pay
    // for, the room twice.
    const instancedungeon_create_struct wish{dungeon.code, name, password};
    if (IsLight(dungeon)) {
        move.SendOrTell(C2A_request_instancelightdungeon_create{wish});
        return;
    }
    // BeginRun has already found a team for this dungeon, which is what allows the result of
    // ToSend to be dereferenced.
    move.SendOrTell(C2A_request_instancedungeon_create{wish, AutoMatching(), *teams.ToSend(dungeon.dungeonId)});
}

void InstanceDungeonModel::RequestJoinInstanceDungeon(
    const InstanceDungeonData& dungeon, std::uint32_t roomId, const std::string& password)
{
    // The network is checked first, so a failed check leaves the data of the previous run in
    // place.
    if (!NetworkQualityComponent::CheckNetworkReachability() || !BeginRun(dungeon)) return;
    if (IsLight(dungeon)) {
        move.SendOrTell(C2A_request_instancelightdungeon_join{dungeon.code, roomId, password});
        return;
    }
    move.SendOrTell(C2A_request_instancedungeon_join{
        dungeon.code, AutoMatching(), *teams.ToSend(dungeon.dungeonId), roomId, password});
}

void InstanceDungeonModel::OnInitializeAreaImmediatelyFollowing(std::uint32_t areaCode)
{
    // Arriving in an area completes a successful create or join, for which the reply handler
    // leaves the wait running.
    move.End();
    current = First(InstanceDungeonTableHelper::InstanceDungeonTable(), Is(&InstanceDungeonData::areaCode, areaCode));
    if (!IsNowInstanceDungeon()) return;
    Sender().Send(C2A_request_instancedungeon_account_data{});
    Sender().Send(C2A_request_instancedungeon_information{});
    // A room known from before gets its details requested here. If the id is still 0, TakeRoom
    // asks for them when the room's information arrives.
    if (room.instancedungeonid != 0) RequestInstanceDungeonDetail(room.instancedungeonid);
}

// Merges a report into the stored members and raises an event for each change. Members missing
// from the report stay in the list, and the general update event comes last, when all entries are
// current.
void InstanceDungeonModel::TakeMembers(const std::vector<Member>& members)
{
    namespace Status = enum_instancedungeon_member_status;
    // An empty report is ignored, so the last known members and the spectator state remain.
    if (members.empty()) return;
    const std::uint32_t own = UserInfoModel::Get().AccountId;
    // An own id of 0 is not accepted as a match, so an entry with id 0 can't be taken for the
    // player's team.
    if (const auto self = std::ranges::find(members, own, &Member::account_id); own != 0 && self != members.end())
        TakeOwnTeam(*self);
    // Has to be read before the loop, which fills the list. Otherwise the second member of a first
    // report would already count as a newcomer.
    const bool isUnderWay = !AccountDataList.empty();
    for (const Member& member : members) {
        const auto [place, isNew] = AccountDataList.try_emplace(member.account_id, member);
        // For a known member this stores the new data and yields the previous status. A new member
        // was just inserted with the same data, so before equals the current status and neither a
        // death nor a respawn is raised.
        const std::uint32_t before = std::exchange(place->second, member).status;
        const bool isOther = member.account_id != own;
        if (isNew && isUnderWay && isOther) OnPlayerJoin(member);
        if (before == Status::dead && member.status == Status::living) OnPlayerRespawn(member);
        // The player's own death is left out, whereas the respawn above is raised for the player
        // as well.
        if (before == Status::living && member.status == Status::dead && isOther) OnPlayerDead(member);
    }
    OnUpdateInstanceDungeonAccountData();
}

void InstanceDungeonModel::TakeOwnTeam(const Member& self)
{
    characterHpList.clear();
    for (const auto& character : self.characters) characterHpList.push_back(FormationCharacterHpData::Of(character));
    // One living character is enough to keep playing: health of 0 and 5 gives false, 0 and 0 gives
    // true. An empty team also gives true, since all_of holds for an empty list.
    isSpectateMode = std::ranges::all_of(characterHpList, &FormationCharacterHpData::IsDead);
    respawnTime = self.respawntime;
    OnUpdateInstanceDungeonRespawnTime(respawnTime);
}

void InstanceDungeonModel::TakeRoom(const instancedungeon_information_struct& information)
{
    // Must come before the assignment, which overwrites the 0 that marks the first information of
    // a run. Later updates then don't request the details again.
    if (room.instancedungeonid == 0) RequestInstanceDungeonDetail(information.instancedungeonid);
    room = information;
    OnUpdateInstanceDungeonInformation();
}

void InstanceDungeonModel::RequestInstanceDungeonExit()
{
    // The found items are requested before the exit. The reply fills GetItemList, from which the
    // result window is built later.
    RequestInstanceDungeonGetItemHistory();
    move.SendOrTell(C2A_request_instancedungeon_exit{});
}

void InstanceDungeonModel::RequestInstanceDungeonGetItemHistory()
{
    Sender().Send(C2A_request_instancedungeon_getitemhistory{});
}

// Does nothing while the player isn't in an area, and the items stay stored for a later call.
void InstanceDungeonModel::OpenGetItemListIfAreaMoveAndNotEmpty()
{
    if (!FieldScene::IsInArea() || GetItemList.empty()) return;
    WindowManager::CreateAndOpen<UIInstanceDungeonResultWindow>(
        WhileAlive(*this, [this](UIInstanceDungeonResultWindow& window) {
            // Taking the items out as the window is set up empties the list, so the same finds
            // aren't shown twice.
            window.Setup(std::exchange(GetItemList, {}), TextOf("DIC_INSTANCE_DUNGEON_RESULT_TITLE"));
        }));
}

BattleFormation InstanceDungeonModel::CurrentBattleFormation() const
{
    // The player may be in the dungeon without having opened its menu on this device.
    return (current ? teams.StoredOrAdopted(current->dungeonId, "") : std::nullopt).value_or(BattleFormation());
}

// Saves before raising the event, so that listeners who load the formation get the edited one.
void InstanceDungeonModel::InvokeSaveBattleFormation(const BattleFormation& formation)
{
    teams.SaveEdited(formation);
    OnSaveBattleFormationData();
}

void InstanceDungeonModel::SaveFormationData(const PlayerPrefsFormationData& formationData)
{
    PlayerPrefsFormationController(INSTANCE_DUNGEON_PLAYER_PREFS_KEY).Save(formationData);
}

// Without an active team nothing is sent. The caller isn't made to wait; a refusal shows up as a
// dialog through the handler in ListenToRun.
void InstanceDungeonModel::RequestInstanceDungeonFormationChange(const BattleFormation& formation)
{
    if (const BattleFormationTeam* team = formation.GetActiveFormation())
        Sender().Send(C2A_request_instancedungeon_formation_change{team->GetBattleFormationStruct()});
}

void InstanceDungeonModel::SetCurrentLeaderInfo(std::uint32_t serial)
{
    if (IsNowInstanceDungeon()) leaderSerial = serial;
}

// The leader chosen during the run takes precedence. If the inventory has no character with that
// serial, the leader of the team saved for this dungeon is used, and without a saved team the
// result is null.
Shared<CharacterInventoryInfo> InstanceDungeonModel::GetInstanceDungeonLeaderInfo() const
{
    if (!IsNowInstanceDungeon()) return nullptr;
    if (auto chosen = ItemInventoryModel::Get().GetCharacterFromSerial(leaderSerial)) return chosen;
    const auto saved = teams.Stored(current->dungeonId);
    return saved ? saved->GetLeaderCharacter() : nullptr;
}

} // namespace yondel
