/*
 * Declares a window with two tabs, chat filters and shortcut phrases, each with a list and an edit
 * view. The cells report the player's taps, and the handlers write them to chatSetting and
 * chatShortcutWordSetting, copies that SetUp loads from the game config and OnSaveButton writes
 * back. Edited and EditedWord reach the entry under edit through an index, so a view must store
 * that index before it uses them.
 */
#pragma once
#include "core/settings/chat_shortcut_words.h"
#include "social/chat/settings/chat_setting.h"
#include "social/chat/settings/ui_chat_config_cells.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The player's chat settings. Changes take effect when the player saves them.
class UIChatConfigWindow final : public FieldWindow {
public:
    // Loads the copies afresh, so edits left over from an earlier cancel are dropped.
    void SetUp();
    /// Whether the keyboard is used for a text field of this window.
    bool IsUsingInput() const;
    void OnClickEditReset();
    void OnClickEditBack();
    void OnClickWordEditReset();
    void OnClickWordEditBack();
    void OnSaveButton();
    // Leaves the game config untouched; the edited copies stay in this object until the next
    // SetUp.
    void OnChancelButton() { Close(); }
    void OnCreate() override;

private:
    // Decides which of the four view objects is active, and which submit handler may write.
    enum class Mode { FilterList, FilterEdit, WordList, WordEdit };
    enum class Tab { Filter, Word };
    void SetActiveMode(Mode mode);
    // Throws if the index is outside the list, as with empty Categories and the initial index 0.
    ChatSetting::Category& Edited() { return chatSetting.Categories.at(editCategoryIndex); }
    ChatShortcutWordSetting::Word& EditedWord() { return chatShortcutWordSetting.ShortcutWords.at(editWordIndex); }

    void SetUpCategoryView();
    void SetUpCategoryEditView(std::size_t index);
    void OnCategoryFilterStatusUpdated(enum_chattype::type type, bool active);
    void OnNameSubmit();
    void SetUpWordListView();
    void SetUpWordEditView(std::size_t index);
    void OnWordActiveChanged(std::size_t index, bool active);
    void OnWordSubmit();

    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<Ref<UIToggle>> filterTab{"filterTab"}, wordTab{"wordTab"};
    Field<Ref<SceneObject>> categoryListObject{"categoryListObject"}, editCategoryObject{"editCategoryObject"},
        wordListObject{"wordListObject"}, wordEditObject{"wordEditObject"};
    Field<Ref<UITable>> categoryListTable{"categoryListTable"}, editListTable{"editListTable"},
        wordListTable{"wordListTable"};
    Field<Ref<UIInput>> editNameInput{"editNameInput"}, editWordInput{"editWordInput"};
    Field<Template<UIChatFilterCategoryCell>> baseFilterCategoryCell{"baseFilterCategoryCell"};
    Field<Template<UIChatFilterEditCell>> baseFilterEditCell{"baseFilterEditCell"};
    Field<Template<UIChatShortcutWordCell>> baesShortcutWordCellCell{"baesShortcutWordCellCell"};
    // A phrase is cut to this many lines when it is submitted.
    Field<int> maxShortcutWordLines{"maxShortcutWordLines", 3};
    Field<Ref<UIToggle>> fontSizeSmall{"fontSizeSmall"}, fontSizeMedium{"fontSizeMedium"},
        fontSizeLarge{"fontSizeLarge"};
    Field<Ref<UIToggle>> stampTypeTextToggle{"stampTypeTextToggle"}, stampTypeSmallToggle{"stampTypeSmallToggle"},
        stampTypeDefaultToggle{"stampTypeDefaultToggle"};
    Handlers<&UIChatConfigWindow::OnClickEditReset, &UIChatConfigWindow::OnClickEditBack,
        &UIChatConfigWindow::OnClickWordEditReset, &UIChatConfigWindow::OnClickWordEditBack,
        &UIChatConfigWindow::OnSaveButton, &UIChatConfigWindow::OnChancelButton>
        handlers;

    Tabs<Tab> tabs;
    Tabs<ChatSetting::FontSize> fontSizes;
    Tabs<ChatSetting::StampType> stampTypes;
    CellList<UIChatFilterCategoryCell> categoryCells;
    CellList<UIChatFilterEditCell> filterCells;
    CellList<UIChatShortcutWordCell> wordCells;
    ChatSetting chatSetting;
    ChatShortcutWordSetting chatShortcutWordSetting;
    // Meaningful only in the matching edit mode; going back to a list leaves the old value in
    // place.
    std::size_t editCategoryIndex = 0, editWordIndex = 0;
    Mode currentMode = Mode::FilterList;
};

} // namespace yondel
