#pragma once
#include "core/common.h"

#include "engine/ui/tween.h"
#include "engine/ui/ui_toggle.h"

#include <functional>
#include <optional>
#include <vector>

namespace yondel {

/// The tabs of a window, numbered as an enumeration is:
///     enum class Tab { Friends, Requests };
///     Tabs<Tab> tabs;
///     tabs.Connect(*this, {friendsTab, requestsTab}, [this](Tab tab) { Show(tab); });
///     tabs.Select(Tab::Friends);
template <class Tab> class Tabs {
public:
    /// Puts toggles that the window's template leaves without a group into one, so that only one is on at a time.
    void Connect(const Tracked& owner, std::vector<Ref<UIToggle>> newToggles, std::function<void(Tab)> onShow)
    {
        toggles = std::move(newToggles);
        show = std::move(onShow);
        static int groups = 1'000'000;
        const int group = ++groups;
        for (std::size_t i = 0; i < toggles.size(); ++i) {
            if (!toggles[i]) continue;
            if (toggles[i]->group == 0) toggles[i]->group = group;
            toggles[i]->onChange.Add(owner, [this, i] {
                // Toggles also report when they are switched off, and the selected one reports when the window starts,
                // which may be after its tab has been shown.
                if (toggles[i]->Value() && shown != static_cast<Tab>(i)) Show(static_cast<Tab>(i));
            });
        }
    }
    /// Call this after Connect: a tap on this tab then shows it again even if it is already selected.
    void ShowAgainOnTap(const Tracked& owner, Tab tab)
    {
        if (const auto& toggle = toggles.at(static_cast<std::size_t>(tab)))
            toggle->onTapAgain.Add(owner, [this, tab] { Show(tab); });
    }
    /// Each tab is animated when it is selected, with the settings of `pattern`.
    void Animate(const Ref<TweenScale>& pattern, const std::vector<Ref<TweenScale>>& newTweens)
    {
        tweens = newTweens;
        for (const Ref<TweenScale>& tween : tweens) {
            if (!tween || !pattern) continue;
            tween->from = Vec3(pattern->from);
            tween->to = Vec3(pattern->to);
            tween->curve = Curve(pattern->curve);
            tween->duration = float(pattern->duration);
        }
    }

    /// Shows the tab, even if it is already selected.
    void Select(Tab tab)
    {
        for (std::size_t i = 0; i < toggles.size(); ++i)
            if (toggles[i]) toggles[i]->SetValue(static_cast<Tab>(i) == tab, false);
        Show(tab);
    }
    Tab Current() const { return shown.value_or(Tab{}); }

private:
    void Show(Tab tab)
    {
        shown = tab;
        if (const auto i = static_cast<std::size_t>(tab); i < tweens.size() && tweens[i]) {
            tweens[i]->ResetToBeginning();
            tweens[i]->PlayForward();
        }
        show(tab);
    }
    std::vector<Ref<UIToggle>> toggles;
    std::vector<Ref<TweenScale>> tweens;
    std::function<void(Tab)> show;
    std::optional<Tab> shown;
};

} // namespace yondel
