#include "testworld/playing.h"

#include "boot/avatar/avatar_setup_block_manager.h"
#include "boot/avatar/character_avatar.h"
#include "boot/title/title_scene.h"
#include "boot/yondel_scene_manager.h"
#include "client/components.h"
#include "core/settings/game_config.h"
#include "field/field_scene.h"
#include "net/connection.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "resources/resource_store.h"
#include "testworld/echo.h"
#include "testworld/small_picture.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_base.h"

#include "engine/background.h"
#include "engine/camera.h"
#include "engine/graphics/drawing.h"
#include "engine/log.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_scroll_view.h"

#include <fstream>

namespace yondel {
namespace {

/// If the environment variable CLASSES names a file, writes every component class into it, and whether the game has
/// made one so far. tools/check_placed reads the file.
void ListClasses()
{
    const char* path = std::getenv("CLASSES");
    if (!path) return;
    std::ofstream file(path);
    for (const ComponentType* type : AllComponentTypes())
        if (type->make) file << (type->declared ? "made " : "never ") << type->name << '\n';
}

constexpr float frame = 1.0f / 15; // in seconds

/// How late the servers answer if LATE is set, in milliseconds.
std::int64_t Lateness()
{
    const char* late = std::getenv("LATE");
    return late ? std::strtol(late, nullptr, 10) : 0;
}

} // namespace

Playing::Playing(bool forDevelopers)
    : listener(AddLogListener([this](LogKind, std::string_view text) {
          toldSecrets += text.find("s3cret") != text.npos;
          if (text.find("behind the loading screen") != text.npos) ADD_FAILURE() << text;
      }))
{
    RegisterComponents(forDevelopers);
    ResourceStore::Instance().Serve("content");
    ResourceStore::Instance().showsPlainPictures = true;
    // Drops what the process still has of the last test's device and world.
    Config::Renew();
    AssetBundleManager::Finalize();
    world.HavePast();
}

Playing::~Playing()
{
    End();
    ListClasses();
    AssetBundleManager::Finalize(); // otherwise the next test would ask this world's content server
    RemoveLogListener(listener);
    EXPECT_EQ(toldSecrets, 0) << "a log contains a token";
}

void Playing::Start()
{
    End();
    int width = 1920, height = 1080;
    if (const char* size = std::getenv("SCREEN")) std::sscanf(size, "%dx%d", &width, &height);
    stage.emplace(width, height);
    stage->scene.sceneSource = [](const std::string& name) {
        return AssetAs<const ObjectTemplate>(ResourceStore::Instance().LoadBuiltIn("Scenes/" + name + ".prefab"));
    };
    stage->scene.Load("StartScene");
}

void Playing::End()
{
    stage.reset();
    Database::GetInstance().DeleteModelAll();
}

void Playing::StartWorld(const std::filesystem::path& folder)
{
    running.emplace(folder);
    AssetBundleManager::Finalize(); // otherwise the client would ask the old world's content server
}

void Playing::Login()
{
    Tap("OnClickBackGround");
    if (!Until([this] { return stage->Shows("TermOfServiceWindow") || stage->Shows("WebViewWindow"); }))
        throw Error(ErrorKind::None, "no login: " + Dialog());
    if (stage->Shows("TermOfServiceWindow")) Tap("OnClickAccept");
    Tap("WebViewWindow/OnClickClose");
}

void Playing::EnterField()
{
    world.newcomer = {.hasAgreed = true,
        .name = "Mira",
        .species = 1,
        .avatar = {2, 40102002001, 40102003001, 40102001001, 40102000003, 0, 0, 0, 1, 0, 0}};
    world.PublishWorlds({world.World(1, "Brackenward")});
    Config::GetGameConfig().GlobalGraphicsSetup = true;
    const int before = world.entered;
    Start();
    if (!Until([this] { return IsTitleReady(); })) throw Error(ErrorKind::None, "no title: " + Dialog());
    Login();
    const auto isInOrAsked = [&] { return world.entered > before || stage->Shows("OnClickDownloadEveryTime"); };
    if (Until(isInOrAsked) && world.entered == before) Tap("OnClickDownloadEveryTime");
    if (!Until([&] { return world.entered > before && IsInField(); }))
        throw Error(ErrorKind::None, "no field: " + Dialog());
    if (Lateness() != 0) world.delay = {Lateness()};
}

void Playing::WaitForAvatars()
{
    const auto areThere = [this] {
        return stage->Shows("AvatarSetupSceneMenu") && !YondelSceneManager::GetInstance()->IsLoading();
    };
    if (!Until(areThere)) throw Error(ErrorKind::None, "no avatars to choose from: " + Dialog());
    Wait(1);
}

void Playing::ChooseAvatar(const std::string& name)
{
    const CharacterAvatar& first = *AvatarSetupBlockManager::GetInstance()->AvatarList.at(1);
    const Vec3 face = first.Model->transform.Position() + 1.35f * upAxis;
    const Vec2 pixels(Camera::Main()->ToScreen(face));
    stage->Down(pixels);
    stage->Frames();
    stage->Up(pixels);
    if (!Until([this] { return stage->Shows("AvatarSetup"); })) throw Error(ErrorKind::None, "no looks to choose");
    stage->Get<UIInput>("InputName").SetValue(name);
}

bool Playing::IsInField()
{
    const auto& scene = FieldScene::GetInstance();
    return scene && scene->InternalState() == FieldScene::InternalStateType::AreaScene;
}

bool Playing::EntersAgain()
{
    return Until([] { return !IsInField(); }, 20) && Until(&IsInField);
}

/// Waits until content has loaded, requests are answered and messages have arrived. The game's clock stands meanwhile,
/// so that a busy machine plays the same game as an idle one.
void Playing::FinishOtherThreads()
{
    // Some tests leave a request without an answer. The full limit then passes only once, not in every frame.
    constexpr std::chrono::milliseconds fullLimit(3000), shortLimit(4);
    isRequestUnanswered = !WaitForBackground(isRequestUnanswered ? shortLimit : fullLimit);
    WaitForArrivals();
}

void Playing::Frame(float seconds)
{
    FinishOtherThreads();
    clock.Pass(TimeSpan{static_cast<std::int64_t>(seconds * 1000)});
    world.Update();
    FinishOtherThreads();
    RunClient(seconds);
}

void Playing::RunClient(float seconds) { stage->Frames(1, seconds); }

bool Playing::Until(const std::function<bool()>& condition, float limit)
{
    constexpr int answers = 3; // a condition may need several answers, each to a request that follows the last answer
    const float end = limit + answers * static_cast<float>(Lateness()) / 1000;
    for (float played = 0; !condition(); played += frame) {
        if (played > end) return false;
        Frame(frame);
    }
    return true;
}

void Playing::Play(float seconds, float step)
{
    for (float played = 0; played <= seconds; played += step) Frame(step);
}

void Playing::Wait(float seconds)
{
    Play(seconds, frame);
    if (Lateness() == 0) return;
    // A test that waits before it looks at a result expects all answers, and those to what the client asks next.
    const float answerSeconds = static_cast<float>(Lateness()) / 1000 + 0.3f;
    constexpr float coarse = 0.2f; // the test looks at nothing meanwhile
    for (int answers = 0; world.IsAnswering() && answers < 5; ++answers) Play(answerSeconds, coarse);
}

void Playing::LeaveFor(TimeSpan span)
{
    constexpr int steps = 60;
    platform.Pause(true);
    for (int step = 0; step < steps; ++step) {
        FinishOtherThreads();
        clock.Pass({span.milliseconds / steps});
        world.Update();
    }
    platform.Pause(false);
}

void Playing::PassTunnel()
{
    for (float played = 0; played < 10; played += frame) {
        clock.Pass({static_cast<std::int64_t>(frame * 1000)});
        stage->Frames(1, frame);
    }
}

/// With ECHO set, the servers repeat their messages before each tap. That must change nothing that the player sees or
/// has set.
void Playing::HearEcho(const std::string& next)
{
    if (!std::getenv("ECHO") || !IsInField()) return;
    const auto look = [this] {
        for (int frames = 6; frames > 0; --frames) { // the clocks stand meanwhile
            world.Update();
            FinishOtherThreads();
            stage->Frames();
        }
        return Echo::Look(stage->scene);
    };
    // scrolls each list down before the repetition, to see whether it jumps back
    std::vector<Ref<UIScrollView>> scrolled;
    for (UIScrollView* view : stage->scene.All<UIScrollView>())
        if (view->object.Active() && view->Overflows() && view->DragAmount().y == 0) scrolled.emplace_back(view);
    const auto scrollTo = [&](float part) {
        for (const auto& view : scrolled)
            if (view) view->SetDragAmount(view->DragAmount().x, part, true);
    };
    scrollTo(0.3f);
    Echo::Seen earlier, now = look();
    for (int tries = 0; earlier != now && tries < 15; ++tries) earlier = std::exchange(now, look());
    world.Piece<Echo>().Repeat();
    const std::string changes = Echo::Compare(earlier, now, look());
    if (!changes.empty()) ADD_FAILURE() << "An echo before the tap on " << next << " has changed\n" << changes;
    scrollTo(0);
}

void Playing::Tap(const std::string& name)
{
    std::string missing;
    Vec2 seen{-1000};
    int slides = 0;
    const auto tap = [&] {
        try {
            const Vec2 point = stage->PointOn(stage->Find(name));
            // Waits until the object stops sliding, because a finger would miss it. Some objects never stop.
            if (glm::distance(point, std::exchange(seen, point)) > 4 && ++slides < 30) return false;
            stage->Tap(name);
        } catch (const Error& error) {
            missing = error.what();
            return false;
        }
        return true;
    };
    Play(0.5f, frame); // the player doesn't wait for late answers
    HearEcho(name);
    if (Until(tap)) return;
    for (const WindowBase* window : stage->scene.All<WindowBase>())
        if (window->IsOpen()) missing += "\n    open: " + window->object.name;
    throw Error(ErrorKind::None, missing + "\n    dialog: " + Dialog());
}

void Playing::ScrollUntil(const std::function<bool()>& condition)
{
    if (condition()) return;
    std::vector<Ref<UIScrollView>> lists;
    for (UIScrollView* list : stage->scene.All<UIScrollView>())
        if (list->ActiveAndEnabled() && list->Overflows()) lists.emplace_back(list);
    for (const auto& list : lists) {
        list->ResetPosition();
        for (Vec2 before(-1); list && list->DragAmount() != before;) {
            Wait(0.2f); // the list may load another page
            if (condition()) return;
            constexpr float halfAPage = -2; // half a page, in steps of the mouse wheel
            before = list->DragAmount();
            list->Scroll(halfAPage);
        }
    }
    throw Error(ErrorKind::None, "no list has it");
}

std::string Playing::Dialog()
{
    return CommonDialogManager::IsCommonDialogOpened() ? stage->Text("CommonDialog/scroll/text") : "";
}

std::string Playing::Read()
{
    Until([this] { return !Dialog().empty(); });
    const std::string text = Dialog();
    Tap("CommonDialog/foot/buttons/OK");
    return text;
}

bool Playing::IsTitleReady()
{
    const auto& title = TitleScene::GetInstance();
    return title && title->IsInitialized() && stage->Shows("loginMenu") && !CommunicationWaiting::IsWaiting();
}

std::string Playing::UnfitTexts()
{
    constexpr std::string_view letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_{}";
    const auto isUnfit = [](std::string_view word) {
        const auto isUpper = [](char letter) { return letter >= 'A' && letter <= 'Z'; };
        const bool isName = !isUpper(word[0]) && std::ranges::any_of(word, isUpper) && word[0] > '9';
        return isName || word.find('_') != word.npos || word.find('{') != word.npos || word.starts_with("OnClick");
    };
    const Rect screen = stage->scene.Service<UIScreen>().Bounds();
    std::string unfit;
    for (const UILabel* label : stage->scene.All<UILabel>()) {
        const std::string_view text = label->Text();
        for (std::size_t at = 0; (at = text.find_first_of(letters, at)) != text.npos;) {
            const std::size_t end = std::min(text.find_first_not_of(letters, at), text.size());
            const bool isWrong = isUnfit(text.substr(at, end - at));
            at = end;
            if (!isWrong) continue;
            const Vec3 middle = label->transform.WorldPoint(Vec3(label->LocalRect().Center(), 0));
            if (label->object.Active() && label->FinalAlpha() > 0 && label->Panel() && label->Panel()->Shows(middle) &&
                screen.Contains(middle))
                unfit += label->object.name + ": " + std::string(text) + "\n";
            break;
        }
    }
    return unfit;
}

void Playing::Picture(const std::string& name)
{
    const char* folder = std::getenv("PICTURES");
    if (!folder) return;
    Until([this] { return !stage->Shows("SceneLoading(Clone)"); }, 3);
    Wait(0.5f); // for fades to end
    const std::string path = std::string(folder) + "/" + name;
    if (!std::getenv("SMALL_PICTURES")) return stage->SavePicture(path + ".png");
    // Hides the developers' buttons, which a player's build doesn't have.
    for (const char* button : {"debugLoginButton", "debugMenuButton", "settingsButton", "developerRoot"}) {
        if (!stage->Shows(button)) continue;
        SceneObject& found = stage->Find(button);
        (found.tag == UIStage::aliasTag ? found.transform.Parent()->object : found).SetActive(false);
    }
    stage->Frames(1);
    SaveSmallPicture(stage->scene.Service<Drawing>().TakePicture({}), path + ".jpg");
}

void Playing::Print()
{
    const auto print = [](const auto& self, const Transform& at, int depth) -> void {
        std::string line(static_cast<std::size_t>(depth) * 2, ' ');
        line += at.object.name + (at.object.Active() ? "" : " (off)") + ":";
        for (const Component* component : at.object.Components()) line += " " + component->Type().name;
        std::puts(line.c_str());
        if (depth < 5)
            for (const Transform* child : at.Children()) self(self, *child, depth + 1);
    };
    for (const Transform* root : stage->scene.Roots()) print(print, *root, 0);
}

} // namespace yondel
