#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace engine {
class UISlider;
}

namespace yondel {

/// Lets the player choose a count with a slider, with plus and minus buttons, or by typing. Templates may leave out any
/// of these.
///     countPicker->Setup({.most = owned}, 1, [this] { ShowPrice(countPicker->Count()); });
class CountPicker : public YondelBehaviour {
public:
    struct Range {
        std::uint32_t least = 0, most = 0;
        std::uint32_t step = 1;                   // the change by the plus and minus buttons
        std::optional<std::uint32_t> sliderEnd{}; // the count at the slider's end, if that is more than `most`
        bool slidesToZero = false;                // the slider reaches 0 even if `least` is more
        std::uint32_t leastTyped = 0;             // the least count that can be typed; an empty text gives `least`
        bool isInWholeSteps = false;              // every count is a multiple of `step`
    };
    /// `onChange` is called now, after every input of the player and after SetCount, even if the count stays. It
    /// belongs to the window or cell that the picker is part of.
    void Setup(const Range& newRange, std::uint32_t firstCount, std::function<void()> onChange = {});

    std::uint32_t Count() const { return count; }
    /// Sets the count, limited to the range.
    void SetCount(std::int64_t wanted);
    /// Applies from the next change of the count on.
    void SetMost(std::uint32_t most) { range.most = most; }
    /// If false, the player can only lower the count.
    bool mayRise = true;
    /// Set this to false where a new count changes what the player has chosen elsewhere. Then a typed text counts only
    /// when they have finished: on the way from 3 to 2 it is empty.
    bool followsTyping = true;

    void OnClickIncrease() { SetCount(std::int64_t{count} + range.step); }
    void OnClickDecrease() { SetCount(std::int64_t{count} - range.step); }
    void OnClickMax() { SetCount(range.most); }

    void OnCreate() override;

private:
    void OnSlide();
    void OnTyping();
    void OnTyped();
    std::optional<std::int64_t> TypedCount() const;
    void Choose(std::int64_t wanted, std::uint32_t least);
    void Limit(std::int64_t wanted, std::uint32_t least);
    void Show();
    void ShowOutsideOfText();
    std::uint32_t SliderEnd() const { return range.sliderEnd.value_or(range.most); }

    Field<Ref<UISlider>> slider{"slider"};
    Field<Ref<UIInput>> countInput{"countInput"};
    Handlers<&CountPicker::OnClickIncrease, &CountPicker::OnClickDecrease, &CountPicker::OnClickMax> handlers;

    Range range;
    std::uint32_t count = 0;
    std::function<void()> changed;
};

} // namespace yondel
