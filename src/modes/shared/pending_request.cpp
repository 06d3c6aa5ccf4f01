#include "modes/shared/pending_request.h"

#include "boot/game_main_object.h"
#include "items/spending/awaited_change.h"

namespace yondel {

namespace {

using Silence = PendingRequest::Silence;

Routine AwaitSilence(Silence silence, std::function<void()> onSilence)
{
    // How many seconds the reply may still take after an update of the inventory. Long, since the update may have
    // another reason than the trade.
    constexpr float replyLimit = 10;
    {
        AwaitedChange wait(silence == Silence::ToldUnlessTraded ? AnyUpdate : std::function<bool()>(), replyLimit);
        co_await wait.ForSilence(silence != Silence::Untold);
        if (wait.HasMovedOn()) co_return;
    }
    SafeInvoke(onSilence);
}

} // namespace

bool PendingRequest::Begin(std::function<void()> onSilence, Silence silence)
{
    End();
    if (!NetworkManager::ExistSender()) return false;
    waiting = GameMainObject::StartCoroutineFromOutside(AwaitSilence(silence, std::move(onSilence)));
    return true;
}

bool PendingRequest::End()
{
    const bool wasWaiting = IsWaiting();
    waiting.Stop();
    return wasWaiting;
}

} // namespace yondel
