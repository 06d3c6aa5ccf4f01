/*
 * Connects the widgets of a debug menu and some small components to the sound manager, the debug
 * displays, the clock and the stored preferences. Opening the menu copies the volumes from the
 * sound manager to the sliders, and the slider callbacks send changes back. The toggle callbacks
 * share one helper, which passes the state of the current toggle on to DebugManager.
 */
#include "tools/debug/developer_components.h"

#include "core/game_time.h"
#include "core/player_prefs.h"
#include "input_sound/sound/sound_manager.h"
#include "tools/debug_manager.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {

void DebugMenu::Open()
{
    WindowBase::Open();
    const auto& sound = SoundManager::GetInstance();
    // Without a sound manager both sliders are hidden and the method ends before it reads any
    // volume.
    UIUtility::SetActive(Ref<Component>(seVolumeSlider), bool(sound));
    UIUtility::SetActive(Ref<Component>(bgmVolumeSlider), bool(sound));
    if (!sound) return;
    seVolumeSlider->SetValue(sound->SeVolumeRate());
    bgmVolumeSlider->SetValue(sound->BgmVolumeRate());
    seVolumeLabel->SetText(Format("{0:f3}", sound->SeVolumeRate()));
    bgmVolumeLabel->SetText(Format("{0:f3}", sound->BgmVolumeRate()));
}

void DebugMenu::OnSeChange()
{
    if (const auto& sound = SoundManager::GetInstance()) sound->SetSeVolumeRate(seVolumeSlider->Value());
    // Stands outside the condition, so the label follows the slider even when there is no sound
    // manager.
    seVolumeLabel->SetText(Format("{0:f3}", seVolumeSlider->Value()));
}

void DebugMenu::OnBgmChange()
{
    if (const auto& sound = SoundManager::GetInstance()) sound->SetBgmVolumeRate(bgmVolumeSlider->Value());
    bgmVolumeLabel->SetText(Format("{0:f3}", bgmVolumeSlider->Value()));
}

namespace {

void Switch(DebugManager::OptionTypes type)
{
    // The callbacks receive no argument, so the state comes from the current toggle; without one,
    // nothing is switched.
    if (const auto& toggle = UIToggle::current) DebugManager::ShowUI(type, toggle->Value());
}

} // namespace

void DebugMenu::OnActivate_DisplayFps()
{
    Switch(DebugManager::DebugInfo);
    Switch(DebugManager::FPS);
}
void DebugMenu::OnActivate_MemMonitor() { Switch(DebugManager::MemMonitor); }
void DebugMenu::OnActivate_DebugConsole() { Switch(DebugManager::DebugConsole); }
void DebugMenu::Btn_Viewer() { object.GetScene().Load("_GraphicScene"); }

void DebugUIControl::SetEnable(bool enable)
{
    // The exchange stores the new flag and yields the old one, so a call that changes nothing ends
    // before the scene is searched.
    if (std::exchange(isEnabled, enable) == enable) return;
    for (DebugUIControl* control : Scene::Current().All<DebugUIControl>(true)) control->object.SetActive(enable);
}
void DebugUIControl::OnEnable() { object.SetActive(false); }

void DebugProfiling::OnCreate() { object.GetScene().Destroy(&object); }

namespace {
constexpr auto datePattern = "yyyy/MM/dd HH:mm";
}

void DebugAdjustLocalTime::OnStart()
{
    input->SetValue(Calendar(LocalTime::Now(), Zone::Local).Text(datePattern));
    LocalTime::ResetAdjustTime();
}

void DebugAdjustLocalTime::OnChangeInput()
{
    // Text that doesn't match the pattern, such as a half-typed date, leaves the earlier
    // adjustment in force.
    if (const auto date = Calendar::Parse(input->Value(), datePattern))
        LocalTime::AdjustTime(date->Instant(Zone::Local));
}

namespace {
constexpr auto hostKey = "DebugActionServerSelectoractionSvHost", portKey = "DebugActionServerSelectoractionSvPort";
}

void DebugActionServerSelector::OnCreate()
{
    if (referencedGameMainObject) LoadValue();
}
void DebugActionServerSelector::LoadValue()
{
    // The present field values serve as defaults, so a key that was never saved leaves its field
    // as it was.
    actionSvHost = MyPlayerPrefs::GetString(hostKey, actionSvHost);
    actionSvPort = MyPlayerPrefs::GetInt(portKey, actionSvPort);
}
void DebugActionServerSelector::SaveValue()
{
    MyPlayerPrefs::SetString(hostKey, actionSvHost);
    MyPlayerPrefs::SetInt(portKey, actionSvPort);
}

} // namespace yondel
