#pragma once
#include "core/common.h"
#include "protocol/structs_forward.h"

#include <cstdint>
#include <vector>

namespace yondel {

/// The heroes and monsters with which every player of the small world begins, by serial.
enum SampleCharacter : std::uint32_t {
    firstOfCompany = 60, // the first of many others, who only make the lists long
    firstOfPack = 91,
    traveller = 100, // the player's own traveller, once they have become a character
    brenna,
    corin,
    ilse,
    maro,
    petra,
    sayid,
    tove,
    wren,
    imp,
    secondImp,
    ember,
    puddle
};

/// The parts of an avatar, indexed by enum_avatar_index. `number` chooses the face and eyes. Heroes have hair of their
/// own, which the master data define.
inline std::vector<std::uint64_t> SampleLook(std::uint64_t gender, std::uint32_t number)
{
    const std::uint64_t parts = 40'100'000'000 + gender * 1'000'000;
    return {gender, parts + 2001 + number % 3, parts + 3001 + number % 4, 0, 0, 0, 0, 0, 0, 0, 0};
}

/// The look with which this hero's body fits together.
std::vector<std::uint64_t> LookOf(std::uint64_t hero);

/// The character that stands for a player's traveller. Its portrait shows their hairstyle and its colour.
std::uint64_t TravellerOf(const std::vector<std::uint64_t>& avatar);
/// The portrait of that character, for the chat and for notices.
chatmessage_icon_struct PortraitOf(const std::vector<std::uint64_t>& avatar);

} // namespace yondel
