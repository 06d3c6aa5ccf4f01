#pragma once
#include "story/bookshelf/advanced_bookshelf_data.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// An entry on one of the bookshelf's pages.
class UIBookShelfCommonCell : public UIView {
public:
    UIBookShelfCommonCell(); // defined where the classes of its widgets are complete
    virtual void SetupData(const AdvancedBookshelfData& entry);
    /// Nothing happens while it is locked.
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

/// The same, two rows high.
class BookshelfTallCell final : public UIBookShelfCommonCell {};

} // namespace yondel
