/*
 * Shares one background among the lobby's windows and switches between the music of the field and
 * that of the lobby and battles. The static list of windows acts as a count of users: the
 * background opens with the first and closes when the last is gone. Play notes the field's music
 * in the battle manager before replacing it, and Leave reads it back from there.
 */
#include "yondel/lobby/background_menu.h"

#include "input_sound/sound/sound_manager.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/yondel_battle_manager.h"

namespace yondel {

void YondelBattleBackGroundMenu::ShowBackgroundForWindow(WindowBase& window)
{
    // A window is entered once however often it asks, so a single HideBackgroundForWindow is
    // enough to release it.
    if (std::ranges::count(windows, Ref<WindowBase>(&window)) == 0) windows.emplace_back(&window);
    WindowManager::CreateAndOpen(WindowIndex::YondelBattleBackGroundMenu);
}

void YondelBattleBackGroundMenu::HideBackgroundForWindow(WindowBase& window)
{
    // Empty references are removed as well; otherwise a window that went away without hiding its
    // background would keep it open.
    std::erase_if(windows, [&](const Ref<WindowBase>& user) { return !user || user == &window; });
    if (windows.empty()) WindowManager::Close(WindowIndex::YondelBattleBackGroundMenu);
}

namespace {

/// The music of the lobby and of battles. Any other music is the field's, which Leave restores.
constexpr int battleMusic[] = {419, 420, 421, 422, 423, 424, 120, 340, 140};

} // namespace

void YondelBattleMusic::Play(int id)
{
    const auto& sound = SoundManager::GetInstance();
    const auto& manager = YondelBattleManager::GetInstance();
    if (!sound) return;
    // Only music outside the list is noted. If 55 is playing when 419 is requested, 55 is kept as
    // the field's; a later change from 419 to 420 leaves it at 55.
    if (manager && std::ranges::count(battleMusic, sound->PlayBGMID()) == 0) manager->FieldBGMId = sound->PlayBGMID();
    SoundManager::PlayStateBGM(std::uint32_t(id));
}

void YondelBattleMusic::Leave()
{
    if (WindowManager::IsActiveWindow(WindowIndex::YondelBattleTopMenu))
        return Play(YondelBattleManager::BGM_MenuInPvP);
    const auto& manager = YondelBattleManager::GetInstance();
    if (manager) SoundManager::PlayStateBGM(std::uint32_t(manager->FieldBGMId));
}

} // namespace yondel
