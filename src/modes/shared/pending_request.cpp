#include "modes/shared/pending_request.h"

#include "boot/game_main_object.h"
#include "core/object_helpers.h"
#include "net/network_manager.h"
#include "ui/window/waiting.h"

#include "engine/log.h"

namespace yondel {

namespace {

Routine AwaitSilence(std::function<void()> onSilence)
{
    constexpr float patience = 15;
    {
        const Waiting waiting;
        if (!co_await WaitAtMost(patience, [] { return !NetworkManager::ExistSender(); }))
            Log(LogKind::Warning, "a request has got no answer");
    }
    SafeInvoke(onSilence);
}

} // namespace

bool PendingRequest::Begin(std::function<void()> onSilence)
{
    End();
    if (!NetworkManager::ExistSender()) return false;
    waiting = GameMainObject::StartCoroutineFromOutside(AwaitSilence(std::move(onSilence)));
    return true;
}

bool PendingRequest::End()
{
    const bool wasWaiting = IsWaiting();
    waiting.Stop();
    return wasWaiting;
}

} // namespace yondel
