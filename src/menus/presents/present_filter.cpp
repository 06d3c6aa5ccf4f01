/*
 * Decides which presents pass the filter and runs the window that edits it. Each click changes the
 * copy in `edited` and redraws the buttons; the caller's filter changes only through the callback,
 * on OK or after the question on cancelling.
 */
#include "menus/presents/present_filter.h"

#include "items/filters/save_question.h"
#include "menus/presents/present_model.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

// Up to Ancient a button's index is the race's value; an index beyond it stands for Beast.
int RaceAt(int place)
{
    return place > static_cast<int>(UIRaceIcon::Race::Ancient) ? static_cast<int>(UIRaceIcon::Race::Beast) : place;
}

void ShowChoice(const std::vector<Ref<UIButton>>& buttons, const FilterContitions::Choice& choice, int (*valueAt)(int))
{
    for (int place = 0; const auto& button : buttons) {
        // A grey button is one that isn't chosen. Toggle empties `picked` when it selects
        // everything, so then only the first button is lit.
        GreyButton(button, place == 0 ? !choice.isAll : !choice.picked.contains(valueAt(place)));
        ++place;
    }
}

} // namespace

void FilterContitions::Choice::Toggle(int value)
{
    // Starting with everything, Toggle(2) leaves only 2, a second Toggle(2) leaves nothing,
    // Toggle(0) selects everything and another Toggle(0) nothing. isAll must be computed from its
    // old value before `picked` changes.
    isAll = value == 0 && !isAll;
    if (value == 0)
        picked.clear();
    else if (!picked.erase(value))
        picked.insert(value);
}

bool FilterContitions::Passes(const PresentInfo& present) const
{
    const IYondelItemData item = present.ItemData();
    const auto equipment = item.As<ItemData>();
    // Rarity applies to every present, the race only to equipment; other items depend on
    // IsAllOther instead.
    return Rarity.Passes(item.Rarity) &&
           (equipment ? EquipmentRaces.Passes(static_cast<int>(equipment->species)) : IsAllOther);
}

void UIPresentBoxFilterWindow::SetUp(
    const FilterContitions& filter, std::function<void(const FilterContitions&)> onConfirmed)
{
    prevFilterContitions = edited = filter;
    confirm = std::move(onConfirmed);
    Refresh();
}

void UIPresentBoxFilterWindow::OnClickRaceButton(int place)
{
    edited.EquipmentRaces.Toggle(RaceAt(place));
    Refresh();
}

void UIPresentBoxFilterWindow::OnClickRarityButton(int place)
{
    edited.Rarity.Toggle(place);
    Refresh();
}

void UIPresentBoxFilterWindow::OnClickOtherButton()
{
    edited.IsAllOther = !edited.IsAllOther;
    Refresh();
}

void UIPresentBoxFilterWindow::OnClickReset()
{
    edited.ClearFilter();
    Refresh();
}

void UIPresentBoxFilterWindow::OnClickOk()
{
    SafeInvoke(confirm, edited);
    Close();
}

void UIPresentBoxFilterWindow::OnClickCancel()
{
    // The lambda owns copies of the callback and the filter, so it doesn't depend on this window
    // when the player answers.
    CloseAfterSaveQuestion(
        *this, edited != prevFilterContitions, [keep = confirm, filter = edited] { SafeInvoke(keep, filter); });
}

void UIPresentBoxFilterWindow::Refresh()
{
    ShowChoice(raceButtons, edited.EquipmentRaces, RaceAt);
    ShowChoice(rarityButtons, edited.Rarity, [](int place) { return place; });
    GreyButton(otherButton, !edited.IsAllOther);
}

} // namespace yondel
