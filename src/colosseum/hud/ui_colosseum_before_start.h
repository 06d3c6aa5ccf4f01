#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class UIColosseumPlayerInfo;

/// Both players, while the server counts down. Then it makes way for the battle's screen.
class UIColosseumBeforeStart final : public WindowBase {
public:
    UIColosseumBeforeStart(); // where the classes of its widgets are known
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
