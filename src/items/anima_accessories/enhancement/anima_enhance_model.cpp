/*
 * Opens the windows for enhancing a character with anima and answers questions about the
 * character's checkpoints. The opened checkpoints are read from the character as pairs of
 * checkpoint code and chosen effect, and the lookups here tell which one is next, how often an
 * effect was chosen and what blocks an opening. Effects that level up a skill are traced to the
 * skill they act on, for its name and for a comparison window. Entry points that open the
 * enhancement windows first check that the facility is installed.
 */
#include "items/anima_accessories/enhancement/anima_enhance_model.h"

#include "characters/character_inventory_info.h"
#include "characters/pickers/ui_character_list_window.h"
#include "items/anima_accessories/enhancement/ui_anima_enhance_window.h"
#include "items/equipment/equipment_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "items/skills/any_skill.h"
#include "items/skills/upgrade/ui_look_skill_upgrade_diff_window.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

using Enhance = AnimaEnhanceModel;
using Problem = Enhance::OpenCheckPointError;

namespace {

// Returns the first unmet premise in the order of the rows, with a text that names the required
// value, or an empty obstacle when all known premises are met.
Enhance::Obstacle PremiseObstacle(const CharacterInventoryInfo& character, std::uint32_t premiseCode)
{
    // A row's premise type is the index into this array, so entries can't be reordered or inserted
    // freely. Without a facility its level counts as the largest 32-bit value, so the level
    // premise isn't what reports the absence.
    const struct {
        std::int64_t value;
        Problem error;
        std::string_view key;
    } premises[] = {
        // The order is that of enum_anima_enhance_premise_type.
        {std::ssize(character.OpenedCheckPointsDic), Problem::CheckpointNotEnough,
            "DIC_ANIMAENHANCE_ERROR_CHECKPOINT_NOT_ENOUGH"},
        {OrEmpty(character.Data()).rarity, Problem::CharacterRarityTooLow,
            "DIC_ANIMAENHANCE_ERROR_CHARACTER_REALITY_NOT_ENOUGH"},
        {character.LimitBreakCount, Problem::CharacterLimitBreakNotEnough,
            "DIC_ANIMAENHANCE_ERROR_CHARACTER_LIMITBREAK_NOT_ENOUGH"},
        {character.Level, Problem::CharacterLevelTooLow, "DIC_ANIMAENHANCE_ERROR_CHARACTER_LEVEL_NOT_ENOUGH"},
        {YondelFacilityInstallModel::Get().AnimaEnhanceFacilityLevel().value_or(UINT32_MAX),
            Problem::FacilityLevelTooLow, "DIC_ANIMAENHANCE_ERROR_FACILITY_LEVEL_NOT_ENOUGH"},
    };
    for (const AnimaEnhancePremiseData& row : AnimaEnhanceTableHelper::GetAnimaEnhancePremiseData(premiseCode)) {
        // A type beyond the array is passed over and blocks nothing; without this test the index
        // would run out of bounds.
        if (row.premiseType >= std::size(premises)) continue;
        const auto& [value, error, key] = premises[row.premiseType];
        // Reaching the value exactly is enough: level 50 meets a requirement of 50, level 49
        // doesn't.
        if (value < row.requireValue) return {error, TextOf(key, row.requireValue)};
    }
    return {};
}

// Gives an empty string when either row is missing, for instance when a skill has nothing to
// evolve into.
template <class Skill> std::string EvolutionName(Row<Skill> before, Row<Skill> after)
{
    return before && after ? TextOf("DIC_ANIMAENHANCE_SELECT_SKILL_CELL", before->name, after->name) : "";
}

// Finds both rows in the table of SkillTableHelper. Passive skills have a table of their own, so
// their rows are passed to the template directly.
std::string EvolutionName(std::uint64_t skillCode)
{
    const auto skill = SkillTableHelper::GetSkillData(skillCode);
    return EvolutionName(skill, SkillTableHelper::GetSkillData(OrEmpty(skill).evolutionCode));
}

} // namespace

// Besides answering, this tells the player when the facility is missing, so callers can just
// return on false.
bool Enhance::CheckAnimaEnhanceFacility()
{
    if (YondelFacilityInstallModel::Get().AnimaEnhanceFacilityLevel()) return true;
    Tell("DIC_ANIMAENHANCE_ERROR_FACILITY_NOT_INSTALLED");
    return false;
}

void Enhance::OpenAnimaEnhanceCharacterSelectWindow()
{
    if (!CheckAnimaEnhanceFacility()) return;
    WindowManager::PerformedToCreateAndWindow<UICharacterListWindow>([](UICharacterListWindow& list) {
        constexpr std::int32_t leastRarity = 5;
        // The list is set up before it is opened below. Characters under rarity 5 stay in it but
        // are disabled with a text: 4 is refused, 5 can be picked.
        list.Setup(OpenAnimaEnhanceWindow, TextOf("DIC_ANIMAENHANCE_SELECT_CHARACTER_TITLE"),
            {.facilityType = FacilityEffect::anima_enhance_character,
                .disableSelector = [](const auto& character) { return OrEmpty(character.Data()).rarity < leastRarity; },
                .disableTextSelector = [](const auto&) { return TextOf("ANIMA_ENHANCE_LACK_LEVEL"); }});
        WindowBase::OpenWnd(&list);
    });
}

void Enhance::OpenAnimaEnhanceWindow(const Shared<CharacterInventoryInfo>& character)
{
    // Checked here too, since this can be called without going through the character list.
    if (CheckAnimaEnhanceFacility()) WindowManager::CreateAndOpen<&UIAnimaEnhanceWindow::Setup>(character);
}

void Enhance::OpenLookSkillUpgradeDiffWindow(const CharacterInventoryInfo& character, const PassiveSkillData& effect)
{
    const auto skill = EvolvedPassiveSkill(character, effect);
    if (!skill) return;
    // The list holds an entry for each enhancement, naming the passive skill by its number. With
    // entries 1, 2, 1 and an effect value of 1, the skill has been enhanced 2 times.
    const auto times =
        static_cast<std::int32_t>(std::ranges::count(character.AnimaEnhancedPassiveSkillIndexList, effect.effectValue));
    WindowManager::CreateAndOpen<&UILookSkillUpgradeDiffWindow::Setup>(
        PassiveSkillTableHelper::GetEnhancedPassiveSkillData(skill->code, times),
        SkillContainer{.code = skill->code, .animaEnhancedTimes = times});
}

// The checks run in a fixed order and the first failure is returned: previous checkpoint,
// premises, anima, gold. Whether this checkpoint is already open isn't tested here; IsNext does
// that.
Enhance::Obstacle Enhance::GetOpenCheckPointError(
    const CharacterInventoryInfo& character, const AnimaEnhanceData& checkpoint)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    // Checkpoints open in sequence, so 4 needs 3. The first has no predecessor, and the comparison
    // also keeps the unsigned subtraction from wrapping at 0.
    if (checkpoint.checkpointCode > 1 && !EffectAt(character, checkpoint.checkpointCode - 1))
        return {Problem::BeforeNotOpened, TextOf("DIC_ANIMAENHANCE_ERROR_BEFOR_NOT_OPENED")};
    if (Obstacle premise = PremiseObstacle(character, checkpoint.premiseCode); premise.error != Problem::NoError)
        return premise;
    if (inventory.GetAnimaCount(character.AnimaCode()) < checkpoint.requireAnimaCost)
        return {Problem::NotEnoughAnima, TextOf("DIC_ANIMAENHANCE_ERROR_COST_NOT_ENOUGH")};
    if (!inventory.HasEnoughGold(checkpoint.requireGoldCost))
        return {Problem::NotEnoughGold, TextOf("DIC_CMN_NO_GOLD")};
    return {};
}

// Searches the opened checkpoints for the code and returns the effect chosen there. No value means
// that the checkpoint isn't open, so callers also use this as a plain test.
std::optional<std::uint32_t> Enhance::EffectAt(const CharacterInventoryInfo& character, std::uint32_t checkpointCode)
{
    for (const auto& [checkpoint, effect] : character.OpenedCheckPointsDic)
        if (checkpoint == checkpointCode) return effect;
    return std::nullopt;
}

bool Enhance::IsNext(const CharacterInventoryInfo& character, std::uint32_t checkpointCode)
{
    // With 1 and 2 open, only 3 passes: 2 is already open and 4 lacks its predecessor. Codes below
    // 2 need none.
    return !EffectAt(character, checkpointCode) && (checkpointCode < 2 || EffectAt(character, checkpointCode - 1));
}

std::uint32_t Enhance::SumSkillSelectedCount(std::uint32_t passiveSkillCode, const CharacterInventoryInfo& character)
{
    // The same effect may be chosen at several checkpoints: with effects 7, 9 and 7, the count for
    // 7 is 2.
    return static_cast<std::uint32_t>(std::ranges::count(
        character.OpenedCheckPointsDic, passiveSkillCode, [](const auto& one) { return one.second; }));
}

// The effect value is the skill's position counted from 1, so 2 means `skills[1]`. Another effect
// type, or a value below 1 or beyond the list, gives null.
Row<PassiveSkillData> Enhance::EvolvedPassiveSkill(
    const CharacterInventoryInfo& character, const PassiveSkillData& effect)
{
    const auto skills = character.CharacterPassiveSkills();
    const bool hasIt = effect.effectType == enum_effecttype::sp_passive_skill_levelup && effect.effectValue >= 1 &&
                       effect.effectValue <= static_cast<double>(skills.size());
    return hasIt ? skills[static_cast<std::size_t>(effect.effectValue) - 1] : nullptr;
}

std::string Enhance::GetAnimaEnhanceSkillName(const CharacterInventoryInfo& character, const PassiveSkillData& effect)
{
    const auto& actives = character.Skill.activeSkillCodeList;
    // Null for other effect types, which is harmless because only the passive case reads it.
    const auto passive = EvolvedPassiveSkill(character, effect);
    switch (effect.effectType) {
    case enum_effecttype::sp_normal_skill_levelup:
        return EvolutionName(character.Skill.defaultSkillCode);
    case enum_effecttype::sp_active_skill_levelup:
        // A character may have no active skill, and reading the front of an empty list would be
        // undefined, so code 0 is looked up instead.
        return EvolutionName(actives.empty() ? 0 : actives.front());
    case enum_effecttype::sp_passive_skill_levelup:
        return EvolutionName(passive, PassiveSkillTableHelper::GetPassiveSkillData(OrEmpty(passive).evolutionCode));
    default:
        return TextOf("DIC_ANIMAENHANCE_SELECT_NORMAL_CELL", effect.name);
    }
}

// Giving up an equipment limit break lowers the maximum awakening of worn equipment, so it is
// refused while a worn item relies on it. With a maximum of 7 that includes 2 extra, an item at 6
// blocks the change and one at 5 doesn't. Empty slots are ignored, and other effects can be
// changed at any time.
bool Enhance::CanChangeCheckPointSkill(const CharacterInventoryInfo& character, const PassiveSkillData& current)
{
    return current.effectType != enum_effecttype::sp_equipment_limitbreak ||
           std::ranges::none_of(character.EquipmentInventoryInfos(), [&](const auto& worn) {
               return worn && worn->CurrentAwakeningValue() >
                                  std::int64_t{worn->MaxAwakeningValue()} - character.ExtraEquipmentLimitBreakCount;
           });
}

} // namespace yondel
