#pragma once
#include "items/inventory/item_inventory_model.h"
#include "ui/widget/badge.h"

#include "engine/routine.h"

namespace yondel {

/// Each limit break raises the awakening limit of a worn item. An attempt costs gold and risks an item that was made
/// for the same character; a protection item prevents that loss.
struct EquipmentLimitBreakModel {
    /// The items that could be risked, including those that the player doesn't own.
    static EquipmentInfos GetCharacterEquipmentList(const CharacterData& charaData);
    static std::uint32_t GetCharacterEquipmentPossessionCount(const CharacterData& charaData);
    static UINotificationBadge::BadgeType CreateEquipLimitBreakBadgeType(const CharacterInventoryInfo& info);

    struct Outcome {
        std::uint32_t result = 0;
        bool isCostItemLost = false;
    };
    /// Waits until the inventory shows that the attempt was paid. None when neither an update nor an answer has come.
    static RoutineOf<std::optional<Outcome>> RequestEquipmentLimitBreak(std::uint32_t serial, std::uint32_t slot,
        std::uint64_t costItemCode, std::uint64_t optionItemCode, std::uint32_t campaignCode);
};

} // namespace yondel
