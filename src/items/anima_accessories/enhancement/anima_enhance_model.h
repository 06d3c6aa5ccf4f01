#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"
#include <optional>

namespace yondel {

class CharacterInventoryInfo;

/// The rules of the board on which a character's anima open checkpoints, one after the other. What is open is part of
/// the character.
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
    /// Of the item that a change of effect costs.
    static constexpr std::uint64_t changeItemCode = 4'000'009'001;

    /// Without the facility the player is told so.
    static bool CheckAnimaEnhanceFacility();
    static void OpenAnimaEnhanceCharacterSelectWindow();
    static void OpenAnimaEnhanceWindow(const Shared<CharacterInventoryInfo>& character);
    /// For an effect that evolves a passive skill.
    static void OpenLookSkillUpgradeDiffWindow(const CharacterInventoryInfo& character, const PassiveSkillData& effect);

    /// The first thing that keeps it closed.
    static Obstacle GetOpenCheckPointError(const CharacterInventoryInfo& character, const AnimaEnhanceData& checkpoint);
    /// The code of the effect that was chosen there; none while it is closed.
    static std::optional<std::uint32_t> EffectAt(const CharacterInventoryInfo& character, std::uint32_t checkpointCode);
    static bool IsNext(const CharacterInventoryInfo& character, std::uint32_t checkpointCode);
    static std::uint32_t SumSkillSelectedCount(std::uint32_t passiveSkillCode, const CharacterInventoryInfo& character);
    /// The passive skill that this effect evolves; none for other effects, and when the character has no such skill.
    static Row<PassiveSkillData> EvolvedPassiveSkill(
        const CharacterInventoryInfo& character, const PassiveSkillData& effect);
    static std::string GetAnimaEnhanceSkillName(
        const CharacterInventoryInfo& character, const PassiveSkillData& effect);
    /// False when his equipment has been limit-broken further than it could be without such effects.
    static bool CanChangeCheckPointSkill(const CharacterInventoryInfo& character, const PassiveSkillData& current);
};

} // namespace yondel
