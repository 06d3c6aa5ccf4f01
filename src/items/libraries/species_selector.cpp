/*
 * Shows a row of tabs and reports the chosen species. Both Setup overloads lead to Offer, which
 * stores the choices and handlers and calls Select for the initial tab. Select redraws the tabs,
 * scrolls to the chosen one and finally calls the handler; a tap on another tab comes back to
 * Select.
 */
#include "items/libraries/species_selector.h"

#include "masterdata/lookup.h"
#include "ui/widgets.h"

namespace yondel {

void UISpeciesTab::Show(const Choice& choice, bool isSelected, std::function<void()> onTap)
{
    UIUtility::SetActive(icon, bool(choice.icon));
    if (choice.icon) icon->Set(*choice.icon);
    nameLabel->SetText(choice.name);
    UIUtility::SetActive(selectedMark, isSelected);
    tapped = std::move(onTap);
}

std::vector<UISpeciesTab::Choice> SpeciesSelector::ChoicesOf(const std::vector<Row<LibraryTabData>>& tabRows)
{
    std::vector<UISpeciesTab::Choice> result;
    for (const auto row : tabRows) result.push_back({row->species, std::string(row->name), row->icon});
    return result;
}

void SpeciesSelector::Setup(List<LibraryTabData> tabRows, OnSpecies onSelected, std::uint32_t preSelectedSpecies)
{
    Offer(ChoicesOf(All(tabRows)), std::move(onSelected), preSelectedSpecies);
}

void SpeciesSelector::Setup(
    List<LibraryTabData> tabRows, OnSpecies onSelected, OnSpecies onRefreshed, std::uint32_t preSelectedSpecies)
{
    // This call resets onRefresh, so the handler must be stored afterwards. A Refresh during the
    // initial selection therefore does nothing.
    Setup(tabRows, std::move(onSelected), preSelectedSpecies);
    onRefresh = std::move(onRefreshed);
}

void SpeciesSelector::Offer(
    std::vector<UISpeciesTab::Choice> newChoices, OnSpecies onSelected, std::uint32_t preSelected)
{
    choices = std::move(newChoices);
    if (showTabAll) choices.insert(choices.begin(), {0, TextOf("DIC_GUILD_ITEM_ORDER_FILTER_ALL")});
    onSpeciesSelected = std::move(onSelected);
    onRefresh = nullptr;
    tabs.Clear();
    // Without choices no handler runs and the old selection stays, so callers must clear their own
    // content.
    if (!choices.empty()) Select(preSelected != 0 ? preSelected : choices.front().species);
}

void SpeciesSelector::Select(std::uint32_t species)
{
    // Set first, because the tabs compare themselves with it while they are filled. A species
    // without a tab marks none but is still reported.
    selectedSpecies = species;
    tabs.Refill(tabTable, tabTemplate, choices, [this](UISpeciesTab& tab, const UISpeciesTab::Choice& choice) {
        tab.Show(choice, choice.species == selectedSpecies, [this, chosen = choice.species] {
            if (chosen != selectedSpecies) Select(chosen);
        });
    });
    // The preselected tab may be scrolled out of view.
    const auto chosen = std::ranges::find(choices, species, &UISpeciesTab::Choice::species);
    if (auto* view = tabTable ? tabTable->object.Above<UIScrollView>() : nullptr; view && chosen != choices.end()) {
        const auto place = static_cast<std::size_t>(chosen - choices.begin());
        view->MoveRelative(view->Panel().WayInside(WidgetBounds(tabs[place].object, view->transform)));
    }
    SafeInvoke(onSpeciesSelected, species);
}

} // namespace yondel
