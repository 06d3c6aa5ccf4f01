/*
 * Finds characters by a part of their name and moves the player's story progress to a chosen
 * point. The search fills the first list; a click there fills the second with that character's
 * stories, and a click on a story sends a command that sets the progress flag.
 */
#include "tools/debug/pages/ui_debug_character_story.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "tools/debug_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"

#include <set>

namespace yondel {

void UIDebugCharacterStoryCell::Setup(const std::string& displayName, std::function<void()> onClickSelect)
{
    nameLabel->SetText(displayName);
    OnClickSelect = std::move(onClickSelect);
}

void UIDebugCharacterStory::OnClickSearchButton()
{
    std::vector<Row<CharacterData>> found;
    std::set<std::uint64_t> seen;
    ForEach(Master().CharacterTable, [&](const CharacterData& data) {
        // The insertion comes first on purpose: it marks the base code as seen whether or not the
        // row passes the other tests, so each character is judged by its first row and listed at
        // most once. An empty search text matches every name.
        if (seen.insert(data.baseCharacterCode).second && !CharacterTableHelper::IsMonster(data.baseCharacterCode) &&
            data.name.find(characterNameInput->Value()) != std::string_view::npos)
            found.push_back(&data);
    });
    characters.Fill(searchedCharacterCellTable, characterCellPrefab, found,
        [this](UIDebugCharacterStoryCell& cell, const Row<CharacterData>& data) {
            cell.Setup(std::string(data->name), [this, code = data->baseCharacterCode] { OnCharacterSelected(code); });
        });
}

namespace {

// Sets one flag in the category for story progress: index 3 and value 20 make a command that ends
// in "3 20". The dialog opens from the command's callback and repeats the command.
void GoToStory(std::uint64_t index, std::uint64_t value)
{
    const std::string command = Format(
        "flag set {0} {1} {2}", UserFlagModel::GetCategory(UserFlagKey::StoryProgressCategory).Category, index, value);
    DebugManager::SendDebugCommand(command, [command] { CommonDialogManager::Open_Ok(command + "を送信しました。"); });
}

} // namespace

void UIDebugCharacterStory::OnCharacterSelected(std::uint64_t baseCharacterCode)
{
    stories.Fill(searchedStoryCellTable, storyCellPrefab,
        All(Master().CharacterStoryTable, Is(&CharacterStoryData::baseCharacterCode, baseCharacterCode)),
        [](UIDebugCharacterStoryCell& cell, const Row<CharacterStoryData>& story) {
            cell.Setup(
                std::string(story->title), [index = story->index, value = story->value] { GoToStory(index, value); });
        });
}

} // namespace yondel
