#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace engine {
class UITypewriter;
}

namespace yondel {

/// A balloon as one side has it, or the narrator.
class UIDramaBalloonLayout final : public YondelBehaviour {
public:
    struct BalloonTypeSetting : Record {
        Field<std::string> backSpriteName{"backSpriteName"}, playingAnimName{"playingAnimName"};
        Field<Ref<SceneObject>> partsObject{"partsObject"};
        Field<int> typewriterEffectCharsPerSecond{"typewriterEffectCharsPerSecond", 20};
    };
    /// Begins to type the row.
    void Set(const DramaData& row);
    /// A later balloon has opened.
    void StepBack();
    UITypewriter& Typewriter() const;

private:
    Field<Ref<AnimationPlayer>> Anim{"Anim"};
    Field<Ref<UISprite>> backSprite{"backSprite"};
    Field<Ref<UILabel>> TextLabel{"TextLabel"};
    Field<Ref<SceneObject>> TapObject{"TapObject"};
    Field<std::vector<BalloonTypeSetting>> balloonTypeSettings{"balloonTypeSettings"}; // by talkBalloonType
};

/// One line. It rises and pales with each later one, until it goes.
class UIDramaTalkBalloonItem final : public YondelBehaviour {
public:
    void Set(const DramaData& row);
    void Next();
    void Close();
    /// None while it is closed.
    UIDramaBalloonLayout* ActiveBalloonItem() const { return active.Get(); }
    void OnUpdate() override;

private:
    void Place();

    Field<Ref<UIDramaBalloonLayout>> leftBalloonItem{"leftBalloonItem"}, rightBalloonItem{"rightBalloonItem"},
        narrationBalloonItem{"narrationBalloonItem"};
    Field<int> LastIndex{"LastIndex", 2}; // for so many lines it stays
    Field<float> rise{"rise", 170};       // with each of them
    Ref<UIDramaBalloonLayout> active;
    int moveIndex = 0;
    float step = 0; // follows moveIndex
};

/// The balloons of the last lines.
class UIDramaTalkBalloon final : public YondelBehaviour {
public:
    /// Rows that nobody speaks leave all as it is.
    void Request(const DramaData& row);
    void Close();
    bool IsActiveTypewriterEffect() const;
    void FinishTypewriterEffect();

private:
    UIDramaTalkBalloonItem& GetAvailableBalloonItem();

    Field<Ref<SceneObject>> listItemRoot{"listItemRoot"};
    Field<Template<UIDramaTalkBalloonItem>> balloonItemTemplate{"balloonItemTemplate"};
    std::vector<Ref<UIDramaTalkBalloonItem>> itemList;
};

} // namespace yondel
