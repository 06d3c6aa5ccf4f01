#pragma once
#include "engine/event.h"
#include "protocol/message.h"

#include <memory>
#include <span>
#include <unordered_map>

namespace protocol {

/// Calls the subscribers of each received message, on the main thread. It outlives the connections.
class DispatcherBase {
public:
    /// Handles one frame. What is wrong with it, or with a subscriber, is logged and ends here; false then.
    bool Dispatch(std::span<const std::uint8_t> frame);
    /// Ends every subscription of this owner, which otherwise end with it.
    void Off(const engine::Tracked& owner);

protected:
    struct Subscribers {
        virtual ~Subscribers() = default;
        virtual void Tell(Reader& arguments) const = 0;
        virtual const engine::EventCore& Event() const = 0;
        virtual void RemoveAll(const engine::Tracked& owner) = 0;
    };

    explicit DispatcherBase(Side receiver) : receiver(receiver) {}
    std::unordered_map<std::uint64_t, std::unique_ptr<Subscribers>> messages;

private:
    const Side receiver;
};

/// dispatcher.On<A2C_response_mail_list, &MailModel::OnMailList>(*this);
template <Side side> class Dispatcher : public DispatcherBase {
public:
    Dispatcher() : DispatcherBase(side) {}

    /// Subscribed twice, it is called twice.
    template <class M, auto Method, class T> void On(T& object) { EventOf<M>().template Add<Method>(object); }
    template <class M> void On(const engine::Tracked& owner, std::function<void(const M&)> closure)
    {
        EventOf<M>().Add(owner, std::move(closure));
    }
    /// Takes back the last subscription of this method; without one it does nothing.
    template <class M, auto Method, class T> void Off(T& object) { EventOf<M>().template Remove<Method>(object); }
    using DispatcherBase::Off;

private:
    template <class M> struct SubscribersOf final : Subscribers {
        void Tell(Reader& arguments) const override
        {
            M message;
            Read(arguments, message);
            event(message);
        }
        const engine::EventCore& Event() const override { return event; }
        void RemoveAll(const engine::Tracked& owner) override { event.RemoveAll(owner); }
        engine::Event<const M&> event;
    };

    template <class M> engine::Event<const M&>& EventOf()
    {
        static_assert(M::sentBy != side, "this side sends that message");
        auto& subscribers = messages[M::commandId];
        if (!subscribers) subscribers = std::make_unique<SubscribersOf<M>>();
        return static_cast<SubscribersOf<M>&>(*subscribers).event;
    }
};
using DispatcherClient = Dispatcher<Side::Client>;
using DispatcherServer = Dispatcher<Side::Server>;

} // namespace protocol
