#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The player's fishing level, and its bonus.
class UIFishingLevelInformationWindow final : public FieldWindow {
public:
    void Setup();

private:
    Field<Ref<UIProgressBar>> expSlider{"expSlider"};
    Field<Ref<UILabel>> levelLabel{"levelLabel"}, expLabel{"expLabel"}, bonusRateLabel{"bonusRateLabel"};
};

class UIFishingLevelUpWindow final : public FieldWindow {
public:
    /// Without `afterData`, the window says that the player has reached the highest level.
    void Setup(const FishExpData& beforeData, Row<FishExpData> afterData);

private:
    Field<Ref<UILabel>> levelUpDescriptionLabel{"levelUpDescriptionLabel"}, beforeLevelLabel{"beforeLevelLabel"},
        afterLevellabel{"afterLevellabel"}, beforeRateLabel{"beforeRateLabel"}, afterRateLabel{"afterRateLabel"},
        levelUpNotifyLabel{"levelUpNotifyLabel"};
};

} // namespace yondel
