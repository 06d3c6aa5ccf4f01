#pragma once
namespace yondel {

/// The action and the badge of the buttons that open and close the chat: in the field menu and in the energy-saving
/// window.
namespace ChatButton {

void Toggle();
bool HasBadge();

} // namespace ChatButton

} // namespace yondel
