#pragma once
#include "core/motion_id.h"
#include "core/yondel_behaviour.h"

namespace yondel {

class LibraryModelPreview;
class MotionController;
class WindowBase;
class YondelObjectData;

/// On the character of the library's detail window: lets it go through its motions while the player wants that.
class LibraryDetailRandomMotionChanger final : public YondelBehaviour {
public:
    void Initialize(YondelObjectData& objectData, const Ref<WindowBase>& detailWindow);

private:
    void OnEnable() override { Begin(); }
    /// Routines end with the model's being hidden, so this is called whenever it comes up.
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
