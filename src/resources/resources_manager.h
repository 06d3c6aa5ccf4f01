#pragma once
#include "core/common.h"
#include "resources/window_index.h"

#include "engine/component.h"
#include "engine/object_template.h"

#include <functional>

namespace yondel {

using TemplateAction = std::function<void(std::shared_ptr<const ObjectTemplate>)>;

/// Loads what features name by id or code.
class ResourcesManager : public SingletonClass<ResourcesManager> {
public:
    /// `onResult` is called once, during the call or in a later frame, with none when there is no template.
    void DataLoad(WindowIndex index, TemplateAction onResult);
    void DataLoad(ResourceID id, TemplateAction onResult);
    /// Of the template, below the content's root; empty when the id has none.
    static std::string PathOf(WindowIndex index);
    static std::string PathOf(ResourceID id);
};

/// The class that shows a window or shared widget: from what it declares, a plain template is made where none is
/// shipped.
void SetPlainClass(WindowIndex index, const ComponentType& type);
void SetPlainClass(ResourceID id, const ComponentType& type);
template <class T, class Id> void RegisterFor(Id id) { SetPlainClass(id, *ComponentTypeOf<T>()); }
/// The first window that this class shows.
std::optional<WindowIndex> WindowShownBy(const ComponentType& type);

} // namespace yondel
