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

/// The name plate above a fighter: name, HP and conditions. A player sees the plates of enemies other than bosses only
/// within range.
class UIYondelBattleYondelInfo final : public YondelBehaviour {
public:
    UIYondelBattleYondelInfo(); // defined where the classes of its widgets are complete

    void SetCharacter(YondelBattleFieldCharacterYondel& yondel);
    void SetCharacter(YondelBattleFieldCharacterAIMob& monster);
    /// None while the plate is free.
    Ref<YondelBattleFieldCharacterBase> TargetCharacter;
    static constexpr int order = 100; // updated after the camera has moved
    void OnLateUpdate() override;

private:
    void InitializeBase(YondelBattleFieldCharacterBase& fighter, const std::string& name);
    void Release();
    void SetTargetHpBar();
    void OnBuffUpdate(const YondelBattleConditionInfo& info);
    void OnInvicibleModelUpdate(bool isInvincible);
    /// The position from which distances are measured; none while there is no viewer.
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
    Field<int> labelDepthMaxLimit{"labelDepthMaxLimit", 600};                     // the depth at distance 0
    Field<float> labelScaleMinLimit{"labelScaleMinLimit", 1.8f};                  // the scale at distance 0
    Field<float> labelScaleFactor{"labelScaleFactor", 3};                         // increase up to the visible distance
    Field<Vec3> displayPositionOffset{"displayPositionOffset", Vec3(0, 1.7f, 0)}; // above the fighter's head
    // the part of the viewport in which enemies' plates are shown: left, bottom, width, height
    Field<Vec4> viewPortRect{"viewPortRect", Vec4(-0.4f, 0, 1.4f, 1)};

    ConditionIcons buffIconList;
    float visibleDistance = 30;
    bool isVisableAlways = false, isAlly = false;
};

} // namespace yondel
