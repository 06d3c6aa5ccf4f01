#pragma once
#include "core/yondel_behaviour.h"
#include "shop/lottery/lottery_info.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

#include "engine/date_time.h"

namespace yondel {

/// One entry in the list of lotteries.
class UILotteryProductCell : public YondelBehaviour {
public:
    void SetUp(const LotteryProductCategory& product, std::function<void()> onTap);
    LotteryInfo Info; // the first lottery of the entry
    void UpdateSeletedFrame(bool isSelected) { UIUtility::SetActive(selectedSprite, isSelected); }
    void OnTapProductCell() { SafeInvoke(tapCategoryCallback); }
    void OnUpdate() override;

private:
    void ShowLeftTime();

    Field<Ref<UILabel>> productNameLabel{"productNameLabel"}, limitTimeLabel{"limitTimeLabel"},
        remainingCountLabel{"remainingCountLabel"};
    Field<Ref<UIIcon>> productIcon{"productIcon"};
    Field<Ref<SceneObject>> newEmphasis{"newEmphasis"}, recommendedEmphasis{"recommendedEmphasis"},
        soldOutSprite{"soldOutSprite"}, selectedSprite{"selectedSprite"}, twoStepSprite{"twoStepSprite"};
    Handlers<&UILotteryProductCell::OnTapProductCell> handlers;

    std::function<void()> tapCategoryCallback;
    std::optional<DateTime> endTime;
    float untilRefresh = 0;
};

/// The button for one lottery, with its price.
class UILotteryOpenButtonSetting : public YondelBehaviour {
public:
    using OnTap = std::function<void(const LotteryInfo&)>;
    void SetUp(const LotteryInfo& info, OnTap onTap);
    LotteryInfo Info;
    UIButton* GetUIButton() const { return button.Get(); }
    void OnTapOpenButton() { SafeInvoke(tapOpenButtonCallback, Info); }

private:
    Field<Ref<UILabel>> priceLabel{"priceLabel"}, countLabel{"countLabel"};
    Field<Ref<UIIcon>> priceIcon{"priceIcon"};
    Field<Ref<UIButton>> button{"openButton"};
    Handlers<&UILotteryOpenButtonSetting::OnTapOpenButton> handlers;

    OnTap tapOpenButtonCallback;
};

/// The buttons for the lotteries of one entry, and the remaining draws of the first of them.
class UILotteryOpenButtons : public YondelBehaviour {
public:
    void SetUp(std::vector<LotteryInfo> infos, const UILotteryOpenButtonSetting::OnTap& onTap);
    /// None if `info` isn't among the lotteries.
    UIButton* ButtonOf(const LotteryInfo& info) const;

private:
    Field<Ref<UILabel>> remainingCountLabel{"remainingCountLabel"};
    Field<Ref<UITable>> lotteryOpenGrid{"lotteryOpenGrid"};
    Field<Template<UILotteryOpenButtonSetting>> lotteryOpenButtonObject{"lotteryOpenButtonObject"};

    CellList<UILotteryOpenButtonSetting> buttons;
};

// Shows the remaining draws, or the next step. Hides the label if there is nothing to show.
void ShowRemainingDraws(const Ref<UILabel>& label, const LotteryInfo& info);
void ShowNextStep(const Ref<UILabel>& label, const LotteryInfo& info);

} // namespace yondel
