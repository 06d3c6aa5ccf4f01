#pragma once
namespace yondel {

/// The button that opens and closes the chat, wherever it stands.
namespace ChatButton {

void Toggle();
bool HasBadge();

} // namespace ChatButton

} // namespace yondel
