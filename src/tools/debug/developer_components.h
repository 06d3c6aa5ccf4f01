#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

#include "engine/ui/ui_progress_bar.h"

namespace yondel {

/// Sets the volumes, and switches the displays of frame rate, memory and log.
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

/// For widgets that must never be visible: hides its object whenever that is activated.
class DebugUIControl final : public YondelBehaviour {
public:
    static bool Enable() { return isEnabled; }
    static void SetEnable(bool enable);

private:
    void OnEnable() override;
    static inline bool isEnabled = true;
};

/// Exists in old scenes only; removes its object at once.
class DebugProfiling final : public Component {
    void OnCreate() override;
};

/// Sets the date that the game takes for the device's, to test seasonal content.
class DebugAdjustLocalTime final : public YondelBehaviour {
    void OnStart() override;
    void OnChangeInput();

    Field<Ref<UIInput>> input{"input"};
    Handlers<&DebugAdjustLocalTime::OnChangeInput> handlers;
};

/// Stores a game server's address, which no connection uses.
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

/// Refers to a stick, and has no function.
class DebugPad final : public Component {
    Field<Ref<SceneObject>> m_root{"m_root"};
};

} // namespace yondel
