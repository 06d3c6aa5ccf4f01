#pragma once
namespace yondel {

/// What templates need to hold a UIItemDataIcon.
void RegisterItemIcons();

} // namespace yondel
