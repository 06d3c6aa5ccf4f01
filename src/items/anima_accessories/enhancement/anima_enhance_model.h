#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"
#include <optional>

namespace yondel {

class CharacterInventoryInfo;

/// The rules of a character's anima board. Its nodes, the checkpoints, are opened with anima, one after the other, and
/// each gives the character an effect. The opened ones are stored with the character.
struct AnimaEnhanceModel {
    enum class OpenCheckPointError {
        BeforeNotOpened,
        CharacterLevelTooLow,
        CharacterRarityTooLow,
        CharacterLimitBreakNotEnough,
        FacilityLevelTooLow,
        CheckpointNotEnough,
        NotEnoughAnima,
        NotEnoughGold,
        NoError,
    };
    struct Obstacle {
        OpenCheckPointError error = OpenCheckPointError::NoError;
        std::string message{};
    };
    /// The item that it costs to change a checkpoint's effect.
    static constexpr std::uint64_t changeItemCode = 4'000'009'001;

    /// Whether the player has the facility. If not, the player is told.
    static bool CheckAnimaEnhanceFacility();
    static void OpenAnimaEnhanceCharacterSelectWindow();
    static void OpenAnimaEnhanceWindow(const Shared<CharacterInventoryInfo>& character);
    /// Opens only for an effect that evolves a passive skill of the character.
    static void OpenLookSkillUpgradeDiffWindow(const CharacterInventoryInfo& character, const PassiveSkillData& effect);

    /// The first reason why the checkpoint can't be opened.
    static Obstacle GetOpenCheckPointError(const CharacterInventoryInfo& character, const AnimaEnhanceData& checkpoint);
    /// The code of the effect that was chosen for the checkpoint; none while the checkpoint is closed.
    static std::optional<std::uint32_t> EffectAt(const CharacterInventoryInfo& character, std::uint32_t checkpointCode);
    static bool IsNext(const CharacterInventoryInfo& character, std::uint32_t checkpointCode);
    static std::uint32_t SumSkillSelectedCount(std::uint32_t passiveSkillCode, const CharacterInventoryInfo& character);
    /// The passive skill that this effect evolves; none for other effects, and when the character lacks the skill.
    static Row<PassiveSkillData> EvolvedPassiveSkill(
        const CharacterInventoryInfo& character, const PassiveSkillData& effect);
    static std::string GetAnimaEnhanceSkillName(
        const CharacterInventoryInfo& character, const PassiveSkillData& effect);
    /// False while the character's equipment has awakened so far that it needs the extra limit breaks of this effect.
    static bool CanChangeCheckPointSkill(const CharacterInventoryInfo& character, const PassiveSkillData& current);
};

} // namespace yondel
