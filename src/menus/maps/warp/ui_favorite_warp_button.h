#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace engine {
class TweenPosition;
}

namespace yondel {

/// Adds a warp point to the favourites or removes it, and shows how many the player has.
class UIFavoriteWarpButton final : public UIView {
public:
    /// 0: no warp point.
    void SetWarpPoint(std::uint32_t id);
    void OnClickFavoriteButton();
    static const char* StarSpriteName(bool isFavorite) { return isFavorite ? "fav_star" : "notfav_star"; }

private:
    void OnAppear() override;
    void OnUpdateFavorite();
    void ResetFavoriteWarpPointDirection();

    Field<Ref<UISprite>> favoriteUISprite{"favoriteUISprite"};
    Field<Ref<UILabel>> favoriteUILabel{"favoriteUILabel"}, favoriteCountLabel{"favoriteCountLabel"};
    // A star that flies off when a favourite is added.
    Field<Ref<SceneObject>> favoriteWarpPointTweenRoot{"favoriteWarpPointTweenRoot"};
    Field<Ref<TweenPosition>> inFavoriteWarpPointTween{"inFavoriteWarpPointTween"},
        outFavoriteWarpPointTween{"outFavoriteWarpPointTween"};
    Handlers<&UIFavoriteWarpButton::OnClickFavoriteButton> handlers;
    Handler<&UIFavoriteWarpButton::ResetFavoriteWarpPointDirection> finish{"OnFinishFavoriteWarpPoint"};
    std::uint32_t warpPointId = 0;
};

} // namespace yondel
