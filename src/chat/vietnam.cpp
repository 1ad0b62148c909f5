#include "chat/vietnam.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "engine/basics/utf.hpp"
#include "engine/widgets/input.hpp"
#include <utility>

namespace {
bool among(std::u16string_view keys, char16_t key) { return keys.find(key) != keys.npos; }
char16_t small(char16_t key) { return key >= 'A' && key <= 'Z' ? key + 32 : key; }
char16_t capital(char16_t letter) { return letter < 0x100 ? letter - 32 : letter - 1; }

constexpr std::u16string_view vowels = u"aeiouy", tones = u"-sfrxj";
constexpr struct {
    char16_t base, mark;
    std::u16string_view letters; // in the order of the tones
} rows[] = {
    {'a', 0, u"aáàảãạ"},   {'a', 'a', u"âấầẩẫậ"}, {'a', 'w', u"ăắằẳẵặ"}, {'e', 0, u"eéèẻẽẹ"},   {'e', 'e', u"êếềểễệ"},
    {'i', 0, u"iíìỉĩị"},   {'o', 0, u"oóòỏõọ"},   {'o', 'o', u"ôốồổỗộ"}, {'o', 'w', u"ơớờởỡợ"}, {'u', 0, u"uúùủũụ"},
    {'u', 'w', u"ưứừửữự"}, {'y', 0, u"yýỳỷỹỵ"},   {'d', 0, u"d"},        {'d', 'd', u"đ"},
};
} // namespace

cVietnam::Letter cVietnam::at(int i) const {
    if (i < 0)
        return {};
    const char16_t c = text[i];
    for (const auto &[base, mark, letters] : rows)
        for (size_t tone = 0; tone < letters.size(); tone++)
            if (c == letters[tone] || c == capital(letters[tone]))
                return {base, mark, tone ? tones[tone] : char16_t(0), c != letters[tone]};
    return {small(c), 0, 0, c != small(c)};
}

void cVietnam::write(int i, const Letter &letter) {
    for (const auto &[base, mark, letters] : rows)
        if (base == letter.base && mark == letter.mark) {
            const char16_t c = letters[letter.tone ? tones.find(letter.tone) : 0];
            text[i] = letter.capital ? capital(c) : c;
        }
}

std::string cVietnam::type(std::string_view before, std::string_view keys) {
    if (std::u16string now = to_utf16(before); now != text) { // edited, pasted, or another input's
        text = now;
        pending = -1;
    }
    for (char16_t key : to_utf16(keys)) {
        _onChar_TELEX(key);
        spell_syllable();
    }
    return to_utf8(text);
}

cVietnam cVietnam::Instance;

// Only where one writes sentences: names and passwords have lower limits.
void cVietnam::Install() {
    typing_method = [](const std::string &before, const std::string &key, int limit) {
        const bool composes =
            limit > 100 && !cGlobalInfos::IsPlatformMobile() && Config::getInt(CONFIGIDX::OPTION_KEYBOARDCHANGE) == 0;
        return composes ? Instance.type(before, key) : std::string();
    };
}

void cVietnam::ChatClear() {
    text.clear();
    pending = -1;
}

void cVietnam::_onChar_TELEX(char16_t key) {
    const char16_t k = small(key);
    if (k != 'd' && at(pending).base == 'd')
        pending = -1;
    if (among(u"aeod", k))
        return double_key(key);
    if (k == 'w')
        return w_key(key);
    if (among(u"sfrxj", k))
        return tone_key(key);
    text += key;
    if (key == ' ' || key == '\n')
        pending = -1;
}

void cVietnam::double_key(char16_t key) {
    const char16_t k = small(key);
    const int target = at(pending).base == k ? pending : last();
    Letter letter = at(target);
    if (letter.base != k) {
        text += key;
        pending = -1;
    } else if (target != pending || (letter.mark ? letter.mark != k && target == last() : letter.tone != 0)) {
        letter.mark = k;
        write(target, letter);
        pending = target;
    } else {
        if (letter.mark == k) { // taken back
            letter.mark = 0;
            write(target, letter);
        }
        text += key;
    }
}

int cVietnam::last_vowel() const {
    int i = last();
    while (among(u"cghmnpt", at(i).base))
        i--;
    return among(vowels, at(i).base) ? i : -1;
}

void cVietnam::spell_syllable() {
    const int end = last_vowel();
    const int o = among(u"iu", at(end).base) ? end - 1 : end; // a syllable can end in these two vowels as well
    if (Letter u = at(o - 1);
        o < last() && at(o).base == 'o' && at(o).mark == 'w' && u.base == 'u' && at(o - 2).base != 'q') {
        u.mark = 'w';
        write(o - 1, u);
    }
    Letter before = at(end - 1), vowel = at(end);
    if (end < last() && before.tone && !vowel.tone) {
        vowel.tone = std::exchange(before.tone, 0);
        write(end - 1, before);
        write(end, vowel);
        pending = end;
    }
}

bool cVietnam::horn_on_pair(char16_t key) {
    const int end = last_vowel();
    const int second = among(u"iu", at(end).base) ? end - 1 : end;
    const bool closed = second < last();
    if (at(second - 1).base != 'u' || at(second - 2).base == 'q' || at(second).mark ||
        at(second).base != (closed ? 'o' : 'a'))
        return false;
    pending = closed ? second : second - 1;
    Letter letter = at(pending);
    if (letter.mark) // taken back
        text += key;
    letter.mark = letter.mark ? 0 : 'w';
    write(pending, letter);
    return true;
}

void cVietnam::w_key(char16_t key) {
    if (horn_on_pair(key))
        return;
    Letter letter = at(last());
    const bool own = pending >= 0 && pending == last(), back = own && letter.mark == 'w';
    if (!back && among(own || pending < 0 ? u"aou" : u"u", letter.base)) {
        letter.mark = 'w';
        write(last(), letter);
        pending = last();
        return;
    }
    bool as_typed = key != 'w' || (pending >= 0 && letter.base == 'w'); // else it is a letter of its own, ư
    if (back) {
        letter.mark = 0;
        write(last(), letter);
        if (!letter.tone) {
            as_typed = true;
            if (letter.base == 'u')
                text.pop_back();
        }
    }
    text += as_typed ? key : u'ư';
    if (!as_typed)
        pending = last();
}

void cVietnam::tone_key(char16_t key) {
    const char16_t k = small(key);
    const int target = pending >= 0 ? pending : _find_MixWord();
    Letter letter = at(target);
    if (!among(vowels, letter.base)) {
        text += key;
    } else if (letter.tone == k) { // taken back
        letter.tone = 0;
        write(target, letter);
        text += key;
    } else if (target == pending && !letter.mark && !letter.tone) { // just taken back: no other tone then
        if (small(text.back()) == k || last() > target + 1)
            text += key;
    } else {
        letter.tone = k;
        write(target, letter);
        pending = target;
    }
}

int cVietnam::_find_MixWord() const {
    auto blank = [&](int i) { return i < 0 || text[i] == ' ' || text[i] == '\r' || text[i] == '\n'; };
    int found = -1, behind = -1, count = 0;
    for (int i = last(); !blank(i); i--) {
        const Letter letter = at(i);
        if (among(vowels, letter.base)) {
            if (letter.base != 'u' && (letter.mark || letter.tone))
                return i;
            if (++count <= 2) {
                behind = found;
                found = i;
            }
        } else if (found >= 0) {
            const char16_t next = at(i + 1).base; // the vowel of "gi" and "qu" belongs to the consonant
            const bool gi_qu = (letter.base == 'g' && next == 'i') || (letter.base == 'q' && next == 'u');
            return gi_qu && found == i + 1 && behind >= 0 && blank(i - 1) ? behind : found;
        }
    }
    return found;
}
