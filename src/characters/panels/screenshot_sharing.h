#pragma once
#include "menus/photo/sns_dialogs.h"

namespace yondel {

/// Shares screenshots. Each routine ends when its dialog has closed.
namespace ScreenshotSharing {

/// Objects to hide in the screenshot.
using Hidden = std::vector<Ref<SceneObject>>;

/// `onTaken` is called between the screenshot and the dialog.
Routine ToSns(Hidden hidden, UISnsConfirmDialog::SnsType type, std::string title, std::string description,
    std::function<void()> onTaken = {});
/// If the player's account isn't linked to the site, a window explains how to link it.
Routine ToFellary(Hidden hidden, std::function<void()> onTaken = {});
bool IsFellaryLinked();

} // namespace ScreenshotSharing

} // namespace yondel
