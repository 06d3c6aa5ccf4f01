#pragma once
#include "menus/photo/sns_dialogs.h"

namespace yondel {

/// Shares what the player sees. Each routine ends when its dialog has closed.
namespace ScreenshotSharing {

/// What is kept out of the picture.
using Hidden = std::vector<Ref<SceneObject>>;

/// `onTaken` is called between the picture and the dialog.
Routine ToSns(Hidden hidden, UISnsConfirmDialog::SnsType type, std::string title, std::string description,
    std::function<void()> onTaken = {});
/// A player whose account is not linked to the site is told how to link it.
Routine ToFellary(Hidden hidden, std::function<void()> onTaken = {});
bool IsFellaryLinked();

} // namespace ScreenshotSharing

} // namespace yondel
