#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace engine {
class UITypewriter;
}

namespace yondel {

/// The balloon's layout for one side or for the narrator.
class UIDramaBalloonLayout final : public YondelBehaviour {
public:
    struct BalloonTypeSetting : Record {
        Field<std::string> backSpriteName{"backSpriteName"}, playingAnimName{"playingAnimName"};
        Field<Ref<SceneObject>> partsObject{"partsObject"};
        Field<int> typewriterEffectCharsPerSecond{"typewriterEffectCharsPerSecond", 20};
    };
    /// Starts typing the row's text.
    void Set(const DramaData& row);
    /// Called when a later balloon has opened.
    void StepBack();
    UITypewriter& Typewriter() const;

private:
    Field<Ref<AnimationPlayer>> Anim{"Anim"};
    Field<Ref<UISprite>> backSprite{"backSprite"};
    Field<Ref<UILabel>> TextLabel{"TextLabel"};
    Field<Ref<SceneObject>> TapObject{"TapObject"};
    Field<std::vector<BalloonTypeSetting>> balloonTypeSettings{"balloonTypeSettings"}; // indexed by talkBalloonType
};

/// The balloon of one line. With each later line it moves up and fades, until it disappears.
class UIDramaTalkBalloonItem final : public YondelBehaviour {
public:
    void Set(const DramaData& row);
    void Next();
    void Close();
    /// None while the balloon is closed.
    UIDramaBalloonLayout* ActiveBalloonItem() const { return active.Get(); }
    void OnUpdate() override;

private:
    void Place();

    Field<Ref<UIDramaBalloonLayout>> leftBalloonItem{"leftBalloonItem"}, rightBalloonItem{"rightBalloonItem"},
        narrationBalloonItem{"narrationBalloonItem"};
    Field<int> LastIndex{"LastIndex", 2}; // number of later lines after which the balloon disappears
    Field<float> rise{"rise", 170};       // distance for each later line
    Ref<UIDramaBalloonLayout> active;
    int moveIndex = 0;
    float step = 0; // how many places the balloon has moved up; approaches moveIndex
};

/// The balloons of the most recent lines.
class UIDramaTalkBalloon final : public YondelBehaviour {
public:
    /// Only rows for a speaker or the narrator add a balloon.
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
