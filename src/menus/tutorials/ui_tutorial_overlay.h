#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/ui/ui_widget.h"

namespace yondel {

class UIFingerNavigation;

/// The balloon in which a tutorial says what to do.
class UITutorialMenuExplain final : public YondelBehaviour {
public:
    UITutorialMenuExplain();
    /// At this height above the middle of the screen; at 0 beside what is lit.
    void Show(const std::string& message, float positionY);
    void Hide();
    /// Moves up or down, when it would cover this part of the screen.
    void KeepClearOf(const Rect& area);

private:
    bool isBesideLit = false;
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
};

/// What a tutorial lays over the game: it takes all touches, and shades all but one place, which a finger points at.
/// The control that is seen there is the real one, but the tap comes here.
class UITutorialOverlay final : public YondelBehaviour {
public:
    enum class Level { BehindDrama, OverWindows, OverDialog };

    UITutorialOverlay();
    /// Without a lit place.
    void Cover(float alpha, Level level = Level::OverWindows);
    void Uncover() { object.SetActive(false); }
    void SetLevel(Level level);
    // In units of the interface. Each may follow something from frame to frame.
    void Light(const std::optional<Rect>& area);
    void Point(const std::optional<Rect>& area);
    bool TakeTap() { return std::exchange(isTapped, false); }
    UITutorialMenuExplain& Balloon() const { return *menuExplain; }

private:
    void OnClickLit() { isTapped = true; }

    Field<Ref<UIWidget>> guiFrontFilter{"guiFrontFilter"};
    Field<std::vector<Ref<UISprite>>> shades{"shades"}; // left, right, below and above the lit place
    Field<Ref<UISprite>> litButton{"litButton"};
    Field<Ref<UITutorialMenuExplain>> menuExplain{"menuExplain"};
    Field<int> navigationEffectUIDepth{"navigationEffectUIDepth", 30};
    Handlers<&UITutorialOverlay::OnClickLit> handlers;
    Ref<UIFingerNavigation> finger;
    bool isTapped = false, hasAskedForFinger = false;
};

} // namespace yondel
