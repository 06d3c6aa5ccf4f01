/*
 * Holds what the game knows about the current battle, and the deck of lent characters that the
 * player picks for a season. The deck is a list of codes with 0 for an empty slot; it becomes real
 * characters only when a regulation is given to look the codes up in. Load brings it in from the
 * device and Save writes it back, while changes to the deck stay in memory until Save is called.
 */
#include "colosseum/colosseum_id_and_flag.h"

#include "battle/formations/player_prefs_formation_controller.h"
#include "characters/character_inventory_info.h"
#include "colosseum/teams/colosseum_formation.h"
#include "core/player_prefs.h"
#include "field/scene/dummy_records.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/colosseum_table_helper.h"

#include "engine/json_record.h"
#include "engine/log.h"

namespace yondel {

namespace {

constexpr const char* TeamPrefsKey = "selectduel.team";

std::uint32_t Percent(std::uint64_t part, std::uint64_t whole)
{
    // Rounds down and never exceeds 100: 4500 of 6000 gives 75, 1 of 300 gives 0. A maximum of 0
    // gives 0 instead of a division by zero.
    return whole == 0 ? 0 : static_cast<std::uint32_t>(std::min(part, whole) * 100 / whole);
}

} // namespace

void ColosseumIDAndFlag::SetColosseumType(enum_colosseum_type::type type)
{
    // The exchange marks the type as set and tells whether it already was, in one step.
    if (!std::exchange(aiAlreadySet, true)) colosseumType = type;
}

std::uint32_t ColosseumIDAndFlag::SelfTowerHpRatio() const
{
    return Result ? Percent(Result->total_hp, Result->max_hp) : 0;
}

std::uint32_t ColosseumIDAndFlag::OpponentTowerHpRatio() const
{
    return Result ? Percent(Result->opponent_total_hp, Result->opponent_max_hp) : 0;
}

void ColosseumIDAndFlag::UpdateSelectDuelTeam(const ColosseumFormationTeam& formation)
{
    // Stops at the shorter of the two lists; slots beyond the end of a short formation keep their
    // codes.
    for (std::size_t i = 0; i < std::min(formation.FormationSlots.size(), MaxSlotnum); ++i)
        selectDuelTeaminfo.SelectDuelTeam[i] = formation.FormationSlots[i].ItemCode();
}

bool ColosseumIDAndFlag::IsFullSelectDuelTeam() const { return std::ranges::count(SelectDuelTeam(), 0u) == 0; }

std::vector<Shared<CharacterInventoryInfo>> ColosseumIDAndFlag::GetSelectDuelTeamInventoryList(
    std::uint64_t regulationId) const
{
    std::vector<Shared<CharacterInventoryInfo>> team;
    for (const std::uint64_t code : SelectDuelTeam()) {
        characterinformation_struct record = DummyRecords::MakeDummyCharacter(code, 0);
        // A code that the regulation doesn't lend keeps its dummy record, so the list stays
        // aligned with the slots.
        if (const auto lent = ColosseumSelectableTeamTableHelper::GetSelectableData(regulationId, code)) {
            record.code = lent->characterCode;
            record.level.level = lent->level;
            record.name = OrEmpty(CharacterTableHelper::GetCharacterData(record.code, 0)).name;
        }
        team.push_back(Shared<CharacterInventoryInfo>::Make(record));
    }
    return team;
}

ColosseumFormation ColosseumIDAndFlag::CreateSelectDuelsFormation(std::uint64_t regulationId) const
{
    return ColosseumFormation::OfLent(GetSelectDuelTeamInventoryList(regulationId));
}

void ColosseumIDAndFlag::Save() const { YondelPlayerPrefs::SetString(TeamPrefsKey, ToJson(selectDuelTeaminfo).Dump()); }

void ColosseumIDAndFlag::Load(std::uint64_t seasonId)
{
    const std::string text = PlayerPrefsFormationController::ReadStore(TeamPrefsKey);
    if (text.empty()) return;

    SelectDuelTeamInfo stored;
    Guard(TeamPrefsKey, [&] { ReadJson(Json::Parse(text), stored); });
    // A deck from another season becomes an empty one that carries the new season's id.
    if (stored.SelectDuelSeasonId != seasonId) stored = {seasonId};
    // The stored list may have any length, but UpdateSelectDuelTeam writes by index up to
    // MaxSlotnum.
    stored.SelectDuelTeam.resize(MaxSlotnum);
    selectDuelTeaminfo = std::move(stored);
    Save();
}

} // namespace yondel
