#include "modes/shared/pending_request.h"

#include "boot/game_main_object.h"
#include "items/spending/awaited_change.h"
#include "ui/dialog/notices.h"

namespace yondel {

namespace {

Routine AwaitSilence(bool isTold, std::function<void()> onSilence, std::function<bool()> showsChange)
{
    {
        AwaitedChange wait(std::move(showsChange));
        const auto isOver = [&wait] { return wait.IsOver() || !NetworkManager::ExistSender(); };
        if (!co_await WaitAtMost(answerTimeLimit, isOver)) Log(LogKind::Warning, "a request got no reply");
        if (isTold) wait.TellSilence();
        if (wait.HasMovedOn()) co_return;
    }
    SafeInvoke(onSilence);
}

} // namespace

bool PendingRequest::Begin(std::function<void()> onSilence)
{
    End();
    if (!NetworkManager::ExistSender()) return false;
    waiting = GameMainObject::StartCoroutineFromOutside(AwaitSilence(false, std::move(onSilence), {}));
    return true;
}

bool PendingRequest::BeginOrTell(std::function<void()> orElse, std::function<bool()> showsChange)
{
    End();
    if (!NetworkManager::ExistSender()) {
        Tell("DIC_ERROR_COMMUNICATION");
        SafeInvoke(orElse);
        return false;
    }
    waiting = GameMainObject::StartCoroutineFromOutside(AwaitSilence(true, std::move(orElse), std::move(showsChange)));
    return true;
}

bool PendingRequest::End()
{
    const bool wasWaiting = IsWaiting();
    waiting.Stop();
    return wasWaiting;
}

} // namespace yondel
