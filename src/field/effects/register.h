#pragma once

namespace yondel {

/// Registers the components and shaders of effects/, presentation/ and rendering/.
void RegisterEffectComponents();

} // namespace yondel
