#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"

namespace yondel {

// Cells for items that something costs. With `isAcquirable`, a missing item is marked, because the cell leads to where
// the player can get it.

/// Shows the owned and the required count, as in "2 / 5".
class UIRequirementItemCell : public YondelBehaviour {
public:
    void SetUp(const IYondelItemData& item, std::uint32_t ownedCount, std::uint32_t required, bool isAcquirable);
    void UpdateOwnedCount(std::uint32_t ownedCount);

private:
    Field<Ref<UIItemDataIcon>> requiredItemIcon{"requiredItemIcon"};
    Field<Ref<UILabel>> ownedCountLabel{"ownedCountLabel"}, requiredCountLabel{"requiredCountLabel"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
    Field<Color> normalTextColor{"normalTextColor"};

    std::uint32_t requiredCount = 0;
};

/// Shows the required count, the owned one or both.
class UIMaterialCell : public YondelBehaviour {
public:
    using Count = std::optional<std::uint32_t>;
    void Setup(const IYondelItemData& item, Count requiredCount, Count ownedCount, bool isAcquirable);

    void SetUpEvolutionCostCell(
        const IYondelItemData& item, std::uint32_t requiredCount, std::uint32_t ownedCount, bool isAcquirable);
    void SetUpEquipmentBoardCostCell(
        const IYondelItemData& item, std::uint32_t requiredCount, std::uint32_t ownedCount);
    void SetUpEquipmentBoardRequiredMaterialItem(const IYondelItemData& item, std::uint32_t requiredCount)
    {
        Setup(item, requiredCount, {}, false);
    }
    void SetUpEquipmentBoardOwnerdItem(const IYondelItemData& item, std::uint32_t ownedCount)
    {
        Setup(item, {}, ownedCount, false);
    }

    /// For a cell that lies over other widgets. Call this before the item is set.
    void SetDepth(int depth);
    UILabel& RequiredMaterialCountLabel() const { return *requiredMaterialCountLabel; }

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> requiredMaterialCountLabel{"requiredMaterialCountLabel"};
    Field<Ref<UILabel>> ownedMaterialCountLabel{"ownedMaterialCountLabel"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
    Field<Color> normalTextColor{"normalTextColor"};
};

struct ShortageItemData {
    IYondelItemData YondelItemData;
    std::uint32_t ShortageCount = 0;
};

/// Shows how many of an item are missing, and what these cost in stones.
class UIShortageItem : public YondelBehaviour {
public:
    void SetUp(const IYondelItemData& item, std::uint32_t shortageCount);

    IYondelItemData YondelItemData;
    std::uint32_t ShortageCount = 0, StoneCost = 0;

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> shortageCountLabel{"shortageCountLabel"}, stoneCostLabel{"stoneCostLabel"};
};

} // namespace yondel
