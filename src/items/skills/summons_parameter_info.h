#pragma once
#include "core/common.h"

namespace yondel {

/// The abilities of a summoned character, as texts.
struct SummonsParameterInfo {
    std::string HP, PhysicalAttack, MagicAttack, PhysicalDefense, MagicDefense, Speed, Intelligence, Stamina, DuelCost;
};

} // namespace yondel
