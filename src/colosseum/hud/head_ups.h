#pragma once
#include "battle/hud/gauges/screen_place.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

class BattleObjectData;
class ColosseumObjectData;

enum class WeakType;

/// The name over a character who has just appeared. It stays at the screen's edge while the character is out of view.
class UIColosseumCharacterName final : public UIBattle3Dto2D {
public:
    UIColosseumCharacterName(); // defined where its widgets' classes are complete
    /// The name fades by itself unless it `stays`.
    void SetName(ColosseumObjectData& character, bool stays);
    void FadeOut() { isStaying = false; }

private:
    void OnLateUpdate() override;

    Field<Ref<UIWidget>> plate{"plate"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, rarityLabel{"rarityLabel"};
    Field<float> delayTime{"delayTime", 1.5f}, fadeTime{"fadeTime", 0.3f};
    Ref<ColosseumObjectData> targetCharacterData;
    bool isStaying = false;
    float shownTime = 0;
};

/// A timer over a placed character, which runs until the server ends the character's wait.
class UIColosseumCharacterTimer final : public UIBattle3Dto2D {
public:
    UIColosseumCharacterTimer(); // defined where its widgets' classes are complete
    void SetTimer(ColosseumObjectData& character);

private:
    void OnLateUpdate() override;

    Field<Ref<UISprite>> fillGaugeSprite{"fillGaugeSprite"};
    Ref<ColosseumObjectData> targetCharacterData;
    float waited = 0;
};

/// The names, gauges, timers and numbers that follow the units of a battle on the screen.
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
