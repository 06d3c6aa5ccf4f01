/*
 * Reacts to a developer's taps and buttons by editing block events on a loaded map, while the
 * generator keeps the event lists, the checks and the files. Selecting a map starts a routine that
 * loads the map, then its way points, then its events. Taps and buttons share one selection, which
 * Choose sets and ShowChosen displays again after an edit. The selection is dropped before events
 * are reloaded, and handlers that edit the selected event first check that there is one.
 */
#include "tools/maps/block_events/block_event_edit_scene.h"

#include "core/names.h"
#include "core/object_helpers.h"
#include "input_sound/input/input_control.h"
#include "input_sound/sound/sound_manager.h"
#include "menus/maps/warp/developer_lists.h"
#include "tools/debug/test_scenes/skill_editor.h"
#include "tools/maps/block_events/block_event_generator.h"
#include "tools/maps/map_loading.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

#include "engine/json_record.h"
#include "engine/log.h"
#include "engine/physics/physics.h"
#include "engine/world/renderer.h"

namespace yondel {

namespace {
constexpr const char* notSaved = "Not everything is saved. The log tells why.";
}

void _BlockEventEditScene::OnStart()
{
    MapToolScene::OnStart();
    Choose(nullptr);
    InputControl::makeInstance().ScreenTapped.Add<&_BlockEventEditScene::OnScreenTapped>(*this);
}

void _BlockEventEditScene::OnDisable()
{
    MapToolScene::OnDisable();
    InputControl::makeInstance().ScreenTapped.RemoveAll(*this);
}

// Asks about saving only if a map is already open. OK loads the new map only after a successful
// save, so a failed save leaves the old map and its events in place. Saving has to come before
// LoadMap, which changes the map code that names the events' file.
void _BlockEventEditScene::OnSelectedMap(Row<MapInfo> map)
{
    mapList->Close();
    const auto load = [this, map] {
        mapLoad.Stop();
        mapLoad = StartRoutine(LoadMap(map));
    };
    if (!mapObject) return load();
    CommonDialogManager::Open_OkCancel("Save this map's events first?",
        WhileAlive(*this,
            [this, load] {
                if (generator->SaveEvents()) return load();
                CommonDialogManager::Open_Ok(notSaved);
            }),
        WhileAlive(*this, load));
}

Routine _BlockEventEditScene::LoadMap(Row<MapInfo> map)
{
    Choose(nullptr);
    generator->m_LoadMapCode = map->id;
    mapLabel->SetText(std::to_string(map->id));
    SoundManager::PlayBGM(generator->m_LoadBGMCode);
    co_await managers->Load(map->id);
    // The old map goes before the new one is made. Both have the same name if a map is loaded
    // again, and UpdateRayVisibleStatus finds the map by that name.
    if (mapObject) object.GetScene().DestroyNow(mapObject.Get());
    mapObject = &object.GetScene().Create(std::to_string(map->id));
    if (SceneObject* parts = BlockManager::GetInstance()->FieldDataRoot())
        parts->transform.SetParent(&mapObject->transform);
    generator->UpdateRayVisibleStatus();
    LoadWayPoints();
    LoadEvents();
}

void _BlockEventEditScene::LoadWayPoints()
{
    for (const auto& line : std::exchange(generator->LineList, {})) object.GetScene().DestroyNow(&line->object);
    for (const auto& point : std::exchange(generator->PointList, {})) object.GetScene().DestroyNow(&point->object);
    Transform* root = &generator->pointRoot->transform;
    const auto& stored = BlockManager::GetInstance()->WayPoint.DataDic();
    std::map<int, EditWayPoint*> points;
    for (const WayPointInfo& info : stored) {
        EditWayPoint& point = generator->pointTemplate.Make(root);
        point.Setup(info.Index, nullptr, nullptr, info.Point, {});
        points[info.Index] = &point;
        generator->PointList.emplace_back(&point);
    }
    ForEachLink(stored, [&](int start, int end, EditWayLine::LineMode mode) {
        EditWayLine& line = generator->lineTemplate.Make(root);
        line.Mode = mode;
        line.SetPoint(points[start], points[end]);
        // thin, so that the events stand out
        if (line.lineRenderer) line.lineRenderer->startWidth = line.lineRenderer->endWidth = 0.12f;
        generator->LineList.emplace_back(&line);
    });
}

void _BlockEventEditScene::OnScreenTapped(SceneObject* touched, Vec2 position)
{
    // A tap that touched an object gets no camera and ends here, so it neither chooses nor moves
    // an event.
    const Camera* camera = touched ? nullptr : Camera::Main();
    if (!camera) return;
    const Ray ray = camera->RayThrough(position);
    const auto ground = PhysicsOf(object.GetScene()).Ray(ray.from, ray.direction, endless, LayerUtility::MapCollision);
    if (!ground) return;
    constexpr float reach = 1.5f;
    Ref<BlockEventData> nearest;
    for (BlockEventData* event : object.GetScene().All<BlockEventData>()) {
        const auto away = [&](const BlockEventData& one) {
            return HorizontalDistance(one.transform.Position(), ground->point);
        };
        // The limit is reach until an event is found, and then the distance of the best one so
        // far. With events 1.2 and 0.8 from the tap, 1.2 is below 1.5 and 0.8 is below 1.2, so the
        // second wins. One at exactly 1.5 is ignored.
        if (away(*event) < (nearest ? away(*nearest) : reach)) nearest = event;
    }
    // A tap near the event that is already selected falls through and moves it.
    if (nearest && nearest != chosen) return Choose(nearest.Get());
    if (!chosen) return;
    chosen->transform.SetPosition(ground->point + upAxis);
    OnClickGround();
}

// The old event loses its open copy menu and its label colour before chosen changes, as afterwards
// nothing here refers to it. Null is valid and means no selection.
void _BlockEventEditScene::Choose(BlockEventData* event)
{
    const auto mark = [](const Ref<BlockEventData>& one, Color color) {
        if (one && one->m_NameUI) one->m_NameUI->UILabel->SetColor(color);
    };
    if (chosen) chosen->m_IsOpenCopyMenu = false;
    UIUtility::SetActive(copyMenu, false);
    mark(chosen, {});
    chosen = event;
    mark(chosen, {1, 0.85f, 0.2f});
    ShowChosen();
}

void _BlockEventEditScene::ShowChosen()
{
    eventLabel->SetText("");
    lineLabel->SetText("Click an event to choose it, then the ground to put it there. Look around with the wheel and "
                       "the right and middle buttons.");
    if (!chosen) return;
    chosen->UpdateObjectName();
    eventLabel->SetText(chosen->object.name);
    std::string line = chosen->ExportString(true);
    // LinesOf joins such strings with nothing between them, so each brings its own line end, which
    // the label doesn't need. The string is empty if the event can't be exported.
    if (!line.empty()) line.pop_back();
    lineLabel->SetText(line);
    if (chosen->OnCheckWaypoint) chosen->OnCheckWaypoint(*chosen, false, true, BlockEventData::mapRouteSearchRange);
}

void _BlockEventEditScene::OnClickNew(int kind)
{
    const Camera* camera = Camera::Main();
    if (!camera) return;
    BlockEventData& made = generator->MakeEvent(BlockEventType{kind});
    const auto ground =
        PhysicsOf(object.GetScene())
            .Ray(camera->transform.Position(), camera->transform.Forward(), endless, LayerUtility::MapCollision);
    made.transform.SetPosition(ground ? ground->point + upAxis : Vec3(0));
    made.MapHitCheck();
    DelayNextFrame(*this, [this, event = Ref(&made)] { Choose(event.Get()); }); // by then the event has its id
}

void _BlockEventEditScene::OnClickSet()
{
    if (!chosen) return;
    const std::string before = BlockEventData::ToJson(*chosen);
    // The braces turn the input into a JSON object. Guard keeps a parse error from leaving this
    // method, so broken input shows up below as an unchanged event.
    Guard("block event", [this] { ReadJson<BlockEventRecord>(Json::Parse("{" + valueInput->Value() + "}"), *chosen); });
    if (BlockEventData::ToJson(*chosen) == before)
        CommonDialogManager::Open_Ok(
            "This changes nothing. Write values as in the map's file of events: \"m_Level\": 5");
    // Removal has to come first, because AddEventList returns early for an event that is already
    // in its list and would not renew the callbacks after a change of m_EventType. The event then
    // stands at the end of its list and is exported last.
    generator->RemoveEvent(*chosen); // the event's kind may have changed, and so the list that it belongs to
    generator->AddEventList(*chosen);
    ShowChosen();
}

void _BlockEventEditScene::OnClickNext()
{
    const auto events = object.GetScene().All<BlockEventData>();
    const auto now = std::ranges::find(events, chosen.Get());
    // Goes round in a circle: of three events, the third leads to the first. With no selection the
    // search finds nothing, and the first event is taken.
    Choose(events.empty() ? nullptr : now == events.end() || now + 1 == events.end() ? events.front() : now[1]);
}

void _BlockEventEditScene::OnClickGround()
{
    if (chosen) chosen->MapHitCheck();
    ShowChosen();
}

void _BlockEventEditScene::OnClickModel()
{
    if (chosen) chosen->MakeModel(true);
    ShowChosen();
}

void _BlockEventEditScene::OnClickEffect()
{
    if (chosen) chosen->CreateEffect();
}

void _BlockEventEditScene::OnClickCopyMenu()
{
    if (!chosen) return;
    chosen->m_IsOpenCopyMenu = !chosen->m_IsOpenCopyMenu;
    UIUtility::SetActive(copyMenu, chosen->m_IsOpenCopyMenu);
    OnChangeCopies();
}

void _BlockEventEditScene::OnChangeCopies()
{
    if (!chosen) return;
    constexpr int most = 100;
    // An empty field means the default value that it shows.
    const float area = Parse<float>(copyAreaInput->Value()).value_or(4);
    // An entry of 250 becomes 100, and an empty one becomes 1.
    chosen->m_NumberOfCopies = std::min(Parse<int>(copyCountInput->Value()).value_or(1), most);
    chosen->m_CopyArrangementOffsetArea = {area, 1, area};
}

void _BlockEventEditScene::OnClickCopy()
{
    if (chosen) chosen->CopyCreate();
}

void _BlockEventEditScene::OnClickCheck()
{
    // Covers the unit and location lists. AddEventList sets OncheckFishSpawnReachable only for
    // fish spawns, so the loop leaves those out, and the last call tests them by their distance
    // from fishing spots instead of by way points.
    auto unreached = generator->CheckAllNPCReachable();
    for (const auto& location : generator->m_EventlocationList)
        if (!location->OncheckFishSpawnReachable &&
            !location->OnCheckWaypoint(*location, true, false, BlockEventData::mapRouteSearchRange))
            unreached.push_back(location);
    std::ranges::move(generator->CheckAllFishSpawnReachable(), std::back_inserter(unreached));
    std::string text = unreached.empty() ? "Players can get to all events." : "Players can't get to:";
    for (const auto& event : unreached) text += "\n" + event->object.name;
    CommonDialogManager::Open_Ok(text, {}, false, true);
}

void _BlockEventEditScene::OnClickSave()
{
    CommonDialogManager::Open_Ok(generator->SaveEvents()
                                     ? Format("Saved as {0}\nand for the servers in {1}",
                                           generator->EventFile().string(), generator->BlockFolder().string())
                                     : notSaved);
}

void _BlockEventEditScene::OnClickLoad()
{
    CommonDialogManager::Open_OkCancel(
        "Go back to the events as they were saved last?", WhileAlive(*this, [this] { LoadEvents(); }));
}

void _BlockEventEditScene::LoadEvents()
{
    // The generator destroys the present events, so the selection is dropped while its event still
    // exists.
    Choose(nullptr);
    if (!generator->LoadEvents()) CommonDialogManager::Open_Ok("The map's events can't be read. The log tells why.");
}

void _BlockEventEditScene::OnClickWayPoints()
{
    generator->SetIsShowWayPointObject(!generator->IsShowWayPointObject());
}

void _BlockEventEditScene::OnClickRays() { generator->SetIsShowRay(!generator->IsShowRay()); }

void _BlockEventEditScene::OnClickNames()
{
    // Steps through the four values, which must stay numbered from 0 to 3: after ALL, (3 + 1) % 4
    // gives 0, which is NONE.
    generator->m_ShowLabelNameType =
        ShowLabelNameType((static_cast<int>(ShowLabelNameType{generator->m_ShowLabelNameType}) + 1) % 4);
}

} // namespace yondel
