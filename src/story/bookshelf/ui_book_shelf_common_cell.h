#pragma once
#include "story/bookshelf/advanced_bookshelf_data.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// The cell of an entry on one of the bookshelf's pages.
class UIBookShelfCommonCell : public UIView {
public:
    UIBookShelfCommonCell(); // defined where the classes of its widgets are complete
    virtual void SetupData(const AdvancedBookshelfData& entry);
    /// Does nothing if the entry is locked.
    void OnClick();

protected:
    virtual void OpenEntry();

    AdvancedBookshelfData advancedCellData;

private:
    void OnAppear() override;
    void UpdateNewMark();

    Field<Ref<UILabel>> label{"label"};
    Field<Ref<UIIcon>> dispIcon{"dispIcon"};
    Field<Ref<SceneObject>> defaultDsipIcon{"defaultDsipIcon"}; // for entries without an icon
    Field<Ref<SceneObject>> filter{"filter"}, newLabel{"newLabel"};
    Handler<&UIBookShelfCommonCell::OnClick> click{"OnClick"};
};

/// A cell of the bookshelf with a height of two rows.
class BookshelfTallCell final : public UIBookShelfCommonCell {};

} // namespace yondel
