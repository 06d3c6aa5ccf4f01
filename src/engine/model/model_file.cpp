/*
 * Turns a binary glTF file into an object template with its meshes, materials and textures, or
 * reads just its first mesh. ModelReader walks the nodes and writes them as JSON; meshes and
 * materials are made on first use, kept by name and referred to from that JSON. MeshReader joins
 * the pieces of a mesh into common lists, with one part for each piece. The x axis is mirrored
 * throughout, so points, normals, matrices, turns and the order of corners have to change
 * together. Both readers hold the GltfFile by reference, so it must outlive them.
 */
#include "engine/model/model_file.h"

#include "engine/graphics/material_file.h"
#include "engine/graphics/mesh.h"
#include "engine/graphics/picture_file.h"
#include "engine/graphics/shader.h"
#include "engine/log.h"
#include "engine/model/gltf_file.h"
#include "engine/object_template.h"

#include <algorithm>

namespace engine {
namespace {

constexpr Vec3 mirror{-1, 1, 1};

Vec3 Mirrored(Vec4 item) { return Vec3(item) * mirror; }

/// glTF's colours are linear, the engine's are sRGB.
Color Shown(Vec4 light)
{
    // The sRGB curve: straight near zero, a power above, so 0.5 becomes about 0.735. Negative
    // shares take the straight branch and never reach pow. Alpha is no light and passes unchanged.
    const auto shown = [](float share) {
        return share <= 0.0031308f ? share * 12.92f : 1.055f * std::pow(share, 1 / 2.4f) - 0.055f;
    };
    return {shown(light.x), shown(light.y), shown(light.z), light.w};
}

Vec4 VectorOf(const std::vector<double>& numbers, Vec4 otherwise)
{
    // An empty list leaves `otherwise` as it is, and a short one replaces only its first numbers.
    // The file's optional vectors rely on this.
    for (int i = 0; i < 4 && i < std::ssize(numbers); ++i) otherwise[i] = static_cast<float>(numbers[i]);
    return otherwise;
}

Mat4 MirroredMatrix(const double* numbers)
{
    Mat4 matrix;
    // Mirrors both the input and the output of the matrix, column by column. A number changes its
    // sign when exactly one of its column and row is x: number 12, the x of the translation, is
    // negated, while number 0 would be negated twice and stays.
    for (int i = 0; i < 16; ++i)
        matrix[i / 4][i % 4] = static_cast<float>((i / 4 == 0) != (i % 4 == 0) ? -numbers[i] : numbers[i]);
    return matrix;
}

/// Appends the pieces of one mesh of the file, each as a part.
class MeshReader {
public:
    MeshReader(const GltfFile& file, Mesh& mesh) : file(file), mesh(mesh) {}

    void Read(const tinygltf::Mesh& source)
    {
        mesh.name = source.name;
        mesh.path = file.path;
        // The shapes must exist before the pieces are added, as Add goes through them by index.
        for (std::string& name : GltfFile::ShapesOf(source)) mesh.blendShapes.push_back({std::move(name)});
        for (const tinygltf::Primitive& piece : source.primitives) Add(piece);
        // Only when no piece has brought normals. If some have, Append has already filled the gaps
        // of the others with the up axis.
        if (mesh.normals.empty()) mesh.MakeNormals();
    }

private:
    using Lists = std::map<std::string, int>;

    /// Appends a list of the piece. A list that only some pieces have is filled with `otherwise` for the others.
    template <class T, class F>
    void Append(std::vector<T>& list, const Lists& lists, const char* name, T otherwise, F convert)
    {
        if (const auto found = lists.find(name); found != lists.end()) {
            // Pads for earlier pieces that lacked this list. If the first piece has 4 points
            // without colours and the second has 3 with them, 4 defaults come first and the list
            // ends at 7.
            list.resize(first, otherwise);
            // A missing fourth number becomes 1, so colours of three numbers are fully opaque.
            for (const Vec4& item : file.Items(found->second, Vec4(0, 0, 0, 1))) list.push_back(convert(item));
            if (list.size() != mesh.points.size()) file.Fail(std::string(name) + " has not one entry for each point");
        } else if (!list.empty()) {
            // Keeps the list as long as the points when this piece lacks it. A list that no piece
            // has had so far stays empty.
            list.resize(mesh.points.size(), otherwise);
        }
    }

    void Add(const tinygltf::Primitive& piece)
    {
        const Lists& lists = piece.attributes;
        if (piece.mode != TINYGLTF_MODE_TRIANGLES || !lists.contains("POSITION"))
            file.Fail("a mesh is not made of triangles");
        // Must be taken before the points are added: all lists, weights and corners of this piece
        // are placed relative to it. The points come next because the other lists are checked
        // against their number.
        first = mesh.points.size();
        for (const Vec4& item : file.Items(lists.at("POSITION"))) mesh.points.push_back(Mirrored(item));
        Append(mesh.normals, lists, "NORMAL", upAxis, Mirrored);
        Append(mesh.colors, lists, "COLOR_0", Color{}, Shown);
        // The picture's y axis points down in glTF, hence 1 - y. The temporary name lives until
        // the call has ended.
        Append(mesh.texturePlaces, lists, PlacesFor(piece.material).c_str(), Vec2(0),
            [](Vec4 item) { return Vec2(item.x, 1 - item.y); });
        AddWeights(lists);
        for (std::size_t i = 0; i < mesh.blendShapes.size(); ++i) {
            if (i < piece.targets.size())
                Append(mesh.blendShapes[i].moves, piece.targets[i], "POSITION", Vec3(0), Mirrored);
            // Append leaves a list empty when no piece has moved this shape yet. This gives each
            // shape one move for each point all the same.
            mesh.blendShapes[i].moves.resize(mesh.points.size(), Vec3(0));
        }
        AddCorners(piece.indices);
    }

    /// A model may have several layouts of its pictures.
    std::string PlacesFor(int material) const
    {
        // A piece without a material takes layout 0. Only the layout of the base colour picture is
        // read.
        const auto& materials = file.model.materials;
        const int layout =
            material < 0 ? 0 : file.At(materials, material, "material").pbrMetallicRoughness.baseColorTexture.texCoord;
        return "TEXCOORD_" + std::to_string(layout);
    }

    void AddWeights(const Lists& lists)
    {
        // Scales the four shares to a sum of 1: 2, 1, 1, 0 become 0.5, 0.25, 0.25, 0. A sum of
        // zero is not divided by. The bones are filled in below.
        Append(mesh.weights, lists, "WEIGHTS_0", {}, [](Vec4 shares) {
            const float sum = shares.x + shares.y + shares.z + shares.w;
            return sum > 0 ? Mesh::BoneWeights{{}, shares / sum} : Mesh::BoneWeights{};
        });
        if (!lists.contains("WEIGHTS_0") || !lists.contains("JOINTS_0")) return;
        const std::vector<double> bones = file.Numbers(lists.at("JOINTS_0"), 4);
        if (bones.size() / 4 != mesh.points.size() - first) file.Fail("JOINTS_0 has not one entry for each point");
        for (std::size_t i = 0; i < bones.size(); ++i) {
            // Checked before the cast to one byte, which would otherwise silently turn a large
            // number into another bone.
            if (bones[i] < 0 || bones[i] >= Mesh::mostBones) file.Fail("a point names a missing bone");
            // Four numbers belong to each point: number 5 is the second bone of the piece's second
            // point.
            mesh.weights[first + i / 4].bones[i % 4] = static_cast<std::uint8_t>(bones[i]);
        }
    }

    void AddCorners(int list)
    {
        const std::size_t start = mesh.corners.size(), count = mesh.points.size() - first;
        // Without an index list the points themselves are the corners, in their order.
        if (list < 0) {
            for (std::size_t i = 0; i < count; ++i) mesh.corners.push_back(static_cast<std::uint32_t>(first + i));
        } else {
            for (const double index : file.Numbers(list, 1)) {
                // Indices count from the start of the piece, so they are checked against its own
                // points before `first` is added.
                if (index < 0 || index >= static_cast<double>(count)) file.Fail("an index is out of range");
                mesh.corners.push_back(static_cast<std::uint32_t>(first) + static_cast<std::uint32_t>(index));
            }
        }
        // Earlier pieces have passed this test, so the total is a multiple of 3 exactly when this
        // piece's share is.
        if (mesh.corners.size() % 3 != 0) file.Fail("a triangle lacks a corner");
        // Mirroring x has reversed the order of each triangle's vertices.
        for (std::size_t i = start; i < mesh.corners.size(); i += 3)
            std::swap(mesh.corners[i + 1], mesh.corners[i + 2]);
        // Added even for a piece without corners: the renderer lists one material for each piece,
        // and both lists must keep the same order.
        mesh.parts.push_back(
            {static_cast<std::uint32_t>(start), static_cast<std::uint32_t>(mesh.corners.size() - start)});
    }

    const GltfFile& file;
    Mesh& mesh;
    std::size_t first = 0; // index of the first vertex of the piece that is being read
};

std::shared_ptr<Mesh> ReadMesh(const GltfFile& file, int index, const tinygltf::Skin* skin)
{
    if (skin && skin->joints.size() > Mesh::mostBones) file.Fail("it has too many bones");
    auto mesh = std::make_shared<Mesh>();
    MeshReader(file, *mesh).Read(file.At(file.model.meshes, index, "mesh"));
    if (!skin) {
        // Without a skin there are no bones to which the weights could refer.
        mesh->weights.clear();
    } else if (mesh->bindPoses.assign(skin->joints.size(), Mat4(1)); skin->inverseBindMatrices >= 0) {
        // The bind poses start as identity and are replaced only if the file has matrices. More
        // matrices than joints are accepted, fewer are not.
        const std::vector<double> numbers = file.Numbers(skin->inverseBindMatrices, 16);
        if (numbers.size() / 16 < skin->joints.size()) file.Fail("a bone has no bind pose");
        for (std::size_t i = 0; i < skin->joints.size(); ++i) mesh->bindPoses[i] = MirroredMatrix(&numbers[i * 16]);
    }
    // The mesh can judge itself only once points, parts, weights and bind poses are all in place.
    // An empty text means no fault.
    if (const std::string_view fault = mesh->Fault(); !fault.empty()) file.Fail(fault);
    return mesh;
}

Json ListOf(Vec3 vector) { return Json::Array{vector.x, vector.y, vector.z}; }

void SetPlace(Json& object, const tinygltf::Node& node)
{
    const Vec4 turn = VectorOf(node.rotation, {0, 0, 0, 1});
    Vec3 position = Mirrored(VectorOf(node.translation, Vec4(0))), scale = VectorOf(node.scale, Vec4(1));
    // The file stores w last, the constructor takes it first. Mirroring x keeps a turn about x and
    // reverses those about y and z, hence the two minus signs.
    Quat rotation(turn.w, turn.x, -turn.y, -turn.z);
    // A matrix replaces the three separate values.
    if (node.matrix.size() == 16) {
        const Mat4 matrix = MirroredMatrix(node.matrix.data());
        position = matrix[3];
        // A rotation cannot hold a reflection, so a negative determinant goes into the x scale: a
        // diagonal of -2, 3, 4 gives the scale -2, 3, 4 and no turn.
        scale = {std::copysign(glm::length(matrix[0]), glm::determinant(matrix)), glm::length(matrix[1]),
            glm::length(matrix[2])};
        // Built from the z and y columns alone, so the sign already put into the x scale does not
        // enter the turn. Shear is lost.
        rotation = LookAlong(matrix[2], matrix[1]);
    }
    object.Set("position", ListOf(position));
    object.Set("rotation", ListOf(Angles(rotation)));
    object.Set("scale", ListOf(scale));
}

/// Turns the file's nodes into the object tree of a template, which keeps the meshes and materials that they use.
class ModelReader {
public:
    explicit ModelReader(const GltfFile& file) : file(file), ids(file.model.nodes.size())
    {
        // Reserved from the start, so that no node gets this id.
        std::set<std::string> taken{"root"};
        for (int node = 0; node < std::ssize(ids); ++node) {
            // Repeats until the id is new. If nodes 0 and 3 are both called "Arm", the second
            // becomes "Arm_3", or "Arm_3_3" if that is taken, too. The visible name stays as it
            // was.
            for (ids[node] = file.NameOf(node); !taken.insert(ids[node]).second;)
                ids[node] += "_" + std::to_string(node);
        }
    }

    std::shared_ptr<ObjectTemplate> Read()
    {
        Json tree;
        // Has to run before the assets are moved out below, since the walk fills them. That move
        // also means that Read works once for each reader.
        tree.Set("children", ObjectsOf(file.Roots()));
        auto model = std::make_shared<ObjectTemplate>(std::move(tree), file.path);
        model->others = std::make_shared<Asset::Others>(std::move(assets));
        return model;
    }

private:
    Json::Array ObjectsOf(const std::vector<int>& nodes)
    {
        Json::Array objects;
        for (const int index : nodes) {
            // The index needs no check here: the file's constructor has walked the same roots and
            // children, and that they form a tree ends the recursion.
            const tinygltf::Node& node = file.model.nodes[index];
            const Json extras = ToJson(node.extras);
            Json& object = objects.emplace_back(Json::Object{{"id", ids[index]}, {"name", file.NameOf(index)}});
            for (const char* key : {"layer", "tag", "active"}) {
                if (const Json* value = extras.Find(key)) object.Set(key, *value);
            }
            SetPlace(object, node);
            Json::Array components = extras["components"].Items();
            // The renderer goes before the components from the extras. It is enabled unless
            // "drawn" says otherwise.
            if (node.mesh >= 0) components.insert(components.begin(), RendererOf(node, extras["drawn"].Bool(true)));
            object.Set("components", std::move(components));
            object.Set("children", ObjectsOf(node.children));
        }
        return objects;
    }

    Json RendererOf(const tinygltf::Node& node, bool drawn)
    {
        const tinygltf::Skin* skin = node.skin < 0 ? nullptr : &file.At(file.model.skins, node.skin, "skin");
        const tinygltf::Mesh& source = file.At(file.model.meshes, node.mesh, "mesh");
        Json::Array materials;
        // One entry for each piece, in the order of the mesh's parts. Pieces without a material
        // share the name "material -1".
        for (const tinygltf::Primitive& piece : source.primitives)
            materials.push_back(
                Named("material " + std::to_string(piece.material), [&] { return MaterialAt(piece.material); }));
        const bool shaped =
            std::ranges::any_of(source.primitives, [](const auto& piece) { return !piece.targets.empty(); });
        // The mesh is named by its own and the skin's number, because bind poses belong to the
        // skin: mesh 2 used with skin 0 and without one becomes "mesh 2 0" and "mesh 2 -1", read
        // separately.
        Json renderer =
            Json::Object{{"type", skin || shaped ? "SkinnedMeshRenderer" : "MeshRenderer"}, {"enabled", drawn},
                {"mesh", Named("mesh " + std::to_string(node.mesh) + " " + std::to_string(node.skin),
                             [&] { return ReadMesh(file, node.mesh, skin); })},
                {"materials", std::move(materials)}};
        if (shaped) {
            Json::Array weights;
            // The node's weights overrule the mesh's. glTF counts them from 0 to 1, the renderer
            // gets percent: 0.25 becomes 25.
            for (const double weight : node.weights.empty() ? source.weights : node.weights)
                weights.push_back(weight * 100);
            renderer.Set("blendShapeWeights", std::move(weights));
        }
        if (!skin || skin->joints.empty()) return renderer;
        Json::Array bones;
        // Keeps the order of the joints, which is also that of the bind poses and of the bone
        // numbers in the weights.
        for (const int joint : skin->joints) bones.push_back(BoneAt(joint));
        renderer.Set("bones", std::move(bones));
        renderer.Set("rootBone", BoneAt(skin->skeleton >= 0 ? skin->skeleton : skin->joints.front()));
        return renderer;
    }

    Json BoneAt(int node) const
    {
        // A node outside of the scene has an id but gets no object, so a reference to it would
        // lead nowhere.
        if (file.PathOf(node).empty()) file.Fail("it names a missing bone");
        return "#" + ids[node];
    }

    /// Makes an asset once; returns the reference by which a template names it.
    template <class F> Json Named(const std::string& name, F make)
    {
        // Looks first, so that `make` runs only for a new name. If it throws, nothing is stored.
        if (!assets.contains(name)) assets.emplace(name, make());
        return Json::Object{{"asset", name}};
    }

    std::shared_ptr<Material> MaterialAt(int index)
    {
        if (index < 0) return std::make_shared<Material>(ShaderName::lit);
        const tinygltf::Material& source = file.At(file.model.materials, index, "material");
        const auto material = ReadMaterial(ToJson(source.extras), file.path, {});
        material->name = source.name;
        material->path = file.path;
        // An opaque material may keep other values in its alpha, such as the gloss. A game's shader decides by itself.
        const bool opaque = material->shader.empty() && source.alphaMode == "OPAQUE";
        // Tests whether the extras have chosen a shader. `opaque` is settled above because it asks
        // the same, and the shader is filled in here.
        if (material->shader.empty()) {
            const bool isUnlit = source.extensions.contains("KHR_materials_unlit");
            // A masked material takes the same shader as an opaque one and differs by the keyword
            // set below.
            material->shader = source.alphaMode == "BLEND" ? isUnlit ? ShaderName::sprite : ShaderName::translucent
                               : isUnlit                   ? ShaderName::unlit
                                                           : ShaderName::lit;
            material->Set(Property("_Emission"), Shown(VectorOf(source.emissiveFactor, Vec4(0))));
            if (source.emissiveTexture.index >= 0)
                material->Set(Property("_EmissionTex"), TextureAt(source.emissiveTexture.index, true));
        }
        if (source.alphaMode == "MASK") material->keywords.emplace("CUT");
        if (source.doubleSided) material->keywords.emplace(bothSides);
        const auto& surface = source.pbrMetallicRoughness;
        Vec4 color = VectorOf(surface.baseColorFactor, Vec4(1));
        // Done before the colour is set, so that a stray alpha in the factor has no effect.
        if (opaque) color.w = 1;
        material->Set(Property("_Color"), Shown(color));
        // Without a picture there is nothing to place either, so the rest is skipped.
        if (surface.baseColorTexture.index < 0) return material;
        material->SetMainTexture(TextureAt(surface.baseColorTexture.index, opaque));
        if (const auto found = surface.baseColorTexture.extensions.find("KHR_texture_transform");
            found != surface.baseColorTexture.extensions.end())
            material->SetPlacing(Property("_MainTex"), PlacingOf(ToJson(found->second)));
        return material;
    }

    /// In glTF a picture's y axis points down.
    Material::Placing PlacingOf(const Json& move) const
    {
        // Scale and offset are dropped together with the turn, as the default placing is returned.
        if (move["rotation"].Number() != 0) {
            Log(LogKind::Info, file.path + ": a picture that is turned is shown as it is");
            return {};
        }
        const auto pair = [&](const char* name, float otherwise) {
            const Json::Array& numbers = move[name].Items();
            return numbers.size() == 2 ? Vec2(numbers[0].Number(), numbers[1].Number()) : Vec2(otherwise);
        };
        const Vec2 scale = pair("scale", 1), offset = pair("offset", 0);
        // With y turned over, 1 - ((1 - y) * scale + offset) equals y * scale + (1 - offset -
        // scale). A scale of 0.5 with offset 0, the upper half in glTF, thus gets the offset 0.5.
        return {scale, {offset.x, 1 - offset.y - scale.y}};
    }

    std::shared_ptr<Texture> TextureAt(int index, bool opaque)
    {
        // The opacity is part of the key because it goes into the decoding: a picture used both
        // ways is decoded twice. A new key starts with a null pointer, which is filled below.
        auto& texture = textures[{index, opaque}];
        if (texture) return texture;
        const tinygltf::Texture& source = file.At(file.model.textures, index, "texture");
        const tinygltf::Image& picture = file.At(file.model.images, source.source, "picture");
        // Neither a view nor bytes means that the picture is in another file, which the reader was
        // kept from opening.
        if (picture.bufferView < 0 && picture.image.empty()) file.Fail("its picture " + picture.uri + " is not in it");
        const std::string_view bytes =
            picture.bufferView < 0
                ? std::string_view(reinterpret_cast<const char*>(picture.image.data()), picture.image.size())
                : file.Bytes(picture.bufferView);
        texture = TextureFromFile(bytes, file.path, opaque);
        // Without a sampler the library's defaults apply, which come out below as repeating and
        // smooth.
        const tinygltf::Sampler sampler =
            source.sampler < 0 ? tinygltf::Sampler() : file.At(file.model.samplers, source.sampler, "sampler");
        // Only the horizontal setting is looked at and stands for both directions; mirrored
        // repetition counts as repetition.
        texture->repeat = sampler.wrapS != TINYGLTF_TEXTURE_WRAP_CLAMP_TO_EDGE;
        texture->smooth = sampler.magFilter != TINYGLTF_TEXTURE_FILTER_NEAREST;
        return texture;
    }

    const GltfFile& file;
    std::vector<std::string> ids;
    Asset::Others assets;
    std::map<std::pair<int, bool>, std::shared_ptr<Texture>> textures;
};

} // namespace

// Looks at the first four bytes only, so a match does not yet mean that the file can be read. glTF
// written as plain JSON does not match.
bool IsModelFile(std::string_view bytes) { return bytes.starts_with("glTF"); }

std::shared_ptr<ObjectTemplate> ReadModelFile(std::string_view bytes, const std::string& path)
{
    const GltfFile file(bytes, path);
    return ModelReader(file).Read();
}

std::shared_ptr<Mesh> ReadMeshFile(std::string_view bytes, const std::string& path)
{
    // Takes mesh 0 without a skin, so weights are dropped. The temporary file lives until ReadMesh
    // has returned.
    return ReadMesh(GltfFile(bytes, path), 0, nullptr);
}

} // namespace engine
