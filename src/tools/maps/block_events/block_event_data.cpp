/*
 * Carries block events between three forms: the component in the scene, the snapshots for the
 * authors' files, and the text lines for the servers. TakeTarget fills a snapshot from the event
 * and its transform; BlockEventDataSetting goes the other way, first the transform and then the
 * fields that the snapshot's kind lists. ExportString builds a server line from shared columns and
 * a part that depends on the event type. OnCreate links the snapshots to their event, which must
 * happen before a snapshot is updated.
 */
#include "tools/maps/block_events/block_event_data.h"

#include "masterdata/helpers/person_table_helper.h"

#include "engine/json_record.h"
#include "engine/log.h"
#include "engine/numbers.h"
#include "engine/scene.h"
#include "engine/scene_object.h"
#include "engine/text.h"
#include "engine/transform.h"
#include "engine/world/renderer.h"

namespace yondel {

using namespace protocol::enum_event_type;

namespace {

// The position in the list is the value of the event type, so the order must follow the enum. The
// spelling matters too, because the names go into exported lines and object names.
constexpr std::string_view eventNames[] = {"UNKOWN", "AREAMOVE", "BLOCKMOVE", "STORYTAG", "EVENT_TYPE_RESERVE_4",
    "BATTLE", "EVENT_TYPE_RESERVE_6", "EVENT_TYPE_RESERVE_7", "EFFECT", "RESPAWN", "WARPPOST", "MATERIAL", "MOVESTOP",
    "WALL", "RAID", "EVENT_TYPE_RESERVE_15", "EVENT_TYPE_RESERVE_16", "BATTLENPCRECT", "DUMMY_AREAMOVE",
    "DUMMY_BLOCKMOVE", "WALL2", "FISHING_SPAWN", "FISHING_SPOT", "FISHING_TAP", "CONQUESTAREA", "BUFFAREA"};
// Stops the build when the number of names no longer fits the last event type. It doesn't notice
// two names that are swapped.
static_assert(std::size(eventNames) == buffarea + 1);
constexpr std::string_view rectNames[] = {"UNKOWN", "RECT", "POLE", "CRECT", "LRECT", "SRECT", "CIRCLE", "POP"};
constexpr std::string_view attributeNames[] = {"blank", "boss", "ally", "leader"};

/// A value without a name is written as a number.
template <std::size_t Count> std::string NameIn(const std::string_view (&names)[Count], int value)
{
    // Both bounds are tested before the lookup: among the attribute names 1 gives "boss", while 4
    // gives "4" and -1 gives "-1".
    return value >= 0 && value < static_cast<int>(Count) ? std::string(names[value]) : Format("{0}", value);
}

/// The columns after the name of a location's event. Some lines end without a comma, because the servers expect them
/// so. The columns are 0 area, 1 block, 2 destination, 3 sound, 4 effect, 5 table, 6 incidence, 7 quest, 8 wall, 9
/// count.
struct EventColumns {
    type event;
    std::string_view columns;
};
// The numbers in braces select from the arguments that LocationEvent passes, so the order of those
// arguments must not change alone. With effect 15, incidence 1.5, table 16 and quest 17, material
// gives "15,1.5,16,17,".
constexpr EventColumns locationColumns[] = {{areamove, "{0},{1},{2},{3}"}, {dummy_areamove, "{0},{1},{2},{3}"},
    {blockmove, "{1},{2},{3}"}, {dummy_blockmove, "{1},{2},{3}"}, {effect, "{4},{5}"}, {fishing_spawn, "{4},{5}"},
    {buffarea, "{4},{5}"}, {warppost, "{2},"}, {material, "{4},{6},{5},{7},"}, {movestop, ""}, {fishing_spot, ""},
    {fishing_tap, ""}, {wall, "{8},"}, {wall2, "{8},"}, {battlenpcrect, "{5},{9},"}};

// An event type without a row in the table, such as respawn, adds neither its name nor columns.
// Where a row has no comma at its end, the lock flag follows directly, as in
// "BUFFAREA,15,16False".
std::string LocationEvent(const BlockEventRecord& event)
{
    for (const EventColumns& one : locationColumns)
        if (one.event == event.m_EventType)
            return event.EventTypeExportString() + "," +
                   Format(one.columns, event.m_AreaID, event.m_BlockID, event.m_DestinationID, event.m_SeID,
                       event.m_EffectID, event.m_TableID, event.m_Incidence, event.m_QuestID, event.m_WallID,
                       event.m_Count);
    return {};
}

// An unknown type adds nothing and a movestop only its name. The others add their index as well,
// so a raid with index 9 gives "RAID,9,".
std::string UnitEvent(const BlockEventRecord& event)
{
    if (event.m_EventType == unkown) return {};
    const std::string name = event.EventTypeExportString() + ",";
    return event.m_EventType == movestop ? name : name + Format("{0},", event.m_EventIndex);
}

/// The value rounded to two decimals.
double Hundredths(float value) { return Parse<double>(Format("{0:f2}", value)).value_or(0); }

/// Declares each member to the engine, so that templates can set it and copies include it.
struct Announcer {
    template <class T> void operator()(const char* name, T& member) const
    {
        Declaring::AddField(name, &member, sizeof(T), FieldTypeOf<T>());
    }
};

// The detour through JSON limits the copy to the fields that the snapshot's own Fields function
// lists; the target keeps its other values. The snapshot must therefore arrive as its concrete
// type. The record has no position fields, so PlaceTarget has to apply those.
template <class Snapshot> void GiveFields(const Snapshot& snapshot, BlockEventRecord& target)
{
    ReadJson(engine::ToJson(snapshot), target);
}

} // namespace

std::string BlockEventRecord::EventTypeExportString() const { return NameIn(eventNames, m_EventType); }

void BlockEventSnapshot::TakeTarget()
{
    const BlockEventData& target = *m_TargetBlockEventData;
    // Assigns only the record part, so the link to the target stays as it is. The whole record is
    // copied, even members that this kind of snapshot doesn't store.
    static_cast<BlockEventRecord&>(*this) = target;
    const Vec3 position = target.transform.LocalPosition(), scale = target.transform.LocalScale();
    m_PositionX = Hundredths(position.x), m_PositionY = Hundredths(position.y), m_PositionZ = Hundredths(position.z);
    // Position and scale are relative to the parent, but the angle is that of the world.
    // PlaceTarget has to use the same mix.
    m_RotationY = Hundredths(target.transform.WorldAngles().y);
    m_ScaleX = Hundredths(scale.x), m_ScaleY = Hundredths(scale.y), m_ScaleZ = Hundredths(scale.z);
}

void BlockEventSnapshot::PlaceTarget(BlockEventData& target) const
{
    Transform& place = target.transform;
    place.SetLocalPosition(Vec3(m_PositionX, m_PositionY, m_PositionZ));
    // Only the turn about the y axis is stored, so the target's own x and z angles are read and
    // put back.
    const Vec3 angles = place.WorldAngles();
    place.SetAngles({angles.x, static_cast<float>(m_RotationY), angles.z});
    place.SetLocalScale(Vec3(m_ScaleX, m_ScaleY, m_ScaleZ));
}

void UnitEventJsonData::BlockEventDataSetting(BlockEventData& target)
{
    PlaceTarget(target);
    const auto npc = FieldNpcTableHelper::GetFieldNpcData(static_cast<std::uint32_t>(m_TypeID));
    // Must come before GiveFields, which carries the name to the target. If the table has no row
    // for the type, the message takes the place of the name.
    m_BackGameObjectName = npc ? npc->name : "FieldNpcTable Not Found!";
    GiveFields(*this, target);
}

void EventlocationJsonData::Update()
{
    TakeTarget();
    MeshRenderer* box = m_TargetBlockEventData->m_MeshRenderer.Get();
    // A location without a box, or a box without a first material, still gets its values but no
    // colour.
    if (!box || !box->Used(0)) return;
    // Without red the box of an areamove is cyan; those of all other types, dummy_areamove
    // included, are white.
    box->Own(0).Set(Property("_Color"), Color{m_EventType == areamove ? 0.0f : 1.0f, 1, 1, BlockEventData::BoxAlpha});
}

void EventlocationJsonData::BlockEventDataSetting(BlockEventData& target)
{
    PlaceTarget(target);
    GiveFields(*this, target);
}

// The stored fields of this kind don't include m_BlockEventType, so the target keeps the kind it
// already has.
void BattleEnemyJsonData::BlockEventDataSetting(BlockEventData& target)
{
    PlaceTarget(target);
    GiveFields(*this, target);
}

BlockEventData::BlockEventData()
{
    Announcer announcer;
    if (Declaring::Open()) Fields(announcer);
}

// Every event holds all three snapshots, whatever its kind. TakeTarget follows this link without
// testing it.
void BlockEventData::OnCreate()
{
    m_UnitEventJsonData.m_TargetBlockEventData = this;
    m_EventlocationJsonData.m_TargetBlockEventData = this;
    m_BattleEnemyJsonData.m_TargetBlockEventData = this;
}

// Uses the position in the world, unlike the snapshots, which store the one relative to the
// parent.
std::string BlockEventData::PositionExportString() const
{
    const Vec3 place = transform.Position();
    return Format("{0:f2},{1:f2},{2:f2}", place.x, place.y, place.z);
}

// Adding 360 before the cut keeps small negative angles positive: -0.3 becomes 359.7 and then 359.
// An angle of 89.9999 is first rounded to 90, becomes 450, and the remainder gives "90.00".
std::string BlockEventData::IntRotationY_ExportString() const
{
    // Rounding errors may turn 90 degrees into 89.9999.
    const int degrees = TruncateTo<int>(RoundHalfEven(double{transform.WorldAngles().y} * 1000) / 1000 + 360);
    return Format("{0:f2}", degrees % 360);
}

std::string BlockEventData::ScaleExportString() const
{
    const Vec3 scale = transform.LocalScale();
    return Format("{0},{1},{2}", scale.x, scale.y, scale.z);
}

std::string BlockEventData::BlockRectTypeExportString() const { return NameIn(rectNames, m_BlockRectType); }

std::string BlockEventData::ExportString(bool _firstExport) const
{
    const bool isBattle = m_BlockEventType == BlockEventType::BATTLE;
    const bool isUnit = m_BlockEventType == BlockEventType::CHARACTER || m_BlockEventType == BlockEventType::MONSTER;
    const auto has = [](const std::string& name, const char* signs) { return name.find_first_of(signs) != name.npos; };
    // Tests only names that the line will contain: a battle writes no unit name and no name from
    // the master data, so those can't stop its export.
    if ((isUnit && has(m_UnitName, ",\r\n")) || ((isUnit || isBattle) && has(m_AI_FileName, ",\r\n")) ||
        (!isBattle && has(m_BackGameObjectName, "\r\n"))) {
        Log(LogKind::Error,
            Format("block event {0} is not exported: a name in it has a comma or a line break", m_UniqueID));
        return {};
    }
    // Holds four columns, x, y, z and the angle, which later fill a single placeholder.
    const std::string place = PositionExportString() + "," + IntRotationY_ExportString();
    // Battle lines end here, so they carry neither the comment, the comment mark nor the lock
    // flag.
    if (isBattle) return Format("{0},{1},{2},{3},{4}\n", m_GroupID, m_UniqueID, m_Level, place, m_AI_FileName);

    std::string text;
    // Each line of the comment gets its own "# ", or its second line would be read as data. Except
    // for the first export, an empty line sets the comment apart from the text before it.
    if (!m_Comment.empty()) text = (_firstExport ? "# " : "\n# ") + Replace(m_Comment, "\n", "\n# ") + "\n";
    if (m_IsCommentOut) text += "#";
    if (isUnit)
        text += Format("{0},{1},{2},{3},{4},{5},{6},{7},{8},{9},{10},{11},", m_UniqueID, m_GroupID,
                    BlockEventTypeExportString(), m_TypeID, m_UnitName, m_Level, m_AI_FileName, int{m_TapMode}, place,
                    m_ActionFileID, m_AttachInformationID, m_PopInformationID) +
                UnitEvent(*this);
    else if (m_BlockEventType == BlockEventType::LOCATION)
        text += Format("{0},{1},{2},{3},{4},", m_UniqueID, BlockRectTypeExportString(), place, ScaleExportString(),
                    int{m_IsActive}) +
                LocationEvent(*this);
    // A battle formation matches neither branch above, so these two columns are all the data it
    // writes.
    return text + Format("{0},{1},\n", m_IsLockUniqueID ? "True" : "False", m_BackGameObjectName);
}

std::string BlockEventData::ToJson(const BlockEventData& _blockEventdata)
{
    // Naming the record as the type leaves the transform out of the JSON.
    return engine::ToJson<BlockEventRecord>(_blockEventdata).Dump();
}

BlockEventData& BlockEventData::FromJson(std::string_view _json)
{
    // Parsing comes first, so that invalid text throws before an object is added to the scene.
    const Json json = Json::Parse(_json, "block event");
    auto& made = Scene::Current().Create("BlockEventData").Add<BlockEventData>();
    ReadJson<BlockEventRecord>(json, made);
    made.UpdateObjectName();
    return made;
}

void BlockEventData::UpdateObjectName()
{
    const std::string back = m_BackGameObjectName.empty() ? "" : "_" + m_BackGameObjectName;
    switch (m_BlockEventType) {
    case BlockEventType::LOCATION:
        object.name = Format("{0}_{1}{2}", m_UniqueID, EventTypeExportString(), back);
        break;
    case BlockEventType::CHARACTER:
        object.name = Format("{0}_{1}_NPC{2}", m_UniqueID, m_GroupID, back);
        break;
    case BlockEventType::MONSTER:
        object.name = Format("{0}_{1}_MOB{2}", m_UniqueID, m_GroupID, back);
        // The two ids are appended only behind a name: "7_3_MOB_Wolf_0_0", but plain "7_2_MOB"
        // without one.
        if (!back.empty()) object.name += Format("_{0}_{1}", m_AttachInformationID, m_PopInformationID);
        break;
    case BlockEventType::BATTLE:
        object.name = Format("{0}_{1}_{2}_{3}_{4}", m_GroupID, m_UniqueID, m_Level, m_AI_FileName,
            NameIn(attributeNames, m_BattleoOjectAttribute));
        break;
    case BlockEventType::BATTLE_FORMATION:
        object.name = Format("{0}_BattleFormation", m_EventIndex);
        break;
    }
}

} // namespace yondel
