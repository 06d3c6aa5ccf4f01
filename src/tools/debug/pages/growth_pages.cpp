/*
 * Plays the evolution and limit break animations for debugging. A click turns typed serials or
 * preset codes into Character values and starts a coroutine through GameMainObject, which awaits
 * the result screen and sets it up. The shared flag playing is up while this goes on, and the
 * serial buttons check it so that their runs don't overlap.
 */
#include "tools/debug/pages/growth_pages.h"

#include "boot/game_main_object.h"
#include "characters/growth/ui_character_evolution_result.h"
#include "characters/growth/ui_character_limit_break_result.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

using Character = GrowthPresentation::Character;

// Takes the first entry of the inventory, or 0 when it is empty, so the input holds a number
// either way.
std::string FirstSerial()
{
    const auto& characters = ItemInventoryModel::Get().CharacterInventoryInfoDic();
    return std::to_string(characters.empty() ? 0 : characters.begin()->first);
}

Character CharacterIn(const UIInput& input)
{
    return ItemInventoryModel::Get().GetCharacterFromSerial(Parse<std::uint32_t>(input.Value()).value_or(0));
}

// Builds a character that the player need not own, from a serial, a code and an avatar list of
// nine default entries.
Character Sample(std::uint32_t serial, std::uint64_t code)
{
    constexpr std::size_t avatarParts = 9;
    characterinformation_struct info{.serial = serial, .code = code};
    info.avatar.resize(avatarParts);
    return Character::Make(info);
}

/// Sets `playing` to false when the animation has ended or can't be shown.
Routine PlayEvolution(Character before, Character after, std::shared_ptr<bool> playing)
{
    *playing = true;
    const auto shown = co_await GrowthPresentation::Make<UICharacterEvolutionResult>(ResourceID::EvolutionResultRoot);
    if (shown)
        shown->Setup(before, after, [playing] { *playing = false; });
    else
        *playing = false;
}

// The parameters are copies because the coroutine can run on after its caller has returned, when
// references could dangle. The shared flag likewise outlives a closed page.
Routine PlayLimitBreak(Character character, std::shared_ptr<bool> playing)
{
    *playing = true;
    const auto shown = co_await GrowthPresentation::Make<UICharacterLimitBreakResult>(ResourceID::LimitBreakResult);
    if (shown)
        shown->SetUp(character, [playing] { *playing = false; });
    else
        *playing = false;
}

} // namespace

void UIDebugEvolution::OnOpen()
{
    BeforeSerialInput->SetValue(FirstSerial());
    AfterSerialInput->SetValue(FirstSerial());
    *playing = false;
}

void UIDebugEvolution::OnClickPlay()
{
    const Character before = CharacterIn(*BeforeSerialInput), after = CharacterIn(*AfterSerialInput);
    if (!*playing && before && after) GameMainObject::StartCoroutineFromOutside(PlayEvolution(before, after, playing));
}

// Uses a fresh flag, so the test neither waits for a running animation nor blocks OnClickPlay.
void UIDebugEvolution::TestPlay()
{
    GameMainObject::StartCoroutineFromOutside(PlayEvolution(Sample(0, sampleEvolutionBaseCharacterCode),
        Sample(1, sampleEvolutionCharacterCode), std::make_shared<bool>()));
}

void UIDebugLimitBreak::OnOpen() { characterSerialInput->SetValue(FirstSerial()); }

void UIDebugLimitBreak::OnClickPlay()
{
    const Character character = CharacterIn(*characterSerialInput);
    if (!*playing && character) GameMainObject::StartCoroutineFromOutside(PlayLimitBreak(character, playing));
}

void UIDebugLimitBreak::PlayWithCharacterCode()
{
    // A code that the character table doesn't know does nothing.
    if (CharacterTableHelper::GetCharacterData(characterCode))
        GameMainObject::StartCoroutineFromOutside(PlayLimitBreak(Sample(0, characterCode), std::make_shared<bool>()));
}

} // namespace yondel
