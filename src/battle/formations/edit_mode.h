#pragma once
#include "battle/formations/formation_character_hp_data.h"

namespace yondel {

/// The kind of battle that a team is edited or shown for.
enum class TeamEditMode {
    Normal,
    DailyBoss,
    LegendaryBoss,
    Tower,
    ElementTower,
    Regulation,
    InstanceDungeon,
    InstanceDungeonField,
    WarDefense,
    WarAtk,
    ArenaAtk,
    ArenaDefense,
    EnemyView,
    Enigma,
    Raid
};

/// In what the modes differ.
enum class ModeTrait {
    // What the editor shows.
    LeaderButton,
    DeckButton,
    EnemyButton,
    LeaderSkill,
    TeamName,
    NameEditButton,
    RegulationPanel,
    AllTeams, // as pages; otherwise one team only
    // What it does.
    StartsAtActiveTeam,
    LoadsDeck,    // a chosen deck replaces the team
    CaptionsLoad, // and its button says so
    KeepsHp,      // wounds last from battle to battle
    RefusesDead,
    LeaderCanLeave,
    Attacks, // other players, with each character only once
    Defends, // against them, with each character in one team only
};
bool HasTrait(TeamEditMode mode, ModeTrait trait);
inline bool IsVersus(TeamEditMode mode)
{
    return HasTrait(mode, ModeTrait::Attacks) || HasTrait(mode, ModeTrait::Defends);
}

/// Whether this character has already attacked in the war or the arena; false in the other modes.
bool IsCharacterUsed(TeamEditMode mode, std::uint32_t serial);
/// What his record says, or for one who hasn't fought yet the season. None without either.
std::optional<FormationCharacterHpData::EnigmaUse> EnigmaUseOf(const FormationCharacterHpData* record);

} // namespace yondel
