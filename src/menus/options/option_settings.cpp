/*
 * Copies the configuration into the option widgets and back. The options listed in options.def
 * become rows of one table, which pairs a widget with functions that read and write its entry and
 * with the mapping between the two; sliders, push notices and quiet hours are converted by hand.
 * LoadWidgets has to come first, since IsChanged and StoreWidgets compare the widgets with the
 * configuration. Methods fetch the configuration anew on each call and keep no reference to it.
 */
#include "menus/options/option_settings.h"

#include "core/settings/game_config.h"
#include "menus/options/option_widgets.h"
#include "ui/widgets.h"

#include "engine/numbers.h"

namespace yondel {
namespace {

using Group = OptionSettings::Group OptionSettings::*;
using Widgets = OptionSettings;

// How a toggle's value relates to the entry: with Direct, toggle 1 stores 1; with Inverted, toggle
// 0 stores 1; Value stores the number itself; Shadow goes through shadowQualities.
enum Mapping { Direct, Inverted, Value, Shadow };
enum Concern { Game, Render };

struct Option {
    Group widget;
    int (*read)();
    void (*write)(int);
    Mapping mapping;
    Concern concern = Game;

    int Shown() const
    {
        if (mapping == Shadow) return Widgets::ShadowQualityToOptionIndex(read());
        return mapping == Inverted ? 1 - read() : read();
    }
    /// A stored value without a toggle is kept until the player chooses another.
    int Wanted(const Widgets& widgets) const
    {
        const auto chosen = (widgets.*widget)->Chosen();
        // If 45 is stored and no toggle has that value, 45 comes back here and IsChanged is false.
        if (!chosen) return read();
        if (mapping == Shadow) return Widgets::OptionIndexToShadowQuality(*chosen);
        return mapping == Value ? *chosen : *chosen == (mapping == Direct ? 1 : 0);
    }
    bool IsChanged(const Widgets& widgets) const { return Wanted(widgets) != read(); }
};

// The entry is a template argument, so each row holds a plain function pointer and the table can
// be constexpr.
template <auto Entry> int Read() { return TruncateTo<int>((Config::GetGameConfig().*Entry).Value()); }
template <auto Entry> void Write(int value)
{
    auto& entry = Config::GetGameConfig().*Entry;
    entry = static_cast<decltype(entry.DefaultValue)>(value);
}

// The same list declares the widgets in the header, so one line in options.def gives both the
// widget and its row. After the entry come the mapping and, unless it is Game, the concern.
constexpr Option options[] = {
#define OPTION(widget, entry, ...) {&Widgets::widget, Read<&GameConfig::entry>, Write<&GameConfig::entry>, __VA_ARGS__},
#include "menus/options/options.def"
#undef OPTION
};

constexpr int presetCount = 5;
constexpr int presetQualities[presetCount] = {0, 0, 10, 10, 20}; // in the numbers of UIGraphicsSetupWindow
// The columns are presets 1 to 5. The numbers are widget values, not stored ones: preset 5 sets
// graphicsShadowDistance to 4, which is stored as shadow quality 5.
constexpr struct {
    Group widget;
    int values[presetCount];
} presets[] = {
    {&Widgets::soundSeDistanceClip, {40, 40, 40, 80, 80}},
    {&Widgets::graphicsDistanceClip, {0, 0, 1, 1, 2}},
    {&Widgets::graphicsFootIK, {0, 0, 1, 1, 1}},
    {&Widgets::graphicsNormalMapping, {0, 0, 1, 1, 1}},
    {&Widgets::graphicsPhysics, {0, 0, 1, 1, 1}},
    {&Widgets::graphicsSpecularLighting, {0, 0, 1, 1, 1}},
    {&Widgets::graphicsPostEffect, {0, 0, 1, 1, 1}},
    {&Widgets::graphicsSimpleMenuBackGround, {1, 1, 0, 0, 0}},
    {&Widgets::graphicsShadowDistance, {0, 0, 2, 3, 4}},
    {&Widgets::graphicsResolution, {1, 1, 2, 3, 4}},
    {&Widgets::battleConditionLoopEffect, {0, 0, 1, 1, 1}},
    {&Widgets::battleConditionEnableEffect, {0, 0, 1, 1, 1}},
    {&Widgets::battleAnotherPlayerEffect, {0, 0, 1, 1, 1}},
    {&Widgets::createChangeAvaterEffect, {0, 0, 0, 1, 1}},
    {&Widgets::createFieldYondel, {0, 1, 1, 1, 1}},
    {&Widgets::graphicsAnotherPlayerDistance, {0, 1, 2, 2, 2}},
    {&Widgets::graphicsMobDistance, {0, 1, 2, 2, 2}},
    {&Widgets::graphicsNpcDistance, {0, 1, 2, 2, 2}},
    {&Widgets::graphicsMaterialDistance, {0, 1, 2, 2, 2}},
};

/// Bits of LocalPushOptionFlag. Its other bits belong to notices that can't be chosen here.
constexpr std::pair<Group, int> pushNotifyBits[] = {{&Widgets::pushNotifyYondelUp, 1},
    {&Widgets::pushNotifyCreateWeapon, 2}, {&Widgets::pushNotifyExperience, 3}, {&Widgets::pushNotifyStartDuel, 5},
    {&Widgets::pushNotifyAnotherAll, 6}};
// Quiet hours are packed into one decimal number, this flag plus the first hour times 100 plus the
// second hour: 12207 means on, 22 and 7.
constexpr int quietHoursOn = 10000;

constexpr int shadowQualities[] = {0, 1, 3, 4, 5}; // the quality for each option
constexpr std::string_view AssetsDownloadOptions[] = {"normal", "compressed"};

template <class T, std::size_t Count> int IndexOrFirst(const T (&all)[Count], const T& wanted)
{
    // If nothing matches, find returns the end and the remainder wraps it to 0: shadow quality 2
    // isn't listed and gives 5 % 5 = 0.
    return static_cast<int>(static_cast<std::size_t>(std::ranges::find(all, wanted) - all) % Count);
}

} // namespace

OptionSettings::OptionSettings() = default;

int OptionSettings::ShadowQualityToOptionIndex(int shadowQuality)
{
    return IndexOrFirst(shadowQualities, shadowQuality);
}

int OptionSettings::OptionIndexToShadowQuality(int optionIndex)
{
    // An index outside 0 to 4 gives 3, the quality of option 2.
    return optionIndex >= 0 && optionIndex < std::ssize(shadowQualities) ? shadowQualities[optionIndex] : 3;
}

int OptionSettings::GetAssetsQualityIndex(std::string_view val) { return IndexOrFirst(AssetsDownloadOptions, val); }

std::string OptionSettings::GetAssetsQuality() const
{
    // Without a chosen toggle Value is 0, which selects "normal".
    const int index = assetsQuality->Value();
    return std::string(AssetsDownloadOptions[index >= 0 && index < std::ssize(AssetsDownloadOptions) ? index : 0]);
}

// A value outside 1 to 5 leaves the widgets of the table alone but is still stored as the preset.
// The quality numbers are written to the configuration here, whereas the entries behind the
// widgets are written by StoreWidgets.
void OptionSettings::SetGraphicsTargetQualityPreset(int value)
{
    GameConfig& config = Config::GetGameConfig();
    if (value >= 1 && value <= presetCount) {
        for (const auto& preset : presets) (this->*preset.widget)->SetValue(preset.values[value - 1]);
        config.GlobalGraphicsSettingData = presetQualities[value - 1];
    }
    createFieldServant->SetValue(0);
    config.GraphicsTargetQualityPreset = oldGraphicsTargetQualityPreset = value;
}

void OptionSettings::LoadWidgets()
{
    const GameConfig& config = Config::GetGameConfig();
    for (const Option& option : options) (this->*option.widget)->SetValue(option.Shown());
    graphicsTargetQualityPreset->SetValue(config.GraphicsTargetQualityPreset);
    // Read back from the widget, so it is 0 if no toggle has the stored preset.
    oldGraphicsTargetQualityPreset = graphicsTargetQualityPreset->Value();
    assetsQuality->SetValue(GetAssetsQualityIndex(config.AssetBundelOptionalDownloadPath.Value()));
    soundMute->SetValue(config.IsMute ? 1 : 0);
    soundMovie->SetValue(config.MovieVolume);
    cameraTraceSpeed->SetPointValue(config.CameraTraceSpeed);
    pcMouseWheelSpeed->SetPointValue(config.PcMouseWheelSpeed);

    for (const auto& [widget, bit] : pushNotifyBits) (this->*widget)->SetValue(config.LocalPushOptionFlag >> bit & 1);
    const int banTime = config.LocalPushBanTime;
    // For 12207 these give 12207 / 10000 = 1, 12207 / 100 % 100 = 22 and 12207 % 100 = 7, which is
    // shown without a leading zero.
    pushNotifyIgnoreTime->SetValue(banTime / quietHoursOn != 0 ? 1 : 0);
    pushNotifyFirstTimeInput->SetValue(std::to_string(banTime / 100 % 100));
    pushNotifySecondTimeInput->SetValue(std::to_string(banTime % 100));
}

bool OptionSettings::IsChanged(const Group& widget) const
{
    // The widget is recognised by its address, so it must be a member of this object. A copy, or a
    // widget outside the table, gives false.
    return std::ranges::any_of(
        options, [&](const Option& option) { return &(this->*option.widget) == &widget && option.IsChanged(*this); });
}

bool OptionSettings::IsChanged() const
{
    // Camera and wheel speed are compared in points, so a slider position that rounds to the
    // stored point is no change.
    const GameConfig& config = Config::GetGameConfig();
    return std::ranges::any_of(options, [this](const Option& option) { return option.IsChanged(*this); }) ||
           (soundMute->Value() == 1) != config.IsMute || soundMovie->Value() != config.MovieVolume ||
           cameraTraceSpeed->PointValue() != config.CameraTraceSpeed ||
           pcMouseWheelSpeed->PointValue() != config.PcMouseWheelSpeed ||
           PushNotifyFlag() != config.LocalPushOptionFlag || PushBanTime() != config.LocalPushBanTime;
}

bool OptionSettings::StoreWidgets() const
{
    bool concernsGraphics = false;
    for (const Option& option : options) {
        // An unchanged option is neither written nor a reason to update the graphics.
        if (!option.IsChanged(*this)) continue;
        option.write(option.Wanted(*this));
        concernsGraphics = concernsGraphics || option.concern == Render;
    }
    GameConfig& config = Config::GetGameConfig();
    config.MovieVolume = soundMovie->Value();
    config.CameraTraceSpeed = cameraTraceSpeed->PointValue();
    config.PcMouseWheelSpeed = pcMouseWheelSpeed->PointValue();
    config.LocalPushOptionFlag = PushNotifyFlag();
    config.LocalPushBanTime = PushBanTime();
    return concernsGraphics;
}

int OptionSettings::PushNotifyFlag() const
{
    // Starting from the stored flag keeps the bits that have no widget: with 0x14 stored and all
    // five toggles on, the result is 110 | 0x10 = 126.
    int flag = Config::GetGameConfig().LocalPushOptionFlag;
    for (const auto& [widget, bit] : pushNotifyBits) flag = (flag & ~(1 << bit)) | (this->*widget)->Value() << bit;
    return flag;
}

void OptionSettings::SetAllPushNotifies(bool on)
{
    for (const auto& [widget, bit] : pushNotifyBits) (this->*widget)->SetValue(on ? 1 : 0);
}

/// The stored quiet hours are kept until both inputs hold an hour of the day.
int OptionSettings::PushBanTime() const
{
    const auto first = Parse<int>(pushNotifyFirstTimeInput->Value()),
               second = Parse<int>(pushNotifySecondTimeInput->Value());
    const auto isHour = [](std::optional<int> hour) { return hour && *hour >= 0 && *hour < 24; };
    // One bad hour keeps the whole stored number, so a change of the on/off toggle isn't taken
    // over either.
    if (!isHour(first) || !isHour(second)) return Config::GetGameConfig().LocalPushBanTime;
    return pushNotifyIgnoreTime->Value() * quietHoursOn + *first * 100 + *second;
}

void OptionSettings::CorrectQuietHours()
{
    for (const Ref<UIInput>& input : {pushNotifyFirstTimeInput, pushNotifySecondTimeInput}) {
        // Text that doesn't parse counts as 0, and a number such as 25 becomes 0 in the next step.
        const int hour = Parse<int>(input->Value()).value_or(0);
        const std::string text = std::to_string(hour >= 0 && hour < 24 ? hour : 0);
        if (input->Value() != text) input->SetValue(text);
    }
}

} // namespace yondel
