/*
 * Turns one chosen quality into a whole set of graphics, sound and display settings. Tapping a
 * quality only marks it and keeps it in chosen; confirming writes the settings, applies them and
 * closes the window, in that order, because ApplyConfig reads what SetQualitySettings has stored.
 * Cancelling closes without writing. Open starts from the stored quality once a setup has been
 * applied, and from the recommended one before that.
 */
#include "menus/ui_graphics_setup_window.h"

#include "core/platform/graphics_config.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"

#include "engine/enum_names.h"
#include "engine/scene.h"

namespace yondel {
namespace {

using Quality = UIGraphicsSetupWindow::GraphicsQuality;
constexpr EnumName<Quality> qualityNames[] = {
    {Quality::Low, "Low"}, {Quality::Normal, "Normal"}, {Quality::High, "High"}, {Quality::Lowest, "Lowest"}};

// One row of the table below: rendering switches eight effects together, and isFast picks between
// the two frame rates.
struct Level {
    Quality quality;
    int resolution, shadow, distanceClip, viewLimit;
    bool rendering, isFast, createFieldYondel;
    float soundDistance;
};
constexpr Level levels[] = {
    {Quality::Low, 1, 0, 0, 1, false, false, true, GameConfig::cSoundSeDistanceClipShort},
    {Quality::Normal, 2, 3, 1, 2, true, false, true, GameConfig::cSoundSeDistanceClipShort},
    {Quality::High, 4, 5, 2, 2, true, true, true, GameConfig::cSoundSeDistanceClipLong},
    {Quality::Lowest, 1, 0, 0, 0, false, false, false, GameConfig::cSoundSeDistanceClipShort},
};

} // namespace

bool ReadName(std::string_view name, Quality& quality) { return FindName(qualityNames, name, quality); }

void UIGraphicsSetupWindow::SetQualitySettings(GraphicsQuality quality)
{
    GameConfig& config = Config::GetGameConfig();
    // The row is found by its quality, not by its position, since the enum's values are 0, 10, 20
    // and 30 and Lowest has the greatest. Normal, for example, gives resolution 2, shadow 3, the
    // effects on, GameGraphicFPS30 and view limits of 2. A quality without a row leaves these
    // settings as they were, but its number is still stored below.
    if (const auto* level = std::ranges::find(levels, quality, &Level::quality); level != std::end(levels)) {
        config.GraphicsResolution = level->resolution;
        config.GraphicsShadow = level->shadow;
        config.GraphicsDistanceClip = level->distanceClip;
        for (auto* setting : {&config.GraphicsFootIK, &config.GraphicsNormalMapping, &config.GraphicsPhysics,
                 &config.GraphicsSpecularLighting, &config.GraphicsPostEffect, &config.BattleConditionLoopEffect,
                 &config.BattleConditionEnableEffect, &config.BattleAnotherPlayerEffect})
            *setting = level->rendering;
        config.GraphicsSimpleMenuBackGround = !level->rendering;
        const std::uint32_t fps =
            level->isFast ? GameSettingsHelper::GameGraphicFPS60 : GameSettingsHelper::GameGraphicFPS30;
        if (fps != 0) config.Fps = static_cast<int>(fps); // 0: the master data has no value
        config.SoundInvalidDistance = level->soundDistance;
        config.CreateFieldYondel = level->createFieldYondel;
        for (auto* limit :
            {&config.ViewLimitAnotherPlayer, &config.ViewLimitMob, &config.ViewLimitNpc, &config.ViewLimitMaterial})
            *limit = level->viewLimit;
    }
    config.GlobalGraphicsSettingData = static_cast<int>(quality);
    config.CreateFieldServant = 0;
}

void UIGraphicsSetupWindow::ApplyConfig()
{
    // If the master data had no frame rate, this is the one that was set before.
    Scene::Current().time.targetFps = Config::GetGameConfig().Fps;
    Config::GetGameConfig().GlobalGraphicsSetup = true;
    GraphicsConfig::Instance().ApplyConfig();
}

void UIGraphicsSetupWindow::Open()
{
    WindowBase::Open();
    const GameConfig& config = Config::GetGameConfig();
    SelectQuality(config.GlobalGraphicsSetup ? GraphicsQuality(config.GlobalGraphicsSettingData.Value())
                                             : GetFirstRecommendationQuality());
}

void UIGraphicsSetupWindow::SelectQuality(GraphicsQuality quality)
{
    for (const QualityInfo& info : infos) UIUtility::SetActive(info.selectedObject, info.quality == quality);
    chosen = quality;
}

void UIGraphicsSetupWindow::OpenCancelButton(bool open)
{
    UIUtility::SetActive(okCancelBtnObj, open);
    UIUtility::SetActive(okBtnObj, !open);
}

// If the cancel button isn't shown, the back key confirms the marked quality, so the window still
// can't be left without a choice.
void UIGraphicsSetupWindow::OnBackKey()
{
    if (okCancelBtnObj && okCancelBtnObj->ActiveSelf())
        OnClickCancel();
    else
        OnClickConfirm();
}

void UIGraphicsSetupWindow::OnClickConfirm()
{
    SetQualitySettings(chosen);
    ApplyConfig();
    Close();
}

void UIGraphicsSetupWindow::Close()
{
    WindowBase::Close();
    // This reads the stored setting, so the notice also comes after a cancel if the setting was
    // already off. Of the four rows only Lowest turns it off.
    if (!Config::GetGameConfig().CreateFieldYondel) Tell("DIC_GRAPHICS_SETUP_NOT_CREATE_YONDEL");
}

void UIGraphicsSetupWindow::OnAppear()
{
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
}

} // namespace yondel
