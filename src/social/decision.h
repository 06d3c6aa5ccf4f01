#pragma once
#include "boot/common_dialog_template.h"
#include "boot/game_main_object.h"
#include "ui/window/awaited_answer.h"

namespace yondel {

/// Sends a request for which the player has decided, with a waiting indicator until the reply arrives. If none comes,
/// the player is told: whoever then repeats a gift may give it twice.
///     SendDecision<A2C_guild_create_result>(C2A_request_guild_create{name, setting});
template <class Reply, class Request> void SendDecision(Request decision)
{
    constexpr auto wait = [](Request request) -> Routine {
        const Waiting waiting;
        const auto answer = co_await AnswerTo<Reply>(std::move(request));
        if (!answer && !waiting.IsOver()) CommonDialogTemplate::TellSilence();
    };
    GameMainObject::StartCoroutineFromOutside(wait(std::move(decision)));
}

} // namespace yondel
