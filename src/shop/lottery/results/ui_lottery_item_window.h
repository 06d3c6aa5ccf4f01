/*
 * Declares the window that presents the prizes of used lottery tickets and offers to use more of
 * the same ticket. Setup is the entry point and can be called again on the same window, as it
 * stops the running presentation and starts over with the new prizes.
 */
#pragma once
#include "masterdata/item_data.h"
#include "protocol/structs.h"
#include "shop/lottery/results/lottery_result_base.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UILotteryResultItemCell;

/// Shows what lottery tickets from the inventory have given.
class UILotteryItemWindow : public LotteryResultBase {
public:
    void Setup(
        const IYondelItemData& ticket, const std::vector<bought_lottery_pack_item>& items, std::uint32_t usedCount);
    void OnClickClose() { Close(); }
    void OnClickOnMore();

private:
    /// A won character that UICharacterJoinDetailWindow introduces.
    struct Join {
        std::uint64_t itemCode;
        // Comes from effectPlayCode of the prize's row in the lottery and is passed on to the
        // introduction.
        std::uint32_t playCode;
    };

    void OnAppear() override;
    Routine PlayResult();
    void ShowPrize(const bought_lottery_pack_item& prize);
    Routine PlayResultDirectionCoroutine(bought_lottery_pack_item prize);
    /// The characters to introduce. Marks those that are introduced only the first time as seen.
    std::vector<Join> TakeJoins() const;
    Routine PlayJoins(std::vector<Join> joins);
    void ShowResultMultiple();
    // Runs at the end of the presentation and again after inventory updates, so it must stand
    // repeated calls.
    void ShowButtons();
    void OpenDetailInfoWindow(std::uint64_t code);

    Field<Ref<SceneObject>> multiResultRoot{"multiResultRoot"}, revealRoot{"revealRoot"},
        oneMoreButtonRoot{"oneMoreButtonRoot"}, closeButtonRoot{"closeButtonRoot"};
    Field<Ref<UILabel>> oneMoreUseButtonLabel{"oneMoreUseButtonLabel"}, prizeNameLabel{"prizeNameLabel"};
    Field<Ref<UILotteryResultItemCell>> ticketCell{"ticketCell"}, resultCell{"resultCell"};
    Field<Ref<UITable>> resultItemTable{"resultItemTable"};
    Field<Template<UILotteryResultItemCell>> resultItemCellPrefab{"resultItemCellPrefab"};
    Handlers<&UILotteryItemWindow::OnClickClose, &UILotteryItemWindow::OnClickOnMore> handlers;
    BackKey<&UILotteryItemWindow::OnClickClose> backKey;

    std::uint64_t ticketCode = 0;
    // How many tickets the next use takes: at first as many as last time, then lowered by
    // ShowButtons if fewer are left.
    std::uint32_t useCount = 0;
    std::vector<bought_lottery_pack_item> prizes;
    CellList<UILotteryResultItemCell> cells;
    Running presentation;
};

} // namespace yondel
