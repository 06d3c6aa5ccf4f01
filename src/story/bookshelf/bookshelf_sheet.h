#pragma once
#include "story/bookshelf/advanced_bookshelf_data.h"

namespace yondel {

/// Where the entries of the diary or the history stand: a column for each species.
struct BookshelfSheet {
    struct Place {
        int column = 0, row = 0, height = 1;
        AdvancedBookshelfData entry;
    };
    struct Period {
        int row = 0;
        std::string_view name;
    };

    /// In the order in which the table first names them.
    std::vector<std::uint32_t> species;
    std::vector<Place> places;
    /// Of the history; one without a name keeps its rows and is not among these.
    std::vector<Period> periods;
    int rowCount = 0;

    static BookshelfSheet OfDiary(List<BookshelfDiaryData> records);
    /// A period is as high as its largest entry. Of a species' entries in one period only the first is shown.
    static BookshelfSheet OfHistory(List<BookshelfHistoryData> records, List<BookshelfTimeData> times);

private:
    int ColumnOf(std::uint32_t code);
};

} // namespace yondel
