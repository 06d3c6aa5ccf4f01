#pragma once
#include "battle/formations/battle_formation.h"

#include <string>

namespace yondel {

struct PlayerPrefsFormationSlot {
    std::uint32_t FormationId = 0, Slot = 0, Serial = 0;
    void Fields(auto& f) { f("FormationId", FormationId), f("Slot", Slot), f("Serial", Serial); }

    bool IsEmpty() const { return Serial == 0; }
    Shared<CharacterInventoryInfo> InventoryInfo() const;
};

/// A team in the form in which the device stores it.
struct PlayerPrefsFormationData {
    PlayerPrefsFormationData() = default;
    PlayerPrefsFormationData(std::uint32_t serialCode, std::string name, const BattleFormationTeam& team);

    std::uint32_t SerialCode = 0; // the code of the boss, tower or dungeon that the team is for
    std::string Name;
    std::vector<PlayerPrefsFormationSlot> Slots;
    std::uint32_t FormationId = 0;
    std::uint64_t FormationCode = 0;
    std::uint32_t LeaderSerial = 0;
    void Fields(auto& f)
    {
        f("SerialCode", SerialCode), f("Name", Name), f("Slots", Slots), f("FormationId", FormationId);
        f("FormationCode", FormationCode), f("LeaderSerial", LeaderSerial);
    }

    /// Empties the slots of characters that the player no longer owns.
    void TrimFormation();
    bool IsEmpty() const;
    bool IsValid() const;
};

/// The teams that an account stores on the device under one key, each with a code. They are read again at each call.
class PlayerPrefsFormationController {
public:
    static constexpr std::uint32_t MAX_TEAM_NUMBER = 6;

    explicit PlayerPrefsFormationController(std::string prefsKey) : PrefsKey(std::move(prefsKey)) {}
    std::string PrefsKey;

    /// The most recently saved team comes first.
    std::vector<PlayerPrefsFormationData> FormationDataList() const;
    /// The team with this code, trimmed as by TrimFormation.
    std::optional<PlayerPrefsFormationData> GetFormationData(std::uint32_t serialCode) const;
    /// None when no team has this code, or the team can't fight any more.
    std::optional<BattleFormation> GetValidFormation(std::uint32_t serialCode) const;
    void Save(const PlayerPrefsFormationData& data) const;
    void DeleteAllFormationData() const;

    /// Returns six copies of the team, none of them active.
    static BattleFormation PlayerPrefsFormationToBattleFormation(const PlayerPrefsFormationData& data);
    static battleformation_struct PlayerPrefsFormationToStruct(const PlayerPrefsFormationData& data);

    /// The account's text under this key. Older versions stored teams for the whole device: the first account that
    /// reads them takes them over.
    static std::string ReadStore(const std::string& key);
};

} // namespace yondel
