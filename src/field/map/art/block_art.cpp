/*
 * Turns a block's art lists into scene objects below one root, and hides, caches or destroys them
 * when the next block comes. BlockArtDataReload retires the shown block, gathers the lines of all
 * its lists and feeds them to an ArtBuilder, which parses, filters, loads and places each; Finish
 * then connects what needs the complete set. The new BlockObjectInfo is active from the start and
 * is filled while the coroutine runs. Its root is tested after waits, because a later load may
 * have destroyed it.
 */
#include "field/map/art/block_art.h"

#include "core/objects/small_components.h"
#include "core/settings/game_config.h"
#include "core/text/control_text.h"
#include "field/effects/effect_root_controller.h"
#include "field/map/art/distance_clip.h"
#include "field/map/data_line.h"
#include "field/rendering/point_light.h"
#include "input_sound/sound/sound_events.h"
#include "masterdata/helpers/effect_table_helper.h"
#include "resources/resources_manager.h"

#include "engine/device_clock.h"
#include "engine/log.h"
#include "engine/scene.h"

namespace yondel {

namespace {

/// One line of an art list:
///     path, position, rotation, scale, start time, end time[, unused, four point lights]
///     unlinked, name, position, rotation, scale
struct ArtLine {
    std::string path; // empty for an anchor, which only marks a position
    std::string name;
    Vec3 position, rotation, scale;
    std::optional<int> startTime, endTime;
    std::vector<int> pointLights;
    std::optional<int> effectId, soundId;

    static std::optional<ArtLine> Read(std::string_view text);
};

/// Reads the digits of a name after its prefix: those of "EP_1_20" are 120.
std::optional<int> NumberInName(std::string name, std::string_view prefix)
{
    if (!name.starts_with(prefix)) return {};
    // The prefix serves as a set of characters here, and they go wherever they stand. Other
    // letters stay, so "EP_12_PL" leaves "12L" for Parse.
    std::erase_if(name, [&](char character) { return prefix.find(character) != prefix.npos; });
    return Parse<int>(name);
}

// Values are taken strictly in the order of the list, so each read must stay in its place.
std::optional<ArtLine> ArtLine::Read(std::string_view text)
{
    DataLine line(text);
    ArtLine art;
    if (const std::string_view first = line.Text(); first == "unlinked") {
        art.name = line.Text();
    } else {
        art.path = first;
        art.name = std::filesystem::path(first).stem();
        art.effectId = NumberInName(art.name, "EP_");
        art.soundId = NumberInName(art.name, "se_");
    }
    art.position = line.Vector();
    art.rotation = line.Vector();
    art.scale = line.Vector();
    if (!art.path.empty()) {
        const std::string_view start = line.Text(), end = line.Text();
        art.startTime = TimedStartObjectInfo::ReadTime(start);
        art.endTime = TimedStartObjectInfo::ReadTime(end);
        // An empty start means that the object has no times. If a start is given, both must be
        // readable, so a set startTime guarantees an endTime.
        if (!start.empty() && !(art.startTime && art.endTime)) return {};
    }
    constexpr std::size_t lights = 4;
    // More than four values must be left: the unused one and the four indices. Negative indices
    // are dropped, so 3, -1, 5, -1 gives 3 and 5.
    if (!art.path.empty() && line.Remaining() > lights) {
        line.Text();
        for (std::size_t i = 0; i < lights; ++i)
            if (const int index = line.Number<int>(); index >= 0) art.pointLights.push_back(index);
    }
    return line.IsGood() ? std::optional(std::move(art)) : std::nullopt;
}

// Objects without an effect number pass, and so do effects without an entry in the option table.
// The game's settings decide on the rest.
bool IsAllowed(const ArtLine& art)
{
    const auto option = art.effectId ? EffectOptionTableHelper::Get(*art.effectId) : nullptr;
    return !option || Config::GetGameConfig().CanInstantiateEffect(*option);
}

/// Makes the objects of one block.
class ArtBuilder {
public:
    explicit ArtBuilder(std::shared_ptr<BlockArt::BlockObjectInfo> block) : block(std::move(block)) {}

    // A line places one object or is dropped: empty lines, "no" lines and effects that aren't
    // allowed go silently, unreadable lines and failed loads with a warning.
    Routine Add(std::string text)
    {
        if (text.empty() || text == "no" || text.starts_with("no,")) co_return;
        const auto art = ArtLine::Read(text);
        if (!art) co_return Log(LogKind::Warning, "unreadable line of an art list: " + text);
        if (!IsAllowed(*art)) co_return;
        Scene& scene = Scene::Current();
        if (art->path.empty()) co_return Place(scene.Create(art->name), *art);
        // CreateBlockSeObject expects the variant in the last digit, so "se_12" becomes 120: sound
        // 12, variant 0. The product is formed as a double, so the multiplication can't overflow
        // an int.
        if (art->soundId) co_return Place(BlockArt::CreateBlockSeObject(TruncateTo<int>(*art->soundId * 10.0)), *art);

        // Each path is loaded once for this block. A failed load is remembered too, as null, so
        // later lines with the same path don't try again.
        if (!templates.contains(art->path)) {
            Answer<TemplatePtr> loaded;
            ResourcesManager::GetInstance().LoadBlockArtData<const ObjectTemplate>(art->path, loaded.Callback());
            templates[art->path] = co_await loaded;
        }
        const TemplatePtr& from = templates[art->path];
        if (!from) co_return Log(LogKind::Warning, Format("LoadErr {0}", art->path));
        if (block->root)
            Guard(Format("failure to instantiate : {0}", from->Name()), [&] { Place(scene.Make(*from), *art); });
    }

    // Runs after the last line, when the clip targets are complete. A block without such targets
    // gets no controller, and DistanceClipCtrl returns null for it.
    void Finish()
    {
        if (!clipTargets.empty()) {
            block->distanceClipController = &block->root->Need<DistanceClipController>();
            block->distanceClipController->TargetObjects = std::move(clipTargets);
        }
        if (block->pointLightManager) block->pointLightManager->Initialize();
    }

private:
    void Place(SceneObject& instance, const ArtLine& art)
    {
        // The first object with this ending that really has the component supplies the block's
        // manager.
        if (!block->pointLightManager && art.name.ends_with("_PL"))
            block->pointLightManager = instance.Get<PointLightManager>();
        for (DistanceClipObject* target : instance.Below<DistanceClipObject>()) clipTargets.emplace_back(target);
        instance.name = art.name;
        instance.transform.SetParent(&block->root->transform);
        instance.transform.SetPosition(art.position);
        instance.transform.SetLocalAngles(art.rotation);
        instance.transform.SetLocalScale(art.scale);
        if (!art.pointLights.empty()) instance.Add<PointLightTarget>().PointLightIndex = art.pointLights;
        // Read lets no line through with a start but no end, so endTime can be dereferenced. The
        // new entry also sets the object's visibility at once.
        if (art.startTime)
            block->timerStartObjectList.emplace_back(*art.startTime, *art.endTime, instance, art.effectId.has_value());
        if (auto* effects = art.effectId ? EffectRootController::FindEffectRoot() : nullptr)
            effects->AddArtResourceEffect(instance, block->cacheType);
    }

    std::shared_ptr<BlockArt::BlockObjectInfo> block;
    std::map<std::string, TemplatePtr> templates;
    std::vector<Ref<DistanceClipObject>> clipTargets;
};

} // namespace

void BlockArt::BlockObjectInfo::Destroy()
{
    // The entries refer to objects below the root and hold their effect systems, so they go first.
    timerStartObjectList.clear();
    if (root) root->GetScene().DestroyNow(root.Get());
}

void BlockArt::BlockObjectInfo::Dormancy()
{
    if (root) root->SetActive(false);
}

SceneObject* BlockArt::FieldDataRoot() const
{
    return ActiveBlockObjectInfo ? ActiveBlockObjectInfo->root.Get() : nullptr;
}

DistanceClipController* BlockArt::DistanceClipCtrl() const
{
    return ActiveBlockObjectInfo ? ActiveBlockObjectInfo->distanceClipController.Get() : nullptr;
}

Routine BlockArt::BlockArtDataReload(
    std::string rootObjectName, std::vector<std::string> dataPaths, std::optional<int> cacheType)
{
    ForceReloadData = false;
    DestroyBlockArtData(cacheType);
    co_await NextFrame();
    const auto block = ActiveBlockObjectInfo = std::make_shared<BlockObjectInfo>(BlockObjectInfo{
        .cacheType = cacheType, .dataPaths = dataPaths, .root = &Scene::Current().Create(std::move(rootObjectName))});

    TextLines lines;
    for (const std::string& path : dataPaths) {
        co_await ControlText::LoadBlockCameraData(
            path, [&](const TextLines& more) { lines.insert(lines.end(), more.begin(), more.end()); });
    }
    if (auto* effects = EffectRootController::FindEffectRoot()) effects->SetupArtResourceCache(cacheType);

    // long frames are fine behind the loading screen, where only the total time matters
    constexpr TimeSpan longestFrame{5000};
    ArtBuilder builder(block);
    TimeSpan since = DeviceUptime();
    for (std::string& line : lines) {
        // The clock restarts only after a yield here, so time that Add spends waiting for a load
        // counts too.
        if (DeviceUptime() - since > longestFrame) {
            co_await NextFrame();
            since = DeviceUptime();
        }
        if (!block->root) co_return; // another load has replaced this one
        co_await builder.Add(std::move(line));
    }
    if (block->root) builder.Finish();
}

bool BlockArt::DestroySleeping(int cacheType)
{
    // extract gives an empty node if the type has no entry, so the result tells whether a block
    // was destroyed.
    const auto sleeping = BlockObjectInfoCache.extract(cacheType);
    if (sleeping) sleeping.mapped()->Destroy();
    return !sleeping.empty();
}

// With type 1 shown, type 2 next and another type 2 asleep, the sleeping block goes together with
// its effects, and block 1 is hidden and stored if the settings allow it. If type 1 is next, or
// the shown block has no type, the shown block is destroyed. An empty next type differs from any
// type, so a typed block can still be cached then.
void BlockArt::DestroyBlockArtData(std::optional<int> nextBlockCacheType)
{
    const auto shown = std::exchange(ActiveBlockObjectInfo, nullptr);
    if (!shown) return;
    EffectRootController* effects = EffectRootController::FindEffectRoot();
    if (nextBlockCacheType && DestroySleeping(*nextBlockCacheType) && effects)
        effects->DestroyArtResourceEffect(*nextBlockCacheType);

    if (Config::GetGameConfig().CanMapCache() && shown->cacheType && shown->cacheType != nextBlockCacheType) {
        // Overwriting the entry alone would drop the older block's info but leave its hidden
        // objects in the scene.
        DestroySleeping(*shown->cacheType);
        shown->Dormancy();
        BlockObjectInfoCache[*shown->cacheType] = shown;
    } else {
        shown->Destroy();
        if (effects) effects->DestroyAllArtResourceEffect();
    }
}

void BlockArt::ClearBlockObjectInfoCache()
{
    for (const auto& [type, sleeping] : std::exchange(BlockObjectInfoCache, {})) sleeping->Destroy();
}

SceneObject& BlockArt::CreateBlockSeObject(int code)
{
    SceneObject& made = Scene::Current().Create("se");
    auto& sound = made.Add<SEGenerator>();
    // The last digit is the variant: 1203 is sound 120, variant 3.
    sound.id = code / 10;
    sound.variant = code % 10;
    sound.isLoop = true;
    sound.enableListener = false;
    sound.soundKind = SoundManager::SoundKind::Environmental;
    made.Add<skTime>().time = -1;
    return made;
}

void BlockArt::UpdateTimerStartObjectList()
{
    if (!ActiveBlockObjectInfo) return;
    const float seconds = Scene::Current().time.delta;
    for (TimedStartObjectInfo& timed : ActiveBlockObjectInfo->timerStartObjectList) timed.OnUpdate(seconds);
}

} // namespace yondel
