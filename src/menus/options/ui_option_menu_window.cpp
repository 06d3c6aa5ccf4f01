/*
 * Connects the option widgets with the stored game config while the window is open. Load copies
 * the config into the widgets. After that OnUpdate passes volume changes to the sound manager in
 * each frame, and at intervals compares the other widgets with the config and saves if they
 * differ. A save first warns the player and corrects options that exclude each other, then stores
 * the widgets and applies the results to graphics, display, sound and field menu. Closing the
 * window saves what the interval has not yet covered.
 */
#include "menus/options/ui_option_menu_window.h"

#include "boot/game_main_object.h"
#include "core/platform/graphics_config.h"
#include "core/settings/game_config.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/options/option_widgets.h"
#include "menus/ui_graphics_setup_window.h"
#include "social/feed/ui_feed_order_option_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/graphics/display.h"
#include "engine/graphics/drawing.h"
#include "engine/scene.h"

namespace yondel {
namespace {

constexpr int sampleSe = 405500, sampleVoice = 399981420;
constexpr float sampleSeInterval = 1, sampleVoiceInterval = 1.5f;
constexpr std::string_view afterAreaChange = "DIC_OPTION_ALERT_CHANGE_AREA_MESSAGE";
// The position is the resolution value itself, from 0 for the lowest to 4 for the highest, so the
// order must not change.
constexpr std::string_view resolutionKeys[] = {"DIC_OPTION_RESOLUTION_VLOW", "DIC_OPTION_RESOLUTION_LOW",
    "DIC_OPTION_RESOLUTION_DEF", "DIC_OPTION_RESOLUTION_HIGH", "DIC_OPTION_RESOLUTION_VHIGH"};

} // namespace

UIOptionMenuWindow::UIOptionMenuWindow() = default;

void UIOptionMenuWindow::OnCreate()
{
    tabs.Connect(*this, toggleTabs, [this](OptionTabType tab) { ShowTab(tab); });
    // Each entry carries its value as data, which OnChangeValueResolution reads back as an int.
    for (int resolution = 0; const std::string_view key : resolutionKeys)
        pcResolutionList->AddItem(TextOf(key), resolution++);
}

void UIOptionMenuWindow::Open()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    WindowBase::Open();
}

void UIOptionMenuWindow::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow,
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    Load();
    // Selects the current tab again so that its view is shown and scrolled back to the start.
    tabs.Select(tabs.Current());
}

void UIOptionMenuWindow::Init(OptionTabType initTab)
{
    ClosePreviousWindow();
    Load();
    // A value outside the tabs leaves the selection alone. The cast turns a negative value into a
    // very large one, so this single test covers both ends.
    if (static_cast<std::size_t>(initTab) < toggleTabs.size()) tabs.Select(initTab);
}

void UIOptionMenuWindow::Load()
{
    const GameConfig& config = Config::GetGameConfig();
    LoadWidgets();
    // The asset quality has its own reference value, because its change is stored only after the
    // player agrees to a download.
    previousAssetsQuality = config.AssetBundelOptionalDownloadPath;
    soundMasterVolume->SetValue(config.MasterVolume);
    soundBgm->SetValue(config.BGMVolume);
    soundSe->SetValue(config.SEVolume);
    soundVoice->SetValue(config.VoiceVolume);
    ShowResolution();
    UpdateSoundSliderUI();
    saveCheckTimer = 0;
}

void UIOptionMenuWindow::ShowTab(OptionTabType tab)
{
    for (std::size_t i = 0; i < objTabViews.size(); ++i) objTabViews[i]->SetActive(i == static_cast<std::size_t>(tab));
    if (auto* view = objTabViews.at(static_cast<std::size_t>(tab))->FirstBelow<UIScrollView>()) view->ResetPosition();
}

void UIOptionMenuWindow::ShowResolution()
{
    const auto resolution = static_cast<std::size_t>(graphicsResolution->Value());
    // The list gets the text for the widget's value, so 2 shows the DEF entry. A value without a
    // key leaves the list as it is.
    if (resolution < std::size(resolutionKeys)) pcResolutionList->SetValue(TextOf(resolutionKeys[resolution]), false);
}

void UIOptionMenuWindow::OnChangeValueResolution()
{
    if (const int* resolution = pcResolutionList->Data<int>()) graphicsResolution->SetValue(*resolution);
}

void UIOptionMenuWindow::OnUpdate()
{
    const float delta = object.GetScene().time.delta;
    coolTimeSe = std::max(coolTimeSe - delta, 0.0f);
    coolTimeVoice = std::max(coolTimeVoice - delta, 0.0f);
    // Must come before the bars are drawn, because they use the master volume that the sound
    // manager holds after this call.
    FollowVolumes();
    UpdateSoundSliderUI();
    if (const int preset = graphicsTargetQualityPreset->Value(); preset != oldGraphicsTargetQualityPreset)
        SetGraphicsTargetQualityPreset(preset);
    saveCheckTimer += delta;
    // Gathers changes, so that dragging a widget does not save and open dialogs in each frame.
    if (saveCheckTimer < saveCheckInterval) return;
    saveCheckTimer = 0;
    SaveConfigIfChangeValue();
}

/// Passes changed sliders on to the sound manager, which stores the volumes.
void UIOptionMenuWindow::FollowVolumes()
{
    const auto& sound = SoundManager::GetInstance();
    if (!sound) return;
    const auto follow = [&](const Slider& slider, float stored, void (SoundManager::*set)(float)) {
        // The config holds what the setter stored last, so a slider that has not moved since is
        // skipped.
        if (slider->Value() == stored) return false;
        ((*sound).*set)(slider->Value());
        return true;
    };
    const GameConfig& config = Config::GetGameConfig();
    follow(soundMasterVolume, config.MasterVolume, &SoundManager::SetMasterVolumeRate);
    follow(soundBgm, config.BGMVolume, &SoundManager::SetBgmVolumeRate);
    // The call to follow must stand first in the condition. With the cooldown tested first, the
    // new volume would not be passed on while a sample was cooling down. Dragging the slider for
    // three seconds plays the sample about once a second.
    if (follow(soundSe, config.SEVolume, &SoundManager::SetSeVolumeRate) && coolTimeSe <= 0) {
        SoundManager::OneShotSE(sampleSe);
        coolTimeSe = sampleSeInterval;
    }
    if (follow(soundVoice, config.VoiceVolume, &SoundManager::SetVoiceVolumeRate) && coolTimeVoice <= 0) {
        sound->PlayVoice(sampleVoice);
        coolTimeVoice = sampleVoiceInterval;
    }
}

void UIOptionMenuWindow::UpdateSoundSliderUI()
{
    const auto& sound = SoundManager::GetInstance();
    // Without a sound manager the bars simply show the slider values.
    const float rate = sound ? sound->MasterVolumeRate() : 1;
    UIUtility::SetActiveObjects(refThmbs, rate != 1);
    // The bars show the volume that results from both sliders: a master of 0.5 and a BGM slider of
    // 0.8 fill the bar to 0.4.
    UIUtility::SetProgressBarValue(bgmCalcMasterVolumeUI, rate * soundBgm->Value());
    UIUtility::SetProgressBarValue(seCalcMasterVolumeUI, rate * soundSe->Value());
    UIUtility::SetProgressBarValue(voiceCalcMasterVolumeUI, rate * soundVoice->Value());
    UIUtility::SetProgressBarValue(movieCalcMasterVolumeUI, rate * soundMovie->Value());
}

void UIOptionMenuWindow::SaveConfigIfChangeValue()
{
    if (IsChanged() || GetAssetsQuality() != previousAssetsQuality) SaveConfig();
}

void UIOptionMenuWindow::SaveConfig()
{
    GameConfig& config = Config::GetGameConfig();
    if (IsChanged(fieldDirectMove) && fieldDirectMove->Value() == 1) config.IsFieldCameraTraceUnit = false;
    // Runs before StoreWidgets, so that the widgets it corrects are stored in their corrected
    // state.
    CheckSaveConfigDialog();

    // Both must be read before StoreWidgets, because afterwards widgets and config agree and no
    // change would be found.
    const bool isNewFps = IsChanged(targetFps), isNewScreen = IsChanged(pcFullScreen);
    if (StoreWidgets()) GraphicsConfig::Instance().ApplyConfig();
    if (isNewFps) object.GetScene().time.targetFps = config.Fps;
    if (isNewScreen) object.GetScene().Service<Drawing>().GetDisplay().FillScreen(config.IsPcFullScreen);
    if (const auto& sound = SoundManager::GetInstance()) sound->SetMuteAtConfig(soundMute->Value() == 1);
    ShowResolution();
    // The field menu may not exist, and there is then nothing to adjust.
    if (UIFieldMenu* menu = UIFieldMenu::Current()) {
        menu->ChangeAutoMoveCameraColor();
        menu->ChangeUiFieldScale(config.IsSmallFieldMenu);
        menu->ChangeMiniMapScale(config.IsSmallMiniMap);
    }
}

/// Call before the widgets are stored: tells the player what their changes entail, and corrects options that exclude
/// each other.
void UIOptionMenuWindow::CheckSaveConfigDialog()
{
    // The first case that fits returns, so one save opens at most one dialog and the order of the
    // cases is their priority. Nothing is asked while another dialog is open.
    if (CommonDialogManager::IsCommonDialogOpened()) return;
    if (GetAssetsQuality() != previousAssetsQuality) return AskForDownload();
    if (IsChanged(cacheOption)) return Tell("DIC_OPTION_ALERT_CHANGE_REBOOT_MESSAGE");
    if (IsChanged(createFieldYondel)) return TellOfFieldYondel();
    // A changed createFieldYondel has already returned above, so the stored value matches the
    // widget here. Parts cannot be changed while it is off and are set back to 0.
    if (IsChanged(createYondelParts) && !Config::GetGameConfig().CreateFieldYondel) {
        createYondelParts->SetValue(0);
        return Tell("DIC_OPTION_ALERT_DO_NOT_CHANGE_YONDEL_PARTS");
    }
    // The option changed last wins. Turning the servant on here switches off the yondel and its
    // parts; TellOfFieldYondel handles the opposite case.
    if (IsChanged(createFieldServant) && createFieldServant->Value() != 0 && createFieldYondel->Value() == 1) {
        createFieldYondel->SetValue(0);
        createYondelParts->SetValue(0);
        return Tell("DIC_OPTION_ALERT_CREATE_FIELD_SERVANT_ON");
    }
    if (IsChanged(createYondelParts) || IsChanged(createFieldServant) || IsChanged(graphicsAnotherPlayerDisplay) ||
        IsChanged(createChangeAvaterEffect))
        Tell(afterAreaChange);
}

void UIOptionMenuWindow::AskForDownload()
{
    // Takes the new quality as the reference before the player answers, so the regular check finds
    // no difference and does not ask again.
    previousAssetsQuality = GetAssetsQuality();
    const auto download = [quality = previousAssetsQuality] {
        // The config gets the new quality only here. The lambda holds it by value and does not
        // touch the window, so it works even after the window has closed.
        Config::GetGameConfig().AssetBundelOptionalDownloadPath = quality;
        GameMainObject::RequestDownloadAllAssetInGame();
    };
    const auto takeBack = [this] {
        // The config still has the old quality, so the widget can be reset from it. The reference
        // must follow, or the reset itself would count as a change and bring up the question
        // again.
        assetsQuality->SetValue(GetAssetsQualityIndex(Config::GetGameConfig().AssetBundelOptionalDownloadPath.Value()));
        previousAssetsQuality = GetAssetsQuality();
    };
    Ask("DIC_OPTION_ALERT_CHANGE_DOWNLOAD_ASSETBUNDLE", {.yes = download, .no = WhileAlive(*this, takeBack)});
}

void UIOptionMenuWindow::TellOfFieldYondel()
{
    const bool displacesServant = createFieldYondel->Value() == 1 && createFieldServant->Value() != 0;
    if (displacesServant) createFieldServant->SetValue(0);
    // The window may have closed by the time the player has read the dialog.
    const auto dropParts = [parts = Ref<UIOptionSettingToggleGroup>(createYondelParts)] {
        GameConfig& config = Config::GetGameConfig();
        // Reads the config instead of the widgets, which may be gone. Only parts that are still on
        // without a field yondel need to be dropped.
        if (config.CreateFieldYondel || !config.CreateYondelParts) return;
        config.CreateYondelParts = false;
        if (parts) parts->SetValue(0);
        Tell("DIC_OPTION_ALERT_FORCE_CHANGE_YONDEL_PARTS");
    };
    Tell(displacesServant ? "DIC_OPTION_ALERT_CREATE_FIELD_YONDEL_ON" : afterAreaChange, {.then = dropParts});
}

void UIOptionMenuWindow::OnClose()
{
    // Catches slider moves made since the last OnUpdate, and the save below does not wait for the
    // timer.
    FollowVolumes();
    SaveConfigIfChangeValue();
    Close();
    OpenPreviousWindow();
    previousWindow.reset();
}

void UIOptionMenuWindow::OnClickPowerChange()
{
    // This way out does not pass through OnClose, so pending changes are saved here before the
    // graphics window opens.
    SaveConfigIfChangeValue();
    Close();
    WindowManager::CreateAndOpen<&UIGraphicsSetupWindow::OpenCancelButton>(true);
}

void UIOptionMenuWindow::OnClickFeedOptionButton() { UIFeedOrderOptionWindow::OpenFeedOrderOptionWindow(); }

} // namespace yondel
