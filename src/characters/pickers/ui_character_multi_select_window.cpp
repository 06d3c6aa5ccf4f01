/*
 * Runs a window in which one character list serves two panels, one for releasing monsters and one
 * for choosing favourite heroes. Show activates a panel and passes it the list, SetUp connects the
 * list's callback to the panel's previews, and the panel's OnSetUp then fills the list, for the
 * heroes only once the favourites have been loaded. OK hands the selection to the inventory model.
 * The answer to a release comes back as an event, which fills the list again without the released
 * monsters.
 */
#include "characters/pickers/ui_character_multi_select_window.h"

#include "characters/cells/character_cells.h"
#include "characters/menu/character_window.h"
#include "characters/pickers/character_lists.h"
#include "core/object_helpers.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "net/answers.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

ItemInventoryModel& Inventory() { return ItemInventoryModel::Get(); }
void CloseWindow() { WindowManager::Close(WindowIndex::CharacterMultiSelectWindow); }

} // namespace

void UIMultiSelectRightLayout::SetUp(UICharacterMultiSelectList& list)
{
    // Previews of an earlier use must go here, because the list doesn't report a selection that
    // starts out empty.
    Clear();
    charaMultiList = &list;
    // Has to be assigned before OnSetUp, since the list reports preselected characters while it is
    // being filled. The list keeps the callback, which is therefore bound to the life of this
    // panel.
    list.onTapCallBack = WhileAlive(*this, [this](const CharacterInfos& selected) { OnCellTap(selected); });
    UIUtility::SetLabelText(titleLabel, TitleText());
    UIUtility::SetLabelText(okButtonLabel, OKButtonText());
    OnSetUp();
}

void UIMultiSelectRightLayout::OnCellTap(const CharacterInfos& selected)
{
    // Builds the previews from the whole selection, so they follow the order of the taps and a
    // deselected character disappears.
    previews.Refill(uiTable, cellBase, selected, [this](UICharacterCellSmall& cell, const auto& character) {
        cell.ShowWarningObjectFunc = [this](const CharacterInventoryInfo& shown) { return IsPrecious(shown); };
        cell.Setup(character);
        cell.SetStaminaBar(false);
        cell.SetToggleActive(false);
    });
}

void UIMultiSelectRightLayout::Clear() { previews.Clear(); }

void UIMultiSelectRightLayout::OnClickCancel()
{
    Clear();
    CloseWindow();
}

std::uint32_t UICharacterMultiSelectDischarge::SelectableNum() const
{
    return GameSetting<std::uint32_t>{"GAMEMENU_BEAST_DISCHARGE_SELECTABLE_MAX", "10"};
}

std::string UICharacterMultiSelectDischarge::TitleText() const { return TextOf("DIC_CHARACTER_FILTER_MULTIDISCHARGE"); }
std::string UICharacterMultiSelectDischarge::OKButtonText() const
{
    return TextOf("DIC_CHARACTER_MENU_STATUS_BREAKUP");
}

bool UICharacterMultiSelectDischarge::IsPrecious(const CharacterInventoryInfo& monster) const
{
    return ItemInventoryModel::IsWarnDeleting(monster);
}

void UICharacterMultiSelectDischarge::OnAppear()
{
    Hear<&UICharacterMultiSelectDischarge::OnRecvResponceDischarge>(Inventory().OnRecvResponceDischargeCustmer);
    Hear<&UICharacterMultiSelectDischarge::OnDeleteCharacterInventoryInfo>(Inventory().OnDeleteCharacterInventoryInfo);
}

void UICharacterMultiSelectDischarge::OnSetUp() { ListMonsters({}); }

void UICharacterMultiSelectDischarge::ListMonsters(const std::vector<std::uint32_t>& gone)
{
    CharacterInfos monsters = Inventory().GetMonsters();
    // Leaves out the released monsters by serial, so the list is right even if the inventory still
    // holds them. With monsters 5, 6 and 7 and `gone` holding 6, it shows 5 and 7.
    std::erase_if(monsters, [&](const auto& monster) { return std::ranges::count(gone, monster->Serial); });
    // Has to return before Setup, which takes an empty list as no restriction and would not show
    // an empty table.
    if (monsters.empty()) return Tell("DIC_EQUIP_NOT_HAVE_BEAST", {.then = &CloseWindow});
    // Set before Setup, because the cells are masked according to these checks when they are
    // drawn.
    charaMultiList->tapCheck = UICharacterMultiSelectList::TapChecks::All();
    charaMultiList->Setup(SelectableNum(), std::move(monsters), CharacterSorting::InventorySortType::MonsterDischarge);
}

void UICharacterMultiSelectDischarge::OnClickOK()
{
    if (charaMultiList->DropWhoCantBePicked()) return; // some can't be released any more, as their cells show now
    Inventory().RequestDischarge(charaMultiList->GetSelectedInfoList(), WhileHearing());
}

void UICharacterMultiSelectDischarge::OnRecvResponceDischarge(bool success, const std::vector<std::uint32_t>& serials)
{
    // The answer arrives later, when the panel may have no list.
    if (!charaMultiList) return;
    Clear();
    // After a failure nothing is gone, so all monsters are listed again. In both cases the
    // selection starts empty.
    ListMonsters(success ? serials : std::vector<std::uint32_t>());
}

void UICharacterMultiSelectDischarge::OnDeleteCharacterInventoryInfo()
{
    // With no monsters left, a filter for their race would have nothing to show, so it is lifted.
    if (Inventory().GetMonsters().empty())
        CharacterFilter().ReleaseSpecificFilter(InventoryFilterModel::eRaceFilter::Beast);
    if (auto* window = CharacterWindow::Active()) window->SetupCharacterLists(window->IsColosseum);
}

std::uint32_t UICharacterMultiSelectHeroTapFavorite::SelectableNum() const
{
    return GameSetting<std::uint32_t>{"GAMEMENU_HERO_TAP_FAVORITE_SELECTABLE_MAX", "10"};
}

std::string UICharacterMultiSelectHeroTapFavorite::TitleText() const
{
    return TextOf("DIC_CHARACTER_HERO_TAP_FAVORITE_TITLE");
}

std::string UICharacterMultiSelectHeroTapFavorite::OKButtonText() const
{
    return TextOf("DIC_CHARACTER_HERO_TAP_FAVORITE_OK_BUTTON");
}

// Preselecting favourites clears the shared character filter, so the player's own filter is saved
// here and restored when the panel disappears.
void UICharacterMultiSelectHeroTapFavorite::OnAppear() { CharacterFilter().QuickSaveFilter(); }

void UICharacterMultiSelectHeroTapFavorite::OnDisappear() { CharacterFilter().LoadQuickSavedFilter(); }

void UICharacterMultiSelectHeroTapFavorite::OnSetUp()
{
    // No checks: heroes in a team or in training can be favourites too.
    charaMultiList->tapCheck = {};
    // Stops a load that is still running from an earlier SetUp, which would otherwise fill the
    // list a second time and discard the player's taps.
    StopRoutines();
    StartRoutine(MultiListSetupRoutine());
}

Routine UICharacterMultiSelectHeroTapFavorite::MultiListSetupRoutine()
{
    ItemInventoryModel::SendRequestGetHeroTapFavorite();
    // Waits for the codes to have a value, not for them to be non-empty, so a player without
    // favourites gets the list as well. If the time runs out, the window closes after a notice.
    if (!co_await WaitAtMost(answerTimeLimit, [] { return Inventory().HeroTapFavoriteBasecodes.has_value(); })) {
        Tell("DIC_ERROR_COMMUNICATION", {.then = &CloseWindow});
        co_return;
    }
    // Holds its own copy of the codes, because the list keeps this function for later refills,
    // long after the routine has ended.
    const auto isFavorite = [codes = *Inventory().HeroTapFavoriteBasecodes](const auto& hero) {
        return std::ranges::count(codes, static_cast<std::uint32_t>(hero->BaseCharacterCode())) != 0;
    };
    CharacterInfos heroes, favorites;
    for (const auto& [serial, character] : Inventory().CharacterInventoryInfoDic())
        if (!character->IsMonster()) heroes.push_back(character);
    std::ranges::copy_if(heroes, std::back_inserter(favorites), isFavorite);
    // Moves the favourites to the top and keeps the sort order within both groups: A, B, C, D with
    // favourites B and D becomes B, D, A, C. The loaded codes decide this, so heroes don't jump
    // when they are tapped.
    charaMultiList->Setup(SelectableNum(), heroes, {}, favorites,
        [isFavorite](CharacterInfos& entries) { std::ranges::stable_partition(entries, isFavorite); });
}

void UICharacterMultiSelectHeroTapFavorite::OnClickOK()
{
    if (Inventory().HeroTapFavoriteBasecodes) // else this would overwrite favourites that aren't loaded yet
        Inventory().RequestHeroTapRegistFavorite(charaMultiList->GetSelectedInfoList(), WhileHearing());
}

void UICharacterMultiSelectWindow::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}, WindowIndex::CharacterWindow});
}

void UICharacterMultiSelectWindow::Show(const Ref<UIMultiSelectRightLayout>& mode)
{
    // Switches the panels before SetUp, so that the chosen one is already active when it fills the
    // list. An empty `mode` hides both.
    UIUtility::SetActive(dischargeMode, mode == dischargeMode.Get());
    UIUtility::SetActive(heroTapFavoriteMode, mode == heroTapFavoriteMode.Get());
    if (mode) mode->SetUp(*charaList);
}

void UICharacterMultiSelectWindow::OpenAsBeastDischargeMode() { Show(dischargeMode); }
void UICharacterMultiSelectWindow::OpenAsHeroTapFavoriteMode() { Show(heroTapFavoriteMode); }

void UICharacterMultiSelectWindow::SetupList(std::optional<std::uint32_t> selectableNum, CharacterInfos characterInfo)
{
    // Fills the list without involving a panel. The caller reads the result through
    // GetSelectedCharaInfo.
    charaList->Setup(selectableNum, std::move(characterInfo));
}

void UICharacterMultiSelectWindow::Close()
{
    Show(nullptr);
    FieldWindow::Close();
}

} // namespace yondel
