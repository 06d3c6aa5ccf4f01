#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"
#include "protocol/structs_forward.h"

#include <map>
#include <string>

namespace yondel {

/// An item that something costs, and the required count.
class RequirementItemModel {
public:
    RequirementItemModel(const IYondelItemData& itemData, std::uint32_t requireCount)
        : ItemData(itemData), RequireCount(requireCount)
    {
    }
    explicit RequirementItemModel(const ItemCountData& cost);
    IYondelItemData ItemData;
    std::uint32_t RequireCount;
    /// How many the player has now.
    std::uint32_t PossessionCount() const;
    bool IsAchived() const { return PossessionCount() >= RequireCount; }
};

struct MaterialAmountInfo {
    Row<StackItem> item;
    std::uint32_t amount = 0;
    stack_item_struct GetStackItem() const;
};

/// The rarities of one type of material. The player chooses all rarities up to a limit.
class MaterialTypeRarityInfo {
public:
    /// All rarities are chosen at first.
    explicit MaterialTypeRarityInfo(std::uint64_t materialType);
    std::uint64_t MaterialType;
    IconData Icon;
    std::string TypeName;
    std::map<std::uint32_t, bool> RarityInfoDict; // the existing rarities, and whether they are chosen
    std::uint32_t CurrentRarity = 0;
    void SetupRarity(std::uint32_t rarity);
};

/// An active effect on the player.
struct UsingItemInfo {
    explicit UsingItemInfo(std::string itemName) : ItemName(std::move(itemName)) {}
    UsingItemInfo(std::string itemName, std::uint64_t expiredSeconds)
        : ItemName(std::move(itemName)), ExpiredSeconds(expiredSeconds), isUnlimitedTime(false)
    {
    }
    std::string ItemName;
    std::uint64_t ExpiredSeconds = 0; // server time in seconds
    bool isUnlimitedTime = true;
};

/// Hash and equality for unordered sets of items with counts.
struct ItemCountDataParameterComparer {
    std::size_t operator()(const ItemCountData& item) const { return (item.code ^ item.code >> 32) ^ item.count; }
    bool operator()(const ItemCountData& a, const ItemCountData& b) const
    {
        return a.code == b.code && a.count == b.count;
    }
};

} // namespace yondel
