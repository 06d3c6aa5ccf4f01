/*
 * Dresses the things a player reads or operates: labels, buttons, toggles, check boxes, inputs,
 * gauges and pictures. A method typically takes the component type for its role, builds plates and
 * child boxes, then adds a part that refers to those children by "#" and their id. Texts go
 * through Label, mostly by way of Caption, and Button and CheckBox both finish in MakeButton. The
 * sizes come from size, the colours from tone or the theme, and result.inside tells the children
 * whether they lie over the terrain.
 */
#include "engine/ui/layout/dresser.h"

#include "engine/graphics/text_layout.h"
#include "engine/text.h"
#include "engine/ui/layout/layout_helpers.h"

#include <cmath>

namespace engine::dressing {

// Texts start at the left where they stand beside or below others, as in cells, rows and scrolled
// content, and are centred elsewhere. A named side overrules both.
Dresser::TextStyle Dresser::LabelStyle() const
{
    const bool isLeft = around.inCell || around.parent == Parent::Row || around.parent == Parent::Scroll;
    return {size.font, Side("left", "right").value_or(isLeft ? 0 : 0.5f),
        thing.settings["color"].Text((tone ? *tone : theme::tones[0]).text), around.overTerrain};
}

// A single character on a round button is a sign and is drawn 1.4 times as large; other captions
// stop at a font of 44. Length is counted in UTF-16 units, so "✕" counts as one although it takes
// several bytes. A bare caption has no plate behind it, so it gets the tone's colour and an
// outline.
Dresser::TextStyle Dresser::CaptionStyle() const
{
    const bool isBare = thing.Is("bare"),
               isSign = thing.Is("round") && thing.caption && Utf16Length(*thing.caption) == 1;
    return {isSign ? size.font * 1.4f : std::min(size.font, 44.0f), 0.5f,
        (isBare && tone ? *tone : theme::tones[0]).text, isBare};
}

// Serves both a label that is the element itself and a caption inside another element. The number
// of lines, the growth and the measuring of translations apply to the first case alone. The
// UILabel or the field's own type is added last, and callers rely on that when they change
// parts.back().
void Dresser::Label(Element& label, const ComponentType* type, const TextStyle& style)
{
    const bool isOwn = &label == &element, scrolls = isOwn && around.parent == Parent::Scroll;
    std::string text = thing.caption.value_or("");
    // The caption is also its own text key, since a server's texts may have other words for it, in another language for
    // instance.
    const auto isLetter = [](char c) { return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); };
    // Texts without a Latin letter, such as "12:30", get no key. The key is stored before a "DIC_"
    // text is emptied below, as it would be lost otherwise.
    if (std::ranges::any_of(text, isLetter)) label.Add("UICaption", {{"key", text}});
    if (text.starts_with("DIC_")) text.clear();
    // An estimate from the number of characters, with 0.4 of the font size to spare.
    const float length = float(Utf16Length(text)) * style.font * theme::letterWidth + style.font * 0.4f;
    // A description has room for two lines, which hold three in smaller letters.
    const bool isDescription = !thing.caption && label.name.find("escription") != label.name.npos;
    // A caption that is 2.3 times the longest width gets ceil(2.3) = 3 lines. Line breaks in the
    // text can raise the height further, but not this number.
    const float lines = isOwn ? Setting("lines", isDescription ? 2 : std::ceil(length / theme::longestCaption)) : 1;
    label.least = {
        text.empty() ? theme::labelWidth * style.font / theme::sizes[0].font : std::min(length, theme::longestCaption),
        std::max(lines, float(Split(text, "\n").size())) * style.font * theme::lineHeight};
    // A translation may be longer than the caption.
    if (const std::string shown = isOwn && UICaption::textOf ? UICaption::textOf(text) : ""; !shown.empty()) {
        // Measured without wrapping, to find the width at which the translation stays whole. It is
        // a wish, so least stays as it is.
        const TextLayout whole(shown, {.size = style.font, .overflow = TextOverflow::Grow}, {});
        label.wanted = std::min(whole.Size().x, theme::longestCaption);
    }
    label.fills[0] = label.fills[1] = true;
    // Without a caption, or with a field through which code may change the text, the final length
    // is unknown, so the label takes free width.
    if (isOwn && (type || !thing.caption)) label.grow.x = 1;
    // Text in scrolled content hangs from its top, so that it grows downwards as lines are added.
    if (isOwn) label.pivot.y = scrolls ? 1 : Side("bottom", "top").value_or(0.5f);
    // Comes after the measuring, so the sample words don't change the size of the label.
    if (asSample && !thing.caption) text = label.name == "label" ? "Text" : InWords(label.name);
    Json::Object values{{"text", text}, {"fontSize", int(style.font)}, {"color", style.color},
        {"align", style.align == 0   ? "Left"
                  : style.align == 1 ? "Right"
                                     : "Center"}};
    if (scrolls) values.emplace_back("overflow", "GrowHeight");
    if (lines == 1 && !scrolls) {
        values.emplace_back("maxLines", 1);
        // In a packed column the height of the label counts, so it must not grow into spare room.
        label.takesSpare = label.pivot.y == 0.5f && !(isOwn && around.isPacked && around.parent == Parent::Column);
    }
    if (style.hasEdge) values.insert(values.end(), {{"effect", "Outline"}, {"effectColor", theme::outline}});
    // The outline grows with the letters: a font of 28 gives a distance of 2.
    values.emplace_back("effectDistance", Json::Array(2, Json(double(style.font) / 14)));
    AddWidget(label, type ? type->name : "UILabel", std::move(values));
}

// The children are a std::list, so the reference and the pointer kept in result.inner stay valid
// when more children are added.
Element& Dresser::Caption(Element& parent, const TextStyle& style)
{
    Element& label = parent.children.emplace_back(Element{.id = element.id + ".label", .name = "label"});
    Label(label, Take(Role::Label, label), style);
    result.inner.push_back(&label);
    return label;
}

// The box of its own keeps the margin away from the element's other children.
void Dresser::PaddedCaption(const TextStyle& style, float margin)
{
    Caption(AddBox(element, Flow::Layers, {margin, 0}), style);
}

// Picks one of three bodies: a container for other kinds, a picture, or a plain button with a
// caption. The click itself is added at the end, as MakeButton puts its overlay in front of the
// children that exist by then.
void Dresser::Button()
{
    const ComponentType* type = Take(Role::Button, element);
    if (thing.kind != "button" && !thing.kind.empty() && thing.kind != "picture") {
        Container(true);
    } else if (!thing.caption && (thing.kind == "picture" || (!thing.Named(Role::Label) && IsPicture()))) {
        Picture();
    } else {
        const bool isRound = thing.Is("round");
        // A plain button with nothing to show gets words from the first method it calls, or from
        // its name if it calls none.
        if (!HasCaption() && thing.children.empty() && !thing.Is("bare") && !thing.Is("shade"))
            thing.caption = InWords(thing.calls.empty() ? FirstName() : thing.calls.front().method);
        element.least = {isRound ? size.control : size.buttonWidth, size.control};
        // Fixes both sides to size.control; with a radius of half that, the plate is a circle.
        if (isRound) element.fixed = element.least;
        if (around.parent == Parent::Tabs || around.stretches) element.grow.x = 1;
        if (thing.Is("shade") || thing.Is("bare"))
            AddPlate(element, Fill(theme::shade), 0);
        else
            AddPlate(element,
                Fill(around.parent == Parent::Tabs || result.inside.areChoices ? theme::tab : theme::tones[0].plate),
                isRound ? size.control / 2 : theme::radius, {{"raised", true}});
        Take(Role::Sprite, element);
        if (HasCaption()) PaddedCaption(CaptionStyle(), isRound ? 6 : theme::padding);
        if (!thing.Is("bare")) result.inside.overTerrain = false;
    }
    MakeButton(type);
}

void Dresser::MakeButton(const ComponentType* type)
{
    AddTouch(element);
    Take(Role::Collider, element);
    // The parts are a std::list, so this reference still holds when the values are changed below.
    Element::Part& button = element.Add(type ? type->name : "UIButton",
        {{"onClick", Calls(element)},
            {"disabled", Json::Object{{"color", Json::Array{0.5, 0.5, 0.5, thing.kind == "cell" ? 1 : 0.6}}}}});
    if (!result.inside.areChoices || thing.kind == "check") return;
    Element& chosen = AddOverlay(element, "chosen");
    AddPlate(chosen, theme::chosenTab, thing.Is("round") ? size.control : theme::radius, {{"raised", true}});
    // Moves the overlay from the last place to the first among the children, so that it comes
    // before the caption.
    element.children.splice(element.children.begin(), element.children, std::prev(element.children.end()));
    // The button now colours the overlay instead of itself, so the grey for the disabled state is
    // replaced by clear.
    button.values.Set("target", "#" + chosen.id);
    button.values.Set("disabled", Json::Object{{"color", theme::clear}});
}

// Falls back to the first name that has a scope, and is empty if there is neither.
std::string Dresser::FirstName() const
{
    const auto first = std::ranges::find_if(thing.names, [](const Name& name) { return name.scope; });
    return !element.name.empty() || first == thing.names.end() ? element.name : first->path;
}

// Needs a name for the Toggle role, whose type becomes the added part. Inside tabs, or with a
// kind, the toggle is a plate with a lit overlay; otherwise it is a tick box. Either way the mark
// starts clear, and the part refers to it as activeSprite.
void Dresser::Toggle()
{
    const ComponentType* type = Take(Role::Toggle, element);
    const bool isTab = around.parent == Parent::Tabs || !thing.kind.empty();
    if (!HasCaption() && isTab && thing.children.empty()) thing.caption = InWords(element.name);
    std::string mark;
    if (isTab) {
        AddPlate(element, Fill(theme::tab));
        Element& chosen = AddOverlay(element, "mark");
        AddPlate(chosen, theme::chosenTab, theme::radius, {{"raised", true}, {"color", theme::clear}});
        mark = chosen.id;
        element.least = {size.buttonWidth * 0.6f, size.control};
        if (around.parent == Parent::Tabs) element.grow.x = 1;
        if (HasCaption()) PaddedCaption(CaptionStyle(), 8);
        if (!thing.kind.empty() && thing.kind != "button")
            Arrange(*(result.content = &AddBox(element, Flow::Layers, Vec2(theme::padding))));
        result.inside.overTerrain = false;
    } else {
        Element& tick = Tick();
        // Relies on Tick adding the mark's plate as its last part.
        tick.parts.back().values.Set("color", theme::clear);
        mark = tick.id;
    }
    AddTouch(element);
    // Toggles of one tabs box share the number that Arrange made; 0 stands for those outside tabs.
    element.Add(type->name, {{"activeSprite", "#" + mark}, {"onChange", Calls(element)},
                                {"group", around.parent == Parent::Tabs ? around.tabGroup : 0}});
}

Element& Dresser::Tick()
{
    AddWidget(element, "UIWidget");
    element.least.y = size.control * 0.85f;
    element.fills[0] = HasCaption();
    Element& row = AddBox(element, Flow::Row);
    // With a control size of 100 the box is 64 wide, and the padding of 10 on each side leaves 44
    // for the mark.
    Element& box = row.children.emplace_back(
        Element{.id = element.id + ".box", .fixed = Vec2(size.control * 0.64f), .padding = Vec2(10)});
    const bool isRound = thing.Is("round");
    AddPlate(box, theme::well, isRound ? size.control : 14, {{"rim", theme::inputRim}});
    Element& tick = AddInner(box, "mark");
    AddPlate(tick, theme::tones[1].text, isRound ? size.control : 8);
    if (HasCaption()) Caption(row, {size.font, 0, theme::tones[0].text, around.overTerrain}).grow.x = 1;
    return tick;
}

void Dresser::CheckBox()
{
    const ComponentType* type = Take(Role::Button, element);
    Element& tick = Tick();
    // These fields go to the mark instead of the element, so that code which shows or hides them
    // affects the tick alone.
    for (const Role role : {Role::Sprite, Role::Widget, Role::Holder})
        if (thing.Named(role)) Take(role, tick);
    MakeButton(type);
}

void Dresser::Mark()
{
    AddPlate(element, Fill(theme::chosenTab), theme::radius, {{"raised", true}});
    // As an overlay it takes no room in the parent, and its neighbours are drawn over it.
    element.fills[0] = element.fills[1] = element.isOverlay = element.liesBehind = true;
}

void Dresser::Input(Role role)
{
    const ComponentType* type = Take(role, element);
    const float lines = Setting("lines", 1);
    // A growing input counts as long, except in a row, where "grow" concerns the width.
    const bool isLong = lines > 1 || (thing.Is("grow") && around.parent != Parent::Row);
    // Each line after the first adds one line height, so three lines add two.
    element.least = {size.buttonWidth * 1.4f, size.control + (lines - 1) * size.font * theme::lineHeight};
    element.grow.x = 1;
    AddPlate(element, theme::well, theme::radius, {{"rim", theme::inputRim}});
    AddTouch(element);
    // An empty caption is not a missing one: it keeps Label from putting sample words into the
    // input.
    if (!thing.caption) thing.caption = "";
    Element& row = AddBox(element, Flow::Row, {theme::padding + 4, 12});
    Element& label = Caption(row, {size.font, 0, theme::tones[0].text});
    // Drops the width that Label estimated; the label takes what the row has left.
    label.least.x = 0;
    label.grow.x = 1;
    label.fills[1] = true;
    label.takesSpare = false; // the label keeps its distance from the rim
    if (isLong) {
        label.pivot.y = 1;
        // The label's widget is its last part. Label limited it to one line, which the next call
        // replaces.
        label.parts.back().values.Set("pivot", "Top");
        label.parts.back().values.Set("maxLines", 0);
    }
    Element::Part& part = element.Add(type->name, {{"label", "#" + label.id}});
    part.values.Set(role == Role::Input ? "onSubmit" : "onChange", Calls(element));
    if (role == Role::Input && isLong) part.values.Set("onReturn", "NewLine");
    if (role == Role::Popup) {
        // The label before it takes the free width, which pushes the arrow to the right end.
        Element& arrow = row.children.emplace_back(Element{.fixed = Vec2(size.font)});
        AddWidget(arrow, "UILabel", {{"text", "▼"}, {"color", theme::inputRim}});
    }
}

void Dresser::Gauge(Role role)
{
    const ComponentType* type = Take(role, element);
    const bool isSlider = role != Role::Progress;
    element.least = {size.buttonWidth, isSlider ? size.control * 0.8f : size.gauge};
    element.grow.x = 1;
    AddWidget(element, "UIWidget");
    // The track of a slider is inset by 0.3 of the control size on each side, half the thumb's
    // width of 0.6, so a thumb centred on either end stays inside the element.
    Element& track = AddInner(isSlider ? AddBox(element, Flow::Layers, {size.control * 0.3f, 0}) : element, "track");
    // Gives the track the same id with and without the extra box.
    track.id = element.id + ".track";
    if (isSlider) track.fixed.y = size.gauge * 0.7f;
    const bool isBare = thing.Is("bare"); // lies over another gauge, which must be seen through the track of this one
    AddPlate(track, isBare ? theme::clear : theme::track, size.gauge);
    Element& front = AddOverlay(track, "front");
    AddPlate(front, isBare && tone ? tone->plate : Fill(theme::gauge), size.gauge, {{"raised", true}});
    Take(Role::Sprite, front);
    Element::Part& part = element.Add(
        type->name, {{"background", "#" + track.id}, {"foreground", "#" + front.id}, {"onChange", Calls(element)}});
    if (asSample) part.values.Set("value", 0.6);
    if (isSlider) {
        element.Add("BoxCollider");
        Element& thumb = element.children.emplace_back(
            Element{.id = element.id + ".thumb", .name = "thumb", .fixed = Vec2(size.control * 0.6f)});
        AddPlate(thumb, theme::thumb, size.control, {{"raised", true}});
        part.values.Set("thumb", "#" + thumb.id);
    }
    if (HasCaption()) Caption(element, {size.font * 0.8f, 0.5f, theme::tones[0].text, true});
    // The colour behind a text changes as the gauge fills, so texts inside get an outline.
    result.inside.overTerrain = true;
}

bool Dresser::IsPicture() const
{
    return thing.kind == "picture" || (thing.kind.empty() && (thing.Named(Role::Sprite) || thing.Named(Role::Texture) ||
                                                                 thing.Is("shade") || thing.Is("bar")));
}

void Dresser::Picture()
{
    element.least = Vec2(size.picture);
    result.inside.overTerrain = true;
    // Things on a picture are sized like those around it, not by the picture's own size.
    result.inside.size = around.size;
    if (const Name* texture = thing.Named(Role::Texture)) {
        const bool isFilledByCode = texture->scope != nullptr;
        const ComponentType* type = Take(Role::Texture, element);
        // Code would supply this texture, so the sample shows a plain plate in its place.
        if (asSample && isFilledByCode)
            AddPlate(element, theme::well);
        else
            AddWidget(element, type->name);
    } else if (thing.Is("shade") || thing.Is("clock")) {
        element.least = Vec2(0);
        const Json::Object clock{{"kind", "Filled"}, {"isClock", true}};
        // A shade directly on a screen has square corners.
        const float radius = thing.Is("round") ? size.picture : around.parent == Parent::Screen ? 0 : theme::radius;
        AddPlate(element, Fill(theme::shade), radius, thing.Is("clock") ? clock : Json::Object());
    } else if (thing.Is("bar")) {
        element.least = {size.buttonWidth, size.gauge};
        element.grow.x = 1;
        AddPlate(
            element, Fill(theme::gauge), size.gauge, {{"kind", "Filled"}, {"raised", true}, {"track", theme::track}});
    } else if (HasCaption()) { // a tag: a small plate with a text
        element.least = Vec2(size.font * 1.5f);
        AddPlate(element, Fill(theme::tones[0].plate), size.font);
    } else {
        const bool isColored = tone || thing.Is("bare") || thing.settings.Find("color");
        AddPlate(element, Fill(theme::well), thing.Is("round") ? size.picture : theme::radius,
            {{"standsIn", (!isColored && thing.Named(Role::Sprite)) || (asSample && thing.Is("bare"))}});
    }
    Take(Role::Sprite, element);
    if (HasCaption()) PaddedCaption(CaptionStyle(), thing.Is("bare") ? 0 : size.font * 0.3f);
}

} // namespace engine::dressing
