#pragma once
#include "net/message_handlers.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <vector>

namespace yondel {

/// How long anybody waits for an answer, in seconds. A connection over which nothing comes through ends after 35.
constexpr float answerTimeLimit = 30;

/// Another one for each connection. What was sent over an earlier one is never answered.
int ConnectionNumber();

/// Finds the answer to one request. A server answers requests of one kind in turn, and an answer doesn't name its
/// request. So a request keeps its turn after its sender has stopped waiting: a late answer to it isn't taken for the
/// answer to the next request.
template <class Reply> class OwnAnswer {
public:
    /// Before the request is sent.
    OwnAnswer()
    {
        static const Listener listener;
        std::erase_if(open, [this](const auto& other) { return other->connection != own->connection; });
        open.push_back(own);
    }
    OwnAnswer(const OwnAnswer&) = delete;

    bool HasCome() const { return own->hasCome; }
    /// The last one that has come since, if only to an earlier request.
    const std::optional<Reply>& Newest() const { return own->newest; }
    /// The server won't answer this request any more, nor any before it.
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

    static inline std::vector<std::shared_ptr<Request>> open; // the oldest first
    const std::shared_ptr<Request> own = std::make_shared<Request>();
};

} // namespace yondel
