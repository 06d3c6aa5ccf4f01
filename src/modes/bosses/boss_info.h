#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// The master data of a boss at one difficulty, in one form for all types of bosses.
struct BossInfo {
    /// None if the master data lacks the boss or the difficulty.
    static std::optional<BossInfo> Of(BossType type, std::uint32_t code, BossDifficulty difficulty);

    std::string name, description;
    std::uint32_t battleCode = 0;
    float pointRate = 1;
    std::uint64_t libraryCode = 0;
    std::uint32_t tryLimit = 0, tryLimitExtra = 0; // daily bosses only

    /// None for a boss that the library lacks.
    Row<CharacterData> Character() const;
};

/// These bosses are fought by a party, and have tables of their own.
constexpr bool IsLegendary(BossType type) { return type == BossType::Legendary || type == BossType::Area; }

/// The boss that the player is about to fight, and the player's progress with it.
struct BossSelection {
    BossType CurrentBossType = BossType::Daily;
    std::uint32_t CurrentBossCode = 0;
    BossDifficulty CurrentDifficulty = BossDifficulty::None;
    std::uint32_t CurrentDamagePoint = 0, CurrentTryCount = 0, CurrentExtraTryLimit = 0;
};

class LatePicture;
/// Shows the large picture of a boss. `character` is the boss's row in the master data; without it no picture is shown.
void ShowBossPicture(LatePicture& picture, const Ref<UITexture>& widget, Row<CharacterData> character);

} // namespace yondel
