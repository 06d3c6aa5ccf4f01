#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// What the master data say of a boss at one difficulty, whichever kind it is.
struct BossInfo {
    /// None without the boss's row or the difficulty's.
    static std::optional<BossInfo> Of(BossType type, std::uint32_t code, BossDifficulty difficulty);

    std::string name, description;
    std::uint32_t battleCode = 0;
    float pointRate = 1;
    std::uint64_t libraryCode = 0;
    std::uint32_t tryLimit = 0, tryLimitExtra = 0; // of daily bosses

    /// None for a boss that the library doesn't have.
    Row<CharacterData> Character() const;
};

/// A party fights these, and they have tables of their own.
constexpr bool IsLegendary(BossType type) { return type == BossType::Legendary || type == BossType::Area; }

/// The boss that the player is about to fight, as far as he has come with it.
struct BossSelection {
    BossType CurrentBossType = BossType::Daily;
    std::uint32_t CurrentBossCode = 0;
    BossDifficulty CurrentDifficulty = BossDifficulty::None;
    std::uint32_t CurrentDamagePoint = 0, CurrentTryCount = 0, CurrentExtraTryLimit = 0;
};

class LatePicture;
/// The large picture of the boss with this character.
void ShowBossPicture(LatePicture& picture, const Ref<UITexture>& widget, Row<CharacterData> character);

} // namespace yondel
