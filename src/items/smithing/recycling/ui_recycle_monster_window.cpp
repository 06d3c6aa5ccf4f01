/*
 * Lets the player choose monsters from a filtered table and recycles them with one server request
 * after another. SetUp stores the facility row and fills the table. Taps, filter changes and
 * inventory updates then change `selectingCharacters`, from which the cell numbers, the preview,
 * the price and the confirm button are drawn. Confirming copies the selection and, after one or
 * two questions, hands it to the Recycle coroutine. While that runs, `recycling` makes taps,
 * inventory updates and further confirmations return early.
 */
#include "items/smithing/recycling/ui_recycle_monster_window.h"

#include "battle/formations/battle_formation_model.h"
#include "characters/auto_training_model.h"
#include "characters/growth/ui_recycle_result_dialog.h"
#include "characters/pickers/character_lists.h"
#include "characters/pickers/character_sort_filter_window.h"
#include "core/object_helpers.h"
#include "items/filters/sort_buttons.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/recycling/ui_recycle_monster_direction_result_window.h"
#include "items/spending/awaited_change.h"
#include "items/spending/owned_count.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "protocol/items.h"
#include "protocol/result_name.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_routines.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {

using Window = UIRecycleMonsterWindow;

namespace {

std::uint32_t RarityOf(const Window::Monster& monster)
{
    return static_cast<std::uint32_t>(OrEmpty(monster->Data()).rarity);
}
bool IsTraining(const Window::Monster& monster)
{
    return AutoTrainingModel::Get().IsCharacterInTrainingProgress(monster->Serial);
}
bool IsOwned(const Window::Monster& monster)
{
    return bool(ItemInventoryModel::Get().GetCharacterFromSerial(monster->Serial));
}

/// The monsters that pass the filter and aren't training.
std::vector<Window::Monster> ListedMonsters(InventorySortKey key)
{
    std::vector<Window::Monster> monsters =
        CharactersOf(FilteredCharacters(key, CharacterSorting::InventorySortType::RecycleMonster));
    // Training monsters are left out instead of masked, so RecycleObstacle has no value for them
    // and MayGo has to test for training separately.
    std::erase_if(monsters, [](const auto& character) { return !character->IsMonster() || IsTraining(character); });
    return monsters;
}

void TellRefusal(std::uint32_t result)
{
    // Two results have a text of their own. For other results the dialog shows the name of the
    // result code.
    if (result == enum_result_state::error_injustice_param) return Tell("DIC_RECYCLE_DIALOG_ERROR_INJUSTICE_PARAM");
    if (result == enum_result_state::error_less_cost) return Tell("DIC_RECYCLE_DIALOG_NOT_ENOUGH_COST_MESSAGE");
    CommonDialogManager::Open_Ok(std::string(ResultName(result)));
}

} // namespace

void UICharacterCellRecycleMonster::Show(
    const Character& monster, RecycleObstacle obstacle, std::optional<int> neededLevel, OnTapped onTap)
{
    Setup(monster, Listed{.teamIcon = obstacle == RecycleObstacle::InParty, .onTap = std::move(onTap)});
    UpdateIconShowStatus(CharacterFilter().IconDisp);
    SetupInBattlePartyObject(obstacle == RecycleObstacle::InParty);
    SetupSelectedServantObject(obstacle == RecycleObstacle::Servant);
    SetupDisabledMask(obstacle != RecycleObstacle::None);
    // A rarity that no facility level reaches gets the mask but no label. The text is then set
    // with 0, which stays hidden with its root.
    UIUtility::SetActive(rarityLabelRoot, obstacle == RecycleObstacle::TooRare && neededLevel);
    SetTextKey(rarityLabel, "DIC_RECYCLE_NEED_FACILITY_LEVEL", neededLevel.value_or(0));
}

void Window::OnCreate()
{
    sortButton->OnChange.Add(*this, [this] { ResetTable(true); });
}

void Window::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen(
        {WindowIndex::CharacterWindow, {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
            {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    Hear<&This::OnInventoryChanged>(ItemInventoryModel::Get().OnInventoryUpdated);
    // The filter must be saved before it is cleared, because OnDisappear loads the saved state
    // back. The window thus starts unfiltered without losing the earlier settings.
    CharacterFilter().QuickSaveAll();
    CharacterFilter().ClearFilter();
    CharacterFilter().IconDisp = InventoryFilterModel::eIconDisp::Party;
}

void Window::OnDisappear()
{
    // Stopping the routine keeps it from sending requests for the remaining monsters after the
    // window is gone.
    recycling.Stop();
    // Without a facility row OnInventoryChanged does nothing until SetUp is called again.
    facilityData = nullptr;
    selectingCharacters.clear();
    characterCells.Clear();
    CharacterFilter().LoadQuickSaved();
}

void Window::SetUp(Row<YondelFacilityData> facility)
{
    facilityData = facility;
    sortButton->Initialize();
    selectingCharacters.clear();
    ResetTable(true);
}

// The first match wins, so a party member that is also too rare counts as InParty. The facility's
// effectValue is the highest rarity it takes: with 3, a monster of rarity 3 passes and one of
// rarity 4 is TooRare.
RecycleObstacle Window::ObstacleOf(const Monster& monster) const
{
    if (BattleFormationModel::Get().BattleFormationInfo().IsCharacterInParty(monster->Serial))
        return RecycleObstacle::InParty;
    if (monster->IsSelectedFieldServant()) return RecycleObstacle::Servant;
    if (RarityOf(monster) > OrEmpty(facilityData).effectValue) return RecycleObstacle::TooRare;
    return monster->CanDiscarded() ? RecycleObstacle::None : RecycleObstacle::Kept;
}

bool Window::MayGo(const Monster& monster) const
{
    return IsOwned(monster) && !IsTraining(monster) && ObstacleOf(monster) == RecycleObstacle::None;
}

std::uint64_t Window::PriceOfChosen() const
{
    // Prices depend on rarity alone. Two monsters at 100 and one at 300 give 500, and an empty
    // selection gives 0.
    std::uint64_t price = 0;
    for (const Monster& monster : selectingCharacters)
        price += YondelMonsterRecycleTableHelper::GetPrice(RarityOf(monster));
    return price;
}

void Window::ResetTable(bool fromStart)
{
    std::vector<Monster> monsters = ListedMonsters(sortButton->SortKey());
    // The list is already filtered here, so the window closes both when no monster is left and
    // when none passes the filter.
    if (monsters.empty()) {
        Close();
        return UIYondelFacilityEdit::ClearSelection();
    }
    SetTextKey(inventoryCountLabel, "DIC_CMN_FRACTION_FORMAT2", monsters.size(), ItemInventoryModel::MonsterLimit());
    const auto show = std::bind_front(&This::RefreshTableCell, this);
    if (fromStart)
        characterCells.Fill(characterTableView, cellBase, std::move(monsters), show);
    else
        characterCells.Refill(characterTableView, cellBase, std::move(monsters), show);
    ShowChosen();
}

void Window::RefreshTableCell(UICharacterCellRecycleMonster& cell, const Monster& monster)
{
    // Looks for the level of this same facility whose effectValue equals the monster's rarity
    // exactly. If the row for level 6 has effectValue 4, a monster of rarity 4 gets the needed
    // level 6.
    const auto able = First(Master().YondelFacilityTable,
        Is(&YondelFacilityData::baseFacilityCode, OrEmpty(facilityData).baseFacilityCode),
        Is(&YondelFacilityData::effectValue, RarityOf(monster)));
    // The tap handler holds its own shared pointer, so the monster stays valid for as long as the
    // cell keeps the handler.
    cell.Show(monster, ObstacleOf(monster), able ? std::optional<int>(able->level) : std::nullopt,
        [this, monster](UICharacterCellBase&) { OnSelect(monster); });
    // The number on the cell is the place in the order of selection, counted from 1: the monster
    // at index 0 shows 1. Unselected monsters show no number.
    const auto chosen = std::ranges::find(selectingCharacters, monster);
    cell.SetSelectNumber(chosen == selectingCharacters.end()
                             ? std::nullopt
                             : std::optional(static_cast<int>(chosen - selectingCharacters.begin()) + 1));
}

void Window::SetActiveCharacter(std::uint32_t serial)
{
    // Only monsters in the current table are found. A serial that is filtered out or unknown
    // changes nothing.
    const auto& listed = characterCells.Entries();
    const auto monster = std::ranges::find(listed, serial, [](const Monster& one) { return one->Serial; });
    if (monster != listed.end()) OnSelect(Monster(*monster));
}

void Window::OnSelect(const Monster& monster)
{
    if (!recycling.Done()) return;
    // Being too rare is the one obstacle that is explained on a tap. Monsters with another
    // obstacle fail MayGo below and are ignored without a message.
    if (ObstacleOf(monster) == RecycleObstacle::TooRare)
        return Tell("DIC_RECYCLE_DIALOG_NOT_ENOUGH_FACILITY_RARITY_MESSAGE");
    const std::uint32_t limit = GameSettingsHelper::YondelFacilityRecycleMonsterSelectLimit;
    // The erase comes first, so a chosen monster can be deselected even at the limit. With a limit
    // of 3 and three chosen, tapping one of them leaves two, while tapping a fourth changes
    // nothing.
    if (std::erase(selectingCharacters, monster) == 0 && selectingCharacters.size() < limit && MayGo(monster))
        selectingCharacters.push_back(monster);
    // More than the tapped cell can change: deselecting number 1 of three turns numbers 2 and 3
    // into 1 and 2.
    characterCells.Refresh();
    ShowChosen();
}

void Window::ShowChosen()
{
    resultCells.Fill(resultTable, resultCellPrefab, selectingCharacters, [](auto& cell, const Monster& monster) {
        cell.Setup(monster, YondelMonsterRecycleTableHelper::GetAnima(RarityOf(monster)));
    });
    const bool canPay = PriceOfChosen() <= ItemInventoryModel::Get().GetGoldAmount();
    priceCountLabel->SetText(std::to_string(PriceOfChosen()));
    UIUtility::SetLabelColor(priceCountLabel, canPay ? Color{} : lackColor);
    // An empty selection costs 0 and therefore counts as payable, so it needs its own test.
    confirmButton->SetEnabled(!selectingCharacters.empty() && canPay);
}

void Window::OnInventoryChanged()
{
    // A monster recycled by the running routine changes the inventory too. Those updates are
    // skipped, and Recycle rebuilds the table itself at the end.
    if (!facilityData || !recycling.Done()) return;
    // Monsters that can no longer go are dropped before the table is drawn, so that the numbers
    // and the price match what is left.
    std::erase_if(selectingCharacters, [this](const Monster& monster) { return !MayGo(monster); });
    ResetTable(false);
}

void Window::OnClickOpenFilterWindow()
{
    // The sort key has no influence on the number of monsters, so the default one will do.
    const auto count = [] { return ListedMonsters(InventorySortKey::Default).size(); };
    CharacterSortFilterWindow::Open(CharacterFilter(), count, WhileAlive(WhileOpen(), [this] {
        // The exchange also resets the flag, so that one change leads to one refill.
        if (std::exchange(CharacterFilter().IsChange, false)) ResetTable(false);
    }));
}

void Window::OnClickConfirm()
{
    if (selectingCharacters.empty() || !recycling.Done()) return;
    // The selection is copied now. An inventory update while the questions are open may shrink
    // `selectingCharacters`, but the routine still gets the confirmed monsters and checks them
    // again one by one.
    const std::function<void()> start =
        WhileAlive(WhileOpen(), [this, shown = selectingCharacters] { recycling = StartRoutine(Recycle(shown)); });
    const bool isPrecious = std::ranges::any_of(
        selectingCharacters, [](const Monster& monster) { return ItemInventoryModel::IsWarnDeleting(*monster); });
    Ask("DIC_RECYCLE_CONFIRM_WARNING_MESSAGE", [start, isPrecious] {
        if (isPrecious) return Ask("DIC_RECYCLE_CONFIRM_WARNING_CHARACTER_MESSAGE", start);
        start();
    });
}

// The vector is taken by value because a coroutine keeps its parameters across suspensions, while
// a reference could outlive the caller's vector.
Routine Window::Recycle(std::vector<Monster> monsters)
{
    std::vector<std::uint32_t> gone;
    for (const Monster& monster : monsters) {
        // Checked again before each request, since the party, the training or the inventory may
        // have changed while an earlier reply was awaited.
        if (!MayGo(monster)) {
            TellRefusal(enum_result_state::error_injustice_param);
            break;
        }
        const auto change = co_await AwaitedChange::Send<A2C_response_recyclemonster>(
            C2A_request_recyclemonster{monster->Serial}, [monster] { return !IsOwned(monster); });
        // A change that fails without a reply ends the loop without a message from here.
        if (change.reply && !change.Succeeded()) TellRefusal(change.reply->result);
        if (!change.Succeeded()) break;
        gone.push_back(monster->Serial);
    }
    // The editor hears of the monsters that are really gone, even after an early stop. If the
    // second of three is refused, `gone` holds one serial and the result windows below are
    // skipped.
    if (auto* editor = WindowManager::GetWindow<UIYondelFacilityEdit>()) editor->CheckIsBeastDeleted(gone);
    if (gone.size() == monsters.size()) {
        co_await ShowUntilClosed<UIRecycleMonsterDirectionResultWindow>(
            [&](auto& window) { window.SetUpCharacter(monsters); });
        co_await ShowUntilClosed<UIRecycleResultDialog>([&](auto& dialog) { dialog.SetUp(monsters); });
    }
    selectingCharacters.clear();
    // Without any monsters left ResetTable closes the window, which would end this routine while it runs.
    DelayNextFrame(*this, [this] { ResetTable(true); });
}

} // namespace yondel
