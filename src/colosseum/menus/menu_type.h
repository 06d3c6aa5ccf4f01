#pragma once
#include <cstdint>

namespace yondel {

/// The type of card battle that the colosseum's menu offers; also known as UIColosseumMenu::MenuType.
enum class ColosseumMenuType : std::int32_t { Colosseum, Duel, Tutorial, Guild, ColosseumEvent, DuelEvent };

constexpr bool IsDuelKind(ColosseumMenuType type)
{
    return type == ColosseumMenuType::Duel || type == ColosseumMenuType::DuelEvent;
}

constexpr bool IsColosseumKind(ColosseumMenuType type)
{
    return type == ColosseumMenuType::Colosseum || type == ColosseumMenuType::ColosseumEvent;
}

constexpr bool IsEventKind(ColosseumMenuType type)
{
    return type == ColosseumMenuType::ColosseumEvent || type == ColosseumMenuType::DuelEvent;
}

} // namespace yondel
