#include "field/field_scene.h"
#include "testworld/playing.h"

namespace yondel {
namespace {

TEST_F(Playing, APlayerWhoComesBackStandsInTheField)
{
    EnterField();
    Wait(2);
    EXPECT_TRUE(FieldScene::GetInstance());
    EXPECT_EQ(Dialog(), "");
}

} // namespace
} // namespace yondel
