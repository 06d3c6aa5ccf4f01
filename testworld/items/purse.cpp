/*
 * Keeps the player's inventory on the server's side and tells the client of changes. Set and the
 * Put overloads write to two inventories: owned, which holds everything, and changed, which holds
 * what the client hasn't heard of yet. Remove takes things out of both and lists them in deleted.
 * Update sends changed and deleted together and starts them afresh; Answer also calls it right
 * after a reply. Other pieces pay through Take or Shorten and hand out things through Give,
 * Deliver and Recruit.
 */
#include "testworld/items/purse.h"

#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/enums.h"
#include "protocol/items.h"
#include "testworld/battle/battle_world.h"
#include "testworld/clock.h"
#include "testworld/items/equipment_world.h"
#include "testworld/items/skills_world.h"
#include "testworld/memory.h"
#include "testworld/story/quests_world.h"

#include <algorithm>

namespace yondel {
namespace {

using Bit = ItemInventoryModel::InventoryBit;

constexpr std::uint32_t room = 200; // the room for each kind of item with a serial

// Also the starting point of each update, so that updates carry the same limits as the full
// inventory.
inventory_struct EmptyInventory()
{
    inventory_struct inventory;
    inventory.character.character_limit = inventory.character.monster_limit = room;
    inventory.yondelparts.limit = inventory.accessory.accessory_limit = inventory.another.limit = room;
    return inventory;
}

// Replaces the thing with the same key where it stands, or appends it, so a key occurs once and
// the order stays.
template <class T, class Key> void PutInto(std::vector<T>& things, const T& thing, Key T::* key)
{
    const auto same = std::ranges::find(things, thing.*key, key);
    // The cast to void gives both branches the same type, as push_back returns nothing.
    same != things.end() ? void(*same = thing) : things.push_back(thing);
}

template <class T, class Key> bool RemoveFrom(std::vector<T>& things, std::uint32_t serial, Key T::* key)
{
    return std::erase_if(things, [&](const T& thing) { return thing.*key == serial; }) != 0;
}

// The code picks the list and the serial picks the thing in it, so a serial given with a code of
// another kind isn't found. Heroes and monsters share a list; facilities and bodies fall under the
// default.
bool RemoveFrom(inventory_struct& inventory, const serial_item_struct& thing)
{
    switch (DataUtility::ToCodeToken(thing.itemcode)) {
    case enum_item_code_token::character:
    case enum_item_code_token::monster:
        return RemoveFrom(inventory.character.characters, thing.serial, &characterinformation_struct::serial);
    case enum_item_code_token::accessory:
        return RemoveFrom(inventory.accessory.accessories, thing.serial, &accessory_item_struct::inventoryslotid);
    case enum_item_code_token::yondel_parts:
        return RemoveFrom(inventory.yondelparts.parts, thing.serial, &yondel_parts_struct::serial);
    default:
        return RemoveFrom(inventory.another.items, thing.serial, &item_struct::serial);
    }
}

const WorldPiece::Joins<Purse> joins;

} // namespace

Purse::Purse(TestWorld& world) : WorldPiece(world), owned(EmptyInventory())
{
    for (const auto fill : Stocks()) fill(*this);
    // The stocks were filled in through Give and Put, which noted them as changes. They are
    // forgotten here, because the client gets them when it asks for the inventory.
    changed = EmptyInventory();

    world.On<C2A_request_inventory>([this](const C2A_request_inventory& request) {
        // Sends all lists whatever the flag asks for, and returns the flag as it came.
        A2C_response_inventory reply{owned};
        reply.inventory.flag = request.flag;
        this->world.area.Send(reply);
    });
    world.On<C2A_request_animalist>([this](const auto&) {
        A2C_request_animalist reply;
        for (const stack_item_struct& item : owned.stackitem.stackitems)
            if (DataUtility::ToCodeToken(item.itemcode) == enum_item_code_token::anima) reply.animas.push_back(item);
        this->world.area.Send(reply);
    });
}

// A static inside a function is made on first use. Stock objects in other files add to it before
// main, in an order that C++ leaves open, so a plain static member might not exist yet.
std::vector<void (*)(Purse&)>& Purse::Stocks()
{
    static std::vector<void (*)(Purse&)> stocks;
    return stocks;
}

// Gives 0 for items never owned and also for things with a serial, which aren't in this list.
std::uint32_t Purse::Count(std::uint64_t code) const
{
    const auto& items = owned.stackitem.stackitems;
    const auto found = std::ranges::find(items, code, &stack_item_struct::itemcode);
    return found != items.end() ? found->count : 0;
}

// Notes the new total, not the difference. Going from 3 to 2 to 0 within a frame leaves one entry
// with count 0, which tells the client that none are left. The entry stays in owned too.
void Purse::Set(std::uint64_t code, std::uint32_t count)
{
    for (auto* in : {&owned, &changed}) PutInto(in->stackitem.stackitems, {code, count}, &stack_item_struct::itemcode);
    changed.flag |= Bit::Stacked;
}

void Purse::Deliver(std::uint64_t code, std::uint32_t count)
{
    // Calls put anew for each piece, so that each gets its own serial.
    const auto each = [count](const auto& put) {
        for (std::uint32_t i = 0; i < count; ++i) put();
    };
    switch (DataUtility::ToCodeToken(code)) {
    case enum_item_code_token::character:
    case enum_item_code_token::monster:
        return each([&] { Recruit(code); });
    case enum_item_code_token::accessory:
        return each([&] { Put(accessory_item_struct{.inventoryslotid = NewSerial(), .itemcode = code}); });
    case enum_item_code_token::yondel_parts:
        return each([&] { Put(yondel_parts_struct{.serial = NewSerial(), .code = code}); });
    case enum_item_code_token::yondel_body:
    case enum_item_code_token::yondel_facilities:
        return each([&] { Put(item_struct{.serial = NewSerial(), .itemcode = code, .count = 1}); });
    case enum_item_code_token::title:
    case enum_item_code_token::costume:
    case enum_item_code_token::avatar:
    case enum_item_code_token::packitem:
        return;
    default:
        return Give(code, count);
    }
}

bool Purse::Take(const std::vector<stack_item_struct>& cost)
{
    // Adds up lines with the same code: with 5 owned, a cost of 3 and 3 passes the first line and
    // fails at 6. The 64-bit sums can't wrap round to a small number.
    std::map<std::uint64_t, std::uint64_t> sums;
    for (const auto& [code, count] : cost)
        if ((sums[code] += count) > Count(code)) return false;
    // Runs only after the whole cost has passed, so a refusal changes nothing. Count is read again
    // for each line, so repeated codes are subtracted one after the other.
    for (const auto& [code, count] : cost) Set(code, Count(code) - count);
    return true;
}

std::optional<std::uint64_t> Purse::Shorten(std::uint64_t end, const std::vector<stack_item_struct>& with)
{
    if (!Take(with)) return std::nullopt;
    for (const auto& [code, count] : with) {
        const std::uint64_t seconds = code == stone ? GameSettingsHelper::EvolutionShorteningTime
                                                    : OrEmpty(ItemTableHelper::GetStackItem(code)).effectParam;
        // Works in milliseconds. Two items of 30 seconds move an end 100 seconds away to 40
        // seconds away. The min keeps the unsigned end from wrapping below zero.
        end -= std::min(end, seconds * 1000 * count);
    }
    // A job shortened by more than its remaining time ends now, not in the past.
    return std::max(end, Now());
}

void Purse::Put(const characterinformation_struct& unnamed)
{
    characterinformation_struct character = unnamed;
    // Servers refer to the name of a character to whom the player has given none.
    if (character.name.empty()) character.name = Format("</character_name${0}>", character.code);
    for (auto* in : {&owned, &changed})
        PutInto(in->character.characters, character, &characterinformation_struct::serial);
    changed.flag |= Bit::Characters;
}

void Purse::Recruit(std::uint64_t code)
{
    characterinformation_struct recruit{
        .serial = NewSerial(), .code = code, .level = {.level = 1}, .stamina = {.stamina = 100, .maxstamina = 100}};
    // Monsters skip this and keep the empty defaults.
    if (DataUtility::ToCodeToken(code) == enum_item_code_token::character) {
        recruit.equipment = SampleEquipment::Worn();
        recruit.defaultskill = SampleSkills::swiftCut;
        recruit.activeskill = {BattleWorld::dart, BattleWorld::sweep};
    }
    Put(recruit);
}

std::uint32_t Purse::Train(characterinformation_struct character, std::uint32_t experience)
{
    const CharacterData& data = OrEmpty(CharacterTableHelper::GetCharacterData(character.code));
    // References into the copy that was passed in, bound in the order of the struct's members.
    // Writing to them changes the character that is put back below.
    auto& [level, learnt, limitBreaks] = character.level;
    // The highest level depends on how many limit breaks the character has had.
    const std::uint32_t highest =
        OrEmpty(LimitBreakTableHelper::GetLimitBreakData(data.limitBreakTableCode, limitBreaks)).maxLevel;
    const auto last = CharacterExpTableHelper::GetCharacterLevelParamByLevel(data.expCode, highest);
    // With a cap of 1000, 900 + 300 becomes 1000. The inner max leaves experience already above
    // the cap as it is, so 1100 stays 1100.
    learnt = std::min(learnt + experience, std::max(learnt, OrEmpty(last).totalExp));
    const auto reached = CharacterExpTableHelper::GetCharacterLevelParamByNowTotalExp(data.expCode, learnt);
    const std::uint32_t before = level;
    level = std::min(OrEmpty(reached).level, highest);
    // Reported once per call, even when the character gains several levels.
    if (level > before) world.Piece<QuestsWorld>().OnLevelUp();
    Put(character);
    return learnt;
}

void Purse::FillStables(characterinformation_struct monster)
{
    const auto& inventory = ItemInventoryModel::Get();
    // The number is read once from the client's model, which hears of the copies only with a later
    // update, so the loop counts on by itself. With 197 of 200 places taken it adds three.
    for (auto filled = inventory.GetMonsters().size(); filled < inventory.MonsterLimit(); ++filled) {
        monster.serial = NewSerial();
        Put(monster);
    }
}

void Purse::Put(const accessory_item_struct& accessory)
{
    // An accessory's serial is its inventoryslotid.
    for (auto* in : {&owned, &changed})
        PutInto(in->accessory.accessories, accessory, &accessory_item_struct::inventoryslotid);
    changed.flag |= Bit::Accessories;
}

void Purse::Put(const yondel_parts_struct& part)
{
    for (auto* in : {&owned, &changed}) PutInto(in->yondelparts.parts, part, &yondel_parts_struct::serial);
    changed.flag |= Bit::YondelParts;
}

void Purse::Put(const item_struct& facilityOrBody)
{
    for (auto* in : {&owned, &changed}) PutInto(in->another.items, facilityOrBody, &item_struct::serial);
    changed.flag |= Bit::Others;
}

// Returns a copy. Changes to it count only once it is passed to Put.
std::optional<characterinformation_struct> Purse::Character(std::uint32_t serial) const
{
    const auto& characters = owned.character.characters;
    const auto found = std::ranges::find(characters, serial, &characterinformation_struct::serial);
    return found == characters.end() ? std::nullopt : std::optional(*found);
}

bool Purse::Remove(const serial_item_struct& thing)
{
    if (!RemoveFrom(owned, thing)) return false;
    // Something gained and lost before the next update must not arrive as new. Its serial is still
    // listed as deleted.
    RemoveFrom(changed, thing);
    deleted.push_back(thing);
    return true;
}

void Purse::KeepCharactersFrom(std::uint32_t serial)
{
    // Loops over a copy, because Remove erases from the list itself.
    for (const characterinformation_struct& character : std::vector(owned.character.characters))
        if (character.serial < serial) Remove({character.code, character.serial});
}

// The last serial is kept along with the things, so that new serials don't repeat those already
// given out.
void Purse::Keep(Memory& memory) { memory.Keep("purse", owned, lastSerial); }

void Purse::Update()
{
    // Remove sets no flag, so the deleted things have to be checked as well.
    if (changed.flag == 0 && deleted.empty()) return;
    // Both are emptied even when no client is there to be told. One that asks for the inventory
    // later gets all of owned.
    const A2C_update_inventory update{std::exchange(changed, EmptyInventory()), std::exchange(deleted, {})};
    if (world.area.HasClient()) world.area.Send(update);
}

} // namespace yondel
