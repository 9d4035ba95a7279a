/*
 * Parses a JSON list in one pass and writes members straight into record memory as the parser
 * reports them. `depth` decides where a value goes: 0 is outside the list, 1 in it, 2 in a record,
 * and anything deeper belongs to a nested value, which is gathered in `tree` and handed to the
 * field when it closes. A key picks `field`, the next value goes through that field's kind to its
 * offset, and the taker gets Begin before and End after each element.
 */
#include "engine/base/record_list.h"

#include <algorithm>
#include <boost/json/basic_parser_impl.hpp>
#include <boost/json/value_stack.hpp>

namespace engine {
namespace {

using boost::json::error_code;

/// What the parser tells of a text, turned into fields. Only a value with members of its own becomes a tree.
class ListHandler {
 public:
    static constexpr size_t max_array_size = SIZE_MAX, max_object_size = SIZE_MAX, max_string_size = SIZE_MAX,
                            max_key_size = SIZE_MAX;

    ListHandler(const std::vector<FieldPlace>& fields, RecordTaker& taker) : fields(fields), taker(taker) {}

    bool on_document_begin(error_code&) { return true; }
    bool on_document_end(error_code&) { return true; }

    bool on_array_begin(error_code&) {
        Enter();
        // Must follow Enter, whose BeginRecord clears `wrong`. The elements of such a list find no
        // field, so they are dropped and "row" stays.
        if (depth == inRecord) wrong = "row";
        return true;
    }
    bool on_array_end(size_t size, error_code&) {
        // Joins the last `size` values on the stack into one, before Leave may release the
        // finished tree.
        if (depth > inRecord) tree.push_array(size);
        Leave();
        return true;
    }
    bool on_object_begin(error_code& code) {
        if (depth == 0) return RefuseNoList(code);
        Enter();
        return true;
    }
    bool on_object_end(size_t size, error_code&) {
        if (depth > inRecord) tree.push_object(size);
        Leave();
        return true;
    }

    bool on_key_part(std::string_view part, size_t, error_code&) {
        if (depth > inRecord)
            tree.push_chars(part);
        else
            pieces += part;
        return true;
    }
    bool on_key(std::string_view name, size_t, error_code&) {
        if (depth > inRecord) {
            tree.push_key(name);
        } else {
            // The lookup comes before the clearing because the name may be a view into `pieces`.
            // An unknown name gives null, and its value is then parsed but dropped.
            field = FieldNamed(Whole(name));
            pieces.clear();
        }
        return true;
    }
    bool on_string_part(std::string_view part, size_t size, error_code& code) { return on_key_part(part, size, code); }
    bool on_string(std::string_view text, size_t, error_code& code) {
        if (depth > inRecord)
            tree.push_string(text);
        else
            return Single(code, [&](void* into) { return field->kind->readText(Whole(text), into); });
        return true;
    }
    bool on_number_part(std::string_view, error_code&) { return true; }
    bool on_int64(int64_t number, std::string_view, error_code& code) {
        if (depth > inRecord)
            tree.push_int64(number);
        else
            return Single(code, [&](void* into) { return field->kind->readWhole(number, into); });
        return true;
    }
    bool on_uint64(uint64_t number, std::string_view, error_code& code) { return Other(number, code); }
    bool on_double(double number, std::string_view, error_code& code) { return Other(number, code); }
    bool on_bool(bool flag, error_code& code) { return Other(flag, code); }
    bool on_null(error_code& code) {
        if (depth > inRecord)
            tree.push_null();
        else
            return Single(code, [](void*) { return true; });  // leaves the field as it was
        return true;
    }
    bool on_comment_part(std::string_view, error_code&) { return true; }
    bool on_comment(std::string_view, error_code&) { return true; }

 private:
    static constexpr int inList = 1, inRecord = 2;

    static bool RefuseNoList(error_code& code) {
        code = boost::json::error::not_array;
        return false;
    }

    void Enter() {
        ++depth;
        if (depth == inRecord) BeginRecord();
        // Only the outermost nested value starts a new tree; those within it stack up on the same
        // one.
        if (depth == inRecord + 1) tree.reset();
    }
    void Leave() {
        --depth;
        // Only the close of an element leads back to depth 1; the close of the list leads to 0.
        if (depth == inList) taker.End(wrong);
        if (depth != inRecord) return;
        const auto json = tree.release();
        if (field) Note(field->kind->readAny(json, Place()));
    }
    void BeginRecord() {
        record = static_cast<char*>(taker.Begin());
        next = 0;
        field = nullptr;
        wrong = {};
    }

    /// A value without members, in a record or in place of one.
    template <class Read>
    bool Single(error_code& code, Read read) {
        if (depth == 0) return RefuseNoList(code);
        // A bare value in the list, as the 5 in [5, {}], still gets a Begin and an End, so the
        // taker sees one record for each element.
        if (depth == inList) {
            BeginRecord();
            taker.End("row");
        } else if (field) {
            Note(read(Place()));
        }
        pieces.clear();
        return true;
    }
    template <class Value>
    bool Other(Value value, error_code& code) {
        if (depth <= inRecord)
            return Single(code, [&](void* into) { return field->kind->readAny(boost::json::value(value), into); });
        if constexpr (std::is_same_v<Value, bool>)
            tree.push_bool(value);
        else if constexpr (std::is_same_v<Value, double>)
            tree.push_double(value);
        else
            tree.push_uint64(value);
        return true;
    }

    /// Members mostly come in the order of the fields.
    const FieldPlace* FieldNamed(std::string_view name) {
        // With fields a, b, c and members a, c, b: a matches at 0, c fails at 1, is found at 2 and
        // moves `next` to 3, so b is searched from the start.
        if (next < fields.size() && fields[next].name == name) return &fields[next++];
        const auto found = std::ranges::find(fields, name, &FieldPlace::name);
        if (found == fields.end()) return nullptr;
        next = static_cast<size_t>(found - fields.begin()) + 1;
        return &*found;
    }
    /// A text with escapes comes in pieces.
    std::string_view Whole(std::string_view last) {
        if (pieces.empty()) return last;
        pieces += last;
        return pieces;
    }
    // Offsets count from the record's first byte, so Begin has to return the address of the record
    // itself.
    void* Place() const { return record + field->offset; }
    void Note(bool fits) {
        if (!fits && wrong.empty()) wrong = field->name;
    }

    const std::vector<FieldPlace>& fields;
    RecordTaker& taker;
    int depth = 0;
    char* record = nullptr;
    const FieldPlace* field = nullptr;  ///< null for a member that the record does not have
    size_t next = 0;
    std::string_view wrong;
    std::string pieces;
    boost::json::value_stack tree;
};

}  // namespace

void ReadRecords(std::string_view text, const std::vector<FieldPlace>& fields, RecordTaker& taker) {
    boost::json::basic_parser<ListHandler> parser({}, fields, taker);
    error_code code;
    // False says that no more text follows, so a list that is cut off is an error.
    const size_t read = parser.write_some(false, text.data(), text.size(), code);
    // The parser stops after the list; anything but white space behind it, as in "[] x", is an
    // error, raised after the records were handed over.
    if (!code && read < text.size()) code = boost::json::error::extra_data;
    if (code) throw boost::system::system_error(code);
}

}  // namespace engine
