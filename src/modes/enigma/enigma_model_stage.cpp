/*
 * Holds the state of the stage the player is in. OnInitializeEnigmaArea takes a full snapshot, and
 * later messages pass through the same Take methods, so both ways keep the state alike. Score,
 * allies and passives are replaced, while bosses and orders are merged by their codes.
 * isNowEnigmaMode is set on entering a stage and cleared by OnAreaInitialize; the formation steps
 * run only while it is set.
 */
#include "modes/enigma_model.h"

#include "characters/menu/character_window.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/data/mob_field_data.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "protocol/dungeons.h"
#include "story/quests/ui_quest_progress_notification_window.h"
#include "ui/window/window_manager.h"

namespace yondel {

void EnigmaModel::ListenToStage()
{
    Hear<A2C_enigma_update_enigma_information>([this](const auto& update) { TakeScore(update.enigma_info); });
    Hear<A2C_enigma_update_ally_information>([this](const auto& update) { TakeAllies(update.ally_info); });
    Hear<A2C_enigma_update_passive_information>([this](const auto& update) { TakePassives(update.passive_info); });
    Hear<A2C_enigma_update_boss_information>([this](const auto& update) { TakeBosses(update.boss_info); });
    Hear<A2C_enigma_update_order>([this](const auto& update) { TakeOrders(update.order, true); });
    Hear<A2C_response_enigma_guild_member>([this](const auto& reply) {
        memberRequest.End();
        OnUpdateGuildMemberData(reply.member);
    });
    Hear<A2C_notify_enigma_clear>([this](const auto& notice) {
        // Replaces the exit time taken on entry, and listeners get the new one at once.
        forceExitTime = notice.clear_extend_time;
        OnUpdateEnigmaForceExitTime(forceExitTime);
    });
}

void EnigmaModel::OnInitializeEnigmaArea(const enigma_area_initialize_struct& enigma, const area_data_struct&)
{
    isNowEnigmaMode = true;
    isPlayingCoreBrokenCutScene = false; // entering the stage may have interrupted the scene
    currentEnigmaCode = enigma.enigma_info.code;
    timeInfo = enigma.time_info;
    forceExitTime = enigma.time_info.clear_extend_time;
    TakeScore(enigma.enigma_info);
    TakeAllies(enigma.ally_info);
    // TakeBosses only adds and updates, so bosses of the previous stage would stay without this.
    enigmaBossList.clear();
    TakeBosses(enigma.boss_info);
    orders.clear();
    // These orders are the state on entry and not news, so no notices are raised for them.
    TakeOrders(enigma.order, false);
    TakePassives(enigma.passive_info);
}

void EnigmaModel::OnAreaInitialize()
{
    // Tests and clears the mode in one step, so the rest runs only for the first area after a
    // stage.
    if (!std::exchange(isNowEnigmaMode, false)) return;
    isPlayingCoreBrokenCutScene = false;
    if (const auto& weather = WeatherManager::GetInstance()) weather->IsBGMEnable = true;
}

void EnigmaModel::OnInitializeAreaImmediatelyFollowing()
{
    if (isNowEnigmaMode) Sender().Send(C2A_request_enigma_formation{});
}

void EnigmaModel::OnFinishInitializeArea()
{
    // A team whose characters are all gone counts as empty too, so the player is asked to form a
    // new one.
    if (!isNowEnigmaMode || !IsEmptyBattleFormation()) return;
    WindowManager::ShowCharacterWindow([](WindowBase& window) {
        if (auto* characters = dynamic_cast<CharacterWindow*>(&window)) characters->ShowEnigmaFormation(true);
    });
}

Row<EnigmaSeasonData> EnigmaModel::CurrentSeasonData() const
{
    // Code 0 means that no stage has been entered yet; it gives a null row, as does an unknown
    // stage.
    const auto stage = currentEnigmaCode == 0 ? nullptr : EnigmaTableHelper::GetEnigmaData(currentEnigmaCode);
    return stage ? EnigmaSeasonTableHelper::GetEnigmaSeasonData(stage->seasonCode) : nullptr;
}

void EnigmaModel::RequestGuildMemberInfo() { memberRequest.SendOrTell(C2A_request_enigma_guild_member{}); }

void EnigmaModel::TakeScore(const enigma_information_struct& information)
{
    score = information.score;
    OnUpdateEnigmaScore();
}

void EnigmaModel::TakeAllies(const std::vector<enigma_ally_information_struct>& allies)
{
    // The message carries the whole list: an ally missing from it is removed.
    AllyPlayerList.clear();
    for (const auto& ally : allies) AllyPlayerList[ally.account_id] = ally;
    OnUpdateFieldAllyAccountData();
}

void EnigmaModel::TakePassives(const enigma_passive_information_struct& passives)
{
    AllyPassiveCodeList = passives.ally_passive_code;
    EnemyPassiveCodeList = passives.enemy_passive_code;
}

// Bosses are grouped by npc_index and matched by boss_code within the group. A known boss is
// overwritten in place and a new one appended, so the shared list that AddFieldBosses passes on
// remains the same object.
void EnigmaModel::TakeBosses(const std::vector<enigma_boss_information_struct>& bosses)
{
    for (const auto& boss : bosses) {
        auto& infos = enigmaBossList[boss.npc_index];
        if (!infos) infos = std::make_shared<FieldEnigmaBossData::Infos>();
        const auto known = std::ranges::find(*infos, boss.boss_code, &enigma_boss_information_struct::boss_code);
        (known != infos->end() ? *known : infos->emplace_back()) = boss;
    }
}

// Appends one entry for each wave group of the mob that has a real enemy. Adds nothing if the
// stage has sent no boss for the mob's index, the mob has no battle data, or the stage has no boss
// rows.
void EnigmaModel::AddFieldBosses(const MobFieldData& mob, std::vector<FieldEnigmaBossData>& list) const
{
    const auto infos = enigmaBossList.find(mob.BlockNpcTableIndex());
    if (infos == enigmaBossList.end() || !mob.battleData) return;
    const auto rows = EnigmaBossTableHelper::GetEnigmaBossDataList(currentEnigmaCode);
    if (rows.empty()) return;
    for (const auto group : mob.battleData->waveGroups) {
        const auto enemies = BattleWaveTableHelper::GetBattleWaveDataEnemyList(group);
        // Rows with code 0 are passed over: for codes 0, 0, 7 the third row decides, and its
        // groupId selects the stage's boss rows with that battleCode.
        const auto enemy = std::ranges::find_if(enemies, [](const auto& row) { return row->code != 0; });
        if (enemy == enemies.end()) continue;
        list.emplace_back(mob,
            All(rows, [&](const EnigmaBossData& row) { return row.battleCode == (*enemy)->groupId; }), infos->second);
    }
}

std::vector<FieldEnigmaBossData> EnigmaModel::GetFieldEnigmaBossList() const
{
    std::vector<FieldEnigmaBossData> list;
    if (const auto& field = FieldManager::GetInstance()) {
        for (const auto& [id, character] : field->CharacterList)
            if (const auto* mob = dynamic_cast<const MobFieldData*>(character.Get())) AddFieldBosses(*mob, list);
    }
    return list;
}

// A mob with several wave groups can yield several entries; the first one is returned.
std::optional<FieldEnigmaBossData> EnigmaModel::GetMatchFieldEnigmaBossData(const MobFieldData& mob) const
{
    std::vector<FieldEnigmaBossData> list;
    AddFieldBosses(mob, list);
    return list.empty() ? std::nullopt : std::optional(list.front());
}

// Merges changed orders by order_code. An accepted order is added or overwritten, and one in any
// other state is removed if known.
void EnigmaModel::TakeOrders(const std::vector<enigma_order_struct>& changed, bool needNotification)
{
    for (const enigma_order_struct& order : changed) {
        const auto place = std::ranges::find(orders, order.order_code, &enigma_order_struct::order_code);
        const bool isKnown = place != orders.end(), isAccepted = order.state == enum_enigma_order_state::accepted;
        if (isAccepted)
            (isKnown ? *place : orders.emplace_back()) = order;
        else if (isKnown)
            orders.erase(place);
        // News is a new accepted order or a known one now achieved. A known order that is still
        // accepted only updates its data. This relies on isKnown because adding or erasing may
        // have invalidated place.
        const bool isNews = isKnown ? order.state == enum_enigma_order_state::achieved : isAccepted;
        if (needNotification && isNews) OnNoticeOrder(order);
    }
    // The loop may have removed the target, so another order is chosen if one is left.
    if (!TargetEnigmaOrder()) SetActiveEnigmaOrder();
    UpdateAcceptedTimeLimitEnigmaOrder();
}

void EnigmaModel::OnNoticeOrder(const enigma_order_struct& order)
{
    // Queued before the window is activated, so the order is already there when it shows.
    NotificationQueue.push_back(order);
    UIQuestProgressNotificationWindow::Activate();
    if (order.state == enum_enigma_order_state::achieved) OnUpdateAchievedEnigmaOrder(order);
}

// Returns a copy, which stays valid when orders changes.
std::optional<enigma_order_struct> EnigmaModel::TargetEnigmaOrder() const
{
    const auto target = std::ranges::find(orders, targetEnigmaOrderCode, &enigma_order_struct::order_code);
    return target == orders.end() ? std::nullopt : std::optional(*target);
}

bool EnigmaModel::IsOrderTargetEnemy(const MobFieldData& mob) const
{
    const auto target = TargetEnigmaOrder();
    return target && std::ranges::count(target->target_npc_index, mob.BlockNpcTableIndex()) > 0;
}

// A code that matches no order does not last: the overload without arguments replaces it with the
// first order's code, if there is one.
void EnigmaModel::SetActiveEnigmaOrder(std::uint32_t targetCode)
{
    targetEnigmaOrderCode = targetCode;
    SetActiveEnigmaOrder();
}

void EnigmaModel::SetActiveEnigmaOrder()
{
    if (!orders.empty() && !TargetEnigmaOrder()) targetEnigmaOrderCode = orders.front().order_code;
    // Raised even without a target, so listeners can clear what they show.
    OnUpdateActiveEnigmaOrder(TargetEnigmaOrder());
}

void EnigmaModel::UpdateAcceptedTimeLimitEnigmaOrder()
{
    OnUpdateAcceptedTimeLimitEnigmaOrder(
        std::ranges::any_of(orders, [](const auto& order) { return order.expired_at != 0; }));
}

} // namespace yondel
