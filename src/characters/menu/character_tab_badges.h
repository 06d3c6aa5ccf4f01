#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/field_types.h"

namespace yondel {

/// How many characters have news on each page of the character window. Its tabs and its menu show the same.
struct CharacterTabBadges {
    Field<Ref<UINumberBadgeController>> statsTabBadgeController{"statsTabBadgeController"},
        evolutionTabBadgeController{"evolutionTabBadgeController"},
        limitBreakTabBadgeController{"limitBreakTabBadgeController"};
    Field<Ref<UINotificationBadgeController>> equipmentTabBadgeController{"equipmentTabBadgeController"};

    void UpdateTabBadges();
};

/// Pages that a new player can't use yet.
bool IsEvolutionLocked();
bool IsLimitBreakLocked();
bool IsTeamFormationLocked();
/// On its main page.
void ReturnToGameMenu();

} // namespace yondel
