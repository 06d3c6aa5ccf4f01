/*
 * Opens a window that lists equipment for the player to choose from or merely look at. OpenFor
 * hands a Choice to the created window, SetUp keeps it and fills the cells from it, and a tap on a
 * cell or on the remove button goes through Select to the caller's callback. The Choice lives
 * until the window disappears; at that point it is emptied and its onClosed runs.
 */
#include "items/equipment/lists/ui_equip_select_list_window.h"

#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIEquipSelectListWindow::OpenFor(const Tracked& opener, Choice choice)
{
    WindowManager::PerformedToCreateAndWindow<UIEquipSelectListWindow>(
        WhileAlive(opener, [choice = std::move(choice)](UIEquipSelectListWindow& window) {
            OpenWnd(&window);
            window.SetUp(choice);
        }));
}

void UIEquipSelectListWindow::SetUp(Choice newChoice)
{
    // If one list that only shows equipment replaces another, the cells are kept.
    if (!choice.isOnlyShowEquipmentInfo || !newChoice.isOnlyShowEquipmentInfo) cells.Clear();
    choice = std::move(newChoice);
    auto& offered = choice.selectableEquipments;
    // Ascending by rarity; items of equal rarity keep the order in which the caller listed them.
    std::ranges::stable_sort(offered, {}, [](const Equipment& item) { return OrEmpty(item->Data()).rarity; });

    SetTextKey(titleLabel, choice.isOnlyShowEquipmentInfo ? titleShowListKey : titleChoiceKey);
    UIUtility::SetActive(RemoveButtonRoot, choice.isAuxiliary && choice.currentArmorParam);
    UIUtility::SetActive(descriptionLabel, offered.empty());
    SetTextKey(descriptionLabel, "DIC_EQUIP_SELECTLIST_NOITEM_MSG");
    cells.Refill(table, cellBase, offered, [this](UIEquipmentSelectCell& cell, const Equipment& item) {
        cell.SetupSelectCell(choice.currentArmorParam, item, choice.isAuxiliary, choice.isOnlyShowEquipmentInfo);
        cell.onTapChangeEquipment = [this](UIEquipCell& tapped) { Select(tapped.EquipInfo()); };
    });
}

UIEquipmentSelectCell* UIEquipSelectListWindow::GetCell(std::size_t index) const
{
    UIEquipmentSelectCell* found = nullptr;
    const auto& offered = cells.Entries();
    cells.ForEachCell([&](UIEquipmentSelectCell& cell) {
        // The index counts entries in sorted order, not visible cells, so the cell is found by the
        // item it shows.
        if (index < offered.size() && cell.EquipInfo() == offered[index]) found = &cell;
    });
    return found;
}

void UIEquipSelectListWindow::Select(const Equipment& equipment) const
{
    // A copy, since the callback may close this window.
    if (const auto tell = choice.onSelectEquipment) tell(Equipment(equipment));
}

void UIEquipSelectListWindow::OnClickClose()
{
    // Runs on a copy, before the window closes. The callback may close the window itself, hence
    // the check of IsOpen afterwards.
    if (const auto tell = choice.onClickClose; tell && choice.isOnlyShowEquipmentInfo) tell();
    if (IsOpen()) Close();
}

void UIEquipSelectListWindow::Close()
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    FieldWindow::Close();
}

// The choice is emptied before the call, so a second disappearance finds no callback and onClosed
// can't run twice.
void UIEquipSelectListWindow::OnDisappear() { SafeInvoke(std::exchange(choice, {}).onClosed); }

} // namespace yondel
