#pragma once

namespace yondel {

/// Registers the labels and buttons of the field's objects, so that templates can use them.
void RegisterFieldObjectComponents();

} // namespace yondel
