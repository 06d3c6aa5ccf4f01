#include "yondel/hud/plates/condition_icons.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

namespace yondel {

UIYondelBattleFieldBuffIcon::UIYondelBattleFieldBuffIcon() = default;

void UIYondelBattleFieldBuffIcon::Setup(Row<YondelBattleConditionData> condition)
{
    Data = condition;
    icon->SetSpriteName(std::string(condition->iconName));
}

void UIYondelBattleFieldBuffIcon::SetupActive(bool active)
{
    IsActive = active;
    object.SetActive(active);
}

void ConditionIcons::Show(const std::vector<Row<YondelBattleConditionData>>& acting,
    const Template<UIYondelBattleFieldBuffIcon>& from, UITable& table)
{
    std::erase_if(icons, [](const auto& icon) { return !icon; });
    for (const auto& icon : icons) icon->SetupActive(false);
    for (const Row<YondelBattleConditionData> condition : acting) {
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
