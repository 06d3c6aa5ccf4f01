#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

#include "engine/ui/ui_progress_bar.h"

namespace yondel {

/// Volumes, and which of the game's figures are shown.
class DebugMenu final : public WindowBase {
public:
    void Open() override;

private:
    void OnSeChange();
    void OnBgmChange();
    void OnActivate_DisplayFps();
    void OnActivate_MemMonitor();
    void OnActivate_DebugConsole();
    void Btn_Viewer();
    void Btn_Close() { Close(); }

    Field<Ref<UISlider>> seVolumeSlider{"seVolumeSlider"}, bgmVolumeSlider{"bgmVolumeSlider"};
    Field<Ref<UILabel>> seVolumeLabel{"seVolumeLabel"}, bgmVolumeLabel{"bgmVolumeLabel"};
    using Self = DebugMenu;
    Handlers<&Self::OnSeChange, &Self::OnBgmChange, &Self::OnActivate_DisplayFps, &Self::OnActivate_MemMonitor,
        &Self::OnActivate_DebugConsole, &Self::Btn_Viewer, &Self::Btn_Close>
        handlers;
};

/// On what a window shows to nobody: it hides whenever it comes up.
class DebugUIControl final : public YondelBehaviour {
public:
    static bool Enable() { return isEnabled; }
    static void SetEnable(bool enable);

private:
    void OnEnable() override;
    static inline bool isEnabled = true;
};

/// A part of old scenes that goes at once.
class DebugProfiling final : public Component {
    void OnCreate() override;
};

/// Shifts the device's date, to see what belongs to a season.
class DebugAdjustLocalTime final : public YondelBehaviour {
    void OnStart() override;
    void OnChangeInput();

    Field<Ref<UIInput>> input{"input"};
    Handlers<&DebugAdjustLocalTime::OnChangeInput> handlers;
};

/// Remembers a game server's address. It isn't used for any connection.
class DebugActionServerSelector final : public YondelBehaviour {
public:
    void LoadValue();
    void SaveValue();
    void SetActionSv() {}

    Field<std::string> actionSvHost{"actionSvHost"};
    Field<std::int32_t> actionSvPort{"actionSvPort"};

private:
    void OnCreate() override;
    Field<Ref<SceneObject>> referencedGameMainObject{"referencedGameMainObject"};
};

/// Holds a stick and does nothing with it.
class DebugPad final : public Component {
    Field<Ref<SceneObject>> m_root{"m_root"};
};

} // namespace yondel
