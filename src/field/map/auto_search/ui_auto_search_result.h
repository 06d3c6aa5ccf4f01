/*
 * Declares the window that presents a search result page by page, and the cell for one character's
 * gain. The result goes to Setup, which must run before the first OnConfrim, because the later
 * pages are filled from the stored model. The window's cells come from two lists, one for
 * characters and one for items and monsters.
 */
#pragma once
#include "field/effects/effect_handle.h"
#include "field/map/auto_search/auto_search_manager.h"
#include "field/map/auto_search/ui_auto_search_detail_cell.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/window_base.h"

namespace yondel {

class UICharacterCellSmall;

/// A character and the experience that they have gained.
class UIAutoSearchResultExpCell final : public YondelBehaviour {
public:
    void Setup(const result_autosearch_character_exp& info);

private:
    void StartResultEffect(bool isLevelMax);

    Field<Ref<UICharacterCellSmall>> characterCell{"characterCell"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, addtionalExpLabel{"addtionalExpLabel"};
    Field<Ref<UILabel>> beforeLevelLabel{"beforeLevelLabel"}, beforeMaxLevelLabel{"beforeMaxLevelLabel"};
    Field<Ref<UILabel>> afterLevelLabel{"afterLevelLabel"}, afterMaxLevelLabel{"afterMaxLevelLabel"};
    Field<Ref<UIProgressBar>> expBar{"expBar"};
    EffectHandle effectObject;
};

/// Shows a search's result on three pages, even if some are empty: experience and gold, materials, monsters.
class UIAutoSearchResult final : public WindowBase {
public:
    void Setup(AutoSearchResultModel result);
    void OnConfrim();
    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    // Listed in page order, but OnConfrim names each step itself, so a new page needs a change
    // there too.
    enum class DisplayType { ExpResult, StackedItemResult, MonsterResult };
    void Show(DisplayType page);

    Field<Ref<SceneObject>> charaExpResult{"charaExpResult"}, itemResult{"itemResult"};
    Field<Ref<UILabel>> earnedGoldLabel{"earnedGoldLabel"}, descriptionLabel{"descriptionLabel"};
    Field<Ref<UITable>> itemTable{"itemTable"};
    Field<Template<UIAutoSearchResultExpCell>> resultCellTemplate{"resultCellTemplate"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIAutoSearchDetailCell>> resultCell{"resultCell"};
    Handlers<&UIAutoSearchResult::OnConfrim> handlers;
    // The back key also moves one page on, and closes the window only on the last.
    BackKey<&UIAutoSearchResult::OnConfrim> backKey;

    CellList<UIAutoSearchResultExpCell> characters;
    // Filled twice, first with items, then with monsters.
    CarouselList<UIAutoSearchDetailCell, stack_item_struct> prizes;
    // Keeps the items and monsters until their pages are reached.
    AutoSearchResultModel model;
    DisplayType displayType = DisplayType::ExpResult;
};

} // namespace yondel
