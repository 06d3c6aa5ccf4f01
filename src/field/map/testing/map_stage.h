/*
 * Gives a test the field's managers, a camera tree and an asset source that reads from memory. The
 * constructor installs all of these globally, and a test then adds solids and files and lets
 * frames pass. The destructor takes back the asset source and the render settings, so that the
 * next test starts without them.
 */
#pragma once
#include "field/camera/camera_component.h"
#include "field/map/block_manager.h"
#include "field/map/register.h"
#include "field/map/weather/weather_manager.h"
#include "net/game_date_time_manager.h"
#include "ui/server_stage.h"

#include "engine/world/light.h"

namespace yondel {

/// A test's field without characters: the managers of blocks and weather, cameras, a server, and files that the test
/// provides.
class MapStage : public ServerStage {
public:
    MapStage()
    {
        // Must come first, because the camera template below names these components.
        RegisterMapComponents();
        BlockManager::SetInstance(blocks);
        WeatherManager::SetInstance(weather);
        GameDateTimeManager::SetInstance(clock);
        // The check with `contains` keeps a request for a missing path from adding an empty entry
        // to `files`.
        SetAssetSource([this](const std::string& path) { return files.contains(path) ? files[path] : nullptr; });
        camera = Add(
            R"({ "name": "CameraRoot", "components": [ { "type": "CameraRootComponent", "NormalCameraRoot": "#normal" } ],
            "children": [ { "id": "normal", "components": [ { "type": "CameraComponent" } ], "children": [ { "children": [
            { "name": "Main Camera", "tag": "MainCamera", "components": [ { "type": "Camera" }, { "type": "InGameMainCamera" } ] }
            ] } ] } ] })")
                     .FirstBelow<CameraComponent>();
    }
    ~MapStage() override
    {
        // The source refers to this stage, and must not outlive it.
        SetAssetSource({});
        RenderSettings::Current() = {};
    }

    /// Adds an object to the scene.
    SceneObject& Add(std::string_view templateText)
    {
        const auto from = ObjectTemplate::Parse(templateText, "test.prefab");
        SceneObject& made = scene.Make(*from);
        made.name = from->Name();
        return made;
    }
    /// Adds a box to the map. By default it also blocks the line of sight.
    SceneObject& Solid(Vec3 centre, Vec3 size, int layer = 16)
    {
        SceneObject& made = scene.Create("solid");
        made.layer = layer;
        made.transform.SetPosition(centre);
        made.transform.SetLocalScale(size);
        made.Add<BoxCollider>();
        return made;
    }
    // Takes the name without its ending, whereas TemplateFile takes the full path.
    void TextFile(const std::string& name, std::string text)
    {
        const auto asset = std::make_shared<TextAsset>();
        asset->text = std::move(text);
        files[name + ".txt"] = asset;
    }
    void TemplateFile(const std::string& path, std::string_view text)
    {
        files[path] = std::const_pointer_cast<ObjectTemplate>(ObjectTemplate::Parse(text, path));
    }
    /// Runs the routine until it ends.
    void Finish(Routine routine)
    {
        const Running running = camera->StartRoutine(std::move(routine));
        // The limit keeps a routine that never ends from hanging the test. Reaching it is not
        // reported, so the test must check the result itself.
        for (int frame = 0; frame < 100 && !running.Done(); ++frame) Frames();
    }

    std::map<std::string, std::shared_ptr<Asset>> files;
    GameDateTimeManager clock;
    WeatherManager weather;
    BlockManager blocks;
    Ref<CameraComponent> camera;
};

} // namespace yondel
