#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class UIColosseumPlayerInfo;

/// Shows both players during the server's countdown, then opens the battle's screen.
class UIColosseumBeforeStart final : public WindowBase {
public:
    UIColosseumBeforeStart(); // defined where its widgets' classes are complete
    void Initialize();

private:
    void BeforeBattleCountDown(std::uint32_t count);
    void StartFinalizeUI();

    Field<Ref<UIColosseumPlayerInfo>> playerInfo{"playerInfo"}, enemyInfo{"enemyInfo"};
    Field<Ref<UILabel>> systemLabel{"systemLabel"};
    Field<Ref<SceneObject>> startObject{"startObject"};
    bool isFinalizing = false;
};

} // namespace yondel
