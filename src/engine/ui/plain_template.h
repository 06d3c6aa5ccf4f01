#pragma once
#include "engine/object_template.h"

namespace engine {

/// A template that shows a component where none is shipped, so that every window opens, can be looked at and operated.
/// It is made from what the class declares: an object for each field that names one, labelled with the field's name;
/// three for a list; the cell's own for a template of cells; a button for each method that can be called by name.
std::shared_ptr<const ObjectTemplate> PlainTemplate(const ComponentType& type);
template <class T> std::shared_ptr<const ObjectTemplate> PlainTemplate()
{
    return PlainTemplate(*ComponentTypeOf<T>());
}

/// How a component looks in plain templates when its fields don't say enough. The text is that of a template, with a
/// "size"; $name becomes the name of the field that asks for it. A "start" is where in its area the object lies, from
/// the upper left corner: for lists, which grow.
///     PlainLook<UILabel>(R"({ "size": [300, 32], "components": [ { "type": "UILabel", "text": "$name" } ] })");
void PlainLook(const ComponentType& type, std::string_view text);
template <class T> void PlainLook(std::string_view text) { PlainLook(*ComponentTypeOf<T>(), text); }

/// A component, as a template writes it, that every cell made from a Template field gets besides its own.
void PlainCellsHave(std::string_view component);
/// Fields that plain templates leave empty, in whatever class they are.
void PlainWithout(std::initializer_list<std::string_view> fields);

} // namespace engine
