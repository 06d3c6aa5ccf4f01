/*
 * Turns the server's records of arena battles into values that windows can show without the
 * protocol's structs. A battle converts both its decks member by member, keeping their order and
 * their empty places.
 */
#include "battle/formations/versus/arena_battle_records.h"

#include "masterdata/helpers/character_table_helper.h"
#include "protocol/structs.h"

#include "engine/date_time.h"

namespace yondel {
namespace {

// The cap keeps a huge unsigned value from overflowing when it becomes signed milliseconds. For
// example, 86400 seconds become 86400000 milliseconds, which is 1970/01/02 00:00:00 where local
// time is UTC.
std::string LocalTimeText(std::uint64_t unixSeconds)
{
    constexpr std::uint64_t lastSecond = 253'402'300'799; // the end of the year 9999
    const DateTime time{static_cast<std::int64_t>(std::min(unixSeconds, lastSecond)) * 1000};
    return Calendar(time, Zone::Local).Text("yyyy/MM/dd HH:mm:ss");
}

} // namespace

ArenaBattleCharacterInfo::ArenaBattleCharacterInfo(const arena_character_struct& character)
    : CharacterCode(character.character_code)
{
    // An empty place keeps the zeros of its fields and no table row, so readers must check the
    // code or the row first.
    if (CharacterCode == 0) return;
    SerialId = character.serial;
    Level = character.level;
    Gender = character.gender;
    Bp = character.battle_power;
    CharacterData = CharacterTableHelper::GetCharacterData(CharacterCode);
}

ArenaBattleHistoryInfo::ArenaBattleHistoryInfo(const arena_battle_history_struct& battle)
    : BattleTimeString(LocalTimeText(battle.datetime)), IsAttackWon(battle.is_attacker_win),
      AttackerName(battle.attacker.info.name), AttackerRank(battle.attacker.info.rank),
      AttackerCharacterList(battle.attacker.deck.begin(), battle.attacker.deck.end()),
      DefenderName(battle.defender.info.name), DefenderRank(battle.defender.info.rank),
      DefenderCharacterList(battle.defender.deck.begin(), battle.defender.deck.end())
{
}

} // namespace yondel
