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

// Notices about items over the field: children of the field menu, which are seen only while they have something to say.
namespace yondel {

/// Shows things one after the other, unless a window covers the field.
class FieldTicker : public YondelBehaviour {
protected:
    /// In front of it. The field menu and the guide's balloon only count as such for some.
    static WindowBase* GetWindowNotificationBlocking(bool ignoresMenuAndGuide);
    Routine WaitWhileCovered(bool ignoresMenuAndGuide);
    /// What has been prepared appears, stays and goes.
    Routine ShowOnce();

    Field<float> duration{"duration"}; // that each is seen, with the time in which it goes
    Field<float> openingDelay{"openingDelay", 2}, retryInterval{"retryInterval", 3};
    Field<Ref<TweenAlpha>> tweenAlpha{"tweenAlpha"}; // forward it hides
};

/// Messages about what members of the guild ask each other for.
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

/// Entries of the library that have become known. A tap opens the entry.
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
    Field<Color> closeColor{"closeColor"}, openColor{"openColor"}; // by status
    Handlers<&UIFieldLibraryNotification::OnTapIcon> handlers;
    std::deque<CharacterLibraryData> notificationQueue;
    std::optional<CharacterLibraryData> currentLibraryData;
    std::optional<float> delayOfTurn; // its turn came while it wasn't seen
    UINotificationManager::Finish finishNotice;
    Running notificationRoutine;
};

/// "You got ...": a material that has been picked up.
class UIFieldMaterialNotification : public YondelBehaviour {
public:
    /// The name of a boost that has given more, or none.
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

/// A new day of the game's world: materials have grown again.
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
    int lastHour = -1; // none
    UINotificationManager::Finish finishNotice;
};

/// Stands on a place where materials can be gathered, and tells the server when the player steps into it.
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
