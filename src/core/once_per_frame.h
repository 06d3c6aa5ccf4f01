#pragma once
#include "core/common.h"

#include "engine/main_queue.h"

#include <functional>

namespace yondel {

/// Returns a function that runs `action` at the start of the next frame, once for all its calls until then. For
/// reactions that show everything anew, to events of which a server may cause hundreds at once:
///     Hear(inventory.OnUpdateStackItemInventoryInfo, OncePerFrame(WhileHearing(), [this] { ListItems(); }));
inline std::function<void()> OncePerFrame(const Tracked& owner, std::function<void()> action)
{
    struct Reaction {
        std::function<void()> run;
        bool isDue = false;
    };
    const auto reaction = std::make_shared<Reaction>(Reaction{WhileAlive(owner, std::move(action))});
    return [reaction] {
        if (std::exchange(reaction->isDue, true)) return;
        engine::PostToMain([reaction] {
            reaction->isDue = false;
            reaction->run();
        });
    };
}

} // namespace yondel
