#pragma once
#include "core/yondel_behaviour.h"
#include "items/boosts/stack_item_manager.h"

#include "engine/ui/tween.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_progress_bar.h"

namespace yondel {

class YondelFieldData;

/// Part of menus: shows the player's active boosts in turn, each with its remaining time.
class UIBoostItemIndicator : public YondelBehaviour {
public:
    using EffectState = StackItemManager::EffectState;
    void AddBoostItemEffect(const EffectState& state);
    void RemoveBoostItemEffect(const EffectState& state);
    bool HasBoosts() const { return !boostItemEffects.empty(); }
    /// Opens the inventory with the boost items. In an elite dungeon, unless its own boost is active, the player can
    /// choose to extend the mana instead.
    void OnClickManaEffectExtendButton();

private:
    void OnCreate() override;
    void OnEnable() override;
    void ShowBoosts();
    void Refresh(const EffectState& state);
    void SetRemainingTime(const EffectState& state);
    void UpdateManaEffectEndIndicator();
    void OnUpdateSelfYondel(YondelFieldData& yondel);
    void OnSwitchAnimationFinished();
    Routine UpdateProgress();
    Routine SwitchBoostItem();
    static void OpenBuffItemInventoryWindow();
    static void OpenManaExtendWindow();

    Field<Ref<UIProgressBar>> progressBar{"progressBar"};
    Field<Ref<UILabel>> boostName{"boostName"}, timeRemain{"timeRemain"};
    Field<Ref<TweenAlpha>> tweenAlpha{"tweenAlpha"};                          // fades the part that shows a boost
    Field<Ref<SceneObject>> effectEndIndicatorRoot{"effectEndIndicatorRoot"}; // shown while no boost is active
    Field<Ref<UILabel>> effectEndLabel{"effectEndLabel"};
    Field<Ref<SceneObject>> effectEndSprite{"effectEndSprite"}, manaEffectEndSprite{"manaEffectEndSprite"};
    Field<Ref<UIButton>> shortCutButton{"shortCutButton"};
    Field<float> interval{"interval", 1}, switchInterval{"switchInterval", 5};
    Handlers<&UIBoostItemIndicator::OnClickManaEffectExtendButton> handlers;

    std::vector<EffectState> boostItemEffects;
    std::size_t currentIndex = 0;
    Running progress, switching;
};

} // namespace yondel
