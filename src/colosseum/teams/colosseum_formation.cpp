/*
 * Models decks as slots that pair a serial with a character record, and converts them from and to
 * the protocol's structs. Where a record comes from depends on the constructor: the player's
 * inventory, another player's data, the characters of a battle or lent ones. Serial and record
 * have to change together: UpdateSerial looks the record up by its serial, and UpdateInventory
 * takes the serial from the record. The structs for the server carry serials without records.
 */
#include "colosseum/teams/colosseum_formation.h"

#include "characters/character_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "protocol/structs.h"

namespace yondel {

namespace {

using Character = Shared<CharacterInventoryInfo>;

template <class Items, class Number> auto* Numbered(Items& items, Number number, int index)
{
    // Index 0 finds number 1. An index of -1 would wrap around to number 0, which is the default
    // of an unnumbered item, hence the check for negative indexes. The result points into the
    // vector, so adding an item can make it invalid.
    const auto found = std::ranges::find(items, static_cast<std::uint32_t>(index) + 1, number);
    return index < 0 || found == items.end() ? nullptr : &*found;
}

template <class Test> int IndexWhere(const std::vector<ColosseumFormationSlot>& slots, Test test)
{
    const auto found = std::ranges::find_if(slots, test);
    return found == slots.end() ? -1 : static_cast<int>(found - slots.begin());
}

std::uint32_t GetLevel(std::uint64_t code, std::uint32_t expericence, std::uint32_t gender)
{
    const auto expCode = OrEmpty(CharacterTableHelper::GetCharacterData(code, gender)).expCode;
    return OrEmpty(CharacterExpTableHelper::GetCharacterLevelParamByNowTotalExp(expCode, expericence)).level;
}

template <class Code> std::vector<Code> RemakeSkillData(std::vector<Code> skills)
{
    // Drops empty codes and closes the gaps: 5, 0, 7 becomes 5, 7, so a position no longer tells
    // which place a skill had.
    std::erase(skills, Code{});
    return skills;
}

Character RecordOf(const colosseum_characterinformation_struct& sent)
{
    characterinformation_struct info;
    info.serial = sent.serial;
    info.code = sent.code;
    info.level = sent.level;
    // Has to follow the copy of `level`, which would overwrite it. The level is worked out from
    // the experience; the first avatar entry serves as the gender, or 0 without an avatar.
    info.level.level = GetLevel(
        sent.code, sent.level.expericence, sent.avatar.empty() ? 0 : static_cast<std::uint32_t>(sent.avatar.front()));
    info.hp = sent.hp;
    info.avatar = sent.avatar;
    info.equipment = sent.equipment;
    info.accessories = sent.accessories;
    info.anima_enhance_checkpoints = sent.anima_enhance_checkpoints;
    info.defaultskill = sent.defaultskill;
    info.activeskill = RemakeSkillData(sent.activeskill);
    info.passiveskill = RemakeSkillData(sent.passiveskill);
    return Character::Make(info);
}

} // namespace

ColosseumFormationSlot::ColosseumFormationSlot(const colosseum_team_slot_struct& slot)
    : TeamId(slot.team_id), Slot(slot.slot)
{
    UpdateSerial(slot.serial);
}

ColosseumFormationSlot::ColosseumFormationSlot(
    std::uint32_t num, const colosseum_characterinformation_struct& colosseumChara)
    : ColosseumFormationSlot(num, RecordOf(colosseumChara))
{
}

ColosseumFormationSlot::ColosseumFormationSlot(
    std::uint32_t num, const field_player_information_struct& player_info, const colosseum_team_slot_struct& slot)
    : Slot(num), Serial(slot.serial)
{
    const auto& all = player_info.characters_info;
    const auto found = std::ranges::find(all, Serial, &characterinformation_struct::serial);
    // An unknown serial is kept with a null record, so IsEmpty is false although there is no
    // character to show. The test for 0 keeps an empty slot from matching a record whose serial is
    // 0.
    if (Serial != 0 && found != all.end()) InventoryInfo = Character::Make(*found);
}

ColosseumFormationSlot::ColosseumFormationSlot(std::uint32_t num, Character characterInfo) : Slot(num)
{
    UpdateInventory(std::move(characterInfo));
}

std::uint64_t ColosseumFormationSlot::ItemCode() const { return InventoryInfo ? InventoryInfo->ItemCode : 0; }

void ColosseumFormationSlot::UpdateSerial(std::uint32_t serial, bool isIgnoreEmpty)
{
    // `isIgnoreEmpty` matters for serial 0 alone: the slot then gets a blank record instead of
    // null, and IsFilled counts it as filled.
    Serial = serial;
    if (serial != 0)
        InventoryInfo = ItemInventoryModel::Get().CharacterInventoryInfoDic().Find(serial);
    else
        InventoryInfo = isIgnoreEmpty ? Character::Make() : Character();
}

void ColosseumFormationSlot::UpdateInventory(Character characterInfo)
{
    // Read before the move below, which takes the record out of `characterInfo`. A lent character
    // leaves the serial at 0, so IsEmpty is true for it, and IsTaken goes by its code.
    Serial = characterInfo ? characterInfo->Serial : 0;
    InventoryInfo = std::move(characterInfo);
}

std::uint32_t ColosseumFormationSlot::ToEmpty(bool isIgnoreEmpty)
{
    const std::uint32_t held = Serial;
    UpdateSerial(0, isIgnoreEmpty);
    return held;
}

colosseum_team_slot_struct ColosseumFormationSlot::GetColosseumTeamSlotStruct() const
{
    return {.team_id = TeamId, .slot = Slot, .serial = Serial};
}

ColosseumFormationTeam::ColosseumFormationTeam(const colosseum_team_struct& team)
    : TeamId(team.team_id), TeamName(team.team_name), FormationSlots(team.slots.begin(), team.slots.end())
{
    std::ranges::stable_sort(FormationSlots, {}, &ColosseumFormationSlot::Slot);
}

ColosseumFormationTeam::ColosseumFormationTeam(
    const field_player_information_struct& player_info, const colosseum_team_struct& team)
    : TeamId(team.team_id), TeamName(team.team_name)
{
    // Slots are numbered by their place in the list, and the number that was sent isn't used:
    // slots sent as 3, 1 become 1, 2.
    for (std::uint32_t num = 0; const auto& slot : team.slots) FormationSlots.emplace_back(++num, player_info, slot);
}

ColosseumFormationTeam::ColosseumFormationTeam(const std::vector<colosseum_characterinformation_struct>& characters)
{
    for (std::uint32_t num = 0; const auto& character : characters) FormationSlots.emplace_back(++num, character);
}

ColosseumFormationSlot* ColosseumFormationTeam::Slot(int index)
{
    return Numbered(FormationSlots, &ColosseumFormationSlot::Slot, index);
}

const ColosseumFormationSlot* ColosseumFormationTeam::Slot(int index) const
{
    return Numbered(FormationSlots, &ColosseumFormationSlot::Slot, index);
}

std::vector<Character> ColosseumFormationTeam::Characters() const
{
    std::vector<Character> characters;
    for (const auto& slot : FormationSlots) characters.push_back(slot.InventoryInfo);
    return characters;
}

// Goes through a struct that has serials but no records. Lent characters are therefore lost, as
// serial 0 gives a null record.
ColosseumFormationTeam ColosseumFormationTeam::Copy() const { return ColosseumFormationTeam(GetColosseumTeamStruct()); }

void ColosseumFormationTeam::UpdateSerial(int index, std::uint32_t serial)
{
    if (auto* slot = Slot(index)) slot->UpdateSerial(serial);
}

void ColosseumFormationTeam::UpdateCharacter(int index, Character inventory)
{
    if (auto* slot = Slot(index)) slot->UpdateInventory(std::move(inventory));
}

bool ColosseumFormationTeam::Change(int from, int to, bool isIgnoreEmpty)
{
    auto *source = Slot(from), *target = Slot(to);
    // In a lent team each serial is 0, so an empty source can't be told by it and isn't refused.
    // An empty target is fine: with serial 7 in slot 1 and 0 in slot 2, the swap moves 7 to slot 2
    // and empties slot 1.
    if (!source || !target || (source->IsEmpty() && !isIgnoreEmpty)) return false;
    std::swap(source->Serial, target->Serial);
    std::swap(source->InventoryInfo, target->InventoryInfo);
    // Numbers and team ids stay with their slots. Lent characters skip the new lookup, since
    // serial 0 would replace their records with null.
    if (!isIgnoreEmpty)
        for (auto* slot : {source, target}) slot->UpdateSerial(slot->Serial);
    return true;
}

void ColosseumFormationTeam::Delete(int index, bool isIgnoreEmpty)
{
    if (auto* slot = Slot(index)) slot->ToEmpty(isIgnoreEmpty);
}

void ColosseumFormationTeam::DeleteAll(bool isIgnoreEmpty)
{
    for (auto& slot : FormationSlots) slot.ToEmpty(isIgnoreEmpty);
}

bool ColosseumFormationTeam::HasCharacter(int index) const { return Slot(index) && !Slot(index)->IsEmpty(); }

bool ColosseumFormationTeam::IsCharacterInParty(std::uint32_t serial) const
{
    return std::ranges::count(FormationSlots, serial, &ColosseumFormationSlot::Serial) > 0;
}

int ColosseumFormationTeam::GetIndexBySerial(std::uint32_t serial) const
{
    // Serial 0 gives -1 even if a slot is empty, unlike in IsCharacterInParty.
    return IndexWhere(FormationSlots, [=](const auto& slot) { return serial != 0 && slot.Serial == serial; });
}

int ColosseumFormationTeam::GetIndexBySerialAndCode(std::uint32_t serial, std::uint64_t itemCode) const
{
    // Lent characters share serial 0, so the code decides. Without the check for a record, a slot
    // that has none would match serial 0 with code 0.
    return IndexWhere(FormationSlots,
        [=](const auto& slot) { return slot.Serial == serial && slot.InventoryInfo && slot.ItemCode() == itemCode; });
}

int ColosseumFormationTeam::GetCountCharacterExist(bool isIgnoreEmpty) const
{
    return static_cast<int>(std::ranges::count_if(
        FormationSlots, [=](const auto& slot) { return isIgnoreEmpty ? slot.IsTaken() : !slot.IsEmpty(); }));
}

bool ColosseumFormationTeam::IsFilled() const
{
    return std::ranges::all_of(FormationSlots, [](const auto& slot) { return bool(slot.InventoryInfo); });
}

colosseum_team_struct ColosseumFormationTeam::GetColosseumTeamStruct() const
{
    colosseum_team_struct team{.team_id = TeamId, .team_name = TeamName};
    for (const auto& slot : FormationSlots) team.slots.push_back(slot.GetColosseumTeamSlotStruct());
    return team;
}

ColosseumFormation::ColosseumFormation(
    std::uint32_t maxmember, std::uint32_t activTeamId, const std::vector<colosseum_team_struct>& teams)
    : ActiveTeamId(activTeamId), MaxMember(maxmember), FormationTeams(teams.begin(), teams.end())
{
}

ColosseumFormation::ColosseumFormation(std::uint32_t maxmember, std::uint32_t activTeamId,
    const field_player_information_struct& player_info, const std::vector<colosseum_team_struct>& teams)
    : ActiveTeamId(activTeamId), MaxMember(maxmember)
{
    for (const auto& team : teams) FormationTeams.emplace_back(player_info, team);
}

ColosseumFormation ColosseumFormation::OfLent(const std::vector<Character>& characters)
{
    constexpr std::uint32_t slots = 10;
    ColosseumFormation formation;
    ColosseumFormationTeam& team = formation.FormationTeams.emplace_back();
    // Matches the default ActiveTeamId, so that GetActiveTeam finds this team.
    team.TeamId = 1;
    // Characters past the tenth are left out, and missing ones get a blank record: 3 characters
    // leave slots 4 to 10 blank.
    for (std::uint32_t i = 0; i < slots; ++i)
        team.FormationSlots.emplace_back(i + 1, i < characters.size() ? characters[i] : Character::Make());
    return formation;
}

ColosseumFormationTeam* ColosseumFormation::Team(int teamIndex)
{
    return Numbered(FormationTeams, &ColosseumFormationTeam::TeamId, teamIndex);
}

const ColosseumFormationTeam* ColosseumFormation::Team(int teamIndex) const
{
    return Numbered(FormationTeams, &ColosseumFormationTeam::TeamId, teamIndex);
}

void ColosseumFormation::UpdateSlotInfo(int team, int position, std::uint32_t serial)
{
    if (auto* found = Team(team)) found->UpdateSerial(position, serial);
}

bool ColosseumFormation::IsCharacterInParty(std::uint32_t serial) const
{
    return std::ranges::any_of(FormationTeams, [=](const auto& team) { return team.IsCharacterInParty(serial); });
}

void ColosseumFormation::CopyAndAddTeam(std::uint32_t id, const ColosseumFormationTeam& team)
{
    // Copied before the vector grows, as `team` may be one of its own elements. The slots need the
    // new id too, because each writes its own TeamId into the struct for the server.
    ColosseumFormationTeam copy = team.Copy();
    copy.TeamId = id;
    for (auto& slot : copy.FormationSlots) slot.TeamId = id;
    FormationTeams.push_back(std::move(copy));
}

bool ColosseumFormation::operator==(const ColosseumFormation& other) const
{
    const auto content = [](const ColosseumFormationTeam& team) {
        // Empty slots are left out, so ten empty slots compare equal to no slots, and the order of
        // the slots doesn't matter, though that of the teams does. Characters with serial 0 count
        // as empty, and neither MaxMember nor the records are compared.
        std::map<std::uint32_t, std::uint32_t> members; // keyed by slot
        for (const ColosseumFormationSlot& slot : team.FormationSlots)
            if (!slot.IsEmpty()) members[slot.Slot] = slot.Serial;
        return std::tuple(team.TeamId, team.TeamName, members);
    };
    return ActiveTeamId == other.ActiveTeamId &&
           std::ranges::equal(FormationTeams, other.FormationTeams, {}, content, content);
}

std::vector<colosseum_team_struct> ColosseumFormation::TeamStructs() const
{
    std::vector<colosseum_team_struct> teams;
    for (const auto& team : FormationTeams) teams.push_back(team.GetColosseumTeamStruct());
    return teams;
}

} // namespace yondel
