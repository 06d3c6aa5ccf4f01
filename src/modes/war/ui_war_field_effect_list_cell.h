#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

struct WarFieldEffectInfo;
struct WarModelEnemyPlayerInfo;

/// An effect on the field of a war. A tap shows the teams of the defender to whom it belongs.
class UIWarFieldEffectListCell : public YondelBehaviour {
public:
    UIWarFieldEffectListCell(); // defined where its widgets' classes are complete
    void SetupEffect(const WarFieldEffectInfo& effect);
    void OnClickCell();

protected:
    void ShowEffect(const WarFieldEffectInfo* effect);
    std::uint32_t defensePlayerId = 0;

private:
    Field<Ref<SceneObject>> passiveInfoObj{"passiveInfoObj"}, arrowSprite{"arrowSprite"}, lockSripte{"lockSripte"};
    Field<Ref<UIIcon>> passiveDataIcon{"passiveDataIcon"};
    Field<Ref<UILabel>> effectName{"effectName"};
    Field<Ref<UISprite>> sourceSprite{"sourceSprite"};
    Handlers<&UIWarFieldEffectListCell::OnClickCell> handlers;
};

/// A defender in a war, with the effect that belongs to them.
class WarDefenderCell : public UIWarFieldEffectListCell {
public:
    WarDefenderCell();
    /// A battle power of 0 is hidden.
    void SetupEnemyInfo(const WarModelEnemyPlayerInfo& player, const WarFieldEffectInfo* effect, bool isDefeated);

private:
    Field<Ref<UISprite>> minimapNumberIconSprite{"minimapNumberIconSprite"};
    Field<Ref<UILabel>> playerName{"playerName"}, bpLabel{"bpLabel"}, remainingLabel{"remainingLabel"};
    Field<Ref<SceneObject>> defeatedLabel{"defeatedLabel"};
};

} // namespace yondel
