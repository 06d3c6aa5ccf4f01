/*
 * Fills and refreshes the plate over a field character: name, colour, and icons for quests, wars,
 * taming and battle. SetUp hides the root and sets the whole content once; afterwards events
 * refresh single parts, and Follow handles what depends on distance or on a monster's motion.
 * SetSpecInfo needs its order, because the war colour replaces colours set earlier and the layout
 * measures the finished name. An event can arrive while `target` is null, so the handlers
 * subscribed here cope with that themselves.
 */
#include "field/objects/labels/ui_field_character_info.h"

#include "characters/models/actions/motion_controller.h"
#include "core/names.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/data/another_player_field_data.h"
#include "field/objects/data/npc_field_data.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/labels/status_icons.h"
#include "field/objects/own_player.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/campaigns/campaign_model.h"
#include "modes/war_models.h"
#include "social/player_text.h"
#include "story/quests/quest_model.h"
#include "ui/layout/icon.h"
#include "ui/widgets.h"

#include "engine/numbers.h"
#include "engine/ui/tween.h"

namespace yondel {
namespace {

using UIUtility::SetActive;

/// The drop with which the battle's monster would join the player. Null if the monster can't join, or the level of the
/// player's yondel is too low for it.
Row<DropData> TamingDrop(const BattleTableData& battle)
{
    const DatabaseAsset& data = DatabaseAsset::GetInstance();
    const auto drop = battle.monsterDrop != 0 ? data.GetDropData(battle.monsterDrop) : nullptr;
    // The first item of the drop alone decides which character would join; further items are not
    // looked at.
    const auto beast =
        drop && !drop->items.empty() ? CharacterTableHelper::GetCharacterData(drop->items[0].code) : nullptr;
    if (!beast) return nullptr;
    // Without an own player the limit is 0. A beast of rarity 3 with a limit of 2 gives null,
    // unless the battle ignores the yondel's level.
    const auto limit = OwnPlayer() ? OrEmpty(OwnPlayer()->YondelLevelData()).beastRarityLimit : 0;
    return battle.monsterDropIgnoreYondelLevel || std::cmp_less_equal(beast->rarity, limit) ? drop : nullptr;
}

void SetLocalX(Transform& transform, float x)
{
    const Vec3 place = transform.LocalPosition();
    transform.SetLocalPosition({x, place.y, place.z});
}

} // namespace

void UIFieldCharacterInfo::OnAppear()
{
    // Without a field manager these three subscriptions are left out, while quest and war updates
    // are heard in either case.
    if (const auto& field = FieldManager::GetInstance()) {
        Hear<&UIFieldCharacterInfo::OnFieldUIEvent>(field->NotifyFieldUIEvent);
        Hear<&UIFieldCharacterInfo::SetSpecInfo>(field->NotifyUpdateYondelExp);
        Hear<&UIFieldCharacterInfo::UpdateNpcIcons>(field->OnFinishInAreaChange);
    }
    Hear<&UIFieldCharacterInfo::UpdateNpcIcons>(QuestModel::Get().OnUpdateQuestInfos);
    Hear<&UIFieldCharacterInfo::UpdateWarEnemyInfo>(WarModel::Get().OnUpdateFieldEnemyInformationOne);
}

void UIFieldCharacterInfo::SetUp()
{
    if (auto* npc = dynamic_cast<NpcFieldData*>(target.Get())) {
        // Returns before the rest of the set-up, so a post gets no text, icons or hidden root from
        // this method.
        if (npc->IsYondelPost) return Dormancy();
        Hear<&UIFieldCharacterInfo::UpdateNpcIcons>(npc->OnUpdateDisplayQuest);
    }
    ActionRootObject->SetActive(false); // hidden until Follow has placed the label
    OnActiveFinish();
    SetSpecInfo();
    const auto* player = dynamic_cast<AnotherPlayerFieldData*>(target.Get());
    // A target that isn't another player starts with mode 0. Later changes arrive through the
    // ChangeAutopilotMode event.
    autopilotStatusIcon->Show(player ? player->GetPlayerInfo().displayinfo.pilotmode : 0);
    UpdateBlockObjectStateIcon();
}

void UIFieldCharacterInfo::SetSpecInfo()
{
    if (!target) return;
    nameLabel->SetText(TextOf(
        "DIC_FIELD_CHARACTERINFO_NAME_FORMAT", target->IsPlayer() ? PlayerText::Literal(target->Name) : target->Name));
    // A refresh starts with these three hidden. ShowMonster can turn on the first two again, and
    // Follow the battle power, so a target that is no monster keeps none of them.
    SetActive(joinSprite, false);
    SetActive(campaignEffectObject, false);
    SetActive(battlePowerObject, false);
    if (target->IsMob()) {
        ShowMonster(OrEmpty(target->battleData));
    } else {
        nameLabel->SetColor(target->IsPlayer() ? m_PlayerLabelColor : m_NpcLabelColor);
        UIUtility::SetSprite(iconSprite, target->IsPlayer() ? "" : "npc_icon01");
    }
    // Runs after the branches above, because a war enemy's colour has to win over the normal
    // player colour.
    ShowWarEnemy();
    // Needs the text from the start of this method, since the layout is computed from its length.
    // A target without battle data is laid out like a normal monster.
    Arrange(OrEmpty(target->battleData).bossFlag);
    UpdateNpcIcons();
}

void UIFieldCharacterInfo::ShowMonster(const BattleTableData& battle)
{
    nameLabel->SetColor(ColorOfPower(battle));
    battlePowerLabel->SetText(std::to_string(battle.battlePower));
    UIUtility::SetSprite(iconSprite, battle.isActive ? monsterIconSpriteUnsafe : monsterIconSpriteSafe);
    const auto drop = TamingDrop(battle);
    SetActive(joinSprite, bool(drop));
    // The effect needs a drop that the player can really get, so a monster that is too rare for
    // the yondel's level shows no campaign either.
    SetActive(campaignEffectObject, drop && CampaignModel::Get().IsCampaign(CampaignType::Tame, drop->code));
}

// A boss keeps its own colour however weak it is. Without an own player the party's power is 0, so
// a monster with any power fits no band and gets the unsafe colour.
Color UIFieldCharacterInfo::ColorOfPower(const BattleTableData& battle) const
{
    const std::uint32_t party = OwnPlayer() ? OwnPlayer()->PartyBattlePower() : 0;
    if (battle.bossFlag) return monsterLabelColorBoss;
    if (battle.battlePower <= party) return monsterLabelColorSafe;
    const SettingData* narrowest = nullptr;
    // Picks the smallest rate that still covers the monster, so the order of the list doesn't
    // matter. With a party of 1000, a monster of 1300 and rates of 1.2, 1.5 and 2, the limits are
    // 1200, 1500 and 2000, and the band of 1.5 wins.
    for (const SettingData& band : settingList) {
        const bool fits = band.Rate * static_cast<float>(party) >= static_cast<float>(battle.battlePower);
        if (fits && (!narrowest || band.Rate < narrowest->Rate)) narrowest = &band;
    }
    return narrowest ? narrowest->FontColor : monsterLabelColorUnsafe;
}

void UIFieldCharacterInfo::ShowWarEnemy()
{
    const WarModel& war = WarModel::Get();
    const WarModelPlayerInfo* enemy =
        war.IsNowWarMode() ? war.GetEnemyGroupPlayerByObjectID(target->ObjectID) : nullptr;
    // Also hides the root when the war is over or the player belongs to no enemy group, so a
    // refresh removes an old war display.
    SetActive(warEnemyPlayerRootObject, enemy != nullptr);
    if (!enemy) return;
    UpdateWarEnemyInfo(*enemy);
    nameLabel->SetColor(warEnemyPlayerLabelColor);
}

void UIFieldCharacterInfo::UpdateWarEnemyInfo(const WarModelPlayerInfo& enemy)
{
    // The subscription delivers updates about other enemies too, so each plate keeps those with
    // its own object ID.
    if (!target || enemy.ObjectID != target->ObjectID) return;
    warEnemyPlayerAliveCharacterCountLabel->SetText(
        TextOf("DIC_WAR_MEMBER_LIST_REMAINING_PEOPLE_FORMAT", enemy.AliveCharacterCount, enemy.TotalCharacterCount));
}

/// Centres the name by its length in bytes, and places the icons in front of it.
void UIFieldCharacterInfo::Arrange(bool isBoss)
{
    constexpr int longestName = 20, byteWidth = 10;
    const int iconWidth = isBoss ? bossIconWidth : normalIconWidth;
    // Bytes past the twentieth don't count, so half the width is at most 100. A name of 8 bytes
    // gives 40: the label goes to -40, and an icon 30 wide gets its centre at -(40 + 15) = -55,
    // directly in front of the name.
    const int half = std::min(static_cast<int>(nameLabel->Text().size()), longestName) * byteWidth / 2;
    SetLocalX(ActionRootObject->transform, OrEmpty(target->PersonData()).fieldUIOffsetX);
    nameLabel->SetFontSize(isBoss ? bossFontSize : normalFontSize);
    SetLocalX(nameLabel->transform, static_cast<float>(-half));
    Vec3 iconPlace = isBoss ? bossIconPos : normalIconPos;
    // The configured position contributes its y and z; its x is replaced, because it depends on
    // the name.
    iconPlace.x = static_cast<float>(-(half + iconWidth / 2));
    iconSprite->SetSize(iconWidth, isBoss ? bossIconHeight : normalIconHeight);
    iconSprite->transform.SetLocalPosition(iconPlace);
    joinSprite->transform.SetLocalPosition(iconPlace - rightAxis * static_cast<float>(m_joinOffsetX));
}

void UIFieldCharacterInfo::UpdateNpcIcons()
{
    // A null target or one that isn't an NPC gives null here, which hides the quest, NPC and story
    // icons below.
    const auto* npc = dynamic_cast<NpcFieldData*>(target.Get());
    const auto show = [](const Ref<SceneObject>& root, const Ref<UISprite>& sprite, const std::string& name) {
        SetActive(root, !name.empty());
        UIUtility::SetSprite(sprite, name);
    };
    show(questUiRootObject, questIconSprite, npc && npc->HasDisplayQuest ? QuestSprite(*npc) : "");
    show(npcSpriteRoot, npcSprite, npc ? std::string(OrEmpty(npc->npcData).fieldNpcIconName) : "");

    // The face is found in steps, from the quest at this NPC to its base character, then to the
    // person and the battle icon. If one step finds nothing, the story icon is hidden.
    const auto story =
        npc ? QuestModel::Get().GetRectNpcCodeQuest(&QuestData::npcindexid, npc->BlockNpcTableIndex()) : nullptr;
    const auto hero = story ? CharacterTableHelper::GetBaseCharacterData(story->baseCharacterCode) : nullptr;
    const auto face = hero ? OrEmpty(PersonTableHelper::GetPersonData(hero->personCode)).battleIcon : nullptr;
    SetActive(storyIconRoot, bool(face));
    if (face) storyIcon->Set(*face);
}

// UpdateNpcIcons asks for a sprite only while HasDisplayQuest is set, which is why `quest` is used
// without a test. An empty result hides the quest icon.
std::string UIFieldCharacterInfo::QuestSprite(const NpcFieldData& npc) const
{
    using enum NpcFieldData::QuestProgressType;
    constexpr std::uint32_t clearedInColosseum = 47;
    const auto& [quest, progress] = npc.CurrentProgressInfo;
    const bool isColosseum = quest->clearType == clearedInColosseum;
    // Relies on the order of the enum: progress beyond GET_BOUNTY has no icon, except in the
    // colosseum, whose quests show one at any progress.
    if (!isColosseum && progress > GET_BOUNTY) return {};
    // Comes before the colosseum test, so a colosseum quest that belongs to a season event gets
    // the event's icon.
    if (quest->seasonEventID != 0)
        return GameSettingsHelper::GetSeasonEventQuestIconName(
            quest->seasonEventID, static_cast<int>(progress), "quest_btn01", "quest_btn02", questClear);
    if (isColosseum) return npcColosseumQuest;
    return progress == GET_BOUNTY ? questClear : progress == RECEIVED ? questReceived : questAcceptable;
}

void UIFieldCharacterInfo::UpdateBlockObjectStateIcon()
{
    using State = enum_blockobjectstate_type::type;
    // Anything but another player counts as state 0 here. A monster's battle icon is set by Follow
    // from its motion instead.
    const std::uint32_t state = target->IsAnother() ? target->BlockObjectState() : 0;
    SetActive(fishBalloon, state == State::fishing);
    if (state == State::battle_ready || state == State::battle)
        battleStatusIcon->SetBattleActive(0);
    else if (const int level = SosLevelOf(state))
        battleStatusIcon->SetSOSActive(level, UIFieldSosStatusIcon::Direction::Bottom, 0);
    else
        battleStatusIcon->SetEnd();
}

void UIFieldCharacterInfo::Follow(float distance, Vec3 viewport)
{
    float range = visibleDistance;
    // The weather's sight distance replaces the normal range for monsters alone; players and NPCs
    // stay visible as far as before.
    if (const auto& weather = WeatherManager::GetInstance(); target->IsMob() && weather && weather->nowWeatherData)
        range = weather->nowWeatherData->sightDistantDistance;
    if (!Place(distance, viewport, range)) return;
    // Nearer icons lie above farther ones. With a maximum of 100, a distance of 12.7 gives the
    // depth 88 and a distance of 30 gives 70.
    iconSprite->SetDepth(iconSpriteMaximumDepth - TruncateTo<int>(distance));
    joinSprite->SetDepth(iconSprite->Depth());
    // Other characters leave here, since the code below would overwrite the battle icon that
    // UpdateBlockObjectStateIcon chose for them.
    if (!target->IsMob()) return;
    battlePowerObject->SetActive(target->battleData && distance <= battlePowerDisplayRange);
    const bool fights = target->MotionCtrl && target->MotionCtrl->IsNowPlayingMotion(MOTION_ID::F_ATK1);
    if (fights)
        battleStatusIcon->SetBattleActive(0);
    else
        battleStatusIcon->SetEnd();
}

// The type inside `argument` depends on the event, and std::any_cast throws if the sender put in
// another one. Active and ChangeAutopilotMode concern particular objects, so the plate compares
// object IDs; Delete applies without such a test. Unlisted events, such as the BattleStart that
// FieldBattles sends, have no effect.
void UIFieldCharacterInfo::OnFieldUIEvent(std::string_view event, const std::any& argument)
{
    if (event == EventActionName::Delete || !target) return Dormancy();
    if (event == EventActionName::Active) {
        if (std::ranges::count(std::any_cast<const std::vector<std::uint32_t>&>(argument), target->ObjectID)) Flash();
    } else if (event == EventActionName::UpdateBlockObjectState) {
        if (target->IsAnother()) UpdateBlockObjectStateIcon();
    } else if (event == EventActionName::ChangeAutopilotMode) {
        const auto change = std::any_cast<ChangeAutopilotModeParameter>(argument);
        if (change.ObjectId == target->ObjectID) autopilotStatusIcon->Show(change.Mode);
    }
}

/// Shows that the monster has noticed somebody.
void UIFieldCharacterInfo::Flash()
{
    SetActive(iconActive, true);
    for (UITweener* tween : iconActive->object.GetAll<UITweener>()) {
        // A tween that already ran stands at its end, so it is rewound first; this way a second
        // notice flashes from the beginning again.
        tween->Rewind();
        tween->PlayForward();
    }
}
void UIFieldCharacterInfo::OnActiveFinish() { SetActive(iconActive, false); }

void UIFieldCharacterInfo::OnClickTalk()
{
    if (!OwnPlayer() || !target) return;
    // The stop goes out before the touch, so the character is asked to stand still before the
    // conversation is requested.
    FieldManager::GetInstance()->SendObjectMoveStopRequest(*OwnPlayer());
    FieldManager::GetInstance()->SendBlockObjectTouch(*target);
}

} // namespace yondel
