#pragma once
#include <cstdint>

namespace yondel {

/// Which kind of card battle the colosseum's menu leads to. It is UIColosseumMenu::MenuType.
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
