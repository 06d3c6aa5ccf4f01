#pragma once
#include "core/ui_utility.h"

#include "engine/animation/animation_player.h"
#include "engine/event.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"

namespace yondel {

/// Keeps all badges of the interface pulsing in step.
class UIBadgeHeartbeat : public YondelBehaviour, public MonoInstance<UIBadgeHeartbeat> {
public:
    Event<> OnTimer;
    /// Seconds since the last beat.
    float PlayTime() const { return interval - timeLeft; }
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override { RemoveInstance(*this); }

private:
    Field<float> interval{"interval", 1};
    float timeLeft = 1;
};

/// Base of the marks on buttons, tabs and cells. A UIBadgeController makes them.
class UIBadgeBase : public YondelBehaviour {
public:
    /// Hides the badge by its scale, so that it keeps pulsing.
    void SetVisible(bool visible) { transform.SetLocalScale(Vec3(visible ? 1 : 0)); }
    /// Called at each pulse.
    std::function<void()> onStartAnimation;
    void OnEnable() override;
    void OnDisable() override;

private:
    void StartAnimation();
    void Play(float from);
    Field<Ref<AnimationPlayer>> anim{"anim"};
    Field<Ref<UIWidget>> container{"container"};
};

/// Shows a number; 0 hides the badge.
class UINumberBadge : public UIBadgeBase {
public:
    int Number() const { return number; }
    void SetNumber(int newNumber);

private:
    Field<Ref<UILabel>> label{"label"};
    int number = 0;
};
/// Shows a short text; an empty one hides the badge.
class UIStringBadge : public UIBadgeBase {
public:
    std::string Text() const { return label->Text(); }
    void SetText(const std::string& text);

private:
    Field<Ref<UILabel>> label{"label"};
    Field<Ref<UISprite>> sprite{"sprite"}, effectSprite{"effectSprite"}; // anchored to the label
};
/// Marks something new.
class UINotificationBadge : public UIBadgeBase {
public:
    enum class BadgeType { None, Normal, Special };
    void SetType(BadgeType type);

private:
    Field<Ref<UISprite>> badgeSprite{"badgeSprite"};
};
/// Marks something that can't be used now.
class UIDisableBadge : public UIBadgeBase {
public:
    void SetText(const std::string& text);

private:
    Field<Ref<UILabel>> label{"label"};
};

/// Belongs on the object that shows a badge. The badge is made when that object first becomes active; the last change
/// requested before that is applied then.
template <class T> class UIBadgeController : public YondelBehaviour {
public:
    T* Badge() const { return badge.Get(); }
    /// Switches the badge's object off. Its owner has to switch it on again.
    void ClearBadge()
    {
        Apply([](T& made) { made.object.SetActive(false); });
    }
    /// Calls `action` at each pulse, from the next frame on.
    void SetActionOnStartAnimation(std::function<void()> action)
    {
        if (action) StartRoutine(SetActionLater(std::move(action)));
    }
    void ResetActionOnStartAnimation() { onStartAnimation = nullptr; }

    void OnCreate() override
    {
        badge = UIUtility::InstantiateGetComponent(targetWidget ? &targetWidget->object : &object, uiBadgeBase);
        if (!badge) return;
        badge->onStartAnimation = WhileAlive(*this, [this] { SafeInvoke(onStartAnimation); });
        const Vec2 at = offset;
        badge->transform.SetLocalPosition({at.x, at.y, badge->transform.LocalPosition().z});
        if (wanted) std::exchange(wanted, nullptr)(*badge);
    }

protected:
    void Apply(std::function<void(T&)> change)
    {
        if (badge)
            change(*badge);
        else
            wanted = std::move(change);
    }

private:
    Routine SetActionLater(std::function<void()> action)
    {
        co_await NextFrame();
        onStartAnimation = std::move(action);
    }
    Field<Ref<UIWidget>> targetWidget{"targetWidget"}; // none: the object itself
    Field<Vec2> offset{"offset", Vec2(0)};
    Field<Template<T>> uiBadgeBase{"uiBadgeBase"};
    Ref<T> badge;
    std::function<void(T&)> wanted;
    std::function<void()> onStartAnimation;
};

class UINumberBadgeController : public UIBadgeController<UINumberBadge> {
public:
    void SetNumber(int value)
    {
        Apply([=](UINumberBadge& badge) { badge.SetNumber(value); });
    }
};
class UIStringBadgeController : public UIBadgeController<UIStringBadge> {
public:
    void SetText(const std::string& value)
    {
        Apply([=](UIStringBadge& badge) { badge.SetText(value); });
    }
};
class UINotificationBadgeController : public UIBadgeController<UINotificationBadge> {
public:
    void SetVisible(bool visible)
    {
        Apply([=](UINotificationBadge& badge) { badge.SetVisible(visible); });
    }
    /// Whether the badge exists, or would be made at once.
    bool CanSetVisible() const { return object.Active() || Badge(); }
};
class UIDisableBadgeController : public UIBadgeController<UIDisableBadge> {
public:
    void SetVisible(bool visible)
    {
        Apply([=](UIDisableBadge& badge) { badge.SetVisible(visible); });
    }
    bool CanSetVisible() const { return object.Active() || Badge(); }
};

} // namespace yondel
