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

/// Shows the battle server's messages on a banner, one after the other.
class UIYondelBattleFieldSystemNotify final : public UIView {
public:
    UIYondelBattleFieldSystemNotify(); // defined where the classes of its widgets are complete
    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnAppear() override;
    void AddNewMsg(const YondelBattleSystemNotifyInfo& info);
    void OnFaded();

    Field<Ref<UISprite>> iconSprite{"iconSprite"};
    Field<Ref<UILabel>> msgLabel{"msgLabel"};
    Field<Ref<TweenAlpha>> alphaIn{"alphaIn"}; // played backwards to fade out
    Field<Ref<TweenPosition>> positionIn{"positionIn"};
    Field<float> stopTime{"stopTime", 1.5f};                      // seconds for which a message stands still
    Field<std::string> spriteNameTag{"spriteNameTag", "menu_02"}; // prefix of the icon's number in the sprite name
    struct Message {
        std::string text;
        std::uint32_t icon = 0; // 0: none
    };
    std::deque<Message> notifyQueue;
    float stopTimeLeft = 0;
    bool canPickUpNewOne = true; // no message is being shown
};

/// A tip beside a part of the HUD.
class UIYondelBattleRealTimeHelpMsg final : public YondelBehaviour {
public:
    UIYondelBattleRealTimeHelpMsg(); // defined where the classes of its widgets are complete
    /// Places the tip inside `area`, as close to `place` as possible.
    void SetUILabel(std::string text, Vec3 place, const UIWidget& area, float seconds);
    bool IsActing() const { return timeLeft > 0; }
    void OnUpdate() override;

private:
    Field<Ref<UILabel>> msgLabel{"msgLabel"};
    Field<Ref<UIWidget>> frameWidget{"frameWidget"};
    float timeLeft = 0;
};

/// A tip about a part of the HUD.
struct YondelBattleRealTimeHelpMsgSetting : Record {
    Field<int> priority{"priority"}; // lower values come first
    Field<Ref<Transform>> TargetTransform{"TargetTransform"};
    Field<std::string> strTableKey{"strTableKey"}; // suffix of the text key
    Field<float> maxTime{"maxTime", 5};            // seconds
};

/// Shows one tip at a time at intervals, unless the player has switched tips off.
class UIYondelBattleRealTimeHelpMsgController final : public YondelBehaviour {
public:
    UIYondelBattleRealTimeHelpMsgController(); // defined where the classes of its widgets are complete
    /// Starts with the first tip.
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
