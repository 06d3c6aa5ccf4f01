#pragma once
#include "protocol/forward.h"
#include "shop/lottery/lottery_info.h"
#include "shop/lottery/results/lottery_result_base.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UILotteryResultItemCell;

/// What a lottery has given: prize after prize, then all of them together, then the heroes who have joined.
class UILotteryResult : public LotteryResultBase {
public:
    /// A hero whom the player has already comes as its anima: `convanima_characode` is then the hero.
    using LotteryResultItem = bought_lottery_pack_item;
    struct Draw {
        std::uint64_t code = 0;
        LOTTERY_CATEGORY category = LOTTERY_CATEGORY::OTHER;
        std::vector<LotteryResultItem> items{}, overflowItems{}; // the latter are in the present box
        std::string title{};                                     // empty: the usual one
        /// What was bought, as it was before; he may then draw again.
        std::optional<LotteryInfo> product{};
    };
    /// Opens it. Nothing while it shows another draw.
    void Play(Draw newDraw);
    /// The daily prayer of a facility.
    static void PlayDailyRoulette(
        const A2C_response_get_timeunit_lottery_pack& drawn, const std::string& title, std::function<void()> onClosed);

    /// The player is done with a draw, however he has left it.
    Event<> OnFinish;
    /// It has closed after a draw that he has bought.
    Event<> OnReturnToLotteryTop;
    bool isTutorial = false; // until it closes

    /// Which of the backgrounds, from plain to rich, a draw gets by a roll from 1 to 100. Mostly it hides a rare one.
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
