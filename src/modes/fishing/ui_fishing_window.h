#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace engine {
class TweenAlpha;
class TweenPosition;
} // namespace engine

namespace yondel {

/// Tackle, level and menus of fishing. The player fishes for as long as this window is open.
class UIFishingWindow final : public FieldWindow {
public:
    UIFishingWindow(); // defined where its widgets' classes are complete
    /// During a cast the menus are hidden, and the window can't be closed.
    static void SetLocked(bool isLocked);
    void Open() override;
    void Close() override;

    void OnClickMenu();
    void OnClickChat();
    void OnClickFishLibrary();
    void OnClickFishRanking();
    void OnClickFishingRod();
    void OnClickFishingBait();
    void OnClickShop();
    void OnClickHelp();
    void OnClickCharaSelect();
    void OnClickExp();

private:
    void OnCreate() override;
    void OnAppear() override;
    void OnUpdate() override;
    void OnDestroy() override;
    void LockOperation();
    void UnLockOperation();
    void Refresh();
    void OnUpdateFishExp();
    void OnUpdateChatNotification();

    Field<Ref<engine::TweenPosition>> tweenMenuRoot{"tweenMenuRoot"}, tweenExpRoot{"tweenExpRoot"},
        tweenPositionMenu{"tweenPositionMenu"};
    Field<Ref<engine::TweenAlpha>> tweenNotifyMsgRoot{"tweenNotifyMsgRoot"};
    Field<Ref<UIItemDataIcon>> iconFishingRod{"iconFishingRod"}, iconFishingBait{"iconFishingBait"};
    Field<Ref<UILabel>> labelBaitCount{"labelBaitCount"}, currentFishlevelLabel{"currentFishlevelLabel"},
        currentFishExpRateLabel{"currentFishExpRateLabel"};
    Field<Ref<UINotificationBadgeController>> chatNotificationControler{"chatNotificationControler"};
    Field<Ref<UIProgressBar>> fishExpSlider{"fishExpSlider"};
    using This = UIFishingWindow;
    Handlers<&This::OnClickMenu, &This::OnClickChat, &This::OnClickFishLibrary, &This::OnClickFishRanking,
        &This::OnClickFishingRod, &This::OnClickFishingBait, &This::OnClickShop, &This::OnClickHelp,
        &This::OnClickCharaSelect, &This::OnClickExp>
        handlers;

    std::optional<float> notifyDisappearTimeLeft;
    bool isOpenMenu = false, isOperationLock = false;
};

} // namespace yondel
