#pragma once
#include "core/remaining_time_control.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// A line in the window of the anniversary.
class UIAnniversaryInfoPart : public YondelBehaviour {
public:
    UIAnniversaryInfoPart();
    void Setup(const std::string& title, const std::string& effect, std::uint64_t characterCode);

private:
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, effectLabel{"effectLabel"};
    Field<Ref<UIIcon>> characterIcon{"characterIcon"};
};

/// The time until a facility's roulette can be turned again.
class UIRouletteRemainingTime : public YondelBehaviour {
public:
    UIRouletteRemainingTime();
    void Set(std::uint64_t completeTime, std::uint64_t totalSeconds);
    bool IsComplete() const { return remainingTimeCtrl.IsComplete(); }
    bool InProgress = false;
    std::function<void()> complete; // called once

private:
    void OnUpdate() override { remainingTimeCtrl.Update(); }
    void UpdateDisplay(TimeSpan remaining);

    Field<Ref<UILabel>> timeLabel{"timeLabel"};
    RemainingTimeControl remainingTimeCtrl;
};

/// Chooses the map of a room's duels.
class UIDuelMapSelectButton : public YondelBehaviour {
public:
    UIDuelMapSelectButton();
    std::uint32_t SelectedMapID = 0;
    Event<> OnMapPicked;
    void OnSelectMap();

private:
    void OnEnable() override;

    Field<Ref<UIPopupList>> popupList{"popupList"};
    Handlers<&UIDuelMapSelectButton::OnSelectMap> handlers;
};

} // namespace yondel
