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

/// The features in which the modes differ.
enum class ModeTrait {
    // Elements that the editor shows.
    LeaderButton,
    DeckButton,
    EnemyButton,
    LeaderSkill,
    TeamName,
    NameEditButton,
    RegulationPanel,
    AllTeams, // all teams as pages; otherwise one team only
    // Ways in which the editor behaves.
    StartsAtActiveTeam,
    LoadsDeck,    // a chosen deck replaces the team
    CaptionsLoad, // the deck button's caption says "load"
    KeepsHp,      // characters keep their damage from battle to battle
    RefusesDead,
    LeaderCanLeave,
    Attacks, // attacks other players; a character can attack only once
    Defends, // defends against other players; a character can be in one team only
};
bool HasTrait(TeamEditMode mode, ModeTrait trait);
inline bool IsVersus(TeamEditMode mode)
{
    return HasTrait(mode, ModeTrait::Attacks) || HasTrait(mode, ModeTrait::Defends);
}

/// Whether this character has already attacked in the war or the arena; false in the other modes.
bool IsCharacterUsed(TeamEditMode mode, std::uint32_t serial);
/// How often a character can still fight in the enigma: from its record or, if it hasn't fought yet, from the season.
/// None without either.
std::optional<FormationCharacterHpData::EnigmaUse> EnigmaUseOf(const FormationCharacterHpData* record);

} // namespace yondel
