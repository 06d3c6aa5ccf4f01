#pragma once
#include "battle/hud/gauges/screen_place.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

class BattleObjectData;
class ColosseumObjectData;

enum class WeakType;

/// The name over a character who has just come. It keeps to the screen's edge while he is not seen.
class UIColosseumCharacterName final : public UIBattle3Dto2D {
public:
    UIColosseumCharacterName(); // where the classes of its widgets are known
    /// Unless it `stays` it fades by itself.
    void SetName(ColosseumObjectData& character, bool stays);
    void FadeOut() { isStaying = false; }

private:
    void OnUpdate() override;

    Field<Ref<UIWidget>> plate{"plate"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, rarityLabel{"rarityLabel"};
    Field<float> delayTime{"delayTime", 1.5f}, fadeTime{"fadeTime", 0.3f};
    Ref<ColosseumObjectData> targetCharacterData;
    bool isStaying = false;
    float shownTime = 0;
};

/// Runs out over a character until the server starts him.
class UIColosseumCharacterTimer final : public UIBattle3Dto2D {
public:
    UIColosseumCharacterTimer(); // where the classes of its widgets are known
    void SetTimer(ColosseumObjectData& character);

private:
    void OnUpdate() override;

    Field<Ref<UISprite>> fillGaugeSprite{"fillGaugeSprite"};
    Ref<ColosseumObjectData> targetCharacterData;
    float waited = 0;
};

/// All that follows the units of a battle over the screen.
class ColosseumHeadUps {
public:
    ColosseumHeadUps();
    ~ColosseumHeadUps();

    void ShowGauge(BattleObjectData& unit);
    void ShowYondelGauge(BattleObjectData& unit);
    void ShowName(ColosseumObjectData& character, bool stays);
    void ShowTimer(ColosseumObjectData& character);
    void ShowDamage(int damage, WeakType weakType, BattleObjectData& target);
    void ShowRecovery(int recovery, BattleObjectData& target);

private:
    struct Caches;
    std::unique_ptr<Caches> caches;
};

} // namespace yondel
