#pragma once

namespace yondel {

/// The components and shaders of effects/, presentation/ and rendering/.
void RegisterEffectComponents();

} // namespace yondel
