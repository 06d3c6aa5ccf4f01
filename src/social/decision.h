#pragma once
#include "boot/common_dialog_template.h"
#include "boot/game_main_object.h"
#include "ui/window/awaited_answer.h"

namespace yondel {

/// Sends what the player has decided. Until the server says what has become of it he sees that he has to wait, and
/// can't decide the same once more. Of silence he is told: who sends a gift again may have given two.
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
