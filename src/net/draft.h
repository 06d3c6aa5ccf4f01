#pragma once
#include "net/answers.h"

#include <optional>
#include <utility>
#include <vector>

namespace yondel {

/// A value that the player edits while the servers keep sending theirs. The player's version is used until the servers
/// have replied to it, so that an update sent before the edit doesn't undo it.
///     teams.Set(edited);                      // after each change
///     teams.Send(edited);                     // when the request goes out
///     teams.Answer(reply.result == success);
///     teams.Take(update.teams);               // whenever the servers send their version
template <class T> class Draft {
public:
    const T& operator*() const { return own ? *own : told; }
    const T* operator->() const { return &**this; }

    /// May be called with an unchanged value.
    void Set(T mine)
    {
        if (!(mine == **this)) own = std::move(mine);
    }
    void Send(const T& mine)
    {
        if (IsCut()) sent.clear();
        Set(mine);
        sent.push_back(mine);
        connection = ConnectionNumber();
    }
    /// Handles the reply to the oldest open request. A refusal drops the player's version with all later changes.
    void Answer(bool isAccepted)
    {
        if (IsCut() || sent.empty()) return;
        T answered = std::move(sent.front());
        sent.erase(sent.begin());
        if (isAccepted)
            Take(std::move(answered));
        else
            own.reset();
    }
    void Take(T news)
    {
        if (IsCut()) { // the servers' new value shows whether the last request has arrived
            if (!sent.empty() && own == sent.back()) own.reset();
            sent.clear();
        }
        told = std::move(news);
        if (own == told) own.reset();
    }

private:
    /// Whether the open requests were sent over an earlier connection, so that they never get a reply.
    bool IsCut() const { return connection != ConnectionNumber(); }

    T told{};
    std::optional<T> own;
    std::vector<T> sent;
    int connection = 0; // the connection over which the open requests were sent
};

} // namespace yondel
