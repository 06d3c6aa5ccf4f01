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
    /// Shows the balloon at this height above the middle of the screen; at 0, beside the lit place.
    void Show(const std::string& message, float positionY);
    void Hide();
    /// Moves the balloon up or down if it would cover this part of the screen.
    void KeepClearOf(const Rect& area);

private:
    bool isBesideLit = false;
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
};

/// Lies over the game during a tutorial: takes all touches, and shades everything but one place, at which a finger
/// points. The control visible there is the real one, but the overlay gets the tap.
class UITutorialOverlay final : public YondelBehaviour {
public:
    enum class Level { BehindDrama, OverWindows, OverDialog };

    UITutorialOverlay();
    /// Shades everything, without a lit place.
    void Cover(float alpha, Level level = Level::OverWindows);
    void Uncover() { Show(covers = false); }
    /// Hides the shade as long as it is needed. Steps can go on meanwhile.
    void GiveWay(bool isNeeded)
    {
        if (std::exchange(givesWay, isNeeded) != isNeeded) Show(covers);
    }
    bool GivesWay() const { return givesWay; }
    void SetLevel(Level level);
    // Both functions take areas in units of the interface. Call them in each frame to follow something that moves.
    void Light(const std::optional<Rect>& area);
    void Point(const std::optional<Rect>& area);
    bool TakeTap() { return std::exchange(isTapped, false); }
    UITutorialMenuExplain& Balloon() const { return *menuExplain; }

private:
    void OnClickLit() { isTapped = true; }
    void Show(bool isShown) { object.SetActive(isShown && !givesWay); }

    Field<Ref<UIWidget>> guiFrontFilter{"guiFrontFilter"};
    Field<std::vector<Ref<UISprite>>> shades{"shades"}; // on the left, on the right, below and above the lit place
    Field<Ref<UISprite>> litButton{"litButton"};
    Field<Ref<UITutorialMenuExplain>> menuExplain{"menuExplain"};
    Field<int> navigationEffectUIDepth{"navigationEffectUIDepth", 30};
    Handlers<&UITutorialOverlay::OnClickLit> handlers;
    Ref<UIFingerNavigation> finger;
    bool covers = false, givesWay = false, isTapped = false, hasAskedForFinger = false;
};

} // namespace yondel
