#pragma once
#include "engine/routine.h"
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Presents that wait for the player.
class UIPresentBoxWindow : public WindowBase {
public:
    void SetUp();
};

/// Rewards for taking part in something.
class UIContentsRewardWindow : public WindowBase {
public:
    void SetUp();
};

/// Shows what one day of an event brings.
class UIEventBonusWindow : public WindowBase {
public:
    /// `isGive`: the player gets it now.
    void Play(
        Row<EventBonusData> bonus, const List<EventBonusItemData>& days, std::uint32_t arrivalNumber, bool isGive);
};

/// What the player gets for coming every day.
class LoginBonusModel : public Model {
public:
    static LoginBonusModel& Get() { return GetModel<LoginBonusModel>(); }
    /// It is being shown.
    bool IsView() const;
    Routine ViewLoginBonus();
    Routine GetLoginBonus();
    /// Past the window that it is showing.
    void StepNextProcess();
};

} // namespace yondel
