#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <vector>

namespace yondel {

enum class AutoSellCategory { FieldMaterial, BeastMaterial, Yondel, Raid, Blueprint };

/// Materials of one category and rarity.
struct AutoSellInfo {
    AutoSellCategory Category = {};
    std::int32_t Rarity = 0;
    auto operator<=>(const AutoSellInfo&) const = default;
    void Fields(auto& f) { f("Category", Category), f("Rarity", Rarity); }
    /// Whether the item has this category and rarity.
    bool IsEqual(const StackItem& item) const;
};

struct AutoSellSettings {
    std::vector<AutoSellInfo> SellMaterialFlags; // categories and rarities that are sold; sorted
    bool IsShowAutoSellInfo = true;
    bool operator==(const AutoSellSettings&) const = default;
    void Fields(auto& f) { f("SellMaterialFlags", SellMaterialFlags), f("IsShowAutoSellInfo", IsShowAutoSellInfo); }
    void AfterReading();
    bool SatisfyConditions(const StackItem& item) const;
};

/// Sells materials of chosen kinds after the battle in which the player has won them.
class AutoSellModel : public Model {
public:
    static AutoSellModel& Get() { return GetModel<AutoSellModel>("AutoSellModel"); }
    AutoSellModel();

    /// Stored for the account. Changes take effect at once; Save keeps them for the next login.
    AutoSellSettings Settings;
    void ApplySettings(AutoSellSettings settings) { Settings = std::move(settings); }
    void Save() const;
    void InvertAutoSellFlag(AutoSellInfo info);
    bool GetAutoSellFlag(AutoSellInfo info) const;

    /// Remembers materials that were won in a battle, until ExecuteReservedAutoSellItem is called in the field.
    void ReserveAutoSellItem(const StackItem& item, std::uint32_t count);
    /// Sells those of the remembered materials that the player's settings include and no accepted quest needs. Sells
    /// none of them if the gold limit would be exceeded.
    void ExecuteReservedAutoSellItem();

private:
    struct SellItemData {
        std::uint64_t code;
        std::uint32_t count;
    };
    std::vector<SellItemData> reserveSellItems;
};

} // namespace yondel
