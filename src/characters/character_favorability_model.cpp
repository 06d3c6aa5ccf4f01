/*
 * Keeps a list of monsters' favorability in step with the server and answers lookups from it.
 * Requesting the list drops the stored one, and the reply rebuilds it; the reply to a raise
 * changes or adds one entry. Both replies also write the value to the inventory. A list that isn't
 * set means that its reply is still awaited, which differs from an empty list.
 */
#include "characters/character_favorability_model.h"

#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/database_asset.h"
#include "masterdata/lookup.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "protocol/items.h"

namespace yondel {
namespace {

/// Stores a monster's favorability in the inventory, and returns it as this model's record.
CharacterFavorabilityInfo TakeOver(const monster_favorability_struct& told)
{
    // Favorability belongs to the base code, so every inventory character found for that code gets
    // the same value.
    for (const auto& character : ItemInventoryModel::Get().FindCharacterByBaseCode(told.basecode))
        character->SetFavorablity(told.favorability);
    return {told.basecode, told.favorability, told.lasttaped_at};
}

const BeastFloorFavorabilityData& RowOf(std::uint32_t favorability)
{
    // A favorability without a row gives an empty record, so the getters below need no check.
    return OrEmpty(Find(Master().PartialData->BeastFloorFavorabilityTable, favorability));
}

} // namespace

void CharacterFavorabilityModel::Listen()
{
    Hear<&CharacterFavorabilityModel::OnList, &CharacterFavorabilityModel::OnUp>();
}

void CharacterFavorabilityModel::SendRequestMonsterFavorability()
{
    // Without a sender no reply could come, so the list stays as it is.
    if (!NetworkManager::ExistSender()) return;
    Sender().Send(C2A_request_monster_favorability{});
    BeastFloorData.reset();
}

void CharacterFavorabilityModel::SendRequestMonsterFavorabilityUp(std::uint32_t serial)
{
    // The request names one monster by its serial, while the reply identifies it by base code.
    Sender().Send(C2A_request_monster_favorability_up{.monsterserialcode = serial});
}

void CharacterFavorabilityModel::OnList(const A2C_response_monster_favorability& reply)
{
    // Starts from an empty list, so a repeated reply adds no duplicates, and a reply without
    // monsters still marks the list as received.
    BeastFloorData.emplace();
    for (const auto& monster : reply.monsters) BeastFloorData->push_back(TakeOver(monster));
}

void CharacterFavorabilityModel::OnUp(const A2C_response_monster_favorability_up& reply)
{
    const CharacterFavorabilityInfo info = TakeOver(reply.favorability);
    if (!BeastFloorData) return; // the requested list will include this change
    const auto known =
        std::ranges::find(*BeastFloorData, info.CharacterBaseCode, &CharacterFavorabilityInfo::CharacterBaseCode);
    // Replacing a known entry keeps one entry per base code, which the lookup below relies on, as
    // it stops at the first match.
    if (known == BeastFloorData->end())
        BeastFloorData->push_back(info);
    else
        *known = info;
}

std::uint32_t CharacterFavorabilityModel::GetFavorablityFromInBeastFloor(std::uint64_t baseCode) const
{
    // A result of 0 can mean a missing list, an unlisted beast or a real value of 0.
    if (!BeastFloorData) return 0;
    const auto known = std::ranges::find(*BeastFloorData, baseCode, &CharacterFavorabilityInfo::CharacterBaseCode);
    return known == BeastFloorData->end() ? 0 : known->Favorability;
}

CharacterInfos CharacterFavorabilityModel::GetBeastByFavorabilitySorted(
    const std::vector<std::uint64_t>& excludeBaseCodes, std::size_t outCount)
{
    // Excluded beasts go before the cut, so they take no places in the result. The stable sort
    // keeps the inventory's order among equals: values 2, 5, 5 with an `outCount` of 2 give both
    // fives in that order. The minimum stops resize from padding a short list with null entries.
    CharacterInfos beasts = ItemInventoryModel::Get().GetMonsters();
    std::erase_if(
        beasts, [&](const auto& beast) { return std::ranges::count(excludeBaseCodes, beast->BaseCharacterCode()); });
    std::ranges::stable_sort(beasts, std::greater(), [](const auto& beast) { return beast->Favorability(); });
    beasts.resize(std::min(beasts.size(), outCount));
    return beasts;
}

std::uint32_t CharacterFavorabilityModel::GetEffectIDByFavorability(std::uint32_t favorability)
{
    return RowOf(favorability).effectId;
}

std::uint32_t CharacterFavorabilityModel::GetDisplayCountByFavorability(std::uint32_t favorability)
{
    return RowOf(favorability).displayCount;
}

float CharacterFavorabilityModel::TapintervalTime()
{
    return GameSettingsHelper::YondelFacilityBeastFloorTouchInterval;
}

float CharacterFavorabilityModel::GetRandonNextEffectTime()
{
    // The tap interval is the lower bound of the random wait, and the effect interval is the upper
    // one.
    return UIUtility::Random(
        TapintervalTime(), static_cast<float>(GameSettingsHelper::YondelFacilityBeastFloorEffectIntervalTime.Value()));
}

} // namespace yondel
