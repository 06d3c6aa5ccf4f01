/*
 * Declares a debug page that draws from a chosen lottery, and the window and cells that present
 * what came out. The page takes a lottery code, a category and a draw count from its inputs and
 * keeps the current choice between clicks. Purchases run in a routine, whose handle the page
 * holds. The result window takes the won items as a flat list, and each cell receives one tally
 * together with the number of draws.
 */
#pragma once
#include "engine/routine.h"
#include "shop/lottery/lottery_info.h"
#include "tools/ui_prepro_debug.h"

namespace yondel {

class UIDebugLotteryResultCell final : public YondelBehaviour {
public:
    struct Tally {
        std::uint64_t itemCode = 0;
        std::uint32_t itemAmount = 0, emissionCount = 0;
    };
    void Set(const Tally& tally, std::uint32_t executeCount);

private:
    Field<Ref<UILabel>> _itemNameLabel{"_itemNameLabel"}, _emissionCountLabel{"_emissionCountLabel"},
        _totalCountLabel{"_totalCountLabel"}, _emissionRateLabel{"_emissionRateLabel"};
    Field<Ref<UIItemDataIcon>> _itemIcon{"_itemIcon"};
};

/// The results of many draws, the most frequent first.
class UIDebugLotteryResultListWindow final : public WindowBase {
public:
    /// Bonuses are left out.
    void SetUp(const std::vector<bought_lottery_pack_item>& itemList);
    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    void OnClose() { Close(); }
    Field<Template<UIDebugLotteryResultCell>> _resultCellPrefab{"_resultCellPrefab"};
    Field<Ref<UIScrollView>> _scrollView{"_scrollView"};
    Field<Ref<UITable>> itemGrid{"itemGrid"};
    Handlers<&UIDebugLotteryResultListWindow::OnClose> handlers;
    BackKey<&UIDebugLotteryResultListWindow::OnClose> backKey;
    CellList<UIDebugLotteryResultCell> cells;
};

/// Simulates draws of a lottery, or buys many and counts the results.
class UIDebugLottery final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnAppear() override;
    void OnClickPlay();
    void BuyLottery();
    // The lottery is taken by value, so a new choice in the list cannot change it for a purchase
    // under way.
    Routine RequestBuyLottery(LotteryInfo lottery, int count);
    void OnChangeLotteryCategoryDict();
    void OnChangeLottery();
    void OnClickResetFlagGacha();

    Field<Ref<UIInput>> LotteryCodeInput{"LotteryCodeInput"}, CategoryInput{"CategoryInput"},
        DrawCountInput{"DrawCountInput"};
    Field<Ref<UIPopupList>> lineupList{"lineupList"};
    using Self = UIDebugLottery;
    // OnChangeLotteryCategoryDict is not bound here, so a change of category does not reach it
    // through these handlers.
    Handlers<&Self::OnClickPlay, &Self::BuyLottery, &Self::OnChangeLottery, &Self::OnClickResetFlagGacha> handlers;
    // Empty as long as no lottery is chosen, so test it before use.
    std::optional<LotteryInfo> selectedLottery;
    Running buyingCoroutine;
    Ref<UIDebugLotteryResultListWindow> resultWindow; // covers the developers' window
};

} // namespace yondel
