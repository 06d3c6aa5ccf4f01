#pragma once
#include "core/common.h"
#include "protocol/structs_forward.h"

#include <span>

namespace yondel {

class BattleObjectData;

/// Handles the battle server's messages. Live battles and replays share the handlers.
namespace ColosseumNotices {

/// Handles messages from the servers for as long as the owner lives.
void HearAll(const Tracked& owner);
/// Handles one record of a replay; no other part of the game receives it. Kinds of messages that are never recorded are
/// ignored. Throws if the frame can't be read or doesn't hold the message that `commandId` names.
void Play(std::uint64_t commandId, std::span<const std::uint8_t> frame);

void PlayMove(BattleObjectData& unit, const battle_move_struct& move);

} // namespace ColosseumNotices

} // namespace yondel
