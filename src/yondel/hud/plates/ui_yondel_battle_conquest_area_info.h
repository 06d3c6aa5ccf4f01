#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include <optional>

namespace engine {
class TweenAlpha;
}

namespace yondel {

/// Blue is the player's side.
enum class YondelBattleConquestAreaState { None, Idle, Blue, Red, AdvantageBlue, AdvantageRed, Standing };

/// Shows who owns an area, with a ring that fills while a team conquers it. There is one above each area, and one in
/// the HUD while the player's yondel is inside an area.
class UIYondelBattleConquestAreaInfo final : public YondelBehaviour {
public:
    static constexpr float maxFillTime = 10; // seconds
    static constexpr float symbolHeight = 10;

    UIYondelBattleConquestAreaInfo(); // defined where the classes of its widgets are complete
    YondelBattleConquestAreaState state{};
    std::optional<bool> IsOwnerAlly; // none: nobody owns the area
    bool IsInvaderAlly = false;

    void InitializeAsFiledUI(Vec3 position);
    void SetUIAcive(bool active);
    void UpdateInfo(YondelBattleConquestAreaState newState, std::uint64_t remainingSeconds);
    /// Shows the same as `from`.
    void CopyInfo(const UIYondelBattleConquestAreaInfo& from);

    static constexpr int order = 100; // updated after the camera has moved
    void OnEnable() override;
    void OnUpdate() override;
    void OnLateUpdate() override;

private:
    void SetupOwnerSprite(std::optional<bool> isAlly);
    void SetupInvarderSprite(bool isAlly);
    void Settle();

    Field<Ref<SceneObject>> objectRoot{"objectRoot"};
    Field<Ref<UISprite>> ownerSprite{"ownerSprite"}, invaderSprite{"invaderSprite"};
    Field<Ref<TweenAlpha>> alphaTween{"alphaTween"};
    Field<std::string> noneSpriteName{"noneSpriteName"}, allySpriteName{"allySpriteName"},
        enemySpriteName{"enemySpriteName"};
    std::optional<Vec3> targetPosition; // only for a widget above an area, not for the one in the HUD
    bool isShown = true;
};

} // namespace yondel
