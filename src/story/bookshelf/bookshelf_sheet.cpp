/*
 * Turns table records into places on a grid, where ColumnOf gives each new species the next free
 * column. The diary stacks the records of a species from row 0 without gaps. The history first
 * groups its records by time code, then gives each group its own band of rows.
 */
#include "story/bookshelf/bookshelf_sheet.h"

#include <map>
#include <set>

namespace yondel {

int BookshelfSheet::ColumnOf(std::uint32_t code)
{
    if (std::ranges::count(species, code) == 0) species.push_back(code);
    return static_cast<int>(std::ranges::find(species, code) - species.begin());
}

BookshelfSheet BookshelfSheet::OfDiary(List<BookshelfDiaryData> records)
{
    BookshelfSheet sheet;
    std::map<std::uint32_t, int> filled;
    for (const BookshelfDiaryData& record : records) {
        // The row is the count before the increment: a species' second record gets row 1 and
        // raises rowCount to at least 2.
        sheet.places.push_back(
            {sheet.ColumnOf(record.species), filled[record.species]++, 1, AdvancedBookshelfData(record)});
        sheet.rowCount = std::max(sheet.rowCount, filled[record.species]);
    }
    return sheet;
}

BookshelfSheet BookshelfSheet::OfHistory(List<BookshelfHistoryData> records, List<BookshelfTimeData> times)
{
    BookshelfSheet sheet;
    // The map is sorted, so periods follow each other by ascending time code, whatever the order
    // of the records.
    std::map<std::uint32_t, std::vector<Place>> byTime;
    for (const BookshelfHistoryData& record : records) {
        const AdvancedBookshelfData entry(record);
        byTime[record.timeCode].push_back({sheet.ColumnOf(record.species), 0, entry.CellSize(), entry});
    }
    for (auto& [time, entries] : byTime) {
        if (const auto period = std::ranges::find(times, time, &BookshelfTimeData::code); period != times.end())
            sheet.periods.push_back({sheet.rowCount, period->discription});
        std::set<int> taken;
        for (Place& place : entries) {
            place.row = sheet.rowCount;
            if (taken.insert(place.column).second) sheet.places.push_back(place);
        }
        // With entries of heights 1 and 2, a period that starts at row 3 is followed by one at row
        // 5. Entries left out above count too.
        sheet.rowCount += std::ranges::max(entries, {}, &Place::height).height;
    }
    return sheet;
}

} // namespace yondel
