#pragma once
namespace yondel {

/// The action and the badge of every button that opens and closes the chat.
namespace ChatButton {

void Toggle();
bool HasBadge();

} // namespace ChatButton

} // namespace yondel
