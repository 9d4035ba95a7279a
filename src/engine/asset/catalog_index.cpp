/*
 * Turns the text of an index into a table of views and finds files in it by binary search. The
 * object owns the text and the views point into it, so the text is const and the object cannot be
 * copied. Reading is all or nothing: a single bad line means no index.
 */
#include "engine/asset/catalog_index.h"

#include <algorithm>
#include <utility>

#include "engine/base/format.h"

namespace engine {

std::shared_ptr<const CatalogIndex> CatalogIndex::Read(std::string text) {
    const std::shared_ptr<CatalogIndex> index(new CatalogIndex(std::move(text)));
    return index->ReadLines() ? index : nullptr;
}

bool CatalogIndex::ReadLines() {
    constexpr int64_t largest = int64_t(1) << 40;  // all sizes together remain a number
    std::string_view rest = text;
    files.reserve(size_t(std::ranges::count(rest, '\n')));
    // Cuts off what stands before the given character. Without that character it takes the whole
    // rest, so a last line needs no line break, and the address, cut at the line's end, may
    // contain spaces.
    const auto word = [&rest](char end) {
        const auto size = rest.find(end);
        const auto found = rest.substr(0, size);
        rest.remove_prefix(size == rest.npos ? rest.size() : size + 1);
        return found;
    };
    while (!rest.empty()) {
        File file{.bundle = word(' '), .hash = word(' ')};
        file.size = ToWhole(word(' ')).value_or(-1);
        file.address = word('\n');
        // Strictly ascending, so an address that comes twice is refused too; the binary search in
        // Find rests on this order.
        const bool isSorted = !file.address.empty() && (files.empty() || files.back().address < file.address);
        if (!isSorted || file.size < 0 || file.size > largest || !IsHash(file.hash)) return false;
        files.push_back(file);
    }
    return true;
}

bool CatalogIndex::IsHash(std::string_view word) {
    const auto isDigit = [](char c) { return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'f'); };
    return word.size() == 64 && std::ranges::all_of(word, isDigit);
}

const CatalogIndex::File* CatalogIndex::Find(std::string_view address) const {
    const auto found = std::ranges::lower_bound(files, address, {}, &File::address);
    return found != files.end() && found->address == address ? &*found : nullptr;
}

std::string CatalogIndex::LineOf(const File& file) {
    return fmt::format("{} {} {} {}\n", file.bundle, file.hash, file.size, file.address);
}

}  // namespace engine
