#pragma once
#include "core/common.h"
#include "net/messages.h"

#include <optional>

namespace yondel {

namespace methods {
template <class M> struct MethodOf;
template <class C, class R, class... A> struct MethodOf<R (C::*)(A...)> {
    using Class = C;
};
template <class C, class R, class... A> struct MethodOf<R (C::*)(A...) const> : MethodOf<R (C::*)(A...)> {};
template <auto Method> using ClassOf = typename MethodOf<decltype(Method)>::Class;

template <class M, class C> M MessageTakenBy(void (C::*)(const M&));
template <auto Method> using MessageOf = decltype(MessageTakenBy(Method));
} // namespace methods

/// Subscribes to messages and events for a period, between BeginHearing and EndHearing. All subscriptions made with
/// Hear end with that period. Outside of it Hear does nothing.
class Hearing {
public:
    bool IsHearing() const { return span.has_value(); }

protected:
    virtual ~Hearing() = default;

    /// Subscribes each method to the message that it takes:
    ///     Hear<&MailModel::OnList, &MailModel::OnOpened>();
    template <auto... Methods> void Hear()
    {
        (Hear<methods::MessageOf<Methods>>(
             [self = Self<Methods>()](const auto& message) { (self->*Methods)(message); }),
            ...);
    }
    ///     Hear<A2C_update_information>([](const auto& message) { UIFieldMenu::SetQuestObjective(message.text); });
    template <class Message> void Hear(std::function<void(const Message&)> closure)
    {
        Receiver().On<Message>(WhileHearing(), std::move(closure));
    }
    /// Subscribes to an event. The method or closure takes the event's arguments or none:
    ///     Hear<&UIChannelWindow::UpdateChannel>(ChannelModel::Get().OnUpdateChannel);
    template <auto Method, class... A> void Hear(Event<A...>& event)
    {
        event.Add(WhileHearing(), [self = Self<Method>()](A... arguments) {
            if constexpr (std::is_invocable_v<decltype(Method), decltype(self), A...>)
                (self->*Method)(arguments...);
            else
                (self->*Method)();
        });
    }
    template <class... A, class Closure> void Hear(Event<A...>& event, Closure closure)
    {
        if constexpr (std::is_invocable_v<Closure&, A...>)
            event.Add(WhileHearing(), std::move(closure));
        else
            event.Add(WhileHearing(), [closure = std::move(closure)](A...) mutable { closure(); });
    }

    /// An owner for other subscriptions and callbacks that are to end with the current period. Outside of a period it
    /// has expired already.
    const Tracked& WhileHearing() const;
    /// BeginHearing and EndHearing return false when there was nothing to do.
    bool BeginHearing();
    bool EndHearing();

private:
    /// The method may belong to another base of the same object.
    template <auto Method> auto* Self() { return &dynamic_cast<methods::ClassOf<Method>&>(*this); }
    struct Span : Tracked {};
    std::optional<Span> span;
};

/// Second base of a manager that follows the servers' messages between OnSetupReceiver and OnRemoveReceiver.
class Listening : public Hearing {
public:
    /// Begins to listen. Further calls do nothing until OnRemoveReceiver.
    void OnSetupReceiver();
    virtual void OnRemoveReceiver() { EndHearing(); }

protected:
    /// Makes all subscriptions, with Hear.
    virtual void Listen() = 0;
};

/// A model that follows the servers' messages while the player is in the field.
class ListeningModel : public Model, public Listening {
    void OnDropped() final { EndHearing(); }
};

} // namespace yondel
