#pragma once
#include "core/common.h"

#include "engine/scene_object.h"

namespace yondel {

/// Base of the game's components.
class YondelBehaviour : public Component {
public:
    /// Hides the whole object at once and destroys it.
    void DeleteThisObject();
};

/// A note that an author left in a template.
class TemplateCommentPlus final : public Component {};

/// Makes the components of this folder known to templates.
void RegisterCoreComponents();

} // namespace yondel
