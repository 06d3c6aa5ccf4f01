/*
 * Opens a window with one page of stats for each distinct character that a skill summons. Show
 * reduces the summoner to a single equipment bonus, SummonedBy builds the list for a skill level,
 * and SetCharacter pairs the lists of two levels by place and hands the pages to the pager.
 */
#include "items/skills/summons/ui_skill_summons_detail_window.h"

#include "characters/character_display.h"
#include "characters/character_inventory_info.h"
#include "characters/stats/character_stats_extensions.h"
#include "core/containers.h"
#include "items/equipment/equipment_inventory_info.h"
#include "items/skills/summons/summon_character_stats.h"
#include "ui/widget/paged_view.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using Summoned = SummonCharacterStats::Summoned;

// Adds up the percentages of the worn items as a fraction: items with 15 and 10 give 0.25.
float GetSummonStatusUpCoeByEquipment(const CharacterInventoryInfo& summoner)
{
    float bonus = 0;
    for (const auto& worn : summoner.EquipmentInventoryInfos())
        bonus +=
            static_cast<float>(CharacterStatsExtensions::ToValue(worn->NowArmorParam(), AbilityItems::SummonStatusUp)) /
            100;
    return bonus;
}

/// Each summoned character once. An unknown one leaves a place without a value.
std::vector<std::optional<Summoned>> SummonedBy(const SkillSummons& summons, float coeByEquipment)
{
    std::vector<std::optional<Summoned>> all;
    for (const auto definition :
        Distinct(summons.SummonsDataList, [&](const auto& one) { return summons.CodeOf(*one); })) {
        // The bonus is added to the skill's own factor, not multiplied with it: 1.2 and 0.25 give
        // 1.45. The same sum scales the stats and is shown on the page.
        const float coe = definition->coe + coeByEquipment;
        const auto info = SummonsParameterInfo::Of(summons.CodeOf(*definition), summons.Level, coe);
        // The empty place keeps the later entries at the same index in the lists of both levels.
        all.push_back(info ? std::optional(Summoned{*info, definition, coe}) : std::nullopt);
    }
    return all;
}

} // namespace

UISkillSummonsDetailWindow::UISkillSummonsDetailWindow() = default;

void UISkillSummonsDetailWindow::OnCreate() { AddSwipeSound(pager->object.FirstBelow<UIScrollView>(true)); }

void UISkillSummonsDetailWindow::Show(
    const SkillSummons& summons, const Character& summoner, const std::optional<SkillSummons>& next)
{
    WindowManager::CreateAndOpen<&UISkillSummonsDetailWindow::SetCharacter>(
        summons, summoner ? GetSummonStatusUpCoeByEquipment(*summoner) : 0.0f, next);
}

void UISkillSummonsDetailWindow::SetCharacter(
    const SkillSummons& summons, float coeByEquipment, const std::optional<SkillSummons>& next)
{
    const auto now = SummonedBy(summons, coeByEquipment), then = next ? SummonedBy(*next, coeByEquipment) : now;
    std::vector<std::size_t> known;
    // A page needs a known entry on both sides. If the first list is A, unknown, C and the second
    // is A, B, only place 0 remains.
    for (std::size_t place = 0; place < std::min(now.size(), then.size()); ++place)
        if (now[place] && then[place]) known.push_back(place);
    std::vector<Ref<SceneObject>> objects;
    pages.Fill(pagesGrid, pageTemplate, known, [&](SummonCharacterStats& page, std::size_t place) {
        // Passes no value without a next level, since `then` is a copy of `now` in that case and
        // would switch the page to its comparison layout.
        page.SetCharacter(*now[place], next ? then[place] : std::nullopt);
        objects.emplace_back(&page.object);
    });
    // Has to follow Fill, which collects the page objects.
    pager->Initialize(objects);
}

} // namespace yondel
