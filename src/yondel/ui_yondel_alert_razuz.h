#pragma once

namespace yondel {

/// The balloon of the yondel's guide.
class UIYondelAlertRazuz {
public:
    /// What the open balloon shows; 0 when none is. 20 and 30 are notices of events.
    static int GetViewType();
    /// Asks the player to wait.
    static void ShowWaitRazuz();
};

} // namespace yondel
