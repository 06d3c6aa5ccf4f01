/*
 * Shows whether one warp point is a favourite and switches that state on a click. The sprite and
 * texts are read afresh from WarpPointModel when it reports a change or a new list from the
 * server, so the button itself stores only the point's id. After a registration a star animation
 * plays, which is rewound and hidden when the point changes.
 */
#include "menus/maps/warp/ui_favorite_warp_button.h"

#include "core/ui_utility.h"
#include "menus/maps/warp/warp_point_model.h"
#include "ui/widgets.h"

namespace yondel {

void UIFavoriteWarpButton::OnAppear()
{
    Hear<&UIFavoriteWarpButton::OnUpdateFavorite>(WarpPointModel::Get().OnFavoriteUpdate);
    Hear<&UIFavoriteWarpButton::OnUpdateFavorite>(WarpPointModel::Get().OnRecvFavoriteWarpPointInfo);
    // Shows the stored point again, as its state may have changed while the view was hidden.
    SetWarpPoint(warpPointId);
}

void UIFavoriteWarpButton::SetWarpPoint(std::uint32_t id)
{
    warpPointId = id;
    ResetFavoriteWarpPointDirection();
    OnUpdateFavorite();
}

void UIFavoriteWarpButton::OnUpdateFavorite()
{
    const WarpPointModel& model = WarpPointModel::Get();
    const bool isFavorite = model.IsFavorite(warpPointId);
    favoriteUISprite->SetSpriteName(StarSpriteName(isFavorite));
    SetTextKey(favoriteUILabel,
        isFavorite ? "DIC_UIMAP_WARPINFO_FAVORIBLE_UNREGISTER" : "DIC_UIMAP_WARPINFO_FAVORIBLE_REGISTER");
    favoriteCountLabel->SetText(model.GetWarpPointLimitCountString());
}

void UIFavoriteWarpButton::OnClickFavoriteButton()
{
    WarpPointModel& model = WarpPointModel::Get();
    if (warpPointId == 0) return;
    if (model.IsFavorite(warpPointId)) {
        model.RequestFavoriteUnRegister(warpPointId);
    } else if (model.RequestFavoriteRegister(warpPointId)) {
        // Rewound first, so that the star starts from the beginning even if an earlier flight
        // hasn't ended.
        ResetFavoriteWarpPointDirection();
        UIUtility::SetActive(favoriteWarpPointTweenRoot, true);
        for (const auto& tween : {inFavoriteWarpPointTween, outFavoriteWarpPointTween})
            if (tween) tween->PlayForward();
    }
}

void UIFavoriteWarpButton::ResetFavoriteWarpPointDirection()
{
    for (const auto& tween : {inFavoriteWarpPointTween, outFavoriteWarpPointTween})
        if (tween) tween->Rewind();
    UIUtility::SetActive(favoriteWarpPointTweenRoot, false);
}

} // namespace yondel
