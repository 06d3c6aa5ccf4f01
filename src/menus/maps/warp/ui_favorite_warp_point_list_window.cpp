/*
 * Lists the favourite warp points in cells and lets the player warp to them, remove or add them,
 * and change their order. The window asks the server for the list when it appears and when the
 * edit mode is switched; the reply is copied and builds the cells anew. A cell changes its own
 * star through WarpPointModel, but reports a move to the window, which swaps two entries, sends
 * both and rebuilds the cells without waiting for a reply.
 */
#include "menus/maps/warp/ui_favorite_warp_point_list_window.h"

#include "core/settings/game_settings_helper.h"
#include "menus/maps/warp/ui_favorite_warp_button.h"
#include "menus/maps/warp/ui_yondel_warp_window.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"

namespace yondel {

void UIFavoriteWarpPointItemCell::Setup(
    const WarpPointData& warpPointData, std::size_t place, std::size_t listLength, ModeType modeType)
{
    warpPointCode = warpPointData.id;
    cellListOrderNum = place;
    warpPointNameLabel->SetText(std::string(warpPointData.name));
    EditModeRoot->SetActive(modeType == ModeType::Edit);
    WarpModeRoot->SetActive(modeType == ModeType::Warp);
    upperButtonObject->SetActive(place > 0);
    // With three entries the last has place 2, and 2 + 1 < 3 is false, so it can't move down.
    lowerButtonObject->SetActive(place + 1 < listLength);
    ShowStar();
}

void UIFavoriteWarpPointItemCell::ShowStar()
{
    favoriteIconSprite->SetSpriteName(
        UIFavoriteWarpButton::StarSpriteName(WarpPointModel::Get().IsFavorite(warpPointCode)));
}

void UIFavoriteWarpPointItemCell::OnClickWarp()
{
    UIYondelWarpWindow::OpenYondelWarpWindow(warpPointCode, UIYondelWarpWindow::eTitleType::Normal, false);
}

void UIFavoriteWarpPointItemCell::OnClickFavoriteButton()
{
    if (!WarpPointModel::Get().IsFavorite(warpPointCode)) return SwitchFavoriteStatus();
    CommonDialogManager::Open_TwoEditedText(TextOf("DIC_FAVORITE_POST_UNREGISTER_FORMAT", warpPointNameLabel->Text()),
        TextOf("DIC_FAVORITE_POST_UNREGISTER_CONFIRM"), TextOf("DIC_CMN_CANCEL"),
        WhileAlive(*this, [this, asked = warpPointCode] {
            // The cell may have been set up for another point while the dialog was open; the
            // answer then no longer applies.
            if (warpPointCode == asked) SwitchFavoriteStatus();
        }));
}

void UIFavoriteWarpPointItemCell::SwitchFavoriteStatus()
{
    WarpPointModel& model = WarpPointModel::Get();
    model.IsFavorite(warpPointCode) ? model.RequestFavoriteUnRegister(warpPointCode)
                                    : model.RequestFavoriteRegister(warpPointCode);
    // A request can be refused, for example when the favourites are full, so the star is read from
    // the model and not simply flipped.
    ShowStar();
}

void UIFavoriteWarpPointListWindow::OnAppear()
{
    WarpPointModel& model = WarpPointModel::Get();
    Hear<&UIFavoriteWarpPointListWindow::OnRecvFavoriteWarpPoint>(model.OnRecvFavoriteWarpPointInfo);
    Hear<&UIFavoriteWarpPointListWindow::UpdateMolecularLabel>(model.OnFavoriteUpdate);
    mode = ModeType::Warp;
    noExistWarpPointObject->SetActive(false);
    UpdateMolecularLabel();
    model.RequestFavoriteWarpPostInfo();
}

void UIFavoriteWarpPointListWindow::OnClickEditButton()
{
    mode = mode == ModeType::Warp ? ModeType::Edit : ModeType::Warp;
    // The cells take the new mode only when the reply arrives and sets them up again.
    WarpPointModel::Get().RequestFavoriteWarpPostInfo();
}

void UIFavoriteWarpPointListWindow::OnRecvFavoriteWarpPoint(const WarpPointModel::Favorites& received)
{
    favorites = received;
    cells.Clear();
    CreateFavoriteCellList();
}

void UIFavoriteWarpPointListWindow::CreateFavoriteCellList()
{
    std::size_t place = 0;
    cells.Refill(cellTable, cellPrefab, favorites, [&](UIFavoriteWarpPointItemCell& cell, const auto& favorite) {
        cell.Setup(*favorite.data, place++, favorites.size(), mode);
        cell.OnEditCellPos.SetOnly(*this, [this](std::size_t from, std::size_t to) { OnEditCellPos(from, to); });
    });
    noExistWarpPointObject->SetActive(favorites.empty());
    UpdateMolecularLabel();
}

void UIFavoriteWarpPointListWindow::UpdateMolecularLabel()
{
    const int limit = GameSettingsHelper::FavoriteYondelWarpPostLimit;
    SetTextKey(limitFavoriteWarpPointDenominatorLabel, "DIC_CMN_MAX_FORMAT", limit);
    limitFavoriteWarpPointMolecularLabel->SetText(std::to_string(WarpPointModel::Get().FavoriteWarpPointCount()));
}

void UIFavoriteWarpPointListWindow::OnEditCellPos(std::size_t from, std::size_t to)
{
    // Moving the first entry up would give 0 - 1, which wraps to the largest std::size_t and is
    // caught here too.
    if (std::max(from, to) >= favorites.size()) return;
    // Only the points change places; the order numbers stay with their positions. With A at number
    // 5 and B at 9, B is sent with 5 and A with 9.
    std::swap(favorites[from].data, favorites[to].data);
    for (const std::size_t place : {from, to})
        WarpPointModel::RequestFavoriteWarpPostChangeOrderNum(favorites[place].data->id, favorites[place].orderNum);
    CreateFavoriteCellList();
}

} // namespace yondel
