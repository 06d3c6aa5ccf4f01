/*
 * Answers questions about inventory tabs from one constant table, `tabs`, with a row of rules per
 * tab. `RulesWith` finds a row by tab type, item kind or stack category, so the same table serves
 * conversions in both directions. A failed search yields default rules, which callers read as
 * None, an empty list or false. A few answers also depend on the progress of the tutorial or on a
 * running synthesis, so they can change while a window is open.
 */
#include "items/inventory_windows/inventory_tabs.h"

#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/filters/filter.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/helpers/data_utility.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "protocol/enums.h"

#include <algorithm>

namespace yondel {
namespace {

using TabType = InventoryTabs::InventoryTabType;
using Category = InventoryTabs::InventoryWindowCategory;
using FilterType = InventoryFilterModel::FilterType;
using SortKey = CharacterSorting::InventorySortKey;

constexpr SortKey countedKeys[] = {SortKey::Default, SortKey::Rarity, SortKey::Count};
constexpr SortKey partKeys[] = {SortKey::Default, SortKey::Level, SortKey::Rarity, SortKey::Count, SortKey::Equipment};
constexpr SortKey accessoryKeys[] = {SortKey::Default, SortKey::Level, SortKey::Rarity, SortKey::GetedAt};

// The defaults mean both "the tab lacks this property" and "no tab was found". `sortKeys` points
// to the constant arrays above, so a copy of the rules stays valid.
struct TabRules {
    TabType type = TabType::None;
    Category category = Category::None;
    DataUtility::ItemKind kind = enum_item_code_token::unusing; // the kind of items that the tab lists
    std::span<const SortKey> sortKeys{};
    FilterType filter = FilterType::None;
    StackItem::Category stackCategory{};
};

// The order of the rows is the order in which `GetTabTypesByInventoryCategory` returns the tabs.
// Accessory, Others and ConsumableItems have an empty kind, so `CodeToBelongTab` can't find them
// by an item code.
constexpr TabRules tabs[] = {
    {TabType::YondelFacility, Category::Yondel, enum_item_code_token::yondel_facilities},
    {TabType::YondelParts, Category::Yondel, enum_item_code_token::yondel_parts, partKeys, FilterType::YondelParts},
    {TabType::YondelBody, Category::Yondel, enum_item_code_token::yondel_body},
    {TabType::YondelCover, Category::Yondel, enum_item_code_token::yondel_cover},
    {TabType::Equipment, Category::Others, enum_item_code_token::equipment, countedKeys, FilterType::Equipment},
    {TabType::Accessory, Category::Others, {}, accessoryKeys, FilterType::Accessory},
    {TabType::Materials, Category::Others, enum_item_code_token::material, countedKeys, FilterType::Materials,
        StackItem::Category::Material},
    {TabType::Rune, Category::Others, enum_item_code_token::rune, countedKeys, {}, StackItem::Category::Rune},
    {TabType::Evolution, Category::Others, enum_item_code_token::evolution, countedKeys, {},
        StackItem::Category::Evolution},
    {TabType::Anima, Category::Others, enum_item_code_token::anima, countedKeys, FilterType::Anima},
    {TabType::Others, Category::Others, {}, countedKeys, {}, StackItem::Category::Other},
    {TabType::ConsumableItems, Category::None, {}, countedKeys},
};

/// The rules of the tab in which `field` has this value. Default rules if `value` is the default value or no tab has
/// it.
template <class T> TabRules RulesWith(T TabRules::* field, T value)
{
    // Several rows leave `kind` or `stackCategory` empty. Without the check for the default value,
    // a search for an empty category would return the first such row, YondelFacility, instead of
    // no tab.
    const auto* found = std::ranges::find(tabs, value, field);
    return value != T{} && found != std::end(tabs) ? *found : TabRules{};
}
TabRules RulesOf(TabType type) { return RulesWith(&TabRules::type, type); }

bool IsSynthesizing() { return SynthesisModel::Get().IsInventorySynthesisMode; }

} // namespace

Category InventoryTabs::CategoryOf(TabType type) { return RulesOf(type).category; }

InventoryTabs::TabTypes InventoryTabs::GetTabTypesByInventoryCategory(Category category)
{
    TabTypes types;
    // Any category but Yondel is treated as Others, so None also yields the tabs of Others.
    // ConsumableItems has the category None and is therefore never returned.
    for (const TabRules& tab : tabs)
        if (tab.category == (category == Category::Yondel ? Category::Yondel : Category::Others))
            types.push_back(tab.type);
    // The parts are also hidden while there is no tutorial manager; the check for it comes first
    // so that the flag isn't read without one.
    if (category == Category::Yondel &&
        !(TutorialManager::GetInstance() && TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialYondelExterior)))
        std::erase(types, TabType::YondelParts);
    return types;
}

TabType InventoryTabs::CodeToBelongTab(std::uint64_t itemCode)
{
    // A kind without a row gives `TabType::None`.
    return RulesWith(&TabRules::kind, DataUtility::ToCodeToken(itemCode)).type;
}
StackItem::Category InventoryTabs::TabToStackItemCategory(TabType type) { return RulesOf(type).stackCategory; }
TabType InventoryTabs::StackItemCategoryToTab(StackItem::Category category)
{
    return RulesWith(&TabRules::stackCategory, category).type;
}
FilterType InventoryTabs::ConvertFilterType(TabType type) { return RulesOf(type).filter; }
IFilter* InventoryTabs::GetFilterByTabType(TabType type)
{
    return InventoryFilterModel::Get().GetFilterByType(ConvertFilterType(type));
}

std::vector<SortKey> InventoryTabs::SortKeysOf(TabType type)
{
    const auto keys = RulesOf(type).sortKeys;
    return {keys.begin(), keys.end()};
}

std::string_view InventoryTabs::TutorialOf(TabType type)
{
    if (type == TabType::Equipment) return UserFlagKey::IndexTutorialMenuWarehounseWeapon;
    if (type == TabType::Materials) return UserFlagKey::IndexTutorialMenuWarehounseMaterial;
    return {};
}

// True for a tab that has a row in the table. None and a number that matches no tab give false.
bool InventoryTabs::CanSwitchAdvancedMode(TabType type) { return RulesOf(type).type != TabType::None; }
bool InventoryTabs::CanSwitchMode(TabType type)
{
    // During a synthesis the parts tab keeps its current view.
    return CanSwitchAdvancedMode(type) && !(type == TabType::YondelParts && IsSynthesizing());
}

bool InventoryTabs::CanSellMany(TabType type)
{
    // Either kind of synthesis blocks the sale of many items, whichever tab is open.
    if (IsSynthesizing() || AccessorySynthesisModel::Get().IsSynthesisMode) return false;
    // Accessory passes this check; the sell button is there, but a tap on it leads to a message
    // that accessories aren't supported.
    return CategoryOf(type) != Category::Yondel && type != TabType::Anima;
}

bool InventoryTabs::CanAutoSell(TabType type) { return type == TabType::Materials && !IsSynthesizing(); }

} // namespace yondel
