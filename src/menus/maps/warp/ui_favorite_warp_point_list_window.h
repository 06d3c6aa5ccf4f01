/*
 * Holds the cell and the window of the favourites list. The window keeps a copy of the favourites
 * and gives each cell its place in it; the cell hands places back through OnEditCellPos and
 * doesn't touch the list itself. A place is therefore valid only until the list is filled again.
 */
#pragma once
#include "menus/maps/warp/warp_point_model.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

// One favourite, with its star and either the warp or the edit controls. Setup must run before a
// click is useful, as the point's code is 0 until then.
class UIFavoriteWarpPointItemCell final : public YondelBehaviour {
public:
    enum class ModeType { Warp, Edit };
    void Setup(const WarpPointData& warpPointData, std::size_t place, std::size_t listLength, ModeType modeType);
    void OnClickWarp();
    void OnClickFavoriteButton();
    // At place 0 the subtraction wraps around; Setup hides the button there, and the window
    // ignores places outside its list.
    void OnClickEditUpper() { OnEditCellPos(cellListOrderNum, cellListOrderNum - 1); }
    void OnClickEditLower() { OnEditCellPos(cellListOrderNum, cellListOrderNum + 1); }
    /// Raised with the positions of two entries that change places.
    Event<std::size_t, std::size_t> OnEditCellPos;

private:
    void SwitchFavoriteStatus();
    void ShowStar();

    Field<Ref<SceneObject>> EditModeRoot{"EditModeRoot"}, WarpModeRoot{"WarpModeRoot"};
    Field<Ref<SceneObject>> upperButtonObject{"upperButtonObject"}, lowerButtonObject{"lowerButtonObject"};
    Field<Ref<UISprite>> favoriteIconSprite{"favoriteIconSprite"};
    Field<Ref<UILabel>> warpPointNameLabel{"warpPointNameLabel"};
    using Cell = UIFavoriteWarpPointItemCell;
    Handlers<&Cell::OnClickWarp, &Cell::OnClickFavoriteButton, &Cell::OnClickEditUpper, &Cell::OnClickEditLower>
        handlers;
    std::uint32_t warpPointCode = 0;
    // The position in the window's list, counted from 0, and not the order number that is sent to
    // the server.
    std::size_t cellListOrderNum = 0;
};

/// The player's favourite warp points, to warp to or to sort. A removed point stays in the list until the server sends
/// it anew, so that the player can add it again.
class UIFavoriteWarpPointListWindow final : public FieldWindow {
public:
    using ModeType = UIFavoriteWarpPointItemCell::ModeType;
    void OnClickEditButton();

private:
    void OnAppear() override;
    void OnDisappear() override { cells.Clear(); }
    void OnRecvFavoriteWarpPoint(const WarpPointModel::Favorites& received);
    void CreateFavoriteCellList();
    void UpdateMolecularLabel();
    void OnEditCellPos(std::size_t from, std::size_t to);

    Field<Template<UIFavoriteWarpPointItemCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UITable>> cellTable{"cellTable"};
    Field<Ref<UIScrollView>> cellScrollView{"cellScrollView"};
    Field<Ref<UILabel>> limitFavoriteWarpPointMolecularLabel{"limitFavoriteWarpPointMolecularLabel"},
        limitFavoriteWarpPointDenominatorLabel{"limitFavoriteWarpPointDenominatorLabel"};
    Field<Ref<SceneObject>> noExistWarpPointObject{"noExistWarpPointObject"};
    Handlers<&UIFavoriteWarpPointListWindow::OnClickEditButton> handlers;
    ModeType mode = ModeType::Warp;
    // In the order shown. A move edits this copy first, and the next reply replaces it.
    WarpPointModel::Favorites favorites;
    CellList<UIFavoriteWarpPointItemCell> cells;
};

} // namespace yondel
