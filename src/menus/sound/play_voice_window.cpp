/*
 * Fills a carousel table with the displayable voice lines of one character and plays the line
 * whose button is pressed. OnCreate builds the table controller and connects its events, Setup
 * hands it the rows, and the controller then calls back to prepare and refresh the cells. Each
 * cell decides for itself whether its line is unlocked, and keeps only the voice id for later
 * playback.
 */
#include "menus/sound/play_voice_window.h"

#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/voice_table_helper.h"
#include "player/user_flag_model.h"
#include "ui/layout/anchoring.h"

namespace yondel {

bool UIPlayVoiceCell::IsUnlocked(const PlayVoiceData& row)
{
    // LibraryClose has no condition. The other types ask the character library, the inventory or
    // the user flags.
    switch (row.releaseType) {
    case PlayVoiceData::ReleaseType::LibraryClose:
        return true;
    case PlayVoiceData::ReleaseType::LibraryOpen:
        return CharacterLibraryManager::HasAnyOpenedRarity(row.baseCharacterCode);
    case PlayVoiceData::ReleaseType::MinRarity:
        return ItemInventoryModel::Get().HasCharacterByBaseCodeAndRarity(row.baseCharacterCode, row.releaseMinRarity());
    // The minimum is inclusive: with a minimum of 3, a flag value of 3 unlocks the line.
    case PlayVoiceData::ReleaseType::MinUserFlagValue:
        return UserFlagModel::GetCategory(row.releaseUserFlagCategory()).GetValue(row.releaseUserFlagIndex()) >=
               row.releaseMinUserFlagValue();
    }
    // A release type outside the cases above keeps the line locked.
    return false;
}

void UIPlayVoiceCell::Refresh(const PlayVoiceData& row)
{
    voiceId = static_cast<int>(row.voiceId);
    categoryLabel->SetText(PlayVoiceTableExtensions::CategoryName(row));
    const bool unlocked = IsUnlocked(row);
    UIUtility::SetActive(unlockedView, unlocked);
    UIUtility::SetActive(lockedView, !unlocked);
    // Only the label that belongs to the visible view is updated; the other may keep the text of
    // an earlier row.
    if (unlocked)
        voiceNameLabel->SetText(PlayVoiceTableExtensions::VoiceName(row));
    else
        descriptionLabel->SetText(PlayVoiceTableExtensions::Description(row));
}

void UIPlayVoiceCell::OnPlayVoiceButton()
{
    const auto& sound = SoundManager::GetInstance();
    // Without a sound manager the press does nothing.
    if (!sound) return;
    // Stopping every voice first keeps lines from overlapping, and a second press starts the same
    // line again.
    sound->StopVoiceAll();
    sound->PlayVoice(voiceId);
}

void UIPlayVoiceWindow::OnCreate()
{
    WindowBase::OnCreate();
    tableController.emplace(*tableView, cellPrefab);
    // The handlers are connected before the controller is attached to the view, so they are in
    // place for its first events.
    tableController->OnInitializeTableCell.Add<&UIPlayVoiceWindow::InitializeTableCell>(*this);
    tableController->OnRefreshTableCell.Add<&UIPlayVoiceWindow::RefreshTableCell>(*this);
    tableController->OnTableInitialized.Add<&UIPlayVoiceWindow::ResetScrollPosition>(*this);
    tableView->AttachController(*tableController);
}

void UIPlayVoiceWindow::Setup(std::uint32_t personCode)
{
    // The pattern is hidden so that it doesn't appear as an extra row. InitializeTableCell
    // switches on each cell made for the table.
    UIUtility::SetActive(cellPrefab.Pattern(), false);
    auto voices = All(PlayVoiceTableHelper::Get(personCode), &PlayVoiceData::isDisplayable);
    // The rows are moved into the callback, because the local list is gone by the next frame.
    DelayNextFrame(*this, [this, voices = std::move(voices)] { tableController->SetData(voices); });
}

void UIPlayVoiceWindow::InitializeTableCell(const Row<PlayVoiceData>&, SceneObject& cell)
{
    cell.SetActive(true);
    if (auto* anchors = cell.Get<UIAnchorAdjuster>()) anchors->ResizeWithParentRect();
}

void UIPlayVoiceWindow::RefreshTableCell(const Row<PlayVoiceData>& row, SceneObject& cell)
{
    if (auto* voice = cell.Get<UIPlayVoiceCell>()) voice->Refresh(*row);
}

void UIPlayVoiceWindow::ResetScrollPosition()
{
    tableView->Reposition();
    scrollView->ResetPosition();
}

} // namespace yondel
