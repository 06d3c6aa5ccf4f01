#pragma once
#include "battle/formations/player_prefs_formation_controller.h"

namespace yondel {

/// The teams that the device keeps for a mode, one for each of its bosses, towers or dungeons.
class ModeTeam {
public:
    /// A tower's team needs no leader.
    enum class Needs { Leader, Anybody };
    explicit ModeTeam(std::string prefsKey, Needs needs = Needs::Leader) : store(std::move(prefsKey)), needs(needs) {}

    /// As the active team of a formation; none when there is none that can fight.
    std::optional<BattleFormation> Stored(std::uint32_t code) const;
    /// Without a stored one, the team in use is stored and answered. None while the server has told no teams.
    std::optional<BattleFormation> StoredOrAdopted(std::uint32_t code, const std::string& name) const;
    /// The stored one as it is sent.
    std::optional<battleformation_struct> ToSend(std::uint32_t code) const;
    void Save(std::uint32_t code, const std::string& name, const BattleFormationTeam& team) const;

    /// The editor saves while the mode's menu is closed, and doesn't know whose team it has: the menu says so first.
    void BeginEdit(std::uint32_t code, std::string name) { edited = {code, std::move(name)}; }
    void SaveEdited(const BattleFormation& formation) const;

private:
    PlayerPrefsFormationController store;
    Needs needs;
    std::optional<std::pair<std::uint32_t, std::string>> edited;
};

} // namespace yondel
