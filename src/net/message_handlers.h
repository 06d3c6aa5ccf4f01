#pragma once
#include "net/messages.h"

namespace yondel {

/// Keeps a handler for as long as somebody waits for the answer:
///     const auto listener = std::make_shared<MessageListener>();
class MessageListener final : public Tracked {};

/// The messages that an object handles while it listens, each by a method that takes it:
///     using Handlers = MessageHandlers<&MailModel::OnMailList, &MailModel::OnMailDeleted>;
///     Handlers::On(*this);
template <auto... Methods> struct MessageHandlers {
    template <class T> static void On(T& object) { (Receiver().On<MessageOf<Methods>, Methods>(object), ...); }
    template <class T> static void Off(T& object) { (Receiver().Off<MessageOf<Methods>, Methods>(object), ...); }

private:
    template <class M, class C> static M MessageTakenBy(void (C::*)(const M&));
    template <auto Method> using MessageOf = decltype(MessageTakenBy(Method));
};

} // namespace yondel
