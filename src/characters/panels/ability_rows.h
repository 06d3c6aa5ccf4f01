#pragma once
#include "characters/ability_items.h"
#include "core/common.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class CharacterInventoryInfo;
class UIAbilityBasicInfo;
class UIAbilityDetailedInfo;

/// Shows a character's stats in a table, optionally with a breakdown of each value.
class AbilityRows {
public:
    enum class Breakdown {
        None,
        Short, // the character, its equipment and its passive skills
        Full,
    };
    struct Look {
        Ref<UITable> table;
        Template<UIAbilityBasicInfo> row;
        Template<UIAbilityDetailedInfo> breakdown{};
    };

    /// All items except SummonStatusUp, in the order of the enumeration.
    static std::vector<AbilityItems> AllItems();
    static bool IsDamageItem(AbilityItems item)
    {
        return item == AbilityItems::DamageIncrease || item == AbilityItems::DamageDecrease;
    }
    /// Whether the character's equipment adds to this item.
    static bool IsDisplayDamageRelationItem(AbilityItems item, const CharacterInventoryInfo& character);

    /// Keeps the scroll position if the same character is shown again.
    void Fill(const Look& look, const CharacterInventoryInfo& character, const std::vector<AbilityItems>& items,
        Breakdown breakdown = Breakdown::None);
    /// Breakdowns are hidden at first.
    void ShowBreakdowns(bool show);
    void Clear();

private:
    Ref<UITable> table;
    CellList<UIAbilityBasicInfo> rows;
    CellList<UIAbilityDetailedInfo> breakdowns;
    std::pair<std::uint32_t, std::uint64_t> owner; // serial and code
    bool showsBreakdowns = false;
};

} // namespace yondel
