/*
 * Marks the places and NPCs where stories start with portraits, and the goals of active quests
 * with icons and search circles. StoryStartMarkers keeps its widgets, emptying them with Clear and
 * handing them out again through IconFor, whereas QuestMarkers returns its icons to the canvas and
 * borrows anew at each Rebuild. Both refer to transforms that may vanish, so their Update methods
 * test each target before using it: a portrait is then cleared, while a lost goal makes the caller
 * rebuild the quest markers.
 */
#include "menus/maps/field/story_markers.h"

#include "core/ui_utility.h"
#include "field/map/block_manager.h"
#include "field/objects/data/npc_field_data.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "player/user_info_model.h"
#include "story/chapters/ui_field_map_story_start_icon.h"
#include "story/quests/quest_model.h"
#include "ui/widgets.h"

#include "engine/numbers.h"

namespace yondel {
namespace {

std::uint32_t PersonCodeOf(const QuestData& quest)
{
    return OrEmpty(CharacterTableHelper::GetBaseCharacterData(quest.baseCharacterCode)).personCode;
}

Transform* NpcWithIndex(std::uint32_t index)
{
    if (const auto& field = FieldManager::GetInstance())
        for (const auto& [id, data] : field->CharacterList)
            if (auto* npc = dynamic_cast<NpcFieldData*>(data.Get()); npc && npc->BlockNpcTableIndex() == index)
                return &npc->transform;
    return nullptr;
}

Transform* LocationWithId(std::uint32_t id)
{
    if (const auto& blocks = BlockManager::GetInstance())
        for (const auto& active : blocks->ActiveEventLocationList)
            if (active->location.eventlocid == id && active->rectInfo.gameObj)
                return &active->rectInfo.gameObj->transform;
    return nullptr;
}

/// None if the goal isn't in this block, or is already marked as the start of a story.
Transform* GoalOf(const QuestData& quest)
{
    const UserInfoModel& player = UserInfoModel::Get();
    if (quest.areaCode != player.MasterAreaCode || quest.blockid != player.MasterAreaBlock) return nullptr;
    if (quest.seasonEventID == QuestModel::StoryQuestNumber && quest.baseCharacterCode != 0) return nullptr;
    // An NPC takes precedence over a location: if the quest names both and the NPC isn't present,
    // the result is null and the location isn't tried.
    if (quest.npcindexid != 0) return NpcWithIndex(quest.npcindexid);
    return quest.locationid != 0 ? LocationWithId(quest.locationid) : nullptr;
}

} // namespace

void StoryStartMarkers::SetRoot(Transform& iconRoot, const Template<UIFieldMapStoryStartIcon>& iconBase)
{
    storyStartRoot = &iconRoot;
    storyStartIconBase = iconBase;
}

UIFieldMapStoryStartIcon& StoryStartMarkers::IconFor(const Transform& target)
{
    // Looks first for the widget already on this target, then for an empty one, and only then
    // makes another. A target thus keeps a single portrait, which a later Setup replaces. The
    // caller must call Setup, since a widget left empty would be handed out again for the next
    // target.
    auto found = std::ranges::find_if(
        storyStartIconMap, [&](const auto& icon) { return !icon->IsEmpty() && icon->targetTrasform.Get() == &target; });
    if (found == storyStartIconMap.end())
        found = std::ranges::find_if(storyStartIconMap, [](const auto& icon) { return icon->IsEmpty(); });
    if (found != storyStartIconMap.end()) return **found;
    return *storyStartIconMap.emplace_back(
        UIUtility::InstantiateGetComponent(&storyStartRoot->object, storyStartIconBase));
}

void StoryStartMarkers::Add(FieldObjectData& data)
{
    const auto* npc = dynamic_cast<const NpcFieldData*>(&data);
    // An object that isn't an NPC, an NPC without a quest and a quest without a known person each
    // end in null here or in the next step, and no portrait is shown.
    const auto quest =
        npc ? QuestModel::Get().GetRectNpcCodeQuest(&QuestData::npcindexid, npc->BlockNpcTableIndex()) : nullptr;
    if (const auto person = quest ? PersonTableHelper::GetPersonData(PersonCodeOf(*quest)) : nullptr)
        IconFor(data.transform).Setup(data.transform, OrEmpty(person->battleIcon));
}

void StoryStartMarkers::Add(const ActiveBlockEventLocation& active)
{
    constexpr std::uint32_t portraits = 8;
    const eventlocation_struct& location = active.location;
    if (!location.active || !active.rectInfo.gameObj) return;
    const auto quest = QuestModel::Get().GetRectNpcCodeQuest(&QuestData::locationid, location.eventlocid);
    // Without a quest, only a story tag with arguments is marked; its first argument is then the
    // person code, so the list must not be empty.
    if (!quest && (active.locationType != enum_event_type::storytag || location.typeargs.empty())) return;
    const std::uint32_t personCode = quest ? PersonCodeOf(*quest) : static_cast<std::uint32_t>(location.typeargs[0]);
    Transform& place = active.rectInfo.gameObj->transform;
    // Code 0 names no person, so the person table is skipped and the widget is set up from
    // portraits instead. A code that is set but unknown to the table gets no marker.
    if (personCode == 0) return IconFor(place).Setup(place, 0, portraits);
    if (const auto person = PersonTableHelper::GetPersonData(personCode))
        IconFor(place).Setup(place, OrEmpty(person->battleIcon));
}

void StoryStartMarkers::Rebuild()
{
    // Emptying the widgets first lets IconFor reuse them, and removes portraits whose story no
    // longer starts here.
    for (const auto& icon : storyStartIconMap) icon->Clear();
    if (const auto& blocks = BlockManager::GetInstance())
        for (const auto& location : blocks->ActiveEventLocationList) Add(*location);
    if (const auto& field = FieldManager::GetInstance())
        for (const auto& [id, data] : field->CharacterList)
            if (data) Add(*data);
}

void StoryStartMarkers::Update()
{
    for (const auto& icon : storyStartIconMap) {
        if (icon->IsEmpty()) continue;
        if (icon->targetTrasform)
            canvas.Place(icon->transform, icon->targetTrasform->Position(), true);
        else
            icon->Clear();
    }
}

void QuestMarkers::Rebuild()
{
    entries.clear();
    for (const auto& info : QuestModel::Get().GetActiveQuestInfo()) {
        const QuestData& quest = *info->QuestData;
        // Quests in any other state have no goal to mark and are skipped.
        Transform* goal = info->Stateflag == quest_list_flag::order ? GoalOf(quest) : nullptr;
        if (!goal) continue;
        const auto type = static_cast<MapIconType>(QuestModel::GetFieldMapIconType(quest));
        if (quest.fieldSearchType != 0) {
            // A quest with a search type gets two entries, the circle and its own icon, except an
            // ActiveMission, which gets the circle alone. A search type of 2 gives a base size of
            // 200 * 2 = 400.
            entries.push_back({goal, canvas.GetOrCreateIcon(MapIconType::SearchCircle),
                searchCircleBaseSize * static_cast<float>(quest.fieldSearchType)});
            if (type == MapIconType::ActiveMission) continue;
        }
        entries.push_back({goal, canvas.GetOrCreateIcon(type)});
    }
}

bool QuestMarkers::Update()
{
    // The flag is reset as it is read, so that the call after the rebuild does the placing instead
    // of asking for another rebuild.
    if (std::exchange(isOutdated, false)) return false;
    for (const auto& [goal, icon, circleSize] : entries) {
        // The remaining entries are left unplaced, which does no harm because the caller rebuilds
        // them all.
        if (!goal) return false;
        if (goal->object.Active()) canvas.Place(icon, goal->Position());
        // The circle covers a fixed part of the field, so it grows with the map: a base size of
        // 400 at a ZoomOverLeast of 1.5 gives 600. Ordinary icons have circleSize 0 and keep the
        // size of their kind.
        const int size = TruncateTo<int>(circleSize * canvas.ZoomOverLeast());
        if (circleSize > 0) icon->SetSize(size, size);
    }
    return true;
}

} // namespace yondel
