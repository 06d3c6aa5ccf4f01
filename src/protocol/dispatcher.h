#pragma once
#include "engine/event.h"
#include "protocol/frame.h"

#include <array>
#include <memory>
#include <span>

namespace protocol {

/// Calls the subscribers of each received message. It outlives the connections.
class DispatcherBase {
public:
    /// Handles one frame. Returns false when the frame is invalid or a subscriber fails; the error is logged.
    [[gnu::always_inline]] bool Dispatch(std::span<const std::uint8_t> frame)
    {
        std::uint64_t id = 0;
        try {
            id = CommandId(frame);
            if (const auto& subscribers = Find(id).subscribers) [[likely]]
                subscribers->Tell(Arguments(frame));
            else
                ExpectKnown(id);
            return true;
        } catch (...) {
            LogFailure(id);
            return false;
        }
    }
    /// Ends all subscriptions of this owner. They also end when the owner is destroyed.
    void Off(const engine::Tracked& owner);
    /// The side that sends the messages.
    Side Peer() const { return receiver == Side::Client ? Side::Server : Side::Client; }

protected:
    struct Subscribers {
        virtual ~Subscribers() = default;
        virtual void Tell(Reader arguments) const = 0;
        virtual void RemoveAll(const engine::Tracked& owner) = 0;
    };

    explicit DispatcherBase(Side receiver) : receiver(receiver) {}
    /// The subscribers to a message; null before the first subscription, which sets it.
    std::unique_ptr<Subscribers>& SubscribersTo(std::uint64_t commandId);

private:
    struct Entry {
        std::uint64_t commandId = 0;
        std::unique_ptr<Subscribers> subscribers;
    };
    /// The entry of this id, or the free entry where it belongs.
    Entry& Find(std::uint64_t commandId)
    {
        for (std::uint64_t place = commandId;; ++place) {
            Entry& entry = entries[place % entries.size()];
            if (entry.commandId == commandId || entry.commandId == 0) [[likely]]
                return entry;
        }
    }
    void ExpectKnown(std::uint64_t commandId) const;
    static void LogFailure(std::uint64_t commandId);

    const Side receiver;
    /// A hash table with open addressing. The ids are evenly distributed and serve as their own hash.
    std::array<Entry, messageLimit> entries;
};

/// Calls the subscribers of each received message:
///     dispatcher.On<A2C_pong, &ServerTime::OnRecvPongDown>(*this);
template <Side side> class Dispatcher : public DispatcherBase {
public:
    Dispatcher() : DispatcherBase(side) {}

    /// A method that is subscribed twice is called twice.
    template <class M, auto Method, class T> void On(T& object) { EventOf<M>().template Add<Method>(object); }
    template <class M> void On(const engine::Tracked& owner, std::function<void(const M&)> closure)
    {
        EventOf<M>().Add(owner, std::move(closure));
    }
    /// Removes the last subscription of this method, if there is one.
    template <class M, auto Method, class T> void Off(T& object) { EventOf<M>().template Remove<Method>(object); }
    using DispatcherBase::Off;

private:
    template <class M> struct SubscribersOf final : Subscribers {
        [[gnu::flatten]] void Tell(Reader arguments) const override
        {
            M message;
            Read(arguments, message);
            event(message);
        }
        void RemoveAll(const engine::Tracked& owner) override { event.RemoveAll(owner); }
        engine::Event<const M&> event;
    };

    template <class M> engine::Event<const M&>& EventOf()
    {
        static_assert(M::sentBy != side, "this side sends that message");
        auto& subscribers = SubscribersTo(M::commandId);
        if (!subscribers) subscribers = std::make_unique<SubscribersOf<M>>();
        return static_cast<SubscribersOf<M>&>(*subscribers).event;
    }
};
using DispatcherClient = Dispatcher<Side::Client>;
using DispatcherServer = Dispatcher<Side::Server>;

} // namespace protocol
