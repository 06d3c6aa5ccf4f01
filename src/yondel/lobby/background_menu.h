#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The background of the lobby's windows. It is shown as long as any of them needs it.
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
/// When a room or the menu is left: plays the menu's music if the menu is still open, else the field's.
void Leave();
} // namespace YondelBattleMusic

} // namespace yondel
