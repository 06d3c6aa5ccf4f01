/*
 * Keeps teams on the device as one text per key, with one entry for each serial code. Each read
 * parses the whole list and each save writes all of it again. Characters are stored by serial
 * only, so they are checked against the inventory when an entry is made and again when it is read.
 * Valid entries are then turned into the structures that the rest of the game uses for teams.
 */
#include "battle/formations/player_prefs_formation_controller.h"

#include "core/player_prefs.h"
#include "core/settings/game_config.h"
#include "core/settings/stored_lists.h"
#include "items/inventory/item_inventory_model.h"

namespace yondel {
namespace {

using Stored = PlayerPrefsSerialization<PlayerPrefsFormationData>;

// The team and all its slots get the id passed in, not the one stored in the data.
battleformation_struct createBattleformationStruct(const PlayerPrefsFormationData& data, std::uint32_t id)
{
    battleformation_struct team{id, data.FormationCode, data.LeaderSerial};
    for (const auto& slot : data.Slots) team.slots.push_back({id, slot.Slot, slot.Serial});
    return team;
}

} // namespace

Shared<CharacterInventoryInfo> PlayerPrefsFormationSlot::InventoryInfo() const
{
    // None for an empty place, and also for a serial that the player no longer owns.
    return IsEmpty() ? nullptr : ItemInventoryModel::Get().GetCharacterFromSerial(Serial);
}

PlayerPrefsFormationData::PlayerPrefsFormationData(
    std::uint32_t serialCode, std::string name, const BattleFormationTeam& team)
    : SerialCode(serialCode), Name(std::move(name)), FormationId(team.FormationId), FormationCode(team.FormationCode),
      LeaderSerial(team.LeaderSerial)
{
    for (const auto& slot : team.FormationSlots) Slots.push_back({slot.FormationId, slot.Slot, slot.Serial});
    TrimFormation();
}

void PlayerPrefsFormationData::TrimFormation()
{
    // Only the serial is cleared. The slot stays, so the other members keep their places.
    for (auto& slot : Slots)
        if (!slot.InventoryInfo()) slot.Serial = 0;
}

bool PlayerPrefsFormationData::IsEmpty() const
{
    return std::ranges::none_of(Slots, [](const auto& slot) { return bool(slot.InventoryInfo()); });
}

bool PlayerPrefsFormationData::IsValid() const
{
    // A leader serial of 0 equals that of an empty place, so a team like "-B" without a leader is
    // refused.
    return !IsEmpty() && std::ranges::none_of(Slots,
                             [this](const auto& slot) { return slot.Serial == LeaderSerial && !slot.InventoryInfo(); });
}

std::string PlayerPrefsFormationController::ReadStore(const std::string& key)
{
    // Teams once stored for the whole device move to the account that reads them first. An account
    // that already has the key keeps its own. The copy is written before the old one is deleted.
    if (!YondelPlayerPrefs::HasKey(key) && MyPlayerPrefs::HasKey(key)) {
        YondelPlayerPrefs::SetString(key, MyPlayerPrefs::GetString(key));
        MyPlayerPrefs::DeleteKey(key);
        Config::GetGameConfig().IsChangeNewPlayerPrefsFormationController = true;
    }
    return YondelPlayerPrefs::GetString(key);
}

std::vector<PlayerPrefsFormationData> PlayerPrefsFormationController::FormationDataList() const
{
    const std::string text = ReadStore(PrefsKey);
    // An empty text means that nothing is stored, and isn't parsed.
    return text.empty() ? Stored().target : FromText<Stored>(text).target;
}

std::optional<PlayerPrefsFormationData> PlayerPrefsFormationController::GetFormationData(std::uint32_t serialCode) const
{
    for (auto& data : FormationDataList()) {
        if (data.SerialCode != serialCode) continue;
        // Characters may have left the inventory since the team was saved.
        data.TrimFormation();
        return std::move(data);
    }
    return std::nullopt;
}

std::optional<BattleFormation> PlayerPrefsFormationController::GetValidFormation(std::uint32_t serialCode) const
{
    const auto data = GetFormationData(serialCode);
    return data && data->IsValid() ? std::optional(PlayerPrefsFormationToBattleFormation(*data)) : std::nullopt;
}

void PlayerPrefsFormationController::Save(const PlayerPrefsFormationData& data) const
{
    // The new entry goes first, and any older one with the same serial code is left out, so a code
    // occurs only once.
    Stored stored{{data}};
    for (auto& other : FormationDataList())
        if (other.SerialCode != data.SerialCode) stored.target.push_back(std::move(other));
    YondelPlayerPrefs::SetString(PrefsKey, ToText(std::move(stored)));
}

void PlayerPrefsFormationController::DeleteAllFormationData() const { YondelPlayerPrefs::DeleteKey(PrefsKey); }

BattleFormation PlayerPrefsFormationController::PlayerPrefsFormationToBattleFormation(
    const PlayerPrefsFormationData& data)
{
    std::vector<battleformation_struct> teams;
    // The same team is repeated under every id from 1 to MAX_TEAM_NUMBER, so a lookup finds it
    // whichever of these ids it uses.
    for (std::uint32_t id = 1; id <= MAX_TEAM_NUMBER; ++id) teams.push_back(createBattleformationStruct(data, id));
    return {0, 0, teams};
}

battleformation_struct PlayerPrefsFormationController::PlayerPrefsFormationToStruct(
    const PlayerPrefsFormationData& data)
{
    // Unlike the conversion above, this makes a single team that keeps its stored id.
    return createBattleformationStruct(data, data.FormationId);
}

} // namespace yondel
