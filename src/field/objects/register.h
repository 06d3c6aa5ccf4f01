#pragma once

namespace yondel {

/// Makes the labels and buttons of the field's objects known to templates.
void RegisterFieldObjectComponents();

} // namespace yondel
