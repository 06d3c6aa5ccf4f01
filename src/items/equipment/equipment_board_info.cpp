#include "items/equipment/equipment_board_info.h"

#include "engine/log.h"

namespace yondel {

std::uint32_t EquipmentBoardInfo::GetOpenedSlotNum() const { NOT_BUILT_YET(0); }
std::uint32_t EquipmentBoardInfo::AwakeCount() const { NOT_BUILT_YET(0); }
bool EquipmentBoardInfo::HasOpenEffect(std::uint32_t) const { NOT_BUILT_YET(false); }
std::uint32_t AuxiliaryEquipmentSlotModel::UnlockedSlotsTotalNum() const { NOT_BUILT_YET(0); }

} // namespace yondel
