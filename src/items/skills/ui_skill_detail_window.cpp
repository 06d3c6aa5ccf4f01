/*
 * Shows one skill with its level, parameters and counter skill, and in the library lets the player
 * step through levels and variants. Each entry point builds a Subject and hands it to the private
 * SetUp, which stores it and draws the window from it. The level and variant buttons go through
 * Browse, which swaps the skill inside the Subject and draws again. A new display option therefore
 * belongs in the Subject, where every redraw finds it.
 */
#include "items/skills/ui_skill_detail_window.h"

#include "input_sound/input/press_gestures.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "items/skills/character_skills.h"
#include "items/skills/skill_parameter_list.h"
#include "items/skills/summons/ui_skill_summons_detail_window.h"
#include "items/skills/ui_skill_parameter_cell.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

UISkillDetailWindow::UISkillDetailWindow() = default;

void UISkillDetailWindow::OnCreate()
{
    adjustLevelUpButton->SetActionHoldPress(*this, [this] { AdjustLevel(1); });
    adjustLevelDownButton->SetActionHoldPress(*this, [this] { AdjustLevel(-1); });
    counterSkillIconCell->onSkillIconSelected = [this](const SkillData&) { OnTapCounterSkillIcon(); };
}

void UISkillDetailWindow::Show(
    const AnySkill& skill, const Character& character, bool isLibrary, const std::optional<SkillContainer>& container)
{
    if (!skill) return;
    Subject subject{skill, Category::Passive, isLibrary, character, container};
    if (skill.active) {
        // The player's own character is looked up by serial, because its current skills decide the
        // category. If there is none, the initial skills of the character's data decide it.
        const Character owned = ItemInventoryModel::Get().GetCharacterFromSerial(character->Serial);
        subject.category = CharacterSkills::CategoryOf(
            skill.Code(), owned ? owned->Skill : CharacterSkills::InitialOf(OrEmpty(character->Data())), owned.get());
        // A form of the library is at its highest level, so its summons would differ from those of the player's
        // character.
        if (owned || isLibrary) subject.character = owned;
    } else if (container && container->ancientSkill) {
        // Clearing isLibrary hides the level buttons, and DrawLevel hides the level itself for
        // this category.
        subject.category = Category::Ancient;
        subject.isLibrary = false;
    }
    // The lambda holds its own copy of the Subject, so the setup doesn't refer to locals of Show.
    WindowManager::CreateAndOpen<UISkillDetailWindow>(
        skill.active ? WindowIndex::SkillDetailWindow : WindowIndex::PassiveSkillDetailWindow,
        [subject](UISkillDetailWindow& window) { window.SetUp(subject); });
}

void UISkillDetailWindow::SetUpEquipmentSkill(Row<SkillData> skillData)
{
    // The `true` sets isLibrary, which turns on the level buttons. Without a container, Variants
    // returns zeros and the variant buttons stay hidden.
    SetUp({skillData, CharacterSkills::CategoryOf(skillData->code), true});
}

void UISkillDetailWindow::SetUpSummonCharacterSkill(Row<SkillData> skillData, Row<CharacterData> summoned)
{
    SetUp({skillData, summoned
                          ? CharacterSkills::CategoryOf(skillData->code, CharacterSkills::InitialOf(*summoned), nullptr)
                          : Category::Normal});
}

void UISkillDetailWindow::SetUp(Subject newSubject)
{
    subject = std::move(newSubject);
    // A new subject starts with no cells. Browse leaves this step out and only refills the cells
    // that are there.
    parameterCells.Clear();
    Draw();
}

void UISkillDetailWindow::Draw()
{
    const AnySkill& skill = subject.skill;
    UpdateSkillInfoDisplay(skill, subject.category, subject.container ? subject.container->animaEnhancedTimes : 0);
    DrawLevel();
    DrawVariants();

    const auto counter = skill.CounterSkill();
    SetActive(counterSkillRoot, bool(counter));
    if (counter) {
        counterSkillIconCell->SetUp(counter->code, {});
        counterSkillNameLabel->SetText(std::string(counter->name));
    }

    const auto showSummons = [this](const SkillSummons& summons) {
        UISkillSummonsDetailWindow::Show(summons, subject.character);
        Close();
    };
    // A passive skill gets an empty list, which also removes the parameters of a skill shown
    // before.
    parameterCells.Refill(skillParameterGrid, skillParameterCell,
        skill.active ? CreateSkillParameterList(*skill.active, subject.character.get(), showSummons)
                     : SkillParameters(),
        &UISkillParameterCell::SetUp);
}

void UISkillDetailWindow::DrawLevel()
{
    const AnySkill& skill = subject.skill;
    // An active or library skill counts up to its last level. Otherwise the anima enhancements
    // raise the limit, since they are already part of the skill's level: with an upgrade limit of
    // 10 and 2 enhancements the maximum is 12.
    const std::int64_t maxLevel =
        skill.active || subject.isLibrary
            ? std::int64_t{skill.LastLevel()}
            : std::int64_t{skill.UpgradeLimit()} + (subject.container ? subject.container->animaEnhancedTimes : 0);
    SetActive(skillLevelRoot, subject.category != Category::Ancient);
    skillLevelLabel->SetText(std::to_string(skill.Level()));
    skillMaxLevelLabel->SetText(std::to_string(maxLevel));
    SetActive(adjustLevelWidget, subject.isLibrary);
    UIUtility::EnableButton(adjustLevelDownButton->object.Get<UIButton>(), skill.Level() > 1);
    UIUtility::EnableButton(adjustLevelUpButton->object.Get<UIButton>(), skill.Level() < maxLevel);
}

std::array<std::uint64_t, 3> UISkillDetailWindow::Variants() const
{
    // All zeros mean that there is nothing to choose from, and DrawVariants then hides the whole
    // row.
    if (!subject.isLibrary || !subject.container || !subject.skill.active) return {};
    return {subject.container->code, subject.container->codeRank5, subject.container->codeRank6};
}

void UISkillDetailWindow::DrawVariants()
{
    const auto variants = Variants();
    SetActive(variantsRoot, variants[0] != 0);
    for (std::size_t place = 0; place < variants.size(); ++place) {
        // A variant whose code is 0 or unknown keeps its place in the row, but its button can't be
        // pressed. Buttons and marks are matched to the codes by index, so both lists need at
        // least three entries.
        variantButtons.at(place)->SetEnabled(bool(AnySkill::Of(variants[place], true)));
        SetActive(variantMarks.at(place), IsAdvanceSkill(variants[place], subject.skill.Code()));
    }
}

void UISkillDetailWindow::OnClickVariant(std::size_t variant)
{
    SoundManager::OneShotSE(Sound::SEID::Decided);
    // Browse ignores an empty result, so a code without a skill leaves the window as it was.
    Browse(AnySkill::Of(OverrideSkillCode(subject.skill.Code(), Variants().at(variant)), true));
}

void UISkillDetailWindow::AdjustLevel(int change)
{
    // The sum is signed and 64 bits wide, so that level 1 with a change of -1 gives 0 and is
    // rejected instead of wrapping round to a huge unsigned level.
    const std::int64_t level = std::int64_t{subject.skill.Level()} + change;
    if (level >= 1 && level <= subject.skill.LastLevel())
        Browse(subject.skill.AtLevel(static_cast<std::uint32_t>(level)));
}

void UISkillDetailWindow::Browse(const AnySkill& skill)
{
    if (!skill) return;
    subject.skill = skill;
    if (skill.passive) subject.container.reset();
    Draw();
}

void UISkillDetailWindow::OnTapCounterSkillIcon()
{
    // No container is passed on, because it describes the skill shown here and not its counter
    // skill.
    Show(subject.skill.CounterSkill(), subject.character, subject.isLibrary);
}

} // namespace yondel
