#pragma once
#include "core/common.h"

namespace yondel {

/// Asks which team is to fight.
class UIBattleNormalSelectTeamWindow {
public:
    static void Show();
};

/// The character window's page on which a team is put together under a battle's rules.
class RegulationTeamFormation {
public:
    /// With the present formation.
    static void ShowAsHost(std::uint64_t regulationCode, std::uint32_t battleCode);
};

} // namespace yondel
