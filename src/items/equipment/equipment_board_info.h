#pragma once
#include "core/common.h"
#include "protocol/structs.h"

namespace yondel {

/// The board of runes on a piece of equipment that is worn.
class EquipmentBoardInfo {
public:
    explicit EquipmentBoardInfo(const equip_item_struct&) {}
    /// Without the one in the middle.
    std::uint32_t GetOpenedSlotNum() const;
    std::uint32_t AwakeCount() const;
    bool HasOpenEffect(std::uint32_t equipmentBoardCode) const;
};

/// The auxiliary equipment beside one that is worn.
class AuxiliaryEquipmentSlotModel {
public:
    explicit AuxiliaryEquipmentSlotModel(const std::vector<aux_equipment_item_struct>&) {}
    std::uint32_t UnlockedSlotsTotalNum() const;
};

} // namespace yondel
