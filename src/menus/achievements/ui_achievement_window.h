/*
 * Declares the achievement window and the cell it repeats for each row. The cell knows only its
 * own entity and reports a tap through OnReceipt; the window decides whether the claim counts, and
 * keeps the claims and the running slide, on which its updates depend.
 */
#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "menus/achievements/achievement_model.h"
#include "menus/presents/reward_window.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include <set>

namespace yondel {

class UIHonorCell;

/// An achievement with its progress and its reward.
class UIAchievementScrollViewItem : public YondelBehaviour {
public:
    void Initialize(const AchievementModel::Entity& entity);
    std::uint32_t Code() const { return code; }
    // Set by the window in ShowCell. The cell passes itself, so that the window can read its code
    // and animate it.
    std::function<void(UIAchievementScrollViewItem&)> OnReceipt;
    void OnClickReward();
    // Call after Initialize, which determines the effect that fits the reward.
    void PlayReceipt();

private:
    void ShowReward(Row<QuestRewardData> reward);
    // Ends the effect with the cell, so that it doesn't outlast a closed window.
    void OnDisable() override { effect.Release(); }

    Field<Ref<UILabel>> achievementLabel{"achievementLabel"}, progressMaxLabel{"progressMaxLabel"},
        progressNowLabel{"progressNowLabel"}, rewardCountLabel{"rewardCountLabel"}, receiptLabel{"receiptLabel"};
    Field<Ref<UIProgressBar>> progressBar{"progressBar"};
    Field<Ref<SceneObject>> stackedItemRoot{"stackedItemRoot"}, rewardStone{"rewardStone"};
    Field<Ref<UIHonorCell>> rewardHonor{"rewardHonor"};
    Field<Ref<UIItemDataIcon>> rewardStackedItemIcon{"rewardStackedItemIcon"};
    Field<Ref<UIButton>> receiptButton{"receiptButton"};
    Handlers<&UIAchievementScrollViewItem::OnClickReward> handlers;
    std::uint32_t code = 0;
    // Written by ShowReward and read by PlayReceipt.
    bool givesStones = false;
    EffectHandle effect;
};

/// Lists the achievements by tabs: first those whose reward waits, last those already received.
class UIAchievementWindow : public RewardListWindow {
public:
    void OnClickBeatGuide();

private:
    using Cell = UIAchievementScrollViewItem;
    // The values index categoryOfPage and must follow the order of tabToggles and tabBadges.
    enum class Page { All, Battle, Collection, Growth, Other };

    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override;
    void UpdateTabBadge();
    std::vector<AchievementModel::Entity> Listed() const;
    // Takes the entity by value, because a claimed one gets its status replaced before it is
    // shown.
    void ShowCell(Cell& cell, AchievementModel::Entity entity);
    void ShowList(bool fromStart);
    void NotifyReceipt(Cell& cell);
    // Holds a Ref, since the cell may vanish while the routine waits.
    Routine Reposition(Ref<Cell> received);

    Field<std::vector<Ref<UIToggle>>> tabToggles{"tabToggles"};
    Field<std::vector<Ref<UINumberBadgeController>>> tabBadges{"tabBadges"};
    Field<Ref<TweenScale>> tabCommonTweenScale{"tabCommonTweenScale"};
    Field<std::vector<Ref<TweenScale>>> achievementWindowTabTweenScaleList{"achievementWindowTabTweenScaleList"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<Cell>> scrollViewItemPrefab{"scrollViewItemPrefab"};
    Handlers<&UIAchievementWindow::OnClickBeatGuide> handlers;
    Tabs<Page> tabs;
    CarouselList<Cell, AchievementModel::Entity> rows;
    std::set<std::uint32_t> claimed; // shown as received unless the server refuses
    // The slide of Reposition. While it runs, taps on other rewards are ignored.
    Running moving;
};

} // namespace yondel
