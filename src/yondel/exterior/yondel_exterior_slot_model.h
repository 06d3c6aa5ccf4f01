#pragma once
#include "core/common.h"

#include "engine/event.h"
#include "net/hearing.h"
#include "protocol/items_forward.h"
#include "protocol/structs.h"

namespace yondel {

class UserFlagCategory;
class YondelFieldData;

/// One stored exterior. The server identifies body and parts by their serials; the codes are taken from the inventory.
struct YondelExteriorSlotInfo {
    std::uint32_t SlotNo = 0;
    std::string Description;
    std::uint64_t EquipBodyCode = 0, EquipCoverCode = 0;
    std::uint32_t EquipBodySerial = 0;
    std::vector<equip_yondel_parts_struct> EquipYondelParts;

    void UpdateSlotInfo(const yondel_exterior_slot_struct& told);
};

/// The exteriors that the player has stored.
class YondelExteriorSlotModel : public ListeningModel {
public:
    static YondelExteriorSlotModel& Get() { return GetModel<YondelExteriorSlotModel>(); }
    using Slots = std::vector<YondelExteriorSlotInfo>;

    /// Empty until the list has been requested and received.
    Slots ExterilorSlotInfoList;
    /// Raised when the list has been received or a slot has been saved.
    Event<const Slots&> OnRecvYondelExteriorSlot;
    Event<const YondelExteriorSlotInfo&> OnRecvChangeYondelExteriorDescription;

    static void SendRequestGetYondelExterior();
    /// The slot keeps its present name.
    static void SendRequestSaveYondelExterior(const YondelExteriorSlotInfo& info, const YondelFieldData& yondel);
    static void SendRequestChangeYondelExteriorDescription(std::uint32_t slotNo, const std::string& description);

    // The flag holds the number of the slot that is used in duels; 0 means the exterior that the yondel wears.
    static UserFlagCategory& DuelPartsSetCategory();
    /// None when the settings don't define the flag.
    static std::optional<std::uint64_t> DuelPartsSetIndex();
    static std::int64_t DuelSlotNo();
    static void SendDuelYondelParts(std::uint32_t slotNo);

private:
    void Listen() override;
    void RecvResponseGetYondelExterior(const A2C_response_get_yondel_exterior& reply);
    void RecvResponseSaveYondelExterior(const A2C_response_set_yondel_exterior& reply);
    void RecvResponseChangeYondelExteriorDescription(const A2C_response_change_yondel_exterior_description& reply);
    /// The slot that an answer is about. None for an unknown slot and for a refusal, of which the player is told.
    YondelExteriorSlotInfo* Accepted(std::uint32_t result, std::uint32_t slotNo);
};

} // namespace yondel
