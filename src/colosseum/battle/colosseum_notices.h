#pragma once
#include "core/common.h"
#include "protocol/forward.h"

#include <span>

namespace yondel {

class BattleObjectData;

/// What the battle server tells. The same handlers serve a live battle and a replay.
namespace ColosseumNotices {

/// From the servers, for as long as the owner lives.
void HearAll(const Tracked& owner);
/// One record of a replay. Whatever is not of the kinds that are recorded does nothing, and no other part of the game
/// hears of it. Throws for a frame that can't be read, or is not what its record says.
void Play(std::uint64_t commandId, std::span<const std::uint8_t> frame);

void PlayMove(BattleObjectData& unit, const battle_move_struct& move);

} // namespace ColosseumNotices

} // namespace yondel
