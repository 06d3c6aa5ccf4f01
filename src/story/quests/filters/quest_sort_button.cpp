/*
 * Sorts quest lists and runs the popup in which the player picks the order. A choice goes through
 * SetSortList, which stores the key and rebuilds the popup, and then raises OnChange. Sort is
 * static and doesn't read the button's state, so the caller passes it the key.
 */
#include "story/quests/filters/quest_sort_button.h"

#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using Key = QuestSortButton::QuestSortKey;

std::string NameOf(Key key)
{
    constexpr std::string_view keys[] = {"DIC_SORTKEY_DEFAULT", "DIC_SORTKEY_DEFAULT", "DIC_SORTKEY_BATTLEPOWR",
        "DIC_SORTKEY_BATTLEPOWR_DESC", "DIC_SORTKEY_EXPIRATION", "DIC_SORTKEY_EXPIRATION_DESC"};
    return TextOf(keys[static_cast<int>(key)]);
}

} // namespace

void QuestSortButton::Sort(QuestInfos& quests, QuestSortKey key, std::uint32_t activeCode)
{
    // Being stable, the sort keeps the incoming order for equal keys: for quests with the same
    // expiration, and for the whole list with None.
    std::ranges::stable_sort(
        quests, {}, [&](const auto& info) -> std::tuple<std::int64_t, std::uint64_t, std::uint32_t> {
            const QuestData& quest = *info->QuestData;
            switch (key) {
            case Key::Default:
                return {info->SortOrder(activeCode), quest.sort, quest.code};
            case Key::Bp:
                return {QuestTableHelper::GetDifficulty(&quest), 0, quest.code};
            case Key::BpDesc:
                return {-std::int64_t{QuestTableHelper::GetDifficulty(&quest)}, 0, quest.code};
            case Key::Expiration:
                // False sorts before true, so quests with expiration 0 come after all dated ones.
                return {quest.expiration == 0, quest.expiration, 0};
            case Key::ExpirationDesc:
                // The complement reverses the order, latest first, and turns 0 into the largest
                // value, so undated quests still come last.
                return {0, ~quest.expiration, 0};
            case Key::None:
                break;
            }
            return {};
        });
}

void QuestSortButton::OnCreate()
{
    popupList->onChange.Add(*this, [this] {
        const Key* chosen = popupList->Data<Key>();
        if (!chosen) return;
        SoundManager::OneShotSE(Sound::SEID::WindowClose);
        SoundManager::OneShotSE(Sound::SEID::Decided);
        // Must precede OnChange, so that listeners already read the new key from SortKey().
        SetSortList(*chosen);
        OnChange();
    });
}

void QuestSortButton::OfferExpiration(bool offer)
{
    offersExpiration = offer;
    // Relies on both expiration keys standing last in the enum. The call also rebuilds the popup
    // when the key stays the same.
    SetSortList(!offer && sortKey >= Key::Expiration ? Key::Default : sortKey);
}

void QuestSortButton::SetSortList(QuestSortKey key)
{
    sortKey = key;
    const auto offer = [this](Key offered) { popupList->AddItem(NameOf(offered), offered); };
    popupList->Clear();
    offer(Key::Default);
    // With Bp active the popup offers BpDesc; with BpDesc or another key active it offers Bp.
    offer(key == Key::Bp ? Key::BpDesc : Key::Bp);
    if (offersExpiration) offer(key == Key::Expiration ? Key::ExpirationDesc : Key::Expiration);
    popupList->SetValue(NameOf(key), false);
    buttonLabel->SetText(NameOf(key));
}

} // namespace yondel
