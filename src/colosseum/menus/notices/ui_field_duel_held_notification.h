#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include <functional>

namespace yondel {

/// Invites the player to duel: when they enter the field while duels are open, and when duels open.
class UIFieldDuelHeldNotification : public YondelBehaviour {
public:
    UIFieldDuelHeldNotification(); // defined where its widgets' classes are complete
    // Store that duels open in `totalSecond` seconds. Field menus that are made later use the stored times, too.
    static void ReserveDuelTime(int totalSecond);
    static void ReserveFeedDuelTime(int totalSecond);

    void Play(std::function<void()> finish);
    void Stop();
    void Close();
    bool IsActiving() const { return renderRootObj->Active(); }
    void OnClickBtnYes();
    void OnClickBtnNo() { Close(); }

private:
    void OnUpdate() override;
    void Announce();

    Field<Ref<SceneObject>> renderRootObj{"renderRootObj"};
    Field<Ref<UIToggle>> neverAgainToggle{"neverAgainToggle"};
    Handlers<&UIFieldDuelHeldNotification::OnClickBtnYes, &UIFieldDuelHeldNotification::OnClickBtnNo> handlers;

    bool isNotInitialize = true;
    float updateTimer = 0; // seconds until the next check
    std::function<void()> onFinish;
};

} // namespace yondel
