/*
 * Defines SetUp of both equipment panels, each as a bare NOT_BUILT_YET() call.
 */
#include "shop/lottery/lottery_equipment_panels.h"

#include "engine/log.h"

namespace yondel {

void UILotteryEquipmentInfo::SetUp(std::uint64_t) { NOT_BUILT_YET(); }
void UILotterySkillInfo::SetUp(std::uint64_t, bool) { NOT_BUILT_YET(); }

} // namespace yondel
