#pragma once
#include "battle/hud/gauges/screen_place.h"
#include "battle/weak_type.h"
#include "field/objects/yondel_object_data.h"
#include "ui/forward.h"

namespace yondel {

class BattleObjectData;

/// A number that jumps up above a fighter and fades. While its object is inactive, the cache can reuse it.
class UIBattleDamageNumber final : public UIBattle3Dto2D {
public:
    void OnDamage(int damage, WeakType weakType, const BattleObjectData& target, const BattleObjectData* attacker);
    void OnDamageYondelBattle(int damage, const YondelObjectData& target, const YondelObjectData* attacker);
    void OnRecovery(int recovery, const YondelObjectData& target);
    float PlayTime() const { return playTime; }

private:
    struct DamageLabelInfo {
        int FontSize;
        Color TopColor, BottomColor;
    };
    // who is hit; AnotherParty: an enemy, hit by another player. In a yondel battle: who hits
    enum class Side { Friend, Enemy, AnotherParty };
    static DamageLabelInfo StyleOf(Side side, WeakType weakType);
    void Start(int value, const YondelObjectData& target, const DamageLabelInfo& style);
    void OnLateUpdate() override;
    Vec2 FindPlace() const;
    void Show();

    Field<Ref<SceneObject>> spritesRoot{"spritesRoot"};
    Field<Ref<UILabel>> targetLabel{"m_targetLabel"};
    Field<Ref<UIWidget>> missSprite{"m_missSprite"};
    Field<int> randomX{"m_randomX", 40}, randomY{"m_randomY", 20};
    Field<float> playLimitTime{"playLimitTime", 1}, rise{"rise", 70};
    Field<float> screenMargin{"screenMargin", 0.2f}; // share of half the screen's height
    Vec3 point{0};
    Vec2 place{0}, jitter{0};
    float playTime = 0;
};

} // namespace yondel
