#pragma once
#include "net/hearing.h"

namespace yondel {

/// Owns the subscription of a caller that waits for an answer:
///     const auto listener = std::make_shared<MessageListener>();
class MessageListener final : public Tracked {};

} // namespace yondel
