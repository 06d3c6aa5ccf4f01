/*
 * Declares four independent pieces of the battle HUD: wave and victory text, the active boost, the
 * menu buttons and the movement stick. Each reaches its labels and objects through Field members
 * that pair a C++ member with a string key. The buttons are bound through a Handlers list.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "input_sound/input/virtual_stick.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Shows the wave and the condition for victory.
class UIBattleInformation final : public YondelBehaviour {
public:
    // Either number may be absent; the other overload takes finished text instead.
    void Setup(std::optional<std::uint32_t> currentWave, std::optional<std::uint32_t> maxWave);
    void Setup(const std::string& clearMissionText);

private:
    void ShowBoard(bool isNew);

    Field<Ref<SceneObject>> startRootObject{"startRootObject"}, waveRoot{"waveRoot"};
    Field<Ref<UILabel>> waveLabel{"waveLabel"}, clearMissionLabel{"clearMissionLabel"};
};

/// Shows the active item that makes monsters join more often.
class UIBattleBoostItem final : public YondelBehaviour {
public:
    void OnUpdateBoostItem(std::uint32_t result, std::uint32_t value);

private:
    void OnCreate() override;

    Field<Ref<SceneObject>> boostRoot{"boostRoot"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, itemEffectValueLabel{"itemEffectValueLabel"},
        itemValueEffectLabel{"itemValueEffectLabel"};
};

/// The chat button and, for developers, the debug tools.
class UIBattleMenu final : public YondelBehaviour {
public:
    void OnClickChat();
    void OnClickBattleMenu();
    void OnClickBattleDebugMenu();
    void OnClickOpenBattleMonitor();

private:
    void OnCreate() override;

    Field<Ref<SceneObject>> developerRoot{"developerRoot"};
    Field<Template<SceneObject>> monitorPrefab{"monitorPrefab"};
    // The click methods are template arguments here, so renaming or removing one without changing
    // this list fails to compile.
    Handlers<&UIBattleMenu::OnClickChat, &UIBattleMenu::OnClickBattleMenu, &UIBattleMenu::OnClickBattleDebugMenu,
        &UIBattleMenu::OnClickOpenBattleMonitor>
        handlers;
    Ref<WindowBase> battleMonitorWindow;
};

class UIBattleVirtualStick final : public YondelBehaviour {
public:
    // Deactivates the whole object; this class has no counterpart that turns it on again.
    void NotifyResultStart() { object.SetActive(false); }
    bool isReverse = false;

private:
    void OnUpdate() override;

    // The key differs from the member's name, so the two must be changed separately.
    Field<Ref<UIVirtualStick>> virtualStick{"m_virtualStick"};
    Field<float> deadZoneX{"deadZoneX", 0.15f};
};

} // namespace yondel
