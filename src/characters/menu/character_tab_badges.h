#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/field_types.h"

namespace yondel {

/// The badges of the character window's tabs. Its popup menu shows the same ones.
struct CharacterTabBadges {
    Field<Ref<UINumberBadgeController>> statsTabBadgeController{"statsTabBadgeController"},
        evolutionTabBadgeController{"evolutionTabBadgeController"},
        limitBreakTabBadgeController{"limitBreakTabBadgeController"};
    Field<Ref<UINotificationBadgeController>> equipmentTabBadgeController{"equipmentTabBadgeController"};

    void UpdateTabBadges();
};

/// Pages that are still locked for new players.
bool IsEvolutionLocked();
bool IsLimitBreakLocked();
bool IsTeamFormationLocked();
/// Opens the game menu on its main page.
void ReturnToGameMenu();

} // namespace yondel
