#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "yondel/hud/talking.h"

#include "engine/ui/ui_button.h"

namespace yondel {

/// A button that reacts to any finger, not only to the first one: the player steers with one finger and fires with
/// another.
class UIYondelBattleFieldMenuButton final : public UIButton {
public:
    void OnClick() override;
};

/// A line of the battle's chat, which disappears after a while.
class UIYondelBattleChatLine final : public YondelBehaviour {
public:
    UIYondelBattleChatLine(); // defined where the classes of its widgets are complete
    using ChatMessage = YondelBattleTalking::ChatMessage;
    void Set(std::optional<ChatMessage> message);
    void OnUpdate() override;

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, messageLabel{"messageLabel"};
    double stopDisplayTime = 0; // in real time; 0: never
};

/// Explains the controls to a new player with copies of them, which are shown above everything else.
class UIYondelBattleFieldMenuTutorialCtrl final : public YondelBehaviour {
public:
    UIYondelBattleFieldMenuTutorialCtrl(); // defined where the classes of its widgets are complete
    void SetOrigins(UIWidget* pad, UIWidget* fireButton, UIWidget* skill);
    void ActiveCopy() { Show(true); }
    void HideCopy() { Show(false); }
    void OnUpdate() override;

private:
    void Show(bool show);
    Field<Ref<UIWidget>> padCopyObj{"padCopyObj"}, fireCopyObj{"fireCopyObj"}, skillCopyObj{"skillCopyObj"};
    Ref<UIWidget> padOriginObj, fireBtnOriginObj, skillOriginObj;
};

/// An image that covers a part of the screen while a condition blinds the player.
class UIYondelBattleConditionTextureEffect final : public YondelBehaviour {
public:
    UIYondelBattleConditionTextureEffect(); // defined where the classes of its widgets are complete
    /// How many of these images are shown at once.
    int EffectCount() const { return effectCount; }
    void Setup(Row<YondelBattleConditionData> condition);
    void FadeOut() { remainingDuration = std::min(remainingDuration, 0.0f); }
    void OnUpdate() override;

private:
    Field<int> effectCount{"effectCount", 3};
    Field<Ref<UITexture>> uITexture{"uITexture"};
    Field<Color> startColorTint{"startColorTint"}, endColorTint{"endColorTint", Color{1, 1, 1, 0.8f}};
    Field<float> fadeoutTime{"fadeoutTime", 0.5f};
    Field<float> coverAreaMin{"coverAreaMin", 0.3f}, coverAreaMax{"coverAreaMax", 0.7f}; // shares of the screen
    Field<float> maxEdgeOverlap{"maxEdgeOverlap", 0.25f};
    // parts of the texture, one of which is chosen at random
    Field<std::vector<Vec4>> uvRects{"uvRects", std::vector<Vec4>{{0, 0, 1, 1}}};
    float totalDuration = 0, remainingDuration = 0;
};

} // namespace yondel
