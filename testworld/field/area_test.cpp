#include "field/camera/field_camera_control.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/weather/weather_manager.h"
#include "testworld/field/area_world.h"
#include "testworld/playing.h"

namespace yondel {
namespace {

using AreaTest = Playing;

TEST_F(AreaTest, TheLoginEndsInTheField)
{
    const auto& ends = Watch<C2A_end_area_initialize>();
    EnterField();
    EXPECT_EQ(ends.size(), 1u);
    EXPECT_EQ(Dialog(), "");
    const BlockManager& blocks = *BlockManager::GetInstance();
    EXPECT_GT(blocks.FieldDataRoot()->transform.Count(), 20);
    EXPECT_FALSE(blocks.WayPoint.DataDic().empty());
    EXPECT_EQ(blocks.ActiveEventLocationList.size(), world.lastArea.areas.blocks.front().eventlocations.size());
    EXPECT_TRUE(FieldCameraControl::Current());
    EXPECT_TRUE(WeatherManager::GetInstance()->nowWeatherData);
    Wait(1);
    Picture("field_noon");
}

} // namespace
} // namespace yondel
