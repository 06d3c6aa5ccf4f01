#pragma once
#include "shop/lottery/lottery_info.h"
#include "shop/lottery/lottery_pages.h"
#include "ui/ui_view.h"

namespace yondel {

class UILotteryOpenButtons;
class UILotteryTwoStep;

/// The page of one group.
class UILotteryTwoStepChildCell : public YondelBehaviour {
public:
    void SetUp(const std::vector<LotteryInfo>& infos, UILotteryTwoStep& owner);
    /// Only the page in the middle has its buttons.
    void SwitchActiveButtonObjects(bool isActive) { UIUtility::SetActiveObjects(buttonObjects, isActive); }
    void OnTapWebviewDetailButton();
    void OnTapProductContentsButton();

private:
    Field<Ref<UIIcon>> lotteryIcon{"lotteryIcon"};
    Field<Ref<UILabel>> groupNameLabel{"groupNameLabel"};
    Field<Ref<UILotteryOpenButtons>> openButtons{"openButtons"};
    Field<std::vector<Ref<SceneObject>>> buttonObjects{"buttonObjects"};
    Handlers<&UILotteryTwoStepChildCell::OnTapWebviewDetailButton,
        &UILotteryTwoStepChildCell::OnTapProductContentsButton>
        handlers;

    Ref<UILotteryTwoStep> carousel;
    LotteryInfo info; // the first of the group
};

/// Lotteries among which the player chooses in two steps: he turns to a group, and then draws from one of it.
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
