/*
 * Shows registered classes, layouts and template files on a stage of their own, in a window or as
 * PNG files. Expand turns the list of names into single ones, LoadTexts supplies the strings, and
 * Put places one name on a WindowStage. Play stops there and runs the stage, while Save takes a
 * picture of it and of its hidden pages and joins the pictures into sheets. Each name that Save
 * handles gets a fresh stage, but the display and the loaded texts are shared.
 */
#include "client/showing.h"

#include "masterdata/database_asset.h"
#include "masterdata/helpers/string_table_helper.h"
#include "resources/master_text.h"
#include "resources/resources_manager.h"
#include "ui/window_stage.h"

#include "engine/game_loop.h"
#include "engine/graphics/graphics.h"
#include "engine/log.h"
#include "engine/platform/files.h"
#include "engine/text.h"
#include "engine/ui/layout/layout_text.h"
#include "engine/ui/plain_template.h"

#include <cstdio>

namespace yondel {
namespace {

constexpr int sheetColumns = 3, sheetRows = 3, tileWidth = 640;
constexpr Color meadow{0.36f, 0.5f, 0.38f, 1};

// Never returns an empty list, which Play and Sheet rely on. Other names are passed on unchecked,
// and Put throws if it can't find them. Duplicates are kept.
std::vector<std::string> Expand(std::string_view names)
{
    std::vector<std::string> all;
    for (const std::string_view name : Split(names, ",")) {
        if (name == "all") {
            for (const ComponentType* type : AllComponentTypes())
                if (WindowShownBy(*type)) all.push_back(type->name);
        } else if (name.ends_with(".layout")) {
            // Matches any part of the layout's place, so "a.layout" also selects a class whose
            // layout is at "ba.layout".
            for (const std::string& type : ClassesWithLayout())
                if (FindLayout(type)->place.find(name) != std::string::npos) all.push_back(type);
        } else {
            all.emplace_back(name);
        }
    }
    if (all.empty()) throw Error(ErrorKind::MissingKey, std::string(names) + ": nothing to show");
    return all;
}

void LoadTexts(const std::string& master)
{
    StringTableHelper::LoadDefaultStringTable();
    if (master.empty()) return;
    const auto file = std::make_shared<TextAsset>();
    file->text = ReadMasterText(master);
    DatabaseAsset::GetInstance().Deserialize(file);
}

// Prefers a registered class over a file of the same name. A window is opened through
// WindowManager, unless a sample is wanted and the class has a layout; what remains is built from
// a template directly under the stage's root.
void Put(WindowStage& stage, const std::string& name, bool asSample)
{
    const ComponentType* type = FindComponentType(name);
    const auto index = type ? WindowShownBy(*type) : std::nullopt;
    const bool hasLayout = type && FindLayout(name);
    if (hasLayout) PlainTemplate(*type); // reports errors in the layout as an exception rather than in the log
    if (index && !(asSample && hasLayout)) return WindowManager::CreateAndOpen(*index);
    const auto file = type ? std::nullopt : ReadFile(name);
    if (!type && !file)
        throw Error(ErrorKind::MissingKey, name + ": no registered class and no template file has this name");
    const auto shown = !type      ? ObjectTemplate::Parse(*file, name)
                       : asSample ? SampleTemplate(*type)
                                  : PlainTemplate(*type);
    SceneObject& made = stage.scene.Make(*shown, &stage.Root().transform);
    made.Need<UIPanel>();
    made.SetActive(true);
}

// Collects pages that are switched off themselves, outer ones before those nested in them. An
// object named "unseen" is left out with everything below it.
void FindHiddenPages(SceneObject& object, std::vector<SceneObject*>& pages)
{
    if (object.name == "unseen") return;
    if (object.tag.starts_with(samplePageTag) && !object.ActiveSelf()) pages.push_back(&object);
    for (Transform* child : object.transform.Children()) FindHiddenPages(child->object, pages);
}

// Climbs from the page to the root and, at each level that is itself a page, leaves just that one
// active among the siblings with the same tag. A page inside a hidden page thus becomes visible,
// and groups with other tags under the same parent stay as they are.
void TurnTo(SceneObject& page)
{
    for (Transform* at = &page.transform; at->Parent(); at = at->Parent()) {
        if (!at->object.tag.starts_with(samplePageTag)) continue;
        for (Transform* other : at->Parent()->Children())
            if (other->object.tag == at->object.tag) other->object.SetActive(other == at);
    }
}

Image Picture(WindowStage& stage, Display& display)
{
    stage.Frames(10, 0.1f);
    Graphics& graphics = display.Device();
    // The display is reused for all pictures, so without clearing, the previous one would show
    // wherever the new layers don't cover it.
    graphics.Clear(*graphics.Screen(), meadow);
    UIScreen& screen = stage.scene.Service<UIScreen>();
    graphics.Draw(*graphics.Screen(), screen.Bounds(), screen.Layers());
    return graphics.Pixels(*graphics.Screen());
}

// Expects at least one tile, and all tiles as large as the first.
Image Sheet(std::span<const Image> tiles)
{
    constexpr int gap = 4;
    // Up to four tiles use at most two columns. Five use three columns and (5 + 3 - 1) / 3 = 2
    // rows.
    const int count = int(tiles.size()), columns = count <= 4 ? std::min(count, 2) : sheetColumns;
    const int width = tiles[0].width + gap, height = tiles[0].height + gap;
    Image sheet(columns * width, (count + columns - 1) / columns * height, {1, 1, 1, 1});
    for (int i = 0; i < count; ++i) {
        const Image& tile = tiles[i];
        // Rows of pixels count from the bottom, so the first tile gets the highest offset and
        // lands at the top left.
        const int left = i % columns * width, bottom = sheet.height - (i / columns + 1) * height;
        for (int y = 0; y < tile.height; ++y)
            std::memcpy(&sheet.pixels[4 * ((bottom + y) * sheet.width + left)], &tile.pixels[4 * y * tile.width],
                4 * tile.width);
    }
    return sheet;
}

} // namespace

void Showing::Play(Display& display, int width, int height) const
{
    WindowStage stage(width, height);
    LoadTexts(master);
    Put(stage, Expand(names).front(), asSample);
    engine::Play(stage.scene, display);
}

void Showing::Save(const std::string& file, int width, int height) const
{
    const std::vector<std::string> all = Expand(names);
    if (all.size() > 1) {
        // The height must be computed while `width` still has its old value: 1280x720 becomes
        // 640x360. A single name keeps its full size, even if its pages later fill a sheet.
        height = height * tileWidth / width;
        width = tileWidth;
    }
    const auto display = OpenPicture(width, height);
    std::vector<Image> tiles;
    std::vector<std::string> captions;
    for (const std::string& name : all) {
        WindowStage stage(width, height);
        // `tiles` is empty until the first picture is taken, so the texts are loaded once, with
        // the first stage in place.
        if (tiles.empty()) LoadTexts(master);
        Put(stage, name, asSample);
        tiles.push_back(Picture(stage, *display));
        captions.push_back(name);
        std::vector<SceneObject*> pages;
        // The list is complete before the first TurnTo, which changes the very states that the
        // search looks at.
        FindHiddenPages(stage.Root(), pages);
        for (SceneObject* page : pages) {
            TurnTo(*page);
            tiles.push_back(Picture(stage, *display));
            captions.push_back(name + "/" + page->name);
        }
    }
    constexpr std::size_t perSheet = sheetColumns * sheetRows;
    for (std::size_t first = 0; first < tiles.size(); first += perSheet) {
        const std::size_t count = std::min(perSheet, tiles.size() - first);
        std::filesystem::path path = file;
        // With 20 tiles, `first` is 0, 9 and 18, and "out.png" is followed by "out2.png" and
        // "out3.png", the last with two tiles.
        if (first > 0) path.replace_filename(Format("{0}{1}.png", path.stem().string(), first / perSheet + 1));
        SavePng(tiles.size() == 1 ? tiles[0] : Sheet(std::span(tiles).subspan(first, count)), path);
        std::printf("%s:", path.c_str());
        for (std::size_t i = first; i < first + count; ++i) std::printf(" %s", captions[i].c_str());
        std::puts("");
    }
}

} // namespace yondel
