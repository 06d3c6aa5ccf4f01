/*
 * Loads a binary glTF file into a tinygltf model and hands out its lists as plain numbers. The
 * constructor checks the outer structure, lets the library parse, then walks the scene from its
 * roots to give each node it reaches a path. Later calls go from an accessor through Numbers to
 * Read and Bytes, which check shape, range and view in turn; a fault ends in Fail, which throws.
 * The count of items read is shared by all calls on one file.
 */
#include "engine/model/gltf_file.h"

#include "engine/error.h"

#include <algorithm>
#include <cstring>

namespace engine {
namespace {

constexpr std::size_t mostItems = 1 << 22, mostItemsTogether = 1 << 24;
// Compared with the parent's path before a name is added, so a finished path may be longer by its
// last name.
constexpr std::size_t longestPath = 4000;
constexpr int deepest = 100;

// Copies the bytes because a number in the file need not be aligned for its type.
template <class T> T ReadAs(const char* bytes)
{
    T number;
    std::memcpy(&number, bytes, sizeof number);
    return number;
}

// A double holds each of these kinds exactly, 32-bit integers included, so indices survive the
// conversion.
double NumberAt(const char* bytes, int type)
{
    switch (type) {
    case TINYGLTF_COMPONENT_TYPE_BYTE:
        return ReadAs<std::int8_t>(bytes);
    case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
        return ReadAs<std::uint8_t>(bytes);
    case TINYGLTF_COMPONENT_TYPE_SHORT:
        return ReadAs<std::int16_t>(bytes);
    case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
        return ReadAs<std::uint16_t>(bytes);
    case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT:
        return ReadAs<std::uint32_t>(bytes);
    case TINYGLTF_COMPONENT_TYPE_FLOAT:
        return ReadAs<float>(bytes);
    default:
        // Some kinds have a size but no case here, such as signed 32-bit integers. NaN makes Read
        // refuse them.
        return std::numeric_limits<double>::quiet_NaN();
    }
}

/// The integer that represents 1 in a normalised accessor.
double Unit(int type)
{
    switch (type) {
    case TINYGLTF_COMPONENT_TYPE_BYTE:
        return 127;
    case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
        return 255;
    case TINYGLTF_COMPONENT_TYPE_SHORT:
        return 32767;
    case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
        return 65535;
    default:
        return 1;
    }
}

/// A model is one file: other files that it names count as missing.
tinygltf::FsCallbacks NoFiles()
{
    tinygltf::FsCallbacks files{};
    files.FileExists = [](const std::string&, void*) { return false; };
    files.ExpandFilePath = [](const std::string& name, void*) { return name; };
    files.ReadWholeFile = [](std::vector<unsigned char>*, std::string*, const std::string&, void*) { return false; };
    return files;
}

/// The library trusts the lengths of the chunks and follows nested JSON to any depth, so both are checked first.
/// Returns the file's description; none when the file is cut short.
std::optional<Json> Described(std::string_view bytes, const std::string& path)
{
    constexpr std::size_t fileHead = 12, chunkHead = 8;
    // The file states its own length at byte 8. It has to match exactly, so bytes after the end
    // are refused as well as missing ones.
    if (bytes.size() < fileHead + chunkHead || ReadAs<std::uint32_t>(&bytes[8]) != bytes.size()) return std::nullopt;
    Json description;
    for (std::size_t at = fileHead; at != bytes.size();) {
        if (bytes.size() - at < chunkHead) return std::nullopt;
        const std::size_t length = ReadAs<std::uint32_t>(&bytes[at]);
        // Compares with what is left instead of adding to the length. In a file of 100 bytes, the
        // chunk at 12 may have at most 100 - 12 - 8 = 80.
        if (length > bytes.size() - at - chunkHead) return std::nullopt;
        // Only the first chunk is parsed; of the others just the lengths are checked.
        if (at == fileHead) description = Json::Parse(bytes.substr(at + chunkHead, length), path);
        at += chunkHead + length;
    }
    return description;
}

} // namespace

GltfFile::GltfFile(std::string_view bytes, std::string from) : path(std::move(from))
{
    const std::optional<Json> description = Described(bytes, path);
    if (!description) Fail("it is cut short, or no binary glTF");
    for (const Json& extension : (*description)["extensionsRequired"].Items()) {
        // The first only allows integers in more lists, which are read anyway.
        if (extension.Text() != "KHR_mesh_quantization" && extension.Text() != "KHR_texture_transform")
            Fail("it needs the extension " + extension.Text());
    }
    tinygltf::TinyGLTF reader;
    reader.SetFsCallbacks(NoFiles());
    // Pictures are decoded by the engine, from their checked views. One that stands in the description has no view.
    reader.SetImageLoader(
        [](tinygltf::Image* picture, int, std::string*, std::string*, int, int, const unsigned char* file, int size,
            void*) {
            // Here the image holds the undecoded file, not pixels. The copy is needed because no
            // view leads to these bytes later.
            if (picture->bufferView < 0) picture->image.assign(file, file + size);
            return true;
        },
        nullptr);
    std::string error, warning;
    if (!reader.LoadBinaryFromMemory(&model, &error, &warning, reinterpret_cast<const unsigned char*>(bytes.data()),
            static_cast<unsigned>(bytes.size())))
        Fail(error.substr(0, error.find('\n')));
    // An empty path marks a node that Enter has not reached, so the list must have its full size
    // before the walk.
    paths.resize(model.nodes.size());
    // The default scene is negative when the file names none; then the first one is taken.
    roots = At(model.scenes, std::max(model.defaultScene, 0), "scene").nodes;
    for (const int root : roots) Enter(root, "", 0);
}

void GltfFile::Fail(std::string_view what) const { throw Error(ErrorKind::Format, path + ": " + std::string(what)); }

std::string GltfFile::NameOf(int node) const
{
    const std::string& name = At(model.nodes, node, "node").name;
    return name.empty() ? "Node" + std::to_string(node) : name;
}

std::vector<std::string> GltfFile::ShapesOf(const tinygltf::Mesh& mesh)
{
    // Names from the extras come first, and numbers fill up to the piece with the most targets:
    // two names and four targets end with "2" and "3".
    std::vector<std::string> names;
    const Json extras = ToJson(mesh.extras);
    for (const Json& name : extras["targetNames"].Items()) names.push_back(name.Text());
    for (const tinygltf::Primitive& piece : mesh.primitives) {
        while (names.size() < piece.targets.size()) names.push_back(std::to_string(names.size()));
    }
    return names;
}

void GltfFile::Enter(int node, const std::string& above, int depth)
{
    // NameOf also checks the index before it is used on the paths. Its result is not empty, so a
    // visited node can be told by its path: a second parent or a loop fails below instead of
    // recursing on.
    const std::string name = NameOf(node);
    if (!paths[node].empty()) Fail("its nodes are no tree");
    if (depth > deepest || above.size() > longestPath) Fail("its nodes are nested too deeply");
    paths[node] = above + name;
    for (const int child : model.nodes[node].children) Enter(child, paths[node] + "/", depth + 1);
}

std::string_view GltfFile::Bytes(int index) const
{
    const tinygltf::BufferView& view = At(model.bufferViews, index, "view");
    const auto& data = At(model.buffers, view.buffer, "buffer").data;
    // The offset is tested first, so the subtraction cannot wrap, as a sum of both numbers could.
    if (view.byteOffset > data.size() || view.byteLength > data.size() - view.byteOffset)
        Fail("a view lies outside of its buffer");
    // The result points into the model's buffer and is valid only as long as that is unchanged.
    return {reinterpret_cast<const char*>(data.data()) + view.byteOffset, view.byteLength};
}

std::vector<double> GltfFile::Read(int view, std::size_t offset, std::size_t count, int width, int type) const
{
    const std::string_view bytes = Bytes(view);
    const int size = tinygltf::GetComponentSizeInBytes(type);
    if (size <= 0) Fail("it has numbers of an unknown kind");
    // A stride of 0 means that items are packed, so the item's own size is the least step: three
    // floats give 12 bytes.
    const std::size_t item = static_cast<std::size_t>(size) * width,
                      stride = std::max(model.bufferViews[view].byteStride, item);
    // The last item needs no full stride: 3 items of 12 bytes with a stride of 16 take 2 * 16 + 12
    // = 44 bytes. An empty list is left out, since count - 1 would wrap.
    if (count > mostItems || offset > bytes.size() ||
        (count > 0 && (count - 1) * stride + item > bytes.size() - offset))
        Fail("a list lies outside of its view");
    std::vector<double> numbers(count * width);
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        // With width 3, size 4 and stride 16, number 4 is the second of item 1, at offset + 16 +
        // 4.
        numbers[i] = NumberAt(&bytes[offset + i / width * stride + i % width * size], type);
        if (!std::isfinite(numbers[i])) Fail("it holds what is no number");
    }
    return numbers;
}

std::vector<double> GltfFile::Numbers(int index, int width) const
{
    const tinygltf::Accessor& list = At(model.accessors, index, "list");
    if (tinygltf::GetNumComponentsInType(list.type) != width || list.count > mostItems)
        Fail("a list is of the wrong shape");
    // A list without data takes no room in the file, and any number of pieces may use the same list: so their sum is
    // limited.
    if ((itemsRead += list.count) > mostItemsTogether) Fail("it holds too much");
    // A list without a view starts as zeros, which the sparse entries below may replace.
    std::vector<double> numbers = list.bufferView < 0
                                      ? std::vector<double>(list.count * width)
                                      : Read(list.bufferView, list.byteOffset, list.count, width, list.componentType);
    if (const auto& sparse = list.sparse; sparse.isSparse) {
        const auto places =
            Read(sparse.indices.bufferView, sparse.indices.byteOffset, sparse.count, 1, sparse.indices.componentType);
        const auto values =
            Read(sparse.values.bufferView, sparse.values.byteOffset, sparse.count, width, list.componentType);
        for (std::size_t i = 0; i < places.size(); ++i) {
            // Tested as a double, before the cast: converting a negative number or one too large
            // for the type is undefined.
            if (places[i] < 0 || places[i] >= static_cast<double>(list.count)) Fail("an index is out of range");
            std::copy_n(&values[i * width], width, &numbers[static_cast<std::size_t>(places[i]) * width]);
        }
    }
    // Comes after the sparse entries so that they are scaled, too. A signed byte of -128 gives
    // -1.008, which is raised to -1.
    if (list.normalized) {
        for (double& number : numbers) number = std::max(number / Unit(list.componentType), -1.0);
    }
    return numbers;
}

std::vector<Vec4> GltfFile::Items(int index, Vec4 otherwise) const
{
    // The clamp keeps the width usable as a divisor for an unknown type, and Numbers then refuses
    // it because the widths differ. A 4x4 matrix fails the same way.
    const int width = std::clamp(tinygltf::GetNumComponentsInType(At(model.accessors, index, "list").type), 1, 4);
    const std::vector<double> numbers = Numbers(index, width);
    std::vector<Vec4> items(numbers.size() / width, otherwise);
    for (std::size_t i = 0; i < numbers.size(); ++i)
        items[i / width][static_cast<int>(i % width)] = static_cast<float>(numbers[i]);
    return items;
}

Json ToJson(const tinygltf::Value& value)
{
    if (value.IsBool()) return value.Get<bool>();
    // Must come before the test for any number, which integers pass as well; they would turn into
    // doubles.
    if (value.IsInt()) return value.Get<int>();
    if (value.IsNumber()) return value.GetNumberAsDouble();
    if (value.IsString()) return value.Get<std::string>();
    // Stays in its default state for null and binary values, and also for an empty array or
    // object, as nothing is added to it.
    Json json;
    if (value.IsArray()) {
        for (const tinygltf::Value& item : value.Get<tinygltf::Value::Array>()) json.Append(ToJson(item));
    } else if (value.IsObject()) {
        for (const auto& [name, member] : value.Get<tinygltf::Value::Object>()) json.Set(name, ToJson(member));
    }
    return json;
}

} // namespace engine
