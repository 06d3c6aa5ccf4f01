#pragma once
#include "characters/ability_items.h"
#include "core/common.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class CharacterInventoryInfo;
class UIAbilityBasicInfo;
class UIAbilityDetailedInfo;

/// The rows of a character's parameters in a table, each perhaps with a breakdown of where its value comes from.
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

    /// In the order of their enumeration; there is never one for summons.
    static std::vector<AbilityItems> AllItems();
    static bool IsDamageItem(AbilityItems item)
    {
        return item == AbilityItems::DamageIncrease || item == AbilityItems::DamageDecrease;
    }
    /// Whether anything that the character wears gives it.
    static bool IsDisplayDamageRelationItem(AbilityItems item, const CharacterInventoryInfo& character);

    /// What is told anew of the same character stays where the player has scrolled it.
    void Fill(const Look& look, const CharacterInventoryInfo& character, const std::vector<AbilityItems>& items,
        Breakdown breakdown = Breakdown::None);
    /// They start hidden.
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
