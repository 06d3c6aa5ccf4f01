#pragma once

namespace yondel {

/// Registers the components of models and model views for templates.
void RegisterCharacterModels();

} // namespace yondel
