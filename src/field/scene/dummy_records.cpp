/*
 * Fills protocol structures from a few arguments and the master data, so that code written for
 * server messages can work with them. The battle builders share Fighter for the fields that they
 * have in common. ReadOfflineBattleSettings turns lines of text into calls of those builders and
 * sorts the results into the lists of one battle. The builders keep nothing between calls, and
 * each returns its record by value.
 */
#include "field/scene/dummy_records.h"

#include "core/text/control_text.h"
#include "core/text/reading_place.h"
#include "core/ui_utility.h"
#include "field/map/data_line.h"
#include "masterdata/helpers/character_table_helper.h"

namespace yondel {

namespace {

// Owner and team tell the kinds of fighter apart: a player is made with 1 and 0, a monster with 0
// and 1, a yondel with 1 and 1. Everybody starts with full health, 100 of 100.
battle_baseinformation_struct Fighter(
    std::uint32_t objectId, std::uint32_t owner, std::uint32_t team, const vector3_direction_struct& pos)
{
    return {.battleobjectid = objectId,
        .ownerid = owner,
        .teamid = team,
        .hp = 100,
        .maxhp = 100,
        .position = pos,
        .scale = 1};
}

} // namespace

characterinformation_struct DummyRecords::MakeDummyCharacter(std::uint64_t code, std::uint32_t gender)
{
    constexpr std::size_t avatarParts = 11;
    const CharacterData& data = OrEmpty(CharacterTableHelper::GetCharacterData(code, gender));
    characterinformation_struct character{.code = code,
        .level = {.level = 1, .expericence = 1},
        .avatar = std::vector<std::uint64_t>(avatarParts),
        .equipment = {{.itemcode = data.defaultSlot1EquipItem}, {.itemcode = data.defaultSlot2EquipItem}}};
    // The list starts as 11 zeros and only this entry is filled. The index isn't checked, so
    // enum_avatar_index::gender has to stay below avatarParts.
    character.avatar[enum_avatar_index::gender] = gender;
    return character;
}

field_self_playerinformation_struct DummyRecords::MakeDummyPlayer(
    std::uint32_t objectid, std::uint64_t characterCode, std::uint32_t gender, std::string name)
{
    // Only the base information and the displayed character are filled. The rest, such as the
    // position and yondelinfo, keeps its defaults.
    field_self_playerinformation_struct player;
    player.displayinfo.blockobject.baseinformatin = {.objectid = objectid, .name = std::move(name), .scale = {1, 1, 1}};
    player.displayinfo.displayercharacter = MakeDummyCharacter(characterCode, gender);
    return player;
}

block_data_struct DummyRecords::MakeDummyNpc(
    std::uint32_t area, std::uint32_t block, std::uint64_t mobCode, std::uint32_t objectId)
{
    // Called once for x and once for z, so the two are drawn independently.
    const auto near = [] { return static_cast<float>(UIUtility::Random(-1, 0)); };
    const baseinformation_struct monster{.objectid = objectId,
        .name = "test_mob",
        .type = enum_baseobject_type::monstercharacter,
        .code = mobCode,
        .position = {.areaid = area, .blockid = block, .position = {.x = near(), .z = near()}},
        .scale = {1, 1, 1}};
    // The area and block numbers are only in the monster's position; the block's own fields keep
    // their defaults.
    return {.blockobjects = {{.baseinformatin = monster}}};
}

battle_characterinformation_struct DummyRecords::MakeDummyBattlePlayer(
    std::uint32_t objectId, std::uint64_t characterCode, std::uint32_t level, const vector3_direction_struct& pos)
{
    const auto& skills = OrEmpty(OrEmpty(CharacterTableHelper::GetCharacterData(characterCode)).skill);
    battle_characterinformation_struct player{.baseinformation = Fighter(objectId, 1, 0, pos),
        .characterinfo = {.code = characterCode, .level = {.level = level}},
        .defaultskill = {.skillcode = skills.defaultSkillCode},
        .aiselectmode = 1};
    // Codes of 0 are left out, so the result can be shorter than the list: 5, 0, 7 gives two
    // skills.
    for (const std::uint64_t code : skills.activeSkillCodeList)
        if (code != 0) player.activeskill.push_back({.skillcode = code});
    return player;
}

battle_monster_struct DummyRecords::MakeDummyBattleMonster(
    std::uint32_t objectId, std::uint32_t mobCode, const vector3_direction_struct& pos, std::uint32_t parent)
{
    battle_monster_struct monster{.code = mobCode, .baseinformation = Fighter(objectId, 0, 1, pos)};
    monster.baseinformation.modelsocket.parentobjectid = parent;
    return monster;
}

battle_yondel_struct DummyRecords::MakeDummyBattleYondel(std::uint32_t objectId, const vector3_direction_struct& pos)
{
    battle_yondel_struct yondel{
        .bodycode = dummyYondelBodyCode, .level = 1, .baseinformation = Fighter(objectId, 1, 1, pos)};
    yondel.baseinformation.name = "ヨンデル";
    return yondel;
}

void DummyRecords::ReadOfflineBattleSettings(battle_initialize_object_struct& st)
{
    const std::string name = "BlockCheck/offline_battle_settings";
    // The lists are emptied first, so they end up with the records of this file only. Other fields
    // of `st` are left as they are.
    st.characters.clear();
    st.monsters.clear();
    st.yondels.clear();
    ReadingPlace place(name);
    for (const std::string& text : ControlText::ReadData(name)) {
        // Advances for every line, before any can be skipped, so that a complaint refers to the
        // right one.
        place.NextLine();
        DataLine line(text);
        // The record has already been built when this runs, so IsGood covers all the fields read
        // for it. One made from a bad line is thrown away here.
        const auto keep = [&](auto& list, auto record) {
            if (line.IsGood())
                list.push_back(std::move(record));
            else
                ReadingPlace::Complain("unreadable line", text);
        };
        // A line whose first word is none of the three kinds is passed over without a complaint,
        // so "//player" works as a way to disable a line.
        const std::string_view kind = line.Text();
        const auto id = line.Number<std::uint32_t>();
        if (kind == "player") {
            // Each read advances the line, and C++ doesn't fix the order in which arguments are
            // evaluated. The fields are therefore read into locals first, and at most one read is
            // left in the call.
            const auto code = line.Number<std::uint64_t>();
            const auto level = line.Number<std::uint32_t>();
            keep(st.characters, MakeDummyBattlePlayer(id, code, level, line.Place()));
        } else if (kind == "mob") {
            // The parent stands before the code in the file, and declarators are evaluated from
            // left to right. "mob,3,1,77,9,4,5,6,180" gives id 3, parent 1 and code 77; 9 is
            // skipped, and the place is 4, 5, 6 with direction 180.
            const auto parent = line.Number<std::uint32_t>(), code = line.Number<std::uint32_t>();
            line.Number<std::uint32_t>(); // skips the monster's level, which a dummy doesn't have
            keep(st.monsters, MakeDummyBattleMonster(id, code, line.Place(), parent));
        } else if (kind == "yondel") {
            keep(st.yondels, MakeDummyBattleYondel(id, line.Place()));
        }
    }
}

} // namespace yondel
