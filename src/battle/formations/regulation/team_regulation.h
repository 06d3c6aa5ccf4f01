#pragma once
#include "battle/formations/battle_formation.h"

namespace yondel {

/// Which characters a battle demands or forbids, and how many may take part.
class TeamRegulation {
public:
    /// Marks an unused value in the master data.
    static constexpr std::uint64_t wildcard = 99'999'999'999;

    struct Demand {
        RegulationCategoryType category = RegulationCategoryType::CharacterBaseCode;
        std::uint64_t argument = wildcard;
        bool isForbidden = false;
        bool Matches(const CharacterData& character) const;
    };
    struct Verdict {
        bool passes = true;
        bool hasDuplicates = false;    // doesn't make the check fail
        std::vector<bool> hasMember{}; // for each demand
    };

    /// A regulation without rows demands nothing.
    explicit TeamRegulation(std::uint64_t regulationId = 0);

    const std::vector<Demand>& Demands() const { return demands; }
    std::optional<std::uint32_t> Capacity() const;
    bool IsNoRegulation() const;
    std::string_view GeassText() const { return rows.empty() ? std::string_view() : rows.front()->geassText; }
    /// True until the story has reached the point where the player may see the regulation.
    bool IsHidden() const;

    /// Each member counts for one demand only. Demands with the fewest candidates are served first.
    Verdict Check(const BattleFormationTeam& team) const;
    /// Cuts the first team down to the capacity. If the demanded characters fill the capacity, the team consists of
    /// them.
    BattleFormation GetRegulationTeam(BattleFormation formation) const;

private:
    std::vector<std::uint32_t> RequiredSerials() const;

    std::vector<Row<RegulationTeamTableData>> rows;
    std::vector<Demand> demands;
};

} // namespace yondel
