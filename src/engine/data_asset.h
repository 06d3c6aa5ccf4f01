#pragma once
#include "engine/asset.h"
#include "engine/field.h"
#include "engine/json.h"

#include <type_traits>
#include <typeindex>

namespace engine {

/// Data that content gives to a class of the program, member by member as a template does for a component:
///     struct Gallery : Asset, Record {
///         Field<std::vector<std::string>> titles{"titles"};
///     };
class DataAsset final : public Asset {
public:
    explicit DataAsset(Json values) : values(std::move(values)) {}
    const Json& Values() const { return values; }

    /// The data as a T, made at the first call and shared by all callers. Main thread only.
    template <class T> std::shared_ptr<T> As()
    {
        auto& made = records[typeid(T)];
        if (!made) {
            auto record = std::make_shared<T>();
            Read(record.get(), FieldTypeOf<T>());
            record->path = path;
            made = std::move(record);
        }
        return std::static_pointer_cast<T>(made);
    }

private:
    void Read(void* record, const FieldType& type) const;
    Json values;
    std::map<std::type_index, std::shared_ptr<void>> records;
};

/// The asset as the class that the caller expects; none when it is something else.
template <class T> std::shared_ptr<T> AssetAs(const std::shared_ptr<Asset>& asset)
{
    if constexpr (std::is_base_of_v<Record, T>) {
        const auto data = std::dynamic_pointer_cast<DataAsset>(asset);
        return data ? data->template As<std::remove_const_t<T>>() : nullptr;
    } else {
        return std::dynamic_pointer_cast<T>(asset);
    }
}

} // namespace engine
