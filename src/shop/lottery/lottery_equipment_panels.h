#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Name, picture and stats of a piece of equipment.
class UILotteryEquipmentInfo : public YondelBehaviour {
public:
    void SetUp(std::uint64_t itemCode);
};

/// One of the two skills that it gives.
class UILotterySkillInfo : public YondelBehaviour {
public:
    void SetUp(std::uint64_t itemCode, bool isEquipSkill);
};

} // namespace yondel
