/*
 * Runs the list in which the player exchanges the loadout's body or base. Both kinds are turned
 * into LoadoutChoice entries and share Open, with `list` telling them apart afterwards.
 * `equipingItemCode` is the item in use and `selectedCode` the one last chosen; while they are
 * equal, nothing is previewed and confirming does nothing. A chosen body is loaded by a routine
 * and replaces the yondel's own on screen, whereas a chosen base is compared by its values.
 * InitView must come first, because the preview and Close use the character.
 */
#include "yondel/lobby/loadout/body_and_base_view.h"

#include "core/names.h"
#include "core/object_helpers.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "yondel/lobby/loadout/loadout_yondel.h"
#include "yondel/lobby/loadout/part_parameters.h"
#include "yondel/lobby/yondel_battle_model.h"

namespace yondel {

using View = UIYondelBattleExtendInventoryView;
using Cell = UIYondelBattleEqiupLoadExtendInventoryCell;

void Cell::Setup(const LoadoutChoice& choice, std::function<void()> newOnClick)
{
    onClick = std::move(newOnClick);
    itemDataIcon->SetupOnlyIcon(choice.icon);
    nameLabel->SetText(std::string(choice.name));
    description->SetText(std::string(choice.description));
}
void Cell::SetAsSelected(bool flag) { UIUtility::SetActive(selectedRootObj, flag); }
void Cell::SetAsEquiping(bool flag) { UIUtility::SetActive(equipingRootObj, flag); }

View::UIYondelBattleExtendInventoryView() = default;

void View::InitView(Shared<UIYondelBattleEquipLoadCharacter> previewCharacter)
{
    viewYondelCharacter = std::move(previewCharacter);
}

void View::OpenAsBodyList(std::uint32_t equipingSerial)
{
    std::vector<LoadoutChoice> choices;
    for (const auto& [serial, body] : YondelBattleModel::Get().InventoryBodyExtendInventoryInfoDict) {
        const IYondelItemData item(body->ExtendData.YondelTableData);
        // The entry holds only views of the name and description, so their text must outlive the
        // list.
        choices.push_back({serial, item.Icon, item.Name, item.Description});
    }
    Open(List::Bodies, equipingSerial, std::move(choices));
}

void View::OpenAsBaseList(std::uint64_t equipingBaseCode)
{
    std::vector<LoadoutChoice> choices;
    for (const auto& base : YondelBattleModel::Get().InventoryBaseExtendDataDict) {
        const YondelBattleRoleData& role = *base->RoleData;
        choices.push_back({role.baseModelId, OrEmpty(role.inventoryIconData), role.name, role.description});
    }
    Open(List::Bases, equipingBaseCode, std::move(choices));
}

void View::Open(List which, std::uint64_t equipingCode, std::vector<LoadoutChoice> choices)
{
    UIUtility::SetActive(&object, true);
    list = which;
    // Both are set before Fill, because the cells compare their code with them. The item in use
    // starts as the selected one.
    equipingItemCode = selectedCode = equipingCode;
    cells.Fill(inventoryTableView, cellTemplate, std::move(choices), [this](Cell& cell, const LoadoutChoice& choice) {
        // The code is copied into the handler, so a later click doesn't depend on the reference to
        // the entry.
        cell.Setup(choice, [this, code = choice.code] { Choose(code); });
        cell.SetAsSelected(choice.code == selectedCode);
        cell.SetAsEquiping(choice.code == equipingItemCode);
    });
    // Scrolls to the item in use; if it is the third entry, the index is 2. With code 0, or an
    // item that isn't listed, no entry matches and the list stays where it is.
    const auto inUse = std::ranges::find(cells.Entries(), equipingCode, &LoadoutChoice::code);
    if (inUse != cells.Entries().end())
        inventoryTableView->FocusScrollPosition(
            inventoryTableView->object.Above<UIScrollView>(), static_cast<int>(inUse - cells.Entries().begin()));
    ShowChoice();
}

// Does nothing if the view is already closed. The routine is stopped before the preview is
// deleted, or it could still add a new one afterwards; then the yondel's own body is shown again.
void View::Close()
{
    if (list == List::None) return;
    list = List::None;
    createBodyModelViewRoutine.Stop();
    UIUtility::DeleteObject(std::exchange(previewObj, nullptr));
    viewYondelCharacter->ShowBodyModel(true);
    cells.Clear();
    UIUtility::SetActive(roleParameterView, false);
    UIUtility::SetActive(&object, false);
}

void View::Choose(std::uint64_t code)
{
    if (code == equipingItemCode) return;
    selectedCode = code;
    cells.Refresh();
    ShowChoice();
}

void View::ShowChoice()
{
    const YondelBattleModel& model = YondelBattleModel::Get();
    UIUtility::SetActive(roleParameterView, list == List::Bases);
    // When the selected base is the one in use, the second argument is empty, as there is nothing
    // to compare.
    if (list == List::Bases)
        return roleParameterView->SetupData(model.GetExtendInventoryBaseInfoByCode(equipingItemCode),
            selectedCode == equipingItemCode ? Shared<YondelBattleBaseExtendInfo>()
                                             : model.GetExtendInventoryBaseInfoByCode(selectedCode));
    const auto body = model.GetExtendInventoryBodyInfoBySerial(static_cast<std::uint32_t>(selectedCode));
    createBodyModelViewRoutine.Stop(); // otherwise the previous choice would replace this one when it has loaded
    if (selectedCode != equipingItemCode && body)
        createBodyModelViewRoutine =
            StartRoutine(CreateBodyViewModel(viewYondelCharacter, body->ExtendData.YondelTableData));
}

// The parameters are taken by value because the routine goes on after its caller has returned.
// What is on screen changes only once the new model exists, so a failed load leaves the former
// view untouched.
Routine View::CreateBodyViewModel(Shared<UIYondelBattleEquipLoadCharacter> yondel, Row<YondelTableData> body)
{
    YondelBattleYondelModel model{YondelModelData(body)};
    co_await model.PreloadModelAsync();
    CharacterBaseModelSetting* settings = yondel->ModelSettings();
    SceneObject* made = settings ? model.CreateBodyModelCustomer(*settings) : nullptr;
    if (!made) co_return;
    SetLayerRecursively(*made, LayerUtility::UiModel.Layer);
    yondel->ShowBodyModel(false);
    // The new object is stored as the old one is taken out, so `previewObj` never points to a
    // deleted preview.
    UIUtility::DeleteObject(std::exchange(previewObj, made));
}

void View::OnClickInventoryConfirm()
{
    if (selectedCode == equipingItemCode) return;
    if (list == List::Bases) return ConfirmBase();
    SafeInvoke(onBodyInfoConfirm,
        YondelBattleModel::Get().GetExtendInventoryBodyInfoBySerial(static_cast<std::uint32_t>(selectedCode)));
}

// With the same role the choice is reported at once and the parts stay. With another role, or when
// no role data is found for the base in use, the player is asked first, and the callback gets
// `removeAll` as true only after agreeing.
void View::ConfirmBase()
{
    const auto chosen = YondelBattleModel::Get().GetExtendInventoryBaseInfoByCode(selectedCode);
    const auto former = YondelBattleTableHelper::GetYondelBattleRoleData(equipingItemCode);
    if (former && former->roleType == chosen->RoleData->roleType) return SafeInvoke(onBaseInfoConfirm, chosen, false);
    // `chosen` is captured, so the answer applies to the base that the question was about.
    Ask("DIC_Qvx_DIALOG_BASE_REMOVE_ALL_PARTS",
        WhileAlive(*this, [this, chosen] { SafeInvoke(onBaseInfoConfirm, chosen, true); }));
}

} // namespace yondel
