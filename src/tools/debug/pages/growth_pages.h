/*
 * Declares two debug pages that play growth animations from either typed serials or codes set in
 * fields. The button for serials goes by the page's playing flag, while the button for codes runs
 * on a flag of its own.
 */
#pragma once
#include "core/shared.h"
#include "tools/ui_prepro_debug.h"

#include "engine/routine.h"

namespace yondel {

class CharacterInventoryInfo;

/// Plays the animation of a character's evolution without changing the character.
class UIDebugEvolution final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnClickPlay();
    void TestPlay();
    Field<Ref<UIInput>> BeforeSerialInput{"BeforeSerialInput"}, AfterSerialInput{"AfterSerialInput"};
    Field<std::uint64_t> sampleEvolutionBaseCharacterCode{"sampleEvolutionBaseCharacterCode", 60'101'000'100},
        sampleEvolutionCharacterCode{"sampleEvolutionCharacterCode", 60'101'000'103};
    Handlers<&UIDebugEvolution::OnClickPlay, &UIDebugEvolution::TestPlay> handlers;
    // Shared with the coroutine and the screen's callback, which may end after this page is gone,
    // so a plain member would not do.
    std::shared_ptr<bool> playing = std::make_shared<bool>();
};

/// Plays the animation of a limit break without changing the character.
class UIDebugLimitBreak final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnClickPlay();
    void PlayWithCharacterCode();
    Field<Ref<UIInput>> characterSerialInput{"characterSerialInput"};
    Field<std::uint64_t> characterCode{"characterCode", 60'101'000'102};
    Handlers<&UIDebugLimitBreak::OnClickPlay, &UIDebugLimitBreak::PlayWithCharacterCode> handlers;
    std::shared_ptr<bool> playing = std::make_shared<bool>();
};

} // namespace yondel
