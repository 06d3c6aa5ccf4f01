/*
 * Turns rows of four bookshelf tables into one kind of entry. Take copies what the tables share
 * and sets a first value for the lock; the constructors add or correct what differs in their
 * table. The player's flags are read only here, during construction.
 */
#include "story/bookshelf/advanced_bookshelf_data.h"

#include "player/user_flag_model.h"
#include "story/bookshelf/bookshelf_model.h"
#include "ui/widget/ui_text_analysis.h"

namespace yondel {

namespace {

template <class Record> std::uint64_t FlagOf(const Record& row)
{
    return static_cast<std::uint64_t>(UserFlagModel::GetCategory(row.flagCategory).GetValue(row.flagIndex));
}

template <class Record> bool NamesFlag(const Record& row) { return row.flagCategory != 0 && row.flagIndex != 0; }

/// Copies the fields that all record types share.
template <class Record> void Take(AdvancedBookshelfData& entry, const Record& row)
{
    entry.Code = row.code;
    entry.PlayType = row.playDataType;
    entry.PlayDataCode = row.playDataCode;
    // Compares even if the row names no flag. Constructors whose rows may lack one correct the
    // result after Take.
    entry.isLocked = FlagOf(row) < row.flagValue;
    if (row.iconType != 0 && row.iconCode != 0)
        entry.icon = IconData{.type = row.iconType, .code = static_cast<std::uint32_t>(row.iconCode)};
    // Decided at compile time by the record's fields, so tables without these texts skip the
    // block.
    if constexpr (requires { row.enabledText; }) {
        entry.EnabledText = UITextAnalysis::Analysis(row.enabledText);
        entry.DisabledText = UITextAnalysis::Analysis(row.disabledText);
    }
    if constexpr (requires { row.rewardCode; }) {
        entry.DescriptionText = UITextAnalysis::Analysis(row.dispDataText);
        entry.PlayDataImageLink = row.imageUrl;
        entry.RewardCode = row.rewardCode;
        entry.mayBeNew = true;
    }
}

} // namespace

AdvancedBookshelfData::AdvancedBookshelfData(const BookshelfDiaryData& row)
    : DescriptionText(UITextAnalysis::Analysis(row.discriptionText)), PlayDataMovieLink(row.playMovieName)
{
    Take(*this, row);
}

AdvancedBookshelfData::AdvancedBookshelfData(const BookshelfHistoryData& row) { Take(*this, row); }

// Both texts are the description, so the title is the same whether the entry is locked or not.
AdvancedBookshelfData::AdvancedBookshelfData(const BookshelfMovieData& row)
    : DisabledText(row.description), EnabledText(row.description), PlayDataMovieLink(row.playMoiveName)
{
    Take(*this, row);
    // A row without a flag is open. With useBit, the flag's bit decides: a flagValue of 70 selects
    // bit 6. Otherwise the result of Take stands.
    isLocked = NamesFlag(row) && (row.useBit ? (FlagOf(row) >> row.flagValue % 64 & 1) == 0 : isLocked);
}

AdvancedBookshelfData::AdvancedBookshelfData(const BookshelfBrackenwardData& row)
{
    Take(*this, row);
    isLocked = isLocked && NamesFlag(row);
}

bool AdvancedBookshelfData::HasReward() const
{
    // Without a reward code, the model isn't asked.
    return RewardCode != 0 && BookshelfModel::Get().IsEventRewardGot(Code);
}

} // namespace yondel
