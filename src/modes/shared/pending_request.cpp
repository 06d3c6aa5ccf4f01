#include "modes/shared/pending_request.h"

#include "boot/game_main_object.h"
#include "core/object_helpers.h"
#include "net/message_handlers.h"
#include "net/network_manager.h"
#include "protocol/items.h"
#include "ui/window/waiting.h"

#include "engine/log.h"

namespace yondel {

namespace {

using Silence = PendingRequest::Silence;

Routine AwaitSilence(Silence silence, std::function<void()> onSilence)
{
    constexpr float patience = 15;
    {
        const Waiting waiting;
        bool hasChanged = false;
        const MessageListener listener;
        Receiver().On<A2C_update_inventory>(listener, [&hasChanged](const auto&) { hasChanged = true; });
        const auto isOver = [&waiting] { return !NetworkManager::ExistSender() || waiting.IsOver(); };
        if (!co_await WaitAtMost(patience, isOver)) {
            Log(LogKind::Warning, "a request got no reply");
            if (silence == Silence::Told || (silence == Silence::ToldUnlessTraded && !hasChanged))
                Tell("DIC_ERROR_COMMUNICATION");
        }
        if (waiting.IsOver()) co_return;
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
