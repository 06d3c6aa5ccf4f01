#pragma once
#include "protocol/structs.h"

namespace yondel {

/// The yondel's mana, as the server has told it.
class YondelMana {
public:
    void Set(const protocol::yondel_mana_struct& mana) { told = mana; }
    const protocol::yondel_mana_struct& Told() const { return told; }

private:
    protocol::yondel_mana_struct told;
};

} // namespace yondel
