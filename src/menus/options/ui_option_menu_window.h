/*
 * Declares the options window, which is a window and a set of option settings in one object, so
 * its handlers can act on inherited settings directly. Input reaches it through the functions
 * listed in its handlers and back key. Init takes the tab to start with.
 */
#pragma once
#include "menus/options/option_settings.h"
#include "ui/widget/tabs.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The player's options. Changes are stored automatically, a moment later.
class UIOptionMenuWindow final : public WindowBase, public OptionSettings {
public:
    enum class OptionTabType { SountSetting, GameSetting, GraphicSetting, OthersSetting, PcSetting, AutoPilotSetting };

    UIOptionMenuWindow();
    WindowTag GetTags() const override { return WindowTag::Field; }
    void Open() override;
    void Init(OptionTabType initTab);
    void SaveConfigIfChangeValue();

    void OnClose();
    // Both buttons go through the same call and differ only in the flag, so they cover the same
    // set of notifications.
    void OnClickPushNotifyAllOn() { SetAllPushNotifies(true); }
    void OnClickPushNotifyAllOff() { SetAllPushNotifies(false); }
    void OnChangePushNotifyIgnoreTime() { CorrectQuietHours(); }
    void OnChangeValueResolution();
    void OnClickPowerChange();
    void OnClickFeedOptionButton();

private:
    static constexpr float saveCheckInterval = 0.25f;

    void OnCreate() override;
    void OnAppear() override;
    void OnUpdate() override;
    void Load();
    void ShowTab(OptionTabType tab);
    void ShowResolution();
    void FollowVolumes();
    void UpdateSoundSliderUI();
    void SaveConfig();
    void CheckSaveConfigDialog();
    void AskForDownload();
    void TellOfFieldYondel();

    Field<std::vector<Ref<UIToggle>>> toggleTabs{"toggleTabs"};
    Field<std::vector<Ref<SceneObject>>> objTabViews{"objTabViews"};
    // Sliders and bars don't match one to one: the master volume has a slider but no bar, and the
    // movie volume has a bar but no slider.
    Slider soundMasterVolume{"soundMasterVolume"}, soundBgm{"soundBgm"}, soundSe{"soundSe"}, soundVoice{"soundVoice"};
    // Bars for the volumes that result from the master volume and each slider.
    Field<Ref<UIProgressBar>> bgmCalcMasterVolumeUI{"bgmCalcMasterVolumeUI"},
        seCalcMasterVolumeUI{"seCalcMasterVolumeUI"}, voiceCalcMasterVolumeUI{"voiceCalcMasterVolumeUI"},
        movieCalcMasterVolumeUI{"movieCalcMasterVolumeUI"};
    Field<std::vector<Ref<SceneObject>>> refThmbs{"refThmbs"};
    Field<Ref<UIPopupList>> pcResolutionList{"pcResolutionList"};
    using Options = UIOptionMenuWindow;
    // Functions are listed by member pointer, so renaming one without changing this list stops the
    // build.
    Handlers<&Options::OnClose, &Options::OnClickPushNotifyAllOn, &Options::OnClickPushNotifyAllOff,
        &Options::OnChangePushNotifyIgnoreTime, &Options::OnChangeValueResolution, &Options::OnClickPowerChange,
        &Options::OnClickFeedOptionButton>
        handlers;
    // The back key takes the same path as the OnClose handler.
    BackKey<&Options::OnClose> backKey;

    Tabs<OptionTabType> tabs;
    std::string previousAssetsQuality; // the stored one, or the one just offered for download
    float saveCheckTimer = 0;
    // Sound effects and voice count separately, so a sample of one doesn't hold back the other. At
    // 0 a sample may be played at once.
    float coolTimeSe = 0, coolTimeVoice = 0; // seconds until a sample may be played again
};

} // namespace yondel
