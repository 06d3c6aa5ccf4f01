/*
 * Converts the server's messages into the war's records of groups, effects, allies and enemies. An
 * enemy's record is filled in stages: UpdateFieldInfo takes the summary from the field,
 * UpdateBattleInfo lays the details of a battle over it, and UpdateDeckInfo unpacks teams and
 * characters. Names and account ids that a message lacks are looked up in the player's object in
 * the field.
 */
#include "modes/war/war_records.h"

#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "modes/war_models.h"

namespace yondel {

namespace {

// Null if there is no field at the moment, so callers must check the result.
FieldObjectData* FigureOf(std::uint32_t objectId)
{
    const auto& field = FieldManager::GetInstance();
    return field ? field->GetFieldData(objectId) : nullptr;
}

} // namespace

WarGroupInfo WarGroupInfo::Of(const war_group_information_struct& group)
{
    return {group.group_id, WarSpecies(group.species), WarModel::GetTeamNameWithWorld(group),
        group.live_character_count, group.total_character_count};
}

WarFieldEffectInfo WarFieldEffectInfo::Of(const war_field_effect_struct& effect)
{
    return {effect.enable, effect.passive_code, effect.defense_player_id,
        PassiveSkillTableHelper::GetPassiveSkillData(effect.passive_code), effect.effect_id};
}

std::vector<WarFieldEffectInfo> WarFieldEffectInfo::Of(const std::vector<std::uint32_t>& passiveCodes)
{
    std::vector<WarFieldEffectInfo> effects;
    // Bare codes say nothing of a state, so the effects are marked as enabled; otherwise
    // ActiveSkill would return no skill for them.
    for (const std::uint32_t code : passiveCodes)
        effects.push_back(Of(war_field_effect_struct{.passive_code = code, .enable = true}));
    return effects;
}

std::string WarModelPlayerInfo::Name() const
{
    // A stored name wins, and the field is searched only without one. If no object is found
    // either, the result is empty.
    const FieldObjectData* figure = PlayerName.empty() ? FigureOf(ObjectID) : nullptr;
    return figure ? figure->Name : PlayerName;
}

void WarModelAllyPlayerInfo::UpdateFieldInfo(const war_field_ally_information_struct& ally)
{
    ObjectID = ally.objectid;
    AccountId = ally.accountid;
    if (const FieldObjectData* figure = FigureOf(ObjectID); figure && AccountId == 0) AccountId = figure->AccountID();
    PlayerName = ally.name;
    // Name reads PlayerName and ObjectID, so both are set first. Storing its result keeps a name
    // found in the field even after the object is gone.
    PlayerName = Name();
    State = ally.state;
    // The count is capped at the limit because the numbers are unsigned: 5 battles of 3 leave 0
    // instead of wrapping round to a huge number.
    RemainingBattleCount = ally.battle_count.limit - std::min(ally.battle_count.count, ally.battle_count.limit);
}

FormationHpList WarModelEnemyPlayerInfo::GetCharacterHpData() const
{
    FormationHpList list;
    for (const WarCharacterInfo& character : CharacterInfoList) list.push_back({character.Serial, character.HpRate});
    return list;
}

void WarModelEnemyPlayerInfo::UpdateFieldInfo(const war_field_enemy_information_struct& enemy)
{
    ObjectID = enemy.objectid;
    FieldMapDisplayID = enemy.display_number;
    DefensePlayerId = enemy.defense_player_id;
    AllDeckBP = enemy.bp;
    AliveCharacterCount = enemy.chara_count_info.live_count;
    TotalCharacterCount = enemy.chara_count_info.total_count;
    Icon = {.type = enemy.icon.type, .code = enemy.icon.code};
    WinCount = enemy.record.win_count;
    LoseCount = enemy.record.lose_count;
    Ranking = enemy.record.ranking;
}

void WarModelEnemyPlayerInfo::UpdateBattleInfo(
    const war_enemy_detail_struct& detail, const WarModelEnemyPlayerInfo* onField)
{
    // Must come first, as it overwrites the whole record. It brings what the details lack, such as
    // the display number and the counts of characters, and the lines below replace the rest.
    if (onField) *this = *onField;
    ObjectID = detail.objectid;
    PlayerName = onField ? onField->Name() : "";
    // The name known from the field is preferred, and the message's name only fills a gap.
    if (PlayerName.empty()) PlayerName = detail.name;
    Ranking = detail.ranking;
    WarFieldEffectInfoList = WarFieldEffectInfo::Of(detail.passive_code);
    UpdateDeckInfo(detail.deck_detail);
}

void WarModelEnemyPlayerInfo::UpdateDeckInfo(const war_deck_detail_struct& deck)
{
    AllDeckBP = deck.bp.empty() ? 0 : deck.bp.front();
    TeamBPList = deck.bp;
    CharacterInfoList.clear();
    std::vector<BattleFormationTeam::ForeignCharacter> members;
    for (const war_character_struct& one : deck.characters) {
        // A serial that is listed twice is taken once, with its first entry, so that it isn't
        // counted twice among the living or the total.
        if (std::ranges::count(CharacterInfoList, one.serial, &WarCharacterInfo::Serial) != 0) continue;
        CharacterInfoList.push_back({one.serial, one.effect_count, one.hprate});
        members.push_back(
            {one.serial, CharacterTableHelper::GetCharacterData(one.character_code, one.gender), one.level});
    }
    DefenseFormationTeams.clear();
    // Runs after the loop above because each team is given the complete list of characters to find
    // its own in.
    for (const battleformation_struct& team : deck.formation) DefenseFormationTeams.emplace_back(team, members);
}

void WarModelEnemyPlayerInfo::UpdateAliveCharacterCount()
{
    AliveCharacterCount = TotalCharacterCount = 0;
    for (const FormationCharacterHpData& character : GetCharacterHpData()) {
        // Entries with serial 0 stand for no character. Of the serials 11 alive, 0, and 12 dead,
        // the total is 2 and the living are 1.
        if (character.Serial == 0) continue;
        ++TotalCharacterCount;
        if (!character.IsDead()) ++AliveCharacterCount;
    }
}

} // namespace yondel
