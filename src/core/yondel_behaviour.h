#pragma once
#include "core/common.h"

#include "engine/scene_object.h"

namespace yondel {

/// Base of the game's components.
class YondelBehaviour : public Component {
public:
    /// Hides the object at once and destroys it at the end of the frame.
    void DeleteThisObject();
};

/// A comment that an author left in a template.
class TemplateCommentPlus final : public Component {};

/// Registers the components of this folder, so that templates can use them.
void RegisterCoreComponents();

} // namespace yondel
