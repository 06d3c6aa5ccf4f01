#pragma once
#include "boot/game_main_object.h"
#include "ui/window/awaited_answer.h"

namespace yondel {

/// Sends what the player has decided. Until the server says what has become of it he sees that he has to wait, and
/// can't decide the same once more.
///     SendDecision<A2C_guild_create_result>(C2A_request_guild_create{name, setting});
template <class Reply, class Request> void SendDecision(Request decision)
{
    constexpr auto wait = [](Request request) -> Routine { co_await WaitForAnswerTo<Reply>(std::move(request)); };
    GameMainObject::StartCoroutineFromOutside(wait(std::move(decision)));
}

} // namespace yondel
