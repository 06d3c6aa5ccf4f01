/*
 * Merges the separate parts of a figure into one skinned mesh on the base model. The base model's
 * renderers act as slots: ReplaceEachParts finds the parts that fit them by name and gathers
 * materials, bones and bind poses. Combine then builds the mesh, with one material per instance or
 * with one material whose textures are packed into an atlas. Bones are matched by name, so the
 * parts must be made for the base model's skeleton. The replaced slots are destroyed only at the
 * end, after the merge has succeeded.
 */
#include "characters/models/character_generator.h"

#include "field/presentation/character_base_model_setting.h"
#include "resources/resources_path.h"

#include "engine/graphics/image.h"
#include "engine/graphics/material.h"
#include "engine/graphics/mesh.h"
#include "engine/graphics/picture_file.h"
#include "engine/log.h"
#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {

namespace {

using TexturePtr = std::shared_ptr<Texture>;
constexpr std::string_view ShaderPath = "Zumbrel/Yondel/Chara/Zadad_Yondel_chara";
constexpr int atlasSize = 1024;

/// The triangles of a part that share one material.
struct CombineInstance {
    // Points into the part's model, which therefore has to live until the merge is done.
    const SkinnedMeshRenderer* renderer;
    Mesh::Part corners;
    Material material;
};

// The position of an instance decides its atlas cell or its material, and boneDic maps a bone's
// name to its position in bones and bindPoses. The three bone members must grow together.
struct ReplaceList {
    std::vector<CombineInstance> combineInstances;
    std::vector<Ref<Transform>> bones;
    std::vector<Mat4> bindPoses;
    std::map<std::string, std::size_t, std::less<>> boneDic;
    std::vector<SceneObject*> DestroyGameObject;
};

bool IsBasePartsNeedReplace(const Renderer& slot, const Renderer& part, MODEL_KIND modelKind)
{
    // The number of words in the slot's name chooses the rule. A slot "x_head" takes a part
    // "a_head_b_c". A slot with three words takes any part, except for avatars, where the part
    // needs five words and the same third word.
    const auto b = Split(slot.object.name, "_"), p = Split(part.object.name, "_");
    if (b.size() == 2) return p.size() == 4 && b[1] == p[1];
    return b.size() == 3 && (modelKind != MODEL_KIND::AVATAR || (p.size() == 5 && b[2] == p[2]));
}

void Take(ReplaceList& list, const SkinnedMeshRenderer& slot, const SkinnedMeshRenderer& part, const Mat4& baseToWorld)
{
    for (std::size_t i = 0; i < part.mesh->PartCount(); ++i) {
        // A part without a material of its own gets a default one, so that every instance has one
        // for its mesh part.
        const auto used = i < part.shared.size() ? part.Used(i) : nullptr;
        Material material = used ? *used : Material();
        material.name = slot.object.name;
        material.shader = ShaderPath;
        list.combineInstances.push_back({&part, part.mesh->PartAt(i), std::move(material)});
    }
    for (const Ref<Transform>& bone : slot.bones) {
        // Slots can share bones, so a name counts only once. The size before the push is the
        // bone's position, which keeps the dictionary in step with the lists.
        if (!bone || !list.boneDic.try_emplace(bone->object.name, list.bones.size()).second) continue;
        list.bones.push_back(bone);
        // Leads from the base model's space to the bone's, so the pose of the skeleton at this
        // moment becomes the rest pose of the merged mesh.
        list.bindPoses.push_back(bone->ToLocal() * baseToWorld);
    }
}

ReplaceList ReplaceEachParts(
    SceneObject& baseModel, MODEL_KIND modelKind, const std::vector<Ref<SceneObject>>& partsModels)
{
    ReplaceList list;
    for (const SkinnedMeshRenderer* slot : baseModel.Below<SkinnedMeshRenderer>()) {
        for (const Ref<SceneObject>& model : partsModels) {
            if (!model) continue;
            const auto parts = model->Below<SkinnedMeshRenderer>();
            // The first part that fits is taken from each model, so several models can contribute
            // to one slot.
            const auto part = std::ranges::find_if(parts, [&](const SkinnedMeshRenderer* one) {
                return one->mesh && one->object.name != "Dummy" && IsBasePartsNeedReplace(*slot, *one, modelKind);
            });
            if (part != parts.end()) Take(list, *slot, **part, baseModel.transform.ToWorld());
            // A slot goes even if no part fitted it. The base object itself has to stay, as it
            // receives the merged renderer.
            if (&slot->object != &baseModel) list.DestroyGameObject.push_back(&slot->object);
        }
    }
    return list;
}

// Translates a part's bone numbers into those of the merged mesh by way of the bone names.
Mesh::BoneWeights RecalculateIndexes(
    Mesh::BoneWeights weights, const ReplaceList& list, const SkinnedMeshRenderer& part)
{
    for (int i = 0; i < 4; ++i) {
        std::uint8_t& index = weights.bones[static_cast<std::size_t>(i)];
        const Transform* bone = index < part.bones.size() ? part.bones[index].Get() : nullptr;
        const auto found = bone ? list.boneDic.find(bone->object.name) : list.boneDic.end();
        // Bones at or beyond mostBones count as missing, because the mesh can't address them.
        const bool isKnown = found != list.boneDic.end() && found->second < Mesh::mostBones;
        // An unknown bone matters only if it has a share in the point; without one, its index can
        // become 0.
        if (!isKnown && weights.shares[i] > 0)
            throw Error(ErrorKind::MissingKey, part.object.name + " needs a bone that the base model lacks");
        index = isKnown ? static_cast<std::uint8_t>(found->second) : 0;
    }
    return weights;
}

/// An atlas has a square cell for each instance.
struct Cells {
    // Five instances give the root 2.24, hence 3 cells across of 341 pixels each. At least one
    // cell across keeps Size from dividing by zero when there are no instances.
    explicit Cells(std::size_t count) : across(std::max(1, TruncateTo<int>(std::ceil(std::sqrt(count))))) {}
    int Size() const { return atlasSize / across; }
    glm::ivec2 Corner(std::size_t index) const { return glm::ivec2(index % across, index / across) * Size(); }
    Vec2 Remap(Vec2 place, std::size_t index) const
    {
        // With four instances, the place (0.5, 0.5) of instance 3 becomes (512 + 256) / 1024 =
        // 0.75 on both axes. The clamp keeps places outside 0 to 1 from reaching into a
        // neighbour's cell.
        return (Vec2(Corner(index)) + glm::clamp(place, 0.0f, 1.0f) * static_cast<float>(Size())) / float{atlasSize};
    }
    const int across;
};

TexturePtr Pack(const std::vector<CombineInstance>& instances, PropertyId property, Color blank)
{
    const Cells cells(instances.size());
    Image atlas(atlasSize, atlasSize, blank);
    for (std::size_t i = 0; i < instances.size(); ++i) {
        const auto texture = instances[i].material.Get<TexturePtr>(property);
        // Cells without a usable picture keep the blank colour.
        if (!texture || texture->kind != Texture::Kind::Picture) continue;
        const std::vector<std::uint8_t> pixels = PixelsOf(*texture);
        const glm::ivec2 corner = cells.Corner(i);
        for (int y = 0; y < cells.Size(); ++y) {
            for (int x = 0; x < cells.Size(); ++x) {
                const int from =
                    y * texture->height / cells.Size() * texture->width + x * texture->width / cells.Size();
                const int to = (corner.y + y) * atlasSize + corner.x + x;
                // Pixels have four bytes, so the pixel numbers are multiplied by 4.
                std::copy_n(pixels.begin() + from * 4, 4, atlas.pixels.begin() + to * 4);
            }
        }
    }
    return std::make_shared<Texture>(std::move(atlas));
}

std::shared_ptr<Material> PackedMaterial(const std::vector<CombineInstance>& instances)
{
    const PropertyId color = Property("_MainTex"), normal = Property("_NormalTex"), envMap = Property("_EnvMapTex");
    const auto material = std::make_shared<Material>(ShaderPath);
    material->Set(color, Pack(instances, color, Color{}));
    // The blank colour stands for a normal that points straight out of the surface, so parts
    // without a normal map look flat.
    material->Set(normal, Pack(instances, normal, Color{0.5f, 0.5f, 1}));
    // The environment map isn't packed; the first instance that has one provides it for the whole
    // figure.
    for (const CombineInstance& instance : instances)
        if (!material->Get<TexturePtr>(envMap)) material->Set(envMap, instance.material.Get<TexturePtr>(envMap));
    return material;
}

// Copies the whole point list of a mesh for each instance, so two parts of a mesh with 100 points
// give 200. This lets the same point have a different atlas place in each instance.
std::shared_ptr<Mesh> CombineMeshes(const ReplaceList& list, const Mat4& worldToBase, bool isPackTexture)
{
    const Cells cells(list.combineInstances.size());
    const auto mesh = std::make_shared<Mesh>();
    mesh->name = "CombinedMesh";
    mesh->bindPoses = list.bindPoses;
    for (std::size_t i = 0; i < list.combineInstances.size(); ++i) {
        const auto& [renderer, corners, material] = list.combineInstances[i];
        const Mesh& from = *renderer->mesh;
        // Brings the points into the base model's space, the one from which the bind poses start.
        const Mat4 toBase = worldToBase * renderer->transform.ToWorld();
        // The corners of a mesh count from its own first point, so they are shifted by the points
        // already present.
        const auto first = static_cast<std::uint32_t>(mesh->points.size());
        for (std::size_t point = 0; point < from.points.size(); ++point) {
            const Vec2 place = from.texturePlaces.empty() ? Vec2(0) : from.texturePlaces[point];
            mesh->points.emplace_back(toBase * Vec4(from.points[point], 1));
            mesh->colors.push_back(from.colors.empty() ? Color{} : from.colors[point]);
            mesh->texturePlaces.push_back(isPackTexture ? cells.Remap(place, i) : place);
            mesh->weights.push_back(
                RecalculateIndexes(from.weights.empty() ? Mesh::BoneWeights{} : from.weights[point], list, *renderer));
        }
        // Runs before the corners are added, as the part starts at their present number. With an
        // atlas no parts are listed, since a single material covers everything.
        if (!isPackTexture) mesh->parts.push_back({static_cast<std::uint32_t>(mesh->corners.size()), corners.count});
        for (std::uint32_t corner = 0; corner < corners.count; ++corner)
            mesh->corners.push_back(first + from.corners[corners.first + corner]);
    }
    // Needs the points and corners of all instances, so it comes last.
    mesh->MakeNormals();
    return mesh;
}

void Combine(
    SceneObject& baseModel, const ReplaceList& list, bool isPackTexture, const CharacterCombineMaterialSetting* setting)
{
    // A missing bone throws here, before the base model gets a renderer.
    const auto mesh = CombineMeshes(list, baseModel.transform.ToLocal(), isPackTexture);
    Renderer::Materials materials;
    if (isPackTexture)
        materials.push_back(PackedMaterial(list.combineInstances));
    else
        for (const CombineInstance& instance : list.combineInstances)
            materials.push_back(std::make_shared<Material>(instance.material));
    auto& renderer = baseModel.Add<SkinnedMeshRenderer>();
    renderer.mesh = mesh;
    renderer.bones = list.bones;
    renderer.SetOwn(std::move(materials));
    if (setting) setting->Copy(renderer);
}

} // namespace

bool CharacterGenerator::Generate(
    SceneObject& baseModel, const std::vector<Ref<SceneObject>>& partsModels, bool isPackTexture)
{
    const CharacterCombineMaterialSetting* setting = nullptr;
    // The first model that carries a setting decides; absent models are passed over.
    for (const Ref<SceneObject>& model : partsModels)
        if (!setting && model) setting = model->Get<CharacterCombineMaterialSetting>();
    return Guard(baseModel.name, [&] {
        const auto name = Split(baseModel.name, "_");
        // The type is the second word of the name: "x_201_y" gives 201. A name without one can't
        // choose the rule for matching the parts.
        const auto modelType = name.size() > 1 ? Parse<std::uint32_t>(name[1]) : std::nullopt;
        if (!modelType) throw Error(ErrorKind::Format, "the name contains no model type");
        const ReplaceList list = ReplaceEachParts(baseModel, ResourcesPath::ModelTypeToKind(*modelType), partsModels);
        Combine(baseModel, list, isPackTexture, setting);
        // An error above skips this loop, which leaves the base model with its slots.
        for (SceneObject* slot : list.DestroyGameObject) baseModel.GetScene().Destroy(slot);
    });
}

} // namespace yondel
