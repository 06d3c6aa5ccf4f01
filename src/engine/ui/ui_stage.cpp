/*
 * Drives a scene from tests by posting touch and key events and then running frames in which the
 * scene handles them. Objects are looked up by name or path, then PointOn turns one into a pixel
 * position, after checking that a touch there would reach it. Tap, Press and Drag build on that
 * and on Down, Move and Up, which only queue events: a caller that uses those three directly must
 * run frames itself.
 */
#include "engine/ui/ui_stage.h"

#include "engine/graphics/drawing.h"
#include "engine/input/raw_input.h"
#include "engine/physics/physics.h"
#include "engine/screen.h"
#include "engine/ui/into_sight.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"

namespace engine {
namespace {

/// With `gaps`, other objects may stand between the steps of the path.
SceneObject* SearchIn(const std::vector<Transform*>& list, std::string_view path, bool gaps, bool begins = true)
{
    const auto slash = path.find('/');
    for (Transform* at : list) {
        const auto* rect = at->object.Get<UIRect>();
        // Skips the whole branch, so nothing below an inactive or hidden object is found either.
        if (!at->object.Active() || (rect && rect->Hidden())) continue;
        SceneObject* found = nullptr;
        // The next step of the path must be a direct child unless gaps is set, since begins is
        // then false and the search goes no deeper. For "a/b" and a tree in which a holds x and x
        // holds b, the strict pass fails at x, while the one with gaps goes on to b.
        if (at->object.name == path.substr(0, slash))
            found = slash == path.npos ? &at->object : SearchIn(at->Children(), path.substr(slash + 1), gaps, gaps);
        if (!found && begins) found = SearchIn(at->Children(), path, gaps);
        if (found) return found;
    }
    return nullptr;
}

SceneObject* Search(const Scene& scene, std::string_view path)
{
    // A strict match anywhere beats a loose one, even if the loose one comes earlier in the tree.
    SceneObject* exact = SearchIn(scene.Roots(), path, false);
    return exact ? exact : SearchIn(scene.Roots(), path, true);
}

} // namespace

UIStage::UIStage(int width, int height)
{
    RegisterUI();
    SetScreenSize({width, height});
    scene.Service<TouchInput>();
    scene.Service<UIScreen>();
}
UIStage::~UIStage() = default;

void UIStage::Seconds(float seconds)
{
    // The small tolerance keeps rounding from adding a frame: 0.4 seconds at 1/30 each are 12
    // frames.
    for (const double end = scene.time.realNow + seconds; scene.time.realNow < end - 1e-6;) Frames();
}

SceneObject& UIStage::Make(std::string_view text, Transform* parent)
{
    return scene.Make(*ObjectTemplate::Parse(text, "test.prefab"), parent);
}

bool UIStage::Shows(std::string_view name) const { return Search(scene, name) != nullptr; }

SceneObject& UIStage::Find(std::string_view name)
{
    // An alias stands for its parent, so the parent is what gets tapped or read.
    if (SceneObject* found = Search(scene, name))
        return found->tag == aliasTag ? found->transform.Parent()->object : *found;
    throw Error(ErrorKind::None, "no active object is named " + std::string(name));
}

std::string UIStage::Text(std::string_view name)
{
    SceneObject& object = Find(name);
    const auto* label = object.FirstBelow<UILabel>();
    if (!label) throw Error(ErrorKind::None, std::string(name) + " shows no text");
    return label->Text();
}

Vec2 UIStage::PointOn(SceneObject& object)
{
    UIScreen& screen = scene.Service<UIScreen>();
    const auto middle = [](const BoxCollider& box) { return box.transform.WorldPoint(box.center); };
    const std::vector<BoxCollider*> boxes = object.Below<BoxCollider>();
    // Scrolls to an object that its list cuts off, as a player would.
    const auto* panel = boxes.empty() ? nullptr : boxes[0]->object.Above<UIPanel>();
    // Must come before the positions are taken below, as scrolling moves the boxes.
    if (panel && !panel->Shows(middle(*boxes[0]))) BringIntoSight(object);

    std::string obstacle = "nothing there takes a touch";
    for (const BoxCollider* box : boxes) {
        const Vec2 place(middle(*box)), pixels = screen.ToPixels(place);
        const SceneObject* taker = screen.Hit(pixels);
        // If no box can be touched, the message gives the reason found for the last one.
        if (!screen.Bounds().Contains(place))
            obstacle = "it lies beyond the screen";
        else if (taker == &box->object)
            return pixels;
        else if (taker)
            obstacle = taker->name + " covers it";
    }
    throw Error(ErrorKind::None, object.name + " can't be touched: " + obstacle);
}

void UIStage::Tap(SceneObject& object)
{
    const Vec2 point = PointOn(object);
    scene.Service<TouchInput>().ForgetLastTap(); // a test means each of its taps, however quick
    Down(point);
    Up(point);
    Frames(2);
}

void UIStage::Press(SceneObject& object, int number)
{
    scene.Service<TouchInput>().ForgetLastTap();
    Down(PointOn(object), number);
    Frames();
}

void UIStage::Release(int number)
{
    // Lifts the finger at the place that Down or Move set last.
    Up(finger[number], number);
    Frames();
}

void UIStage::Drag(std::string_view name, Vec2 way, int frames)
{
    // Turns units into pixels: 100 units at 2 units per pixel are 50 pixels.
    const Vec2 from = PointOn(Find(name)), whole = way / scene.Service<UIScreen>().UnitsPerPixel();
    Down(from);
    Frames();
    for (int i = 1; i <= frames; ++i) {
        // Counts from the start, not from the last step, so rounding doesn't add up and the last
        // move covers the full way.
        Move(from + whole * (static_cast<float>(i) / static_cast<float>(frames)));
        Frames();
    }
    Up(from + whole);
    Frames();
}

void UIStage::Back()
{
    scene.Service<TouchInput>().ForgetLastTap();
    RawInput& input = scene.Service<RawInput>();
    input.Post(KeyEvent{.key = Key::Escape});
    input.Post(KeyEvent{.key = Key::Escape, .down = false});
    Frames(2);
}

void UIStage::SavePicture(const std::string& path)
{
    SavePng(scene.Service<Drawing>().TakePicture({0.35f, 0.45f, 0.4f, 1}), path);
}

void UIStage::Down(Vec2 pixels, int number)
{
    finger[number] = pixels;
    scene.Service<RawInput>().Post(TouchEvent{number, TouchPhase::Began, pixels, scene.time.realNow});
}
void UIStage::Move(Vec2 pixels, int number)
{
    finger[number] = pixels;
    scene.Service<RawInput>().Post(TouchEvent{number, TouchPhase::Moved, pixels, scene.time.realNow});
}
void UIStage::Up(Vec2 pixels, int number)
{
    scene.Service<RawInput>().Post(TouchEvent{number, TouchPhase::Ended, pixels, scene.time.realNow});
}

} // namespace engine
