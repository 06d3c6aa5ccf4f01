#pragma once
#include <optional>
#include <utility>
#include <vector>

namespace yondel {

/// What the player may change while the servers go on telling what they have. His version counts until they have
/// answered it, so that what they say of the time before doesn't undo it.
///     teams.Set(edited);                      // after each change
///     teams.Send(edited);                     // once he is done
///     teams.Answer(reply.result == success);
///     teams.Take(update.teams);               // whenever they tell theirs
template <class T> class Draft {
public:
    const T& operator*() const { return own ? *own : told; }
    const T* operator->() const { return &**this; }

    /// It need not differ.
    void Set(T mine)
    {
        if (!(mine == **this)) own = std::move(mine);
    }
    void Send(const T& mine)
    {
        Set(mine);
        sent.push_back(mine);
    }
    /// To the first that is still unanswered. What is refused is given up, together with all that he has changed since.
    void Answer(bool isAccepted)
    {
        if (sent.empty()) return;
        T answered = std::move(sent.front());
        sent.erase(sent.begin());
        isAccepted ? Take(std::move(answered)) : own.reset();
    }
    void Take(T news)
    {
        told = std::move(news);
        if (own == told) own.reset();
    }

private:
    T told{};
    std::optional<T> own;
    std::vector<T> sent;
};

} // namespace yondel
