/*
 * Declares the emotion window and its cells. Cells know only their own emotion and report taps
 * through an event, while the window decides what a tap does.
 */
#pragma once
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/types.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace masterdata {
struct EmotionTableData;
}

namespace yondel {

class UIEmotionWindowCell final : public YondelBehaviour {
public:
    // Carries the cell's emotion; the window attaches its handler whenever it fills the cell.
    Event<const EmotionTableData&> OnSelectCell;
    void Setup(Row<EmotionTableData> emotion);
    void OnClickCell();

private:
    Field<Ref<UIItemDataIcon>> emotionIcon{"emotionIcon"};
    Handlers<&UIEmotionWindowCell::OnClickCell> handlers;
    // Empty until Setup, and a tap on an empty cell does nothing.
    Row<EmotionTableData> emotionData;
};

/// The emotions that the player's character can show to other players. A tap plays one.
class UIEmotionWindow final : public FieldWindow {
public:
    void Open() override;
    void OnClickInvertFacialConfig();

private:
    // Closes the window even when there is no field manager to take the request.
    void OnSelectCell(const EmotionTableData& emotion);
    void ShowFacialConfig();

    Field<Template<UIEmotionWindowCell>> emotionCell{"emotionCell"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Ref<SceneObject>> facialConfigRoot{"facialConfigRoot"};
    Field<Ref<UISprite>> facialConfigCheckedSprite{"facialConfigCheckedSprite"};
    Handlers<&UIEmotionWindow::OnClickInvertFacialConfig> handlers;
    CarouselList<UIEmotionWindowCell, Row<EmotionTableData>> emotions;
};

} // namespace yondel
