#pragma once
#include "core/yondel_behaviour.h"
#include "field/map/block_manager.h"
#include "items/libraries/character_library_model.h"
#include "menus/notices/notification_manager.h"
#include "ui/layout/icon.h"
#include "ui/window/window_base.h"

#include "engine/animation/animation_player.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_label.h"

#include <deque>

// Notices about items over the field. They are children of the field menu and visible only while they have something to
// show.
namespace yondel {

/// Shows texts or icons one after the other, and waits while a window covers the field.
class FieldTicker : public YondelBehaviour {
protected:
    /// The window that covers the field, if any. `ignoresMenuAndGuide`: the field menu and the guide's speech balloon
    /// don't count.
    static WindowBase* GetWindowNotificationBlocking(bool ignoresMenuAndGuide);
    Routine WaitWhileCovered(bool ignoresMenuAndGuide);
    /// Fades in what has been set up, waits, and fades out.
    Routine ShowOnce();

    Field<float> duration{"duration"}; // the time for one entry, including the time to fade out
    Field<float> openingDelay{"openingDelay", 2}, retryInterval{"retryInterval", 3};
    Field<Ref<TweenAlpha>> tweenAlpha{"tweenAlpha"}; // fades out when played forwards
};

/// Shows which items the members of the guild ask for.
class UIFieldItemRequestNotification : public FieldTicker {
public:
    UIFieldItemRequestNotification() { duration = 1; }
    void Enqueue(const std::vector<std::string>& data);
    void Stop();

private:
    void OnEnable() override;
    Routine PushQueuedNotification();
    Field<Ref<UILabel>> notificationLabel{"notificationLabel"};
    std::deque<std::string> notificationQueue;
    Running notificationRoutine;
};

/// Shows library entries that have become known. A tap opens the entry.
class UIFieldLibraryNotification : public FieldTicker {
public:
    UIFieldLibraryNotification() { duration = 1.5f; }
    void Enqueue(const std::vector<CharacterLibraryData>& data);
    void OnTapIcon();

private:
    void OnEnable() override;
    void OnDisable() override;
    void Activate();
    void LateActivate();
    void StartNotificationRoutine(float delay);
    void Play(float delay, UINotificationManager::Finish finish);
    void Stop();
    Routine PushQueuedNotification(float delay);

    Field<Ref<UIIcon>> icon{"icon"};
    // the colours of entries that are still closed, and of open ones
    Field<Color> closeColor{"closeColor"}, openColor{"openColor"};
    Handlers<&UIFieldLibraryNotification::OnTapIcon> handlers;
    std::deque<CharacterLibraryData> notificationQueue;
    std::optional<CharacterLibraryData> currentLibraryData;
    std::optional<float> delayOfTurn; // set when the notice's turn came while the notice was hidden
    UINotificationManager::Finish finishNotice;
    Running notificationRoutine;
};

/// Shows a material that the player has picked up: "You got ...".
class UIFieldMaterialNotification : public YondelBehaviour {
public:
    /// `boostName`: the boost that has increased the count; none without one.
    void SetMaterialLabel(const std::string& materialName, std::uint32_t count, const IYondelItemData& materialItemData,
        const std::optional<std::string>& boostName);
    void OnTweenFinished();

private:
    struct Material {
        std::string name;
        std::uint32_t count;
        IconData icon;
        std::optional<std::string> boostName;
    };
    void OnCreate() override;
    void Play(const Material& material, UINotificationManager::Finish finish);
    void Stop();
    void Rewind();

    Field<Ref<UILabel>> materialNotificationLabel{"materialNotificationLabel"}, boostItemLabel{"boostItemLabel"};
    Field<Ref<UIIcon>> uiIcon{"uiIcon"};
    Field<Ref<SceneObject>> boostItemIcon{"boostItemIcon"};
    Field<Ref<TweenPosition>> tween{"tween"};
    Field<Ref<TweenAlpha>> alpha{"alpha"};
    Handlers<&UIFieldMaterialNotification::OnTweenFinished> handlers;
    UINotificationManager::Finish finishNotice;
};

/// Announces a new day in the game, when materials can be gathered again.
class UIFieldMaterialNewPopNotification : public YondelBehaviour {
public:
    void Play(UINotificationManager::Finish finish);
    void Stop();

private:
    void OnUpdate() override;
    void OnDisable() override { SafeInvoke(std::exchange(finishNotice, {})); }
    Field<Ref<SceneObject>> renderRootObj{"renderRootObj"};
    Field<Ref<AnimationPlayer>> anim{"anim"};
    bool isAnim = false;
    int lastHour = -1; // -1: not known yet
    UINotificationManager::Finish finishNotice;
};

/// Watches a place where materials can be gathered, and tells the server when the player enters it.
class UIFieldMaterialInfo : public YondelBehaviour {
public:
    void SetRectInfo(const std::optional<BlockManager::RectInfo>& info);
    const std::optional<BlockManager::RectInfo>& RectInfo() const { return rectInfo; }
    bool IsTouching() const { return isTouching; }

private:
    void OnCreate() override;
    void OnUpdate() override;
    std::optional<BlockManager::RectInfo> rectInfo;
    bool isTouching = false;
};

} // namespace yondel
