/*
 * Turns a tap on a character into a conversation and reports its end to the server. A tap goes to
 * OfferChoice first and, if there is nothing to choose from, to Talk; both lead to
 * ShowNpcTapEvent, which plays a drama, an event scene or a cutscene and then calls
 * SendNpcTalkEnd. Anniversary presents and the guide's drama go to PlayDrama directly. Callbacks
 * that use the editor are wrapped in WhileAlive, because it may be gone when a window or drama
 * ends.
 */
#include "yondel/facilities/figures/npc_talks.h"

#include "characters/character_inventory_info.h"
#include "characters/pickers/ui_character_multi_select_window.h"
#include "core/settings/game_settings_helper.h"
#include "field/field_scene.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "masterdata/helpers/yondel_facility_talk_table_helper.h"
#include "menus/game_menu/facility_windows.h"
#include "modes/buffs/daily_buff_model.h"
#include "net/network_manager.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "story/chapters/story_model.h"
#include "story/chapters/story_replays.h"
#include "story/cutscenes/cutscene_player.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/figures/facility_guides.h"
#include "yondel/facilities/figures/facility_npcs.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

namespace {

using Talks = YondelFacilityTalkTableHelper;

/// Whether the drama has offered a quest that the player didn't get.
bool HasDramaFailed()
{
    // An empty status means that no quest was offered, and it doesn't equal false, so only a real
    // failure returns true. The status is reset once read, so that it can't be taken for the
    // result of a later drama.
    const std::optional<bool> succeeded = UIDrama::QuestOrderStatus();
    if (succeeded) UIDrama::ResetQuestOrderStatus();
    return succeeded == false;
}

} // namespace

bool NpcTalks::OnScreenTappedForNpc(const Collider& collider)
{
    const auto character = FacilityNpcs::ShowNpcCharacters() ? editor.npcs->CharacterHit(collider) : nullptr;
    if (!character) return false;
    // The tap is used up here, although no talk begins.
    if (UIYondelAlertRazuz::AsksToWaitForBattle()) return true;
    return !OfferChoice(SeriesOf(*character)) && Talk(*character);
}

bool NpcTalks::OfferChoice(std::uint32_t series)
{
    const auto offer = [this](const auto& choices) {
        // The window's callback holds its own copy of the choices, so it doesn't depend on the
        // cast staying the same.
        WindowManager::CreateAndOpen<UIYondelFacilitySelectTalkWindow>(
            WhileAlive(editor, [this, choices](UIYondelFacilitySelectTalkWindow& window) {
                window.Setup(choices, WhileAlive(editor, std::bind_front(&NpcTalks::ShowNpcTapEvent, this)));
            }));
        return true;
    };
    const auto& ofEvents = editor.npcs->Cast().eventCharaBaseSerieslist;
    // A choice needs at least two due events and a tapped character who belongs to one of them.
    // Events go before quests.
    if (ofEvents.size() > 1 && std::ranges::count(ofEvents, series) > 0) return offer(ofEvents);
    const auto& ofQuests = editor.npcs->Cast().questCharaTalkList;
    const auto isHis = [series](Row<YondelFacilityTalkData> talk) { return talk->baseCharacterSeries == series; };
    // A single quest talk needs no window and is left to Talk.
    return ofQuests.size() > 1 && std::ranges::any_of(ofQuests, isHis) && offer(ofQuests);
}

bool NpcTalks::Talk(const CharacterData& character)
{
    const std::uint32_t series = SeriesOf(character);
    // Talks whose conditions hold come first, by priority. They ask for a new cast afterwards,
    // unlike the cross stories and plain talks below.
    if (const auto due = Greatest(
            Talks::GetYondelFacilityTalkData(series, true), &YondelFacilityTalkData::priority, IsValidTalkData)) {
        ShowNpcTapEvent(*due, true);
        return true;
    }
    if (HasAnniversaryEvent(character)) {
        const auto baseCode = static_cast<std::uint32_t>(character.baseCharacterCode);
        // Without present data the character falls through to his other talks.
        if (const auto present = DailyBuffModel::Get().GetDailyPresentData(baseCode)) {
            ShowNpcAnniversaryTapEvent(*present);
            return false;
        }
    }
    Row<YondelFacilityTalkData> talk;
    // A code of 0 means that no cross story is waiting for this series.
    if (const std::uint32_t code = HasCrossStoryNow(character) ? StoryModel::Get().AchivedCrossStoryDic[series] : 0)
        talk = Talks::GetYondelFacilityTalkData(code);
    // The plain talks are only a fallback. With three of them the bounds are 0 and 2, so the index
    // stays within the list.
    if (const auto plain = Talks::GetYondelFacilityTalkData(series, false); !talk && !plain.empty())
        talk = &plain[static_cast<std::size_t>(UIUtility::Random(0, static_cast<int>(plain.size()) - 1))];
    if (talk) ShowNpcTapEvent(*talk, false);
    return bool(talk);
}

void NpcTalks::PlayDrama(DramaRequest drama, std::function<void()> then)
{
    editor.guides->SetRecommendation(false);
    editor.SetActiveFacilityUI(false);
    drama.result = WhileAlive(editor, [this, then = std::move(then)](const DramaEnd& end) {
        // The controls come back even if the drama was cut short; `then` is skipped in that case,
        // so nothing is reported or rewarded.
        editor.SetActiveFacilityUI(true);
        if (end.isCutShort) return;
        // The drama's window is closed before `then` runs, which may open or remake something
        // itself.
        WindowManager::Close(WindowIndex::Drama);
        SafeInvoke(then);
    });
    UIDrama::Play(std::move(drama));
}

void NpcTalks::ShowNpcTapEvent(const YondelFacilityTalkData& talk, bool isRequestRemake)
{
    Talks::SetToOldTalk(talk.code);
    UIDrama::ResetQuestOrderStatus(); // ignores the quest offer of an earlier drama
    // The callback keeps a reference to the talk, so the row passed in must stay valid until the
    // drama or scene has ended.
    const std::function<void()> end =
        WhileAlive(editor, [this, &talk, isRequestRemake] { SendNpcTalkEnd(talk, isRequestRemake); });
    // The first code that isn't 0 decides what is played. A talk without any of them sends no end.
    if (talk.dramaCode != 0) {
        PlayDrama({talk.dramaCode, talk.dramaIndex}, end);
    } else if (talk.eventSceneCode != 0) {
        // Reports the end before showing rewards. The story code is copied, so this part doesn't
        // need the talk's row.
        const auto then = [end, code = talk.storyTableCode] {
            end();
            if (CharacterStoryTableHelper::IsCrossStory(code))
                StoryReplays::ShowRewards(*CharacterStoryTableHelper::GetCharacterStory(code));
        };
        FieldScene::GetInstance()->PlayEventScene(talk.eventSceneCode, then, false);
    } else if (talk.cutsceneCode != 0) {
        StoryReplays::PlayOwnCutscene(talk.cutsceneCode, end);
    }
}

void NpcTalks::SendNpcTalkEnd(const YondelFacilityTalkData& talk, bool isRequestRemake)
{
    // Without a sender the talk goes unreported, and the characters stay as they are.
    if (!NetworkManager::ExistSender()) return;
    if (CharacterStoryTableHelper::IsCrossStory(talk.storyTableCode)) {
        // Set to 0 before the failure check, so Talk doesn't find this code again even if the
        // quest wasn't taken.
        StoryModel::Get().AchivedCrossStoryDic[talk.baseCharacterSeries] = 0;
        if (HasDramaFailed()) return;
        StoryModel::Get().SendStoryGetBounty(talk.storyTableCode);
    } else {
        const std::uint64_t baseCode = CharacterTableHelper::GetBaseCodeBySeries(talk.baseCharacterSeries);
        // A series without a base code ends here, also without a new cast.
        if (baseCode == 0) return;
        Sender().Send(C2A_end_yondel_facility_talk{baseCode, talk.code});
    }
    if (isRequestRemake) editor.RemakeNpcAll(true);
}

void NpcTalks::ShowNpcAnniversaryTapEvent(const DailyPresentData& present)
{
    // A failure left over from an earlier drama would otherwise withhold the present. The callback
    // refers to `present`, which must outlive the drama.
    UIDrama::ResetQuestOrderStatus();
    PlayDrama(
        {static_cast<std::int32_t>(present.DramaCode), static_cast<std::int32_t>(present.DramaIndex)}, [&present] {
            if (!HasDramaFailed()) DailyBuffModel::Get().RequestDailyPresentData(present);
        });
}

bool NpcTalks::OnScreenTappedForScholarRazuz(const Collider& collider)
{
    if (!editor.guides->AdventureGuideObjectInfo.IsHit(collider) || UIYondelAlertRazuz::IsBattleEventStacked())
        return false;
    editor.StartRoutine(ShowHeroTapFavoriteDrama());
    return true;
}

Routine NpcTalks::ShowHeroTapFavoriteDrama()
{
    const auto code =
        GameSettingsHelper::Read_Num<std::int32_t>("YONDEL_FACILITY_HERO_TAP_FAVORITE_DRAMA_CODE", 0, "0");
    // The drama's table has to be loaded before its lines can be listed.
    co_await DatabaseAsset::GetInstance().LoadDramaTable(code);
    const auto lines = DramaTableHelper::GetDramaList(code);
    // The window opens at once if there is no drama or it has been seen. The flag is set only
    // after a complete drama, so one that is cut short plays again at the next tap.
    if (lines.empty() ||
        UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetFlag(UserFlagKey::IndexTutorialHeroTapFavorite))
        co_return WindowManager::CreateAndOpen<&UICharacterMultiSelectWindow::OpenAsHeroTapFavoriteMode>();
    PlayDrama({.code = code, .index = lines[0].index, .achievementCheckIrregular = true}, [] {
        UserFlagModel::GetInstance().Set(UserFlagKey::CategoryTutorial, UserFlagKey::IndexTutorialHeroTapFavorite, 1);
    });
}

} // namespace yondel
