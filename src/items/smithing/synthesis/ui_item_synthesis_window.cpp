/*
 * Turns stacks of one material group into products of another, several times in one request. The
 * recipe is found from the material or, backwards, from the wanted product. `picks.need` is the
 * recipe's number times the count, so SetRecipe must be followed by SetCount or
 * CountByFirstMaterial. FillUp then tops up the picks, and Draw shows count, price and readiness.
 * A confirmed request carries a copy of materials and count, and its reply can lead straight to
 * the next round.
 */
#include "items/smithing/synthesis/ui_item_synthesis_window.h"

#include "boot/common_dialog_template.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/synthesis/result_dialogs.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/spending/count_picker.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Window = UIItemSynthesisWindow;

namespace {

std::uint64_t GroupOf(std::uint64_t itemCode) { return OrEmpty(ItemTableHelper::GetStackItem(itemCode)).groupId; }

} // namespace

void Window::OnCreate()
{
    goldCost.Connect(priceNum, confirmButtonLabel, "DIC_INVENTORY_CELL_BUTTON_MERGE");
    synthesisCount->followsTyping = false;
    ItemSynthesisWindowBase::OnCreate();
}

void Window::OnAppear()
{
    ItemSynthesisWindowBase::OnAppear();
    Hear<&Window::OnRecvItemSynthesisResult>(SynthesisModel::Get().OnRecvItemSynthesisResult);
}

void Window::ClearAll()
{
    // The recipe goes before the count, because SetCount multiplies by the current recipe.
    ItemSynthesisWindowBase::ClearAll();
    SetRecipe(0, 0);
    SetCount(1);
}

void Window::SetupUpward(std::uint64_t itemCode, std::optional<WindowIndex> prevWindow)
{
    // If the item was taken as a pick for the synthesis already under way, recipe and count must
    // stay.
    if (TakePicked(itemCode)) return;
    ClearAll();
    if (itemCode != 0) {
        // Each step feeds the next: the recipe gives the number per synthesis, the first cell the
        // owned amount, and both the count and need. With 10 owned and 3 required, the count is 3
        // and 9 units are used.
        SetRecipe(GroupOf(itemCode), StackedItemConvertTableHelper::GetOutgoingId(GroupOf(itemCode)));
        picks.Put(0, itemCode);
        CountByFirstMaterial();
        picks.Use(0, picks.need);
    }
    RememberOpener(prevWindow);
    Draw();
}

void Window::SetupGenerate(std::uint64_t itemCode, std::optional<WindowIndex> prevWindow)
{
    ClearAll();
    // The lookup runs backwards here: the item's own group is the product, and the group that
    // leads to it supplies the materials.
    SetRecipe(StackedItemConvertTableHelper::GetIngoingId(GroupOf(itemCode)), GroupOf(itemCode));
    SetRecommendedCostMaterials();
    CountByFirstMaterial();
    picks.Spread();
    RememberOpener(prevWindow);
    Draw();
}

bool Window::IsMaterial(std::uint64_t itemCode) const
{
    // Without a recipe nothing is a material; the first test keeps items without a group from
    // matching group 0.
    return inGoingGroupId != 0 && GroupOf(itemCode) == inGoingGroupId;
}

const StackedItemConvertData& Window::Recipe() const
{
    return OrEmpty(StackedItemConvertTableHelper::GetStackedItemConvertData(inGoingGroupId));
}

// Leaves `picks.need` as it was. Product group 0 shows no results, rather than the items that have
// no group.
void Window::SetRecipe(std::uint64_t materialGroup, std::uint64_t productGroup)
{
    inGoingGroupId = materialGroup;
    const auto products = All(Master().StackedItemTable,
        [&](const StackItem& item) { return productGroup != 0 && item.groupId == productGroup; });
    resultItems.Fill(resultItemTable, baseResultItemCell, products,
        [](UIItemDataIcon& icon, Row<StackItem> item) { icon.Show(item); });
}

void Window::SetCount(std::uint32_t count)
{
    // A count of 12 becomes 10, and 0 becomes 1. With 3 required, a count of 10 needs 30 units.
    CurrentSynthesisCount = std::clamp(count, 1u, max_synthesis_count);
    picks.need = Recipe().requiredNumber * CurrentSynthesisCount;
}

// Whole division: 25 owned with 4 required gives 6. The lower bound of 1 avoids a division by zero
// for an empty recipe, and SetCount raises a result of 0 to 1.
void Window::CountByFirstMaterial() { SetCount(picks.cells.at(0).owned / std::max(Recipe().requiredNumber, 1u)); }

void Window::Draw()
{
    ItemSynthesisWindowBase::Draw();
    // Without picks the count can't leave 1, but the slider keeps its full length.
    synthesisCount->Setup(
        {.least = 1, .most = picks.HasAny() ? max_synthesis_count : 1, .sliderEnd = max_synthesis_count},
        CurrentSynthesisCount, [this] { OnCountChosen(); });
    recommendButton->SetEnabled(inGoingGroupId != 0);
    // Widened before the multiplication, so that the total is worked out in 64 bits.
    goldCost.Show(std::uint64_t{Recipe().price} * CurrentSynthesisCount, picks.IsEnough());
}

void Window::OnCountChosen()
{
    // Nothing has changed, so there is no need to fill or draw again.
    if (synthesisCount->Count() == CurrentSynthesisCount) return;
    const bool isMore = synthesisCount->Count() > CurrentSynthesisCount;
    SetCount(synthesisCount->Count());
    // A higher count needs more units, so the picks are topped up: from 2 to 4 with 3 required,
    // the need goes from 6 to 12. A lower count picks nothing new.
    if (isMore)
        FillUp();
    else
        Draw();
}

void Window::SetRecommendedCostMaterials()
{
    if (inGoingGroupId == 0) return;
    std::vector<std::uint64_t> codes;
    // Materials above the rarity limit of this window are left out of recommendations. The
    // comparison holds for signed and unsigned types alike.
    for (const auto& item : ItemInventoryModel::Get().GetStackItemInventoryInfoListByGroupId(inGoingGroupId))
        if (std::cmp_less_equal(item->Data()->rarity, SynthesisModel::LimitOf(WindowIndex::ItemSynthesisWindow)))
            codes.push_back(item->ItemCode);
    picks.AddMostOwned(std::move(codes), false);
}

void Window::FillUp()
{
    SetRecommendedCostMaterials();
    picks.Spread();
    Draw();
}

void Window::OnClickRecommendButton()
{
    FillUp();
    Tell(picks.IsEnough() ? "DIC_ITEM_MERGE_RECOMMEND_END_SUCCESSED" : "DIC_ITEM_MERGE_RECOMMEND_END_FAILED");
}

void Window::OnClickConfirmButton()
{
    if (!picks.IsEnough() || !goldCost.EnsureGold()) return;
    // Keeps what the player was asked about. The answer is dropped if the window has closed by
    // then.
    Ask("DIC_ITEM_MERGE_WINDOW_CONFIRM_DIALOG",
        WhileAlive(WhileOpen(),
            [this, shown = picks.Used(), count = CurrentSynthesisCount] { RequestItemSynthesis(shown, count); }));
}

// Checks again just before sending, since materials and gold may have changed after the question.
// The repeat button also comes through here.
void Window::RequestItemSynthesis(const MaterialPicks::Items& materials, std::uint32_t count)
{
    if (EnsureMaterials(materials) && goldCost.EnsureGold())
        SynthesisModel::Get().SendRequestItemSynthesis(materials, Recipe().requiredNumber, count);
}

// Sorts the results of the single syntheses into products and a refusal. error_product_fail isn't
// a refusal and may still bring a product. Of several refusals the first is kept.
void Window::OnRecvItemSynthesisResult(const std::vector<synthesis_result_struct>& results)
{
    using namespace enum_result_state;
    std::vector<UIItemSynthesisResultDialog::Product> products;
    std::optional<std::uint32_t> refusal;
    for (const synthesis_result_struct& one : results) {
        if (one.result != success && one.result != success_great && one.result != error_product_fail)
            refusal = refusal.value_or(one.result);
        else if (!one.product_items.empty())
            products.push_back({one.product_items.front(), one.result == success_great});
    }
    // Nothing was made, so there is no result dialog. Without a stated refusal,
    // error_injustice_param stands in.
    if (products.empty()) return OnRefused(refusal.value_or(error_injustice_param));

    WindowManager::CreateAndOpen<UIItemSynthesisResultDialog>(WhileAlive(WhileOpen(), [=, this](auto& dialog) {
        // After one success, one great success and one refusal, the dialog shows two products,
        // counts as great and offers no repeat. The refusal is told once it has closed.
        const std::function<void()> again = WhileAlive(WhileOpen(), [this] { OnClickSuccessiveSynthesisButton(); });
        dialog.Setup(products, std::ranges::any_of(products, &UIItemSynthesisResultDialog::Product::isGreat),
            refusal ? nullptr : again);
        if (refusal) OnceClosed(dialog, WhileAlive(WhileOpen(), [this, refusal] { OnRefused(*refusal); }));
    }));
}

void Window::OnRefused(std::uint32_t result)
{
    // This error leaves the window as it is; other refusals clear and close it before the message
    // appears.
    if (result == enum_result_state::error_injustice_param)
        return Tell("DIC_ITEM_MERGE_RESULT_DIALOG_ERROR_INJUSTICE_PARAM");
    ClearClose(false);
    CommonDialogTemplate::TellRefusal(result);
}

void Window::OnClickSuccessiveSynthesisButton()
{
    // Enough picks are sent at once without another question. Otherwise they are filled up and the
    // player has to start again.
    if (picks.IsEnough()) return RequestItemSynthesis(picks.Used(), CurrentSynthesisCount);
    FillUp();
    if (!picks.IsEnough()) Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
}

} // namespace yondel
