#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "ui/window/window_base.h"
#include <cstdint>

namespace yondel {

class FieldObjectData;

/// The balloon of the yondel's guide.
class UIYondelAlertRazuz : public WindowBase {
public:
    /// What the open balloon shows; 0 when none is. 20 and 30 are notices of events.
    static int GetViewType();
    /// Asks the player to wait.
    static void ShowWaitRazuz();
    static bool IsBalloonOpen();
    // The touch of a place is reported when the balloon has closed.
    static void StackMoveRazuz(std::uint32_t objectId, std::uint32_t rectId);
    static void StackEventRazuz(std::uint32_t objectId, std::uint32_t rectId);
    static void StackObjectTouchRazuz(FieldObjectData& object);
    void SetUp(const IconData& icon);
    static bool IsBattleEventStacked();
    static bool IsEventStacked();
    void RemindWeeklyContent();
    void Clear();
    bool hasPlayedContentReminder = false;
};

} // namespace yondel
