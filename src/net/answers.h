#pragma once
#include "net/message_handlers.h"

#include "engine/scene.h"

#include <algorithm>
#include <functional>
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
    using Fits = std::function<bool(const Reply&)>;
    /// Create this object before sending the request. `fits` says whether a reply can belong to the request, for
    /// replies that tell what they contain.
    explicit OwnAnswer(Fits fits = {}) : own(std::make_shared<Request>(std::move(fits)))
    {
        static const Listener listener;
        std::erase_if(open, [this](const auto& other) { return other->connection != own->connection; });
        open.push_back(own);
    }
    OwnAnswer(const OwnAnswer&) = delete;

    /// Whether replies are told apart by their contents, because the player would see those of another request.
    bool IsChoosy() const { return bool(own->fits); }
    bool HasCome() const { return own->hasCome; }
    /// The last reply since the request was sent, even if it belongs to an earlier request.
    const std::optional<Reply>& Newest() const { return own->newest; }
    /// How many seconds after the newest reply this request's own reply may come, if the server takes as long for both.
    /// 0 if the earlier request has timed out. Limited, since the server may have skipped the earlier request.
    float DueAfterNewest() const { return own->dueAfterNewest; }
    /// Call this if the server has done what was requested without a reply.
    void GiveUp() { std::erase(open, own); }
    /// Takes the newest reply for this request's own: the server has skipped the earlier requests.
    void TakeNewest()
    {
        const auto turn = std::ranges::find(open, own);
        if (turn == open.end()) return; // its own reply has come
        const auto isOver = [this](const auto& request) { return request->CanGet(*own->newest); };
        open.erase(std::remove_if(open.begin(), turn + 1, isOver), turn + 1);
    }

private:
    struct Request {
        explicit Request(Fits fits) : fits(std::move(fits)) {}
        bool CanGet(const Reply& reply) const { return !fits || fits(reply); }

        const Fits fits;
        const int connection = ConnectionNumber();
        const double sentAt = Scene::Current().time.realNow;
        bool hasCome = false;
        std::optional<Reply> newest;
        float dueAfterNewest = 0;
    };
    struct Listener : Tracked {
        Listener() { Receiver().On<Reply>(*this, &Hear); }
    };
    static void Hear(const Reply& reply)
    {
        const auto answered = std::ranges::find_if(open, [&](const auto& request) { return request->CanGet(reply); });
        if (answered == open.end()) return;
        for (auto request = answered; request != open.end(); ++request) {
            if (!(*request)->CanGet(reply)) continue;
            (*request)->newest = reply;
            const auto between = static_cast<float>((*request)->sentAt - (*answered)->sentAt);
            (*request)->dueAfterNewest = between < answerTimeLimit ? std::min(between, readTimeLimit) : 0;
        }
        (*answered)->hasCome = true;
        open.erase(answered);
    }

    static inline std::vector<std::shared_ptr<Request>> open; // oldest first
    const std::shared_ptr<Request> own;
};

} // namespace yondel
