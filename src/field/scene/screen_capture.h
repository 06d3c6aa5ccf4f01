#pragma once
#include "core/yondel_behaviour.h"

#include <filesystem>

namespace yondel {

/// For developers who record the game: F10 makes every frame last 1/60 s, F11 also saves each as a picture.
class ScreenCaptureObject final : public Component {
public:
    /// Saves a screenshot, and tells the player in the chat where it is.
    static void CallScreenShot();
    /// Takes a screenshot if its shortcut key is down.
    static void CallScreenShotFromShortcutKey();

    enum class eType { None, FixedFrameRate, FixedFrameRate_And_Capture };
    eType Type = eType::None;

private:
    void OnEnable() override { capturing = StartRoutine(Capture()); }
    void OnDisable() override { capturing.Stop(); }
    void OnUpdate() override;
    /// Switches a mode on or off. Does nothing while the other mode is on.
    void Toggle(eType mode);
    Routine Capture();

    static inline std::int64_t CutCount = 0; // recordings so far
    std::int64_t FrameCount = 0;
    std::filesystem::path CurrentSaveFolder;
    Running capturing;
};

} // namespace yondel
