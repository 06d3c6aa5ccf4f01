/*
 * Shows what recycling monsters yields, both as a preview for one monster and as a dialog of the
 * anima received. The dialog adds up the anima per base character and fills one cell for each sum;
 * the cell works out the earlier count from what the inventory holds now. The other SetUp shows a
 * single icon with a message, and each of the two hides what the other displays, so one dialog can
 * serve both.
 */
#include "characters/growth/ui_recycle_result_dialog.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

void UIRecycleResultPreviewCell::Setup(const Shared<CharacterInventoryInfo>& charaInfo, std::uint32_t numOfAnima)
{
    CharaInfo = charaInfo;
    NumOfAnima = numOfAnima;
    // The icon may ask after this cell is gone, so the function holds a Ref and tests it before
    // use.
    monsterDataIcon->ShowWarningObjectFunc = [cell = Ref(this)] { return cell && cell->IsDisplayWarning(); };
    monsterDataIcon->Show(charaInfo->Data(), {.level = charaInfo->Level});
    animaDataIcon->Show(charaInfo->AnimaCode(), {.receiveCount = numOfAnima});
    UIUtility::SetLabelText(
        animaPossenssionCountLabel, std::to_string(ItemInventoryModel::Get().GetAnimaCount(charaInfo->AnimaCode())));
}

bool UIRecycleResultPreviewCell::IsDisplayWarning() const
{
    return CharaInfo && ItemInventoryModel::IsWarnDeleting(*CharaInfo);
}

void UIRecycleResultCell::Setup(std::uint64_t baseCharacterCode, std::uint32_t numOfAnima)
{
    const std::uint64_t code = ItemInventoryModel::GetAnimaCode(baseCharacterCode);
    const std::uint32_t owned = ItemInventoryModel::Get().GetAnimaCount(code);
    icon->Show(code, {.receiveCount = numOfAnima});
    // With 50 owned after receiving 20, the count before is 30. The min keeps the unsigned
    // subtraction from wrapping when fewer are owned than were received.
    UIUtility::SetLabelText(beforeCountLabel, std::to_string(owned - std::min(owned, numOfAnima)));
    UIUtility::SetLabelText(afterCountLabel, std::to_string(owned));
}

void UIRecycleResultDialog::SetUp(const std::vector<Shared<CharacterInventoryInfo>>& resultInfos)
{
    struct AddedDataInfo {
        std::uint64_t baseCode;
        std::uint32_t numOfAnima;
    };
    std::vector<AddedDataInfo> added;
    for (const auto& monster : resultInfos) {
        const CharacterData& data = OrEmpty(monster->Data());
        // Monsters with the same base character share an entry, in order of first appearance: two
        // that give 5 and 10 become one entry of 15.
        auto same = std::ranges::find(added, data.baseCharacterCode, &AddedDataInfo::baseCode);
        // Inserting may move the vector's storage, so the iterator is replaced by the one that
        // insert returns.
        if (same == added.end()) same = added.insert(same, {data.baseCharacterCode, 0});
        same->numOfAnima += YondelMonsterRecycleTableHelper::GetAnima(static_cast<std::uint32_t>(data.rarity));
    }
    UIUtility::SetActive(singleIcon, false);
    cells.Fill(uiTable, cellTemplate, added,
        [](UIRecycleResultCell& cell, const AddedDataInfo& info) { cell.Setup(info.baseCode, info.numOfAnima); });
    SetTextKey(messageLabel, "DIC_RECYCLE_DIALOG_MESSAGE");
}

void UIRecycleResultDialog::SetUp(const IconData& iconData, const std::string& message)
{
    cells.Clear();
    UIUtility::SetActive(singleIcon, true);
    if (singleIcon) singleIcon->SetupOnlyIcon(iconData);
    UIUtility::SetLabelText(messageLabel, message.empty() ? TextOf("DIC_RECYCLE_DIALOG_MESSAGE") : message);
}

void UIRecycleResultDialog::OnClickClose()
{
    cells.Clear();
    Close();
}

} // namespace yondel
