#pragma once
#include "core/common.h"
#include "protocol/structs.h"

namespace yondel {

class YondelFieldData;
struct YondelExteriorSlotInfo {
    std::uint32_t SlotNo = 0;
    std::string Description;
    std::uint64_t EquipBodyCode = 0, EquipCoverCode = 0;
    std::uint32_t EquipBodySerial = 0;
    std::vector<equip_yondel_parts_struct> EquipYondelParts;
};

/// The exteriors that the player keeps.
class YondelExteriorSlotModel : public Model {
public:
    static void SendRequestSaveYondelExterior(const YondelExteriorSlotInfo& info, const YondelFieldData& yondel);
    static void SendRequestChangeYondelExteriorDescription(std::uint32_t slotNo, const std::string& description);
};

} // namespace yondel
