/*
 * Turns JSON objects into BSON bytes and back, and holds a few text helpers. Writing appends to a
 * single string, with WriteElement and WriteObject calling each other for nested values. Reading
 * consumes a single view from its front, so the order of the reads has to mirror the order in
 * which the writer appends. Malformed input ends in an exception, not in a partial object.
 */
#include "core/data_tools.h"

#include <bit>
#include <cstring>
#include <regex>

#include <fmt/format.h>
#include <openssl/evp.h>

#include "core/string_tool.h"

namespace client {

namespace {

// The writer puts these before each name and the reader switches on them, so a new kind needs both
// sides. Zero can't be a kind: it closes a document.
enum BsonKind : char {
    Double = 0x01,
    Text = 0x02,
    Document = 0x03,
    Array = 0x04,
    Flag = 0x08,
    Null = 0x0A,
    Int32 = 0x10,
    Int64 = 0x12
};

template <class T>
void Append(std::string& bytes, T number) {
    // The number's memory is copied as it lies, and BSON is little-endian, so a big-endian build
    // must fail here.
    static_assert(std::endian::native == std::endian::little);
    bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
}

void WriteElement(std::string& bytes, std::string_view name, const boost::json::value& value);

// Puts a zero where the length belongs and overwrites it once the elements are written. The length
// counts its own four bytes and the closing zero, so an empty object takes 5 bytes: 05 00 00 00
// 00. The place is kept as an offset because the string may move as it grows.
template <class Elements>
void WriteDocument(std::string& bytes, const Elements& writeElements) {
    const size_t start = bytes.size();
    Append(bytes, int32_t(0));
    writeElements();
    bytes += '\0';
    const auto length = static_cast<int32_t>(bytes.size() - start);
    std::memcpy(bytes.data() + start, &length, sizeof length);
}

void WriteObject(std::string& bytes, const boost::json::object& json) {
    WriteDocument(bytes, [&] {
        for (const auto& [name, value] : json) WriteElement(bytes, name, value);
    });
}

void WriteElement(std::string& bytes, std::string_view name, const boost::json::value& value) {
    const auto begin = [&](BsonKind kind) {
        bytes += kind;
        bytes.append(name) += '\0';
    };
    switch (value.kind()) {
        case boost::json::kind::null:
            begin(Null);
            break;
        case boost::json::kind::bool_:
            begin(Flag);
            bytes += value.get_bool() ? '\1' : '\0';
            break;
        case boost::json::kind::int64:
        case boost::json::kind::uint64: {
            // Raises for an unsigned number beyond the int64 range. Otherwise the smallest fitting
            // form is chosen: 5 becomes an Int32, 3000000000 an Int64.
            const auto number = value.to_number<int64_t>();
            const bool isShort = std::in_range<int32_t>(number);
            begin(isShort ? Int32 : Int64);
            isShort ? Append(bytes, int32_t(number)) : Append(bytes, number);
            break;
        }
        case boost::json::kind::double_:
            begin(Double);
            Append(bytes, value.get_double());
            break;
        case boost::json::kind::string:
            begin(Text);
            // The length includes the closing zero, so "abc" is stored with 4. The reader relies
            // on this when it cuts off the last byte.
            Append(bytes, static_cast<int32_t>(value.get_string().size() + 1));
            bytes.append(value.get_string()) += '\0';
            break;
        case boost::json::kind::array:
            begin(Array);
            WriteDocument(bytes, [&] {
                int index = 0;
                // A BSON array is a document whose names are "0", "1" and so on. The reader
                // ignores these names and keeps the order of the bytes.
                for (const auto& element : value.get_array()) WriteElement(bytes, std::to_string(index++), element);
            });
            break;
        case boost::json::kind::object:
            begin(Document);
            WriteObject(bytes, value.get_object());
            break;
    }
}

/// Reads from the front of what is left; nothing beyond the end is ever touched.
class BsonReader {
 public:
    explicit BsonReader(std::string_view bytes) : left(bytes) {}

    boost::json::object Object(int depth = 0) {
        boost::json::object json;
        // When a name occurs twice, the later value replaces the earlier.
        Elements(depth, [&](std::string_view name, boost::json::value value) { json[name] = std::move(value); });
        return json;
    }

 private:
    std::string_view Take(size_t count) {
        // Numbers, names and texts are all taken through here, so this one check catches input
        // that is cut short.
        if (count > left.size()) throw std::invalid_argument("broken BSON");
        const auto taken = left.substr(0, count);
        left.remove_prefix(count);
        return taken;
    }
    template <class T>
    T Number() {
        T number;
        // Copied, not cast, because the number may lie at any address, aligned or not.
        std::memcpy(&number, Take(sizeof number).data(), sizeof number);
        return number;
    }
    template <class Add>
    void Elements(int depth, Add add) {
        // Value passes depth + 1 for each nested document or array, so this bounds the recursion
        // and with it the stack that hostile nesting could use up.
        if (depth > 100) throw std::invalid_argument("BSON nests too deeply");
        (void)Number<int32_t>();
        // The length just read is not used; the zero byte in the place of a kind ends the loop.
        while (const char kind = Take(1)[0]) {
            // Without a zero byte, find gives npos and the name takes all that is left; the
            // Take(1) after it then raises.
            const auto name = Take(std::min(left.find('\0'), left.size()));
            Take(1);
            add(name, Value(kind, depth));
        }
    }
    boost::json::value Value(char kind, int depth) {
        switch (kind) {
            case Double:
                return Number<double>();
            case Text: {
                const auto length = Number<int32_t>();
                // Even an empty text has its closing zero, so a length below 1 is broken. Asking
                // for one byte more than is left makes Take raise.
                const auto text = Take(length < 1 ? left.size() + 1 : size_t(length));
                return boost::json::string(text.substr(0, text.size() - 1));
            }
            case Document:
                return Object(depth + 1);
            case Array: {
                boost::json::array list;
                Elements(depth + 1,
                         [&](std::string_view, boost::json::value value) { list.push_back(std::move(value)); });
                return list;
            }
            case Flag:
                return Take(1)[0] != 0;
            case Null:
                return nullptr;
            case Int32:
                return Number<int32_t>();
            case Int64:
                return Number<int64_t>();
            default:
                throw std::invalid_argument("BSON holds a value that JSON has not");
        }
    }

    std::string_view left;
};

}  // namespace

std::string BsonTool::Write(const boost::json::object& json) {
    std::string bytes;
    WriteObject(bytes, json);
    return bytes;
}

boost::json::object BsonTool::Read(std::string_view bytes) {
    return BsonReader(bytes).Object();
}

std::string StringExtensions::ParsingQQID(const std::string& msg) {
    if (IsInvalid(msg)) return {};
    // Only brackets around the whole text make it an id: "a <b>" comes back unchanged.
    const bool isId = msg.size() >= 2 && msg.starts_with('<') && msg.ends_with('>');
    return isId ? StringTool::Text(msg.substr(1, msg.size() - 2)) : msg;
}

bool StringExtensions::IsMatch(const std::string& msg, const std::string& format) {
    // Finds the pattern anywhere in the text, so "b+" matches "abbc"; a whole match needs ^ and $.
    // A malformed pattern raises std::regex_error.
    return std::regex_search(msg, std::regex(format));
}

std::string StringExtensions::ToMD5(std::string_view input, bool uppercase) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!EVP_Digest(input.data(), input.size(), digest, &length, EVP_md5(), nullptr))
        throw std::runtime_error("no MD5 here");
    std::string text;
    // Two digits per byte, with a leading zero where needed, so the 16 bytes always give 32
    // characters.
    for (unsigned i = 0; i < length; ++i)
        text += uppercase ? fmt::format("{:02X}", digest[i]) : fmt::format("{:02x}", digest[i]);
    return text;
}

}  // namespace client
