#pragma once
#include "net/message_handlers.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <vector>

namespace yondel {

/// Seconds after which a request times out. A connection to a server that can't be reached any more ends after 35.
constexpr float answerTimeLimit = 30;
/// Seconds after which the player's arrival in an area goes on without the reply to a request that only reads data. The
/// limit is short, since the player often can't walk until then.
constexpr float readTimeLimit = 10;

/// Changes with each connection. Requests sent over an earlier connection are never answered.
int ConnectionNumber();

/// Finds the reply to one request. A server answers requests of one type in order, and replies don't name their
/// request. So a request stays in the queue after its sender has stopped waiting, and its late reply isn't taken for
/// the reply to the next request.
template <class Reply> class OwnAnswer {
public:
    /// Create this object before sending the request.
    OwnAnswer()
    {
        static const Listener listener;
        std::erase_if(open, [this](const auto& other) { return other->connection != own->connection; });
        open.push_back(own);
    }
    OwnAnswer(const OwnAnswer&) = delete;

    bool HasCome() const { return own->hasCome; }
    /// The last reply since the request was sent, even if it belongs to an earlier request.
    const std::optional<Reply>& Newest() const { return own->newest; }
    /// Call this if no reply to this request is expected any more, nor to any earlier one.
    void Close()
    {
        const auto turn = std::ranges::find(open, own);
        if (turn != open.end()) open.erase(open.begin(), turn + 1);
    }

private:
    struct Request {
        int connection = ConnectionNumber();
        bool hasCome = false;
        std::optional<Reply> newest{};
    };
    struct Listener : Tracked {
        Listener() { Receiver().On<Reply>(*this, &Hear); }
    };
    static void Hear(const Reply& reply)
    {
        for (const auto& request : open) request->newest = reply;
        if (open.empty()) return;
        open.front()->hasCome = true;
        open.erase(open.begin());
    }

    static inline std::vector<std::shared_ptr<Request>> open; // oldest first
    const std::shared_ptr<Request> own = std::make_shared<Request>();
};

} // namespace yondel
