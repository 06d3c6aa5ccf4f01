/*
 * Lets the player edit copies of the chat settings and the shortcut phrases, and writes them to
 * the game config on save. SetUp must run first: it loads the copies and selects the filter tab.
 * Each tab has a list and an edit view; a tap on a cell stores its index, which Edited and
 * EditedWord use from then on. The back buttons take over the typed text, then rebuild the list
 * from the copies. currentMode tells which view is shown, and so which text field may write.
 */
#include "social/chat/settings/ui_chat_config_window.h"

#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "social/player_text.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"

#include "engine/physics/physics.h"

namespace yondel {

void UIChatConfigWindow::OnCreate()
{
    tabs.Connect(*this, {filterTab, wordTab},
        [this](Tab tab) { tab == Tab::Filter ? SetUpCategoryView() : SetUpWordListView(); });
    fontSizes.Connect(*this, {fontSizeSmall, fontSizeMedium, fontSizeLarge},
        [this](ChatSetting::FontSize size) { chatSetting.MessageFontSize = size; });
    stampTypes.Connect(*this, {stampTypeTextToggle, stampTypeSmallToggle, stampTypeDefaultToggle},
        [this](ChatSetting::StampType type) { chatSetting.MessageStampType = type; });
    editNameInput->onSubmit.Add<&UIChatConfigWindow::OnNameSubmit>(*this);
    editWordInput->onSubmit.Add<&UIChatConfigWindow::OnWordSubmit>(*this);
}

bool UIChatConfigWindow::IsUsingInput() const { return editNameInput->IsSelected() || editWordInput->IsSelected(); }

void UIChatConfigWindow::SetUp()
{
    chatSetting = Config::GetGameConfig().ChatSetting.Value();
    // A new ChatSetting holds the master data's categories, so the fixed flags and names follow
    // the present master data and not the saved copy. The player's other choices stay. A saved tab
    // with Active false becomes true if the master has ActiveFixed true; a category that the
    // master lacks stays as it was saved.
    ChatSetting master;
    for (ChatSetting::Category& category : chatSetting.Categories) {
        const ChatSetting::Category* original = master.GetCategory(category.Type);
        if (!original) continue;
        category.ActiveFixed = original->ActiveFixed;
        category.Active |= category.ActiveFixed;
        category.NameFixed = original->NameFixed;
        if (category.NameFixed) category.Name = original->Name;
    }
    chatShortcutWordSetting = Config::GetGameConfig().ChatShortcutWordSetting.Value();
    tabs.Select(Tab::Filter);
}

void UIChatConfigWindow::SetActiveMode(Mode mode)
{
    currentMode = mode;
    UIUtility::SetActive(categoryListObject, mode == Mode::FilterList);
    UIUtility::SetActive(editCategoryObject, mode == Mode::FilterEdit);
    UIUtility::SetActive(wordListObject, mode == Mode::WordList);
    UIUtility::SetActive(wordEditObject, mode == Mode::WordEdit);
    UIUtility::SetLabelText(titleLabel,
        StringTableHelper::Get(mode == Mode::WordList || mode == Mode::WordEdit ? "DIC_CHAT_SHORTCUT_WINDOW_TITLE"
                                                                                : "DIC_CHAT_FILTER_WINDOW_TITLE"));
}

void UIChatConfigWindow::SetUpCategoryView()
{
    SetActiveMode(Mode::FilterList);
    fontSizes.Select(chatSetting.MessageFontSize);
    stampTypes.Select(chatSetting.MessageStampType);
    int index = 0;
    categoryCells.Fill(categoryListTable, baseFilterCategoryCell, chatSetting.Categories,
        [&](UIChatFilterCategoryCell& cell, const ChatSetting::Category& category) {
            cell.SetUp(index++, category);
            cell.CellClicked.SetOnly(*this, [this](int i) { SetUpCategoryEditView(static_cast<std::size_t>(i)); });
            cell.StatusChanged.SetOnly(
                *this, [this](int i, bool on) { chatSetting.Categories.at(static_cast<std::size_t>(i)).Active = on; });
            cell.BadgeDisplaySettingChanged.SetOnly(*this,
                [this](int i, bool on) { chatSetting.Categories.at(static_cast<std::size_t>(i)).ShowBadge = on; });
        });
}

void UIChatConfigWindow::SetUpCategoryEditView(std::size_t index)
{
    editCategoryIndex = index;
    SetActiveMode(Mode::FilterEdit);
    ChatSetting::Category& category = Edited();
    const ChatSetting master;
    // Matched by position, not by type as in SetUp; past the end of the master's list, no type is
    // fixed.
    category.FixedChatTypes =
        index < master.Categories.size() ? master.Categories[index].FixedChatTypes : ChatSetting::ChatTypeList();
    editNameInput->SetValue(category.Name);
    if (auto* area = editNameInput->object.Get<BoxCollider>()) area->SetEnabled(!category.NameFixed);
    auto types = GameSettingsHelper::ChatCategoryFilterUsedTypes();
    if (category.Type == ChatSetting::LINE) types.push_back(enum_chattype::wisper);
    filterCells.Fill(
        editListTable, baseFilterEditCell, types, [&](UIChatFilterEditCell& cell, enum_chattype::type type) {
            const auto has = [=](const auto& list) { return std::ranges::find(list, type) != list.end(); };
            cell.SetUp(type, has(category.FixedChatTypes), has(category.ChatTypes));
            cell.StatusChanged.SetOnly(
                *this, std::bind_front(&UIChatConfigWindow::OnCategoryFilterStatusUpdated, this));
        });
}
void UIChatConfigWindow::OnCategoryFilterStatusUpdated(enum_chattype::type type, bool active)
{
    auto& types = Edited().ChatTypes;
    // Erased in either case, so that a type switched on twice is still listed once. The list may
    // not become empty: if one type is left and the player switches it off, it is pushed again,
    // its cell is set back to on and a dialog says why. SetActive raises no event, so this doesn't
    // run a second time.
    std::erase(types, type);
    if (active) types.push_back(type);
    if (!types.empty()) return;
    types.push_back(type);
    for (const auto& cell : filterCells)
        if (cell->ChatType() == type) cell->SetActive(true);
    CommonDialogManager::Open_Ok(TextOf("DIC_CHAT_NEED_FILTER_MESSAGE"), {}, true);
}
void UIChatConfigWindow::OnNameSubmit()
{
    // Ignores a submit that comes after the view has changed, when editCategoryIndex no longer
    // stands for what the player sees.
    if (currentMode != Mode::FilterEdit) return;
    const std::string name =
        NgwordTableHelper::ReplaceNGWord(PlayerText::OneLine(PlayerText::Trimmed(editNameInput->Value())), "");
    // A name with nothing left after trimming and the word filter is dropped, and the field shows
    // the old name again.
    if (!name.empty()) Edited().Name = name;
    editNameInput->SetValue(Edited().Name);
}
void UIChatConfigWindow::OnClickEditReset()
{
    Edited().ChatTypes = Edited().InitChatTypes;
    // Builds the view anew so that the toggles follow the restored types. This also puts the
    // stored name back into the field, so a name not yet submitted is lost.
    SetUpCategoryEditView(editCategoryIndex);
}
void UIChatConfigWindow::OnClickEditBack()
{
    // Must come before the list view, which changes currentMode and so would make OnNameSubmit
    // return early.
    OnNameSubmit();
    SetUpCategoryView();
}

void UIChatConfigWindow::SetUpWordListView()
{
    SetActiveMode(Mode::WordList);
    int index = 0;
    wordCells.Fill(wordListTable, baesShortcutWordCellCell, chatShortcutWordSetting.ShortcutWords,
        [&](UIChatShortcutWordCell& cell, const ChatShortcutWordSetting::Word& word) {
            cell.SetUp(index++, word.Message, word.Active);
            cell.CellClicked.SetOnly(*this, [this](int i) { SetUpWordEditView(static_cast<std::size_t>(i)); });
            cell.StatusChanged.SetOnly(
                *this, [this](int i, bool on) { OnWordActiveChanged(static_cast<std::size_t>(i), on); });
        });
}
void UIChatConfigWindow::OnWordActiveChanged(std::size_t index, bool active)
{
    auto& word = chatShortcutWordSetting.ShortcutWords.at(index);
    // An empty phrase can't be switched on: with active true and no message, word.Active becomes
    // false, differs from active, and the cell is set back with a dialog. Switching off always
    // matches and returns at the next line.
    word.Active = active && !word.Message.empty();
    if (word.Active == active) return;
    wordCells[index].SetActive(false);
    CommonDialogManager::Open_Ok(TextOf("DIC_CHAT_INPUT_NEED_SHORTCUT_MESSAGE"), {}, true);
}
void UIChatConfigWindow::SetUpWordEditView(std::size_t index)
{
    editWordIndex = index;
    SetActiveMode(Mode::WordEdit);
    editWordInput->SetValue(EditedWord().Message);
}
void UIChatConfigWindow::OnWordSubmit()
{
    if (currentMode != Mode::WordEdit) return;
    editWordInput->SetValue(PlayerText::FirstLines(
        NgwordTableHelper::ReplaceNGWord(PlayerText::Trimmed(editWordInput->Value()), ""), maxShortcutWordLines));
    EditedWord().Message = editWordInput->Value();
}
void UIChatConfigWindow::OnClickWordEditReset()
{
    const ChatShortcutWordSetting initial;
    const auto& words = initial.ShortcutWords;
    // Only the first phrases have a default text to go back to, and these keep their Active flag.
    // Other entries are replaced whole by a fresh Word.
    if (editWordIndex < GameSettingsHelper::ChatShortcutInitialCount && editWordIndex < words.size())
        EditedWord().Message = words[editWordIndex].Message;
    else
        EditedWord() = {};
    editWordInput->SetValue(EditedWord().Message);
}
void UIChatConfigWindow::OnClickWordEditBack()
{
    OnWordSubmit();
    // Checked after OnWordSubmit, which may have trimmed the phrase down to nothing.
    if (EditedWord().Message.empty()) EditedWord().Active = false;
    SetUpWordListView();
}

void UIChatConfigWindow::OnSaveButton()
{
    // Takes over a phrase that is still being typed; in the other views it returns at once and
    // changes nothing.
    OnWordSubmit();
    Config::GetGameConfig().ChatSetting = chatSetting;
    Config::GetGameConfig().ChatShortcutWordSetting = chatShortcutWordSetting;
    Close();
}

} // namespace yondel
