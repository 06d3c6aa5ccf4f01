#pragma once
#include "core/common.h"

#include "masterdata/lookup.h"
#include "masterdata/records.h"

namespace yondel {

/// The part or facility that the guide recommends. The smaller a priority, the more urgent; 0 is never recommended.
template <class Data> class RecommendationChoice {
public:
    using Rows = Table<std::uint64_t, Data>;

    /// Begins with the most urgent one of the first level that the player lacks; of equals the first.
    template <class IsOwned> RecommendationChoice(const Rows& table, IsOwned isOwned) : table(table)
    {
        ForEach(table, [&](const Data& row) {
            if (row.level <= 1 && IsMoreUrgent(row) && !isOwned(row)) target = &row;
        });
    }
    /// One that he has; it becomes the target when its next level is more urgent.
    bool OfferEvolution(const Data& owned)
    {
        const auto next = Find(table, owned.evolutionCode);
        if (owned.evolutionCode == 0 || owned.level < 1 || !next || !IsMoreUrgent(*next)) return false;
        target = &owned;
        return true;
    }

    Row<Data> target;

private:
    bool IsMoreUrgent(const Data& row) const
    {
        return row.recommendedPriority != 0 && (!target || row.recommendedPriority < target->recommendedPriority);
    }

    Rows table;
};

/// The kinds of talk with which the guide leads the player.
enum class NavigationTalk : std::uint32_t { ToCore = 1026, ToEvolve = 1027, ToShop = 1028, ToBuildUp = 1029 };

/// Empty when the yondel has no such line.
std::string NavigationText(Row<YondelTableData> body, NavigationTalk kind);
/// A tutorial leads the player instead.
bool IsEditorTutorialOpen();

} // namespace yondel
