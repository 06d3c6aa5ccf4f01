#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

#include <deque>

namespace engine {
class TweenAlpha;
class TweenPosition;
} // namespace engine

namespace yondel {

struct YondelBattleSystemNotifyInfo;

/// The battle server's messages, one after the other on a banner.
class UIYondelBattleFieldSystemNotify final : public UIView {
public:
    UIYondelBattleFieldSystemNotify(); // where the classes of its widgets are known
    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnAppear() override;
    void AddNewMsg(const YondelBattleSystemNotifyInfo& info);
    void OnFaded();

    Field<Ref<UISprite>> iconSprite{"iconSprite"};
    Field<Ref<UILabel>> msgLabel{"msgLabel"};
    Field<Ref<TweenAlpha>> alphaIn{"alphaIn"}; // back for the way out
    Field<Ref<TweenPosition>> positionIn{"positionIn"};
    Field<float> stopTime{"stopTime", 1.5f};                      // seconds that a message stands still
    Field<std::string> spriteNameTag{"spriteNameTag", "menu_02"}; // before an icon's number
    struct Message {
        std::string text;
        std::uint32_t icon = 0; // 0: none
    };
    std::deque<Message> notifyQueue;
    float stopTimeLeft = 0;
    bool canPickUpNewOne = true; // the banner is free
};

/// A tip beside a part of the HUD.
class UIYondelBattleRealTimeHelpMsg final : public YondelBehaviour {
public:
    UIYondelBattleRealTimeHelpMsg(); // where the classes of its widgets are known
    /// Inside of the area, as near to the place as it gets.
    void SetUILabel(std::string text, Vec3 place, const UIWidget& area, float seconds);
    bool IsActing() const { return timeLeft > 0; }
    void OnUpdate() override;

private:
    Field<Ref<UILabel>> msgLabel{"msgLabel"};
    Field<Ref<UIWidget>> frameWidget{"frameWidget"};
    float timeLeft = 0;
};

/// What the player is told about a part of the HUD.
struct YondelBattleRealTimeHelpMsgSetting : Record {
    Field<int> priority{"priority"}; // smaller ones come first
    Field<Ref<Transform>> TargetTransform{"TargetTransform"};
    Field<std::string> strTableKey{"strTableKey"}; // the end of its key
    Field<float> maxTime{"maxTime", 5};            // seconds
};

/// Shows the tips, one now and then, unless the player doesn't want them.
class UIYondelBattleRealTimeHelpMsgController final : public YondelBehaviour {
public:
    UIYondelBattleRealTimeHelpMsgController(); // where the classes of its widgets are known
    /// From the first tip.
    void Init(const std::vector<YondelBattleRealTimeHelpMsgSetting>& helpMsgs);
    void OnUpdate() override;

private:
    Field<float> checkIntervalTime{"checkIntervalTime", 10};
    Field<Ref<UIYondelBattleRealTimeHelpMsg>> msg{"msg"};
    Field<Ref<UIWidget>> limitAreaWidget{"limitAreaWidget"};
    std::deque<YondelBattleRealTimeHelpMsgSetting> msgQueue;
    float checkLeftTime = 0;
};

} // namespace yondel
