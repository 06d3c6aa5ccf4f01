#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// What a goal of the guide asks for: the `category` of its row.
enum class GuideCondition : std::uint32_t {
    Possession = 1,
    FacilityLevel,
    Rarity,
    InstalledFacilities,
    EquipmentOfRarity,
    BoardSlots,
    SkillLevel,
    BoardEffect,
    YondelParts,
    Awakening,
    AuxiliarySlots,
    BattlePower,
    Formation,
    GuildMember,
    GuildLogin,
    Support,
    GuildRequest,
    EnigmaProduct,
    WarpPoint,
    LimitBreaks,
    EquipmentLimitBreaks,
    EquipmentInLibrary,
    Level,
    CheckPoints,
};

/// Checks the player's current state. Some goals stay met once they were; others keep `wasMet` while the player is in
/// no guild or has no characters.
bool IsGuideGoalMet(const AdventurerGuideData& goal, bool wasMet);

} // namespace yondel
