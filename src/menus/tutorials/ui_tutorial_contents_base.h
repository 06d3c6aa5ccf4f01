#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

#include "engine/ui/tween.h"

namespace yondel {

class BattleObjectData;
class UIActionSkillButton;
class UIFingerNavigation;
class UITutorialMenuExplain;

/// Base of the tutorials that lie over the field or a battle: what they need to find things and to point at them.
class UITutorialContentsBase : public WindowBase {
public:
    UITutorialContentsBase(); // where the classes of its widgets are known
    using Codes = std::vector<std::uint64_t>;

protected:
    // None when there is no such one. Without codes any will do.
    static BattleObjectData* FindBattlePlayer(const Codes& baseCodeList);
    static BattleObjectData* FindBattleMobFirst();
    static BattleObjectData* FindBattleMob(const Codes& codeList);
    static UIActionSkillButton* FindSkillButton(std::size_t index, std::size_t targetSkillSlot);
    static UIActionSkillButton* FindSkillButton(const Codes& baseCharacterCodeList, std::size_t targetSkillSlot);
    static void DisableAllSkillButton(bool disable);

    /// Where he stands in the interface.
    static Vec3 PlaceOf(const BattleObjectData& fighter);
    /// Lays the line between two places of the interface, and lets the tween run along it.
    static void UpdateDragLine(UIWidget& lineSprite, TweenPosition& tweener, Vec3 from, Vec3 to);
    void NavigationEffectStart(Vec3 iconPos);
    /// The finger is hidden while that place of the world is out of sight.
    void NavigationEffectSetPos(Vec3 iconPos, Vec3 worldPos);
    void NavigationEffectEnd();
    // Nothing without a balloon in the layout.
    void ShowMenuExplain(const std::string& message, float positionY);
    void HideMenuExplain();

private:
    Field<int> navigationDepth{"navigationDepth", 30};
    Field<Ref<UITutorialMenuExplain>> menuExplain{"menuExplain"};
    Ref<UIFingerNavigation> navigationEffect;
    int navigationRequest = 0;
};

} // namespace yondel
