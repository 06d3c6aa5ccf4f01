#pragma once
#include "core/common.h"
#include "protocol/items_forward.h"
#include "protocol/structs_forward.h"

#include "engine/event.h"

#include <map>
#include <vector>

namespace yondel {

class AccessoryInventoryInfo;
class ItemInventoryInfo;
class StackItemInventoryInfo;

/// The requests for changes of items and characters. Most answers tell only the result; the changes arrive as an
/// inventory update. A base of ItemInventoryModel.
class ItemRequests {
public:
    static void SendEquipmentRequest(std::uint32_t characterSerial, std::uint32_t slot, std::uint64_t itemCode);

    // Opens one slot, or several, on the rune board of a worn item. With `dryRun` the server only answers what that
    // would cost.
    static void SendEquipmentBoardRequest(std::uint32_t characterSerial, std::uint32_t equipSlot,
        std::uint32_t boardSlot, bool dryRun, std::uint32_t campaignCode);
    static void SendEquipmentBoardRequest(std::uint32_t characterSerial, std::uint32_t equipSlot,
        const std::vector<std::uint32_t>& boardSlots, bool dryRun, std::uint32_t campaignCode);
    static void SendRemoveRuneRequest(std::uint32_t characterSerial, std::uint32_t equipSlot, std::uint32_t boardSlot);
    static void SendRemoveRuneRequest(std::uint32_t characterSerial, std::uint32_t equipSlot);
    Event<> OnRecvRemoveRune;
    Event<const equipboardslot_struct& /*open slots*/> OnRecvRemoveRuneIndividually;

    // Growth of characters, yondel parts and facilities. `campaignCode` names the campaign that makes it cheaper, or is
    // 0.
    static void SendLevelUpRequest(const std::map<std::uint64_t, std::uint32_t>& useItems, std::uint32_t targetSerial);
    static void SendCharacterEvolutionRequest(std::uint64_t itemCode, std::uint32_t serial, std::uint32_t campaignCode);
    static void SendEvolutionUseStoneRequest(
        std::uint64_t itemCode, std::uint32_t itemSerial, std::uint32_t campaignCode);
    static void SendEvolutionCancelRequest(std::uint64_t itemCode, std::uint32_t serial);
    /// Asks whether the evolution has ended; serial 0 asks for all.
    static void SendCheckEvolutionRequest(std::uint64_t itemCode, std::uint32_t serial);
    static void SendStackedItemShorteningEvolution(
        std::uint64_t code, std::uint32_t serial, const StackItemInventoryInfo& info, std::uint32_t useCount);
    static void SendStackedItemShorteningTraining(
        std::uint32_t facilitySerial, const StackItemInventoryInfo& info, std::uint32_t count);
    static void SendCharacterMutationRequest(std::uint64_t itemCode, std::uint32_t characterSerial);
    static void SendCharacterCancelMutationRequest(std::uint64_t itemCode, std::uint32_t characterSerial);
    static void SendCharacterLimitBreakRequest(std::uint32_t characterSerial, std::uint32_t campaignCode);
    Event<std::uint32_t /*result*/> OnCharacterLimitBreak;
    /// Raised with the item or character that a finished evolution has given.
    Event<const ItemInventoryInfo&> OnEvoluationNewItem;

    /// Items with a serial are sold one at a time.
    static void SendSellItem(const ItemInventoryInfo& info, std::uint32_t count);
    Event<std::uint32_t /*result*/> OnRecvSellItem;

    static void SendUseOneStackItemRequest(std::uint64_t itemCode, std::uint32_t count, std::uint32_t targetSerial);
    static void UseItemStaminaRecovery(std::uint64_t itemCode, std::uint32_t serial, std::uint32_t count);
    static void UseStoneStaminaRecovery(std::uint32_t serial);
    static void UseStoneManaRecovery(std::uint32_t count);

protected:
    ~ItemRequests() = default;
    void OnResponseCharacterEquipment(const A2C_response_character_equipment& reply);
    void OnResponseEquipmentBoard(const A2C_response_equipment_board_new& reply);
    void OnResponseRemoveRune(const A2C_request_remove_rune& reply);
    void OnResponseRemoveRuneIndividually(const A2C_response_equipment_board_remove& reply);
    void OnResponceEvolution(const A2C_response_evolution& reply);
    void OnResponceCheckEvoluation(const A2C_response_check_evolution& reply);
    void OnResponceCancelEvolution(const A2C_response_cancel_evolution& reply);
    void OnResponseLimitBreak(const A2C_response_character_limitbreak& reply);
    void OnResponseSellItem(const A2C_response_sellitem& reply);

private:
    void OnResponceCheckEvoluationNewItem(const ItemInventoryInfo& newItem);
};

} // namespace yondel
