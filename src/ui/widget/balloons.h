#pragma once
#include "boot/world_connection.h"
#include "core/remaining_time_control.h"
#include "core/yondel_behaviour.h"
#include "field/objects/yondel_object_data.h"

#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_texture.h"

namespace yondel {

/// What a character in the field says: a text, a stamp or the sign that it seeks company.
class UIMessageBalloon : public YondelBehaviour {
public:
    static constexpr std::size_t longestMessage = 48; // in UTF-16 units
    void SetTarget(YondelObjectData* target);
    void SetMessage(std::string message, float duration);
    /// "</send_stamp$3$>"; its number is kept.
    bool IsSendStamp(std::string_view message);
    void SetupStamp(int num);
    void ResizeBallon();
    void Dormancy() { object.SetActive(false); }
    void OnUpdate() override { UpdateCharacter(); }

private:
    void UpdateCharacter();
    Routine CloseLater(float seconds);
    Field<Ref<SceneObject>> normalMsgRoot{"normalMsgRoot"}, partyRecruitRoot{"partyRecruitRoot"},
        balloonRoot{"balloonRoot"};
    Field<Ref<UISprite>> balloonSprite{"balloonSprite"}, balloonArrow{"balloonArrow"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Field<Ref<UITexture>> stampSprite{"stampSprite"};
    Field<std::vector<std::shared_ptr<Texture>>> spriteArray{"spriteArray"}; // by the stamp's number
    Field<float> uiOffsetX{"uiOffsetX"}, uiOffsetY{"uiOffsetY", 64}, depth{"depth"}, clampOffsetY{"clampOffsetY", 10};
    Ref<YondelObjectData> target;
    Running closing;
    int stampIndex = 0;
    bool isAttached = false;
};

/// A description with an arrow, for a while.
class UIBalloon : public Component {
public:
    void Open(const std::string& description, int balloonArrowIndex);
    void Close();
    /// Its owner calls it every frame.
    void UpdateTime();
    bool IsExpiredDurationTime() const { return currentDurationTime < 0; }

private:
    Field<Ref<UILabel>> contentLabel{"contentLabel"};
    Field<std::vector<Ref<SceneObject>>> arrows{"arrows"};
    Field<Ref<SceneObject>> root{"root"};
    Field<float> maxDuration{"maxDuration", 5};
    float currentDurationTime = 0;
};

/// Counts down to a time of the server.
class UIRemainingTime : public YondelBehaviour {
public:
    enum class FormatType { Common, PerPlayerEventEndTime, WeeklyMissionLimitTime };
    std::function<void()> OnExpired; // once
    /// In milliseconds; 0 is over already.
    void Set(std::uint64_t completeTime, FormatType formatType = FormatType::Common);
    bool IsComplete() const { return remainingTimeCtrl.IsComplete(); }
    bool InProgress() const { return inProgress; }
    void OnCreate() override;
    void OnUpdate() override { remainingTimeCtrl.Update(); }

private:
    void UpdateDisplay(TimeSpan remaining);
    Field<Ref<UILabel>> timeLabel{"timeLabel"};
    RemainingTimeControl remainingTimeCtrl;
    FormatType format = FormatType::Common;
    bool inProgress = false;
};
struct UIRemainingTimeExtend {
    static void SafeSet(
        const Ref<UIRemainingTime>& label, std::uint64_t completeTime, UIRemainingTime::FormatType formatType);
};

/// A number that runs to its new value.
class UICountAnimationNumber : public YondelBehaviour {
public:
    enum class NumberDisplayType { Number, Time };
    Field<Ref<UILabel>> NumberLabel{"NumberLabel"}; // none: the object's own
    Field<float> CountSpeed{"CountSpeed", 1};       // seconds for the whole way
    Field<bool> IsPlayAnimation{"IsPlayAnimation", true};
    Field<NumberDisplayType> DisplayType{"DisplayType", NumberDisplayType::Number};
    void SetNumber(float start, float end);
    void SetNumber(float number);
    void OnCreate() override;
    void OnUpdate() override { UpdateNumber(); }

private:
    void UpdateNumber();
    void Show();
    double displayValue = 0, targetValue = 0, addValuePerSecond = 0;
};

/// The finger that shows a new player where to tap.
class UIFingerNavigation : public YondelBehaviour {
public:
    /// Called when it is there; not at all when it can't be had or the parent has gone.
    static void LoadNavigation(int depth, SceneObject& parent, std::function<void(UIFingerNavigation&)> onResult);
    void Show(bool show) { object.SetActive(show); }
    void SetLayer(int layer);
    void SetDepth(int depth);

private:
    Field<Ref<UISprite>> fingerSprite{"fingerSprite"}, circleSprite{"circleSprite"};
};

/// One world in the list from which the player chooses.
class UIWorldListItem : public YondelBehaviour {
public:
    using World = WorldConnection::WorldConnectionInfo;
    /// The world of the last time is selected at once.
    void Setup(const World& world, std::function<void(UIWorldListItem&)> onSelectedAction);
    void OnClick() { SafeInvoke(OnSelectedAction, *this); }
    void SetIsSelected(bool selected);
    const World& worldInfo() const { return info; }
    WorldConnection::WorldStatusType StatusInfo() const { return info.Status; }
    bool IsLastLogined() const { return isLastLogined; }

private:
    struct StatusLook : Record {
        Field<std::string> spriteName{"spriteName"};
        Field<Color> outlineColor{"outlineColor"};
    };
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, worldStatus{"worldStatus"};
    Field<Ref<UISprite>> worldStatusBG{"worldStatusBG"};
    Field<StatusLook> comfort{"comfort"}, recommend{"recommend"}, crowded{"crowded"}, full{"full"};
    Field<Ref<SceneObject>> existCharacter{"existCharacter"}, nonExistCharacter{"nonExistCharacter"},
        lastLoginWorld{"lastLoginWorld"}, selectedFrame{"selectedFrame"};
    Handler<&UIWorldListItem::OnClick> click{"OnClick"};
    std::function<void(UIWorldListItem&)> OnSelectedAction;
    World info;
    bool isLastLogined = false;
};

} // namespace yondel
