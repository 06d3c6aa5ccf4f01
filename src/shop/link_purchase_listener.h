#pragma once
#include "engine/component.h"

namespace yondel {

/// Buys for real money, and finishes what an earlier run of the game has left.
class LinkPurchaseListener final : public engine::Component {
public:
    void OnStart() override;
};

} // namespace yondel
