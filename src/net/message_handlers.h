#pragma once
#include "net/hearing.h"

namespace yondel {

/// Owns the subscription of a caller that waits for an answer:
///     const auto listener = std::make_shared<MessageListener>();
class MessageListener final : public Tracked {};

/// For the few classes that subscribe to several groups of messages for different periods; all others are Listening:
///     using InBlock = MessageHandlers<&FieldScene::OnBlockChange, &FieldScene::OnWarp>;
///     InBlock::On(*this);
template <auto... Methods> struct MessageHandlers {
    template <class T> static void On(T& object) { (Receiver().On<methods::MessageOf<Methods>, Methods>(object), ...); }
    template <class T> static void Off(T& object)
    {
        (Receiver().Off<methods::MessageOf<Methods>, Methods>(object), ...);
    }
};

} // namespace yondel
