/*
 * Runs the window that converts anima into another that the player chooses. The result cell holds
 * the source and the chosen result; when it reports a change, the window looks up the number
 * needed, fits the picks to it and redraws. Confirming asks the player and then sends the request
 * through SynthesisModel, whose result opens a dialog that can start the same conversion again.
 */
#include "items/anima_accessories/anima/ui_anima_synthesis_window.h"

#include "items/smithing/synthesis/result_dialogs.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using ResultCell = UIAnimaSynthesisSelectResultCell;
using Window = UIAnimaSynthesisWindow;

void ResultCell::SetSrcCode(std::uint64_t code)
{
    srcItemCode = code;
    // A result chosen for the old source need not be possible for the new one, so the choice can't
    // stay.
    Setup({});
}

std::optional<ResultCell::Offer> ResultCell::OfferNow() const
{
    if (srcItemCode == 0 || !ItemConvertTableHelper::CanConvertedItemCode(srcItemCode)) return std::nullopt;
    return Offer{WindowIndex::AnimaSynthesisWindow, 0, srcItemCode};
}

void ResultCell::UpdateUI()
{
    constexpr std::uint32_t Probability = 100;
    Draw(srcItemCode != 0 ? std::optional<std::string>("") : std::nullopt, Probability, !OfferNow());
}

void Window::OnCreate()
{
    resultItemCell->OnUpdateResultCellNotify.Add<&Window::UpdateResultItem>(*this);
    ItemSynthesisWindowBase::OnCreate();
}

void Window::OnAppear()
{
    ItemSynthesisWindowBase::OnAppear();
    Hear<&Window::OnRecvItemSynthesisResult>(SynthesisModel::Get().OnReceivedItemConvertResult);
}

void Window::ClearAll()
{
    ItemSynthesisWindowBase::ClearAll();
    resultItemCell->SetSrcCode(0);
}

void Window::Setup(std::uint64_t itemCode, std::optional<WindowIndex> prevWindow)
{
    SynthesisModel::Get().CurrentItemSynthesisWindow = WindowIndex::AnimaSynthesisWindow;
    // A code that TakePicked accepts ends the call here, before ClearAll and RememberOpener, so
    // the source, the chosen result and the remembered opener aren't reset.
    if (TakePicked(itemCode)) return;
    ClearAll();
    if (itemCode != 0) {
        // Has to follow ClearAll, which sets the source back to 0.
        resultItemCell->SetSrcCode(itemCode);
        picks.Put(0, itemCode);
    }
    RememberOpener(prevWindow);
    Draw();
}

bool Window::IsMaterial(std::uint64_t itemCode) const
{
    return bool(ItemConvertTableHelper::GetItemConvertData(itemCode, DestItemCode()));
}

void Window::UpdateResultItem()
{
    // The number depends on both source and result, so it is looked up again before the picks are
    // fitted to it.
    picks.need = ItemConvertTableHelper::GetRequiredNumber(resultItemCell->SrcCode(), DestItemCode());
    picks.Use(selectingCostCell, picks.need);
    Draw();
}

void Window::OnClickConfirmButton()
{
    if (!picks.IsEnough()) return;
    Ask("DIC_ITEM_MERGE_WINDOW_CONFIRM_DIALOG_02",
        WhileAlive(WhileOpen(), [target = DestItemCode(), shown = picks.Used()] {
            // Target and materials were copied when the question was asked, so what is sent is
            // what the player agreed to. The materials are checked again because they may have
            // changed while the dialog was open.
            if (EnsureMaterials(shown)) SynthesisModel::Get().SendRequestAnimaSynthesis(target, shown);
        }));
}

void Window::OnRecvItemSynthesisResult(enum_item_convert_success_type::type success, const MaterialPicks::Items& items)
{
    std::vector<UIItemSynthesisResultDialog::Product> products;
    for (const stack_item_struct& item : items) products.push_back({item});
    WindowManager::CreateAndOpen<&UIItemSynthesisResultDialog::Setup>(products,
        success == enum_item_convert_success_type::great || success == enum_item_convert_success_type::ultra,
        WhileAlive(WhileOpen(), [this] { OnClickSuccessiveSynthesisButton(); }));
}

void Window::OnClickSuccessiveSynthesisButton()
{
    // The conversion before this one has used up materials, so the picks may no longer be enough.
    // Unlike the confirm button, this sends without asking.
    if (!picks.IsEnough()) return Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
    SynthesisModel::Get().SendRequestAnimaSynthesis(DestItemCode(), picks.Used());
}

} // namespace yondel
