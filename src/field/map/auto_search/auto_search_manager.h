#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include <optional>

namespace yondel {

/// What the player's party has earned while the player was offline.
struct AutoSearchResultModel {
    AutoSearchResultModel() = default;
    explicit AutoSearchResultModel(const autosearch_result_struct& result);

    bool IsEmpty() const;

    std::uint64_t checkSecond = 0, EarnedExperience = 0, EarnedGold = 0;
    std::vector<stack_item_struct> EarnedStackedItems; // one entry for each item, in the inventory's order
    std::vector<stack_item_struct> EarnedMonsters;     // one for each monster, sorted by its code
    std::vector<result_autosearch_character_exp> ExpResults;
};

/// The party can explore while the player is offline. That begins when the player disconnects, and its result is shown
/// once.
class AutoSearchManager : public ManagerBase<AutoSearchManager> {
public:
    void InitializeManager();
    void FinalizeManager();

    /// Only the first call in each session sends a request.
    void RequestSearchResult();
    bool HasAutoSearchResult() const { return !resultModel.IsEmpty(); }
    Event<> OnResult;
    /// Opening the window clears the result.
    void RequestOpenResultUI();

    static void RequestOpenDetailUI();
    /// Asks the player for confirmation first.
    static void RequestStartAutoResearch();
    static bool CanUseAutoSearch();
    static Row<AutoSearchAreaData> GetSearchAreaData();

private:
    AutoSearchResultModel resultModel;
    bool isRequested = false;
};

} // namespace yondel
