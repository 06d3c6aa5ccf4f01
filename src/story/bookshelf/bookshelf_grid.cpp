/*
 * Lays out a bookshelf sheet as a grid that scrolls both ways, with species above and, in the
 * history, periods at the left. Show builds the headings and the scroll area once for a sheet.
 * After that, FollowView runs in each late update, keeps the headings at the view's edges and
 * gives cells only to the places in view, reusing those that have left it.
 */
#include "story/bookshelf/bookshelf_grid.h"

#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/story_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

BookshelfHeading::BookshelfHeading() = default;

void BookshelfHeading::SetupData(std::string text, const std::string& spriteName)
{
    label->SetText(std::move(text));
    UIUtility::SetSprite(sprite, spriteName);
}

BookshelfGrid::BookshelfGrid() = default;

void BookshelfGrid::ShowDiary() { Show(BookshelfSheet::OfDiary(Master().BookshelfDiaryTable), false); }

void BookshelfGrid::ShowHistory()
{
    Show(BookshelfSheet::OfHistory(BookShelfTablesHelper::GetHistoryDatas(), Master().BookshelfTimeTable), true);
}

void BookshelfGrid::Show(BookshelfSheet newSheet, bool isHistory)
{
    sheet = std::move(newSheet);
    left = isHistory ? float(timeWidth) : 0;
    content->Component::SetEnabled(false); // this class places the cells itself
    // This destroys the old headings and cells, so all lists that point to them, the spare ones
    // included, are emptied next.
    UIUtility::DeleteChildren(&content->object);
    speciesCells.clear();
    timeCells.clear();
    for (auto& pool : spare) pool.clear();
    // Runs parallel to sheet.places; null means that the place has no cell now.
    cells.assign(sheet.places.size(), nullptr);

    for (const std::uint32_t species : sheet.species) {
        const std::string number = std::to_string(species);
        const std::string sprite =
            isHistory ? "" : GameSettingRows::TryRead("BOOKSHELF_SPECIES_ICON_" + number, 1).value_or("");
        speciesCells.emplace_back(&specicesCellTemplate.Make(&content->transform))
            ->SetupData(TextOf("DIC_SPECIES_TYPE_" + number), sprite);
    }
    for (const auto& period : sheet.periods)
        timeCells.emplace_back(&timeCellPrefab.Make(&content->transform))->SetupData(std::string(period.name));

    // Keeps the scroll view's size constant, whichever cells exist.
    UIWidget& extent = object.GetScene().Create("extent", &content->transform).Add<UIWidget>();
    const Vec2 size(
        left + columnWidth * float(sheet.species.size()), headingHeight + rowHeight * float(sheet.rowCount));
    extent.SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
    // The content's origin is its top left corner and y grows upwards, so the middle lies at a
    // negative y.
    const Vec2 middle(size.x / 2, -size.y / 2);
    PutAt(extent, middle);
    centerScrollView->movement = UIScrollView::Movement::Unrestricted;
    // Headings wait in the middle of the extent, so that they don't enlarge the bounds measured
    // below. FollowView then moves them to their places.
    for (auto& cell : speciesCells) PutAt(*cell, middle);
    for (auto& cell : timeCells) PutAt(*cell, middle);
    centerScrollView->InvalidateBounds();
    centerScrollView->ResetPosition();
    FollowView();
}

void BookshelfGrid::OnLateUpdate() { FollowView(); }

// The panel's region in the content's coordinates. With the region's left at -300 and the
// content's origin at -500, the view begins at 200.
Rect BookshelfGrid::View() const
{
    const UIPanel& panel = centerScrollView->Panel();
    const Rect region = panel.FinalRegion();
    const Vec3 origin = panel.transform.LocalPoint(content->transform.Position());
    return Rect::At({region.left - origin.x, region.bottom - origin.y}, region.Size());
}

Rect BookshelfGrid::AreaOf(const BookshelfSheet::Place& place) const
{
    // Rows count downwards: a place in row 2 with height 2 ends four rows below the headings.
    const float bottom = -headingHeight - rowHeight * float(place.row + place.height);
    return Rect::At({left + columnWidth * float(place.column), bottom}, {columnWidth, rowHeight * float(place.height)});
}

void BookshelfGrid::PutAt(Component& cell, Vec2 middle) const
{
    cell.transform.SetLocalPosition({middle.x, middle.y, 0});
}

// Makes a new cell only if none of this height is spare. The pools are indexed by height, 0 for
// small and 1 for tall, because the two come from different templates.
UIBookShelfCommonCell& BookshelfGrid::TakeCell(bool isTall)
{
    auto& pool = spare[isTall];
    if (pool.empty()) return isTall ? normalCell.Make(&content->transform) : smallCell.Make(&content->transform);
    UIBookShelfCommonCell& cell = *pool.back();
    pool.pop_back();
    cell.object.SetActive(true);
    return cell;
}

void BookshelfGrid::FollowView()
{
    const Rect view = View();
    // The headings follow the view's top but never rise above the content's: at a view top of -200
    // they hang just below -200, and when the view is pulled past the start they stay at 0. The
    // periods do the same at the left.
    for (std::size_t i = 0; i < speciesCells.size(); ++i)
        PutAt(*speciesCells[i], {left + columnWidth * (float(i) + 0.5f), std::min(view.top, 0.0f) - headingHeight / 2});
    for (std::size_t i = 0; i < timeCells.size(); ++i)
        PutAt(*timeCells[i],
            {std::max(view.left, 0.0f) + left / 2, -headingHeight - rowHeight * (float(sheet.periods[i].row) + 0.5f)});
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const BookshelfSheet::Place& place = sheet.places[i];
        const Rect area = AreaOf(place);
        // A place that only touches the view's edge doesn't count as seen.
        const bool isSeen =
            area.right > view.left && area.left < view.right && area.top > view.bottom && area.bottom < view.top;
        if (isSeen && !cells[i]) {
            cells[i] = &TakeCell(place.height > 1);
            cells[i]->SetupData(place.entry);
            PutAt(*cells[i], area.Center());
            // a cell must not disappear under the finger that drags it
        } else if (!isSeen && cells[i] && !centerScrollView->IsDragging()) {
            cells[i]->object.SetActive(false);
            // Uses the same height test as TakeCell, so a cell returns to the pool of its own
            // template. The exchange leaves null, which marks the place as free.
            spare[place.height > 1].push_back(std::exchange(cells[i], {}));
        }
    }
}

} // namespace yondel
