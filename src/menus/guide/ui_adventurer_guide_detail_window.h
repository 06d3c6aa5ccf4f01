/*
 * Declares the detail window for a single goal, which is opened through the static method and
 * keeps that goal for its later redraws and taps.
 */
#pragma once
#include "menus/guide/adventurer_guide_model.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIQuestOrderRewardCell;

/// One goal of the guide with its rewards, and the way to where it can be met.
class UIAdventurerGuideDetailWindow : public FieldWindow {
public:
    static void OpenAdventurerGuideDetailWindow(const Shared<AdventurerGuideInfo>& info);
    void SetUp(const Shared<AdventurerGuideInfo>& info);
    void OnClickBountyButton();
    void OnClickTransition();

private:
    void OnAppear() override;
    // Redraws the claim state alone; SetUp calls it, and so does the model's update event.
    void UpdateRewards();

    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, descriptionLabel{"descriptionLabel"};
    Field<Ref<UIScrollView>> descriptionScrollView{"descriptionScrollView"};
    // openChest stands for a claimed reward, closeChest for a goal not yet cleared, and
    // bountyButton for a reward that can be claimed now.
    Field<Ref<SceneObject>> rewardArea{"rewardArea"}, openChest{"openChest"}, closeChest{"closeChest"},
        bountyButton{"bountyButton"};
    Field<Ref<UITable>> rewardsGrid{"rewardsGrid"};
    Field<Template<UIQuestOrderRewardCell>> uiRewardCell{"uiRewardCell"};
    Field<Ref<UIButton>> transitionButton{"transitionButton"};
    using Self = UIAdventurerGuideDetailWindow;
    Handlers<&Self::OnClickBountyButton, &Self::OnClickTransition> handlers;
    CellList<UIQuestOrderRewardCell> rewardCells;
    // Null until SetUp; the tap handlers and UpdateRewards check it first.
    Shared<AdventurerGuideInfo> goal;
};

} // namespace yondel
