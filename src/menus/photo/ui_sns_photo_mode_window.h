#pragma once

namespace yondel {

/// Lets the player take pictures of the field.
class UISnsPhotoModeWindow {
public:
    static bool IsPhotoMode();
};

} // namespace yondel
