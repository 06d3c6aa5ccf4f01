#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include <optional>

namespace yondel {

/// What the party has earned while the player was away.
struct AutoSearchResultModel {
    AutoSearchResultModel() = default;
    explicit AutoSearchResultModel(const autosearch_result_struct& result);

    bool IsEmpty() const;

    std::uint64_t checkSecond = 0, EarnedExperience = 0, EarnedGold = 0;
    std::vector<stack_item_struct> EarnedStackedItems; // each code once, in the order of the inventory
    std::vector<stack_item_struct> EarnedMonsters;     // one for each monster, by its code
    std::vector<result_autosearch_character_exp> ExpResults;
};

/// The party explores while the player is away: that begins when he disconnects, and he is told the result once.
class AutoSearchManager : public ManagerBase<AutoSearchManager> {
public:
    void InitializeManager();
    void FinalizeManager();

    /// Once for each time in the field.
    void RequestSearchResult();
    bool HasAutoSearchResult() const { return !resultModel.IsEmpty(); }
    Event<> OnResult;
    /// The window takes the result with it.
    void RequestOpenResultUI();

    static void RequestOpenDetailUI();
    /// Asks the player first.
    static void RequestStartAutoResearch();
    static bool CanUseAutoSearch();
    static Row<AutoSearchAreaData> GetSearchAreaData();

private:
    AutoSearchResultModel resultModel;
    bool isRequested = false;
};

} // namespace yondel
