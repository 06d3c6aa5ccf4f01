/*
 * Shows a setting's values as buttons and remembers the choice as a position, which Select and
 * Selected translate from and to a value.
 */
#include "social/guild/guild_choices.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {

void GuildChoices::Offer(GuildSettingInfo::Choices newChoices, bool offersAny)
{
    choices = newChoices;
    // The "any" button sits just past the values: with 3 values it has position 3, and Selected
    // returns nullopt for it.
    fallback = offersAny ? choices.size() : 0;
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        UIUtility::SetActive(buttons[i], i < choices.size() + offersAny);
        SetTextKey(labels[i], i < choices.size() ? choices[i].key : "DIC_GUILD_SETTING_ANY");
    }
    // Drops the former choice, whose position could now mean another value.
    Select({});
}

void GuildChoices::Select(std::optional<std::uint32_t> value)
{
    const auto found = std::ranges::find_if(choices, [=](const auto& choice) { return choice.value == value; });
    // An empty `value` equals no choice, so it takes the fallback like an unknown one.
    OnClickChoice(found == choices.end() ? static_cast<int>(fallback) : static_cast<int>(found - choices.begin()));
}

std::optional<std::uint32_t> GuildChoices::Selected() const
{
    return chosen < choices.size() ? std::optional(choices[chosen].value) : std::nullopt;
}

void GuildChoices::SetLocked(bool isLocked)
{
    for (const auto& button : buttons) button->SetEnabled(!isLocked);
}

void GuildChoices::OnClickChoice(int index)
{
    chosen = static_cast<std::size_t>(index);
    // Exactly one position is chosen, so marking it also clears the former mark.
    for (std::size_t i = 0; i < marks.size(); ++i) marks[i]->SetActive(i == chosen);
}

GuildConditionsForm::GuildConditionsForm() = default;

void GuildConditionsForm::OfferConditions(bool offersAny)
{
    permit->Offer(GuildSettingInfo::PermitValue, offersAny);
    style->Offer(GuildSettingInfo::StyleValue, offersAny);
    infoLevel->Offer(GuildSettingInfo::InfoLevelValue, offersAny);
    needLevel->Offer(GuildSettingInfo::NeedLevelValue, offersAny);
}

} // namespace yondel
