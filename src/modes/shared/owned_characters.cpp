/*
 * Lists the player's characters by battle power and clears team slots whose character is gone.
 */
#include "modes/shared/owned_characters.h"

#include "battle/formations/battle_power_utility.h"
#include "items/inventory/item_inventory_model.h"

namespace yondel {

std::vector<Shared<CharacterInventoryInfo>> StrongestCharacters()
{
    // A multimap keeps characters of equal power, in the order in which they were added; a plain
    // map would drop all but one.
    std::multimap<std::uint32_t, Shared<CharacterInventoryInfo>, std::greater<>> byPower;
    for (const auto& [serial, character] : ItemInventoryModel::Get().CharacterInventoryInfoDic())
        byPower.emplace(BattlePowerUtility::GetCharacterBattlePower(*character), character);
    std::vector<Shared<CharacterInventoryInfo>> characters;
    for (const auto& [power, character] : byPower) characters.push_back(character);
    return characters;
}

void EmptySlotsOfLostCharacters(BattleFormationTeam& team)
{
    // A filled slot without inventory info refers to a character that the player no longer has.
    for (BattleFormationSlot& slot : team.FormationSlots)
        if (!slot.IsEmpty() && !slot.InventoryInfo()) slot.ToEmpty();
}

} // namespace yondel
