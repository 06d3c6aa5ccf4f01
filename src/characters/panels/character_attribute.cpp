/*
 * Shows the story of a library entry and decides which of its buttons can be tapped. SetUp first
 * enables them all through ClearButton, then looks up the introduction by the entry's code and
 * sets the buttons by category. SetStoryText resets the scroll position only when the text
 * changes.
 */
#include "characters/panels/character_attribute.h"

#include "items/libraries/character_library_model.h"
#include "masterdata/database_asset.h"
#include "masterdata/lookup.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"

namespace yondel {

void CharacterAttribute::SetUp(const CharacterLibraryData& lib)
{
    using enum CharacterLibraryModel::LibraryCategory;
    ClearButton();
    const LibraryData& entry = OrEmpty(lib.LibraryData);
    const auto introduction = Find(Master().IntroductionTable, entry.code);
    // Without an introduction the buttons stay enabled, as ClearButton left them.
    if (!introduction) return;
    SetStoryText(UITextAnalysis::Analysis(std::string(introduction->story)));
    const auto category = CharacterLibraryModel::LibraryCategory(entry.category);
    const bool isNoFighter = category == Npc || category == Equipment || category == Material;
    // A hero loses only this button, while an Npc loses all three.
    UIUtility::EnableButton(getItemButton, !isNoFighter && category != Hero && category != Beast);
    UIUtility::EnableButton(evolutionInfoButton, !isNoFighter);
    UIUtility::EnableButton(reviewButton, !isNoFighter);
}

void CharacterAttribute::ClearButton()
{
    for (const Ref<UIButton>& button : {getItemButton, evolutionInfoButton, reviewButton})
        UIUtility::EnableButton(button, true);
}

void CharacterAttribute::SetStoryText(const std::string& text)
{
    if (!storyLabel || storyLabel->Text() == text) return;
    UIUtility::SetLabelText(storyLabel, text);
    if (storyScrollView) storyScrollView->ResetPosition();
}

std::string CharacterAttribute::AddLineFeedCode(std::size_t count, std::string_view text)
{
    std::string broken;
    for (std::size_t index = 0; !text.empty(); ++index) {
        AppendCharacter(broken, TakeCharacter(text));
        // With a count of 3, "abcdefg" breaks after indices 3 and 6, that is after "abcd" and
        // again after "efg". A count of 0 must be ruled out before the division.
        if (index > 0 && count > 0 && index % count == 0) broken += '\n';
    }
    return broken;
}

} // namespace yondel
