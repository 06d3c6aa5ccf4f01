#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

#include "engine/ui/tween.h"

namespace yondel {

class BattleObjectData;
class UIActionSkillButton;
class UIFingerNavigation;
class UITutorialMenuExplain;

/// Base of the tutorials over the field or a battle: finds objects there and points at them.
class UITutorialContentsBase : public WindowBase {
public:
    UITutorialContentsBase(); // defined where its widgets' classes are complete
    using Codes = std::vector<std::uint64_t>;

protected:
    // None if nothing matches. An empty list of codes matches anything.
    static BattleObjectData* FindBattlePlayer(const Codes& baseCodeList);
    static BattleObjectData* FindBattleMobFirst();
    static BattleObjectData* FindBattleMob(const Codes& codeList);
    static UIActionSkillButton* FindSkillButton(std::size_t index, std::size_t targetSkillSlot);
    static UIActionSkillButton* FindSkillButton(const Codes& baseCharacterCodeList, std::size_t targetSkillSlot);
    static void DisableAllSkillButton(bool disable);

    /// The fighter's position in the interface.
    static Vec3 PlaceOf(const BattleObjectData& fighter);
    /// Stretches the line between two positions of the interface, and moves the tween along it.
    static void UpdateDragLine(UIWidget& lineSprite, TweenPosition& tweener, Vec3 from, Vec3 to);
    void NavigationEffectStart(Vec3 iconPos);
    /// Hides the finger while `worldPos` is off the screen.
    void NavigationEffectSetPos(Vec3 iconPos, Vec3 worldPos);
    void NavigationEffectEnd();
    // Do nothing if the layout has no balloon.
    void ShowMenuExplain(const std::string& message, float positionY);
    void HideMenuExplain();

private:
    Field<int> navigationDepth{"navigationDepth", 30};
    Field<Ref<UITutorialMenuExplain>> menuExplain{"menuExplain"};
    Ref<UIFingerNavigation> navigationEffect;
    int navigationRequest = 0;
};

} // namespace yondel
