/*
 * Declares the window that lists a character's voice lines and the cell for one line. The window
 * owns the table controller and answers its events, while the cells hold their own labels, views
 * and button.
 */
#pragma once
#include "engine/ui/ui_label.h"
#include "masterdata/records.h"
#include "ui/widget/carousel_table.h"
#include "ui/window/window_base.h"

namespace yondel {

/// A voice in the list: its name if the player has unlocked it, otherwise what unlocks it.
class UIPlayVoiceCell : public YondelBehaviour {
public:
    void Refresh(const PlayVoiceData& row);
    // Needs only the row, so it can be asked without a cell.
    static bool IsUnlocked(const PlayVoiceData& row);
    void OnPlayVoiceButton();

private:
    Field<Ref<UILabel>> categoryLabel{"categoryLabel"}, descriptionLabel{"descriptionLabel"},
        voiceNameLabel{"voiceNameLabel"};
    Field<Ref<SceneObject>> lockedView{"lockedView"}, unlockedView{"unlockedView"};
    Handlers<&UIPlayVoiceCell::OnPlayVoiceButton> handlers;
    // Set by Refresh; the button plays whatever row the cell showed last.
    int voiceId = 0;
};

/// Lists the voice lines of one character.
class UIPlayVoiceWindow final : public WindowBase {
public:
    // Call it after OnCreate, since it uses the controller made there.
    void Setup(std::uint32_t personCode);
    void OnClickClose() { Close(); }
    WindowTag GetTags() const override { return WindowTag::Field; }
    void OnCreate() override;

private:
    void InitializeTableCell(const Row<PlayVoiceData>& row, SceneObject& cell);
    void RefreshTableCell(const Row<PlayVoiceData>& row, SceneObject& cell);
    void ResetScrollPosition();

    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIPlayVoiceCell>> cellPrefab{"cellPrefab"};
    Handlers<&UIPlayVoiceWindow::OnClickClose> handlers;
    BackKey<&UIPlayVoiceWindow::OnClickClose> backKey;
    // Empty until OnCreate, because the controller needs the table view and the cell template.
    std::optional<CarouselTableController<Row<PlayVoiceData>>> tableController;
};

} // namespace yondel
