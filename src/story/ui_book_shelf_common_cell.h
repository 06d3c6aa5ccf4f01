#pragma once
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"
#include "masterdata/records.h"
#include "ui/layout/icon.h"
#include "ui/window/window_base.h"

namespace yondel {

/// An entry of the bookshelf.
struct AdvancedBookshelfData {
    std::function<void()> onPlayStart, onPlayFininshed;
};

/// Base of the cells on the bookshelf's pages.
class UIBookShelfCommonCell : public YondelBehaviour {
public:
    virtual void SetupData(
        const BookshelfMovieData& row, std::function<void()> onPlay, std::function<void()> onFinished);
    virtual void UpdateCell() {}
    virtual void OnClick();

protected:
    Field<Ref<UILabel>> label{"label"};
    Field<Ref<UIIcon>> dispIcon{"dispIcon"};
    Field<Ref<UISprite>> filter{"filter"}; // seen on locked entries
    Handler<&UIBookShelfCommonCell::OnClick> click{"OnClick"};
    bool isLocked = false;
    std::shared_ptr<AdvancedBookshelfData> advancedCellData;
};

/// Shows an entry and plays it.
class UIBookShelfDetailWindow : public WindowBase {
public:
    void PlayDetailEventCutScene(std::shared_ptr<AdvancedBookshelfData> entry, std::function<void()> onFinished);
    void PlayDetailMovie(const std::string& name, std::function<void()> onFinished);
};

} // namespace yondel
