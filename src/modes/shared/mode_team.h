#pragma once
#include "battle/formations/player_prefs_formation_controller.h"

namespace yondel {

/// The teams that the device stores for a mode, one for each of its bosses, towers or dungeons.
class ModeTeam {
public:
    /// What a team must have to fight. A tower's team needs no leader.
    enum class Needs { Leader, Anybody };
    explicit ModeTeam(std::string prefsKey, Needs needs = Needs::Leader) : store(std::move(prefsKey)), needs(needs) {}

    /// The stored team, as the active team of a formation. None if there is none that can fight.
    std::optional<BattleFormation> Stored(std::uint32_t code) const;
    /// If there is no stored team, stores and returns the team in use. None until the server has sent the player's
    /// teams.
    std::optional<BattleFormation> StoredOrAdopted(std::uint32_t code, const std::string& name) const;
    /// The stored team in the form of the messages.
    std::optional<battleformation_struct> ToSend(std::uint32_t code) const;
    void Save(std::uint32_t code, const std::string& name, const BattleFormationTeam& team) const;

    /// The menu must call this before it opens the editor, which saves while the menu is closed and doesn't know whose
    /// team it edits.
    void BeginEdit(std::uint32_t code, std::string name) { edited = {code, std::move(name)}; }
    void SaveEdited(const BattleFormation& formation) const;

private:
    PlayerPrefsFormationController store;
    Needs needs;
    std::optional<std::pair<std::uint32_t, std::string>> edited;
};

} // namespace yondel
