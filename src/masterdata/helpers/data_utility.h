#pragma once
#include "masterdata/records.h"

#include "core/common.h"
#include "engine/color.h"
#include "protocol/enums.h"

namespace yondel {

/// Digits of codes have a meaning: an item's code is its kind times 1,000,000,000 plus a number; the last digit of a
/// skill's code is its level, the one before that its rank.
struct DataUtility {
    using ItemKind = enum_item_code_token::type;
    static constexpr std::uint64_t tokenUnit = 1'000'000'000;

    static constexpr ItemKind ToCodeToken(std::uint64_t code) { return static_cast<ItemKind>(code / tokenUnit); }
    /// The smallest code of a kind; for a currency, its only code.
    static constexpr std::uint64_t TokenToCode(ItemKind token) { return static_cast<std::uint64_t>(token) * tokenUnit; }
    static constexpr std::uint64_t CutToken(std::uint64_t code) { return code % tokenUnit; }
    static constexpr std::uint64_t CodeToBaseCode(std::uint64_t code) { return code / 100; }
    static constexpr std::uint64_t BaseCodeToCode(std::uint64_t baseCode) { return baseCode * 100; }
    static constexpr ItemKind AnimaCodeToToken(std::uint64_t tokenCutCode) { return ToCodeToken(tokenCutCode * 100); }
    static constexpr bool IsGold(std::uint64_t itemCode) { return ToCodeToken(itemCode) == enum_item_code_token::gold; }

    static constexpr std::uint32_t FeedIdToCategory(std::uint32_t feedId) { return feedId >> 28; }
    static constexpr std::uint32_t FeedIdToType(std::uint32_t feedId) { return feedId >> 20 & 255; }
    static constexpr std::uint32_t GenerateFeedId(std::int32_t category, std::int32_t type, std::uint32_t id)
    {
        return (static_cast<std::uint32_t>(category) << 28 | static_cast<std::uint32_t>(type) << 20 | (id & 15)) ^ 15;
    }

    static constexpr std::uint64_t SkillCodeToRank5SkillCode(std::uint64_t code)
    {
        return code - code % 100 + 50 + code % 10;
    }
    static constexpr std::uint64_t SkillCodeToRank6SkillCode(std::uint64_t code)
    {
        return code - code % 100 + 60 + code % 10;
    }
    static constexpr std::uint64_t HighRankSkillCodeToSkillCode(std::uint64_t code)
    {
        return code - code % 100 + code % 10;
    }
    /// The code of this skill's first level.
    static constexpr std::uint64_t SkillCodeToBaseSkillCode(std::uint64_t code) { return code - code % 10 + 1; }
    /// The skill that the male form of a character has in place of this skill of the female form.
    static std::uint64_t ConvertToMaleSkillCode(std::uint64_t characterCode, std::uint64_t skillCode);
};

struct TableExtensions {
    static Color GetHair1Color(const AvatarItemColorCodeData& colorData);
    static Color GetHair2Color(const AvatarItemColorCodeData& colorData);
};

} // namespace yondel
