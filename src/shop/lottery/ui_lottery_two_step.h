#pragma once
#include "shop/lottery/lottery_info.h"
#include "shop/lottery/lottery_pages.h"
#include "ui/ui_view.h"

namespace engine {
class TweenColor;
}

namespace yondel {

class UILotteryOpenButtons;
class UILotteryTwoStep;

/// The page of one group of lotteries.
class UILotteryTwoStepChildCell : public YondelBehaviour {
public:
    void SetUp(const std::vector<LotteryInfo>& infos, UILotteryTwoStep& owner);
    /// Only the centred page shows its buttons.
    void SwitchActiveButtonObjects(bool isActive) { UIUtility::SetActiveObjects(buttonObjects, isActive); }
    /// Lights up the picture for a moment.
    void PlayIconCover();
    void OnTapWebviewDetailButton();
    void OnTapProductContentsButton();

private:
    Field<Ref<UIIcon>> lotteryIcon{"lotteryIcon"};
    Field<Ref<TweenColor>> lotteryIconCover{"lotteryIconCover"};
    Field<Ref<UILabel>> groupNameLabel{"groupNameLabel"};
    Field<Ref<UILotteryOpenButtons>> openButtons{"openButtons"};
    Field<std::vector<Ref<SceneObject>>> buttonObjects{"buttonObjects"};
    Handlers<&UILotteryTwoStepChildCell::OnTapWebviewDetailButton,
        &UILotteryTwoStepChildCell::OnTapProductContentsButton>
        handlers;

    Ref<UILotteryTwoStep> carousel;
    LotteryInfo info; // the first lottery of the group
};

/// Lotteries in groups: the player first turns to the page of a group, then draws from one of its lotteries.
class UILotteryTwoStep : public UIView {
public:
    void SetUp(const LotteryProductCategory& product);
    Event<std::uint32_t /*web link*/> OnTapWebviewDetail;
    Event<const LotteryInfo&> OnTapProductContents, OnTapPurchaseConfirm;

private:
    void OnAppear() override;
    void ShowButtonsOf(const SceneObject* page);

    Field<Ref<ScrollPageController>> groupPager{"groupPager"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UIGrid>> uiGrid{"uiGrid"};
    Field<Template<UILotteryTwoStepChildCell>> cellPrefab{"cellPrefab"};

    PageList<UILotteryTwoStepChildCell> pages;
};

} // namespace yondel
