/*
 * Fills a record from the asset's JSON through the reader of its field type, with a context that
 * logs complaints under the file's path and finds no scene objects.
 */
#include "engine/data_asset.h"

#include "engine/log.h"

namespace engine {
namespace {

class DataFile final : public FieldContext {
public:
    explicit DataFile(const Asset& file) : file(file) {}
    SceneObject* Object(std::string_view) const override { return nullptr; }
    void Complain(const std::string& what) const override { Log(LogKind::Warning, file.path + ": " + what); }
    const Asset& File() const override { return file; }

private:
    // A reference, so the context must not outlive the asset; Read keeps it on the stack.
    const Asset& file;
};

} // namespace

void DataAsset::Read(void* record, const FieldType& type) const
{
    const DataFile context(*this);
    if (!type.read(record, values, context)) context.Complain("an object is expected");
}

} // namespace engine
