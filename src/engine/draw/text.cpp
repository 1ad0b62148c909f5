/*
 * Lays out a text with inline codes as textured rectangles and caret places. Codes splits it into
 * plain text and runs of one look; Printer shapes these into letters, wraps them into lines, may
 * balance or shorten the lines, and prints them. Fonts::layout() drives this in that order and
 * begins again with a smaller size while the text does not fit and may shrink. Printer works in
 * pixels and turns its results back into the caller's units only in print(). The letters' pictures
 * come from the shared Glyphs, whose texture may be replaced during printing.
 */
#include "engine/draw/text.hpp"
#include "engine/draw/glyphs.hpp"
#include <optional>
#include <set>

struct Fonts::Impl {
    Glyphs glyphs;
    explicit Impl(const std::filesystem::path &folder) : glyphs(folder) {}
};
Fonts::Fonts(const std::filesystem::path &folder) : my(std::make_unique<Impl>(folder)) {}
// Stands here because unique_ptr needs the whole of Impl to delete it.
Fonts::~Fonts() = default;
const Texture &Fonts::texture() const { return *my->glyphs.texture; }
// Grows when the texture is replaced; the texture coordinates in layouts made before then no
// longer fit.
int Fonts::generation() const { return my->glyphs.generation; }

namespace {

// Texts come from servers, too. Whatever they are, laying them out takes little time and little of the texture.
constexpr size_t longest_text = 8 << 10;   // bytes; the rest becomes "…"
constexpr size_t longest_piece = 256;      // shaped at once: marks on one letter take time by their square
constexpr int most_area = 2048 * 2048 / 6; // pixels of all its different letters; further ones stay blank

// The beginning of a text, with whole letters only.
std::string_view head(std::string_view text, size_t most) {
    if (text.size() <= most)
        return text;
    size_t end = most;
    // text[end] is the first byte left out. If it continues a letter, the cut moves back to that
    // letter's start: with most = 256 and a letter in bytes 255 to 257, 255 bytes remain. It goes
    // back 3 bytes at most, so broken UTF-8 can't make it run far.
    while (end + 3 > most && (uint8_t(text[end]) & 0xC0) == 0x80)
        end--;
    return text.substr(0, end);
}

struct Look_ { // of a run of letters
    std::optional<Color> color;
    bool bold = false, italic = false, under = false, strike = false;
};
struct Run {
    uint32_t from, to; // bytes of the plain text
    Look_ look;
};

// Takes the inline codes out of a text.
class Codes {
  public:
    std::string plain;
    std::vector<Run> runs;
    // Keeps a reference to the style, which must outlive this object.
    Codes(std::string_view whole, const TextStyle &style) : usual(style) {
        std::string_view text = head(whole, longest_text);
        now.bold = style.bold;
        now.italic = style.italic;
        while (!text.empty()) {
            // What is no code is taken as plain text, byte by byte. In "[[b]" the word would be
            // "[b", which is no code, so "[[" gives one bracket and "[b]" is printed.
            size_t used = style.codes && text[0] == '[' ? code(text) : 0;
            if (!used) {
                used = text.starts_with("[[") && style.codes ? 2 : 1;
                plain += text[0];
            }
            text.remove_prefix(used);
        }
        if (whole.size() > longest_text)
            plain += "…";
        // Closes the last run, which no code has ended.
        next();
    }

  private:
    const TextStyle &usual;
    Look_ now;
    std::vector<Color> colors;
    uint32_t begin = 0;

    // Must be called before now changes, or the letters gathered so far would get the new look.
    // Codes with no text between them leave no empty run.
    void next() {
        if (plain.size() > begin)
            runs.push_back({begin, uint32_t(plain.size()), now});
        begin = uint32_t(plain.size());
    }
    size_t code(std::string_view s) { // its length, 0 if it is none
        const size_t end = s.find(']');
        // The longest code, six hex digits, has its closing bracket at 7.
        if (end == s.npos || end > 7)
            return 0;
        const std::string_view word = s.substr(1, end - 1);
        auto set = [&](bool &flag, bool to) {
            next();
            flag = to;
        };
        // Goes back to the colour before: in "[ff0000]a[00ff00]b[-]c" the c is ff0000 again. With
        // no colour left the run has none, and further "[-]" change nothing.
        if (word == "-") {
            next();
            if (!colors.empty())
                colors.pop_back();
            now.color = colors.empty() ? std::nullopt : std::optional(colors.back());
        } else if (word.size() == 6 && word.find_first_not_of("0123456789abcdefABCDEF") == word.npos) {
            next();
            now.color = colors.emplace_back(Color::hex(uint32_t(std::stoul(std::string(word), nullptr, 16))));
        } else if (word == "b" || word == "/b")
            set(now.bold, word == "b" || usual.bold);
        else if (word == "i" || word == "/i")
            set(now.italic, word == "i" || usual.italic);
        else if (word == "u" || word == "/u")
            set(now.under, word == "u");
        else if (word == "s" || word == "/s")
            set(now.strike, word == "s");
        else
            return 0;
        return end + 1;
    }
};

// One shaped glyph, which may stand for several characters or be one of several for a single one.
struct Letter {
    Glyphs::Shaped shaped;
    // 16 bits are enough: a run has at least one byte, and the plain text is cut at about 8192.
    uint16_t run;
    Glyphs::File file;
    char kind; // ' ' may end a line, '\n' ends it
    bool behind_sentence;
};
struct Line {
    // to is one past the last letter. A blank at which the line was broken lies within them, but
    // its room is not in width.
    size_t from, to; // letters
    float width;
    bool broken_word = false;
};

class Printer {
  public:
    // With size 20 and pixels 1.5, px is 30 and a style width of 200 gives a limit of 300.5. The
    // half pixel keeps a text that just fits from breaking through rounding; without a width the
    // limit is out of reach.
    Printer(Glyphs &g, const TextStyle &s, float size, float pixels)
        : glyphs(g), style(s), px(size * pixels), scale(1 / pixels) {
        const auto h = g.heights(Glyphs::file_of(s.face, s.bold), px);
        up = h.up;
        line_height = h.up + h.down + s.spacing_y * pixels;
        limit = s.width > 0 ? s.width * pixels + .5f : 1e9f;
    }

    void shape(const Codes &codes) {
        for (size_t r = 0; r < codes.runs.size(); r++) {
            const Run &run = codes.runs[r];
            // Each run is shaped by itself, as bold may need another font file.
            const auto file = Glyphs::file_of(style.face, run.look.bold);
            shape_run(file, std::string_view(codes.plain).substr(run.from, run.to - run.from), run.from);
            for (auto &s : shaped) {
                char c = codes.plain[s.from];
                if (c == '\n')
                    s.advance = 0;
                else
                    s.advance += style.spacing_x / scale;
                const char before = s.from > 0 ? codes.plain[s.from - 1] : 'a';
                letters.push_back({s, uint16_t(r), file, c == ' ' || c == '\n' ? c : 'a',
                                   c == ' ' && (before == '.' || before == '!' || before == '?')});
            }
        }
    }

    // Fills each line as far as limit allows. It starts afresh each time, so balance() can call it
    // with other limits. There is always a last line, even for an empty text or behind a final
    // line feed.
    void wrap() {
        lines.clear();
        size_t from = 0, blank = 0; // the line's first letter, and the one after its last blank
        float width = 0, until_blank = 0;
        auto end_line = [&](size_t to, float w, bool broken = false) {
            lines.push_back({from, to, w, broken});
            from = to;
        };
        for (size_t i = 0; i < letters.size(); i++) {
            const Letter &l = letters[i];
            if (l.kind == '\n') {
                end_line(i + 1, width);
                width = until_blank = 0;
                blank = from;
                continue;
            }
            // A blank never opens a new line. i > from leaves at least one letter on each, however
            // narrow the limit.
            if (l.kind != ' ' && width + l.shaped.advance > limit && i > from) {
                if (blank > from) {
                    // The line ends behind its last blank, and the word begun since moves down.
                    // With limit 100, letters of 15 and blanks of 5, "aaaa bbbb" breaks at the
                    // third b: the line is 60 wide, and the next starts with two b, 30.
                    end_line(blank, until_blank);
                    width = 0;
                    for (size_t k = from; k < i; k++)
                        width += letters[k].shaped.advance;
                } else {
                    // One word fills the whole line and is cut. The mark makes fits() fail, so
                    // that a smaller size is tried first where the style allows it.
                    end_line(i, width, true);
                    width = 0;
                }
                blank = from;
            }
            if (l.kind == ' ') {
                until_blank = width; // blanks at a line's end take no room
                blank = i + 1;
            }
            width += l.shaped.advance;
        }
        end_line(letters.size(), width);
    }

    // For texts in the middle: a sentence has its own line if there are two; else the lines become about equally long,
    // so that no last word stands alone.
    void balance() {
        if (lines.size() == 2 && letters[lines[0].to - 1].kind != '\n' && break_behind_sentence())
            return;
        const size_t count = lines.size();
        const float widest = limit;
        float narrow = 0, wide = widest;
        // Halves the span between a limit that is too narrow and one that works, down to a pixel:
        // about 9 rounds for 300. wide always keeps the number of lines and cuts no word.
        while (wide - narrow > 1) {
            limit = (narrow + wide) / 2;
            wrap();
            (lines.size() > count || broken() ? narrow : wide) = limit;
        }
        limit = wide;
        // The last trial may have been too narrow, so the lines are made once more with the limit
        // that works.
        wrap();
        // shorten() needs the real width again.
        limit = widest;
    }

    // Tries each blank behind a sentence and takes the one whose longer side is shortest. As
    // longest starts at limit, both lines fit; if no blank will do, lines stays as it was.
    bool break_behind_sentence() {
        float all = 0, left = 0, longest = limit;
        for (const Letter &l : letters)
            all += l.shaped.advance;
        for (size_t i = 0; i < letters.size(); left += letters[i++].shaped.advance) {
            const float right = all - left - letters[i].shaped.advance;
            if (letters[i].behind_sentence && std::max(left, right) < longest) {
                longest = std::max(left, right);
                lines = {{0, i + 1, left}, {i + 1, letters.size(), right}};
            }
        }
        return longest < limit;
    }

    // Drops what does not fit and ends in "…".
    void shorten(size_t most) {
        if (lines.size() <= most)
            return;
        lines.resize(most);
        Line &last = lines.back();
        shaped.clear();
        // The "…" takes font and look from the last letter kept.
        const Letter &model = letters[last.to > last.from ? last.to - 1 : last.from];
        glyphs.shape(model.file, px, "…", 0, shaped);
        // Takes letters away until the last one is no blank and "…" has room behind it, or the
        // line is empty.
        while (last.to > last.from && (letters[last.to - 1].kind != 'a' || last.width + shaped[0].advance > limit))
            last.width -= letters[--last.to].shaped.advance;
        letters.resize(last.to);
        letters.push_back({shaped[0], model.run, model.file, 'a', false});
        // It stands for no byte of the text, so print() notes no start for it.
        letters.back().shaped.from = uint32_t(-1);
        last.to++;
        last.width += shaped[0].advance;
    }

    // At least one row, even in too small a height. The .05 forgives rounding: room for 2.96 lines
    // counts as 3.
    size_t rows_in(float height) const { return std::max<size_t>(1, size_t(height / scale / line_height + .05f)); }
    bool fits() const {
        return (style.max_lines == 0 || lines.size() <= size_t(style.max_lines)) &&
               (style.height <= 0 || lines.size() <= rows_in(style.height)) && !broken();
    }
    bool broken() const { return std::ranges::any_of(lines, &Line::broken_word); }
    size_t count() const { return lines.size(); }

    TextLayout print(const Codes &codes) {
        TextLayout out;
        out.lines = int(lines.size());
        out.line_height = line_height * scale;
        float widest = 0;
        for (auto &l : lines)
            widest = std::max(widest, l.width);
        out.size = {widest * scale, line_height * float(lines.size()) * scale};
        // Without a width, shorter lines are aligned within the widest one.
        const float room = style.width > 0 ? style.width / scale : widest;
        // -1 marks a byte at which no letter starts. Where several letters come from one byte, the
        // first sets the place.
        std::vector<Vec2> starts(codes.plain.size() + 1, {-1, 0}); // of each byte
        for (size_t n = 0; n < lines.size(); n++) {
            float x = (room - lines[n].width) * style.align;
            const float top = line_height * float(n), base = top + up;
            for (size_t i = lines[n].from; i < lines[n].to; i++) {
                const Letter &l = letters[i];
                if (l.shaped.from < starts.size() && starts[l.shaped.from].x < 0)
                    starts[l.shaped.from] = {x * scale, top * scale};
                if (l.kind != '\n')
                    print_letter(out, l, codes.runs[l.run].look, x, base);
                x += l.shaped.advance;
            }
            end = {x * scale, top * scale};
        }
        if (!letters.empty() && letters.back().kind == '\n')
            end = {room * style.align * scale, line_height * float(lines.size() - 1) * scale};
        place_carets(out, codes.plain, starts);
        return out;
    }

  private:
    Glyphs &glyphs;
    const TextStyle &style;
    const float px, scale;
    float up, line_height, limit;
    Vec2 end;
    std::vector<Letter> letters;
    std::vector<Line> lines;
    std::vector<Glyphs::Shaped> shaped;

    std::set<std::tuple<uint32_t, Glyphs::File, bool>> printed; // the different letters ...
    int area = 0;                                               // ... and their pixels

    void shape_run(Glyphs::File file, std::string_view rest, uint32_t from) {
        shaped.clear();
        while (!rest.empty()) {
            std::string_view piece = head(rest, longest_piece);
            // Cut behind the last blank, so that words stay whole; a piece without one is cut
            // between letters. The last piece needs no cut.
            if (const size_t blank = piece.rfind(' '); piece.size() < rest.size() && blank != piece.npos)
                piece = piece.substr(0, blank + 1);
            glyphs.shape(file, px, piece, from, shaped);
            // Keeps the byte numbers counted from the start of the plain text, not of the piece.
            from += uint32_t(piece.size());
            rest.remove_prefix(piece.size());
        }
    }

    Glyphs::Picture picture_of(const Letter &l, bool italic) {
        const std::tuple key(l.shaped.glyph, l.file, italic);
        // Letters already counted go on being drawn after the limit is passed; new ones get an
        // empty picture but keep their width in the line.
        if (area > most_area && !printed.contains(key))
            return {};
        // A copy, since a reference into the map would not outlive the texture being started over.
        const Glyphs::Picture picture = glyphs.picture(l.file, px, italic, l.shaped.glyph);
        if (printed.insert(key).second)
            area += picture.w * picture.h;
        return picture;
    }

    void print_letter(TextLayout &out, const Letter &l, const Look_ &look, float x, float base) {
        const Color color = look.color.value_or(Color{});
        // The last field tells whether the colour was set by a code or is only the default.
        auto add = [&](const Glyphs::Picture &p, float left, float top, float w, float h) {
            out.glyphs.push_back({{left * scale, top * scale, w * scale, h * scale},
                                  p.u0,
                                  p.v0,
                                  p.u1,
                                  p.v1,
                                  color,
                                  look.color.has_value()});
        };
        if (const auto p = picture_of(l, look.italic); p.w)
            add(p, std::round(x + l.shaped.dx) + float(p.left), std::round(base - l.shaped.dy) - float(p.top),
                float(p.w), float(p.h));
        // At least one pixel. With px 30 the line is 2 thick, and an underline begins 3 below the
        // baseline.
        const float thick = std::max(1.f, std::round(px / 16));
        if (look.under)
            add(glyphs.block(), x, std::round(base + px / 10), l.shaped.advance, thick);
        if (look.strike)
            add(glyphs.block(), x, std::round(base - px / 3.5f), l.shaped.advance, thick);
    }

    // Makes one caret for each UTF-16 unit and one for the end: "a" and an emoji give 1 + 2 + 1. A
    // character without a start of its own, within a ligature or cut off by shorten(), takes the
    // last place known.
    void place_carets(TextLayout &out, const std::string &plain, const std::vector<Vec2> &starts) {
        Vec2 last{};
        for (size_t i = 0; i < plain.size(); i++) {
            const auto c = uint8_t(plain[i]);
            if (starts[i].x >= 0)
                last = starts[i];
            if ((c & 0xC0) != 0x80)
                out.carets.push_back(last);
            if (c >= 0xF0)
                out.carets.push_back(last); // the second half of a pair
        }
        out.carets.push_back(end);
    }
};

} // namespace

// Words are rather cut than too small to be read; a number that is cut says nothing. A name that ends in a year is words.
static float smallest_size(std::string_view text, const TextStyle &style) {
    constexpr float for_words = 13, for_numbers = 8;
    constexpr size_t of_a_year = 4;
    const auto figures = size_t(std::ranges::count_if(text, [](char c) { return c >= '0' && c <= '9'; }));
    // "Team 2024" has 4 figures in 9 bytes and counts as words; "120 km" has 3 in 6 and is a
    // number. This holds only for texts of one line.
    const bool number = style.max_lines == 1 && (figures > of_a_year || 2 * figures >= text.size());
    return number ? for_numbers : for_words;
}

TextLayout Fonts::layout(std::string_view text, const TextStyle &style, float pixels) {
    const Codes codes(text, style);
    Glyphs &glyphs = my->glyphs;
    constexpr float step = .94f;
    const float smallest = smallest_size(text, style);
    // Each round is 6% smaller: 20, 18.8, about 17.7, and so on, with the smallest size as the
    // last step. A style that starts at or below it is not shrunk.
    for (float size = style.size;; size = std::max(size * step, smallest)) {
        Printer printer(glyphs, style, size, pixels);
        printer.shape(codes);
        printer.wrap();
        // At the smallest size the text is taken even if it does not fit, and shorten() cuts it.
        if (style.shrink && !printer.fits() && size > smallest)
            continue;
        size_t most = style.max_lines > 0 ? size_t(style.max_lines) : size_t(-1);
        if (style.height > 0)
            most = std::min(most, printer.rows_in(style.height));
        // Only centred texts whose lines all fit are balanced. This comes before shorten(), since
        // it wraps all letters again.
        if (style.align == .5f && style.width > 0 && printer.count() > 1 && printer.count() <= most &&
            !printer.broken())
            printer.balance();
        printer.shorten(most);
        const int generation = glyphs.generation;
        TextLayout out = printer.print(codes);
        // The coordinates gathered first belong to the old texture. Shaping and lines are still
        // good, so printing again is enough; it fetches every picture anew.
        if (generation != glyphs.generation) // its first letters were thrown out for its last ones
            return printer.print(codes);
        return out;
    }
}
