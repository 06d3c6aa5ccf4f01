#pragma once
#include "engine/ui/layout/thing.h"

// What dressing.cpp, dressing_controls.cpp and dressing_boxes.cpp share.
namespace engine::dressing {

using Flow = Element::Flow;
using Parent = Surroundings::Parent;
using Name = Thing::Name;

const char* PivotName(Vec2 share);
/// Adds a widget of the element's size.
Element::Part& AddWidget(Element& element, std::string_view type, Json::Object values = {});
Element::Part& AddPlate(
    Element& element, std::string_view fill, float radius = theme::radius, Json::Object values = {});
void AddTouch(Element& element);
bool HasWidget(const Element& element);
/// Adds an element that covers all of this one and takes no room.
Element& AddOverlay(Element& element, const char* name);
Element& AddInner(Element& element, const char* name);
/// Adds an element that becomes no object and only arranges its children.
Element& AddBox(Element& element, Flow flow, Vec2 padding = Vec2(0));

/// Gives a layout's element its widgets; has a method for each kind of item, such as a button or a list.
class Dresser {
public:
    Dresser(Thing& thing, Element& element, const Surroundings& around, bool asSample);
    Dressed Dress();

private:
    std::optional<float> Side(const char* low, const char* high) const;
    float Setting(const char* name, float otherwise) const { return float(thing.settings[name].Number(otherwise)); }
    std::string Fill(const char* otherwise) const;
    Json Calls(Element& on);

    /// Makes an element the object of the first field of this role; returns the field's class.
    const ComponentType* Take(Role role, Element& on);
    Element::Part& TakePart(Role role, Element& on, std::string_view otherwise, Json::Object values = {});
    void AddPanel(Element& on, Json::Object values = {});

    struct TextStyle {
        float font;
        float align;
        std::string color;
        bool hasEdge = false;
    };
    TextStyle LabelStyle() const;
    TextStyle CaptionStyle() const;
    void Label(Element& label, const ComponentType* type, const TextStyle& style);
    /// The text on a control: its caption, or the label that its line names.
    Element& Caption(Element& parent, const TextStyle& style);
    bool HasCaption() const { return thing.caption || thing.Named(Role::Label); }
    /// Adds a caption with a margin at its sides. Everything else on the control is drawn over it.
    void PaddedCaption(const TextStyle& style, float margin = theme::padding);
    void Button();
    void MakeButton(const ComponentType* type);
    std::string FirstName() const;
    void Toggle();
    /// A box with the caption beside it; returns the element that is seen in the box while it is ticked.
    Element& Tick();
    /// A check box whose tick is shown and hidden by code.
    void CheckBox();

    /// Makes the element a coloured plate that marks the item around it as chosen.
    void Mark();
    void Input(Role role);
    void Gauge(Role role);
    bool IsPicture() const;
    void Picture();

    /// Sets how the box arranges its children, which depends on the kind of the item.
    void Arrange(Element& box);
    void Container(bool isButton = false);
    void Pack(Element& box);

    /// Turns an element into the table in which code places its cells.
    void Table(Element& table);

    /// A recessed area whose content scrolls; returns the element that clips it.
    Element& View();
    void List();
    void Scroll();

    /// The whole screen, whatever its shape: each child has its own place on it.
    void Screen();
    void Board();
    void TitleBar(Element& board);

    /// Binds the fields that have no object yet to the item's own object.
    void TakeRest();
    void Measure();

    Thing& thing;
    Element& element;
    const Surroundings& around;
    const bool asSample;
    const theme::Tone* const tone;
    const theme::Size& size;
    Dressed result;
    std::set<const Element*> named; // elements that have their name from a field
};

} // namespace engine::dressing
