#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Shows the experience that the yondel has gained, and the improvements of a new level.
class UIAcquireYondelExpWindow : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// Shows the gained experience that the player hasn't been told about yet. False if there is none.
    bool Setup();
    bool Setup(
        const std::optional<IconData>& iconData, const std::string& name, std::uint32_t oldExp, std::uint32_t afterExp);
    void OnClickClose();
    void Finish();

private:
    struct Gain {
        std::optional<IconData> icon;
        std::string name;
        std::uint32_t oldExp, afterExp;
        YondelLevelTableData oldLevel, afterLevel;
    };
    void OnAppear() override;
    Routine ShowGain(Gain gain);
    Routine ShowLevelUp(Gain gain);
    Routine FillGauge(Gain gain);

    Field<Ref<SceneObject>> firstResultWindow{"firstResultWindow"}, resultCloseButton{"resultCloseButton"};
    Field<Ref<SceneObject>> resultLevelupAfterLevelObject{"resultLevelupAfterLevelObject"},
        resultLevelupEffectPosition{"resultLevelupEffectPosition"};
    Field<Ref<UIProgressBar>> resultExpGauge{"resultExpGauge"};
    Field<Ref<UIItemDataIcon>> resultYondelIcon{"resultYondelIcon"};
    Field<Ref<UILabel>> resultNameLabel{"resultNameLabel"}, resultAddExpLabel{"resultAddExpLabel"},
        resultLevelLabel{"resultLevelLabel"}, resultAfterLevelLabel{"resultAfterLevelLabel"};
    Field<bool> isShowAddExpWindow{"isShowAddExpWindow", true};
    Field<float> expGaugeSpeed{"expGaugeSpeed", 1}; // gauges per second, times the levels still to fill
    Field<float> expGaugeStartWaitTime{"expGaugeStartWaitTime", 0.1f},
        levelupEffectWaitTime{"levelupEffectWaitTime", 3};
    Handlers<&UIAcquireYondelExpWindow::OnClickClose> handlers;
    Running showing;
};

} // namespace yondel
