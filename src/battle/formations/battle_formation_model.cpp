/*
 * Holds the player's stored teams as a draft and keeps them in step with the server. UpdateInfo
 * puts changes into the draft and sends them, and the reply is passed on to the draft; an update
 * from the server goes in through Take. Events are raised after the fields are set. The queries
 * start from the active team or from ownedCodes and look up characters and rows anew at each call.
 */
#include "battle/formations/battle_formation_model.h"

#include "boot/common_dialog_template.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/lookup.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/items.h"

#include <cmath>

namespace yondel {
namespace {

// Without "Lv", find gives npos, for which substr would throw; capped at the length, it leaves the
// level empty. "WedgeLv2" gives 5, which splits it into "Wedge" and "Lv2".
std::size_t LevelStart(std::string_view name) { return std::min(name.find("Lv"), name.size()); }

} // namespace

void BattleFormationModel::Listen()
{
    using M = BattleFormationModel;
    Hear<&M::OnReseiveBattleFormationInfo, &M::OnResponseChangeBattleForamtion, &M::OnResponseBattleForamtionList,
        &M::OnResponseGetBattleForamtion>();
}

void BattleFormationModel::RequestInfo()
{
    Sender().Send(C2A_request_battleformation_information{});
    Sender().Send(C2A_request_battleformationlist{});
}

void BattleFormationModel::UpdateInfo(const BattleFormation& edited)
{
    // The draft takes the teams before the request leaves, so that it already holds them when the
    // reply is passed to Answer.
    Get().formation.Send(edited);
    Sender().Send(C2A_request_change_battleformation{
        .active_formation_id = edited.ActiveFormationId, .update_formation = edited.GetBattleFormationStructs()});
}

void BattleFormationModel::RequestGetFormation(std::uint64_t code, std::uint32_t campaignCode)
{
    Sender().Send(C2A_request_get_battleformation{.formation_code = code, .campaigncode = campaignCode});
}

void BattleFormationModel::OnReseiveBattleFormationInfo(const A2C_update_battleformation& update)
{
    formation.Take(BattleFormation(0, update.active_formation_id, update.formations));
    const BattleFormationTeam* active = GetActiveFormationTeam();
    // Set before the event, so that its handlers read the new leader.
    if (active) leaderSerial = active->LeaderSerial;
    OnReceiveInfo(*formation);
    if (active) UserInfoModel::Get().UpdateSelfDefaultFieldAvatar();
}

void BattleFormationModel::OnResponseChangeBattleForamtion(const A2C_response_change_battleformation& reply)
{
    const bool isAccepted = reply.result == enum_result_state::success;
    // Comes before the event below, so that after a refusal listeners get the teams as the draft
    // holds them once it knows the outcome.
    formation.Answer(isAccepted);
    if (isAccepted) return;
    CommonDialogTemplate::TellRefusal(reply.result);
    OnReceiveInfo(*formation);
}

void BattleFormationModel::OnResponseBattleForamtionList(const A2C_response_battleformationlist& reply)
{
    ownedCodes = reply.formationcodes;
    OnUpdateBattleFormationList();
}

void BattleFormationModel::OnResponseGetBattleForamtion(const A2C_response_get_battleformation& reply)
{
    if (reply.result == enum_result_state::success)
        OnGetFormationSucceeded(reply.formation_code);
    else
        CommonDialogTemplate::TellRefusal(reply.result);
}

Shared<CharacterInventoryInfo> BattleFormationModel::LeaderCharaInfo() const
{
    return ItemInventoryModel::Get().GetCharacterFromSerial(leaderSerial.value_or(0));
}

int BattleFormationModel::PlayerTeamLevel() const
{
    // Level 30 with rarity 3 counts 30 + 15 * 2 = 60, and level 20 with rarity 1 counts 20; 80 / 6
    // is rounded up to 14. Empty places add nothing, yet the divisor stays 6. The signed type
    // keeps rarity - 1 from wrapping at rarity 0.
    constexpr std::int64_t levelsPerRarity = 15;
    std::int64_t sum = 0;
    for (const auto& member : ActiveTeamCharacters())
        if (member) sum += member->Level + levelsPerRarity * (std::int64_t{OrEmpty(member->Data()).rarity} - 1);
    return TruncateTo<int>(std::ceil(double(sum) / BattleFormationTeam::NORMAL_BATTLE_FORMATION_MAX_SLOT));
}

std::vector<Shared<CharacterInventoryInfo>> BattleFormationModel::ActiveTeamCharacters() const
{
    std::vector<Shared<CharacterInventoryInfo>> places;
    if (const BattleFormationTeam* team = GetActiveFormationTeam())
        for (const auto& slot : team->FormationSlots) places.push_back(slot.InventoryInfo());
    return places;
}

std::vector<std::uint64_t> BattleFormationModel::ActiveCharacterCodes() const
{
    std::vector<std::uint64_t> codes;
    for (const auto& member : ActiveTeamCharacters())
        if (member) codes.push_back(member->ItemCode);
    return codes;
}

std::vector<Row<BattleFormationTableData>> BattleFormationModel::OwnedFormations() const
{
    std::vector<Row<BattleFormationTableData>> rows;
    for (const std::uint64_t code : ownedCodes)
        if (const auto row = Find(Master().BattleFormationTable, code)) rows.push_back(row);
    return rows;
}

Row<BattleFormationTableData> BattleFormationModel::OwnedOfGroup(std::uint32_t formationGroup) const
{
    // If several levels of a group are owned, the one listed first in ownedCodes wins.
    for (const auto& row : OwnedFormations())
        if (row->formationGroup == formationGroup) return row;
    return nullptr;
}

Row<BattleFormationTableData> BattleFormationModel::OwnSameTypeBattleFormation(std::uint64_t code) const
{
    const auto row = Find(Master().BattleFormationTable, code);
    // Returns the row asked for, not the owned one: for the code of level 3, while the player owns
    // level 1 of the same group, it is the row of level 3.
    return row && OwnedOfGroup(row->formationGroup) ? row : nullptr;
}

std::string BattleFormationModel::GetBattleFormationDataName(const BattleFormationTableData& row)
{
    return std::string(row.name.substr(0, LevelStart(row.name)));
}

std::string BattleFormationModel::GetBattleFormationDataLevel(const BattleFormationTableData& row)
{
    return std::string(row.name.substr(LevelStart(row.name)));
}

} // namespace yondel
