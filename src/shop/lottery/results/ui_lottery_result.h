#pragma once
#include "protocol/items_forward.h"
#include "protocol/structs_forward.h"
#include "shop/lottery/lottery_info.h"
#include "shop/lottery/results/lottery_result_base.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UILotteryResultItemCell;

/// Shows what a lottery has given: one prize after the other, then all of them, then the new heroes.
class UILotteryResult : public LotteryResultBase {
public:
    /// A hero that the player already has is converted into its anima; `convanima_characode` is then the hero's code.
    using LotteryResultItem = bought_lottery_pack_item;
    struct Draw {
        std::uint64_t code = 0;
        LOTTERY_CATEGORY category = LOTTERY_CATEGORY::OTHER;
        // overflowItems had no room in the inventory: the player finds them in the gift box
        std::vector<LotteryResultItem> items{}, overflowItems{};
        std::string title{}; // if empty, the usual title
        /// The lottery as it was before this draw. With it the window offers another draw.
        std::optional<LotteryInfo> product{};
    };
    /// Opens the window. Does nothing while it shows another draw.
    void Play(Draw newDraw);
    /// Shows what the daily prayer at a facility has given.
    static void PlayDailyRoulette(
        const A2C_response_get_timeunit_lottery_pack& drawn, const std::string& title, std::function<void()> onClosed);

    /// Raised when the window stops showing a draw.
    Event<> OnFinish;
    /// Raised when the window has closed after a draw that the player has bought, or after that of the tutorial.
    Event<> OnReturnToLotteryTop;
    bool isTutorial = false; // reset when the window closes

    /// The index of the background, from plain to splendid. A rare prize allows a splendid one, but `roll` (1 to 100)
    /// mostly chooses a plainer one.
    static std::size_t BackgroundOf(const std::vector<LotteryResultItem>& items, int roll);

    void StepNextProduction() override;
    void OnTapReturnButton();
    void OnTapOnceMoreButton() { DrawAgain(draw.product); }
    void OnTapOpenNextStepButton() { DrawAgain(nextLotteryInfo); }
    void OnTapOpenBounusButton();
    void OnBackButtonEvent();
    void Close() override;

private:
    void OnAppear() override;
    void OnDisappear() override;
    bool IsBought() const;
    void Reset();
    Routine PlayResult();
    Routine Reveal(std::size_t index);
    void ShowAnimaGauge(std::size_t index);
    void ShowGrid();
    void DescribeLegend();
    Routine IntroduceHeroes();
    Routine ShowBonus();
    void ShowReturnButtonEtc();
    void DrawAgain(std::optional<LotteryInfo> info);
    void TellOverflow(std::function<void()> then = {});
    void Finish();

    Field<float> waitEffectStartTime{"waitEffectStartTime", 0.75f};
    Field<int> seID{"seID"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, remainingCountLabel{"remainingCountLabel"},
        stepUpCountLabel{"stepUpCountLabel"}, prizeNameLabel{"prizeNameLabel"}, animaCountLabel{"animaCountLabel"};
    Field<Ref<UIProgressBar>> animaGauge{"animaGauge"};
    Field<Ref<UILotteryResultItemCell>> revealedCell{"revealedCell"};
    Field<Ref<UITable>> resultItemTable{"resultItemTable"};
    Field<Template<UILotteryResultItemCell>> resultItemCellPrefab{"resultItemCellPrefab"};
    Field<Ref<SceneObject>> revealRoot{"revealRoot"}, gridRoot{"gridRoot"}, convertLabel{"convertLabel"},
        normalVisibleRoot{"normalVisibleRoot"}, prayVisibleRoot{"prayVisibleRoot"}, returnButton{"returnButton"},
        onceMoreButton{"onceMoreButton"}, openNextButton{"openNextButton"}, openBonusButton{"openBonusButton"};
    Field<std::vector<Ref<SceneObject>>> backGroundObjArray{"backGroundObjArray"};
    using Result = UILotteryResult;
    Handlers<&Result::OnTapReturnButton, &Result::OnTapOnceMoreButton, &Result::OnTapOpenNextStepButton,
        &Result::OnTapOpenBounusButton>
        handlers;
    BackKey<&Result::OnBackButtonEvent> backKey;

    Draw draw;
    std::vector<LotteryResultItem> mainItemList, bonusItemList;
    std::optional<LotteryInfo> nextLotteryInfo;
    CellList<UILotteryResultItemCell> ItemCellList;
    Running presentation;
    bool resultPlaying = false;
};

} // namespace yondel
