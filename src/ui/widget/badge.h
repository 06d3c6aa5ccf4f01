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
    /// Since the last beat, in seconds.
    float PlayTime() const { return interval - timeLeft; }
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override { RemoveInstance(*this); }

private:
    Field<float> interval{"interval", 1};
    float timeLeft = 1;
};

/// A mark on a button, tab or cell. Its controller makes it.
class UIBadgeBase : public YondelBehaviour {
public:
    /// By its size: it goes on pulsing while it is hidden.
    void SetVisible(bool visible) { transform.SetLocalScale(Vec3(visible ? 1 : 0)); }
    /// Told at each pulse.
    std::function<void()> onStartAnimation;
    void OnEnable() override;
    void OnDisable() override;

private:
    void StartAnimation();
    void Play(float from);
    Field<Ref<AnimationPlayer>> anim{"anim"};
    Field<Ref<UIWidget>> container{"container"};
};

/// A number; 0 hides it.
class UINumberBadge : public UIBadgeBase {
public:
    int Number() const { return number; }
    void SetNumber(int newNumber);

private:
    Field<Ref<UILabel>> label{"label"};
    int number = 0;
};
/// A short text; none hides it.
class UIStringBadge : public UIBadgeBase {
public:
    std::string Text() const { return label->Text(); }
    void SetText(const std::string& text);

private:
    Field<Ref<UILabel>> label{"label"};
    Field<Ref<UISprite>> sprite{"sprite"}, effectSprite{"effectSprite"}; // anchored to the label
};
/// There is something new.
class UINotificationBadge : public UIBadgeBase {
public:
    enum class BadgeType { None, Normal, Special };
    void SetType(BadgeType type);

private:
    Field<Ref<UISprite>> badgeSprite{"badgeSprite"};
};
/// Something can't be used now.
class UIDisableBadge : public UIBadgeBase {
public:
    void SetText(const std::string& text);

private:
    Field<Ref<UILabel>> label{"label"};
};

/// On the object that is to show a badge. The badge is made when the object first becomes active; what is wanted of it
/// before that counts from then on.
template <class T> class UIBadgeController : public YondelBehaviour {
public:
    T* Badge() const { return badge.Get(); }
    /// Takes the badge away; its owner brings the object back.
    void ClearBadge()
    {
        Apply([](T& made) { made.object.SetActive(false); });
    }
    /// From the next frame on, at each pulse.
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
    /// Whether there is a badge, or will be at once.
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
