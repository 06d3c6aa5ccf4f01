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
/// The same for looking at a layout: without the game's code, with words in its labels and a few cells in its lists.
std::shared_ptr<const ObjectTemplate> SampleTemplate(const ComponentType& type);
/// In a sample, the tags of the pages that show in turn begin with this and are equal.
constexpr std::string_view samplePageTag = "page of ";

/// A template written by hand in the place of a layout. Its "size" is the room that it takes in those of others.
void PlainLook(const ComponentType& type, std::string_view text);
template <class T> void PlainLook(std::string_view text) { PlainLook(*ComponentTypeOf<T>(), text); }

/// Components that each cell of a list gets besides its own: where the list goes down, and where it goes across.
void PlainCellsHave(std::string_view down, std::string_view across);
/// Fields that stay empty unless a layout names them, in whatever class they are.
void PlainWithout(std::initializer_list<std::string_view> fields);

} // namespace engine
