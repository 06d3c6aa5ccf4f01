/*
 * Fills three independent widgets: an anniversary line, a roulette countdown and a picker for duel
 * maps. The countdown is driven by its RemainingTimeControl, which calls UpdateDisplay with the
 * time left. The picker rebuilds its list when it is enabled and so goes back to the first map.
 */
#include "menus/widgets/small_widgets.h"

#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

UIAnniversaryInfoPart::UIAnniversaryInfoPart() = default;

void UIAnniversaryInfoPart::Setup(const std::string& title, const std::string& effect, std::uint64_t characterCode)
{
    titleLabel->SetText(title);
    effectLabel->SetText(effect);
    if (const IYondelItemData character = CharacterTableHelper::GetBaseCharacterData(characterCode))
        characterIcon->Set(character.Icon);
}

UIRouletteRemainingTime::UIRouletteRemainingTime()
{
    remainingTimeCtrl.Init([this](TimeSpan remaining) { UpdateDisplay(remaining); });
}

void UIRouletteRemainingTime::Set(std::uint64_t completeTime, std::uint64_t totalSeconds)
{
    InProgress = false;
    remainingTimeCtrl.Set(completeTime, totalSeconds);
}

void UIRouletteRemainingTime::UpdateDisplay(TimeSpan remaining)
{
    InProgress = remaining > TimeSpan{};
    // Days are folded into the hours: 1 day and 2 hours show as 26.
    if (InProgress)
        return SetTextKey(timeLabel, "DIC_EVOLUTION_REMAINING_TIME_FORMAT1", remaining.Days() * 24 + remaining.Hours(),
            remaining.Minutes(), remaining.Seconds());
    UIUtility::SetLabelText(timeLabel, "");
    // `complete` is emptied before it is called, so a further update at zero can't call it twice,
    // and the callback may set a new one.
    SafeInvoke(std::exchange(complete, {}));
}

UIDuelMapSelectButton::UIDuelMapSelectButton() = default;

void UIDuelMapSelectButton::OnEnable()
{
    const auto allDuelMaps = ColosseumMapTableHelper::GetAllDuelMaps();
    popupList->Clear();
    for (const auto& map : allDuelMaps) popupList->AddItem(std::string(map->mapName), map->mapId);
    // Without maps the selected id stays as it was; front() below needs at least one.
    if (allDuelMaps.empty()) return;
    SelectedMapID = allDuelMaps.front()->mapId;
    popupList->SetValue(popupList->items.front(), false);
}

void UIDuelMapSelectButton::OnSelectMap()
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    SoundManager::OneShotSE(Sound::SEID::Decided);
    if (const auto* mapId = popupList->Data<std::uint32_t>()) SelectedMapID = *mapId;
    OnMapPicked();
}

} // namespace yondel
