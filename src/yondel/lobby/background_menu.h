#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// What is seen behind the windows of the lobby, as long as any of them wants it.
class YondelBattleBackGroundMenu final : public WindowBase {
public:
    static void ShowBackgroundForWindow(WindowBase& window);
    static void HideBackgroundForWindow(WindowBase& window);

private:
    static inline std::vector<Ref<WindowBase>> windows;
};

/// The music of the lobby.
namespace YondelBattleMusic {
void Play(int id);
/// From a room back to the menu, if that is open, else to the field.
void Leave();
} // namespace YondelBattleMusic

} // namespace yondel
