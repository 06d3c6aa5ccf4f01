#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "yondel/hud/yondel_battle_field_menu.h"

#include "engine/ui/ui_button.h"

namespace yondel {

/// Unlike others it answers to every finger: the player steers with one and fires with another.
class UIYondelBattleFieldMenuButton final : public UIButton {
public:
    void OnClick() override;
};

/// A line of the battle's chat, for a time.
class UIYondelBattleChatLine final : public YondelBehaviour {
public:
    UIYondelBattleChatLine(); // where the classes of its widgets are known
    using ChatMessage = YondelBattleFieldMenu::ChatMessage;
    void Set(std::optional<ChatMessage> message);
    void OnUpdate() override;

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, messageLabel{"messageLabel"};
    double stopDisplayTime = 0; // of real time; 0: never
};

/// Shows a new player the controls: copies of them that lie over everything else.
class UIYondelBattleFieldMenuTutorialCtrl final : public YondelBehaviour {
public:
    UIYondelBattleFieldMenuTutorialCtrl(); // where the classes of its widgets are known
    void SetOrigins(UIWidget* pad, UIWidget* fireButton, UIWidget* skill);
    void ActiveCopy() { Show(true); }
    void HideCopy() { Show(false); }
    void OnUpdate() override;

private:
    void Show(bool show);
    Field<Ref<UIWidget>> padCopyObj{"padCopyObj"}, fireCopyObj{"fireCopyObj"}, skillCopyObj{"skillCopyObj"};
    Ref<UIWidget> padOriginObj, fireBtnOriginObj, skillOriginObj;
};

/// A picture over a part of the screen, for as long as a condition blinds the player.
class UIYondelBattleConditionTextureEffect final : public YondelBehaviour {
public:
    UIYondelBattleConditionTextureEffect(); // where the classes of its widgets are known
    /// So many of them at once.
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
    Field<std::vector<Vec4>> uvRects{"uvRects", std::vector<Vec4>{{0, 0, 1, 1}}}; // one is chosen by chance
    float totalDuration = 0, remainingDuration = 0;
};

} // namespace yondel
