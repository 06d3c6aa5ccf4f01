// The scenes of developers' tools, which start without a login.
#include "core/platform/deployment.h"
#include "testworld/playing.h"

namespace yondel {
namespace {

class AuthoringScenesTest : public Playing {
protected:
    // The setting is static and outlives the fixture, so the destructor sets it back to empty for
    // whatever runs next in the same process. Setting it in the constructor puts it in place
    // before Open() calls Start().
    AuthoringScenesTest() { Deployment::Set("authoredContent", "testworld/content"); }
    ~AuthoringScenesTest() override { Deployment::Set("authoredContent", ""); }
    void Open(const char* scene)
    {
        Start();
        stage->scene.Load(scene);
    }
};

TEST_F(AuthoringScenesTest, BannersOfGuildMissionsShowSampleScores)
{
    Open("MissionBannerCheck");
    ASSERT_TRUE(Until([this] { return stage->Shows("bannerPointLabel"); }, 10));
    // The capture keeps the text that the label has at this moment, and the wait ends once the
    // label shows another.
    EXPECT_TRUE(
        Until([this, none = stage->Text("bannerPointLabel")] { return stage->Text("bannerPointLabel") != none; }));
    Picture("mission banners");
}

TEST_F(AuthoringScenesTest, TheEventSceneEditorOpensTheDevelopersPages)
{
    Open("EventSceneEdit");
    EXPECT_TRUE(Until([this] { return stage->Shows("UIPreproDebug"); }, 10));
    Picture("event scenes");
}

} // namespace
} // namespace yondel
