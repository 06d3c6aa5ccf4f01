/*
 * Gives each test its own copy of the content in a temporary folder, so that edits don't reach the
 * files all tests share. The copy and the settings that point to it have to be in place before the
 * client starts. The destructor ends the client first and then takes both away.
 */
#pragma once
#include "core/platform/deployment.h"
#include "testworld/playing.h"

#include "engine/camera.h"
#include "engine/ui/ui_input.h"

namespace yondel {

/// A developer with the map tools, working on a copy of the small world's content.
class MapTools : public Playing {
protected:
    MapTools()
    {
        create_directories(folder);
        copy("testworld/content", folder / "content", std::filesystem::copy_options::recursive);
        Deployment::Set("authoredContent", (folder / "content").string());
        Deployment::Set("serverResource", (folder / "server").string());
        Start();
    }
    ~MapTools() override
    {
        End();
        Deployment::Set("authoredContent", "");
        Deployment::Set("serverResource", "");
        std::filesystem::remove_all(folder);
    }
    void ChooseMap(const char* code)
    {
        ASSERT_TRUE(Until([this] { return stage->Shows("mapCodeLabel"); }));
        stage->Get<UIInput>("searchInput").SetValue(code);
        Tap("OnClickFind");
    }
    void Click(Vec3 place)
    {
        // Finds the pixel through the main camera, so the place has to be in its view.
        const Vec2 pixels(Camera::Main()->ToScreen(place));
        stage->Down(pixels);
        stage->Up(pixels);
        Wait(0.5f);
    }

    // The process id keeps tests that run at the same time out of each other's folders.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("map_tools_" + std::to_string(getpid()));
};

} // namespace yondel
