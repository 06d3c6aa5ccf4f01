#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/structs.h"

namespace yondel {

class UIFieldTargetInfo;

/// The order that the player follows in an enigma.
class UIEnigmaOrderFeed : public YondelBehaviour {
public:
    void SetTargetInfo(UIFieldTargetInfo* info);
    void Setup(const enigma_order_struct& order);
    void SetBadge(bool isShown);
};

} // namespace yondel
