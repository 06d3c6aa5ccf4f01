#pragma once
#include "engine/ui/ui_widget.h"

#include <functional>

// Components that adapt a layout to what is only known while it is shown, such as the size of the screen.
namespace engine {

/// Keeps its object at a side of the screen, or in its middle, and no larger than the screen is.
class UIScreenPlace final : public Component {
public:
    void OnEnable() override { Follow(); }
    void OnLateUpdate() override;

private:
    void Follow();
    Field<Pivot> side{"side", Pivot::Center};
    Field<Vec2> size{"size", Vec2(0)};
    Field<float> margin{"margin"};
    Field<bool> shrinks{"shrinks"}; // on screens narrower than 16:9, so that neighbours keep their distance
    Field<bool> covers{"covers"};   // its widget takes the size of the screen
    Vec2 screen{0};
    float scale = 1;
};

/// Lines the active children of its object up, so that hidden ones leave no gap and those that grow make room.
class UIFlow final : public Component {
public:
    void OnLateUpdate() override;

private:
    Field<bool> across{"across"};
    Field<Vec2> size{"size", Vec2(0)};
    Field<float> gap{"gap"}, margin{"margin"};
    Field<float> justify{"justify"}; // 0: at the start, 1: at the end
    Field<bool> fits{"fits"};        // for columns: the plate behind the children is only as high as the visible ones
    struct Item {
        Transform* transform;
        float before, length; // distance from the item's start to its object, and to its end
        bool operator==(const Item&) const = default;
    };
    std::vector<Item> placed, found;
};

/// Makes a table smaller when its cells stand in one row that doesn't scroll and has no room for them all.
class UIRowSqueeze final : public Component {
public:
    void OnStart() override;

private:
    void Squeeze();
    Field<Vec2> size{"size", Vec2(0)};
    Vec3 place{0}; // where the layout has put the table
};

/// Gives the label of its object the text of a key, unless code has given it another text. Without a key, the label's
/// own text is the key.
class UICaption final : public Component {
public:
    static inline std::function<std::string(std::string_view key)> textOf;
    /// Changes whenever keys may have got other texts.
    static inline std::function<unsigned()> textsVersion;
    void OnEnable() override;

private:
    Field<std::string> key{"key"};
};

/// Shows the label of its object only while a list has no entries.
class UIWhenEmpty final : public Component {
public:
    void OnLateUpdate() override;

private:
    Field<Ref<SceneObject>> list{"list"};
};

} // namespace engine
