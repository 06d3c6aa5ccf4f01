#pragma once
#include "core/ui_utility.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_manager.h"

namespace yondel {

/// During a presentation in one of the yondel's editors: hides the menus around the editor and keeps the player from
/// tapping the editor itself until the scope is left, also when the routine in it is stopped or fails.
class [[nodiscard]] Undisturbed {
public:
    /// `cover` lies over the whole editor and takes its taps.
    Undisturbed(WindowBase& editor, Ref<SceneObject> cover) : editor(&editor), cover(std::move(cover)) { Set(true); }
    ~Undisturbed() { Set(false); }
    Undisturbed(const Undisturbed&) = delete;

private:
    void Set(bool on) const
    {
        UIUtility::SetActive(cover, on);
        if (!editor) return;
        WindowManager::SetTemporarilyHideWindow(*editor, WindowIndex::FieldMenu, on);
        WindowManager::SetTemporarilyHideWindow(
            *editor, WindowIndex::GameMenu, on, GameMenuTemporarilyHideInfo::CloseState);
    }

    Ref<WindowBase> editor;
    Ref<SceneObject> cover;
};

} // namespace yondel
