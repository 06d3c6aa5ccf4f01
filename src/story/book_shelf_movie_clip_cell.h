#pragma once
#include "story/ui_book_shelf_common_cell.h"

namespace yondel {

/// A movie or event scene on the bookshelf, which a user flag may lock.
class UIBookShelfMovieClipCell final : public UIBookShelfCommonCell {
public:
    void SetupData(
        const BookshelfMovieData& row, std::function<void()> onPlay, std::function<void()> onFinished) override;
    void UpdateCell() override;
    /// Plays it.
    void OnClick() override;

private:
    static bool IsLocked(const BookshelfMovieData& row);
    Field<Ref<SceneObject>> defaultDsipIcon{"defaultDsipIcon"}; // for entries without an icon
    std::string description, movieName;
    std::uint32_t playDataType = 0;
};

} // namespace yondel
