#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

struct CharacterLibraryData;

/// The library page with a character's story, and buttons that lead to more.
class CharacterAttribute : public YondelBehaviour {
public:
    void SetUp(const CharacterLibraryData& lib);
    void ClearButton();
    void SetStoryText(const std::string& text);
    /// Adds a line feed after every character whose index is a multiple of `count`, except for index 0.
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
