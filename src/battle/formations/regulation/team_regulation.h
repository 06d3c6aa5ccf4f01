#pragma once
#include "battle/formations/battle_formation.h"

namespace yondel {

/// Who must be in a team for a battle, who mustn't, and how many may.
class TeamRegulation {
public:
    /// In the master data it stands where a row has no value.
    static constexpr std::uint64_t wildcard = 99'999'999'999;

    struct Demand {
        RegulationCategoryType category = RegulationCategoryType::CharacterBaseCode;
        std::uint64_t argument = wildcard;
        bool isForbidden = false;
        bool Matches(const CharacterData& character) const;
    };
    struct Verdict {
        bool passes = true;
        bool hasDuplicates = false;    // which don't make it fail
        std::vector<bool> hasMember{}; // for each demand
    };

    /// An id without rows demands nothing.
    explicit TeamRegulation(std::uint64_t regulationId = 0);

    const std::vector<Demand>& Demands() const { return demands; }
    std::optional<std::uint32_t> Capacity() const;
    bool IsNoRegulation() const;
    std::string_view GeassText() const { return rows.empty() ? std::string_view() : rows.front()->geassText; }
    /// The story has not come so far that the player may know it.
    bool IsHidden() const;

    /// A member counts for one demand only; those with the fewest to choose from choose first.
    Verdict Check(const BattleFormationTeam& team) const;
    /// With the first team cut down to the capacity, and made of those whom it names where they fill that.
    BattleFormation GetRegulationTeam(BattleFormation formation) const;

private:
    std::vector<std::uint32_t> RequiredSerials() const;

    std::vector<Row<RegulationTeamTableData>> rows;
    std::vector<Demand> demands;
};

} // namespace yondel
