/*
 * Keeps the war model in step with the server while the player is in a war area.
 * OnInitializeWarArea empties the lists and fills them through the same Merge methods that the
 * listeners of ListenInArea use for later updates. Those methods find an entry by its id, then
 * update it or append a new one, and never remove any. isNowWarMode marks the stay: it guards the
 * touch handling and the first notification, and OnAreaInitialize ends it.
 */
#include "modes/war_models.h"

#include "core/settings/game_settings_helper.h"
#include "field/field_scene.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/field_object_data.h"
#include "input_sound/sound/sound_manager.h"
#include "player/user_flag_model.h"
#include "protocol/battle.h"
#include "protocol/social.h"
#include "protocol/war.h"
#include "social/chat/chat_log_model.h"

namespace yondel {

namespace {

/// 0 if the situation has no music of its own.
int GetSituationBgm(const war_round_situation_struct& round)
{
    constexpr std::array music{1740, 1742, 1741}; // leading, behind, balanced
    // Situation 1 gives 1742, while a situation of 3 or more is outside the table and gives 0.
    return round.situation < music.size() ? music[round.situation] : 0;
}

void LetWeatherPlayMusic(bool mayPlay)
{
    if (const auto& weather = WeatherManager::GetInstance()) weather->IsBGMEnable = mayPlay;
}

// Returns the first match or null. The pointer leads into the list itself, so use it before the
// list grows or is cleared.
template <class List, class Member> auto* WithId(List& list, Member member, std::uint32_t id)
{
    const auto found = std::ranges::find(list, id, member);
    return found == list.end() ? nullptr : &*found;
}

} // namespace

void WarModel::ListenInArea()
{
    Hear<A2C_war_update_round_situation>([](const auto& update) {
        const int music = GetSituationBgm(update.round_situation);
        // The music that is playing goes on if the situation has none of its own.
        if (music == 0) return;
        // Weather music is switched off first, so that it doesn't compete with the war's music.
        LetWeatherPlayMusic(false);
        SoundManager::PlayBGM(music);
    });
    Hear<A2C_war_update_self_information>([this](const auto& update) { OnRecvUpdateSelfInfo(update.self); });
    Hear<A2C_war_update_field_effect>([this](const auto& update) {
        MergeEffects(update.field_effect);
        OnUpdateFieldEffect();
    });
    Hear<A2C_war_update_field_enemy_count>([this](const auto& update) {
        EnemyCount = update.field_enemy_count.enemy_count;
        EnemyTotalCount = update.field_enemy_count.enemy_count_total;
    });
    Hear<A2C_war_update_field_enemy_information>([this](const auto& update) {
        MergeEnemies(update.enemy_info);
        OnUpdateFieldEnemyInformation();
    });
    Hear<A2C_war_update_field_ally_information>([this](const auto& update) { MergeAllies(update.ally_info); });
    // A failed visit must end the pending request too, just as a started battle or a new war area
    // does.
    Hear<A2C_battle_visit_fail>([this](const auto&) { startRequest.End(); });
    Hear<A2C_war_battle_initialize>([this](const auto& battle) {
        startRequest.End();
        // Sets war mode without asking for the first notification, which only OnInitializeWarArea
        // does.
        isNowWarMode = true;
        if (const auto& scene = FieldScene::GetInstance())
            scene->OnRecvBattleInitialize(battle.battle_base, battle.selfplayer, battle.join_info);
    });
}

bool WarModel::UpdateChatEnable()
{
    return UserFlagModel::GetCategory(UserFlagKey::CategorySnario)
        .GetFlag(UserFlagKey::IndexSinarioContentsOpenWarChat);
}

void WarModel::OnInitializeWarArea(const war_area_initialize_struct& war, area_data_struct& areas)
{
    startRequest.End();
    // The exchange yields the old value, so the notification is due only when war mode was off
    // before. A second initialization within the same stay doesn't ask for it again.
    if (!std::exchange(isNowWarMode, true)) IsCallFirstTimeNotificationInArea = true;
    // The merges below never remove entries, so players and effects of an earlier war would stay
    // without this.
    AllyGroupPlayerList.clear();
    EnemyGroupPlayerList.clear();
    FieldEffects.clear();
    SetWar(war.war_code);
    SetGroup(AllyGroup, war.ally_group_info);
    SetGroup(EnemyGroup, war.enemy_group_info);
    OnRecvUpdateSelfInfo(war.war_self);
    OnRecvUpdateRecordInfo(war.self_record);
    EnemyCount = war.field_enemy_count.enemy_count;
    EnemyTotalCount = war.field_enemy_count.enemy_count_total;
    MergeEnemies(war.field_enemy_info);
    MergeAllies(war.field_ally_info);
    // The list was just cleared, so effects met for the first time don't report a change.
    MergeEffects(war.field_effect);

    using Settings = GameSettingsHelper;
    AllyGroup.ConditionList = {{Settings::WarBattleConditionAllyHpRate, Settings::WarBattleConditionAllyHpPassiveCode}};
    EnemyGroup.ConditionList = {
        {Settings::WarBattleConditionEnemyHpRate, Settings::WarBattleConditionEnemyHpPassiveCode}};
    // Writes the music into the area's blocks instead of playing it here. With a result of 0 the
    // blocks keep their own music.
    if (const int music = GetSituationBgm(war.round_situation))
        for (auto& block : areas.blocks) block.background.musicid = music;
    Sender().Send(C2A_request_get_chat_icon{.dummy = 1});
    ChatLogModel::GetChatLog().ClearSelfLocalChatLog();
}

// For a war area this has to run before OnInitializeWarArea; afterwards it would switch war mode
// off again. Weather music comes back only if war mode was on.
void WarModel::OnAreaInitialize()
{
    if (std::exchange(isNowWarMode, false)) LetWeatherPlayMusic(true);
}

void WarModel::OnFinishInitializeArea()
{
    // The flag is taken down only in war mode, so the notification comes once for each time it was
    // raised.
    if (isNowWarMode && std::exchange(IsCallFirstTimeNotificationInArea, false)) OnFirstTimeNotificationInArea();
}

// Expects the ally in `from` and the enemy in `to`. Both fighters are reset first, so a touch on
// something else leaves no fighter from an earlier touch.
void WarModel::OnSendBlockObjectTouch(FieldObjectData& from, FieldObjectData& to)
{
    if (!isNowWarMode) return;
    BattleAllyPlayer.reset();
    BattleEnemyPlayer.reset();
    if (const auto* ally = WithId(AllyGroupPlayerList, &WarModelPlayerInfo::ObjectID, from.ObjectID)) {
        // A copy, so later updates to the list don't alter the chosen fighter.
        BattleAllyPlayer = *ally;
        BattleAllyPlayer->PlayerName = ally->Name();
        // The server's list of allies lacks the player's icon and rank.
        BattleAllyPlayer->Icon = ChatLogModel::GetChatLog().SelfIconData;
        BattleAllyPlayer->Ranking = SelfRanking;
    }
    if (const auto* enemy = GetEnemyGroupPlayerByObjectID(to.ObjectID)) {
        BattleEnemyPlayer = *enemy;
        BattleEnemyPlayer->PlayerName = enemy->Name();
    }
}

void WarModel::ReuqestBattleJoin()
{
    // Without an enemy from the last touch there is nothing to ask for, and no request is sent.
    if (BattleEnemyPlayer) Sender().Send(C2A_request_war_enemy_detail{BattleEnemyPlayer->ObjectID});
}

void WarModel::RequestExitWarArea() { Sender().Send(C2A_request_war_exit_area{}); }

const WarModelEnemyPlayerInfo* WarModel::GetEnemyGroupPlayerByObjectID(std::uint32_t objectId) const
{
    return WithId(EnemyGroupPlayerList, &WarModelPlayerInfo::ObjectID, objectId);
}

const WarModelEnemyPlayerInfo* WarModel::GetEnemyGroupPlayerByDefenseID(std::uint32_t defensePlayerId) const
{
    return WithId(EnemyGroupPlayerList, &WarModelEnemyPlayerInfo::DefensePlayerId, defensePlayerId);
}

const WarFieldEffectInfo* WarModel::GetFieldEffectInfo(std::uint32_t defensePlayerId) const
{
    return WithId(FieldEffects, &WarFieldEffectInfo::DefensePlayerId, defensePlayerId);
}

// Replaces the player's own values as a whole, unlike the merges for the lists.
void WarModel::OnRecvUpdateSelfInfo(const war_self_information_struct& self)
{
    NumOfPlayersHasJoined = self.num_of_players_has_joined;
    SelfScore = self.score;
    ParticipatedCharacaterList = self.used_chara_serial;
    SelfFieldEffectInfoList = WarFieldEffectInfo::Of(self.passive_code);
    AttackCount = self.battle_count.count;
    AttackCountMax = self.battle_count.limit;
}

void WarModel::MergeEnemies(std::vector<war_field_enemy_information_struct> enemies)
{
    // The strongest enemy comes first, and enemies with equal bp keep the order in which they were
    // sent. The parameter is a copy, so sorting leaves the caller's data as it was.
    std::ranges::stable_sort(enemies, std::greater(), &war_field_enemy_information_struct::bp);
    for (int place = 0; const auto& told : enemies) {
        auto* enemy = WithId(EnemyGroupPlayerList, &WarModelEnemyPlayerInfo::DefensePlayerId, told.defense_player_id);
        if (!enemy) enemy = &EnemyGroupPlayerList.emplace_back();
        enemy->UpdateFieldInfo(told);
        // Places start at 1: enemies sent with a bp of 300, 500 and 400 get places 3, 1 and 2.
        enemy->BpRankingWithInGroup = ++place;
        // Called for each enemy once its data and place are set. The event for the whole list is
        // left to the listener, so the first fill of an area doesn't raise it.
        OnUpdateFieldEnemyInformationOne(*enemy);
    }
}

void WarModel::MergeAllies(const std::vector<war_field_ally_information_struct>& allies)
{
    for (const auto& told : allies) {
        auto* ally = WithId(AllyGroupPlayerList, &WarModelAllyPlayerInfo::AccountId, told.accountid);
        (ally ? *ally : AllyGroupPlayerList.emplace_back()).UpdateFieldInfo(told);
    }
    OnUpdateFieldAllyAccountData();
}

void WarModel::MergeEffects(const std::vector<war_field_effect_struct>& effects)
{
    for (const auto& told : effects) {
        auto* effect = WithId(FieldEffects, &WarFieldEffectInfo::DefensePlayerId, told.defense_player_id);
        // Must be worked out before the next statement overwrites the old state. An effect that is
        // new to the list has no old state and so doesn't count as changed.
        const bool hasChanged = effect && effect->IsEnable != told.enable;
        (effect ? *effect : FieldEffects.emplace_back()) = WarFieldEffectInfo::Of(told);
        if (hasChanged) OnUpdateFieldEffectOne(*effect);
    }
}

} // namespace yondel
