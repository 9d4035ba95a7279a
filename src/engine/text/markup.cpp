/*
 * Takes a text apart once, front to back, into characters, runs of equal look and links. At a '<'
 * Read looks for the next '>', ReadTag parts what is between into a name and a value, and
 * Reader::Apply either changes the look of what follows or refuses, and then the '<' goes in as
 * plain text. Characters refer to runs, and runs to links, by their place in the vectors, so
 * entries are never removed or moved while reading. Style tags may overlap freely, while links
 * cannot nest.
 */
#include "engine/text/markup.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/utf16.h"
#include "engine/text/emoji.h"

namespace engine {
namespace {

// The two codes let Plain tell an emoji, which it writes out, from a sprite, which it leaves out.
constexpr char32_t spritePlace = 0xFFFC, emojiPlace = 0xFFFD;
constexpr size_t longestTag = 1000;  // beyond that a '<' is just a sign, however long the text is
constexpr float largestSize = 500;

struct Tag {
    std::string name, value;
    bool isEnd = false;
};

// Changes ASCII letters only, so the bytes of other UTF-8 characters stay whole.
std::string Lower(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
    return lower;
}

std::string_view Unquoted(std::string_view text) {
    const auto isEdge = [](char c) { return c == ' ' || c == '"' || c == '\''; };
    while (!text.empty() && isEdge(text.front())) text.remove_prefix(1);
    while (!text.empty() && isEdge(text.back())) text.remove_suffix(1);
    return text;
}

/// What stands in quotes, or up to a blank: other values of the tag may follow.
std::string_view FirstWord(std::string_view text) {
    // ReadTag has stripped the outer edges already, so name="coin" leaves "coin without its
    // closing quote here. find then gives npos, and substr takes all that is left.
    const char quote = text.starts_with('"') || text.starts_with('\'') ? text.front() : ' ';
    if (quote != ' ') text.remove_prefix(1);
    return text.substr(0, text.find(quote));
}

Tag ReadTag(std::string_view inside) {
    Tag tag;
    if (inside.starts_with('/')) {
        tag.isEnd = true;
        inside.remove_prefix(1);
    }
    if (inside.starts_with('#')) return {"color", std::string(inside), tag.isEnd};
    // A bare name such as b has neither sign, so npos is cut down to the length and the value
    // comes out empty.
    const auto end = std::min(inside.find_first_of("= "), inside.size());
    tag.name = Lower(inside.substr(0, end));
    tag.value = Unquoted(inside.substr(std::min(end + 1, inside.size())));
    return tag;
}

/// Goes through a text once; every tag that changes the look begins a new run.
class Reader {
 public:
    explicit Reader(MarkedText& to) : text(to) { text.runs.emplace_back(); }

    /// False when it is no tag of ours.
    bool Apply(const Tag& tag, int source) {
        const bool isBare = tag.value.empty();  // "a <b or c> d" is no tag
        if (tag.isEnd && !isBare) return false;
        if (tag.name == "br" && isBare && !tag.isEnd) {
            Add('\n', source);
        } else if (tag.name == "sprite" && !tag.isEnd) {
            const auto equals = tag.value.find('=');
            const auto name =
                FirstWord(std::string_view(tag.value).substr(equals == std::string::npos ? 0 : equals + 1));
            if (name.empty()) return false;
            AddPicture(std::string(name), spritePlace, source);
        } else if (tag.name == "link") {
            return Link(tag);
        } else if (((tag.name == "b" || tag.name == "i") && isBare) || tag.name == "color" || tag.name == "size") {
            return Style(tag);
        } else {
            return false;
        }
        return true;
    }
    // The picture gets a run to itself, and the look around it goes on in the next: an a, a sprite
    // and a b make runs 0, 1 and 2. The look is copied first, since a push_back in Begin may move
    // the run that Now refers to.
    void AddPicture(std::string name, char32_t code, int source) {
        const TextRun around = Now();
        TextRun run = around;
        run.sprite = std::move(name);
        Begin(run);
        Add(code, source);
        Begin(around);
    }
    void Add(char32_t code, int source) {
        text.characters.push_back({code, static_cast<int>(text.runs.size()) - 1, source});
    }

 private:
    TextRun& Now() { return text.runs.back(); }
    // A run that has no characters yet is overwritten, so <b><i>x leaves no empty run between the
    // two tags.
    void Begin(const TextRun& run) {
        const bool isUsed = !text.characters.empty() && text.characters.back().run == int(text.runs.size()) - 1;
        if (isUsed)
            text.runs.push_back(run);
        else
            Now() = run;
    }

    bool Style(const Tag& tag) {
        TextRun run = Now();
        if (tag.isEnd) {
            // Ends the innermost tag of that name, and what it hid shows again.
            const auto open = std::ranges::find(before.rbegin(), before.rend(), tag.name, &Before::name);
            if (open == before.rend()) return false;
            // Only the tag's own part goes back, so in <b><size=30></b> the size outlives the
            // bold.
            if (tag.name == "b") run.isBold = open->run.isBold;
            if (tag.name == "i") run.isItalic = open->run.isItalic;
            if (tag.name == "color") run.color = open->run.color;
            if (tag.name == "size") run.size = open->run.size;
            // base() of a reverse iterator points behind its element, so next is needed to erase
            // the one found.
            before.erase(std::next(open).base());
        } else {
            const auto color = tag.name == "color" ? Color::Read(tag.value) : std::nullopt;
            const bool isPart = tag.value.ends_with('%');
            const auto size = ToNumber<float>(isPart ? tag.value.substr(0, tag.value.size() - 1) : tag.value);
            // Refused before anything is changed. An empty optional compares as less than any
            // number, so a size that cannot be read fails here along with 0 and less.
            if ((tag.name == "color" && !color) || (tag.name == "size" && !(size > 0.0f))) return false;
            before.push_back({tag.name, run});
            if (tag.name == "b") run.isBold = true;
            if (tag.name == "i") run.isItalic = true;
            if (color) run.color = color;
            // A share is kept as a negative number: 120% becomes -1.2, and 2000% stops at -10.
            if (tag.name == "size") run.size = isPart ? -std::min(*size / 100, 10.f) : std::min(*size, largestSize);
        }
        Begin(run);
        return true;
    }

    bool Link(const Tag& tag) {
        TextRun run = Now();
        // Refuses an end without an open link, and a start inside one.
        if (tag.isEnd == (run.link < 0)) return false;
        const int here = static_cast<int>(text.characters.size());
        if (tag.isEnd) {
            auto& link = text.links[static_cast<size_t>(run.link)];
            link.length = here - link.first;
            run.link = -1;
        } else {
            run.link = static_cast<int>(text.links.size());
            text.links.push_back({tag.value, here, 0});
        }
        Begin(run);
        return true;
    }

    struct Before {
        std::string name;
        TextRun run;
    };
    MarkedText& text;
    std::vector<Before> before;
};

}  // namespace

MarkedText MarkedText::Read(std::string_view source, bool hasTags) {
    MarkedText text;
    Reader reader(text);
    int place = 0;
    while (!source.empty()) {
        const bool mayBeTag = hasTags && source.front() == '<';
        const auto end = mayBeTag ? source.substr(0, longestTag).find('>') : std::string_view::npos;
        if (end != std::string_view::npos && reader.Apply(ReadTag(source.substr(1, end - 1)), place)) {
            // Tags count although they leave no character: in "<b>hi" the h gets place 3.
            place += static_cast<int>(Utf16Length(source.substr(0, end + 1)));
            source.remove_prefix(end + 1);
            continue;
        }
        if (auto emoji = Emoji::Take(source); !emoji.empty()) {
            const auto length = static_cast<int>(Utf16Length(emoji));
            reader.AddPicture(std::move(emoji), emojiPlace, place);
            place += length;
            continue;
        }
        const char32_t code = TakeCharacter(source);
        // A '\r' is dropped yet counted, so "\r\n" gives one new line and later places still match
        // the source. Codes from 0x10000 up take two UTF-16 units.
        if (code != '\r') reader.Add(code, place);
        place += code >= 0x10000 ? 2 : 1;
    }
    // A link that nothing ends reaches to the end of the text.
    if (const int open = text.runs.back().link; open >= 0) {
        auto& link = text.links[static_cast<size_t>(open)];
        link.length = static_cast<int>(text.characters.size()) - link.first;
    }
    return text;
}

std::string MarkedText::Plain() const {
    std::string plain;
    for (const auto& character : characters) {
        const auto& sprite = runs[size_t(character.run)].sprite;
        if (sprite.empty())
            AppendCharacter(plain, character.code);
        else if (character.code == emojiPlace)
            plain += sprite;
    }
    return plain;
}

}  // namespace engine
