/*
 * Keeps a row of icons in step with a fighter's acting conditions. Each refresh hides the whole
 * row, then shows one icon per condition, preferring a hidden icon of the same record to a new
 * instance, so the picture of an icon is chosen just once, when it is created.
 */
#include "yondel/hud/plates/condition_icons.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

/// The client's own pictures of the kinds of effects.
constexpr std::array pictures{"", "condition_attack", "condition_defense", "condition_cooltime", "condition_reloadtime",
    "condition_speed", "condition_blind", "condition_regenerate", "condition_poison"};

} // namespace

UIYondelBattleFieldBuffIcon::UIYondelBattleFieldBuffIcon() = default;

void UIYondelBattleFieldBuffIcon::Setup(Row<YondelBattleConditionData> condition)
{
    Data = condition;
    icon->SetSpriteName(std::string(condition->iconName));
    // The client's own picture is the fallback when the record's sprite name finds no sprite. The
    // type of the first effect is the index: type 1 gives condition_attack, and a type of 9 or
    // more leaves the icon as it is.
    if (icon->GetSprite() || condition->conditionEffectList.empty()) return;
    if (const auto type = condition->conditionEffectList.front().effectType; type < pictures.size())
        icon->SetSpriteName(pictures[type]);
}

void UIYondelBattleFieldBuffIcon::SetupActive(bool active)
{
    IsActive = active;
    object.SetActive(active);
}

void ConditionIcons::Show(const std::vector<Row<YondelBattleConditionData>>& acting,
    const Template<UIYondelBattleFieldBuffIcon>& from, UITable& table)
{
    // References to icons that no longer exist must go first, since the loops below use each entry
    // unchecked.
    std::erase_if(icons, [](const auto& icon) { return !icon; });
    for (const auto& icon : icons) icon->SetupActive(false);
    for (const Row<YondelBattleConditionData> condition : acting) {
        // Icons already shown in this pass are active and are passed over, so a condition listed
        // twice gets two icons.
        const auto kept =
            std::ranges::find_if(icons, [&](const auto& icon) { return !icon->IsActive && icon->Data == condition; });
        UIYondelBattleFieldBuffIcon* icon = kept != icons.end() ? kept->Get() : nullptr;
        if (!icon) {
            icon = UIUtility::InstantiateGetComponent(&table.object, from);
            if (!icon) return;
            icons.emplace_back(icon);
            icon->Setup(condition);
        }
        icon->SetupActive(true);
    }
    table.RequestReposition();
}

void ConditionIcons::Clear()
{
    for (const auto& icon : std::exchange(icons, {}))
        if (icon) icon->DeleteThisObject();
}

} // namespace yondel
