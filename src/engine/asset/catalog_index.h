#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What a publisher brings out: a text with one line for each file, sorted by address.
///
///     Atlas 5feceb66ffc86f38d952786c6d696c79c2dbc239dd4e91b46729d73a27fb57e9 20481 Atlas/AtlasMgr.json
///
/// That is the file's bundle, the SHA-256 of its content, its size in bytes and its address in the catalog.
class CatalogIndex {
 public:
    struct File {
        std::string_view bundle, hash, address;
        int64_t size = 0;
    };

    /// Null for any other text.
    static std::shared_ptr<const CatalogIndex> Read(std::string text);

    /// Null when there is none at that address.
    const File* Find(std::string_view address) const;
    const std::vector<File>& Files() const { return files; }

    static std::string LineOf(const File& file);
    /// Whether that can be a SHA-256, which is also the name of a file.
    static bool IsHash(std::string_view word);

 private:
    explicit CatalogIndex(std::string all) : text(std::move(all)) {}
    CatalogIndex(const CatalogIndex&) = delete;
    bool ReadLines();

    const std::string text;
    std::vector<File> files;  // as they stand there
};

}  // namespace engine
