#pragma once
#include "protocol/enums.h"

#include <algorithm>

namespace yondel {

/// What an event location of one kind consists of, and what a touch does.
struct LocationKind {
    enum Report {
        Nothing,
        Always, // reports the touch even while the yondel's guide is speaking
        Move,
        Event,
        EventWithYondel
    };

    protocol::enum_event_type::type type;
    Report report = Nothing;
    bool isOnGround = false;
    bool hasEffect = false, hasWall = false; // given by the location's first argument
    int soundArgument = -1;                  // index of the argument with the sound of a touch; -1: no sound

    static const LocationKind& Of(protocol::enum_event_type::type type)
    {
        using namespace protocol::enum_event_type;
        static constexpr LocationKind kinds[] = {
            {unkown, Always},
            {.type = areamove, .report = Move, .soundArgument = 3},
            {.type = blockmove, .report = Move, .soundArgument = 2},
            {.type = effect, .hasEffect = true},
            {respawn},
            {.type = warppost, .report = EventWithYondel, .isOnGround = true},
            {.type = material, .isOnGround = true, .hasEffect = true},
            {movestop},
            {.type = wall, .isOnGround = true, .hasWall = true},
            {raid},
            {battlenpcrect},
            {dummy_areamove, Move},
            {dummy_blockmove, Move},
            {.type = wall2, .report = Event, .hasWall = true},
            {.type = fishing_spawn, .hasEffect = true},
            {fishing_spot},
            {fishing_tap},
        };
        static constexpr LocationKind anyOther{storytag, Event};
        const auto found = std::ranges::find(kinds, type, &LocationKind::type);
        return found == std::end(kinds) ? anyOther : *found;
    }
};

} // namespace yondel
