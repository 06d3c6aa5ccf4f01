#pragma once
#include "masterdata/helpers/data_utility.h"
#include "protocol/structs.h"
#include "testworld/test_world.h"
#include "testworld/world_piece.h"

#include <map>

namespace yondel {

/// All that the player owns in the small world. A feature adds what its tests need, and lets the player pay for
/// requests:
///     const Purse::Stock stock([](Purse& purse) { purse.Give(potion, 3); });
///     world.On<C2A_request_x>([this](const auto& request) {
///         Purse& purse = world.Piece<Purse>();
///         purse.Answer(A2C_response_x{}, [&](auto& reply) { return purse.Take({{Purse::gold, 100}, {potion, 1}}); });
///     });
class Purse : public WorldPiece {
public:
    explicit Purse(TestWorld& world);

    static constexpr std::uint64_t gold = DataUtility::TokenToCode(enum_item_code_token::gold),
                                   crystal = DataUtility::TokenToCode(enum_item_code_token::crystal),
                                   stone = DataUtility::TokenToCode(enum_item_code_token::stone),
                                   guildPoints = DataUtility::TokenToCode(enum_item_code_token::pointitem),
                                   honour = guildPoints + enum_pointitem_type::honor;

    /// A static object of this type adds items to those with which every player begins.
    struct Stock {
        explicit Stock(void (*fill)(Purse&)) { Stocks().push_back(fill); }
    };

    // Items that are only counted: currencies, materials, equipment, anima. The client is told of each change in the
    // next frame.
    std::uint32_t Count(std::uint64_t code) const;
    void Set(std::uint64_t code, std::uint32_t count);
    void Give(std::uint64_t code, std::uint32_t count) { Set(code, Count(code) + count); }
    /// Gives things of any kind, also those with a serial. Does nothing for titles, costumes and looks, of which the
    /// servers tell by flags, and for packs, which are opened at once.
    void Deliver(std::uint64_t code, std::uint32_t count);
    /// Takes the whole cost, or nothing when the player lacks a part of it.
    bool Take(const std::vector<stack_item_struct>& cost);
    /// Pays with stones and items that shorten a job. Returns the job's new end, or none if the player can't pay.
    std::optional<std::uint64_t> Shorten(std::uint64_t end, const std::vector<stack_item_struct>& with);

    // Items with a serial. Put adds one, or replaces the one with the same serial.
    std::uint32_t NewSerial() { return ++lastSerial; }
    void Put(const characterinformation_struct& character);
    /// Adds a new hero or monster, rested and at level 1. Heroes get the skills and equipment with which every hero
    /// begins.
    void Recruit(std::uint64_t code);
    /// Puts the character back with more experience, as far as they can learn, and with the level that it gives.
    /// Returns their experience.
    std::uint32_t Train(characterinformation_struct character, std::uint32_t experience);
    /// Adds copies of this monster until there is no room for another.
    void FillStables(characterinformation_struct monster);
    void Put(const accessory_item_struct& accessory);
    void Put(const yondel_parts_struct& part);
    void Put(const item_struct& facilityOrBody);
    bool Remove(const serial_item_struct& thing);
    /// Removes the heroes and monsters whose serials are below this one.
    void KeepCharactersFrom(std::uint32_t serial);
    /// Read-only. To change the inventory, pass a changed copy to Put.
    const inventory_struct& Owned() const { return owned; }
    std::optional<characterinformation_struct> Character(std::uint32_t serial) const;

    /// Sends the reply and the update. `change` may fill in the reply, and says whether the player could pay.
    template <class Reply, class Change> void Answer(Reply reply, Change change)
    {
        const std::uint32_t result = refusal != 0    ? refusal
                                     : change(reply) ? enum_result_state::success
                                                     : enum_result_state::error_less_item;
        if constexpr (requires { reply.reuslt; })
            reply.reuslt = result;
        else
            reply.result = result;
        if (updatesBeforeAnswer) Update();
        world.area.Send(reply);
        Update();
    }

    // Settings that tests can change.
    std::uint32_t refusal = 0; // unless 0, the result of every Answer, which then changes nothing
    bool updatesBeforeAnswer = false;

    void Update() override;
    void Keep(Memory& memory) override;

private:
    static std::vector<void (*)(Purse&)>& Stocks();

    inventory_struct owned, changed;
    std::vector<serial_item_struct> deleted;
    std::uint32_t lastSerial = 1000;
};

} // namespace yondel
