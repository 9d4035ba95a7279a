#pragma once

#include <functional>
#include <map>

#include "app/assets/json_convert_utility.h"
#include "app/assets/object_loader.h"
#include "engine/base/log.h"

namespace client {

/// Reads a JSON file of the catalog. Nothing, with a line in the log, when it is missing or does not fit.
template <class T>
Task<std::optional<T>> ReadJsonFile(std::string address) {
    const auto text = co_await ObjectLoader<TextAsset>::Load(address);
    if (!text) co_return std::nullopt;
    Assets::Release(text);
    try {
        co_return JsonConvertUtility::DeserializeObject<T>(text->text);
    } catch (const std::exception& error) {
        Log::Error("Failed to deserialize {}: {}", address, error.what());
    }
    co_return std::nullopt;
}

/// Reads several files side by side and tells when all have ended. They lie in one folder.
///
///     JsonLoader loader("Tables");
///     loader.LoadJsonFile<std::vector<Row>>("rows", [](auto rows) { … });
///     loader.AddListener([] { … });
class JsonLoader {
 public:
    explicit JsonLoader(std::string folder = {}) : path(std::move(folder)) {}

    template <class T>
    void LoadJsonFile(const std::string& fileName, std::function<void(T)> onCompleted) {
        ++requests->total;
        Read<T>(GetCorrectPath(path, fileName, "json"), std::move(onCompleted), requests).Forget();
    }
    /// A list as a map. Of two elements with one key the first stays.
    template <class K, class V>
    void LoadJsonData(const std::string& fileName, std::function<K(const V&)> getIndexValue,
                      std::function<void(std::map<K, V>)> onCompleted) {
        LoadJsonFile<std::vector<V>>(fileName, [getIndexValue, onCompleted](std::vector<V> list) {
            std::map<K, V> all;
            for (auto& element : list) all.try_emplace(getIndexValue(element), element);
            onCompleted(std::move(all));
        });
    }

    bool IsDone() const { return requests->IsDone(); }
    /// At once when all are there.
    void AddListener(std::function<void()> callback) {
        requests->done = std::move(callback);
        requests->TellIfDone();
    }
    /// Forgets all requests; what is on its way still arrives.
    void Clear() { requests = std::make_shared<Requests>(); }

    /// "Tables", "item" and "json" make "Tables/item.json"; folder and ending may be empty.
    static std::string GetCorrectPath(const std::string& subPath, const std::string& fileName,
                                      const std::string& extension) {
        return (subPath.empty() ? "" : subPath + "/") + fileName + (extension.empty() ? "" : "." + extension);
    }

 private:
    struct Requests {
        bool IsDone() const { return total > 0 && total == completed; }
        void TellIfDone() const {
            if (done && IsDone()) done();
        }
        int total = 0, completed = 0;
        std::function<void()> done;
    };

    template <class T>
    static Task<> Read(std::string address, std::function<void(T)> onCompleted, std::shared_ptr<Requests> requests) {
        auto value = co_await ReadJsonFile<T>(address);
        ++requests->completed;
        if (value) onCompleted(std::move(*value));
        requests->TellIfDone();
    }

    std::string path;
    std::shared_ptr<Requests> requests = std::make_shared<Requests>();
};

}  // namespace client
