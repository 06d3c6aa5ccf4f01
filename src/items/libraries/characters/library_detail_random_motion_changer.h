#pragma once
#include "core/motion_id.h"
#include "core/yondel_behaviour.h"

namespace yondel {

class LibraryModelPreview;
class MotionController;
class WindowBase;
class YondelObjectData;

/// Belongs to the model in the library's detail window: plays random motions while the player has switched them on.
class LibraryDetailRandomMotionChanger final : public YondelBehaviour {
public:
    void Initialize(YondelObjectData& objectData, const Ref<WindowBase>& detailWindow);

private:
    void OnEnable() override { Begin(); }
    /// Called whenever the model becomes visible, since hiding it ends its routines.
    void Begin();
    Routine LoadMotions();
    void SwitchRandomMotion();
    Routine PlayRandomMotions();
    void PlayIdleMotion();

    Ref<LibraryModelPreview> preview;
    Ref<MotionController> motion;
    std::vector<MOTION_ID> playMotions;
    Running loading, randomMotions;
};

} // namespace yondel
