/*
 * Checks the weather's fog, light, rain sound and viewing distances, and the seasonal objects,
 * against small master data tables. Apart from the seasonal test, each test uses FogOn to enter a
 * map, load its weather and run one update. The expected values follow from the key frames and
 * from the time that the test sets on the clock.
 */
#include "core/game_time.h"
#include "field/map/testing/map_stage.h"
#include "field/map/weather/local_season.h"
#include "input_sound/sound/sound_manager.h"

#include "engine/device_clock.h"
#include "engine/sound/heard_tones.h"
#include "engine/world/light.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct WeatherTest : testing::Test, MapStage {
    WeatherTest()
    {
        master.Set(&YondelDatabase::MapTable, {{.id = 1, .weatherId = 1}, {.id = 2, .weatherId = 2}});
        // Map 1 lists 18:00 before 6:00, so the results also depend on the manager sorting the key
        // frames. The frame of type 3 must not mix with the normal ones.
        master.Set(&YondelDatabase::WeatherTable,
            {{1, master.Rows<WeatherData>(
                     {{.hour = 18, .fogFar = 200}, {.hour = 6, .fogFar = 100}, {.fogFar = 7, .typeId = 3}})},
                {2, master.Rows<WeatherData>(
                        {{.hour = 9, .fogFar = 50, .sightDistantDistance = 10, .sightInvisibleDistance = 40}})}});
    }
    float FogOn(std::uint32_t map, int type = 0)
    {
        // Makes the player count as being on this map when a special weather is sent later.
        blocks.NowAreaID = map;
        weather.ReloadWeatherData(map, 0, type);
        weather.OnUpdate();
        return RenderSettings::Current().fogEnd;
    }
};

TEST_F(WeatherTest, KeyFramesAreInterpolatedAcrossMidnight)
{
    FogOn(1);
    // From 6:00 to 18:00 the fog goes from 100 to 200: 13:30 is 7.5 of 12 hours, so 100 + 100 *
    // 7.5 / 12 = 162.5. The way back passes midnight: 3:00 is 9 of 12 hours after 18:00, so 200 -
    // 100 * 9 / 12 = 125.
    for (const auto& [hour, minute, fog] :
        {std::tuple(6u, 0u, 100.0f), {12, 0, 150}, {13, 30, 162.5f}, {18, 0, 200}, {0, 0, 150}, {3, 0, 125}}) {
        clock.Set(hour, minute);
        weather.OnUpdate();
        EXPECT_FLOAT_EQ(RenderSettings::Current().fogEnd, fog) << hour;
    }
    // The clock still stands at 3:00, hence 125 again.
    EXPECT_FLOAT_EQ(FogOn(1, WeatherManager::RAID), 125)
        << "a weather without key frames for raids uses the usual ones";
}

TEST_F(WeatherTest, ANewSubscriberGetsTheLightAtOnceAndThenAtMostOnceAMinute)
{
    struct Lamp : Tracked {
        int told = 0;
        void Tell() { ++told; }
    } lamp;
    // Without this first update there would be no weather yet, and Add would have nothing to tell.
    FogOn(1);
    weather.OnUpdateLight.Add<&Lamp::Tell>(lamp);
    EXPECT_EQ(lamp.told, 1);
    // Add has set forceUpdate, so the first frame tells the lamp again. The other two fall in the
    // same minute and stay silent.
    for (int frame = 0; frame < 3; ++frame) weather.OnUpdate();
    EXPECT_EQ(lamp.told, 2);
}

TEST_F(WeatherTest, ASpecialWeatherOnlyAppliesToItsOwnMap)
{
    const SpecialWeatherData storm{.mapCode = 1, .typeId = 3};
    clock.Set(6, 0);
    FogOn(2);
    weather.ReloadWeatherData(&storm);
    EXPECT_EQ(FogOn(1), 100) << "the storm was sent while the player was on another map";
    weather.ReloadWeatherData(&storm);
    EXPECT_EQ(FogOn(1), 7);
    EXPECT_EQ(FogOn(2), 50);
    EXPECT_EQ(FogOn(1), 7);
    weather.ReloadWeatherData(2, 300, 0); // as for a battle with its own music
    EXPECT_FALSE(weather.IsBGMEnable);
    EXPECT_EQ(FogOn(1), 7);
    EXPECT_TRUE(weather.IsBGMEnable) << "otherwise the battle's music would go on";
    // Refresh only drops the special weather; the reload in FogOn brings back the normal key
    // frames.
    weather.Refresh();
    EXPECT_EQ(FogOn(1), 100);
}

TEST_F(WeatherTest, TheSoundOfRainRestartsAfterASceneWithAnotherCamera)
{
    RegisterComponent<AudioSource>();
    files["rain"] = ToneClip(500);
    TemplateFile("Sound/Se/10/sep10000.prefab",
        R"({ "components": [ { "type": "AudioSource", "clip": { "asset": "rain" } } ] })");
    auto& sound = scene.Create("sound").Add<SoundManager>();
    master.Set(&YondelDatabase::WeatherTable, {{1, master.Rows<WeatherData>({{.environSeId = 100001}})}});
    const auto sounding = [&] {
        Frames(60);
        return sound.GetAllActiveLoopSe().size();
    };
    clock.Set(6, 0);
    FogOn(1);
    EXPECT_EQ(sounding(), 1u);
    camera->object.SetActive(false);
    EXPECT_EQ(sounding(), 0u);
    camera->object.SetActive(true);
    // Each new minute makes the manager look at the sound again. The count must be 1 both times:
    // the first pass shows that the rain restarts, the second that no further loop is added.
    for (const unsigned minute : {1u, 2u}) {
        clock.Set(6, minute);
        weather.OnUpdate();
        EXPECT_EQ(sounding(), 1u);
    }
}

TEST_F(WeatherTest, DistantObjectsAreSimplifiedAndVanishBeyondTheViewingDistance)
{
    using enum OBJECT_APPEARANCE_TYPE;
    const auto look = [](float distance) {
        return WeatherManager::GetAppearanceType(Vec3(0), {distance, 0, 0}, true, 0.5f);
    };
    EXPECT_EQ(look(999), NEAR) << "without a weather";
    FogOn(2);
    // The scale of 0.5 shortens only the limit of visibility, 40 * 0.5 = 20, while the limit for
    // FAR stays at 10. Both limits belong to the farther range.
    EXPECT_EQ(std::tuple(look(9.9f), look(10), look(20)), std::tuple(NEAR, FAR, INVISIBLE));
}

TEST_F(WeatherTest, AGroupShowsTheObjectsOfTheSeasonOrElseItsFallback)
{
    const ManualClock today(DateTime{1'700'000'000'000});
    master.Set(&YondelDatabasePartial::LocalSeasonTable, {{.seasonName = "Winter", .endTime = {Date::lastTick}}});
    // Winter is in the table, so its child replaces the one without a season name. Summer is not,
    // so the nameless child is shown.
    for (const std::string own : {"Winter", "Summer"}) {
        const SceneObject& group = Add(R"({ "components": [ { "type": "LocalSeasonGroup" } ], "children": [
            { "components": [ { "type": "LocalSeason" } ] },
            { "components": [ { "type": "LocalSeason", "SeasonName": ")" +
                                       own + R"(" } ] } ] })");
        Frames();
        EXPECT_EQ(group.transform.Child(0).object.Active(), own != "Winter");
        EXPECT_EQ(group.transform.Child(1).object.Active(), own == "Winter");
    }
}

} // namespace
} // namespace yondel
