#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace engine {
class UISlider;
}

namespace yondel {

/// Lets the player choose how many: with a slider, with plus and minus, or by typing. Its template may leave out any of
/// them.
///     countPicker->Setup({.most = owned}, 1, [this] { ShowPrice(countPicker->Count()); });
class CountPicker : public YondelBehaviour {
public:
    struct Range {
        std::uint32_t least = 0, most = 0;
        std::uint32_t step = 1;                   // of plus and minus
        std::optional<std::uint32_t> sliderEnd{}; // what the whole slider stands for, when that is more than `most`
        bool slidesToZero = false;                // below `least`
        std::uint32_t leastTyped = 0;             // but for an empty text
        bool isInWholeSteps = false;              // whatever is slid to or typed
    };
    /// `onChange` is called now and after all that the player does, also when the count stays. It belongs to the
    /// window or cell that the picker is part of.
    void Setup(const Range& newRange, std::uint32_t firstCount, std::function<void()> onChange = {});

    std::uint32_t Count() const { return count; }
    /// Within the range.
    void SetCount(std::int64_t wanted);
    /// Counts from the next change on.
    void SetMost(std::uint32_t most) { range.most = most; }
    /// While it is false the player can only take away.
    bool mayRise = true;

    void OnClickIncrease() { SetCount(std::int64_t{count} + range.step); }
    void OnClickDecrease() { SetCount(std::int64_t{count} - range.step); }
    void OnClickMax() { SetCount(range.most); }

    void OnCreate() override;

private:
    void OnSlide();
    void OnTyped();
    void Choose(std::int64_t wanted, std::uint32_t least);
    void Show();
    std::uint32_t SliderEnd() const { return range.sliderEnd.value_or(range.most); }

    Field<Ref<UISlider>> slider{"slider"};
    Field<Ref<UIInput>> countInput{"countInput"};
    Handlers<&CountPicker::OnClickIncrease, &CountPicker::OnClickDecrease, &CountPicker::OnClickMax> handlers;

    Range range;
    std::uint32_t count = 0;
    std::function<void()> changed;
};

} // namespace yondel
