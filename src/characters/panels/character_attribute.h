#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

struct CharacterLibraryData;

/// The page of the library that tells who somebody is, and leads to more.
class CharacterAttribute : public YondelBehaviour {
public:
    void SetUp(const CharacterLibraryData& lib);
    void ClearButton();
    void SetStoryText(const std::string& text);
    /// A line feed after each character whose index is a multiple of the count, but the first.
    static std::string AddLineFeedCode(std::size_t count, std::string_view text);

    std::function<void()> onTapCrossStory, onTapStory, onTapGetItem, onTapEvolutionInfo, onTapReview;
    void OnClickCrossStory() { SafeInvoke(onTapCrossStory); }
    void OnClickStory() { SafeInvoke(onTapStory); }
    void OnClickGetItem() { SafeInvoke(onTapGetItem); }
    void OnClickEvolution() { SafeInvoke(onTapEvolutionInfo); }
    void OnClickReview() { SafeInvoke(onTapReview); }

private:
    Field<Ref<UIButton>> getItemButton{"getItemButton"}, evolutionInfoButton{"evolutionInfoButton"},
        reviewButton{"reviewButton"};
    Field<Ref<UIScrollView>> storyScrollView{"storyScrollView"};
    Field<Ref<UILabel>> storyLabel{"storyLabel"};
    Handlers<&CharacterAttribute::OnClickCrossStory, &CharacterAttribute::OnClickStory,
        &CharacterAttribute::OnClickGetItem, &CharacterAttribute::OnClickEvolution, &CharacterAttribute::OnClickReview>
        handlers;
};

} // namespace yondel
