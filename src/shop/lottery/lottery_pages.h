#pragma once
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/paged_view.h"

#include "engine/ui/ui_table.h"

namespace yondel {

/// Pages that the player turns by swiping, with arrows, or by tapping a page's mark.
template <class Page> class PageList {
public:
    /// Shows the first page.
    template <class Entries, class SetUp> void Fill(ScrollPageController& pager, const Ref<UILayout>& grid,
        const Template<Page>& from, const Entries& entries, SetUp setUp)
    {
        pages.Fill(grid, from, entries, std::move(setUp));
        std::vector<Ref<SceneObject>> objects;
        for (const auto& page : pages) objects.emplace_back(&page->object);
        pager.Initialize(objects);
    }
    auto begin() const { return pages.begin(); }
    auto end() const { return pages.end(); }

private:
    CellList<Page> pages;
};

} // namespace yondel
