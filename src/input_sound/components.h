#pragma once

namespace yondel {

/// Makes the components of this folder known to templates.
void RegisterInputSoundComponents();

} // namespace yondel
