/*
 * Writes server messages and the world's time into labels. A message passes from the receiver
 * through GetCollectMessage, which expands a text key, to ShowText, which fills the label and
 * hides its root if the text is empty. The stasis view also keeps its text in a static string,
 * which its instances share.
 */
#include "field/objects/hud/field_texts.h"

#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/game_date_time_manager.h"
#include "net/messages.h"
#include "protocol/field.h"
#include "ui/widgets.h"

#include "engine/numbers.h"
#include "engine/text.h"
#include "engine/ui/tween.h"

namespace yondel {

std::string ServerMessageView::GetCollectMessage(std::string_view text)
{
    const std::size_t slash = text.find('/');
    if (text.find("strtable") == text.npos || slash == text.npos) return std::string(text);
    text.remove_prefix(slash + 1);
    const std::size_t end = text.find('>');
    // Text before the slash or after the ">" is dropped. "<strtable/LEFT$12$3>" gives the words
    // LEFT, 12 and 3.
    std::vector<std::string_view> words = Split(text.substr(0, end), "$");
    // If the closing ">" is missing, the last number may be incomplete, and is left out.
    if (end == text.npos && words.size() > 1) words.pop_back();
    std::string message = StringTableHelper::Get(words[0]);
    // Word i fills the placeholder {i - 1}, wherever it occurs. A word that isn't a number counts
    // as 0, and a placeholder without a word stays in the text.
    for (std::size_t i = 1; i < words.size(); ++i) {
        const std::string number = std::to_string(Parse<std::uint64_t>(words[i]).value_or(0));
        message = Replace(message, "{" + std::to_string(i - 1) + "}", number);
    }
    return message;
}

void ServerMessageView::ShowText(const std::string& text)
{
    UIUtility::SetLabelText(labelMessage, text);
    UIUtility::SetActive(objRoot, !text.empty());
}

void UIFieldStasisMessage::OnCreate()
{
    Receiver().On<A2C_stasis_message, &UIFieldStasisMessage::RecvStasisMessage>(*this);
    ShowText(labelString);
}

void UIFieldStasisMessage::RecvStasisMessage(const A2C_stasis_message& message)
{
    ShowText(labelString = GetCollectMessage(message.message));
}

void UIFieldFieldMessage::OnCreate()
{
    Receiver().On<A2C_field_message, &UIFieldFieldMessage::RecvStasisMessage>(*this);
}

void UIFieldFieldMessage::RecvStasisMessage(const A2C_field_message& message)
{
    ShowText(GetCollectMessage(message.message));
    // A text that arrives while the object is inactive starts no animation, and OnEnable clears
    // it.
    if (message.message.empty() || !object.Active()) return;
    for (const auto& tween : tweeners) {
        if (!tween) continue;
        tween->Rewind();
        tween->PlayForward();
    }
}

void UIFieldClock::OnUpdate()
{
    const auto& clock = GameDateTimeManager::GetInstance();
    if (!clock) return;
    const auto show = [](const Ref<UILabel>& label, int& shown, int now) {
        // The stored numbers start at -1, which no time equals, so the first update with a clock
        // fills both labels. Later, a label is set only when its number changes.
        if (std::exchange(shown, now) != now) UIUtility::SetLabelText(label, Format("{0:d2}", now));
    };
    show(hourLabel, tempHour, clock->NowHour());
    show(minuteLabel, tempMinute, clock->NowMinute());
}

} // namespace yondel
