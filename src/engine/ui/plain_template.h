#pragma once
#include "engine/object_template.h"

namespace engine {

/// The template of a class, made from its layout (ui/layout/layout_text.h) and from what it declares. Without a layout
/// its fields and handlers are arranged on a board, so that every window opens and can be operated. Each field that
/// names an object gets one, seen or not; a list that the layout doesn't name gets three.
/// Throws Error(Format) with file and line when the layout doesn't fit the class.
std::shared_ptr<const ObjectTemplate> PlainTemplate(const ComponentType& type);
template <class T> std::shared_ptr<const ObjectTemplate> PlainTemplate()
{
    return PlainTemplate(*ComponentTypeOf<T>());
}
/// The template for previews of a layout: without the game's code, with words in its labels and a few cells in its
/// lists.
std::shared_ptr<const ObjectTemplate> SampleTemplate(const ComponentType& type);
/// In a sample, pages that are shown in turn have the same tag, which begins with this.
constexpr std::string_view samplePageTag = "page of ";

/// Sets a template written by hand, used instead of a layout. Its "size" is the room that it takes in the layouts of
/// others.
void PlainLook(const ComponentType& type, std::string_view text);
template <class T> void PlainLook(std::string_view text) { PlainLook(*ComponentTypeOf<T>(), text); }

/// Sets the components that each cell of a list gets besides its own: in lists that go down, and in those that go
/// across.
void PlainCellsHave(std::string_view down, std::string_view across);
/// Names fields that stay empty in every class unless its layout names them.
void PlainWithout(std::initializer_list<std::string_view> fields);

} // namespace engine
