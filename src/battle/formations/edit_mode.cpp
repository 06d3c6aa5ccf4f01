/*
 * Answers what a team editing mode allows, so that callers can ask for a trait instead of
 * comparing modes. HasTrait holds the whole table; a trait missing from a mode's list is off. The
 * other two functions look up limits on single characters in the war, arena and enigma models.
 */
#include "battle/formations/edit_mode.h"

#include "modes/arena/arena_model.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"

namespace yondel {

bool HasTrait(TeamEditMode mode, ModeTrait trait)
{
    using enum ModeTrait;
    // Compares the one requested trait with each listed one; true if one of them matches.
    const auto isAmong = [trait](auto... traits) { return ((trait == traits) || ...); };
    switch (mode) {
    case TeamEditMode::Normal:
        return isAmong(LeaderButton, DeckButton, LeaderSkill, TeamName, NameEditButton, AllTeams, StartsAtActiveTeam);
    case TeamEditMode::EnemyView:
        return isAmong(LeaderButton, DeckButton, LeaderSkill, TeamName, NameEditButton);
    case TeamEditMode::DailyBoss:
        return isAmong(LeaderButton, DeckButton, EnemyButton, TeamName, LoadsDeck, CaptionsLoad);
    case TeamEditMode::LegendaryBoss:
        return isAmong(LeaderButton, DeckButton, EnemyButton, TeamName, LoadsDeck);
    case TeamEditMode::Tower:
        return isAmong(
            DeckButton, EnemyButton, TeamName, LoadsDeck, CaptionsLoad, LeaderCanLeave, KeepsHp, RefusesDead);
    // Unlike in Tower, damage isn't carried over and dead characters aren't refused.
    case TeamEditMode::ElementTower:
        return isAmong(DeckButton, EnemyButton, TeamName, LoadsDeck, CaptionsLoad, LeaderCanLeave);
    case TeamEditMode::Regulation:
        return isAmong(LeaderButton, DeckButton, RegulationPanel, LoadsDeck, CaptionsLoad);
    case TeamEditMode::Raid:
        return isAmong(LeaderButton, DeckButton, RegulationPanel, LoadsDeck, CaptionsLoad, StartsAtActiveTeam);
    case TeamEditMode::InstanceDungeon:
        return isAmong(LeaderButton, DeckButton, LeaderSkill, TeamName, LoadsDeck);
    case TeamEditMode::InstanceDungeonField:
        return isAmong(LeaderButton, DeckButton, LeaderSkill, TeamName, KeepsHp, RefusesDead);
    case TeamEditMode::WarAtk:
    case TeamEditMode::ArenaAtk:
        return isAmong(LeaderButton, AllTeams, Attacks);
    case TeamEditMode::WarDefense:
    case TeamEditMode::ArenaDefense:
        return isAmong(LeaderButton, AllTeams, Defends, StartsAtActiveTeam);
    case TeamEditMode::Enigma:
        return isAmong(LeaderButton, KeepsHp);
    }
    // Each enumerator returns above, so this is for values outside the enumeration.
    return false;
}

bool IsCharacterUsed(TeamEditMode mode, std::uint32_t serial)
{
    // 0 is the serial of an empty slot.
    if (serial == 0) return false;
    if (mode == TeamEditMode::WarAtk) return WarModel::Get().IsCharacterUsed(serial);
    return mode == TeamEditMode::ArenaAtk && ArenaModel::Get().IsCharacterUsed(serial);
}

std::optional<FormationCharacterHpData::EnigmaUse> EnigmaUseOf(const FormationCharacterHpData* record)
{
    // A missing record and one without enigma data are treated alike: the season supplies the
    // limit.
    if (record && record->Enigma) return record->Enigma;
    const auto season = EnigmaModel::Get().CurrentSeasonData();
    if (!season) return std::nullopt;
    // Only the limit is set; the other members keep their defaults, as for a character who hasn't
    // fought.
    return FormationCharacterHpData::EnigmaUse{.LimitUsedCount = season->limitUseCountPerCharacter};
}

} // namespace yondel
