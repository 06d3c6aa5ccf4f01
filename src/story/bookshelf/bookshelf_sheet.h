#pragma once
#include "story/bookshelf/advanced_bookshelf_data.h"

namespace yondel {

/// The layout of the diary or the history, with one column for each species.
struct BookshelfSheet {
    struct Place {
        int column = 0, row = 0, height = 1;
        AdvancedBookshelfData entry;
    };
    struct Period {
        int row = 0;
        std::string_view name;
    };

    /// In the order of their first appearance in the table.
    std::vector<std::uint32_t> species;
    std::vector<Place> places;
    /// Only for the history. A period without a name occupies rows, but isn't listed here.
    std::vector<Period> periods;
    int rowCount = 0;

    static BookshelfSheet OfDiary(List<BookshelfDiaryData> records);
    /// A period is as high as its highest entry. If a species has several entries in a period, only the first one is
    /// shown.
    static BookshelfSheet OfHistory(List<BookshelfHistoryData> records, List<BookshelfTimeData> times);

private:
    int ColumnOf(std::uint32_t code);
};

} // namespace yondel
