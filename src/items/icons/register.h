#pragma once
namespace yondel {

/// Registers what templates need for a UIItemDataIcon.
void RegisterItemIcons();

} // namespace yondel
