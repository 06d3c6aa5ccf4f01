#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/field.h"

namespace yondel {

class UIOptionSettingSlider;
class UIOptionSettingToggleGroup;

/// The widgets of the options, and the configuration entry that each of them edits.
class OptionSettings {
public:
    using Group = Field<Ref<UIOptionSettingToggleGroup>>;
    using Slider = Field<Ref<UIOptionSettingSlider>>;

    static int ShadowQualityToOptionIndex(int shadowQuality);
    static int OptionIndexToShadowQuality(int optionIndex);
    static int GetAssetsQualityIndex(std::string_view val);
    std::string GetAssetsQuality() const;
    /// Sets the widgets that the preset controls, and stores the preset.
    void SetGraphicsTargetQualityPreset(int value);

#define OPTION(widget, ...) Group widget{#widget};
#include "menus/options/options.def"
#undef OPTION
    Group graphicsTargetQualityPreset{"graphicsTargetQualityPreset"}, assetsQuality{"assetsQuality"},
        soundMute{"soundMute"};
    Slider cameraTraceSpeed{"cameraTraceSpeed"}, pcMouseWheelSpeed{"pcMouseWheelSpeed"}, soundMovie{"soundMovie"};
    Group pushNotifyYondelUp{"pushNotifyYondelUp"}, pushNotifyCreateWeapon{"pushNotifyCreateWeapon"},
        pushNotifyExperience{"pushNotifyExperience"}, pushNotifyStartDuel{"pushNotifyStartDuel"},
        pushNotifyAnotherAll{"pushNotifyAnotherAll"}, pushNotifyIgnoreTime{"pushNotifyIgnoreTime"};
    Field<Ref<UIInput>> pushNotifyFirstTimeInput{"pushNotifyFirstTimeInput"},
        pushNotifySecondTimeInput{"pushNotifySecondTimeInput"};

protected:
    OptionSettings();
    void LoadWidgets();
    /// Whether any widget except `assetsQuality` and `graphicsTargetQualityPreset` differs from the configuration.
    bool IsChanged() const;
    bool IsChanged(const Group& widget) const;
    /// Stores the values of the widgets. Returns whether the graphics have to be updated.
    bool StoreWidgets() const;
    void SetAllPushNotifies(bool on);
    /// Replaces values that are no hour of the day by 0.
    void CorrectQuietHours();

    int oldGraphicsTargetQualityPreset = 0;

private:
    int PushNotifyFlag() const;
    int PushBanTime() const;
};

} // namespace yondel
