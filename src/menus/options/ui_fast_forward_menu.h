#pragma once
#include "core/remaining_time_control.h"
#include "core/shared.h"
#include "protocol/enums.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CommonPurchaseDialog;
class FeedTimerInfo;
class StackItemInventoryInfo;
class UIContinuousUseWindow;

/// Work that takes time and can be completed early.
struct TimedJob {
    Shared<FeedTimerInfo> timerInfo;
    std::uint64_t code = 0;
    std::uint32_t serial = 0;
    enum_feed_type::type feedType{};

    void SendShorteningRequest(const StackItemInventoryInfo& info, std::uint32_t count) const;
};

/// One way to complete the work early: stones, or a kind of item.
class UIFastForwardMenuCell final : public YondelBehaviour {
public:
    UIFastForwardMenuCell();
    void SetupPay(const TimedJob& newJob);
    void SetupUseItem(const TimedJob& newJob, const Shared<StackItemInventoryInfo>& info);
    void SetEnableButton(bool enable);
    UIButton* GetImmediatelyCompleteButton() const;
    void OnClickUse();
    void OnClickContinuousUse();
    std::uint64_t ItemCode() const; // 0 if the job is paid with stones

private:
    void OnUpdate() override { remainingTimeCtrl.Update(); }
    void Show(const TimedJob& newJob, const Shared<StackItemInventoryInfo>& info);
    /// 0 if the work is over, or if the master data has no price for it.
    std::uint32_t NeededStones() const;
    void AskForStones();
    void PayStones() const;
    void UpdateImmediatelyCompleteDisplay();
    void UpdateContinuousUseWindow();
    std::int32_t RemainingSeconds() const;

    Field<Ref<UIItemDataIcon>> uiIcon{"uiIcon"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, countLabel{"countLabel"}, descriptionLabel{"descriptionLabel"},
        immediatelyCompleteCountLabel{"immediatelyCompleteCountLabel"};
    Field<Ref<UIButton>> payImmediatelyCompleteButton{"payImmediatelyCompleteButton"},
        singleUseButton{"singleUseButton"}, multipleUseButton{"multipleUseButton"};
    Field<Ref<SceneObject>> useItemButton{"useItemButton"};
    Handlers<&UIFastForwardMenuCell::OnClickUse, &UIFastForwardMenuCell::OnClickContinuousUse> handlers;

    TimedJob job;
    Shared<StackItemInventoryInfo> stackItemInventoryInfo; // none if the job is paid with stones
    RemainingTimeControl remainingTimeCtrl;
    Ref<CommonPurchaseDialog> commonPurchaseDialog;
    Ref<UIContinuousUseWindow> continuousUseWindow;
};

/// Shows how long some work still takes, and how the player can complete it early.
class UIFastForwardMenu final : public FieldWindow {
public:
    UIFastForwardMenu();
    void Setup(
        const Shared<FeedTimerInfo>& info, std::uint64_t itemCode, std::uint32_t itemSerial, enum_feed_type::type type);
    void Close() override;
    void SetEnableUseButtons(bool enable);
    UIFastForwardMenuCell* GetImmediatelyCompleteCell() const { return cells.size() > 0 ? &cells[0] : nullptr; }
    UIButton* GetCloseButton() const;

private:
    void OnAppear() override;
    void OnUpdate() override;
    bool ShowJob();
    void CreateMenuTable();
    void ShowCells();
    void UpdateRemainingTimeLabel();

    Field<Ref<UILabel>> nameLabel{"nameLabel"}, completionTimeLabel{"completionTimeLabel"};
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<SceneObject>> smithingIconRoot{"smithingIconRoot"};
    Field<Ref<UIProgressBar>> timeProgressBar{"timeProgressBar"}, timeAnimProgressBar{"timeAnimProgressBar"};
    Field<Ref<UITable>> menuTable{"menuTable"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Template<UIFastForwardMenuCell>> fastForwardMenuCellPrefab{"fastForwardMenuCellPrefab"};
    Field<Ref<UIButton>> closeButton{"closeButton"};

    TimedJob job;
    std::vector<std::uint64_t> itemCodes; // items that the player had when the window opened
    CellList<UIFastForwardMenuCell> cells{&UIFastForwardMenuCell::ItemCode};
    std::uint64_t oldExpiredAt = 0;
    bool isComplite = true;
};

} // namespace yondel
