/*
 * Stocks the purse with sample characters and answers the client's requests that change them. The
 * characters live in the purse: handlers look one up by serial, alter it and put it back. Requests
 * about a single character mostly go through Change, which stores the altered copy only if its
 * callback agrees, for example once the price is paid. Describe starts the recovery of tired
 * characters and makes the traveller's character match the player's name and avatar. The functions
 * at the end turn a hero or an avatar into a look, a code or a portrait.
 */
#include "testworld/characters/characters_world.h"

#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "protocol/items.h"
#include "testworld/clock.h"
#include "testworld/items/equipment_world.h"
#include "testworld/items/purse.h"
#include "testworld/items/skills_world.h"
#include "testworld/menus/rewards_world.h"

namespace yondel {
namespace {

// A full code is one of these bases plus a short number: hero 103 is 60'134'000'103, from which
// AnimaOf cuts the 03. Monsters lie above all the heroes, so one comparison tells them apart.
constexpr std::uint64_t heroes = 60'134'000'000, monsters = 61'134'000'000, leaf = 2'000'540'011;
constexpr std::uint32_t expPerLevel = 100;

/// The last two digits of a character's code are the rarity, those before them identify the character.
std::uint64_t AnimaOf(std::uint64_t code) { return ItemInventoryModel::GetAnimaCode(code / 100); }

/// Chooses the face and eyes, which a hero keeps when they evolve.
std::uint32_t LookNumberOf(std::uint64_t hero) { return 100 + static_cast<std::uint32_t>(hero / 100 % 100); }

characterinformation_struct Character(
    std::uint32_t serial, std::uint64_t code, std::uint32_t level, std::uint32_t stamina)
{
    // Experience has to agree with the level: level 20 comes with 19 * 100 + 40 = 1940, a little
    // past its start.
    characterinformation_struct character{
        .serial = serial, .code = code, .level = {level, (level - 1) * expPerLevel + 40}};
    character.stamina = {.stamina = stamina, .maxstamina = 100};
    // Only tired characters get an interval, by which Describe finds those whose recovery must
    // start.
    if (stamina < 100) {
        character.stamina.recovery_stamina = 1;
        character.stamina.recovery_interval = 180'000;
    }
    if (serial == tove) character.equipment = SampleEquipment::Worn();
    // Monsters leave here, so they have neither skills nor an avatar.
    if (code >= monsters) return character;
    if (serial == tove) character.accessories.resize(2);
    character.defaultskill = SampleSkills::swiftCut;
    character.activeskill = {SampleSkills::brambleCall};
    if (serial == wren) character.passiveskill = {SampleSkills::keenEye};
    // Brenna, serial 101 and code ending in 103, gets gender 2 and look number 101.
    character.avatar = SampleLook(1 + serial % 2, LookNumberOf(code));
    return character;
}

/// Characters whom the player has met on the way: heroes of all seven species, stronger than most of the first
/// companions.
constexpr std::uint32_t company[] = {3204, 3105, 3505, 3303, 3804, 3604, 4104, 3905, 4303, 4404, 4505, 4804, 4703};

const Purse::Stock stock([](Purse& purse) {
    // The serial is raised only in the last statement, so Put and Set see the same one. The
    // thirteen heroes take 60 to 72 and must stay below firstOfPack.
    for (std::uint32_t serial = firstOfCompany; const std::uint32_t hero : company) {
        purse.Put(Character(serial, heroes + hero, 14 + serial % 7, 100));
        purse.Set(AnimaOf(heroes + hero), serial++ % 4 * 8);
    }
    for (std::uint32_t serial = firstOfPack; serial < traveller; ++serial)
        purse.Put(Character(serial, monsters + (serial % 3 == 0 ? 1102 : 901), 1 + serial % 5, 100));
    const characterinformation_struct all[] = {Character(brenna, heroes + 103, 20, 100),
        Character(corin, heroes + 203, 12, 100), Character(ilse, heroes + 304, 17, 45),
        Character(maro, heroes + 402, 5, 100), Character(petra, heroes + 505, 19, 100),
        Character(sayid, heroes + 603, 9, 15), Character(tove, heroes + 704, 14, 100),
        Character(wren, heroes + 802, 1, 100), Character(imp, monsters + 901, 6, 100),
        Character(secondImp, monsters + 901, 2, 100), Character(ember, monsters + 1002, 8, 5),
        Character(puddle, monsters + 1102, 3, 100)};
    for (const auto& character : all) {
        purse.Put(character);
        // Odd serials get 35, enough for two limit breaks (10 + 20), even ones 4, too few for one.
        // Both imps share an anima code, which is therefore set twice, last with 4.
        purse.Set(AnimaOf(character.code), character.serial % 2 != 0 ? 35 : 4);
    }
    purse.Give(Purse::gold, 20'000);
    purse.Give(leaf, 12);
});

/// Answers requests that change the player's characters: limit breaks, evolutions, costumes, names, favourites and
/// dismissals.
class CharactersWorld : public WorldPiece {
public:
    explicit CharactersWorld(TestWorld& world) : WorldPiece(world)
    {
        world.On<C2A_request_character_limitbreak>([this](const auto& request) {
            Change(request.characterserial,
                A2C_response_character_limitbreak{.characterserial = request.characterserial},
                [&](auto& character, auto& reply) {
                    // The count rises before the payment, but only in the copy, which Change drops
                    // if Take fails. The first limit break costs 1500 gold and 10 animas, the
                    // second 3000 and 20.
                    const std::uint32_t step = reply.limitbrakcount = ++character.level.limitbreakcount;
                    return Wallet().Take({{Purse::gold, 1500 * step}, {AnimaOf(character.code), 10 * step}});
                });
        });
        world.On<C2A_request_evolution>([this](const auto& request) {
            Change(request.serialcode,
                A2C_response_evolution{.itemcode = request.itemcode, .serialcode = request.serialcode},
                [&](auto& character, auto&) {
                    std::vector<stack_item_struct> price;
                    const auto row = CharacterTableHelper::GetCharacterData(character.code);
                    for (const EvolutionCostData& item : EvolutionCostTableHelper::GetEvolutionCostItems(
                             OrEmpty(OrEmpty(row).evolution).evolutionCostCode))
                        price.push_back({item.itemCode, item.count});
                    if (!Wallet().Take(price)) return false;
                    // The price was looked up by the old code, so the code may change only now.
                    // Going from 304 to 305 raises the rarity and leaves the character's part, and
                    // so the anima, alone.
                    ++character.code;
                    character.individualvalue.hp += 25;
                    this->world.Piece<RewardsWorld>().OnDeed(RewardsWorld::evolution);
                    return true;
                });
        });
        world.On<C2A_request_change_character_favorite>([this](const auto& request) {
            Change(request.serial,
                A2C_response_change_character_favorite{.serial = request.serial, .mode = request.mode},
                [&](auto& character, auto&) {
                    character.statusflag = request.mode != 0 ? Bit(enum_character_status_flag::favorite) : 0;
                    return true;
                });
        });
        world.On<C2A_request_costume_equip>([this](const auto& request) {
            Change(request.characterserialcode,
                A2C_response_costume_equip{
                    .characterserialcode = request.characterserialcode, .costume = request.costume},
                [&](auto& character, auto&) {
                    // A monster's avatar is empty, so without this the index of the uniform would
                    // lie outside the vector.
                    character.avatar.resize(enum_avatar_index::end);
                    character.avatar[enum_avatar_index::uniform] = request.costume;
                    return true;
                });
        });
        world.On<C2A_request_discharge>([this](const auto& request) {
            Wallet().Answer(A2C_response_discharge{.serial = request.serial}, [&](auto&) {
                // The first serial without a character, or one that can't be removed, ends the
                // loop and refuses the request.
                return std::ranges::all_of(request.serial, [&](std::uint32_t serial) {
                    const auto monster = Wallet().Character(serial);
                    return monster && Wallet().Remove({.itemcode = monster->code, .serial = serial});
                });
            });
        });
        world.On<C2A_request_change_character_name>([this](const auto& request) {
            if (auto character = Wallet().Character(request.serial)) { // TestWorld sends the reply
                character->name = request.name;
                Wallet().Put(*character);
            }
        });
    }

    void OnEnter() override
    {
        constexpr std::uint64_t story = 1, avatars = 1; // one bit for each species of which the player has an avatar
        // The remainder is taken before the shift, so species 3 gives 1 << 3 = 8.
        const std::int64_t made = std::int64_t{1} << world.Visitor().species % 8;
        world.area.Send(A2C_request_flag{.flagcategory = story, .flags = {{.index = avatars, .value = made}}});
    }

    void Describe(A2C_area_initialize&) override
    {
        // Tired characters begin to recover now, since the data that the world begins with have no times.
        const auto characters = Wallet().Owned().character.characters;
        for (characterinformation_struct character : characters) {
            // Whoever has begun to recover is skipped, or each further call would start their wait
            // again.
            if (character.stamina.recovery_interval == 0 || character.stamina.based_at != 0) continue;
            character.stamina.based_at = In(0);
            Wallet().Put(character);
        }

        auto self = Wallet().Character(traveller);
        const auto& player = world.Visitor();
        const std::uint64_t code = TravellerOf(player.avatar);
        if (!self || (self->code == code && self->name == player.name && self->avatar == player.avatar)) return;
        self->code = code;
        self->name = player.name;
        self->avatar = player.avatar;
        Wallet().Put(*self);
    }

private:
    Purse& Wallet() { return world.Piece<Purse>(); }

    // Looks the character up, lets `change` alter a copy and the reply, and stores the copy only
    // if it returns true. The lambda is mutable because it owns that copy. An unknown serial gets
    // no answer at all.
    template <class Reply, class How> void Change(std::uint32_t serial, const Reply& answer, How change)
    {
        const auto found = Wallet().Character(serial);
        if (!found) return;
        Wallet().Answer(answer, [&, character = *found](Reply& reply) mutable {
            const bool isPaid = change(character, reply);
            if (isPaid) Wallet().Put(character);
            return isPaid;
        });
    }
};

const WorldPiece::Joins<CharactersWorld> joins;

} // namespace

std::vector<std::uint64_t> LookOf(std::uint64_t hero)
{
    const auto gender = OrEmpty(CharacterTableHelper::GetCharacterData(hero)).gender;
    return SampleLook(static_cast<std::uint64_t>(gender), LookNumberOf(hero));
}

std::uint64_t TravellerOf(const std::vector<std::uint64_t>& avatar)
{
    // The hairstyle has the highest index used below, so this one check covers the gender and the
    // colour too.
    if (avatar.size() <= enum_avatar_index::hair_style) return 60'102'000'203;
    const bool isMan = avatar[enum_avatar_index::gender] == 1;
    const auto choice = [&](auto part) { return std::max<std::uint64_t>(avatar[part] % 10, 1) - 1; };
    // Style 4 and colour 2 make 3 * 10 + 1 = 31, so a man becomes 60'101'031'203. A part of 0
    // counts as 1, since subtracting from an unsigned 0 would wrap around.
    const std::uint64_t hair = choice(enum_avatar_index::hair_style) * 10 + choice(enum_avatar_index::hair_color);
    return (isMan ? 60'101'000'203 : 60'102'000'203) + hair * 1000;
}

chatmessage_icon_struct PortraitOf(const std::vector<std::uint64_t>& avatar)
{
    const auto self = CharacterTableHelper::GetCharacterData(TravellerOf(avatar));
    const auto portrait = OrEmpty(OrEmpty(self).personData).icon;
    return portrait ? chatmessage_icon_struct{portrait->type, portrait->code} : chatmessage_icon_struct();
}

} // namespace yondel
