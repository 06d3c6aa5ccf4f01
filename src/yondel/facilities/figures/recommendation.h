#pragma once
#include "core/common.h"

#include "masterdata/lookup.h"
#include "masterdata/records.h"

namespace yondel {

/// Chooses the part or facility that the guide recommends. A smaller priority is more urgent; 0 means never
/// recommended.
template <class Data> class RecommendationChoice {
public:
    using Rows = Table<std::uint64_t, Data>;

    /// Starts with the most urgent first-level item that the player doesn't own; among equals, the first.
    template <class IsOwned> RecommendationChoice(const Rows& table, IsOwned isOwned) : table(table)
    {
        ForEach(table, [&](const Data& row) {
            if (row.level <= 1 && IsMoreUrgent(row) && !isOwned(row)) target = &row;
        });
    }
    /// Call for each owned item; it becomes the target if its next level is more urgent than the present target.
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

/// The kinds of messages with which the guide leads the player.
enum class NavigationTalk : std::uint32_t { ToCore = 1026, ToEvolve = 1027, ToShop = 1028, ToBuildUp = 1029 };

/// Empty if the yondel has no such message.
std::string NavigationText(Row<YondelTableData> body, NavigationTalk kind);
/// Whether a tutorial is leading the player, so that the guide must not.
bool IsEditorTutorialOpen();

} // namespace yondel
