/*
 * Edits a character filter on the copy `working` and writes the choices to the live filter when
 * the player confirms. SetUp has to run first, since it supplies the live filter and the count and
 * loads the copy; the buttons then change the copy, and Refresh shows it. OnClickOk tries the
 * choices on the live filter and takes them back if no character passes. OnCloseCheck asks whether
 * to save if the copy and the live filter differ.
 */
#include "characters/pickers/character_sort_filter_window.h"

#include "characters/pickers/character_lists.h"
#include "items/skills/ui_abnormal_condition_filter_window.h"
#include "masterdata/database_asset.h"
#include "masterdata/lookup.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Choices = InventoryFilterModel::CharacterChoices;

bool IsOn(const Ref<UIToggle>& toggle) { return toggle && toggle->Value(); }

} // namespace

void CharacterSortFilterWindow::Open(Filter& filter, Count count, std::function<void()> onClose)
{
    if (!count) count = [] { return FilteredCharacters().size(); };
    WindowManager::CreateAndOpen<CharacterSortFilterWindow>(
        [&filter, count, onClose](CharacterSortFilterWindow& window) {
            window.SetUp(filter, count);
            window.ActionOnClose.SetOnly(window, [onClose](WindowBase& closed) {
                closed.ClearAction();
                SafeInvoke(onClose);
            });
        });
}

void CharacterSortFilterWindow::SetUp(Filter& characterFilter, Count checkSortedCharactersCountFunc)
{
    filter = &characterFilter;
    count = std::move(checkSortedCharactersCountFunc);
    // Changes the live filter at once, not just on OK. It precedes Load so that the copy carries
    // the same 0.
    filter->GenderFilter = 0; // this window has no buttons for the gender
    Load(*filter);
}

void CharacterSortFilterWindow::SetupLeaderSkillList()
{
    // The list is built once; later loads, such as a reset, reuse it.
    if (!leaderSkillPopup || !leaderSkills.empty()) return;
    for (const auto& skill : All(Master().LeaderSkillTable, &LeaderSkillData::isVisible))
        leaderSkills.emplace_back(skill->name, static_cast<std::int32_t>(skill->code));
    std::ranges::sort(leaderSkills, std::greater(), [](const auto& skill) { return skill.second; });
    // Added after sorting, so the default entry with code 0 stays last, behind the skills in
    // descending order of code.
    leaderSkills.emplace_back(TextOf("DIC_SORTKEY_DEFAULT"), 0);
    leaderSkillPopup->Clear();
    for (const auto& [name, code] : leaderSkills) leaderSkillPopup->AddItem(name, code);
}

void CharacterSortFilterWindow::Load(const Filter& from)
{
    working = from;
    SetupLeaderSkillList();
    if (allAttackToggle) allAttackToggle->SetValue(from.IsAllAbnormalConditionAttackFilter, false);
    if (allResistanceToggle) allResistanceToggle->SetValue(from.IsAllAbnormalConditionResistanceFilter, false);
    if (leaderSkillPopup) {
        auto chosen =
            std::ranges::find(leaderSkills, from.LeaderSkillFilter, [](const auto& skill) { return skill.second; });
        // A code missing from the list selects the first entry, which exists because the default
        // entry is added whenever there is a popup. The copy then takes that entry's code, so that
        // it matches the popup.
        if (chosen == leaderSkills.end()) chosen = leaderSkills.begin();
        leaderSkillPopup->SetValue(chosen->first, false);
        working.LeaderSkillFilter = chosen->second;
    }
    Refresh();
}

void CharacterSortFilterWindow::Refresh()
{
    for (std::size_t i = 0; i < iconDispMarkers.size(); ++i)
        UIUtility::SetActive(iconDispMarkers[i], i == static_cast<std::size_t>(working.IconDisp));
    // The mask groups get the fields of the copy; OnClickOk takes the choices from there and not
    // from the buttons.
    attributeButtons->Edit(working.AttributeFilter);
    roleButtons->Edit(working.RoleFilter);
    raceButtons->Edit(working.RaceFilter);
    rarityButtons->Edit(working.RarityFilter);
    if (attackFilterButton) attackFilterButton->UpdateButtonView(!AbnormalConditionAttackFilter().empty());
    if (resistanceFilterButton) resistanceFilterButton->UpdateButtonView(!AbnormalConditionResistanceFilter().empty());
}

void CharacterSortFilterWindow::OnClickIconDisp(int index)
{
    working.IconDisp = InventoryFilterModel::eIconDisp(index);
    Refresh();
}

void CharacterSortFilterWindow::OnChangeLeaderSkillFilter()
{
    // If the selected item has no data, the last code stays.
    if (const auto* code = leaderSkillPopup->Data<std::int32_t>()) working.LeaderSkillFilter = *code;
}

void CharacterSortFilterWindow::OnClickAbnormalCoditionAttackFilterButton()
{
    WindowManager::CreateAndOpen<&UIAbnormalConditionFilterWindow::SetupAttackFilter>(Ref(this));
}

void CharacterSortFilterWindow::OnClickAbnormalCoditionResistanceFilterButton()
{
    WindowManager::CreateAndOpen<&UIAbnormalConditionFilterWindow::SetupResistanceFilter>(Ref(this));
}

void CharacterSortFilterWindow::SetAbnormalConditionFilters(
    std::vector<std::uint32_t> attack, std::vector<std::uint32_t> resistance)
{
    working.AbnormalConditionAttackFilter = std::move(attack);
    working.AbnormalConditionResistanceFilter = std::move(resistance);
    Refresh();
}

void CharacterSortFilterWindow::OnClickReset()
{
    Filter blank;
    blank.NameFilter = working.NameFilter; // the name is set elsewhere
    Load(blank);
}

void CharacterSortFilterWindow::OnClickOk()
{
    if (!filter) return Close();
    filter->IsAllAbnormalConditionAttackFilter = IsOn(allAttackToggle);
    filter->IsAllAbnormalConditionResistanceFilter = IsOn(allResistanceToggle);
    // The count function takes no filter, so the choices have to be in the live filter before it
    // runs. The exchange covers just the Choices part, and `before` keeps the old one for the way
    // back.
    const Choices before = std::exchange<Choices>(*filter, static_cast<const Choices&>(working));
    if (count && count() == 0) {
        // Undoes the trial and leaves the window open, so the player can change the choices and
        // confirm again.
        static_cast<Choices&>(*filter) = before;
        filter->IsChange = false;
        return Tell("DIC_CHARACTER_FILTER_ALL_NOTHING");
    }
    filter->IconDisp = working.IconDisp;
    filter->IsChange = true;
    Close();
}

void CharacterSortFilterWindow::OnCloseCheck()
{
    // With no filter or no difference there is nothing to save, so the window closes without
    // asking. The icon display is compared on its own, as OnClickOk also copies it on its own.
    if (!filter || (working.IconDisp == filter->IconDisp &&
                       static_cast<const Choices&>(working) == static_cast<const Choices&>(*filter)))
        return Close();
    // Yes goes through OnClickOk, so a filter that no character passes still keeps the window
    // open.
    AskYesNo("DIC_CHARACTER_FILTER_IS_SAVE",
        {.yes = WhileAlive(WhileOpen(), [this] { OnClickOk(); }), .no = WhileAlive(WhileOpen(), [this] { Close(); })});
}

} // namespace yondel
