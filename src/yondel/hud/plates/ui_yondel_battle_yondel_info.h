#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"
#include "yondel/hud/plates/condition_icons.h"

namespace yondel {

class UIRollIcon;
class YondelBattleConditionInfo;
class YondelBattleFieldCharacterAIMob;
class YondelBattleFieldCharacterBase;
class YondelBattleFieldCharacterYondel;

/// The plate over a fighter: name, HP and conditions. Enemies show theirs only in sight and in range.
class UIYondelBattleYondelInfo final : public YondelBehaviour {
public:
    UIYondelBattleYondelInfo(); // where the classes of its widgets are known

    void SetCharacter(YondelBattleFieldCharacterYondel& yondel);
    void SetCharacter(YondelBattleFieldCharacterAIMob& monster);
    /// None: the plate is free.
    Ref<YondelBattleFieldCharacterBase> TargetCharacter;
    static constexpr int order = 100; // after the camera has moved
    void OnLateUpdate() override;

private:
    void InitializeBase(YondelBattleFieldCharacterBase& fighter, const std::string& name);
    void Release();
    void SetTargetHpBar();
    void OnBuffUpdate(const YondelBattleConditionInfo& info);
    void OnInvicibleModelUpdate(bool isInvincible);
    /// Of who looks; none while there is nobody.
    std::optional<Vec3> ViewerPosition() const;
    bool IsSeen(float distance) const;

    Field<Ref<SceneObject>> objectRoot{"objectRoot"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UIRollIcon>> roleIcon{"roleIcon"};
    Field<Ref<UIProgressBar>> allyHpBar{"allyHpBar"}, enemyHpBar{"enemyHpBar"};
    Field<Ref<UISprite>> enemyHpForeSprite{"enemyHpForeSprite"}, battleNotifySprite{"battleNotifySprite"},
        barrierSprite{"barrierSprite"};
    Field<Template<UIYondelBattleFieldBuffIcon>> buffIconTemplate{"buffIconTemplate"};
    Field<Ref<UITable>> buffIconTable{"buffIconTable"};
    Field<int> labelDepthMaxLimit{"labelDepthMaxLimit", 600};                     // less the distance
    Field<float> labelScaleMinLimit{"labelScaleMinLimit", 1.8f};                  // at no distance
    Field<float> labelScaleFactor{"labelScaleFactor", 3};                         // added over the visible distance
    Field<Vec3> displayPositionOffset{"displayPositionOffset", Vec3(0, 1.7f, 0)}; // over its head
    Field<Vec4> viewPortRect{"viewPortRect", Vec4(-0.4f, 0, 1.4f, 1)}; // where an enemy may be: left, bottom and size

    ConditionIcons buffIconList;
    float visibleDistance = 30;
    bool isVisableAlways = false, isAlly = false;
};

} // namespace yondel
