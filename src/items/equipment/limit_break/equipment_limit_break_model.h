#pragma once
#include "items/inventory/item_inventory_model.h"
#include "ui/widget/badge.h"

#include "engine/routine.h"

namespace yondel {

/// Each limit break lets a worn item awaken once more. An attempt costs gold and risks an item that was made for the
/// same character, unless another item protects that.
struct EquipmentLimitBreakModel {
    /// What can be risked, also those of which the player has none.
    static EquipmentInfos GetCharacterEquipmentList(const CharacterData& charaData);
    static std::uint32_t GetCharacterEquipmentPossessionCount(const CharacterData& charaData);
    static UINotificationBadge::BadgeType CreateEquipLimitBreakBadgeType(const CharacterInventoryInfo& info);

    struct Outcome {
        std::uint32_t result = 0;
        bool isCostItemLost = false;
    };
    /// Ends when the inventory shows what the attempt has cost; with none when neither that nor an answer has come.
    static RoutineOf<std::optional<Outcome>> RequestEquipmentLimitBreak(std::uint32_t serial, std::uint32_t slot,
        std::uint64_t costItemCode, std::uint64_t optionItemCode, std::uint32_t campaignCode);
};

} // namespace yondel
