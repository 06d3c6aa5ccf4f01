#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include <functional>

namespace yondel {

/// Asks the player whether he wants to duel: when he comes into the field while the duels are open, and when they open.
class UIFieldDuelHeldNotification : public YondelBehaviour {
public:
    UIFieldDuelHeldNotification(); // where the classes of its widgets are known
    // Duels open in so many seconds. That holds for the field menu of then.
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
    float updateTimer = 0; // until the next look
    std::function<void()> onFinish;
};

} // namespace yondel
