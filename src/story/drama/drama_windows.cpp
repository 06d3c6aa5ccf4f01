/*
 * Fills the windows that lie above a drama: a question with its choices, the backlog and
 * documents. A question separates its heading and time limit from the real choices, builds a
 * button for each of these and hands the chosen branch back through a callback. The backlog
 * collects spoken lines while the drama runs and builds its list only when it is opened.
 */
#include "story/drama/drama_windows.h"

#include "characters/character_inventory_info.h"
#include "core/ui_utility.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/person_table_helper.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "social/chat/chat_log_model.h"
#include "story/drama/drama_cast.h"
#include "ui/motion/running_numbers.h"
#include "ui/widgets.h"

#include "engine/ui/touch.h"

namespace yondel {
namespace {

// Empty if the code belongs to no character or the character has no icon. If the player owns the
// character and the person asks for an inventory check, the icon comes from the owned one.
std::optional<IconData> GetIconData(std::uint64_t npcCode)
{
    const auto npc = FieldNpcTableHelper::GetFieldNpcData(npcCode);
    if (!npc) return std::nullopt;
    Row<PersonTableData> person = npc->personData;
    if (const auto owned = DramaCast::OwnedCharacter(*npc); owned && person->ShouldCheckForInventory())
        person = OrEmpty(owned->Data()).personData;
    const Row<IconData> icon = OrEmpty(person).icon;
    return icon ? std::optional(*icon) : std::nullopt;
}

/// Removes the choice with this index from the list and returns its text.
std::optional<std::string> Take(std::vector<DramaChoice>& choices, std::int32_t index)
{
    // Finds the first match only.
    const auto found = std::ranges::find(choices, index, &DramaChoice::index);
    if (found == choices.end()) return std::nullopt;
    std::string text = std::move(found->text);
    choices.erase(found);
    return text;
}

} // namespace

void UIDramaQuestionListItem::Set(const DramaChoice& choice, std::function<void()> onChosen)
{
    textLabel->SetText(choice.text);
    onSelected = std::move(onChosen);
}

bool UIDramaQuestionList::Open(
    const DramaData& row, std::vector<DramaChoice> questions, std::function<void(std::int32_t)> onSelected)
{
    // Heading and limit are taken out first, so what remains are real branches. A text with
    // nothing but "<-1/Which?>" therefore leaves an empty list and opens nothing.
    const std::string heading = Take(questions, DramaChoice::heading).value_or("");
    const bool hasLimit = Take(questions, DramaChoice::timeLimit).has_value();
    if (questions.empty()) return false;
    object.SetActive(true);
    TouchInput::Get().IgnoreQuickTaps(object); // a tap for the next text must not choose an answer
    ShowHeading(row.dramaCharacterCode, heading);
    UpdateEventRemainingTime(hasLimit ? UserFlagModel::GetCategory(UserFlagKey::CategoryPerPlayerEventEndTime)
                                            .GetValue(UserFlagKey::IndexPerPlayerEventEndTime)
                                      : 0);
    items.Fill(lineUp, itemTemplate, questions, [&](UIDramaQuestionListItem& item, const DramaChoice& choice) {
        // The index is copied because `choice` refers to an element of `questions`, which is gone
        // once Open returns, long before a button is pressed.
        item.Set(choice, [this, onSelected, index = choice.index] {
            onSelected(index);
            Close();
        });
    });
    return true;
}

void UIDramaQuestionList::ShowHeading(std::uint64_t speaker, const std::string& heading)
{
    // Exactly one of the two labels is visible: the one beside the icon, or the centred one if the
    // speaker has none.
    const auto icon = GetIconData(speaker);
    UIUtility::SetActive(characterIcon, icon.has_value());
    if (icon) characterIcon->Set(icon);
    UIUtility::SetActive(questionLabel, icon.has_value());
    UIUtility::SetActive(centerQuestionLabel, !icon);
    (icon ? questionLabel : centerQuestionLabel)->SetText(heading);
}

void UIDramaQuestionList::UpdateEventRemainingTime(std::int64_t endSeconds)
{
    // Zero hides the display, both for a question without a limit and for an end time that isn't
    // set. Otherwise the seconds are turned into milliseconds, so 90 becomes 90000.
    UIUtility::SetActive(eventRemainingTimeRoot, endSeconds != 0);
    if (endSeconds != 0)
        UIRemainingTimeExtend::SafeSet(eventRemainingTime, static_cast<std::uint64_t>(endSeconds) * 1000,
            UIRemainingTime::FormatType::PerPlayerEventEndTime);
}

void UIDramaQuestionList::Close()
{
    characterIcon->Clear();
    object.SetActive(false);
}

void UIDramaHistoryItem::Set(Row<DramaData> row)
{
    const auto npc = FieldNpcTableHelper::GetFieldNpcData(row->dramaCharacterCode);
    nameLabel->SetText(npc ? std::string(npc->name) : ChatLogModel::EmptyNameText());
    textLabel->SetText(DramaText(*row));
}

// Lines must be added in the order in which they are spoken, as Open relies on it.
void UIDramaHistory::Add(Row<DramaData> row)
{
    if (row->target != DramaTarget::LeftChara && row->target != DramaTarget::RightChara) return;
    playList.push_back(row);
    ChatLogModel::GetChatLog().AddDramaLog(*row);
}

void UIDramaHistory::Open()
{
    WindowBase::Open();
    scrollView->onDragStarted.SetOnly(*this, [] { SoundManager::OneShotSE(Sound::SEID::Swipe); });
    // Copies the list backwards: after "Here" and then "There", the window starts with "There".
    items.Fill(lineup, itemTemplate, std::vector(playList.rbegin(), playList.rend()), &UIDramaHistoryItem::Set);
}

void UIDramaDescription::Open()
{
    SoundManager::OneShotSE(Sound::SEID::ShowDocument);
    WindowBase::Open();
}

} // namespace yondel
