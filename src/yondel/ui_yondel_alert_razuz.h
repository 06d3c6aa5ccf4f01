#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class FieldObjectData;
class UIIcon;
struct ContentReminder;

/// The balloon of the yondel's guide. While menus cover the field, the guide announces what the yondel passes, and
/// holds back events and battles that it runs into until the menus have closed.
class UIYondelAlertRazuz final : public WindowBase {
public:
    enum ViewType { None = 0, Post = 10, Quest = 10, Battle = 20, Event = 30 };
    UIYondelAlertRazuz();

    /// The type of the open balloon.
    static ViewType GetViewType();
    static bool IsEventStacked() { return GetViewType() >= Battle; }
    static bool IsBattleEventStacked() { return GetViewType() == Battle; }
    static void ShowWaitRazuz();
    // Other features must not start anything while an event is being held back:
    //     if (UIYondelAlertRazuz::AsksToWait()) return;
    static bool AsksToWait() { return AsksToWaitWhile(IsEventStacked()); }
    static bool AsksToWaitForBattle() { return AsksToWaitWhile(IsBattleEventStacked()); }

    // While the balloon is open, the field passes its touches to these functions.
    static bool IsBalloonOpen() { return IfOpen() != nullptr; }
    static void StackMoveRazuz(std::uint32_t objectId, std::uint32_t rectId);
    static void StackEventRazuz(std::uint32_t objectId, std::uint32_t rectId);
    static void StackObjectTouchRazuz(FieldObjectData& object);

    WindowTag GetTags() const override { return WindowTag::Notification; }
    /// Opens the balloon.
    void SetUp(const IconData& icon);
    /// Waits until everything that was held back has been released.
    void Close() override;
    /// Ends the notice, and sends a touch that was held back.
    void Clear();
    /// Runs only once after each SetUp.
    void RemindWeeklyContent();
    bool hasPlayedContentReminder = false;

    void OnClickStopMove();
    void OnClickBalloon() { Clear(); }
    void OnClickGoTo();

private:
    static bool AsksToWaitWhile(bool isHeld);
    using This = UIYondelAlertRazuz;
    struct Notice {
        std::string_view key;
        ViewType viewType = None;
        float closeTime = 0; // seconds; 0: stays open
        std::function<void()> goTo{};
    };

    static UIYondelAlertRazuz* IfOpen();
    void OnUpdate() override;
    bool IsHolding() const { return viewType >= Battle || !stackEvents.empty(); }
    void Show(Notice notice);
    void Hide();
    void StackRect(std::string_view key, std::uint32_t objectId, std::uint32_t rectId);
    void StackTouch(FieldObjectData& touched);
    /// Returns whether there was a touch to send.
    bool SendHeldTouch();
    void Release();
    void AnnounceRoad();
    void CountDown();
    void Remind(const ContentReminder& reminder);

    Field<Ref<SceneObject>> balloon{"balloon"}, uiOffRoot{"uiOffRoot"};
    Field<Ref<UILabel>> textLabel{"textLabel"}, timerLabel{"timerLabel"};
    Field<Ref<UIIcon>> characterIcon{"characterIcon"};
    Field<Ref<SceneObject>> objAutoBtn{"objAutoBtn"}, goToBtn{"goToBtn"}, closeButton{"closeButton"};
    Field<float> autoCloseTime{"autoCloseTime", 5}, battleCloseTime{"battleCloseTime", 3};
    Field<float> serchRange{"serchRange", 500}; // square of the distance
    Handlers<&This::OnClickStopMove, &This::OnClickBalloon, &This::OnClickGoTo> handlers;

    ViewType viewType = None;
    bool hasNotice = false, isCloseWanted = false;
    float animCloseTme = 0;
    std::function<void()> goTo;
    Running clearing;
    std::optional<std::uint32_t> touchObjectID;
    std::vector<std::pair<std::uint32_t, std::uint32_t>> stackEvents; // object id, area id
    std::vector<Ref<FieldObjectData>> warpPoints, questCharas;        // not announced yet
};

} // namespace yondel
