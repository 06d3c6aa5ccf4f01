#pragma once
#include "engine/scene.h"

#include <string>

namespace engine {

/// A scene with a screen and a player's finger, for tests: no window, no device, and time moves only by Frames.
///     UIStage stage;
///     stage.Make(R"({ "components": [ { "type": "UIPanel" } ], "children": [ ... ] })");
///     stage.Tap("close");
///     EXPECT_EQ(stage.Text("title"), "Mails");
/// An object is named by its name or a path "a/b" (a b anywhere below an a); only what is active and not hidden counts.
/// What isn't there, lies beyond the screen or is covered throws an Error that says so. Lists scroll to what is tapped.
class UIStage {
public:
    explicit UIStage(int width = 1440, int height = 1080);
    virtual ~UIStage();
    Scene scene;

    void Frames(int count = 1, float seconds = 1.0f / 30) { scene.Frames(count, seconds); }
    /// Runs frames for this many seconds.
    void Seconds(float seconds);

    SceneObject& Make(std::string_view templateText, Transform* parent = nullptr);
    SceneObject& Find(std::string_view name);
    bool Shows(std::string_view name) const;
    /// The tag of an empty object that gives the one above it a further name: a button is found by its field and by its
    /// handler.
    static constexpr const char* aliasTag = "alias";
    template <class T> T& Get(std::string_view name)
    {
        SceneObject& object = Find(name);
        if (T* found = object.Get<T>()) return *found;
        throw Error(ErrorKind::None, std::string(name) + " has no such component");
    }
    /// The text of the label on the object, or of the first one below it.
    std::string Text(std::string_view name);

    void Tap(std::string_view name) { Tap(Find(name)); }
    void Tap(SceneObject& object);
    void Press(SceneObject& object, int finger = 0);
    void Release(int finger = 0);
    /// Drags from the object's middle, by units of the interface, in several frames; then lifts the finger.
    void Drag(std::string_view name, Vec2 way, int frames = 5);
    void Back(); // presses the device's back key
    /// Saves what the player would see as a PNG file, for looking at it during development.
    void SavePicture(const std::string& path);

    /// Where the object is touched, in pixels.
    Vec2 PointOn(SceneObject& object);
    void Down(Vec2 pixels, int finger = 0);
    void Move(Vec2 pixels, int finger = 0);
    void Up(Vec2 pixels, int finger = 0);

private:
    Vec2 finger[20] = {};
};

/// Registers the components that templates may name.
void RegisterUI();

} // namespace engine
